/*
 * Holds the texts about sections that the host itself shows: labels of elevations, prompts of the
 * edit modes and reasons for failures.
 */
import { hostTexts } from '../../language/texts';

/**
 * The places in couldNotBeSaved are numbered, so a translation can put the name and the reason in
 * another order.
 */
export const sectionTexts = hostTexts('Host.Sections', {
  couldNotBeSaved: '"%1$s" could not be saved. %2$s',
  sectionIsNotSaved: 'The section is not saved',
  topElevation: 'Top Elevation',
  bottomElevation: 'Bottom Elevation',
  planeElevation: 'Plane Elevation',
  movePrompt: 'Drag a handle or pick a point',
  resizePrompt: 'Drag a handle to resize',
  rotatePrompt: 'Drag a handle to rotate',
  noPlaneCutsTheView: 'No plane cuts the view',
  itNoLongerExists: 'It no longer exists',
  samplesCannotBeShared: 'The sections of a sample cannot be shared',
  sectionCannotBeOpened: 'The section cannot be opened',
  sectionWasNotDeleted: 'The section was not deleted',
  sharingWasNotChanged: 'The sharing of the section was not changed',
});
