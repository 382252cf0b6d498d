import { StringTable } from '../core/bridge/StringTable';
import { CONTROL_STRINGS } from '../properties/strings';

export const treeStrings = new StringTable(CONTROL_STRINGS, {
  COMMON_False: 'False',
  COMMON_True: 'True',
  LABEL_Loading: 'Loading',
  TOOLTIP_History: 'Recent locations',
});
