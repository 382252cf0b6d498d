/*
 * Paints a view's native background with a straight-line gradient. The constructor only stores the
 * orientation and colours; each `_ApplyBackground` call encodes them as strings for the host and
 * then notifies the view, so one gradient can serve several views.
 */
import type { PackedColor } from '../core/colors';
import type { LinearGradientOrientation } from '../core/enums';
import { VaAssert } from '../core/log';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import type { IView } from '../core/viewTypes';
import { Gradient } from './Gradient';

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods {
    SetBackgroundGradientLinear(orientation: string, colors: string): void;
  }
}

/** The host's names of the orientations, in the order of their numbers. */
const ORIENTATION_NAMES = ['LEFT_RIGHT', 'TL_BR', 'TOP_BOTTOM', 'TR_LB', 'RIGHT_LEFT', 'BR_LT', 'BOTTOM_TOP', 'BL_TR'];

/** A gradient of two or more colours along a straight line. */
export class LinearGradient extends Gradient {
  m_orientation: LinearGradientOrientation;
  m_colors: readonly PackedColor[];

  constructor(orientation: LinearGradientOrientation, colors: readonly PackedColor[]) {
    super();
    VaAssert(colors.length > 1, 'Gradient should have at least 2 colors');
    this.m_orientation = orientation;
    // Keeps the caller's array, not a copy, so later changes to it affect the next application.
    this.m_colors = colors;
  }

  override _ApplyBackground(view: IView): void {
    // `>>> 0` makes signed colours unsigned: -1 is sent as 4294967295.
    const colors = this.m_colors.map((color) => color >>> 0).join(',');
    PlatformViewProxy.SetBackgroundGradientLinear(view, ORIENTATION_NAMES[this.m_orientation] ?? '', colors);
    view._OnBackgroundSet();
  }
}
