import type { LengthUnit } from '../model/types';

/** What the user's settings say about all views. */
export interface ViewPreferences {
  /** Null for the model's own. */
  readonly lengthUnit: LengthUnit | null;
  /** A CSS colour, or null for the background that the scripts gave the viewport. */
  readonly background: string | null;
  /** How many elements a view draws at most. */
  readonly elementLimit: number;
}

export const NO_PREFERENCES: ViewPreferences = { lengthUnit: null, background: null, elementLimit: Infinity };
