/*
 * Makes a string table from the shared status strings and the title for locks.
 */
import { StringTable } from '../../core/facade/StringTable';
import { STATUS_STRINGS } from '../StatusField';

export const lockStrings = new StringTable(STATUS_STRINGS, { TITLE_Locks: 'Locks' });
