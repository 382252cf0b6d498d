/*
 * Turns the horizontal picker into a column by replacing its layout and outer corners; colours,
 * icons and selection stay inherited.
 */
import type { Button } from '../../pyxclientfx/controls/buttons/Button';
import { getColumnCorners, layOutColumn } from '../../pyxclientfx/controls/pickers/buttonColumn';
import { type Corners, HorizontalAlignment } from '../../pyxclientfx/core/enums';
import { LayoutScheme } from '../core/LayoutScheme';
import { PyxClientFxUiHorizontalPicker } from './PyxClientFxUiHorizontalPicker';

/** The library's picker as a column with left-aligned titles. */
export class PyxClientFxUiVerticalPicker extends PyxClientFxUiHorizontalPicker {
  constructor() {
    super();
    // Must precede any titles, since the alignment applies to those created afterwards.
    this.SetTextHorizontalAlignement(HorizontalAlignment.Left);
  }

  /**
   * Does not call the inherited layout, so its second pass for clipped titles is skipped too.
   */
  override LayoutChanged(_left: number, _top: number, width: number, height: number): void {
    layOutColumn(this, width, height, true);
  }

  override _GetOuterCorners(isFirst: boolean, isLast: boolean): Corners {
    return getColumnCorners(isFirst, isLast);
  }

  /** Keeps a left-aligned title clear of the border. */
  override _StyleNewLabel(button: Button): void {
    super._StyleNewLabel(button);
    const margin = LayoutScheme.current.SmallMargin;
    // Runs after the inherited styling; a button with an icon keeps the padding it had.
    if (!button.GetIconView()) button.GetLabelView()?.SetTextPadding(margin, 0, margin, 0);
  }
}
