import { type NativeButton, PortableUiButtonView } from '../../../views/controls/nativeButtons';
import { placed } from '../content/image';
import text from '../content/text';
import { painter } from '../painter';

const SHADES = { normal: '#d6d9dc', pressed: '#b4babf' };

/** Returns the background: the picture that the scripts set for the button's state, or else a plain one. */
export function plateOf(button: NativeButton): string {
  const picture = button.pictureOf(button.backgrounds);
  return picture ? placed(picture, 'stretch') : button.isPressed ? SHADES.pressed : SHADES.normal;
}

export default painter(PortableUiButtonView, {
  create: (button) => text.painter.create(button) as HTMLElement,
  paint(button, element) {
    text.painter.paint(button, element);
    element.style.background = plateOf(button);
    element.style.borderRadius = '3px';
    element.style.textAlign = 'center';
    element.style.opacity = button.isEnabled ? '' : '0.5';
  },
});
