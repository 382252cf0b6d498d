import { StringTable } from '../../pyxclientfx/core/facade/StringTable';

export const ISSUE_STRINGS_NAMESPACE = 'Punchlist';

/** The texts of comments, which the issue screens show too. */
export const COMMENT_TEXTS = {
  ISSUES_LABEL_Add: 'Add',
  ISSUES_LABEL_UnknownWeftlineUser: 'Unknown user',
  ISSUES_LABEL_Comment: 'Comment',
};

export const commentStrings = new StringTable(ISSUE_STRINGS_NAMESPACE, COMMENT_TEXTS);
