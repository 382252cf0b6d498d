/*
 * Holds the user's texts for issues: form errors, synchronization outcomes and the settings alert.
 */
import { hostTexts } from '../../language/texts';

/**
 * Keep each `%s` when editing: `upload` fills those of `uploadFailed` and `uploadedIssues` through
 * `sprintf`. The reason in `uploadFailed` arrives as a sentence of its own, so it stands after the
 * full stop.
 */
export const issueTexts = hostTexts('Host.Issues', {
  issueNoLongerExists: 'The issue no longer exists.',
  noFormForNewIssue: 'No form has been prepared for a new issue.',
  noFormForStoredIssue: 'No form has been prepared for a stored issue.',
  noOpenForm: 'You have no open form for this model.',
  youAreNotSignedIn: 'You are not signed in.',
  noModelIsOpen: 'No model is open.',
  chooseAForm: 'Choose a Form',
  changesAreKept: 'Your changes stay on this device until the next synchronization.',
  uploadingIssues: 'Uploading issues…',
  couldNotSynchronize: 'Could Not Synchronize',
  synchronized: 'Synchronized',
  youAreOffline: 'You are offline.',
  issuesToUpload: 'Issues to upload: %s',
  issuesAreUpToDate: 'The issues are up to date.',
  uploadFailed: 'The issues could not be uploaded. %s',
  settingWasNotSaved: 'The setting was not saved',
  uploadedOneIssue: 'Uploaded 1 issue.',
  uploadedIssues: 'Uploaded %s issues.',
});
