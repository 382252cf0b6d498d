/*
 * Takes widgets through their states on a bare stage with one zone, with the test in the role of
 * the host: `answer` decides how a request ends, and `announce` sends the state change that a
 * widget waits for. The stage, zone, stack and request log are new for each test, and
 * `placeWidget` puts widgets into them. The tests compare what was requested, what the widget
 * reports and what has been applied, then check the decoration layers and the pages that cover a
 * widget.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { BareStage, makeWidget } from '../../../../test/widgets/widgets';
import type { SizedWidget } from '../../../../test/widgets/zonedStage';
import { Corners } from '../../core/enums';
import { ContainerView } from '../../views/ContainerView';
import { WidgetState, ZoneState } from '../enums';
import type { ConfigurableUiZone } from '../zones/ConfigurableUiZone';
import { ConfigurableUiWidgetControl, type WidgetOptions, zoneSettingsClasses } from './ConfigurableUiWidgetControl';
import { InWidgetNavigationHeader } from './InWidgetNavigationHeader';
import type { TabbedWidgetStack } from './TabbedWidgetStack';

const { Off, Open, Hidden, Footer } = WidgetState;

const app = startFramework();

/** How the host replies to a state request. By default it accepts, and announces the state later. */
let answer: () => unknown;
let requests: string[];
// Registered once for all tests. It looks up `answer` at the time of each request, so a test can
// replace the reply after its widget has been made.
app.onAction('handleUiControlRequest', (request) => {
  requests.push((request as { NewState: string }).NewState);
  return answer();
});

let stage: BareStage;
let zone: ConfigurableUiZone;
let stack: TabbedWidgetStack;

beforeEach(() => {
  answer = () => undefined;
  requests = [];
  stage = new BareStage();
  zone = stage.addZone('topLeft');
  zone.ChangeZoneState(ZoneState.Open, null, null, true);
  stack = zone.GetWidgetStack()!;
});

/** A widget on the stage, placed as the stage does it. */
function placeWidget(id = 'a', options: Partial<WidgetOptions> = {}): SizedWidget {
  // The forced change goes through the same code as a host announcement and moves the widget to
  // its parent, but sends no request, so `requests` stays empty. It also copies the current state
  // to the previous one.
  const widget = makeWidget(id, options);
  stage.take(widget);
  widget.Initialize();
  widget._ChangeWidgetState(widget.GetCurrentState(), true);
  return widget;
}

/**
 * Returns the applied state, not `GetCurrentState()`, which would give a pending request instead.
 */
function announce(widget: SizedWidget, NewState: string, Force?: boolean): WidgetState {
  widget.BroadcastMessage('ChangeState', [{ NewState, Force }]);
  return widget.m_state.Current;
}

test('missing configuration values have defaults', () => {
  const bare = makeWidget('a', { priority: 0 });
  expect([bare.GetPriority(), bare.IsFreeform(), bare.GetIconPath(), bare.m_settingsCorner]).toEqual([
    null,
    false,
    null,
    0,
  ]);
  expect([bare.GetDefaultState(), bare.GetPreviousState(), bare.GetCurrentState()]).toEqual([Open, Open, Open]);
  // A missing corner means `none`, but an unknown name such as "middle" falls back to the top
  // right.
  expect(ConfigurableUiWidgetControl.GetCornerFromString('middle')).toBe(Corners.TopRight);
  expect(ConfigurableUiWidgetControl.GetStringFromWidgetState(9 as WidgetState)).toBe('open');
  // With both paths set, `iconPath` wins; the platform path alone gets the `pyxclientfx__` prefix.
  const paths = [{ iconPath: 'My/Icon.png', platformIconPath: 'ok.png' }, { platformIconPath: 'ok.png' }];
  const icons = paths.map((options) => makeWidget('a', options).GetIconPath()?.GetPath());
  expect(icons).toEqual(['my__icon.png', 'pyxclientfx__ok.png']);
});

