/*
 * Runs the real framework against a fake host that records what it is told, and so checks both
 * directions of the bridge. Tests call the view API and then read what arrived at a view's region
 * or its delegate, or they raise a slot on one of those and look at the hooks that the view ran.
 * One host, one context and one root view are set up while the module loads and are shared from
 * then on, so views and regions pile up from test to test. The order of the tests matters: the one
 * that disposes the context must stay behind those that still need it, and the last one relies on
 * that disposal.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { type FakeObject, FakePortableHost } from '../../../test/widgets/FakePortableHost';
import { ConfigurableUiLayoutView } from '../configurableui/manager/ConfigurableUiLayoutView';
import { Button } from '../controls/buttons/Button';
import { DatePickerControl } from '../controls/native/DatePickerControl';
import { ProgressBarView } from '../controls/native/ProgressBarView';
import { SliderControl } from '../controls/native/SliderControl';
import { SwitchControl } from '../controls/native/SwitchControl';
import { untypedMessageType } from '../core/bridge/messageTypes';
import { executePluginAction, PluginResponseType } from '../core/bridge/pluginActions';
import { sendRequest, sendToUiThread } from '../core/bridge/send';
import { UiContext } from '../core/contexts/UiContext';
import { ViewContext } from '../core/contexts/ViewContext';
import { LOGE } from '../core/log';
import { PlatformInterface } from '../core/platform/PlatformInterface';
import { shared } from '../core/shared';
import { IconView } from '../images/IconView';
import { ImageView } from '../images/ImageView';
import { AbsolutePath } from '../images/paths/AbsolutePath';
import { installFramework } from '../install';
import { GridView } from '../lists/GridView';
import { ListView } from '../lists/ListView';
import { SectionListView } from '../lists/SectionListView';
import { Dialog } from '../popups/native/Dialog';
import { FormattedTextView } from '../text/FormattedTextView';
import { Hyperlink } from '../text/Hyperlink';
import { PasswordField } from '../text/PasswordField';
import { TextField } from '../text/TextField';
import { TextView } from '../text/TextView';
import { LinearGradient } from '../theming/LinearGradient';
import { WebView } from '../viewport/content/WebView';
import { PyxView } from '../viewport/PyxView';
import { ContainerView } from '../views/ContainerView';
import { VerticalScrollView } from '../views/scrolling/VerticalScrollView';
import { View } from '../views/View';
import { VirtualView } from '../views/VirtualView';
import { publishPortableUi } from './PortableUi';

/**
 * Its `last` maps a method's name to the arguments of the latest call, and has no entry for a
 * method that was not called. The tests therefore use `undefined` to show that a call did not
 * happen.
 */
const host = new FakePortableHost();
/** The host's own classes: a service, as on iOS, and a view whose region the host creates. */
const ownClasses: FakeObject = {
  AppDelegate: { capturePhoto: vi.fn() },
  GaugeView: { createPortableUiView: () => host.VantrelApi.VaPortableUi.Gauge.Create() },
};
Object.assign(globalThis, {
  // Looks the name up at the time of the call, so a test can add a class to `ownClasses` later. An
  // unknown name gives null, which is how the host says that it lacks a class.
  createUiContextJavaClassWrapper: (name: string) => ownClasses[name] ?? null,
  // Calls the function through its owner, so that `this` is kept. A missing function gives null
  // instead of a wrapper, the case behind `selectPhoto` below.
  createUiContextJavaClassFunctionWrapper: (owner: FakeObject, name: string) =>
    owner[name] ? { Call: (...args: unknown[]) => owner[name](...args) } : null,
});
const { PortableUi } = host.VantrelApi.PyxClientFx;
// The steps from here on build on each other: the host's API becomes global before the portable
// layer is published, and that layer is initialised before `UiContext.GetContext()` is asked for a
// context, which the `!` takes for granted.
Object.assign(globalThis, { VantrelApi: host.VantrelApi });
publishPortableUi();
PortableUi.Initialize();
installFramework();
const context = UiContext.GetContext()!;
const root = context.GetDefaultViewContext().GetContainerView()!;

/**
 * Puts a view under the shared root unless a parent is given, and returns it with its own type.
 * Nothing removes it after the test, so a test that checks for leaks compares `host.regions.size`
 * with a count taken at its start, not with a fixed number.
 */
const add = <T extends View>(view: T, parent: ContainerView = root) => parent.AddView(view)!;
const regionOf = (view: View) => view.GetPlatformTarget() as FakeObject;
const delegateOf = (view: View): FakeObject => regionOf(view).GetDelegate();

