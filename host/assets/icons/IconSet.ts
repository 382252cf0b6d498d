import type { IconNode } from 'lucide';

/** A shape that the icon package lacks, as SVG content. */
export interface Drawing {
  width: number;
  height: number;
  content: string;
}

/**
 * The icons of one feature by resource name, which is lower case and has no folder, size suffix or extension:
 * "widget/widget_pin_16.png" is `widget_pin`. A name with a size, as in `widget_pin_16`, is for that size only. Each file
 * in `sets/` exports one set as `icons`.
 */
export type IconSet = Record<string, IconNode | Drawing>;
