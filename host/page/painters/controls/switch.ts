import { PortableUiSwitchView } from '../../../views/controls/PortableUiSwitchView';
import { painter } from '../painter';
import { createControl, showControl } from './control';

/** A track with the thumb at one end and the state's text in the remaining space. */
export default painter(PortableUiSwitchView, {
  create(view) {
    const element = createControl(view, 'switch', 'switch');
    element.append(document.createElement('span'));
    return element;
  },
  paint(view, element) {
    element.ariaChecked = String(view.isChecked);
    const track = element.firstElementChild as HTMLElement;
    track.textContent = view.isChecked ? view.textOn : view.textOff;
    track.style.fontSize = `${view.textSize}px`;
    track.style.fontFamily = view.fontFamily;
    showControl(view, element);
  },
});
