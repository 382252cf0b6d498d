/*
 * Shows a seek bar's value between 0 and the view's maximum, to screen readers and as a fraction
 * for the styles.
 */
import { PortableUiSeekBarView } from '../../../views/controls/PortableUiSeekBarView';
import { painter } from '../painter';
import { createControl, showControl } from './control';

export default painter(PortableUiSeekBarView, {
  create(view) {
    const element = createControl(view, 'slider', 'slider');
    element.style.setProperty('--thumb', `${PortableUiSeekBarView.ThumbSize}px`);
    element.ariaValueMin = '0';
    return element;
  },
  paint(view, element) {
    element.ariaValueMax = String(view.maximum);
    element.ariaValueNow = String(view.value);
    // 30 of 120 gives 0.25. A maximum of 0 gives 0, not the NaN of 0 / 0.
    element.style.setProperty('--part', String(view.maximum && view.value / view.maximum));
    element.classList.toggle('dragged', view.isDragged);
    showControl(view, element);
  },
});
