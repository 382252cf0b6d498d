/*
 * Simulates graphics cards as functions from a sketch to a drawing time and checks which sketch
 * `Pace` settles on. Each frame asks `choose` and feeds the resulting time back through `report`,
 * so earlier movements on the same `Pace` shape later choices. Null stands for the whole picture.
 */
import { expect, it } from 'vitest';
import { Pace } from './Pace';

/** What a graphics card draws in a movement of 30 frames, after which the picture rests. */
function move(pace: Pace, timeOf: (sketch: number | null) => number): (number | null)[] {
  const drawn = Array.from({ length: 30 }, () => {
    const sketch = pace.choose('moving');
    pace.report(sketch, timeOf(sketch));
    return sketch;
  });
  // The rest reports the whole picture's time, whatever `choose` returns.
  pace.report(pace.choose('resting'), timeOf(null));
  return drawn;
}

/** A card on which the whole picture takes this time, and a sketch the less the coarser it is. */
const cardWith = (time: number) => (sketch: number | null) => (sketch === null ? time : time / (2 + sketch));

it('draws everything in each frame on a fast graphics card', () => {
  const pace = new Pace();
  move(pace, cardWith(10));
  expect(new Set(move(pace, cardWith(10)))).toEqual(new Set([null]));
});

it.each([20, 60, 200, 400, 800, 3000])('settles on one sketch where the whole picture takes %i ms', (time) => {
  const pace = new Pace();
  for (let movement = 0; movement < 5; movement++) move(pace, cardWith(time));
  // Flattening two movements also rules out a switch at the rest between them.
  const sketches = new Set([move(pace, cardWith(time)), move(pace, cardWith(time))].flat());
  expect(sketches.size).toBe(1);
  // Up to 510 ms the limit is 51 ms; at 3000 it is 300, which sketch 8 just misses (3000 / 10) and
  // 16 meets (about 167).
  expect(cardWith(time)([...sketches][0])).toBeLessThan(Math.max(51, time / 10));
});

it.each([10, 200])(
  'draws on as before when a single report comes late, where the whole picture takes %i ms',
  (time) => {
    const pace = new Pace();
    for (let movement = 0; movement < 3; movement++) move(pace, cardWith(time));
    const before = pace.choose('moving');
    pace.report(before, 300);
    expect(pace.choose('moving')).toBe(before);
  },
);

it('gets finer only at rest', () => {
  const pace = new Pace();
  move(pace, cardWith(3000));
  const movements = [1, 2, 3].map(() => new Set(move(pace, cardWith(40))));
  // Sketch 16 takes about 2 ms here, yet stays for all 30 frames; each rest halves it once.
  expect(movements).toEqual([new Set([16]), new Set([8]), new Set([4])]);
});

it.each([
  [60, null],
  [400, 4],
])('where the whole picture takes %i ms, first shows a change in the sketch %s', (time, sketch) => {
  const pace = new Pace();
  pace.report(null, time);
  expect(pace.choose('changed')).toBe(sketch);
});
