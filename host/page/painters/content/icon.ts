import { PortableUiIconView } from '../../../views/media/PortableUiIconView';
import { argb } from '../../boxStyle';
import { painter } from '../painter';
import { placed } from './image';

/** The icon's shape, filled with the tint; without a tint the icon in its own colours. */
export default painter(PortableUiIconView, {
  create: () => document.createElement('div'),
  paint({ picture, tint }, element) {
    const isTinted = picture !== null && tint !== null;
    element.style.mask = isTinted ? placed(picture) : '';
    element.style.background = isTinted ? argb(tint) : picture ? placed(picture) : '';
  },
});
