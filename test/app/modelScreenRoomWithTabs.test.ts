/*
 * Runs the app with a copy of the UI configuration that lacks the `isFreeform` flags, and checks
 * on a wide and a narrow window that the menu, the tools and the settings of a running tool are
 * still offered, with nothing partly covered.
 */
import { expect, test } from 'vitest';
import { uiConfiguration } from '../../host/assets/ui/uiConfiguration';
import { appUser } from '../appUser';
import { showModel } from '../features/showModel';
import { findPartlyCovered } from '../findPartlyCovered';
import { runApp } from '../startApp';

// Without this flag, every widget has a tab, also the tools and their settings.
const configuration = JSON.parse(
  JSON.stringify(uiConfiguration, (key, value) => (key === 'isFreeform' ? undefined : value)),
);
const host = await runApp({ width: 1000, height: 700, configuration });
const { names } = appUser(host);

test.each([
  [1000, 700],
  [390, 844],
])('at %i x %i, a host that sets no widget free has its menu, tools and tool settings', async (width, height) => {
  host.resize(width, height);
  await showModel(host);
  host.viewing.tools.start('Tools', 'MeasureDistanceTool');
  await host.settle(1000);
  expect(names()).toEqual(expect.arrayContaining(['Open the menu', 'Select elements', 'Clear distances']));
  expect(findPartlyCovered(host)).toEqual([]);
  // Both sizes share one host, so the tool must not run on into the next case.
  host.viewing.tools.stop();
});
