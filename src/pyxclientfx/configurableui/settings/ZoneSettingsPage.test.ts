/*
 * Drives the settings page of a zone through a widget on a real stage: opening and closing it,
 * merging and minimizing from it, and its layout. Before each test a new stage is opened and its
 * top left widget is resized and laid out. Most tests then open the page by pressing the widget's
 * settings button and look the page up again through page(). Two tests construct a page directly
 * instead.
 */
import { beforeEach, describe, expect, it, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { configureStages, configureZones, openStageOf, type SizedWidget } from '../../../../test/widgets/zonedStage';
import { ConfigurableUiEvent, ZoneState } from '../enums';
import { getManager } from '../getManager';
import type { FrontstageImpl } from '../stages/FrontstageImpl';
import type { ConfigurableUiWidgetControl } from '../widgets/ConfigurableUiWidgetControl';
import { ZoneSettingsPage } from './ZoneSettingsPage';

const host = startFramework({ width: 1200, height: 900 });
const { Off, Minimized, Open, Popup, Floating } = ZoneState;

let stageCount = 0;
let stage: FrontstageImpl;
/** The widget in the top left zone, with a settings button in its bottom left corner. */
let widget: SizedWidget;

const frameOf = (view: { GetId(): number }) => host.nativeOf(view).frame;

function page(): ZoneSettingsPage {
  // Yields undefined once the page has been closed, despite the assertion; the tests rely on that
  // to see that it is gone.
  return widget.GetViews().find((view) => view instanceof ZoneSettingsPage)!;
}

/**
 * Taps at a position relative to the view's top left corner, then waits until the host has
 * settled, so that the effects of the press can be checked.
 */
async function press(view: { GetId(): number }, x: number, y: number): Promise<void> {
  const { left, top } = frameOf(view);
  host.input.tap({ x: left + x, y: top + y });
  await host.settle();
}

/**
 * The button sits in the bottom left corner, where its hit area is y >= x; (5, 40) lies well
 * within it.
 */
const openSettings = () => press(widget._GetZoneSettingsButton()!, 5, 40);
/**
 * Buttons are found by the location of their zone, which for a merged zone is the joined name,
 * such as topLeft_topCenter. The control is read from the page on each call because a merge or
 * unmerge replaces it.
 */
const pressMergeButton = (location: string) => {
  const buttons = page().m_mergeControl!.GetViews() as unknown as { GetLocation(): string | null; m_button: never }[];
  return press(buttons.find((button) => button.GetLocation() === location)!.m_button, 10, 10);
};

beforeEach(async () => {
  const configuration = configureZones(`Stage ${++stageCount}`, { topLeft: 1, topCenter: 1, bottomRight: 1 });
  for (const options of configuration.widgets!) options.settingsCorner = 'bottomLeft';
  stage = await openStageOf(host, configureStages(host, configuration), configuration.id);
  widget = stage.GetControl('topLeft 1') as SizedWidget;
  widget.wanted = [420, 300];
  // The wanted size takes part only in a new layout, which must settle before frames are read.
  stage.UpdateZonesLayout();
  await host.settle();
});

describe('opening and closing', () => {
  it('puts the minimize button into the top right corner while the page is open', async () => {
    const settingsButton = widget._GetZoneSettingsButton()!;
    const heard: unknown[] = [];
    // Records the situation at the moment of each event, which differs from the one after the
    // press.
    const note = (view: ConfigurableUiWidgetControl) => {
      const isPlaced = view.GetViews().some((child) => child instanceof ZoneSettingsPage);
      heard.push([view, view.IsZoneSettingsOpen(), isPlaced, settingsButton.IsVisible()]);
      return false;
    };
    getManager().RegisterMessageListener(ConfigurableUiEvent.ZoneSettingsOpened, note);
    getManager().RegisterMessageListener(ConfigurableUiEvent.ZoneSettingsClosed, note);

    await openSettings();
    const minimizeButton = page().m_minimizeButton;
    expect([settingsButton.IsVisible(), minimizeButton.IsVisible()]).toEqual([false, true]);
    const card = frameOf(widget);
    const corner = frameOf(minimizeButton);
    expect([corner.left + corner.width, corner.top]).toEqual([card.left + card.width, card.top]);

    page().Close();
    expect([page(), minimizeButton.__destroyed]).toEqual([undefined, true]);
    // On opening, the widget already counts as open, but the page is not yet placed and the
    // settings button still shows. On closing, the widget no longer counts as open and the button
    // is back, while the page is still a child.
    expect(heard).toEqual([
      [widget, true, false, true],
      [widget, false, true, true],
    ]);
  });

  it('closes on a press that minimizes the zone', async () => {
    await openSettings();
    await press(page().m_minimizeButton, 40, 8);
    expect([page(), widget.GetZone()!.GetCurrentState()]).toEqual([undefined, Minimized]);
  });

  test.each([
    [Open, true],
    [Popup, true],
    [Floating, true],
    [Off, false],
    [Minimized, false],
  ])('state %s of the zone leaves the page open: %s', async (state, isOpen) => {
    await openSettings();
    // A change in another zone must not close this page; only the widget's own zone counts.
    stage.GetZone('bottomRight')!.ChangeZoneState(Minimized, null, null, true);
    expect(page()).toBeDefined();
    widget.GetZone()!.ChangeZoneState(state, 10, 10, true);
    expect(!!page()).toBe(isOpen);
  });

  it('leaves nothing behind when the page was never shown', () => {
    const orphan = new ZoneSettingsPage(widget);
    const former = orphan.m_mergeControl;
    orphan.Close();
    orphan._OnDestroy();
    // A page that still listened would replace its merge control now. The control stays the same
    // one, so closing has ended the listening.
    getManager().BroadcastMessage(ConfigurableUiEvent.ZoneMerged);
    expect([orphan.m_mergeControl, orphan.m_minimizeButton.__destroyed]).toEqual([former, true]);
  });
});

describe('the merge control', () => {
  it('merges the zone with a neighbour and unmerges it again, and minimizes a merged zone', async () => {
    await openSettings();
    await pressMergeButton('topCenter');
    const merged = widget.GetZone()!;
    expect(merged.GetLocation()).toBe('topLeft_topCenter');
    // The merge gave the widget a new zone object, and the page has a control for that one.
    expect(page().m_mergeControl!.GetActiveZone()).toBe(merged);

    await pressMergeButton('topLeft_topCenter');
    // Unmerging destroys the merged zone, so a control that kept it as its active zone would refer
    // to a dead object.
    expect([widget.GetZone()!.GetLocation(), merged.__destroyed]).toEqual(['topLeft', true]);
    expect(page().m_mergeControl!.GetActiveZone()).toBe(widget.GetZone());

    await pressMergeButton('topCenter');
    await press(page().m_minimizeButton, 40, 8);
    // Minimizing acts on the merged zone as a whole and does not split it.
    expect([widget.GetZone()!.GetLocation(), widget.GetZone()!.GetCurrentState()]).toEqual([
      'topLeft_topCenter',
      Minimized,
    ]);
  });

  // The smaller page limits the control to 260 by 150. The larger one gets 271 by 157, although it
  // has room for more.
  it.each([
    { page: [300, 170], expected: [260, 150] },
    { page: [400, 300], expected: [271, 157] },
  ])('fits into a page of $page, also when it is recreated', ({ page: [width, height], expected }) => {
    const settings = new ZoneSettingsPage(widget);
    settings.SetDimensions(width, height);
    rootView().AddView(settings);
    host.run();
    const former = settings.m_mergeControl!;
    getManager().BroadcastMessage(ConfigurableUiEvent.ZoneUnmerged);
    const current = settings.m_mergeControl!;
    expect(current).not.toBe(former);
    // No layout pass runs between the broadcast and this check, so the new control must get its
    // size as it is created.
    for (const control of [former, current]) expect([control.m_width, control.m_height]).toEqual(expected);
    settings.OnClose();
    rootView().RemoveView(settings);
  });
});

it("can show a bar for the zone's pinned state; its halves shrink with the page and stay narrow", async () => {
  await openSettings();
  const settings = page();
  settings.SetupButtonBar();
  // Called after the bar exists, so that the merge control is placed beneath it: 32 for the height
  // of the bar and a gap of 10.
  settings.UpdateMergeControl();
  host.run();
  const [pin, unpin] = [settings.m_pinButton!, settings.m_unpinButton!];
  expect([pin.GetLabelView()!.GetText(), unpin.GetLabelView()!.GetText()]).toEqual(['Pin', 'Unpin']);
  expect([pin.IsActive(), unpin.IsActive()]).toEqual([true, false]);
  expect(frameOf(settings.m_mergeControl!).top).toBe(frameOf(pin).top + 32 + 10);
  // At 250 both halves shrink to 115, together 230. Going back to 420 does not widen them, so the
  // order of the widths matters.
  for (const width of [250, 420]) {
    settings.OnLayoutChanged(0, 0, width, 300);
    expect([pin.GetWidth(), unpin.GetWidth()]).toEqual([115, 115]);
  }
});
