/*
 * Publishes the comments tab and its strings as globals, then loads the localized texts. `names`
 * is a list of the text keys, taken before that load.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { CommentsTab } from './CommentsTab';
import { commentStrings } from './strings';

const YarrowUiIssues = {
  CommentsTab,
  LoadLocalizedText(): void {
    commentStrings.Load();
  },
};

export function installIssueComments(): void {
  const _PunchlistUi = { names: Object.keys(commentStrings.Texts), l10n: commentStrings.Texts };
  publish(globalThis, { YarrowUiIssues, _PunchlistUi });
  YarrowUiIssues.LoadLocalizedText();
}
