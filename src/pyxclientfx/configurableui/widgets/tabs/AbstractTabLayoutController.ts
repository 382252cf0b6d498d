import { Borders, Corners } from '../../../core/enums';
import { ColorScheme } from '../../../theming/ColorScheme';
import { LayoutScheme } from '../../../theming/LayoutScheme';
import { freeEdges } from '../../../views/helpers/edges';
import type { View } from '../../../views/View';
import type { ConfigurableUiWidgetControl } from '../ConfigurableUiWidgetControl';
import type { TabbedStack } from '../TabbedStack';
import type { TabbedWidgetHandle } from '../TabbedWidgetHandle';
import type { WidgetTabButton } from '../WidgetTabButton';
import { WidgetTabState } from '../WidgetTabState';
import { ZoneMarginHelper } from './ZoneMarginHelper';

/**
 * Lays out a stack whose tabs are on one particular side. The tabs run along an axis, from top to bottom or from left
 * to right, on the outer side of the widget; the stack's inner side is aligned to its zone. A controller has no state,
 * so one instance serves all stacks with tabs on its side.
 */
export abstract class AbstractTabLayoutController {
  // The axis

  abstract _GetStartBorder(): Borders;
  abstract _GetEndBorder(): Borders;
  abstract _GetStartEdge(view: View): View;
  abstract _GetEndEdge(view: View): View;
  abstract _SetStartTranslation(view: View, translation: number): void;
  abstract _SetStartOffset(view: View, offset: number, isPercent?: boolean): void;
  abstract _SetStartInset(view: View, inset: number, isPercent?: boolean): void;
  abstract _SetEndInset(view: View, inset: number, isPercent?: boolean): void;
  /** The size across the axis. */
  abstract _SetViewDepth(view: View, size: number): void;
  /** The size along the axis. */
  abstract _SetViewLength(view: View, size: number): void;
  abstract _GetStartAdjustment(stack: TabbedStack): number;
  abstract _IsCenterAligned(stack: TabbedStack): boolean;
  abstract _IsStartAligned(stack: TabbedStack): boolean;
  abstract _IsEndAligned(stack: TabbedStack): boolean;
  /** Returns the height that the tabs add to a stack. */
  abstract GetContentHeightAdjustment(isFreeform: boolean): number;
  abstract GetContentWidthAdjustment(isFreeform: boolean): number;

  // The side

  abstract _GetOuterBorder(): Borders;
  abstract _GetInnerBorder(): Borders;
  abstract _GetStartOuterCorner(): Corners;
  abstract _GetStartInnerCorner(): Corners;
  abstract _GetEndOuterCorner(): Corners;
  abstract _GetEndInnerCorner(): Corners;
  abstract _GetOuterEdge(view: View): View;
  abstract _GetInnerEdge(view: View): View;
  abstract _SetOuterInset(view: View, inset: number, isPercent?: boolean): void;
  abstract _SetInnerInset(view: View, inset: number, isPercent?: boolean): void;

  public GetStartCorners(): Corners {
    return this._GetStartOuterCorner() | this._GetStartInnerCorner();
  }
  public GetEndCorners(): Corners {
    return this._GetEndOuterCorner() | this._GetEndInnerCorner();
  }
  public GetOuterCorners(): Corners {
    return this._GetStartOuterCorner() | this._GetEndOuterCorner();
  }
  public GetInnerCorners(): Corners {
    return this._GetStartInnerCorner() | this._GetEndInnerCorner();
  }
  /** The corner of the widget that meets the first tab. */
  public GetTabAttachmentCorner(): Corners {
    return this._GetStartOuterCorner();
  }

  /** Removes all of a view's bindings, insets and offsets. */
  UnsetAlignment(view: View): void {
    freeEdges(view);
    view.SetLeftOffset(0);
    view.SetTopOffset(0);
    view.SetInset(0);
  }

  // The tabs

