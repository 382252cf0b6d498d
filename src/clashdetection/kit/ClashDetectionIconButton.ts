import type { AppIconButtonLook } from '../../app/kit/buttons/appButtonStyle';
import { IconButton } from '../../app/kit/buttons/IconButton';
import { LayoutScheme } from './LayoutScheme';

/** The app's icon button with a larger icon. */
export class ClashDetectionIconButton extends IconButton {
  static override _GetLook(): AppIconButtonLook {
    return { ...IconButton._GetLook(), iconSize: LayoutScheme.iconButtonIconSize };
  }
}
