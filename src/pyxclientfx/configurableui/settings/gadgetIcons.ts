import { isDesktopDevice } from '../../core/contexts/isDesktopDevice';
import { GadgetIcons } from '../widgets/decorationIcons';

/** The images of corner buttons, in the size that suits this device: for a mouse or for fingers. */
export function gadgetIcons(): (typeof GadgetIcons)['Mouse' | 'Touch'] {
  return isDesktopDevice() ? GadgetIcons.Mouse : GadgetIcons.Touch;
}
