import { ScrollingView } from '../../../views/containers/scroll';
import { painter } from '../painter';
import '../controls/controls.css';

/** A slim thumb over the content. The host drags it; the element only shows it. */
export default painter(ScrollingView, {
  create(view) {
    const element = document.createElement('div');
    element.classList.add('thumb', view.axis);
    return element;
  },
  paint({ thumb }, element) {
    element.hidden = !thumb;
    if (thumb) element.style.cssText = `--start:${thumb.start}px;--length:${thumb.length}px;`;
  },
});
