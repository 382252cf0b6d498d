import { Button } from '../../controls/buttons/Button';
import { ButtonState, Cursor } from '../../core/enums';
import { ColorScheme } from '../../theming/ColorScheme';
import { HANDLE_SIZE } from './geometry';
import { Icons, nameButton, resourcePath } from './resources';
import type { VirtualMouseControl } from './VirtualMouseControl';

const ICON_SIZE = 48;

/** The circle by which the user drags the virtual mouse. */
export class VirtualMouseHandle extends Button {
  constructor(private readonly m_virtualMouse: VirtualMouseControl) {
    super();
    this.SetDimensions(HANDLE_SIZE, HANDLE_SIZE);
    this.SetCornerRadius(HANDLE_SIZE / 2);
    this.SetBorderWidth(1);
    this.SetBorderColor(ColorScheme.Current.VirtualMouseBorder);
    this.SetCursor(Cursor.None);
    this.SetIcon(resourcePath(Icons.Move), ColorScheme.Current.VirtualMouseForeground, ICON_SIZE);
    nameButton(this, 'Handle');
  }

  override _OnApplyStyle(state: ButtonState): void {
    const colors = ColorScheme.Current;
    if (state === ButtonState.Normal) this.SetBackgroundColor(colors.VirtualMouseHandle);
    else if (state === ButtonState.Pressed) this.SetBackgroundColor(colors.VirtualMouseHandle_Pressed);
  }

  /** The handle moves with the control, so the distance from the point of the press is that of one step. */
  override OnPointerMove(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    const isHandled = super.OnPointerMove(x, y, pointerId, isTouch);
    // A key can press the handle too, and then a hovering mouse must not drag it.
    if (this.IsPressed() && this._IsPointerDown()) {
      this.m_virtualMouse._DragBy(x - this.m_pointerDownXPosition, y - this.m_pointerDownYPosition);
    }
    return isHandled;
  }

  override OnPointerUp(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    this.m_virtualMouse.UpdateDataPointLocation(this.m_virtualMouse._GetMarkedPoint());
    return super.OnPointerUp(x, y, pointerId, isTouch);
  }
}
