/*
 * Describes the issue messages to the compiler and produces no code at run time. Its declarations
 * merge into the shared message maps, so the name of a message fixes the type of its data and, for
 * a request, of its reply. `FormResult` is what a form hands to its owner, and `IssuePayload` is
 * what the create and modify requests take.
 */
import type { AnsweredBySameType, NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { IssueComment } from '../../yarrowui/issues/records';
import type { ElementId } from '../selection/messages';
import type {
  Issue,
  IssueAdditions,
  IssueAttachment,
  IssueFormDefinition,
  IssueKey,
  IssueSettings,
  SyncError,
  SyncProgress,
} from './records';

export interface IssuePayload extends IssueAdditions {
  /**
   * Both ids are optional because creating and modifying share this type. The compiler therefore
   * does not notice when a create request lacks them.
   */
  FormDefinitionID?: string;
  ElementId?: ElementId;
}

/** A modified issue has neither of the two ids. */
export interface FormResult {
  /**
   * `PunchListFormBase` fills this with the `$RemoteId` of the form definition. The payload for
   * the host calls the same kind of value `FormDefinitionID`, so one cannot simply be spread into
   * the other.
   */
  FormDefId?: string;
  SelectedElementId?: ElementId;
  /**
   * Both lists are required, so a form without additions passes empty arrays.
   */
  NewComments: IssueComment[];
  NewAttachments: IssueAttachment[];
}

/**
 * A setter takes one setting under its full key: the filter's setter, for example, is sent `{
 * 'AppSettings.Issues.Filter': 'all' }`. A key that `IssueSettings` lacks does not compile.
 */
type Setter<Key extends keyof IssueSettings> = AnsweredBySameType<Pick<IssueSettings, Key>, unknown>;

/**
 * The path must lead to the same module as the import above, since the interfaces merge only with
 * those of that module.
 */
declare module '../../pyxclientfx/core/bridge/messageTypes' {
  // Where a reply is `unknown`, a caller has to check its type before reading anything from it.
  // Replies that allow `null` need a test for it first.
  interface Requests {
    'Issues.Message.SetScope': { request: { ProjectId: string; KelvraFileName: string }; reply: unknown };
    'Issues.Message.RetrieveFormDefinitions': AnsweredBySameType<NoData, { withNetworkError?: boolean } | null>;
    'Issues.Message.GetFormDefinitions': AnsweredBySameType<NoData, { formDefinitions: IssueFormDefinition[] }>;
    'Issues.Message.SyncIssues': AnsweredBySameType<NoData, unknown>;
    'Issues.Message.GetIssues': AnsweredBySameType<NoData, { issues: Issue[] }>;
    /** Prepares the form that the builder shows next, and that the next create or modify request stores. */
    'Issues.Message.ReadyForm': AnsweredBySameType<{ definition: string; data: Issue }, unknown>;
    /** The user's form is shown again after others have been made ready. From now on, the builder's requests mean it. */
    'Issues.Message.ResumeForm': { request: NoData; reply: unknown };
    'Issues.Message.CreateIssue': AnsweredBySameType<IssuePayload, Issue>;
    'Issues.Message.ModifyIssue': AnsweredBySameType<IssuePayload, Issue>;
    /** Comments and attachments are listed oldest first. */
    'Issues.Message.GetIssueComments': AnsweredBySameType<{ issueId: IssueKey }, { comments: IssueComment[] }>;
    'Issues.Message.GetIssueAttachments': AnsweredBySameType<{ issueId: IssueKey }, { attachments: IssueAttachment[] }>;
    'Issues.Message.Settings.Load': { request: NoData; reply: Partial<IssueSettings> };
    'Issues.Message.Settings.GetSyncOnStartup': { request: NoData; reply: Partial<IssueSettings> };
    'Issues.Message.Settings.SetFilter': Setter<'AppSettings.Issues.Filter'>;
    'Issues.Message.Settings.SetHideClosedItems': Setter<'AppSettings.Issues.HideClosedItems'>;
    'Issues.Message.Settings.SetSyncOnStartup': Setter<'AppSettings.Issues.SyncOnStartup'>;
    'Tessivane.Query.GetCurrentModelFileName': { request: NoData; reply: { filename?: string } | null };
    'Tessivane.Query.ElementURIFromId': { request: { ElementId: ElementId }; reply: { ElementURI: string } };
    'Tessivane.Query.ElementIdFromURI': {
      request: { ElementURI?: string };
      /**
       * The class id may be a number or a string, so a strict comparison with either form alone
       * can miss a match.
       */
      reply: { QxClassId: string | number; QxInstanceId: string; QxInstanceLabel: string; ElementId: ElementId };
    };
    /** Selects the issue's element and zooms to it. */
    'Tessivane.Command.SelectPunchListItem': { request: Issue; reply: unknown };
  }

  // Events have data but no reply. `SelectPunchListItem` occurs in both maps with different data:
  // the command takes a whole issue, while the event brings only an id as a string.
  interface Events {
    'Issues.Message.OnMessage': SyncProgress;
    'Issues.Message.OnError': SyncError;
    /** The instance id of the issue that the host has selected. */
    'Tessivane.Message.SelectPunchListItem': string;
    'Tessivane.Message.SyncIssues': null;
    'Tessivane.Message.PunchListSettingChanged': NoData;
    'Tessivane.Message.ShowPunchListsPane': null;
    'Tessivane.Message.ShowClashResultsPane': null;
    'Tessivane.IssuesWidget.Message.StartNewIssue': NoData;
    'Tessivane.IssuesWidget.Message.CreateIssue': FormResult;
    'Tessivane.IssuesWidget.Message.ModifyIssue': FormResult;
    'Tessivane.IssuesWidget.Message.HideModalView': NoData;
    'Tessivane.IssuesWidget.Message.ShowUnavailablePane': { Title: string; Body: string };
    'Yarrow.PunchlistForm.Message.Dismissed': NoData;
  }
}
