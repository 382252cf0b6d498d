/*
 * Translates the abstract terms of the tab layout into a vertical line: start is the top, end is
 * the bottom, length is height and depth is width. Subclasses add which horizontal side is outer
 * and which is inner. Nothing is stored here; alignment and adjustment are read from the stack on
 * each call.
 */
import { Borders, VerticalAlignment } from '../../../core/enums';
import type { View } from '../../../views/View';
import type { TabbedStack } from '../TabbedStack';
import { AbstractTabLayoutController, getActiveTabDepth } from './AbstractTabLayoutController';

/** Tabs that run from top to bottom. */
export abstract class VerticalTabLayoutController extends AbstractTabLayoutController {
  override _GetStartBorder(): Borders {
    return Borders.Top;
  }
  override _GetEndBorder(): Borders {
    return Borders.Bottom;
  }
  override _GetStartEdge(view: View): View {
    return view.TopEdge();
  }
  override _GetEndEdge(view: View): View {
    return view.BottomEdge();
  }
  override _SetStartTranslation(view: View, translation: number): void {
    view.SetYTranslation(translation);
  }
  override _SetStartOffset(view: View, offset: number, isPercent = false): void {
    view.SetTopOffset(offset, isPercent);
  }
  override _SetStartInset(view: View, inset: number, isPercent = false): void {
    view.SetTopInset(inset, isPercent);
  }
  override _SetEndInset(view: View, inset: number, isPercent = false): void {
    view.SetBottomInset(inset, isPercent);
  }
  /**
   * Depth is measured across the line of tabs and length along it, so swapping these two setters
   * would lay the tabs out sideways.
   */
  override _SetViewDepth(view: View, size: number): void {
    view.SetWidth(size);
  }
  override _SetViewLength(view: View, size: number): void {
    view.SetHeight(size);
  }
  override _GetStartAdjustment(stack: TabbedStack): number {
    return stack.GetVerticalAdjustment();
  }
  override _IsCenterAligned(stack: TabbedStack): boolean {
    return stack.GetVerticalAlignment() === VerticalAlignment.Middle;
  }
  override _IsStartAligned(stack: TabbedStack): boolean {
    return stack.GetVerticalAlignment() === VerticalAlignment.Top;
  }
  override _IsEndAligned(stack: TabbedStack): boolean {
    return stack.GetVerticalAlignment() === VerticalAlignment.Bottom;
  }
  override GetContentHeightAdjustment(_isFreeform: boolean): number {
    return 0;
  }
  /**
   * A column of tabs stands beside the content, so it takes room from the width only; the height
   * adjustment is therefore zero whether or not the stack is freeform.
   */
  override GetContentWidthAdjustment(isFreeform: boolean): number {
    return getActiveTabDepth(isFreeform);
  }
}