describe('each state has its place', () => {
  // The parents are functions because the table is built before `beforeEach` has assigned `stack`
  // and `zone`. The pair says whether the stack lists an open widget and whether it has a hidden
  // one. An "off" widget counts as hidden there too, although its parent is the zone.
  test.each([
    ['open', () => stack, [true, false], true],
    ['hidden', () => stack, [false, true], false],
    ['off', () => zone, [false, true], false],
    ['footer', rootView, [false, false], true],
  ])('%s', (state, getParent, [isListed, isHidden], isVisible) => {
    // The widget must start in a different state, since an unforced announcement of the current
    // state is not applied.
    const widget = placeWidget('a', { currentState: state === 'open' ? 'off' : 'open' });
    announce(widget, state);
    expect(widget.GetParent()).toBe(getParent());
    expect([!stack.IsEmpty(), stack.HasHiddenWidgets()]).toEqual([isListed, isHidden]);
    expect([widget.IsVisible(), !!widget.__destroyed]).toEqual([isVisible, false]);
  });

  test('a widget without a zone stays where it is, and can still be queried', () => {
    const widget = placeWidget('a', { position: 'centerCenter', currentState: 'off' });
    // The announcement clears the pending `Open` before the widget finds that it has no zone, so
    // `GetCurrentState()` goes back to `Off` rather than staying at the request.
    widget.ChangeWidgetState(Open);
    expect(announce(widget, 'open')).toBe(Off);
    expect([widget.GetParent(), widget.GetCurrentState()]).toEqual([null, Off]);
  });

  test('a widget that opens is active only when it is alone', () => {
    const first = placeWidget('a');
    placeWidget('b');
    expect(stack.GetActiveWidget()).toBe(first);
  });
});

describe('a change of state', () => {
  test('waits for the host, and is requested only once', () => {
    const widget = placeWidget();
    const hook = vi.spyOn(widget, 'OnWidgetStateChange');
    widget.ChangeWidgetState(Off);
    widget.ChangeWidgetState(Off);
    // The second call stops early because `Off` is already pending. Until the announcement, the
    // widget reports `Off` while the applied state is still `Open`.
    expect([requests, widget.GetCurrentState(), widget.m_state.Current]).toEqual([['off'], Off, Open]);
    expect(hook).not.toHaveBeenCalled();
    announce(widget, 'off');
    expect([widget.GetCurrentState(), widget.GetPreviousState()]).toEqual([Off, Open]);
    expect(hook).toHaveBeenCalledOnce();
  });

  test('ignores announcements of a state that is no longer wanted, unless they are forced', () => {
    const widget = placeWidget();
    widget.ChangeWidgetState(Hidden);
    widget.ChangeWidgetState(Off);
    // `Off` is pending, so "hidden" is dropped and the widget stays `Open`. The forced "footer" is
    // applied and clears the pending state, after which a plain "hidden" is accepted.
    expect(announce(widget, 'hidden')).toBe(Open);
    expect(announce(widget, 'footer', true)).toBe(Footer);
    expect(announce(widget, 'hidden')).toBe(Hidden);
  });

  test.each([
    ['was refused', () => Promise.reject(new Error('no')), Off, 'open'],
    [
      'was refused at once',
      () => {
        throw new Error('no');
      },
      Off,
      'open',
    ],
    ['asked for what is so already', () => undefined, Open, 'open'],
  ])('that %s does not block the next one', async (_name, respond, state, announced) => {
    const widget = placeWidget();
    answer = respond;
    widget.ChangeWidgetState(state);
    await app.settle();
    // Announcing "open" to an open widget only ends a pending request for `Open`. After a refusal,
    // a leftover `Off` would therefore survive this line and show up in the next check.
    announce(widget, announced);
    expect(widget.GetCurrentState()).toBe(Open);
    expect(announce(widget, 'hidden')).toBe(Hidden);
  });
});

// The state compared with the newcomer's is the pending one, if there is one. With `Off` pending
// and "open" announced, `Off` is requested again; with "off" announced, it is taken over without a
// request.
test.each([
  ['the state in which the user left it', Hidden, null, 'open', ['hidden']],
  ['the state that was asked for', Open, Off, 'open', ['off']],
  ['nothing when the host has that already', Open, Off, 'off', []],
])('a widget that is reused in another stage asks for %s', (_name, current, pending, announced, asked) => {
  const kept = placeWidget();
  kept._ChangeWidgetState(current, true);
  if (pending !== null) kept.ChangeWidgetState(pending);
  // Drops the request made by the line above, so that only those sent by `Adopt` are counted.
  requests = [];
  const newcomer = makeWidget('new', { currentState: announced });
  expect(kept.Adopt(newcomer)).toBe(true);
  expect([requests, kept.GetCurrentState()]).toEqual([asked, pending ?? current]);
  expect([kept.GetUniqueId(), newcomer.__destroyed]).toEqual(['unique-new', true]);
});

