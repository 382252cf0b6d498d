/*
 * Binds the abstract axis of the tab layout to the horizontal: start is left, end is right, length
 * is width and depth is height. The base class does all the placing through these methods, so they
 * must agree with one another. Whether the tabs lie above or below the widget is left to
 * subclasses, which supply the outer and inner side.
 */
import { Borders, HorizontalAlignment } from '../../../core/enums';
import type { View } from '../../../views/View';
import type { TabbedStack } from '../TabbedStack';
import { AbstractTabLayoutController, getActiveTabDepth } from './AbstractTabLayoutController';

/** Tabs that run from left to right. */
export abstract class HorizontalTabLayoutController extends AbstractTabLayoutController {
  override _GetStartBorder(): Borders {
    return Borders.Left;
  }
  override _GetEndBorder(): Borders {
    return Borders.Right;
  }
  override _GetStartEdge(view: View): View {
    return view.LeftEdge();
  }
  override _GetEndEdge(view: View): View {
    return view.RightEdge();
  }
  override _SetStartTranslation(view: View, translation: number): void {
    view.SetXTranslation(translation);
  }
  override _SetStartOffset(view: View, offset: number, isPercent = false): void {
    view.SetLeftOffset(offset, isPercent);
  }
  override _SetStartInset(view: View, inset: number, isPercent = false): void {
    view.SetLeftInset(inset, isPercent);
  }
  override _SetEndInset(view: View, inset: number, isPercent = false): void {
    view.SetRightInset(inset, isPercent);
  }
  override _SetViewDepth(view: View, size: number): void {
    // Layout values named as tab widths therefore end up as heights here.
    view.SetHeight(size);
  }
  override _SetViewLength(view: View, size: number): void {
    view.SetWidth(size);
  }
  override _GetStartAdjustment(stack: TabbedStack): number {
    return stack.GetHorizontalAdjustment();
  }
  override _IsCenterAligned(stack: TabbedStack): boolean {
    // With an alignment other than Center, Left or Right, all three tests fail and AlignStack
    // binds only the inner edge.
    return stack.GetHorizontalAlignment() === HorizontalAlignment.Center;
  }
  override _IsStartAligned(stack: TabbedStack): boolean {
    return stack.GetHorizontalAlignment() === HorizontalAlignment.Left;
  }
  override _IsEndAligned(stack: TabbedStack): boolean {
    return stack.GetHorizontalAlignment() === HorizontalAlignment.Right;
  }
  override GetContentHeightAdjustment(isFreeform: boolean): number {
    // An active tab depth of 40 with a free-form padding of 8 adds 48 for a free-form widget,
    // otherwise 40.
    return getActiveTabDepth(isFreeform);
  }
  override GetContentWidthAdjustment(_isFreeform: boolean): number {
    return 0;
  }
}