/** Replaces hooks of an object, and returns the list of their calls. */
function record(owner: object, ...hooks: string[]): unknown[][] {
  const calls: unknown[][] = [];
  // Each hook becomes an own property of the object and hides the method it had, which then no
  // longer runs. A call such as `OnDateSelected(date)` is stored as `['OnDateSelected', date]`,
  // and `void` makes the hook return undefined whatever `push` returns.
  for (const hook of hooks) Reflect.set(owner, hook, (...args: unknown[]) => void calls.push([hook, ...args]));
  return calls;
}

/**
 * Plays the user's part: the delegate gets the new text first and the region reports the change
 * afterwards, because the report carries no text and the field has to read it back.
 */
function type(field: View, text: string): void {
  delegateOf(field).SetText(text);
  regionOf(field).OnTextChanged();
}

// An error logged in a test makes that test fail. The list is not emptied here, so a test that
// provokes an error on purpose has to take it out itself, or the tests after it would fail too.
afterEach(() => expect(host.errors).toEqual([]));

describe('the framework on a portable host', () => {
  it("reaches the host's services, and gets replies through the script host", async () => {
    expect([context.DeviceScreenDisplayDensity, context.IsAndroidPlatform()]).toEqual([1, false]);
    context.FormatLocalizedDate('2016-02-29');
    expect(host.services.last.FormatLocalizedDate).toEqual(['2016-02-29', 2, 1]);
    // The host answers with a delegate, and the framework has to translate that into the view it
    // belongs to; a null answer stays null.
    host.services.GetViewAtPoint = (x: number) => (x > 0 ? delegateOf(root) : null);
    expect([context.GetViewAtPoint(1, 1) === root, context.GetViewAtPoint(0, 0)]).toEqual([true, null]);

    const reply = sendRequest(untypedMessageType('Sum'), {});
    const request = JSON.parse(host.scriptHost.last.SendMessageToWorkThread[1]);
    // Spreading the request keeps the fields by which the framework can match the reply to the
    // waiting promise; just the status and the data are added.
    const response = { ...request, __pyxclientfx_message_response_status: 'success', __pyxclientfx_message_data: 3 };
    host.scriptHost.HandleMessageToUiThread('__pyxclientfx_response_message', JSON.stringify(response));
    expect(await reply.m_impl).toBe(3);
  });

  it('shows a view context inside a view, keeps its container while detached, and removes it once', () => {
    const before = host.regions.size;
    const [parent, screen] = [add(new View()), new ViewContext()];
    screen.SetPlatformContainerView(parent);
    screen.Add();
    const container = screen.GetContainerView()!;
    const view = add(new View(), container);
    // From the parent inwards, the levels are the view context's own region, its container and the
    // view.
    expect(regionOf(parent).children[0].children[0].children[0]).toBe(regionOf(view));
    screen.Hide();
    expect(view.IsVisible()).toBe(false);
    screen.Detach();
    screen.Attach();
    // Detaching destroys the content, but the container's region is back in the same place after
    // attaching again.
    expect([view.__destroyed, regionOf(parent).children[0].children[0] === regionOf(container)]).toEqual([true, true]);
    // Calls `Remove()` again from within the removal, which must neither recurse without end nor
    // release anything twice. The later `Show()` must not bring regions back either, as the final
    // count shows.
    screen.OnDestroy = () => screen.Remove();
    screen.Remove();
    screen.Show();
    root.RemoveView(parent);
    expect(host.regions.size).toBe(before);
  });
});

