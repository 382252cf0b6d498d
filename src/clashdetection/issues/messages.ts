/*
 * Gives the issue messages their types: what a request carries, what its reply holds and what an
 * event reports. It consists of types alone and leaves nothing at run time. The declarations merge
 * into the bridge's `Requests` and `Events`, so code typed by those interfaces accepts these
 * entries too. The settings messages share one interface of keys, from which both their requests
 * and the loaded values derive.
 */
import type {
  Issue,
  IssueAdditions,
  IssueAttachment,
  IssueFilter,
  IssueKey,
  SyncError,
  SyncProgress,
} from '../../app/issues/records';
import type { AnsweredBySameType, NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { IssueComment } from '../../yarrowui/issues/records';

export interface SelectedResult {
  selectedResultId: number | string;
}

/**
 * The dotted strings are the property names themselves, so values are read with brackets.
 * `Settings.Load` replies with a `Partial` of this, so a reader must cope with absent keys.
 */
export interface ClashIssueSettings {
  'AppSettings.ClashIssues.Filter': IssueFilter;
  'AppSettings.ClashIssues.HideClosedItems': boolean;
  'AppSettings.ClashIssues.SyncOnStartup': boolean;
}

/**
 * The request keeps the setting's full key: `SetHideClosedItems` carries `{
 * 'AppSettings.ClashIssues.HideClosedItems': true }`, not a bare boolean.
 */
type Setter<Key extends keyof ClashIssueSettings> = { request: Pick<ClashIssueSettings, Key>; reply: unknown };

/**
 * The path must lead to the module that declares these interfaces, or nothing merges.
 */
declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'ClashIssues.Message.SetScope': { request: { ProjectId: string; KelvraFileName: string }; reply: unknown };
    'ClashIssues.Message.SyncIssues': AnsweredBySameType<NoData, unknown>;
    'ClashIssues.Message.LoadFormDataForResult': { request: SelectedResult; reply: { formData: Issue } };
    /** Prepares the form that the builder shows next. Without a definition, the host uses its own. */
    'ClashIssues.Message.ReadyForm': AnsweredBySameType<{ data: Issue; definition?: string }, unknown>;
    /** The user's form is shown again after others have been made ready. From now on, the builder's requests mean it. */
    'ClashIssues.Message.ResumeForm': { request: NoData; reply: unknown };
    /** Stores the user's form. */
    'ClashIssues.Message.SaveFormData': { request: IssueAdditions; reply: unknown };
    'ClashIssues.Message.ModifyIssue': AnsweredBySameType<IssueAdditions, Issue>;
    /** Comments and attachments are listed oldest first. */
    'ClashIssues.Message.GetIssueComments': AnsweredBySameType<{ issueId: IssueKey }, { comments: IssueComment[] }>;
    'ClashIssues.Message.GetIssueAttachments': AnsweredBySameType<
      { issueId: IssueKey },
      { attachments: IssueAttachment[] }
    >;
    'ClashIssues.Message.Settings.Load': { request: NoData; reply: Partial<ClashIssueSettings> };
    'ClashIssues.Message.Settings.SetFilter': Setter<'AppSettings.ClashIssues.Filter'>;
    'ClashIssues.Message.Settings.SetHideClosedItems': Setter<'AppSettings.ClashIssues.HideClosedItems'>;
    'ClashIssues.Message.Settings.SetSyncOnStartup': Setter<'AppSettings.ClashIssues.SyncOnStartup'>;
  }

  interface Events {
    'ClashIssues.Message.OnMessage': SyncProgress;
    'ClashIssues.Message.OnError': SyncError;
    'ClashIssues.Message.HideModalViewResetClashForm': { refreshResultsTable: boolean };
  }
}
