import type { TextView } from './TextView';

/**
 * Lets the text of a label with a set size shrink where it would be cut off. `SetAutoFontScaling` alone also shrinks a
 * text that just fits.
 */
export function shrinkWhereCut(label: TextView): void {
  label._PlatformMeasureStringAdjustment = () => 0;
  label.SetAutoFontScaling(true);
}
