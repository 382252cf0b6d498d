import type { PackedColor } from '../../../pyxclientfx/core/colors';

export enum HiddenObjects {
  Model = 0,
  Category = 1,
  Element = 2,
}

export enum IsolatedObjects {
  Element = 3,
}

/** The three lists of the legend, in the order of its mode picker. */
export enum LegendMode {
  Hidden = 0,
  Isolated = 1,
  Appearance = 2,
}

/** One row of the legend. The host sends rows too, so they are plain data. */
export class DisplayItem {
  type: HiddenObjects | IsolatedObjects;
  name: string;

  // Groups of elements

  ids?: string[];
  objectCount?: number;
  instanceLabel?: string;
  isGrayed?: boolean;

  // Appearance overrides

  colorSet?: boolean;
  colorValue?: PackedColor;
  transparencySet?: boolean;
  transparencyValue?: number;
  parentElemIds?: string[];

  // Categories and models

  id?: string | null;
  isDisplayed?: boolean;
  description?: string;
}
