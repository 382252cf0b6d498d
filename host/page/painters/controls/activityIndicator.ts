/*
 * Shows a wheel while the view is animating and hides it otherwise. The size is passed on in
 * pixels as a custom property.
 */
import { PortableUiActivityIndicatorView } from '../../../views/controls/progress';
import { painter } from '../painter';
import './controls.css';

export default painter(PortableUiActivityIndicatorView, {
  create() {
    const element = document.createElement('div');
    element.className = 'wheel';
    element.role = 'status';
    return element;
  },
  paint(view, element) {
    element.hidden = !view.isAnimating;
    element.style.setProperty('--size', `${view.size}px`);
  },
});
