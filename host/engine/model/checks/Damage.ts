import { sprintf } from 'sprintf-js';
import { modelTexts } from '../strings';

/** What is wrong with a packaged model that cannot be used. */
export class Damage extends Error {
  constructor(what: string) {
    super(sprintf(modelTexts.modelCouldNotBeRead, what));
  }
}

/** No length in a real model comes near it, and pictures of anything larger would be empty. */
const LARGEST_NUMBER = 1e12;

/** No name in a real model comes near it. The page would stand still while it measures a text that is much longer. */
export const MOST_CHARACTERS = 100_000;

/** Whether something is a number that can be used to compute a picture. */
export function isNumber(value: unknown): value is number {
  return typeof value === 'number' && Math.abs(value) <= LARGEST_NUMBER;
}

export function demand(isSound: boolean, otherwise: string): asserts isSound {
  if (!isSound) throw new Damage(otherwise);
}
