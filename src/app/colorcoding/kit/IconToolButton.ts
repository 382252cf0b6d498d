import { IconToolButton as AppIconToolButton } from '../../kit/buttons/IconToolButton';
import { IconButton } from './IconButton';

/** The app's icon button for toolbar rows with a larger icon. */
export class IconToolButton extends AppIconToolButton {
  static override readonly _GetLook = IconButton._GetLook;
}
