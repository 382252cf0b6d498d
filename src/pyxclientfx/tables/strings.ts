import { StringTable } from '../core/facade/StringTable';
import { CONTROL_STRINGS } from '../properties/strings';

/** The texts that a view needs as it is built. The dialogs request their visible texts when they open. */
export const tableStrings = new StringTable(CONTROL_STRINGS, {
  LABEL_Filter: 'Filter',
  LABEL_FirstCondition: 'First condition',
  LABEL_SecondCondition: 'Second condition',
  LABEL_ConditionOperator: 'Operator',
  LABEL_ConditionValue: 'Value',
  LABEL_MatchCase: 'Match case',
  LABEL_CombineConditions: 'Combine conditions',
  LABEL_ShowAllColumns: 'Show All',
  LABEL_ListColumns: 'List...',
  LABEL_ShownColumns: 'Show/Hide Tools',
});
