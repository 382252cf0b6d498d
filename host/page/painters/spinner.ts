import { PortableUiSpinnerView } from '../../views/lists/PortableUiSpinnerView';
import { createControl, showControl } from './control';
import { painter } from './painter';

/** An arrow over the chosen item shows that there are others. */
export default painter(PortableUiSpinnerView, {
  create: (view) => createControl(view, 'spinner', 'combobox'),
  paint(view, element) {
    element.ariaExpanded = String(view.isOpen);
    showControl(view, element);
  },
});