describe('a view', () => {
  it('passes its layout and looks to its delegate, with colours unsigned and red first', () => {
    const [view, anchor] = [add(new View()), add(new VirtualView())];
    view.AlignLeftToRight(anchor, 25, true);
    view.SetWidth(100);
    view.UseSystemViewDimensions();
    view.SetBackgroundColor(255, 0, 0, 128);
    view.SetBorderWidth(2, 5);
    view.SetBackgroundGradient(new LinearGradient(2, [1, 2]));
    view.SetCursor(9);
    // The alignment is taken out because its argument has to be the very delegate of the anchor,
    // which `toBe` checks by identity; the other entries are compared by value.
    const { AlignLeftToRight, ...last } = delegateOf(view).last;
    expect(AlignLeftToRight[0]).toBe(delegateOf(anchor));
    expect(last.SetLeftInset).toEqual([25, true]);
    // The colour 255, 0, 0, 128 packs to 0xff000080, which is 4278190208. Plain 32-bit operators
    // in JavaScript would give the negative number -16777088, so this fails if the conversion to
    // unsigned is lost.
    expect([last.EnableWidthMeasurement, last.SetBackgroundColor]).toEqual([[], [0xff000080]]);
    expect([last.SetBorderThickness, last.SetBackgroundLinearGradient[1]].flat()).toEqual([2, 5, 1, 2]);
    expect([last.SetCursor, view.GetWidth()]).toEqual([[9], 100]);
  });

  it.each([View, Button])('passes its tooltip to its delegate (%#)', (viewClass) => {
    const view = add(new viewClass());
    view.SetTooltip(' Pump ');
    expect(delegateOf(view).last.SetToolTip).toEqual(['Pump']);
  });

  it('moves between parents, releases its subtree when it is removed, and ignores later calls', () => {
    const before = host.regions.size;
    const scroller = add(new VerticalScrollView());
    const label = add(new TextView());
    label.ChangeParent(add(new VirtualView(), scroller));
    const [region, scrollRegion] = [regionOf(label), regionOf(scroller)];
    // The label's region is expected directly among the scroller's children, with no region for
    // the `VirtualView` between them. Both regions are fetched while the views are still attached.
    expect([regionOf(root).children.includes(region), scrollRegion.children.includes(region)]).toEqual([false, true]);
    root.RemoveView(scroller);
    expect([host.regions.size, regionOf(root).children.includes(scrollRegion)]).toEqual([before, false]);
    // The label was destroyed along with the scroller. Calls on it must do nothing and must not
    // throw, and its width reads as 0.
    label.SetText('Too late');
    label.AlignTopToTop(root);
    expect(label.GetWidth()).toBe(0);
  });

  it('gets frames, and pointer and mouse events in its own coordinates', () => {
    const view = add(new View());
    const calls = record(view, 'OnLayoutChanged', 'OnPointerDown', 'OnPointerEnter', 'OnSecondaryMouseButtonDownWpf');
    const announced = vi.fn();
    shared.s_context!.RegisterPointerDownMessageListener(announced);
    const [bounds, point] = [
      { left: 100, top: 50, right: 200, bottom: 90 },
      { x: 110, y: 70 },
    ];
    regionOf(view).GetBounds = () => bounds;
    const delegate = delegateOf(view);
    // The edges become a position and a size: 200 - 100 gives the width 100, and 90 - 50 the
    // height 40. The point 110, 70 becomes 10, 20 in the view, since its left and top are
    // subtracted.
    delegate.OnRegionBoundsChangedDeferred(bounds);
    delegate.OnRegionMouseEnter(point);
    delegate.OnRegionPointerTargeted({
      GetCurrentCoordinates: () => point,
      GetId: () => '3',
      GetSource: () => 'touch',
    });
    // Button 0 must leave no entry in `calls`; button 2 is the one that reaches the secondary
    // hook.
    for (const button of [0, 2]) delegate.OnRegionMouseButtonPress(button, point);
    expect(calls).toEqual([
      ['OnLayoutChanged', 100, 50, 100, 40],
      ['OnPointerEnter', 10, 20, 0, false],
      ['OnPointerDown', 10, 20, 3, true],
      ['OnSecondaryMouseButtonDownWpf', 10, 20, 2],
    ]);
    expect(announced.mock.calls).toEqual([[view, 10, 20, 3, true]]);
  });

  it('shares a press with one ancestor that asked for it, and a long press with all', () => {
    const chain = [add(new ContainerView())];
    // Each new container goes inside the current first one and then takes its place, so level 0 is
    // the innermost view and level 3 the outermost.
    while (chain.length < 4) chain.unshift(add(new ContainerView(), chain[0]));
    let reached: number[] = [];
    for (const [level, view] of chain.entries())
      view.OnPressGesture = view.OnLongPressGesture = () => reached.push(level);
    // Levels 2 and 3 ask for gestures. A press on level 0 runs its own hook and then that of level
    // 2, the nearest that asked, and stops there; level 1 never asked. A long press goes on to
    // level 3. A press on level 2 itself stays with it.
    for (const view of chain.slice(2)) {
      view.RegisterPlatformTargetPressGestureListener();
      view.RegisterPlatformTargetLongPressGestureListener();
    }
    const raise = (slot: string, level: number) => {
      // The hooks push to whatever array `reached` holds at that moment, so a fresh one keeps each
      // result apart from the one before.
      reached = [];
      delegateOf(chain[level])[slot]('touch');
      return reached;
    };
    expect(raise('OnRegionPressGesture', 0)).toEqual([0, 2]);
    expect(raise('OnRegionPressGesture', 2)).toEqual([2]);
    expect(raise('OnRegionLongPressGesture', 0)).toEqual([0, 2, 3]);
  });

  it('ignores what the host still reports of it after it has gone', () => {
    const view = add(new View());
    const delegate = delegateOf(view);
    const slots = Object.keys(delegate).filter((slot) => slot.startsWith('OnRegion'));
    root.RemoveView(view);
    // The slots are called without arguments, so one that still tried to read a point or a pointer
    // would throw. The fixed length of 11 keeps the test from passing on an empty list, and has to
    // be adjusted when the delegate gains or loses a slot of that prefix.
    expect(slots.map((slot) => delegate[slot]())).toEqual(Array(11).fill(undefined));
  });

  it('is not pressed with a button that lies in it and has an action', () => {
    const row = add(new ContainerView());
    const button = add(new Button(), row);
    const icon = add(new View(), button);
    row.RegisterPlatformTargetPressGestureListener();
    const calls = record(row, 'OnPressGesture');
    const press = () => {
      for (const view of [button, icon]) delegateOf(view).OnRegionPressGesture('touch');
    };
    press();
    // One press came from the button and one from the icon in it, and both reached the row. Once
    // the button has an action, the count must stay at 2, so the button keeps presses on its
    // content from the row as well.
    expect(calls).toHaveLength(2);
    button.OnPressed(() => {});
    press();
    expect(calls).toHaveLength(2);
  });

  it('gets the swipes over its content that it asked for', () => {
    const view = add(new ContainerView());
    const label = add(new View(), view);
    view.RegisterSystemViewRightToLeftSwipeGestureListener();
    const calls = record(view, 'OnRightToLeftSwipeGesture', 'OnLeftToRightSwipeGesture');
    const drag = (end: 'Up' | 'Cancel', fromX: number, toX: number) => {
      const at = (x: number) => ({
        GetCurrentCoordinates: () => ({ x, y: 0 }),
        GetId: () => 1,
        GetSource: () => 'touch',
      });
      delegateOf(label).OnRegionPointerTargeted(at(fromX));
      delegateOf(label)[`OnRegionPointer${end}`](at(toX));
    };
    // The first drag covers 20 and is too short to be a swipe. The second covers 100, which is far
    // enough, but ends in a cancel. The third has the same length and ends normally, so it counts.
    // All are raised on the label, while the hook belongs to the view around it.
    drag('Up', 200, 180);
    drag('Cancel', 200, 100);
    expect(calls).toEqual([]);
    drag('Up', 200, 100);
    expect(calls).toEqual([['OnRightToLeftSwipeGesture']]);
  });
});

