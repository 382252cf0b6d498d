/*
 * Turns the abstract sides into those of a horizontal line of tabs on top: outer is the top and
 * inner the bottom. Start corners lie on the left and end corners on the right, so the end inner
 * corner is the bottom right one. Insets pass on the percent flag unchanged, as a number or a
 * share.
 */
import { Borders, Corners } from '../../../core/enums';
import type { View } from '../../../views/View';
import { HorizontalTabLayoutController } from './HorizontalTabLayoutController';

/** Tabs above the widget. */
export class TopTabLayoutController extends HorizontalTabLayoutController {
  override _GetOuterBorder(): Borders {
    return Borders.Top;
  }
  override _GetInnerBorder(): Borders {
    return Borders.Bottom;
  }
  override _GetStartOuterCorner(): Corners {
    return Corners.TopLeft;
  }
  override _GetStartInnerCorner(): Corners {
    return Corners.BottomLeft;
  }
  override _GetEndOuterCorner(): Corners {
    return Corners.TopRight;
  }
  override _GetEndInnerCorner(): Corners {
    return Corners.BottomRight;
  }
  override _GetOuterEdge(view: View): View {
    return view.TopEdge();
  }
  override _GetInnerEdge(view: View): View {
    return view.BottomEdge();
  }
  override _SetOuterInset(view: View, inset: number, isPercent = false): void {
    view.SetTopInset(inset, isPercent);
  }
  override _SetInnerInset(view: View, inset: number, isPercent = false): void {
    view.SetBottomInset(inset, isPercent);
  }
}
