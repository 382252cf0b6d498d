import { StringTable } from '../core/facade/StringTable';

/** The texts of the zone settings. */
export const zoneStrings = new StringTable('pyxClientControls_msg', {
  TITLE_ZoneSettings: 'Zone settings',
  LABEL_Pin: 'Pin',
  LABEL_Unpin: 'Unpin',
});
