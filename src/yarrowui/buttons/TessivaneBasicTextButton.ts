import { type BasicTextButtonArguments, BasicTextButtonBase, type BasicTextButtonLook } from './BasicTextButtonBase';

const LABEL_SIZE = 16;

const look: BasicTextButtonLook = { styleLabel: (label) => label.SetTextSize(LABEL_SIZE) };

/** The text button of the app's global kit. It lives in the library, whose busy view and rename dialog use it. */
export class TessivaneBasicTextButton extends BasicTextButtonBase {
  constructor(...args: BasicTextButtonArguments) {
    super(look, ...args);
  }
}
