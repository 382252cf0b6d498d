import { StringTable } from '../core/bridge/StringTable';
import { CONTROL_STRINGS } from '../properties/strings';

/** The texts that a header needs before it can wait for the host. The dialogs request theirs when they open. */
export const tableStrings = new StringTable(CONTROL_STRINGS, { LABEL_Filter: 'Filter' });