describe('text', () => {
  it('is styled and measured by the delegate, where the region can do that', () => {
    const [label, formatted, link] = [add(new TextView()), add(new FormattedTextView()), add(new Hyperlink())];
    label.SetTextColor(1, 2, 3);
    label.SetTextPadding(4, 2, 6, 8);
    delegateOf(label).MeasureTextWidth = (text: string, size: number) => text.length * size;
    expect(delegateOf(label).last.SetTextColor).toEqual([0x010203ff]);
    expect([delegateOf(label).last.SetTextPadding, label.MeasureText('abc', 10)]).toEqual([[4, 2, 6, 8], 30]);
    for (const view of [formatted, link]) view.SetTaggedText('<b>Pump</b>');
    expect(delegateOf(formatted).last.SetFormattedText[0]).toBe('Pump');
    // The delegate of a hyperlink is not given formatted text, unlike that of the formatted view,
    // which gets it without the tags.
    expect(delegateOf(link).last.SetFormattedText).toBeUndefined();
  });

  it('is typed into a field, whose callbacks go with it', () => {
    const field = add(new TextField());
    const [region, calls] = [regionOf(field), record(field, 'OnFocus', 'OnChange', 'OnBlur')];
    region.OnFocusAcquired();
    type(field, 'Valve');
    region.OnFocusLost();
    expect([calls.flat(), field.GetText()]).toEqual([['OnFocus', 'OnChange', 'OnBlur'], 'Valve']);
    root.RemoveView(field);
    // The callbacks are taken off the region with the view, so the host cannot reach a removed
    // field through them.
    expect(region.OnTextChanged).toBeNull();
  });

  it.each([TextField, PasswordField])(
    'is focused, selected and protected by scripts where the host can (%#)',
    (Field) => {
      const field = add(new Field());
      // This call comes before the hooks are in place. The list ends up with a single `SetFocus`,
      // so an early call is neither kept nor repeated later.
      field.SetFocus();
      const calls = record(delegateOf(field), 'SetFocus', 'SetEditable', 'SetTextSelectionIndices');
      field.SetFocus();
      field.SetEditable(false);
      field.SetTextSelectionIndices(0, 4);
      expect(calls).toEqual([['SetFocus'], ['SetEditable', false], ['SetTextSelectionIndices', 0, 4]]);
    },
  );

  it('follows every edit of a secure text field by its caret, if the region reports it', () => {
    const field = add(new TextField());
    let caret = 0;
    Object.assign(delegateOf(field), {
      GetTextSelectionStart: () => caret,
      GetTextSelectionEnd: () => caret,
      SetTextSelectionIndices: (start: number) => {
        caret = start;
      },
    });
    field.SetSecureTextEntry(true);
    const typeAt = (position: number, letter: string) => {
      const shown: string = delegateOf(field).GetText();
      // The caret has to stand behind the new letter before the change is reported, as in a real
      // field, because its position tells the field where the edit took place.
      caret = position + 1;
      type(field, shown.slice(0, position) + letter + shown.slice(position));
    };
    for (const [position, letter] of [...'acd'].entries()) typeAt(position, letter);
    // Types into the middle: the delegate briefly shows a bullet, `b` and two bullets with the
    // caret at 2. The field must derive `abcd`, mask the text again and leave the caret at 2, not
    // at the end.
    typeAt(1, 'b');
    expect([field.GetText(), delegateOf(field).GetText(), caret]).toEqual(['abcd', '\u25CF'.repeat(4), 2]);
  });

  it('follows every edit of a secure text field, although the region reports no caret', () => {
    const field = add(new TextField());
    field.SetSecureTextEntry(true);
    type(field, 'abcdef');
    // In this test a hidden character shows as a bullet followed by one more character, and the
    // pattern takes both as a unit. Without a caret, the units that survive an edit tell the field
    // which characters are left.
    const masks = (): string[] =>
      delegateOf(field)
        .GetText()
        .match(/\u25CF./g);
    const edit = (start: number, count: number, typed = '') =>
      type(field, [...masks().slice(0, start), typed, ...masks().slice(start + count)].join(''));
    // Removes the second unit, so `abcdef` loses its `b`. The next edit replaces the units of `c`
    // and `d` with `XY`, which turns `acdef` into `aXYef`.
    edit(1, 1);
    expect([field.GetText(), masks().length]).toEqual(['acdef', 5]);
    edit(1, 2, 'XY');
    expect(field.GetText()).toBe('aXYef');
    // Cuts off just half of the last unit, as a backspace does. The field must drop the whole
    // character and leave four complete units.
    type(field, masks().join('').slice(0, -1));
    expect([field.GetText(), masks().length]).toEqual(['aXYe', 4]);
  });

  it('stays hidden in a secure text field and in a password field', () => {
    const field = add(new TextField());
    field.SetSecureTextEntry(true);
    field.SetText('ab');
    for (const shown of ['●●c', '●●', '●●d']) type(field, shown);
    expect([delegateOf(field).GetText(), field.GetText()]).toEqual(['●●●', 'abd']);
    field.SetSecureTextEntry(false);
    expect(delegateOf(field).GetText()).toBe('abd');
    field.SetSecureTextEntry(true);
    // Starting from `abd`, the bullets stand for characters that were kept: the first edit gives
    // `abcd`, the second replaces `bc` and gives `aXYd`, and the third puts `Z` in front.
    for (const shown of ['●●c●', '●XY●', 'Z●●●●']) type(field, shown);
    expect(field.GetText()).toBe('ZaXYd');

    const password = add(new PasswordField());
    const calls = record(password, 'OnChange');
    type(password, 'secret');
    expect([calls, password.GetText(), regionOf(password).children]).toEqual([[['OnChange']], 'secret', []]);
    expect(delegateOf(password).last.SetSecureTextEntry).toEqual([true]);
    const { SetBorderThickness: border } = delegateOf(password).last;
    // Without this check, the comparison below would also pass if neither field had been given a
    // border.
    expect(border).toBeDefined();
    expect(border).toEqual(delegateOf(field).last.SetBorderThickness);
  });
});

