/*
 * Closes the keyboard, then opens the settings stage on the issues page; if there is no such
 * stage, nothing opens.
 */
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { DismissKeyboard } from '../../../yarrowui/helpers/device';

export const ISSUE_SETTINGS_PAGE = 'PunchLists';

export function openIssueSettings(): void {
  DismissKeyboard();
  getManager().Frontstage('settings')?.Open({ initiallySelectedPage: ISSUE_SETTINGS_PAGE }, false);
}
