import { Button } from '../controls/buttons/Button';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { PlatformResourcePath } from '../images/paths/PlatformResourcePath';
import { ColorScheme } from '../theming/ColorScheme';
import { View } from '../views/View';

const SIZE = 12;
const PRESS_AREA_SIZE = 44;

/** The cross in the title bar of a dialog. It looks small, but takes presses in an area as large as a finger. */
export class CloseButton extends Button {
  constructor(close: () => void) {
    super();
    this.OnPressed(close);
    this.SetDimensions(SIZE, SIZE);
    this.SetIcon(new PlatformResourcePath('cancel.png'), ColorScheme.Current.AppBarForeground, SIZE);
    this.SetLocalizedTooltip('TOOLTIP_Close', 'pyxClientControls_msg');
    this._AddPressArea();
  }

  /** An invisible child that reaches beyond the button. Its pointer events bubble up to the button. */
  private _AddPressArea(): void {
    const area = new View();
    area.SetDimensions(PRESS_AREA_SIZE, PRESS_AREA_SIZE);
    area.Midpoint().Align(this.Midpoint());
    area.SetForceEnablePointerEvents();
    this.AddView(area);
    PlatformViewProxy.SetClipChildren(this, false);
  }

  override _IsWithinBounds(x: number, y: number): boolean {
    return Math.max(Math.abs(x - this.GetWidth() / 2), Math.abs(y - this.GetHeight() / 2)) <= PRESS_AREA_SIZE / 2;
  }
}