describe('a list', () => {
  it.each([ListView, GridView])('recycles its items, and selects the one whose label is pressed (%#)', (List) => {
    const list = add(new List());
    list.SelectItemsOnViewPressGesture = true;
    list.CreateItemView = () => new ContainerView().FillV([new TextView()])!;
    list.ConfigureItemView = (view, index, _section, isSelected) =>
      (view.m_views[0] as TextView).SetText(`${index}${isSelected ? '*' : ''}`);
    const region = regionOf(list);
    // The result of `SetSize` says whether the host took the new count. After true the list must
    // not invalidate the collection as well; after false it has to.
    region.SetSize = () => true;
    list.SetItemCount(10);
    expect([region.last.SetSize, region.last.InvalidateCollection]).toEqual([[10], undefined]);
    region.SetSize = () => false;
    list.Update();
    expect(region.last.InvalidateCollection).toEqual([]);

    const [spare, shown] = [region.ObtainCollectionItemRegion(0), region.ObtainCollectionItemRegion(0)];
    region.ConfigureCollectionItemRegion(7, 0, spare);
    // The same region is filled for item 3 and then for item 7, as in scrolling. The list must
    // forget the first use: a press on the label selects 7, and item 3 no longer has a view.
    for (const index of [3, 7]) region.ConfigureCollectionItemRegion(index, 0, shown);
    const label = shown.children[0].GetDelegate();
    label.OnRegionPressGesture('touch');
    expect([list.IsItemSelected(7), label.GetText(), list.GetItemView(3)]).toEqual([true, '7*', null]);
    root.RemoveView(list);
    // The region that was filled but is no longer in use has to be disposed along with the list,
    // too.
    expect([spare.isDisposed, shown.isDisposed]).toEqual([true, true]);
  });

  it('leaves the selection to its items if they look it up, and scrolls where the host can', () => {
    const list = add(new SectionListView());
    list.ItemsLookUpSelection = true;
    list.CreateItemView = () => new ContainerView().FillV([new TextView()])!;
    const calls = record(list, 'ConfigureItemView');
    const region = regionOf(list);
    region.ConfigureCollectionItemRegion(0, 1, 0, 0, region.ObtainCollectionItemRegion(1));
    // With `ItemsLookUpSelection` set, the argument for the selection is undefined, not false, so
    // an item cannot mistake it for an answer.
    expect(calls[0].slice(2)).toEqual([0, 0, undefined]);
    const [row] = list.m_views;
    expect(ContainerView.ObtainSystemLayoutContainerViewContent(row)).toBe(row);

    expect(list.GetScrollOffset()).toBe(0);
    region.GetScrollOffset = () => 120;
    expect(list.GetScrollOffset()).toBe(120);

    list.SetItemCount(9);
    // The host has no `ScrollToPosition` hook yet, so this call must pass quietly; the recorded
    // list shows just the second one.
    list.ScrollItemIntoView(4);
    const scrolled = record(region, 'ScrollToPosition');
    list.ScrollItemIntoView(4);
    expect(scrolled).toEqual([['ScrollToPosition', 4]]);
  });

  it('with sections sends every count, and fills headers, items and footers', () => {
    const list = add(new SectionListView());
    list.CreateSectionHeaderView = () => new TextView();
    list.CreateItemView = () => new View();
    list.CreateSectionFooterView = () => new IconView();
    const calls = record(list, 'ConfigureSectionHeaderView', 'ConfigureItemView', 'ConfigureSectionFooterView');
    const region = regionOf(list);
    const counts: number[][] = [];
    // `push` returns the new length, so the comparison gives true and tells the list that the host
    // took the count. That is why no invalidation is expected. The counts arrive with the section
    // first: 0 items in section 0, then 4 in section 1.
    region.SetItemCount = (...count: number[]) => counts.push(count) > 0;
    list.SetSectionCount(2, true);
    // Index -1 stands for the header of the section, which is why the header below is configured
    // as selected while item 3 is not.
    list.SelectItem(-1, 1);
    list.SetItemCount(4, 1);
    expect([counts.flat(), region.last.InvalidateCollection]).toEqual([[0, 0, 1, 4], undefined]);

    const rows = [0, 1, 2].map((rowType) => region.ObtainCollectionItemRegion(rowType));
    // The row types 0, 1 and 2 are header, item and footer. The positions 5, 6 and 7 become
    // `m_index`; the index 3 matters for the item alone, and all three get section 1.
    for (const [rowType, row] of rows.entries()) region.ConfigureCollectionItemRegion(5 + rowType, rowType, 3, 1, row);
    expect(rows.map((row) => row.kind)).toEqual(['TextBlock', 'Region', 'CompatIconView']);
    expect(calls.map(([hook, view, ...rest]) => [hook, (view as View).m_index, ...rest])).toEqual([
      ['ConfigureSectionHeaderView', 5, 1, true],
      ['ConfigureItemView', 6, 3, 1, false],
      ['ConfigureSectionFooterView', 7, 1],
    ]);
  });
});

