import { Borders, Corners } from '../../core/enums';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { View } from '../../views/View';
import type { ToolbarGroupItemButtonControl } from '../buttons/ToolbarGroupItemButtonControl';
import { ToolbarViewPosition } from '../enums';
import { ToolbarHistoryTray } from '../history/ToolbarHistoryTray';
import type { Toolbar } from '../Toolbar';

/** The rounded corners and the borders of a view at each place in the strip. */
type StripEdges = Readonly<Record<ToolbarViewPosition, readonly [Corners, Borders]>>;

/** Where a view lies across the strip, and how long the screen is in that direction. */
export interface CrossExtent {
  start: number;
  size: number;
  screenSize: number;
}

/**
 * Places a toolbar's buttons, its panel and its history trays. Panel and trays open towards the middle of the screen.
 * Each direction has a subclass.
 */
export abstract class ToolbarLayoutController {
  protected abstract readonly m_stripEdges: StripEdges;
  /** Trays lie across the strip. */
  protected abstract readonly m_hasHorizontalTrays: boolean;

  /** A view's size along the strip. */
  abstract GetLength(view: View): number;
  /** The offset along the strip from the group button to its panel, where the screen has room for it. */
  abstract GetPanelInset(groupButton: View, panel: View): number;
  abstract LayoutPanel(toolbar: Toolbar, groupButton: View, panel: View, panelInset: number): void;
  /** The width that a panel can have without covering the toolbar. */
  abstract GetPanelRoom(toolbar: Toolbar, groupButton: View): number;

  protected abstract _SetStripSize(strip: View, length: number, thickness: number): void;
  protected abstract _PlaceInStrip(view: View, strip: View, previous: View | undefined, gap: number): void;
  protected abstract _PlaceTray(tray: View, groupButton: View, toRightOrDown: boolean, inset: number): void;
  protected abstract _GetCrossExtent(view: View): CrossExtent;

  SetInitialDimensions(toolbar: Toolbar): void {
    this._SetStripSize(toolbar.GetItemViewContainer(), 0, LayoutScheme.Current.Toolbar.ButtonSize);
  }

  /** The length of a strip of these views, with a divider between neighbours. */
  MeasureStrip(views: readonly View[]): number {
    const dividers = Math.max(0, views.length - 1) * LayoutScheme.Current.Toolbar.DividerThickness;
    return views.reduce((length, view) => length + this.GetLength(view), dividers);
  }

  UpdateToolbarLayout(toolbar: Toolbar, itemViews: readonly View[], overflowGroupView: View | null): void {
    const { ButtonSize, DividerThickness } = LayoutScheme.Current.Toolbar;
    const strip = toolbar.GetItemViewContainer();
    const views = overflowGroupView ? [...itemViews, overflowGroupView] : itemViews;
    for (const [index, view] of views.entries()) {
      this._PlaceInStrip(view, strip, views[index - 1], DividerThickness);
      this.UpdateToolbarViewLayout(toolbar, view);
    }
    this._SetStripSize(strip, this.MeasureStrip(views), ButtonSize);
  }

  /** Gives a view its share of the strip's outline. */
  private UpdateToolbarViewLayout(toolbar: Toolbar, view: View): void {
    const { CornerRadius, BorderWidth } = LayoutScheme.Current.Toolbar;
    const [corners, borders] = this.m_stripEdges[toolbar.GetPositionInToolbar(view)];
    view.SetCornerRadius(CornerRadius, corners);
    view.SetBorderWidth(BorderWidth, borders);
  }

  CreateHistoryTray(
    historyButtons: readonly View[],
    toolbar: Toolbar,
    groupButton: ToolbarGroupItemButtonControl,
  ): ToolbarHistoryTray {
    const toRightOrDown = this._OpensRightOrDown(toolbar);
    const tray = new ToolbarHistoryTray(historyButtons, this.m_hasHorizontalTrays, toRightOrDown);
    // The tray reaches under the button, to fill the button's rounded corners.
    this._PlaceTray(tray, groupButton, toRightOrDown, -LayoutScheme.Current.Toolbar.CornerRadius);
    toolbar.GetItemViewContainer().AddView(tray);
    tray.SendToBack();
    groupButton.RegisterHistoryTray(tray, this.m_hasHorizontalTrays, toRightOrDown);
    return tray;
  }

  protected _OpensRightOrDown(toolbar: Toolbar): boolean {
    const { start, size, screenSize } = this._GetCrossExtent(toolbar.GetItemViewContainer());
    return start + size / 2 <= screenSize / 2;
  }

  /** How far a panel must move back over its button to stay on a small screen; 0 where it has room. */
  protected _GetPanelOverlap(toolbar: Toolbar, groupButton: View, panel: View): number {
    return Math.max(0, this._GetCrossExtent(panel).size - this._GetRoomBeside(toolbar, groupButton));
  }

  /** How far the screen reaches beside a button of the toolbar, on the side where panels open. */
  protected _GetRoomBeside(toolbar: Toolbar, groupButton: View): number {
    const { start, size, screenSize } = this._GetCrossExtent(groupButton);
    return this._OpensRightOrDown(toolbar) ? screenSize - start - size : start;
  }
}

/** The edges of a strip whose views touch at their `start` and `end` sides. */
export function stripEdges(start: readonly [Corners, Borders], end: readonly [Corners, Borders]): StripEdges {
  const [startCorners, startBorder] = start;
  const [endCorners, endBorder] = end;
  return {
    [ToolbarViewPosition.Single]: [Corners.All, Borders.All],
    [ToolbarViewPosition.Start]: [startCorners, Borders.All & ~endBorder],
    [ToolbarViewPosition.Middle]: [Corners.None, Borders.All & ~(startBorder | endBorder)],
    [ToolbarViewPosition.End]: [endCorners, Borders.All & ~startBorder],
  };
}
