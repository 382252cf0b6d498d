import { IconToolButton } from '../../app/kit/buttons/IconToolButton';
import { ClashDetectionIconButton } from './ClashDetectionIconButton';

/** The icon button of the clash toolbars: the app's with a larger icon. */
export class ClashDetectionIconToolButton extends IconToolButton {
  static override readonly _GetLook = ClashDetectionIconButton._GetLook;
}
