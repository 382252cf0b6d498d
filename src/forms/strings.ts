import { StringTable } from '../pyxclientfx/core/facade/StringTable';
import { ISSUE_STRINGS_NAMESPACE } from '../yarrowui/issues/strings';

/** The texts of attachments, which the issue screens show too. */
export const ATTACHMENT_TEXTS = {
  ISSUES_LABEL_Attachments: 'Attachments',
  ISSUES_LABEL_Done: 'Done',
  ISSUES_LABEL_TakePhoto: 'Take Photo',
  ISSUES_LABEL_UseGalleryPhoto: 'Choose from Gallery',
};

export const attachmentStrings = new StringTable(ISSUE_STRINGS_NAMESPACE, {
  ...ATTACHMENT_TEXTS,
  ISSUES_LABEL_TakeVideo: 'Take Video',
});
