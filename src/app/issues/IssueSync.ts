import { Analytics } from '../../larkspur/Analytics';
import { Messenger } from '../../larkspur/Messenger';
import { ProjectHandler } from '../../larkspur/projects/ProjectHandler';
import { VANTREL_WEFTLINE_SIGNED_IN } from '../../larkspur/vocabulary/account';
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { LatestRequest } from '../../pyxclientfx/core/lifetime/LatestRequest';
import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { LOGI, LOGW } from '../../pyxclientfx/core/log';
import { DismissKeyboard } from '../../yarrowui/helpers/device';
import { catchUpWithOpenModel } from '../shell/catchUpWithOpenModel';
import { TessivaneUi } from '../shell/TessivaneUi';
import { PunchListController } from './PunchListController';
import { type Issue, type IssueFormDefinition, SIGN_IN_ERROR, type SyncError } from './records';
import { PunchlistUi } from './strings';
import { trackIssueFeature } from './usage';

/** A list of issues. None of the hooks is called after its destruction. */
export interface SyncedView {
  readonly Lifetime: Lifetime;
  /** Whether the user is told if the active project cannot be read. */
  readonly ReportsUnknownProject?: boolean;
  /** A model has opened, or the view was built while one was open. */
  OnModelOpened(): void;
  OnSignedIn(): void;
  OnSignedOut(): void;
  OnSettingChanged(): void;
  /** `IsSampleProject` is up to date. */
  OnProjectKnown(): void;
  /** The sign-in state is about to be read. */
  OnSyncRequested?(): void;
  OnSyncFoundSignedOut(): void;
  OnSyncStarted(): void;
  OnSyncIssues(issues: Issue[]): void;
  OnSyncDone(succeeded: boolean): void;
  OnMessage(message: Message<'Issues.Message.OnMessage'>): void;
  /** `OnSyncDone` may never follow. */
  OnError(message: Message<'Issues.Message.OnError'>): void;
}

/** Keeps a list of issues current: it synchronizes when a model opens, and when the user or the settings change. */
export class IssueSync {
  readonly Controller = new PunchListController();
  /** True from the opening of a model until the user asks for a synchronization. */
  IsAutomatic = false;
  IsSampleProject = true;
  FormDefinitions: IssueFormDefinition[] = [];
  private readonly m_opening: LatestRequest;

  constructor(private readonly m_view: SyncedView) {
    const lifetime = m_view.Lifetime;
    this.m_opening = new LatestRequest(lifetime);
    lifetime.Add(() => this.Controller.Destroy());
    this.Controller.SetProgressHandler((message) => m_view.OnMessage(message));
    this.Controller.SetErrorHandler((message) => m_view.OnError(message));
    lifetime.OnMessage('Tessivane.FrontStage.Message.ModelOpened', () => m_view.OnModelOpened());
    lifetime.OnMessage('Tessivane.FrontStage.Message.OnSignedIn', () => m_view.OnSignedIn());
    lifetime.OnMessage('Tessivane.FrontStage.Message.OnSignedOut', () => m_view.OnSignedOut());
    lifetime.OnMessage('Tessivane.Message.PunchListSettingChanged', () => m_view.OnSettingChanged());
    catchUpWithOpenModel(lifetime, () => m_view.OnModelOpened());
  }

  /** Of two definitions with the same id, the later one counts. */
  FindFormDefinition(id: string | undefined): IssueFormDefinition | undefined {
    return this.FormDefinitions.filter(({ $RemoteId }) => $RemoteId === id).at(-1);
  }

  SyncButtonPress(): void {
    DismissKeyboard();
    this.IsAutomatic = false;
    this.Sync();
    Analytics.log('ISSUES_SYNC');
  }

  Sync(): void {
    if (this.Controller.IsSyncInAction()) return;
    if (!this.IsAutomatic) trackIssueFeature();
    const view = this.m_view;
    view.OnSyncRequested?.();
    const signedIn = PyxClientFx.AbstractUiState.GetValue<unknown>(VANTREL_WEFTLINE_SIGNED_IN, '').Catch(() => false);
    view.Lifetime.Guard(signedIn).Then((isSignedIn) => (isSignedIn ? this._Start() : view.OnSyncFoundSignedOut()));
  }

  /** Tells the host which project and model the issues belong to, and then synchronizes. */
  SyncWithOpenModel(): void {
    this.IsAutomatic = true;
    const opening = this.m_opening.Begin();
    const onUnknown = () => LOGW('The issues stay unavailable: the active project is unknown');
    new ProjectHandler(Messenger.global).GetActiveProject(
      opening.Bind(({ $RemoteId }) => this._SetScope($RemoteId, opening)),
      // Without a function of ours, the messenger shows the error.
      this.m_view.ReportsUnknownProject ? undefined : onUnknown,
    );
  }

  private _SetScope(projectId: string, opening: Lifetime): void {
    this.IsSampleProject = projectId === TessivaneUi.SampleProjectId;
    this.m_view.OnProjectKnown();
    const sync = opening.Bind(() => this.Sync());
    opening.Send('Tessivane.Query.GetCurrentModelFileName', {}).Then(
      (reply) => this.Controller.SetScope(projectId, reply?.filename ?? '', sync),
      () => LOGW("The issues stay unavailable: the model's file name is unknown"),
    );
  }

  private _Start(): void {
    const view = this.m_view;
    view.OnSyncStarted();
    this.Controller.Sync(
      this.IsAutomatic,
      (definitions) => {
        this.FormDefinitions = definitions ?? [];
      },
      view.Lifetime.Bind((issues) => view.OnSyncIssues(issues)),
      view.Lifetime.Bind((succeeded) => view.OnSyncDone(succeeded)),
    );
  }
}

/** Logs the error's code, and returns the text for the user. */
export function readSyncError(message: Message<'Issues.Message.OnError'>): string {
  const data = message.GetData();
  LOGI(`The issue service reported error ${data.error}`);
  return describeSyncError(data);
}

export function describeSyncError({ error, message }: SyncError): string {
  return error === SIGN_IN_ERROR ? PunchlistUi.l10n.ISSUES_MessageWeftlineRequired : message;
}