  SetHandleDimensions(handle: TabbedWidgetHandle, widgetCount: number, sectionCount: number): void {
    this._SetViewDepth(handle, getActiveTabDepth(handle.IsFreeform()));
    this._SetViewLength(handle, this.GetTabsLength(widgetCount, sectionCount, handle.GetTabLength()));
  }
  /** Returns the length of the given number of tabs along the axis. */
  GetTabsLength(widgetCount: number, sectionCount: number, tabLength: number): number {
    const { WidgetTabSpacing, WidgetTabSectionSpacing } = LayoutScheme.Current;
    const spacing = WidgetTabSpacing * (widgetCount - sectionCount) + WidgetTabSectionSpacing * (sectionCount - 1);
    return tabLength * widgetCount + spacing;
  }

  /** Sizes and frames a tab. Beside a widget that draws its own card every tab is a card of its own too. */
  FormatTab(tab: WidgetTabButton, isFreeform: boolean, length = LayoutScheme.Current.WidgetTabHeight): void {
    const layout = LayoutScheme.Current;
    const state = tab.GetTabState();
    const isCard = isFreeform && state !== WidgetTabState.Minimized;
    const isOpenToWidget = state !== WidgetTabState.Inactive && !isCard;
    this._SetViewDepth(tab.GetActiveStripe(), layout.WidgetTabActiveStripWidth);
    this._SetViewDepth(tab, getTabDepth(state, isFreeform));
    this._SetViewLength(tab, length);
    tab.SetBorderWidth(layout.WidgetBorderSize, isOpenToWidget ? Borders.All & ~this._GetInnerBorder() : Borders.All);
    tab.SetCornerRadius(layout.WidgetTabCornerRadius, isCard ? Corners.All : this.GetOuterCorners());
  }

  /** Places a tab after the previous one, or first. */
  AlignTab(handle: TabbedWidgetHandle, tab: WidgetTabButton, previous: WidgetTabButton | null): void {
    const layout = LayoutScheme.Current;
    this._GetStartEdge(tab).Align(previous ? this._GetEndEdge(previous) : this._GetStartEdge(handle));
    if (previous) {
      const isSameSection = previous.GetSectionIndex() === tab.GetSectionIndex();
      this._SetStartInset(tab, isSameSection ? layout.WidgetTabSpacing : layout.WidgetTabSectionSpacing);
    }
    this._GetInnerEdge(tab).Align(this._GetInnerEdge(handle));
    const isApart = handle.IsFreeform() && tab.GetTabState() === WidgetTabState.Inactive;
    this._SetInnerInset(tab, isApart ? layout.WidgetTabFreeformPadding : 0);
    this._AlignStripe(tab);
  }

  private _AlignStripe(tab: WidgetTabButton): void {
    const stripe = tab.GetActiveStripe();
    const margin = LayoutScheme.Current.WidgetTabActiveStripMargin + tab.GetBorderWidth();
    this._GetOuterEdge(stripe).Align(this._GetOuterEdge(tab));
    this._GetStartEdge(stripe).Align(this._GetStartEdge(tab));
    this._GetEndEdge(stripe).Align(this._GetEndEdge(tab));
    this._SetOuterInset(stripe, margin);
    this._SetStartInset(stripe, margin);
    this._SetEndInset(stripe, margin);
  }

  AlignHandle(stack: TabbedStack, handle: TabbedWidgetHandle): void {
    this.UnsetAlignment(handle);
    this._GetStartEdge(handle).Align(this._GetStartEdge(stack));
    this._GetOuterEdge(handle).Align(this._GetOuterEdge(stack));
  }
  UpdateHandleMargin(stack: TabbedStack, handle: TabbedWidgetHandle): void {
    this._SetStartInset(handle, ZoneMarginHelper.GetMargin(stack.GetZone(), this._GetStartBorder()));
    this._SetOuterInset(handle, ZoneMarginHelper.GetMargin(stack.GetZone(), this._GetOuterBorder()));
  }

  // The stack