describe('controls', () => {
  it('keep the state of a switch in its region', () => {
    const control = add(new SwitchControl());
    const [region, calls] = [regionOf(control), record(control, 'OnChecked')];
    // Lets the region answer with what it was last given, so `GetState()` has to send the state
    // there and read it from there.
    region.IsOn = () => region.last.SetIsOn[0];
    control.SetState(true);
    control.SetOffStateTextColor(1, 2, 3);
    control.SetOffStateBackgroundColor(0xff);
    region.OnToggledOn();
    expect([control.GetState(), control.GetOffStateTextColor(), calls.length]).toEqual([true, 0x010203ff, 1]);
  });

  it('exchange the values of a slider and a progress bar', () => {
    const [slider, bar] = [add(new SliderControl()), add(new ProgressBarView())];
    slider.SetMaxValue(10);
    slider.SetCurrentValue(4);
    bar.SetProgress(12.5);
    expect(delegateOf(slider).last.SetMaxValue).toEqual([10]);
    // Comparing the whole record also shows that the maximum, which goes to the delegate, is not
    // sent to this control as well.
    expect(regionOf(slider).GetSystemControl().last).toEqual({ SetCurrentValue: [4] });
    expect(regionOf(bar).GetSystemControl().last).toEqual({ SetProgress: [12.5] });
    regionOf(slider).OnDragCompleted(7);
    expect(slider.GetCurrentValue()).toBe(7);
  });

  it('convert the months of a date picker, and its empty date', () => {
    const picker = add(new DatePickerControl());
    const calls = record(picker, 'OnDateSelected');
    picker.SetCurrentDate(new Date(2015, 11, 31));
    // Months count from 0 in a JavaScript `Date` and from 1 at the host, so 11 goes out as 12 and
    // 2 comes back as 1. A date of zeros means that none is chosen and becomes null.
    expect(delegateOf(picker).last.SetCurrentDate).toEqual([{ year: 2015, month: 12, day: 31 }]);
    regionOf(picker).OnDateSelected({ year: 2016, month: 2, day: 29 });
    regionOf(picker).OnDateSelected({ year: 0, month: 0, day: 0 });
    expect(calls.map(([, date]) => date)).toEqual([new Date(2016, 1, 29), null]);
  });
});

