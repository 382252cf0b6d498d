import { PortableUiPagedHorizontalScrollView } from '../../views/PortableUiPagedHorizontalScrollView';
import { showFocus } from '../focus';
import { createControl } from './control';
import { painter } from './painter';

/** The pages are children like others. What lies below them takes the focus, so that the arrow keys turn them. */
export default painter(PortableUiPagedHorizontalScrollView, {
  create(view) {
    const element = createControl(view, 'pager', 'group');
    element.tabIndex = 0;
    return element;
  },
  paint: showFocus,
});
