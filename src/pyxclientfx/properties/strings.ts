import { StringTable } from '../core/facade/StringTable';

/** The namespace of the editors' texts in the host's string tables. */
export const CONTROL_STRINGS = 'pyxClientControls_msg';

export const numberStrings = new StringTable(CONTROL_STRINGS, {
  /** Has two numbers, such as 1500 and 1,5. No full stop follows the second one. */
  MSG_AmbiguousNumber: 'Enter %1$s or %2$s',
});
