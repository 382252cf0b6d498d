/*
 * Checks two Windows views of the walk tools: where the elevation gauge puts its markers and scale
 * labels, and how the joystick switch reads, posts and stores its setting. The tests name a
 * platform first and build the view afterwards, because the results differ between Wpf and
 * UniversalWindows. The settings tests share one list of posted values, which loading a page
 * empties, and let the host settle before they look at what arrived.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { box, show } from '../../../test/startKit';
import { pretendPlatform, startLibrary } from '../../../test/startLibrary';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { DrawnElevationGauge } from './gauges/DrawnElevationGauge';
import { YarrowUiElevationIndicatorView } from './gauges/YarrowUiElevationIndicatorView';
import { WalkToolSettingsViewGroup } from './WalkToolSettingsViewGroup';

const host = startLibrary();

afterEach(() => vi.restoreAllMocks());

describe('the drawn elevation gauge', () => {
  function showGauge(current: number, alternate?: number): DrawnElevationGauge {
    const view = show(new YarrowUiElevationIndicatorView());
    view.SetMaxElevation(10);
    view.SetMinElevation(0);
    view.SetCurrentElevation(current);
    if (alternate !== undefined) view.SetAlternateElevation(alternate);
    view.SetElevationLabel('m');
    return view.m_gauge as DrawnElevationGauge;
  }

  // The range 0 to 10 spans 197 units from the bottom up, so 5 lies at 98.5, while 12 and -1 are
  // held at the ends although their labels keep the true number. The scale label level with the
  // current marker is blank. Two markers stay 15.76 apart: 0.5 alone would be at 187.15, but moves
  // up to 181.24 because the current one stands at 197.
  test.for([
    { current: 12, tops: [0], labels: ['', '5.0m', '0.0m', '12.0m >'] },
    { current: 5, tops: [98.5], labels: ['10.0m', '', '0.0m', '5.0m >'] },
    { current: -1, tops: [197], labels: ['10.0m', '5.0m', '', '-1.0m >'] },
    { current: 10, alternate: 10, tops: [-15.76, 0], labels: ['', '5.0m', '0.0m', '10.0m >'] },
    { current: 0, alternate: 0.5, tops: [197, 181.24], labels: ['10.0m', '5.0m', '', '0.0m >'] },
  ])('places markers at $current and $alternate', ({ current, alternate, tops, labels }) => {
    pretendPlatform('Wpf');
    const { m_maxText, m_midText, m_minText, m_currentText, m_alternateText } = showGauge(current, alternate);
    const markers = [m_currentText.text, m_alternateText.text].filter((marker) => marker.IsVisible());
    expect(markers.map((marker) => marker.GetTopInset())).toEqual(tops.map((top) => expect.closeTo(top)));
    expect([m_maxText, m_midText, m_minText, m_currentText].map(({ text }) => text.GetText())).toEqual(labels);
  });

  test('has no shadows on Universal Windows', () => {
    pretendPlatform('UniversalWindows');
    const { m_maxText, m_alternateText } = showGauge(1, 5);
    expect([m_maxText.shadow.IsVisible(), m_alternateText.shadow.IsVisible()]).toEqual([false, false]);
  });
});

describe('the walk tool settings', () => {
  const KEY = 'Yarrow.Tool.DesktopWalkshowJoysticks';
  let posted: string[] = [];
  // The handler is registered once and looks up the variable for each message, so loadPage can
  // swap in an empty list.
  PyxClientFx.Messages.AddHandlerFunction('Yarrow.Tool.Settings.Change', (message) => {
    posted.push(message.GetData().value);
  });

  function loadPage(stored: string | undefined): WalkToolSettingsViewGroup {
    posted = [];
    host.stores.adoptLocal('Vantrel.Tessivane', KEY, stored);
    const page = show(box(300, 50));
    page.LoadViewGroupByName(WalkToolSettingsViewGroup.Name);
    return page.GetLoadedViewGroup() as WalkToolSettingsViewGroup;
  }

  // A missing value or TRUE falls back to the platform's default, which is off for Wpf and on for
  // UniversalWindows; true and false count only in lower case.
  test.for([
    { platform: 'Wpf', stored: undefined, isOn: false },
    { platform: 'Wpf', stored: 'true', isOn: true },
    { platform: 'Wpf', stored: 'TRUE', isOn: false },
    { platform: 'UniversalWindows', stored: undefined, isOn: true },
    { platform: 'UniversalWindows', stored: 'TRUE', isOn: true },
    { platform: 'UniversalWindows', stored: 'false', isOn: false },
  ] as const)('$platform reads $stored as $isOn', async ({ platform, stored, isOn }) => {
    pretendPlatform(platform);
    const page = loadPage(stored);
    await host.settle();
    expect([page.showJoysticksToggle.GetState(), posted.at(-1)]).toEqual([isOn, String(isOn)]);
  });

  test('a turn of the switch is stored, and outlasts a late read', async () => {
    pretendPlatform('Wpf');
    const page = loadPage('false');
    // The tap comes before the host settles, so the stored false is still on its way; it must
    // neither turn the switch back nor be posted.
    host.input.tap(page.showJoysticksToggle);
    await host.settle();
    expect([page.showJoysticksToggle.GetState(), posted]).toEqual([true, ['true']]);
    expect(host.stores.localState['Vantrel.Tessivane'][KEY]).toBe('true');
  });
});
