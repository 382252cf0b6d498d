import type { IssueAdditions, IssueAttachment, IssueKey } from '../../app/issues/records';
import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import type { Promise } from '../../pyxclientfx/core/Promise';
import type { IssueComment } from '../../yarrowui/issues/records';
import type { ClashUiManager, OpenClashForm } from '../core/namespaces';

/**
 * The pane that opens the form of a clash. The form may outlive it, so these operations must work after the pane has
 * been destroyed.
 */
export interface ClashIssuesOwner {
  /** An owner that is not a view has none. */
  readonly Lifetime?: Lifetime;
  /** The form fills this slot, and empties it when it closes. */
  clashIssuesForm: OpenClashForm | null;
  readonly uiManager?: ClashUiManager;
  GetIssueComments(issueId: IssueKey, callback: (comments: IssueComment[]) => void): void;
  GetIssueAttachments(issueId: IssueKey, callback: (attachments: IssueAttachment[]) => void): void;
  UpdateClashIssue(data: IssueAdditions): Promise<unknown>;
  Reload?(): void;
}
