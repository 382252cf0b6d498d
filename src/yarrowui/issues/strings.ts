import { StringTable } from '../../pyxclientfx/core/facade/StringTable';

export const ISSUE_STRINGS_NAMESPACE = 'Punchlist';

export const commentStrings = new StringTable(ISSUE_STRINGS_NAMESPACE, {
  ISSUES_LABEL_Add: 'Add',
  ISSUES_LABEL_UnknownWeftlineUser: 'Unknown user',
  ISSUES_LABEL_Comment: 'Comment',
});
