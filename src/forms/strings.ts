/*
 * Holds the English texts of the forms, grouped into tables by namespace. Two tables share the
 * namespace "Forms", while the attachment texts use that of the issue screens.
 */
import { StringTable } from '../pyxclientfx/core/facade/StringTable';
import { ISSUE_STRINGS_NAMESPACE } from '../yarrowui/issues/strings';

/** The texts of attachments, which the issue screens show too. */
export const ATTACHMENT_TEXTS = {
  ISSUES_LABEL_Attachments: 'Attachments',
  ISSUES_LABEL_Done: 'Done',
  ISSUES_LABEL_TakePhoto: 'Take Photo',
  ISSUES_LABEL_UseGalleryPhoto: 'Choose from Gallery',
};

/** The texts of the form controls. */
export const formStrings = new StringTable('Forms', {
  BUTTON_Add: 'Add',
  BUTTON_Cancel: 'Cancel',
  BUTTON_Clear: 'Clear',
  BUTTON_Delete: 'Delete',
  BUTTON_Done: 'Done',
  BUTTON_Edit: 'Edit',
  BUTTON_Today: 'Today',
  TEXT_CommentHeader: 'Enter Comment:',
});

/**
 * Derived from the table, so a key added there appears here too.
 */
export type FormTexts = typeof formStrings.Texts;

export const failureStrings = new StringTable('Forms', {
  ALERT_DataUnavailable: "The form's data could not be loaded, so the form cannot be edited.",
});

/**
 * The video text exists only in this table, not in the shared ATTACHMENT_TEXTS.
 */
export const attachmentStrings = new StringTable(ISSUE_STRINGS_NAMESPACE, {
  ...ATTACHMENT_TEXTS,
  ISSUES_LABEL_TakeVideo: 'Take Video',
});
