/** The texts of the form controls. They are never localized. */
export const FORM_TEXTS = {
  BUTTON_Add: 'Add',
  BUTTON_Cancel: 'Cancel',
  BUTTON_Clear: 'Clear',
  BUTTON_Delete: 'Delete',
  BUTTON_Done: 'Done',
  BUTTON_Edit: 'Edit',
  BUTTON_Today: 'Today',
  TEXT_CommentHeader: 'Enter Comment:',
};

export type FormTexts = typeof FORM_TEXTS;
