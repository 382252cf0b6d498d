import { StringTable } from '../core/facade/StringTable';

/** The texts of the right-press toolbar. */
export const toolbarStrings = new StringTable('pyxClientControls_msg', {
  LABEL_SelectElements: 'Select Elements',
  LABEL_Measure: 'Measure',
  TOOLTIP_MeasureBetweenPoints: 'Measure Between Points',
  TOOLTIP_OpenHub: 'Open Hub',
  LABEL_ViewGroup: 'View Group',
  LABEL_BackToToolbar: 'Back',
});
