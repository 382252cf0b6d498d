import { UPLOADS_FIELD } from '../../services/issues/followUploads';
import type { StatusBarConfiguration } from '../../ui/statusBars';

/** The status bar below the model. Stages that list it share one bar. */
export const statusWidget: StatusBarConfiguration = {
  id: 'Developer.StatusWidget',
  classId: 'StatusBar',
  position: 'bottomCenter',
  defaultState: 'footer',
  isFreeform: true,
  fields: [
    'PyxToolPrompt',
    'MessageCenter',
    UPLOADS_FIELD,
    'SnapManager',
    'LockManager',
    'ItemDisplayLegend',
    'DataVizLegend',
    'ClipFront',
    'ActiveSection',
    'SavedViewsStatusField',
    'ViewComposition',
  ],
  icons: { [UPLOADS_FIELD]: 'uploads_waiting.png' },
  // The drawer has the saved views too, and a phone's first snap is the usual one.
  dispensable: ['SavedViewsStatusField', 'SnapManager', 'MessageCenter'],
  // From a tablet held sideways to a desktop.
  wide: {
    minScreenWidth: 1000,
    params: {
      // The app has no frontstages that manage models or categories.
      ViewComposition: { minDockedTextWidth: 120, showManageButton: false },
    },
  },
  // Icons only, so that the fields fit across a phone.
  narrow: {
    params: {
      MessageCenter: { showLabelInFooterState: false },
      SnapManager: { showLabelInFooterState: false },
      LockManager: { maxLocksInFooterState: 0 },
      ViewComposition: { minDockedTextWidth: 0, showManageButton: false },
    },
  },
};
