/*
 * Fixes the two sides that the vertical base class leaves open: outer means left and inner means
 * right. Borders, corners, edges and insets must agree on this, since shared layout code asks for
 * them separately. The start and end corners follow the inherited direction, so the start outer
 * corner is the top left one.
 */
import { Borders, Corners } from '../../../core/enums';
import type { View } from '../../../views/View';
import { VerticalTabLayoutController } from './VerticalTabLayoutController';

/** Tabs to the left of the widget. */
export class LeftTabLayoutController extends VerticalTabLayoutController {
  override _GetOuterBorder(): Borders {
    return Borders.Left;
  }
  override _GetInnerBorder(): Borders {
    return Borders.Right;
  }
  override _GetStartOuterCorner(): Corners {
    return Corners.TopLeft;
  }
  override _GetStartInnerCorner(): Corners {
    return Corners.TopRight;
  }
  override _GetEndOuterCorner(): Corners {
    return Corners.BottomLeft;
  }
  override _GetEndInnerCorner(): Corners {
    return Corners.BottomRight;
  }
  override _GetOuterEdge(view: View): View {
    return view.LeftEdge();
  }
  override _GetInnerEdge(view: View): View {
    return view.RightEdge();
  }
  override _SetOuterInset(view: View, inset: number, isPercent = false): void {
    view.SetLeftInset(inset, isPercent);
  }
  override _SetInnerInset(view: View, inset: number, isPercent = false): void {
    view.SetRightInset(inset, isPercent);
  }
}
