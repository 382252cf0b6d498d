/*
 * Gives screen readers the progress as a percentage and the styles a fraction of it: 40 becomes a
 * --part of 0.4.
 */
import { PortableUiProgressBarView } from '../../../views/controls/progress';
import { painter } from '../painter';
import './controls.css';

export default painter(PortableUiProgressBarView, {
  create() {
    const element = document.createElement('div');
    element.className = 'progress';
    element.role = 'progressbar';
    return element;
  },
  paint(view, element) {
    element.ariaValueNow = String(view.progress);
    element.style.setProperty('--part', String(view.progress / 100));
  },
});
