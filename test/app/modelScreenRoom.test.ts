/*
 * Checks which panels remain when the model's screen runs short of height, through an open drawer
 * or an on-screen keyboard. All tests work on one host, so they close what they opened and set
 * their own window size first.
 */
import { expect, test } from 'vitest';
import { getManager } from '../../src/pyxclientfx/configurableui/getManager';
import { writeEarlierVersion } from '../data/writeEarlierVersion';
import { RED } from '../features/openViewport';
import { showModel } from '../features/showModel';
import { findPartlyCovered } from '../findPartlyCovered';
import { Traveller } from '../hostile/Traveller';
import { runApp } from '../startApp';
import { testModelScreenRoom } from './modelScreenRoom';

const host = await runApp({ width: 1000, height: 700 });
await host.models.importFile('Earlier.kelvra', await writeEarlierVersion());
const { press, open, select, sees, type } = new Traveller(host);

test('in a low window, a panel stays open beside an empty zone, and comes back when its neighbour closes', async () => {
  host.resize(1366, 641);
  await showModel(host);
  // Each button stands for its panel, so a pair tells whether Sections and Properties are open.
  const offered = () => ['Create a section', 'Property settings'].map(sees);
  await open('Sections', 'Create a section');
  await press('Open the drawer');
  const states = [offered()];
  await select(RED);
  // The first press brings Properties in place of Sections, the second closes it and Sections
  // returns, and the third closes Sections, which leaves none.
  for (const tab of ['Properties', 'Properties', 'Sections']) {
    await press(tab);
    states.push(offered());
  }
  expect(states).toEqual([
    [true, false],
    [false, true],
    [true, false],
    [false, false],
  ]);
  await press('Properties', 'Close the drawer');
});

test('the panel that the user types into stays open while the on-screen keyboard leaves room for only one', async () => {
  host.resize(1280, 632);
  await showModel(host);
  await select(RED);
  await open('Categories and models', 'Categories');
  await type('x');
  const offered = [];
  // Taking 300 from the height imitates the keyboard coming up; 632 is the state after it has
  // gone.
  for (const height of [332, 632]) {
    host.resize(1280, height);
    await host.settle(1000);
    offered.push(['Categories', 'Property settings'].map(sees));
  }
  expect(offered).toEqual([
    [true, false],
    [true, true],
  ]);
});

// Each size is also tried turned, so 1000 x 700 covers 700 x 1000 as well.
testModelScreenRoom(host, [
  [1000, 700],
  [1280, 900],
  [600, 500],
]);

test.each([
  [1366, 641],
  [1280, 647],
  [1000, 600],
  [800, 640],
])('in a window of %i x %i, the open drawer leaves the panels in reach', async (width, height) => {
  host.resize(width, height);
  await showModel(host);
  await press('Open the drawer');
  if (width >= 960) {
    await select(RED);
    // Enough for the title and a few rows.
    expect(getManager().Frontstage()?.GetControl('PropertiesWidget')?.GetHeight()).toBeGreaterThan(250);
  }
  await open('Sections', 'Create a section');
  // Filtering for what is missing makes a failure list the names.
  expect(['Model browser', 'Groups', 'Open the menu'].filter((name) => !sees(name))).toEqual([]);
  expect(findPartlyCovered(host)).toEqual([]);
  await press('Close the drawer');
});
