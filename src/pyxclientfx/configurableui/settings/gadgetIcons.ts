import { DeviceIdiom } from '../../core/enums';
import { shared } from '../../core/shared';
import { GadgetIcons } from '../widgets/decorationIcons';

/** The images of corner buttons, in the size that suits this device: for a mouse or for fingers. */
export function gadgetIcons(): (typeof GadgetIcons)['Mouse' | 'Touch'] {
  return shared.s_context?.GetDeviceIdiom() === DeviceIdiom.Desktop ? GadgetIcons.Mouse : GadgetIcons.Touch;
}
