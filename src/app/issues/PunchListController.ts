import type { Message } from '../../pyxclientfx/core/bridge/Message';
import type { AnswerData, RequestData, SameTypeRequest } from '../../pyxclientfx/core/bridge/messageTypes';
import { recordsIn } from '../../pyxclientfx/core/bridge/recordsIn';
import { sendSameTypeRequest } from '../../pyxclientfx/core/bridge/sameTypeRequest';
import { sendRequest } from '../../pyxclientfx/core/bridge/send';
import { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { LOGW } from '../../pyxclientfx/core/log';
import type { Promise } from '../../pyxclientfx/core/Promise';
import { removeFirst } from '../../pyxclientfx/core/registrations';
import type { IssueComment } from '../../yarrowui/issues/records';
import type { ElementId } from '../selection/messages';
import { type Callbacks, deliverResult } from './deliverResult';
import type { Issue, IssueAttachment, IssueFilter, IssueFormDefinition, IssueKey, IssueSettings } from './records';

type SaveArguments = [
  formDefId: string | null | undefined,
  selectedElementId: ElementId | null | undefined,
  newComments: IssueComment[],
  newAttachments: IssueAttachment[],
  ...callbacks: Callbacks<Issue>,
];

type SyncEndCallback = (succeeded: boolean) => void;

const FIRST_SYNC_STEPS = [
  'Issues.Message.SyncIssues',
  'Issues.Message.GetFormDefinitions',
  'Issues.Message.RetrieveFormDefinitions',
] as const;
const SYNC_STEPS = [...FIRST_SYNC_STEPS, 'Issues.Message.GetIssues'] as const;

/** The issue views' channel to the host's issue service. It keeps no issues, and each owner has one of its own. */
export class PunchListController {
  private m_syncInAction = false;
  /** As the host reported it when this controller was created. */
  private m_syncOnStart = false;
  private m_progressHandler?: ((message: Message<'Issues.Message.OnMessage'>) => void) | null;
  private m_errorHandler?: ((message: Message<'Issues.Message.OnError'>) => void) | null;
  /** The awaited answers by the type of their request, oldest first. Ending one withdraws it. */
  private readonly m_handlerFunctionsMap = new Map<SameTypeRequest, Lifetime[]>();
  private readonly m_onSyncRemovedFunctions: (() => void)[] = [];
  private readonly m_lifetime = new Lifetime();

  constructor() {
    this.m_lifetime.OnWholeMessage('Issues.Message.OnMessage', (message) => this.m_progressHandler?.(message));
    this.m_lifetime.OnWholeMessage('Issues.Message.OnError', (message) => {
      this.m_syncInAction = false;
      this.m_errorHandler?.(message);
    });
    deliverResult('GetSyncOnStartup', sendRequest('Issues.Message.Settings.GetSyncOnStartup', {}), (settings) => {
      this.m_syncOnStart = Boolean(settings?.['AppSettings.Issues.SyncOnStartup']);
    });
  }

  /** Answers that are still awaited reach their callbacks even afterwards. */
  Destroy(): void {
    this.m_lifetime.End();
  }

  SetProgressHandler(handler: PunchListController['m_progressHandler']): void {
    this.m_progressHandler = typeof handler === 'function' ? handler : null;
  }

  SetErrorHandler(handler: PunchListController['m_errorHandler']): void {
    this.m_errorHandler = typeof handler === 'function' ? handler : null;
  }

  SetScope(ProjectId: string, KelvraFileName: string, callback?: (reply: unknown) => void): void {
    deliverResult('SetScope', sendRequest('Issues.Message.SetScope', { ProjectId, KelvraFileName }), callback);
  }

  // Synchronization

  IsSyncInAction(): boolean {
    return this.m_syncInAction;
  }

  /**
   * Fetches the form definitions and the issues, unless a synchronization is running. An automatic one involves the
   * cloud only if the user has asked for that in the settings. After an error message it goes on if the host still
   * answers, until the next one starts.
   */
  Sync(
    autoSync: boolean,
    OnSyncFormDefinitions: (definitions: IssueFormDefinition[]) => void,
    OnSyncIssues: (issues: Issue[]) => void,
    OnSyncDone: SyncEndCallback,
  ): void {
    if (this.m_syncInAction) return;
    this.m_syncInAction = true;
    for (const type of SYNC_STEPS) this.RemoveHandlerFunctionsByMessage(type);

    const fetchFormDefinitions = () =>
      this._Await('Issues.Message.GetFormDefinitions', {})
        .Then(({ formDefinitions }) => {
          OnSyncFormDefinitions(formDefinitions);
          const involvesCloud = !autoSync || this.m_syncOnStart;
          return involvesCloud ? this._Await('Issues.Message.SyncIssues', {}) : null;
        })
        .Then(() => true);
    this._Await('Issues.Message.RetrieveFormDefinitions', {})
      .Then((answer) => (answer?.withNetworkError ? false : fetchFormDefinitions()))
      .Catch(reportSyncFailure)
      .Then((canGoOn) => {
        if (canGoOn) this._GetIssues(autoSync, OnSyncIssues, OnSyncDone);
        else this._EndSync(OnSyncDone, false);
      });
  }

  /** The last step of a synchronization. */
  private _GetIssues(_autoSync: boolean, OnSyncIssues: (issues: Issue[]) => void, OnSyncDone: SyncEndCallback): void {
    this._Await('Issues.Message.GetIssues', {})
      .Then(({ issues }) => {
        OnSyncIssues(recordsIn(issues));
        return true;
      })
      .Catch(reportSyncFailure)
      .Then((succeeded) => this._EndSync(OnSyncDone, succeeded));
  }

  private _EndSync(OnSyncDone: SyncEndCallback, succeeded: boolean): void {
    try {
      OnSyncDone(succeeded);
    } finally {
      this.m_syncInAction = false;
    }
  }

  AddOnSyncRemoveFunction(onSyncRemoved: () => void): void {
    this.m_onSyncRemovedFunctions.push(onSyncRemoved);
  }

  /** Stops a synchronization that has not reached its last step. The controller stays busy until an error arrives. */
  RemoveSyncHandler(): void {
    this.CallOnSyncRemovedFunctions();
    for (const type of FIRST_SYNC_STEPS) this.RemoveHandlerFunctionsByMessage(type);
  }

  /** Callbacks that are added meanwhile stay for the next run. */
  private CallOnSyncRemovedFunctions(): void {
    for (const callback of this.m_onSyncRemovedFunctions.splice(0)) callback();
  }

  // One issue

  ReadyForm({ Definition }: IssueFormDefinition, formData: Issue, ...callbacks: Callbacks<unknown>): void {
    this.SendMessage('Issues.Message.ReadyForm', { definition: Definition, data: formData }, ...callbacks);
  }

  /** Stores the form that was made ready last. */
  CreateIssue(...args: SaveArguments): void {
    this._Save('Issues.Message.CreateIssue', ...args);
  }

  /** Stores the form that was made ready last. */
  ModifyIssue(...args: SaveArguments): void {
    this._Save('Issues.Message.ModifyIssue', ...args);
  }

  GetIssueComments(issueId: IssueKey, callback: (comments: IssueComment[]) => void): void {
    this.SendMessage('Issues.Message.GetIssueComments', { issueId }, ({ comments }) => callback(comments));
  }

  GetIssueAttachments(issueId: IssueKey, callback: (attachments: IssueAttachment[]) => void): void {
    this.SendMessage('Issues.Message.GetIssueAttachments', { issueId }, ({ attachments }) => callback(attachments));
  }

  // Settings

  LoadSettings(callback: (settings: Partial<IssueSettings>) => void): void {
    deliverResult('LoadSettings', sendRequest('Issues.Message.Settings.Load', {}), callback);
  }

  SetFilter(filter: IssueFilter): void {
    this.SendMessage('Issues.Message.Settings.SetFilter', { 'AppSettings.Issues.Filter': filter });
  }

  SetHideClosedItems(hide: boolean): void {
    this.SendMessage('Issues.Message.Settings.SetHideClosedItems', { 'AppSettings.Issues.HideClosedItems': hide });
  }

  /** Only controllers that are created afterwards follow the new value. */
  SetSyncOnStartup(isOn: boolean): void {
    this.SendMessage('Issues.Message.Settings.SetSyncOnStartup', { 'AppSettings.Issues.SyncOnStartup': isOn });
  }

  /** Sends a request that a message of the same type answers. */
  SendMessage<Type extends SameTypeRequest>(
    type: Type,
    data: RequestData<Type>,
    ...callbacks: Callbacks<AnswerData<Type>>
  ): void {
    deliverResult(type, this._Await(type, data), ...callbacks);
  }

  // Awaited answers

  private _Await<Type extends SameTypeRequest>(type: Type, data: RequestData<Type>): Promise<AnswerData<Type>> {
    const awaited = new Lifetime();
    this.MapHandlerFunctionToMessage(type, awaited);
    const answer = sendSameTypeRequest(type, data, awaited);
    const end = () => awaited.End();
    answer.Then(end, end);
    return answer;
  }

  private MapHandlerFunctionToMessage(type: SameTypeRequest, awaited: Lifetime): void {
    const booked = this.m_handlerFunctionsMap.get(type) ?? [];
    this.m_handlerFunctionsMap.set(type, booked);
    booked.push(awaited);
    awaited.Add(() => removeFirst(booked, awaited));
  }

  private RemoveHandlerFunctionsByMessage(type: SameTypeRequest): void {
    if (this.m_handlerFunctionsMap.get(type)?.length) this.EmptyHandlerFunctionsArray(type);
  }

  private EmptyHandlerFunctionsArray(type: SameTypeRequest): void {
    for (const awaited of [...(this.m_handlerFunctionsMap.get(type) ?? [])]) awaited.End();
  }

  private _Save(
    type: 'Issues.Message.CreateIssue' | 'Issues.Message.ModifyIssue',
    ...[formDefId, elementId, comments, attachments, ...callbacks]: SaveArguments
  ): void {
    const ids = { FormDefinitionID: formDefId ?? undefined, ElementId: elementId ?? undefined };
    this.SendMessage(type, { comments, attachments, ...ids }, ...callbacks);
  }
}

function reportSyncFailure(): false {
  LOGW('The issues could not be synchronized');
  return false;
}
