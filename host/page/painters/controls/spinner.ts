import { PortableUiSpinnerView } from '../../../views/lists/PortableUiSpinnerView';
import { painter } from '../painter';
import { createControl, showControl } from './control';

/** An arrow over the chosen item shows that there are others. */
export default painter(PortableUiSpinnerView, {
  create: (view) => createControl(view, 'spinner', 'combobox'),
  paint(view, element) {
    element.ariaExpanded = String(view.isOpen);
    showControl(view, element);
  },
});
