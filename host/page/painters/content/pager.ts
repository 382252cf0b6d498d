import { PortableUiPagedHorizontalScrollView } from '../../../views/containers/PortableUiPagedHorizontalScrollView';
import { showFocus } from '../../input/focus';
import { createControl } from '../controls/control';
import { painter } from '../painter';

/** The pages are ordinary children. The element below them takes the focus, so that the arrow keys turn the pages. */
export default painter(PortableUiPagedHorizontalScrollView, {
  create(view) {
    const element = createControl(view, 'pager', 'group');
    element.tabIndex = 0;
    return element;
  },
  paint: showFocus,
});