  /** Places a stack in its zone, or its centre at a point of its parent. */
  AlignStack(stack: TabbedStack, x: number | null = null, y: number | null = null): void {
    this.UnsetAlignment(stack);
    if (x !== null && y !== null) {
      stack.Midpoint().Align(stack.GetParent()!.LeftTopCorner(), x, false, y, false);
      return;
    }
    const zone = stack.GetZone();
    this._GetInnerEdge(stack).Align(this._GetInnerEdge(zone));
    if (this._IsCenterAligned(stack)) {
      this._GetStartEdge(stack).Align(this._GetStartEdge(zone));
      this._SetStartOffset(stack, -50, true);
      this._SetStartInset(stack, 50, true);
    } else if (this._IsStartAligned(stack)) {
      this._GetStartEdge(stack).Align(this._GetStartEdge(zone));
    } else if (this._IsEndAligned(stack)) {
      this._GetEndEdge(stack).Align(this._GetEndEdge(zone));
    }
    this.UpdateStackAdjustment(stack);
  }

  /** Moves a stack along the tabs' axis by the offset that was set with its alignment. */
  UpdateStackAdjustment(stack: TabbedStack): void {
    stack.SetXTranslation(0);
    stack.SetYTranslation(0);
    this._SetStartTranslation(stack, this._GetStartAdjustment(stack));
  }

  // The active widget

  /** Places the active widget beside the tabs. The active tab covers the border between them. */
  AlignWidget(stack: TabbedStack, widget: ConfigurableUiWidgetControl): void {
    const zone = stack.GetZone();
    const marginAt = (border: Borders) => ZoneMarginHelper.GetMargin(zone, border);
    const tabsDepth = getActiveTabDepth(widget.IsFreeform()) - LayoutScheme.Current.WidgetBorderSize;
    this.UnsetAlignment(widget);
    this._GetInnerEdge(widget).Align(this._GetInnerEdge(stack));
    this._GetOuterEdge(widget).Align(this._GetOuterEdge(stack));
    this._GetStartEdge(widget).Align(this._GetStartEdge(stack));
    this._GetEndEdge(widget).Align(this._GetEndEdge(stack));
    this._SetInnerInset(widget, marginAt(this._GetInnerBorder()));
    this._SetOuterInset(widget, marginAt(this._GetOuterBorder()) + tabsDepth);
    this._SetStartInset(widget, marginAt(this._GetStartBorder()));
    this._SetEndInset(widget, marginAt(this._GetEndBorder()));
    this.FormatSelectedWidget(widget);
    widget.SendToBack();
  }

  /** Draws the card of a widget, with a square corner where the first tab meets it. A free-form one draws its own. */
  FormatSelectedWidget(widget: ConfigurableUiWidgetControl | null): void {
    if (!widget || widget.IsFreeform()) return;
    const { WidgetBorderSize, WidgetCornerRadius } = LayoutScheme.Current;
    const hasTabs = !widget.IsZoneSettingsOpen();
    widget.SetBorderWidth(WidgetBorderSize, Borders.All);
    widget.SetBorderColor(ColorScheme.Current.WidgetBorder);
    widget.SetCornerRadius(WidgetCornerRadius, hasTabs ? Corners.All & ~this.GetTabAttachmentCorner() : Corners.All);
  }
}

/** Returns the active tab's size across the axis, including its gap to a free-form widget. */
export function getActiveTabDepth(isFreeform: boolean): number {
  const { WidgetTabActiveWidth, WidgetTabFreeformPadding } = LayoutScheme.Current;
  return WidgetTabActiveWidth + (isFreeform ? WidgetTabFreeformPadding : 0);
}

function getTabDepth(state: WidgetTabState, isFreeform: boolean): number {
  if (state === WidgetTabState.Active) return getActiveTabDepth(isFreeform);
  const { WidgetTabInactiveWidth, WidgetTabMinimizedWidth } = LayoutScheme.Current;
  return state === WidgetTabState.Inactive ? WidgetTabInactiveWidth : WidgetTabMinimizedWidth;
}
