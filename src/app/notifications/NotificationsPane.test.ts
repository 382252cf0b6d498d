/*
 * Checks the pane in a running app with two stages of the same layout, driven by notifications,
 * touches and changes of the window or the drawer. Each of the pane's cases starts in stage 'one'
 * with the pane hidden. The table at the end tests the wrapping of lines alone.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { frameOf, startApp } from '../../../test/startApp';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { BottomDrawer } from '../../yarrowui/drawers/activeDrawers';
import { LineSplitter } from './LineSplitter';
import type { NotificationsPane } from './NotificationsPane';

const stage = (id: string) => ({
  id,
  zones: [{ location: 'bottomCenter' as const }],
  widgets: [{ id: 'NotificationsPane', classId: 'NotificationsPane', position: 'bottomCenter' as const }],
  panels: [{ id: 'bottomDrawerControl', classId: 'DrawerControl', position: 'bottom' as const }],
});
const configuration = { layouts: [{ id: 'single' }], stages: [stage('one'), stage('two')] };
const host = startApp({ width: 1000, height: 800, configuration });
const pane = () => getManager().Frontstage()!.GetControl('NotificationsPane') as NotificationsPane;
/** Where it is drawn. Its frame doesn't include that it has moved out of the way. */
const bottomOf = (view: NotificationsPane) => host.nativeOf(view).windowPosition.y + view.GetHeight();
/**
 * The card inside the pane is what hides; the pane itself stays.
 */
const isShown = () => pane().m_baseContainer.IsVisible();

async function notify(text: string): Promise<void> {
  host.ui.notifier.show(text);
  await host.settle();
}

describe('NotificationsPane', () => {
  beforeEach(async () => {
    host.ui.openStage('one');
    await host.settle();
    // An empty text hides the pane and stops a countdown left by the case before.
    await notify('');
  });

  it.each([
    ['Saved', 1],
    ['One\n\nTwo\nThree', 3],
  ])('shows %j for two seconds a line', async (text, lines) => {
    await notify(text);
    // 40 per cent of 1000 is 400, centred at 300. Lines are 26 high and end 20 above the bottom of
    // 800, so three lines start at 702.
    expect(frameOf(pane())).toEqual([300, 780 - 26 * lines, 400, 26 * lines]);
    await host.settle(2000 * lines - 1);
    expect(isShown()).toBe(true);
    await host.settle(1);
    expect(isShown()).toBe(false);
  });

  it('says so when a button asks for a tool that the host lacks', async () => {
    expect(() => host.viewing.tools.start('PyxTools', 'Missing')).toThrow();
    await host.settle();
    expect(isShown()).toBe(true);
  });

  it('is pinned by one touch and closed by the next', async () => {
    await notify('Saved');
    expect(pane().m_pin.IsVisible()).toBe(true);
    host.input.tap(pane());
    await host.settle(5000);
    expect(pane().m_close.IsVisible()).toBe(true);
    host.input.tap(pane());
    await host.settle();
    expect(isShown()).toBe(false);
  });

  it('keeps a message without a delay until it is hidden, also in the next stage', async () => {
    pane().ShowMessage('Offline', -1);
    host.ui.openStage('two');
    await host.settle(9000);
    expect(isShown()).toBe(true);
    pane().HideMessage();
    await host.settle();
    expect(isShown()).toBe(false);
  });

  it('becomes narrower with the window', async () => {
    await notify('Saved');
    host.resize(320, 800);
    await host.settle();
    // Keeps the left edge and the width: 40 per cent of 320 is 128, and (320 - 128) / 2 is 96.
    expect(frameOf(pane()).filter((_, side) => side % 2 === 0)).toEqual([96, 128]);
    host.resize(1000, 800);
    await host.settle();
  });

  it('sits above the bottom drawer, unless that leaves no room', async () => {
    BottomDrawer()?.Open();
    await notify('Saved');
    // The open drawer begins at 500, and the pane ends 20 above it.
    expect(bottomOf(pane())).toBe(480);
    // The drawer now fills the height of 800, so the pane falls back to the bottom of the screen:
    // 800 - 20.
    BottomDrawer()?.SetMinMaxSizes(800).Open();
    await notify('Two\nlines');
    expect(bottomOf(pane())).toBe(780);
  });
});

it.each([
  [[], []],
  [
    [20, 19, 1],
    [40, 1],
  ],
  [
    [2, 45],
    [40, 8],
  ],
  [
    [100, 5],
    [40, 40, 26],
  ],
  [
    [1, 40],
    [1, 40],
  ],
  [
    [39, 41],
    [39, 40, 1],
  ],
])('wraps words of the lengths %j to lines of %j', (wordLengths, lineLengths) => {
  // The leading blank and the mixed separators must not count. With [2, 45], the long word fills
  // the first line after the blank, 2 + 1 + 37 = 40, and leaves 8.
  const text = ` ${wordLengths.map((length) => 'x'.repeat(length)).join(' \t')}`;
  expect(new LineSplitter(text, 40).Lines().map((line) => line.length)).toEqual(lineLengths);
});
