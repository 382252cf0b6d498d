import type { IconNode } from 'lucide';

/** A shape that the icon package lacks, as SVG content. */
export interface Drawing {
  width: number;
  height: number;
  content: string;
}

/**
 * The icons of one feature, by resource name: in lower case, without the folder, the size at its end and the suffix.
 * "widget/widget_pin_16.png" is `widget_pin`. Each file in `sets/` exports one as `icons`.
 */
export type IconSet = Record<string, IconNode | Drawing>;
