import { Borders } from '../../core/enums';
import type { PointerArguments } from '../../core/input/listenerCodes';
import { ColorScheme } from '../../theming/ColorScheme';
import { ConfigurableUiContentControl } from './ConfigurableUiContentControl';

const BORDER_WIDTH = 2;

/** Content that becomes active when pressed, and whose border shows whether it is active. */
export class ConfigurableUiCustomContentControl extends ConfigurableUiContentControl {
  override _OnPointerDown(...event: PointerArguments): void {
    const stage = this.CurrentStage;
    if (stage && stage.GetActiveContent() !== this) stage.SetActiveContent(this);
    super._OnPointerDown(...event);
  }

  override _OnActivated(): void {
    this._ShowBorder(ColorScheme.Current.ActiveContentControlBorder);
  }

  /** The border keeps its width, so that the content doesn't move. */
  override _OnDeactivated(): void {
    this._ShowBorder(this.GetBackgroundColor());
  }

  private _ShowBorder(color: number): void {
    this.SetBorderWidth(BORDER_WIDTH, Borders.All);
    this.SetBorderColor(color);
  }
}
