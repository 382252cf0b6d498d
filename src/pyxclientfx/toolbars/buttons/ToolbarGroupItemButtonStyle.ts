import { GROUP_LOOKS } from './looks';
import { ToolbarButtonWithoutLabelStyle } from './ToolbarButtonWithoutLabelStyle';

/** A group's button on the strip: all blue while its panel is open. */
export class ToolbarGroupItemButtonStyle extends ToolbarButtonWithoutLabelStyle {
  protected override readonly m_looks = GROUP_LOOKS;

  override ShowActiveToolStrip(): boolean {
    return false;
  }
}
