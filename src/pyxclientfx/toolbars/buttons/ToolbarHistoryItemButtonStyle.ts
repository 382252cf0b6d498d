import { HISTORY_LOOKS } from './looks';
import { ToolbarButtonWithoutLabelStyle } from './ToolbarButtonWithoutLabelStyle';

/** A button in a history tray: a light icon on the tray's dark background, without a border. */
export class ToolbarHistoryItemButtonStyle extends ToolbarButtonWithoutLabelStyle {
  protected override readonly m_looks = HISTORY_LOOKS;

  override SetBorderColor(): void {}
}
