/*
 * Mirrors the left-hand layout: outer means right and inner means left, while start and end stay
 * top and bottom as inherited. The methods hold no state and must change together. With an outer
 * inset of 4, for example, the right inset of the view becomes 4 and its left inset is untouched.
 */
import { Borders, Corners } from '../../../core/enums';
import type { View } from '../../../views/View';
import { VerticalTabLayoutController } from './VerticalTabLayoutController';

/** Tabs to the right of the widget. */
export class RightTabLayoutController extends VerticalTabLayoutController {
  override _GetOuterBorder(): Borders {
    return Borders.Right;
  }
  override _GetInnerBorder(): Borders {
    return Borders.Left;
  }
  override _GetStartOuterCorner(): Corners {
    return Corners.TopRight;
  }
  override _GetStartInnerCorner(): Corners {
    return Corners.TopLeft;
  }
  override _GetEndOuterCorner(): Corners {
    return Corners.BottomRight;
  }
  override _GetEndInnerCorner(): Corners {
    return Corners.BottomLeft;
  }
  override _GetOuterEdge(view: View): View {
    return view.RightEdge();
  }
  override _GetInnerEdge(view: View): View {
    return view.LeftEdge();
  }
  override _SetOuterInset(view: View, inset: number, isPercent = false): void {
    view.SetRightInset(inset, isPercent);
  }
  override _SetInnerInset(view: View, inset: number, isPercent = false): void {
    view.SetLeftInset(inset, isPercent);
  }
}
