/*
 * Supplies the vertical half of the layout: lengths along the strip are heights, and the direction
 * across it is horizontal. The panel is first shifted along the strip to fit the screen's height,
 * then set to the right or left of the button. The base class decides that side from the strip's
 * position.
 */
import { Borders, Corners } from '../../core/enums';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { View } from '../../views/View';
import { screenOf } from '../screen';
import type { Toolbar } from '../Toolbar';
import { type CrossExtent, stripEdges, ToolbarLayoutController } from './ToolbarLayoutController';

/** Lines the buttons up from top to bottom. Panel and trays open to their right or left. */
export class VerticalToolbarLayoutController extends ToolbarLayoutController {
  protected readonly m_stripEdges = stripEdges([Corners.Top, Borders.Top], [Corners.Bottom, Borders.Bottom]);
  protected readonly m_hasHorizontalTrays = true;

  GetLength(view: View): number {
    return view.GetHeight();
  }

  /** Puts the panel's first row level with the button. */
  GetPanelInset(groupButton: View): number {
    const sizes = LayoutScheme.Current.Toolbar;
    const firstRowTop = sizes.GroupPanelMargin + sizes.GroupPanelTitleHeight + sizes.GroupPanelTitleViewGridMargin;
    // A button of 40, a row of 30 and a first row 50 below the panel's top give 5 - 50 = -45.
    return (groupButton.GetHeight() - sizes.GroupPanelButtonHeight) / 2 - firstRowTop;
  }

  /** Where the screen is too low for the panel, its bottom margin is kept. */
  LayoutPanel(toolbar: Toolbar, groupButton: View, panel: View, panelInset: number): void {
    const margin = LayoutScheme.Current.Toolbar.GroupPanelScreenMargin;
    const y = groupButton.GetYPosition();
    // Keeps a button's height free besides the margin. With y 60, height 40, margin 10 and inset
    // -45, 35 is missing, and the panel's top lands at 50.
    const missingAbove = Math.abs(panelInset) - (y - groupButton.GetHeight() - margin);
    const roomBelow = (screenOf(toolbar)?.GetHeight() ?? 0) - (y + margin);
    // With a screen of 600, y 500, margin 10, a panel of 300 and inset -45, the room is 90 and 165
    // is missing. The top lands at 290 and the bottom at 590.
    const missingBelow = panel.GetHeight() + panelInset - roomBelow;
    panel.AlignTopToTop(groupButton, panelInset + (missingBelow > 0 ? -missingBelow : Math.max(0, missingAbove)));

    const overlap = this._GetPanelOverlap(toolbar, groupButton, panel);
    if (this._OpensRightOrDown(toolbar)) panel.AlignLeftToRight(groupButton, -overlap);
    else panel.AlignRightToLeft(groupButton, -overlap);
  }

  GetPanelRoom(toolbar: Toolbar, groupButton: View): number {
    // The panel opens sideways, so its width is bounded by the space beside the button and not by
    // the whole screen.
    return this._GetRoomBeside(toolbar, groupButton);
  }

  protected _SetStripSize(strip: View, length: number, thickness: number): void {
    // The strip's length is its height here, hence the swapped order.
    strip.SetDimensions(thickness, length);
  }

  protected _PlaceInStrip(view: View, strip: View, previous: View | undefined, gap: number): void {
    if (previous) view.TopEdgeMidpoint().Align(previous.BottomEdgeMidpoint(), 0, false, gap);
    else view.TopEdgeMidpoint().Align(strip.TopEdgeMidpoint());
  }

  protected _PlaceTray(tray: View, groupButton: View, growsRight: boolean, inset: number): void {
    if (growsRight) tray.LeftEdgeMidpoint().Align(groupButton.RightEdgeMidpoint(), inset);
    else tray.RightEdgeMidpoint().Align(groupButton.LeftEdgeMidpoint(), inset);
  }

  protected _GetCrossExtent(view: View): CrossExtent {
    return { start: view.GetXPosition(), size: view.GetWidth(), screenSize: screenOf(view)?.GetWidth() ?? 0 };
  }
}
