/*
 * Checks getTabLength against a table in which each row gives a column height, the tab count and
 * state of its stacks, and the length expected. The rows reach the usual length of 60, the least
 * length of 24 and values between, where the room is divided among the tabs.
 */
import { expect, test } from 'vitest';
import { ZoneState } from '../../enums';
import { getTabLength } from './getTabLength';

const { Minimized, Open, Popup } = ZoneState;

// Two open panels get 330 of the 660 each, and six tabs in that, less the margins, come to 52. An
// open zone without tabs keeps a third, so the panel above it has 440.
test.each<[name: string, height: number, stacks: [count: number, state: ZoneState][], length: number]>([
  [
    'on a tablet, with closed panels',
    660,
    [
      [6, Minimized],
      [1, Minimized],
    ],
    60,
  ],
  [
    'on a tablet, beside one open panel',
    660,
    [
      [6, Minimized],
      [1, Open],
    ],
    60,
  ],
  [
    'on a tablet, with an open panel above a zone that has none',
    660,
    [
      [7, Open],
      [0, Open],
    ],
    60,
  ],
  [
    'on a tablet, with two open panels',
    660,
    [
      [6, Open],
      [1, Open],
    ],
    52,
  ],
  [
    'on a phone that lies on its side',
    350,
    [
      [6, Minimized],
      [4, Minimized],
    ],
    35,
  ],
  [
    'there, beside a popup',
    350,
    [
      [6, Popup],
      [1, Minimized],
    ],
    54,
  ],
  [
    'in a low column, where the one open panel lies beside them',
    300,
    [
      [6, Minimized],
      [1, Open],
    ],
    50,
  ],
  [
    'where nothing fits',
    150,
    [
      [7, Open],
      [4, Minimized],
    ],
    24,
  ],
  ['without panels', 660, [], 60],
])('tabs have the right length %s', (_, height, stacks, length) => {
  expect(
    getTabLength(
      height,
      height - 15,
      stacks.map(([tabCount, state]) => ({ tabCount, state })),
    ),
  ).toBe(length);
});
