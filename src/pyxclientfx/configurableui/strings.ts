import { StringTable } from '../core/facade/StringTable';

/** The texts of the zone settings. */
export const zoneStrings = new StringTable('pyxClientControls_msg', {
  TITLE_ZoneSettings: 'Zone settings',
  LABEL_Pin: 'Pin',
  LABEL_Unpin: 'Unpin',
  TOOLTIP_MergeZones: 'Merge the zones',
  TOOLTIP_SplitZones: 'Separate the zones',
  LABEL_BackToWidget: 'Back',
  LABEL_MinimizeZone: 'Minimize',
});
