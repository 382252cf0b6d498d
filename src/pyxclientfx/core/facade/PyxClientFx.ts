import { Message } from '../bridge/Message';
import { MessageManager } from '../bridge/MessageManager';
import type { LocalizedStringsOptions, StartToolOptions } from '../bridge/messages';
import { requestPluginAction } from '../bridge/pluginActions';
import type { Promise } from '../Promise';
import { AbstractUiStateManager } from './AbstractUiStateManager';
import { LocalState } from './LocalState';
import { MarkupConnection } from './MarkupConnection';
import { PyxProjectConnection } from './PyxProjectConnection';

// The presentation layer makes these two interfaces extend its classes.
// biome-ignore-start lint/suspicious/noEmptyInterface: the core only holds the objects
export interface IConnectionManager {}
export interface ISelectionManager {}
// biome-ignore-end lint/suspicious/noEmptyInterface: the core only holds the objects

interface PresentationFactory {
  createConnections(messages: MessageManager): IConnectionManager;
  createSelection(messages: MessageManager, connections: IConnectionManager): ISelectionManager;
}

/** Filled by the installer of the presentation layer. */
export const presentationFactory = {} as PresentationFactory;

/** The facade through which all scripts reach the host. Its services are created on first use. */
export class _PyxClientFx {
  private m_messages: MessageManager | null = null;
  m_project: PyxProjectConnection | null = null;
  private m_localState: LocalState | null = null;
  private m_markup: MarkupConnection | null = null;
  private m_abstractUiState: AbstractUiStateManager | null = null;
  private m_connectionManager: IConnectionManager | null = null;
  private m_selectionManager: ISelectionManager | null = null;

  get Messages(): MessageManager {
    this.m_messages ??= new MessageManager();
    return this.m_messages;
  }

  get Project(): PyxProjectConnection {
    this.m_project ??= new PyxProjectConnection(this);
    return this.m_project;
  }

  get LocalState(): LocalState {
    this.m_localState ??= new LocalState(this);
    return this.m_localState;
  }

  get Markup(): MarkupConnection {
    this.m_markup ??= new MarkupConnection(this);
    return this.m_markup;
  }

  get AbstractUiState(): AbstractUiStateManager {
    this.m_abstractUiState ??= new AbstractUiStateManager(this);
    return this.m_abstractUiState;
  }

  get Connections(): IConnectionManager {
    this.m_connectionManager ??= presentationFactory.createConnections(this.Messages);
    return this.m_connectionManager;
  }

  get Selection(): ISelectionManager {
    this.m_selectionManager ??= presentationFactory.createSelection(this.Messages, this.Connections);
    return this.m_selectionManager;
  }

  GetAppInfo(): Promise<unknown> {
    return this.Messages.Send(new Message('PyxClientFx.Message.GetAppInfo', { pathFormat: 'uri' }));
  }

  /** Resolves with the host's texts by key, beside the `responseType`. Keys that its string table lacks are left out. */
  GetLocalizedStrings(options?: LocalizedStringsOptions): Promise<Record<string, string | undefined>> {
    return requestPluginAction('getLocalizedStringsRequest', options).Then(keepTexts);
  }

  OpenProject(options: object = {}): Promise<unknown> {
    return this.Messages.Send(new Message('PyxClientFx.Message.OpenProject', options));
  }

  /** Starts a host tool by its namespace (`ns`) and name (`id`). Other members are passed to the tool as options. */
  StartTool(options: StartToolOptions = {}): Promise<unknown> {
    return this.Messages.Send(new Message('PyxClientFx.Message.StartTool', options));
  }
}

/** A table may hold other values by mistake. They are left out, so that the callers keep their own texts. */
function keepTexts(response: Record<string, unknown>): Record<string, string | undefined> {
  const kept = Object.entries(response).filter(([key, value]) => typeof value === 'string' || key === 'responseType');
  return Object.fromEntries(kept) as Record<string, string | undefined>;
}

ignoreAssignments(_PyxClientFx.prototype);

export const PyxClientFx = new _PyxClientFx();

/** Adds an empty setter to each getter, because assigning to a getter-only member would throw in strict mode. */
function ignoreAssignments(prototype: object): void {
  for (const [name, member] of Object.entries(Object.getOwnPropertyDescriptors(prototype))) {
    if (member.get) Object.defineProperty(prototype, name, { ...member, set() {} });
  }
}
