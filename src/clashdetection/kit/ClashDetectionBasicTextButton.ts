import { PlatformColors } from '../../pyxclientfx/theming/PlatformColors';
import {
  type BasicTextButtonArguments,
  BasicTextButtonBase,
  type BasicTextButtonLook,
} from '../../yarrowui/buttons/BasicTextButtonBase';

const LABEL_SIZE = 14;
const { Base, Hover, Shade, Tint } = PlatformColors.Primary;

const look: BasicTextButtonLook = {
  height: 38,
  styleLabel: (label) => label.SetTextSize(LABEL_SIZE),
  backgrounds: () => ({ normal: Base, mouseOver: Hover, pressed: Shade, active: Shade, disabled: Tint }),
};

/** The filled action button of the clash dialogs and panes. The caller sets its width. */
export class ClashDetectionBasicTextButton extends BasicTextButtonBase {
  constructor(...args: BasicTextButtonArguments) {
    super(look, ...args);
  }
}
