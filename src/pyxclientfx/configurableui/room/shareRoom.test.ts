/*
 * Runs shareRoom over a table of small layouts on one fixed screen and compares the area, or null,
 * that each claim ends up with. The shared claims differ in how they can give way: one folds, one
 * can do nothing, two move. A row lists its claims in order of precedence, with the expected
 * places in the same order, so reordering claims changes the outcome.
 */
import { expect, test } from 'vitest';
import { type Area, type Claim, shareRoom } from './shareRoom';

/**
 * Takes a width and a height, not the right and bottom edges: area(15, 100, 48, 192) ends at
 * bottom 292.
 */
const area = (left: number, top: number, width: number, height: number): Area => ({
  left,
  top,
  right: left + width,
  bottom: top + height,
});
const SCREEN = area(0, 0, 400, 800);
/**
 * Enters the expected numbers: tools above a drawer that starts at 300 keep 300 - 100 - 8 = 192 of
 * their height.
 */
const GAP = 8;

const tools: Claim = { places: [area(15, 100, 48, 600)], folds: [{ at: 'bottom', to: 40 }] };
/**
 * Without folds, moves or hides it keeps its place whatever comes later, so the others have to fit
 * above 300.
 */
const drawer: Claim = { places: [area(0, 300, 400, 500)] };
/**
 * Beside the tools neither move helps: to the right it would end at 63 + 8 + 340 = 411, beyond
 * 400, and upwards at top -28. So the tools fold, by 208 for the first place but only by 28 for
 * the second, which therefore wins.
 */
const settings: Claim = { places: [area(30, 500, 340, 120), area(30, 680, 340, 120)], moves: ['top', 'right'] };
/**
 * Above an obstacle that starts at 600 its top becomes 600 - 8 - 30 = 562.
 */
const message: Claim = { places: [area(50, 700, 300, 30)], moves: ['top', 'right'] };

test.each<{ name: string; claims: Claim[]; places: (Area | null)[] }>([
  {
    name: 'where there is room, everybody gets the first place',
    claims: [tools, { places: [area(80, 500, 300, 120)] }],
    places: [tools.places[0], area(80, 500, 300, 120)],
  },
  {
    name: 'a participant that folds does so beside an earlier one',
    claims: [drawer, tools],
    places: [drawer.places[0], area(15, 100, 48, 192)],
  },
  {
    name: 'an earlier one folds for a later one without a free place, which takes the place that costs the least',
    claims: [tools, settings],
    places: [area(15, 100, 48, 572), settings.places[1]],
  },
  {
    name: 'a participant moves around several others',
    claims: [{ places: [area(0, 100, 45, 700)] }, { places: [area(60, 600, 340, 200)] }, message],
    places: [area(0, 100, 45, 700), area(60, 600, 340, 200), area(50, 562, 300, 30)],
  },
  {
    name: 'one that can neither move nor fold hides, and takes no room',
    claims: [drawer, { places: [area(100, 290, 50, 50)] }, { places: [area(100, 250, 50, 50)] }],
    places: [drawer.places[0], null, area(100, 250, 50, 50)],
  },
  {
    name: 'nobody moves off the screen, or folds to less than it needs',
    claims: [{ places: [area(0, 20, 400, 780)] }, message, tools],
    places: [area(0, 20, 400, 780), null, null],
  },
  {
    name: 'tabs hide for one that has no other place, but not for one that folds',
    claims: [{ places: [area(0, 150, 400, 650)], hides: true }, tools, { places: [area(80, 100, 300, 600)] }],
    places: [null, area(15, 100, 48, 42), area(80, 100, 300, 600)],
  },
  {
    name: 'one that can hide does so rather than an earlier one',
    claims: [
      { places: [area(50, 700, 30, 30)], hides: true },
      { places: [area(70, 690, 48, 48)], hides: true },
    ],
    places: [area(50, 700, 30, 30), null],
  },
  {
    name: 'a claim without a place that spares all of its first list spares the next one',
    claims: [
      { places: [area(0, 400, 400, 400)] },
      {
        places: [area(0, 0, 400, 300)],
        moves: ['bottom'],
        spares: [[area(0, 0, 50, 50), area(0, 300, 50, 50)], [area(0, 0, 50, 50)]],
      },
    ],
    places: [area(0, 400, 400, 400), area(0, 58, 400, 300)],
  },
  {
    name: 'one that moves stays within its area',
    claims: [
      { places: [area(0, 300, 100, 100)] },
      { places: [area(0, 350, 100, 100)], moves: ['top'], within: area(0, 300, 400, 500) },
    ],
    places: [area(0, 300, 100, 100), null],
  },
  {
    name: 'some hide only for one that the user needs',
    claims: [
      { places: [area(0, 0, 400, 100)], hides: 'forNeeded' },
      { places: [area(0, 50, 100, 100)] },
      { places: [area(0, 50, 100, 100)], isNeeded: true },
    ],
    places: [null, null, area(0, 50, 100, 100)],
  },
  {
    name: 'they stay if others cover what that one spares',
    claims: [
      { places: [area(0, 0, 400, 100)], hides: 'forNeeded' },
      drawer,
      { places: [area(0, 50, 100, 100)], isNeeded: true, spares: [[area(0, 400, 50, 50)]] },
    ],
    places: [area(0, 0, 400, 100), drawer.places[0], null],
  },
  {
    name: 'neighbours may share a border',
    claims: [{ places: [area(0, 0, 100, 100)] }, { places: [area(99, 0, 100, 100)] }],
    places: [area(0, 0, 100, 100), area(99, 0, 100, 100)],
  },
])('$name', ({ claims, places }) => {
  // Each claim needs a group of its own, because claims within one group don't avoid each other.
  const groups = claims.map((claim) => [claim]);
  expect(shareRoom(SCREEN, groups, GAP).flat()).toEqual(places);
});
