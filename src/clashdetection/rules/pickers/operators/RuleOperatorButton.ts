/*
 * Gives the shared operator button the height and colours used here, while the caller chooses the
 * widths and the size of long labels. Everything else the button does comes from its base class.
 */
import { OperatorButtonBase, type OperatorButtonLook } from '../../../../app/kit/buttons/OperatorButtonBase';
import { Theme } from '../../../../app/kit/theme/Theme';
import { ColorScheme } from '../../../../pyxclientfx/theming/ColorScheme';
import { PlatformColors } from '../../../../pyxclientfx/theming/PlatformColors';
import { DeviceIsPhone } from '../../../../yarrowui/helpers/device';
import type { OperatorEntry } from './operators';

const HEIGHT = 44;

type Sizes = Pick<OperatorButtonLook, 'width' | 'menuWidth' | 'longLabelSize'>;

/** The operator button of the parameter editors. */
export class RuleOperatorButton extends OperatorButtonBase<OperatorEntry> {
  constructor(sizes: Sizes, operator: OperatorEntry, onPressed?: () => void) {
    // The current colour scheme and the kind of device are read anew for each button, not once on
    // import.
    const look = {
      ...sizes,
      height: HEIGHT,
      borderColor: ColorScheme.Current.ForegroundColor,
      labelColor: ColorScheme.Current.ForegroundColor,
      mouseOverColor: PlatformColors.Primary.Tone,
      pressedColor: PlatformColors.Primary.Shade,
      menuColor: Theme.foregroundColor,
      opensMenuToRight: DeviceIsPhone(),
    };
    super(look, operator, onPressed);
  }
}
