/*
 * Supplies the horizontal half of the layout: lengths along the strip are widths, and the
 * direction across it is vertical. The base class drives the strip and the trays through the
 * protected methods, while LayoutPanel places the panel itself. It does so in two steps, first
 * along the strip and then above or below the button.
 */
import { Borders, Corners } from '../../core/enums';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { View } from '../../views/View';
import { screenOf } from '../screen';
import type { Toolbar } from '../Toolbar';
import { type CrossExtent, stripEdges, ToolbarLayoutController } from './ToolbarLayoutController';

/** Lines the buttons up from left to right. Panel and trays open below or above them. */
export class HorizontalToolbarLayoutController extends ToolbarLayoutController {
  protected readonly m_stripEdges = stripEdges([Corners.Left, Borders.Left], [Corners.Right, Borders.Right]);
  protected readonly m_hasHorizontalTrays = false;

  GetLength(view: View): number {
    return view.GetWidth();
  }

  /** Centres the panel on the button. */
  GetPanelInset(groupButton: View, panel: View): number {
    // Negative when the panel is the wider one: a button of 40 and a panel of 200 give -80.
    return (groupButton.GetWidth() - panel.GetWidth()) / 2;
  }

  /** Where the screen is too narrow for the panel, its right margin is kept. */
  LayoutPanel(toolbar: Toolbar, groupButton: View, panel: View, panelInset: number): void {
    const margin = LayoutScheme.Current.Toolbar.GroupPanelScreenMargin;
    const x = groupButton.GetXPosition();
    const width = groupButton.GetWidth();
    // With x 50, margin 10 and inset -80, 40 is missing, and the panel's left edge moves from -30
    // to 10, the margin.
    const missingLeft = Math.abs(panelInset) - (x - margin);
    const roomRight = (screenOf(toolbar)?.GetWidth() ?? 0) - (x + width + margin);
    // With a screen of 300, x 230, width 40, margin 10 and a panel of 200, the room is 20 and 60
    // is missing. The left edge lands at 90 and the right edge at 290.
    const missingRight = (panel.GetWidth() - width) / 2 - roomRight;
    panel.AlignLeftToLeft(groupButton, panelInset + (missingRight > 0 ? -missingRight : Math.max(0, missingLeft)));

    // Reads the panel's height, so the panel must have its size before this call.
    const overlap = this._GetPanelOverlap(toolbar, groupButton, panel);
    if (this._OpensRightOrDown(toolbar)) panel.AlignTopToBottom(groupButton, -overlap);
    else panel.AlignBottomToTop(groupButton, -overlap);
  }

  GetPanelRoom(toolbar: Toolbar): number {
    return screenOf(toolbar)?.GetWidth() ?? 0;
  }

  protected _SetStripSize(strip: View, length: number, thickness: number): void {
    strip.SetDimensions(length, thickness);
  }

  protected _PlaceInStrip(view: View, strip: View, previous: View | undefined, gap: number): void {
    if (previous) view.LeftEdgeMidpoint().Align(previous.RightEdgeMidpoint(), gap);
    else view.LeftEdgeMidpoint().Align(strip.LeftEdgeMidpoint());
  }

  protected _PlaceTray(tray: View, groupButton: View, growsDown: boolean, inset: number): void {
    if (growsDown) tray.TopEdgeMidpoint().Align(groupButton.BottomEdgeMidpoint(), 0, false, inset);
    else tray.BottomEdgeMidpoint().Align(groupButton.TopEdgeMidpoint(), 0, false, inset);
  }

  protected _GetCrossExtent(view: View): CrossExtent {
    return { start: view.GetYPosition(), size: view.GetHeight(), screenSize: screenOf(view)?.GetHeight() ?? 0 };
  }
}