describe('content', () => {
  it('loads a picture, and reports its size or a failure', () => {
    const image = add(new ImageView());
    const [region, calls] = [regionOf(image), record(image, 'OnPathSetSuccess', 'OnPathSetFailure')];
    image.SetPath(new AbsolutePath('/pump.png'), { width: 120 });
    const options = { preferredWidth: 120, preferredHeight: 0, ignoreViewDimensions: false };
    expect(region.last.SetAbsolutePath).toEqual(['/pump.png', options]);
    // The region has no picture to show at this point, so the same report counts as a failure;
    // with a source that has dimensions it counts as a success.
    region.OnPathSet();
    region.GetSource = () => ({ GetDimensions: () => ({ width: 64, height: 32 }) });
    region.OnPathSet();
    expect(calls).toEqual([
      ['OnPathSetFailure', { id: 0 }],
      ['OnPathSetSuccess', { id: 0, width: 64, height: 32 }],
    ]);
  });

  it('asks a question in a portable dialog, which then goes away', () => {
    const answer = vi.fn();
    Dialog.Confirm('Discard?', answer, 'Markups');
    // The dialog's region is the newest, and the set of regions keeps the order of insertion.
    const region = [...host.regions].at(-1)!;
    expect([region.GetTitle(), region.GetMessage(), region.last.Show]).toEqual(['Markups', 'Discard?', []]);
    region.OnClosed(region.buttons.indexOf('Cancel'));
    expect([answer.mock.calls, region.isDisposed]).toEqual([[[false]], true]);
  });

  it('follows the navigation of a web view', () => {
    const view = add(new WebView());
    const region = regionOf(view);
    const calls = record(view, 'OnJsonReceived', 'OnPageLoadStarted', 'OnError', 'OnPageLoadFinished');
    view.LoadWebPage('https://a');
    expect(delegateOf(view).last.LoadUrl).toEqual(['https://a']);
    // The result tells the host whether to go on. The `sendjson` address is a message from the
    // page and not a place to go to, so it is refused and its data is handed to `OnJsonReceived`.
    expect(['https://a', 'mobilepyx://sendjson?data=7'].map((url) => region.OnNavigationStarting(url))).toEqual([
      true,
      false,
    ]);
    // Two reports that differ just in the case of the scheme must yield one `OnPageLoadStarted`.
    for (const url of ['HTTPS://a', 'https://a']) region.OnContentLoading(url);
    region.OnNavigationCompleted('https://a', false, 1);
    expect(calls.map(String)).toEqual([
      'OnJsonReceived,7',
      'OnPageLoadStarted',
      'OnError,https://a,1',
      'OnPageLoadFinished',
    ]);
  });

  it('fills the panes of the layout, and opens and closes a 3D view', async () => {
    const [layout, drawer, view] = [add(new ConfigurableUiLayoutView()), new ContainerView(), new PyxView()];
    drawer.SetWidth(240);
    layout.AddDrawer(drawer);
    layout.AddContentContainer(view);
    drawer.Show();
    const region = regionOf(layout);
    expect([region.last.SetDrawerWidth, region.last.OpenDrawer]).toEqual([[240], []]);
    expect(region.GetDrawer().children[0]).toBe(regionOf(drawer));

    await view.SurfaceReady().m_impl;
    view.Open(12);
    // Fetched before the layout is removed, because the removal has to close the 3D view, and that
    // is read from this object afterwards.
    const viewport = region.GetContent().children[0].GetViewportHost();
    root.RemoveView(layout);
    expect(viewport.last).toEqual({ GetViewportHandle: [], OpenView: ['12'], CloseView: [] });
  });
});