describe('decorations', () => {
  test('are siblings of a visible widget, and children of a hidden one', () => {
    const widget = placeWidget();
    const layers = widget.m_decoratorLayers;
    expect(layers.GetParent()).toBe(stack);
    widget.Hide();
    expect(layers.GetParent()).toBe(widget);
    // Changing parents doesn't bring the layers out while the widget is hidden; they become
    // siblings again only at `Show`.
    widget.ChangeParent(rootView());
    expect(layers.GetParent()).toBe(widget);
    widget.Show();
    expect(layers.GetParent()).toBe(rootView());
    stack.RemoveWidget(widget);
    // The layers are children of the root view here, but the widget's `Lifetime` owns them, so
    // they go when the widget is destroyed.
    rootView().RemoveView(widget);
    expect([layers.__destroyed, rootView().GetViews().includes(layers)]).toEqual([true, false]);
  });

  test('stay above their widget wherever it moves', () => {
    const widget = placeWidget('a', { currentState: 'footer' });
    // The layers enter the new parent before the widget does, and come out last only because they
    // are brought to the front once it has been added.
    const order = app.nativeOf(rootView()).children.map((view) => view.id);
    expect(order.slice(-2)).toEqual([widget.GetId(), widget.m_decoratorLayers.GetId()]);
  });

  test('are stacked in layers, and the first layer is never removed', () => {
    const widget = placeWidget();
    const first = widget.m_decoratorLayers.GetLayer(0)!;
    const second = widget.PushDecoratorsLayer();
    expect([first.IsVisible(), second.IsVisible()]).toEqual([false, true]);
    widget.PopDecoratorsLayer();
    // The second pop does nothing, as only the layer made in the constructor is left.
    widget.PopDecoratorsLayer();
    expect([first.IsVisible(), second.__destroyed, !!first.__destroyed]).toEqual([true, true, false]);
  });
});

/**
 * Keeps the `close` callback, so that a test can close the page from inside as well as by its
 * header.
 */
class Page extends ContainerView {
  close: () => void;
  readonly OnClose = vi.fn();
  OnOpen(close: () => void): void {
    this.close = close;
  }
}

describe('a page over the content', () => {
  test('covers the widget under its header until the user goes back', () => {
    const widget = placeWidget();
    stack.SetDimensions(300, 200);
    const page = new Page();
    widget.EnterInWidgetNavigation('Settings', page);
    // Entering the page only schedules the layout, so the positions are right after this run.
    app.run();
    const header = widget.GetViews().find((view) => view instanceof InWidgetNavigationHeader)!;
    expect([header.GetTopPosition(), header.GetHeight()]).toEqual([widget.GetTopPosition(), 42]);
    expect([page.GetTopPosition(), page.GetBottomPosition()]).toEqual([
      header.GetBottomPosition(),
      widget.GetBottomPosition(),
    ]);
    app.input.tap(header.m_views[0]);
    // The tap has already closed the page; closing it again must not call `OnClose` a second time.
    page.close();
    expect(page.OnClose).toHaveBeenCalledOnce();
    expect([page.__destroyed, header.__destroyed, !!widget.__destroyed]).toEqual([true, true, false]);
  });

  test('shows the settings of the zone once, and not for a widget that has been destroyed', async () => {
    const made: Page[] = [];
    zoneSettingsClasses.Page = class extends Page {
      constructor() {
        super();
        made.push(this);
      }
    };
    const [widget, leaving] = [placeWidget(), placeWidget('b')];
    // The second press on `widget` is ignored because its settings are already being opened.
    // `leaving` is destroyed before the texts have loaded, and its guarded callback then never
    // runs, so three presses make one page.
    for (const pressed of [widget, widget, leaving]) pressed.OnZoneSettingsButtonPressed();
    stack.RemoveWidget(leaving);
    expect(made).toHaveLength(0);
    await app.settle();
    expect(made.map((page) => page.GetParent())).toEqual([widget]);
  });
});
