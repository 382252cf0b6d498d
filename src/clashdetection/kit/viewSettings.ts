import { SET_COLORS } from '../core/UiTheme';

// Colours for the host's hilites are 0xXXBBGGRR. Only those named "BigEndian" are 0xRRGGBBAA, for use in views.

/** What a hilite shows. Each kind of hilite has its own copy, so a change to one leaves the others as they are. */
export const ClashViewSettings = { background: 0x80e4e4ea, showA: true, showB: true, showBackground: true };

/** The look of the element sets of the chosen jobs. */
export const JobViewSettings = {
  ...ClashViewSettings,
  setALittleEndian: 0x004646dc,
  setABigEndian: SET_COLORS.clashRedNormalColor,
  setBLittleEndian: 0x00ff961e,
  setBBigEndian: SET_COLORS.clashBlueNormalColor,
};

/** The look of the chosen clash. `showBackground` is false while the user isolates the pair. */
export const ResultViewSettings = {
  ...ClashViewSettings,
  hardClashA: 0x000000cd,
  hardClashB: 0x00cd0000,
  clearanceClashA: 0x006161ff,
  clearanceClashB: 0x00ffa64d,
};