it("calls the host's own classes, and does nothing for one that the host lacks", () => {
  const find = (name: string) => PlatformInterface.GetIosInterface()!.GetClass(name) as unknown as FakeObject;
  find('AppDelegate').capturePhoto();
  find('AppDelegate').GetStaticFunction('capturePhoto').Call(add(new View()));
  // The second call passed a view, and the host's function must receive its region instead. That
  // view is the last child of the root, as it was added within the call.
  expect(ownClasses.AppDelegate.capturePhoto.mock.calls).toEqual([[], [regionOf(root.m_views.at(-1)!)]]);
  expect(find('AppDelegate').GetStaticFunction('selectPhoto').Call()).toBeUndefined();
  expect('capturePhoto' in find('Camera')).toBe(false);

  const gauge = add(new View(View.ViewType, null, 'GaugeView'));
  expect([regionOf(gauge).kind, delegateOf(gauge)._legacyView]).toEqual(['Gauge', gauge]);
});

it('names in the log a class that the host knows only by its name with dots', () => {
  ownClasses['Maker.Gauge'] = {};
  PlatformInterface.GetIosInterface()!.GetClass('Maker.Gauge');
  const mistake = 'The host knows the class Maker.Gauge, but not as Maker/Gauge';
  expect(host.context.last.LogWarning).toEqual(['Host', mistake]);
});

it('releases everything when the context is disposed, and cannot be initialised again', () => {
  // Comes before the first request, so that the delays run on the fake clock. The first callback
  // fires after 10 ms; the second is still pending at the disposal and must never fire, which
  // leaves one call.
  vi.useFakeTimers();
  const callback = vi.fn();
  context.RequestDelayedCallback(callback, 10);
  vi.advanceTimersByTime(10);
  context.RequestDelayedCallback(callback, 10);
  // Logs from within the destruction, to show that the log still reaches the host at that point.
  add(new View()).OnDestroy = () => LOGE('Destroyed');
  new ViewContext().Add();

  host.context.OnDispose();
  PortableUi.Initialize();
  vi.runAllTimers();
  vi.useRealTimers();
  // `splice(0)` returns the errors and empties the list in one step, so that the expected line
  // does not fail the check after each test.
  expect([callback.mock.calls.length, host.errors.splice(0)]).toEqual([1, ['Destroyed']]);
  expect([host.regions.size, host.scriptHost.last.Dispose]).toEqual([0, []]);
  expect(['__loge', '__sendMessageToUiThread', 'getJsValueFromFile'].map((name) => name in globalThis)).toEqual([
    false,
    false,
    true,
  ]);
});

it('drops log lines and notifications after the disposal, and refuses requests', async () => {
  LOGE('Too late');
  sendToUiThread(untypedMessageType('Late'), {});
  // The optional chaining covers the expected case, in which no such message was ever handed to
  // the script host.
  expect([host.errors, host.scriptHost.last.SendMessageToUiThread?.[0]]).toEqual([[], undefined]);
  // A request must be rejected at this point, since a promise that stayed open would leave its
  // caller waiting for a reply that cannot come.
  await expect(sendRequest(untypedMessageType('Sum'), {}).m_impl).rejects.toBeDefined();
  expect(executePluginAction('getLocalizedStringsRequest', {}).responseType).toBe(PluginResponseType.Failed);
});
