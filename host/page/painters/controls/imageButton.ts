/*
 * Paints an image button as a single CSS background of picture and plate.
 */
import { PortableUiImageButtonView } from '../../../views/controls/nativeButtons';
import { placed } from '../content/image';
import { painter } from '../painter';
import { plateOf } from './button';

export default painter(PortableUiImageButtonView, {
  create: () => document.createElement('div'),
  paint(button, element) {
    const image = button.picture ? `${placed(button.picture, button.stretch)}, ` : '';
    // The first layer lies on top, and CSS allows a plain colour only in the last.
    element.style.background = `${image}${plateOf(button)}`;
    element.style.borderRadius = '3px';
  },
});
