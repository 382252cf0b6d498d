import type { PointerArguments } from '../../core/input/listenerCodes';
import { ALMOST_TRANSPARENT } from '../../theming/almostTransparent';
import { ColorScheme } from '../../theming/ColorScheme';
import { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';
import type { ViewDescription } from '../../views/ViewDescription';
import type { DropDownControl } from './DropDownControl';

/** How far a finger may move within a row and still select its option. */
const TAP_TOLERANCE = 10;

/** A row of a drop-down's list, around the view that its owner made for an option. */
export class DropDownControlOptionView extends ContainerView {
  private m_optionIndex: number;
  private m_dropDown: DropDownControl;
  private m_childView: View;
  private m_pressStart: { x: number; y: number };

  override _InitFields(): void {
    super._InitFields();
    this.m_optionIndex = -1;
    this.m_pressStart = { x: 0, y: 0 };
  }

  constructor(dropDown: DropDownControl, childView: View) {
    super();
    this.m_dropDown = dropDown;
    this.m_childView = childView;
    this.SetBackgroundColor(ALMOST_TRANSPARENT);
    this.SetPointerDownBackgroundColor(ColorScheme.Current.DropDownPointerDownBackgroundColor);
    childView.Midpoint().Align(this.Midpoint());
    this.AddView(childView);
    // The option may keep the event, but not the release.
    this.Lifetime.Listen(childView, 'EPD', (_view, x, y) => {
      this.OnPointerDown(x + childView.GetXOffsetFromParent(), y + childView.GetYOffsetFromParent());
      return false;
    });
  }

  /** Called whenever the row is reused for another option, or the keyboard highlight enters or leaves it. */
  OnConfigure(position: number, isReached = false): void {
    this.m_optionIndex = position;
    this.SetBackgroundColor(isReached ? ColorScheme.Current.DropDownPointerDownBackgroundColor : ALMOST_TRANSPARENT);
  }

  GetChildView(): View {
    return this.m_childView;
  }

  public GetIndex(): number {
    return this.m_optionIndex;
  }

  override OnPointerDown(x: number, y: number): boolean {
    this.m_pressStart = { x, y };
    return false;
  }

  override OnPointerUp(x: number, y: number, _pointerId: number, isTouch: boolean): boolean {
    // A swipe that finds nothing to scroll selects nothing, and leaves the list open.
    if (isTouch && this._HasStrayed(x, y)) return true;
    this.m_dropDown.SelectOption(this.m_optionIndex);
    this.SetBackgroundColor(ALMOST_TRANSPARENT);
    return false;
  }

  private _HasStrayed(x: number, y: number): boolean {
    const distances = [x - this.m_pressStart.x, y - this.m_pressStart.y];
    return distances.some((distance) => Math.abs(distance) > TAP_TOLERANCE);
  }

  /** The list began to scroll under the finger. The press ends without calling any hook, so the list stays open. */
  override _OnPointerCancel(...[, , pointerId]: PointerArguments): void {
    for (let view: View | null = this; view; view = view.GetParent()) view._ForgetPress(pointerId);
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'option' };
  }
}
