/*
 * Runs synchronizations for the clash screens and tells registered callbacks how they go, on top
 * of a single ClashIssuesController. Sync calls the started callbacks, hands over to the
 * controller, and calls the ended callbacks when the host has answered or refused; progress and
 * error messages go to callbacks of their own. The running state is also stored in the UI state,
 * so that configured items can refresh. Calls about the form, the scope and single issues are
 * passed straight on. Use GetManager, since a second construction throws.
 */
import type { IssueAdditions, IssueAttachment, IssueKey } from '../../app/issues/records';
import { Analytics } from '../../larkspur/Analytics';
import { VANTREL_WEFTLINE_SIGNED_IN } from '../../larkspur/vocabulary/account';
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { LOGW } from '../../pyxclientfx/core/log';
import type { Promise } from '../../pyxclientfx/core/Promise';
import { Utils } from '../../pyxclientfx/core/Utils';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { DismissKeyboard } from '../../yarrowui/helpers/device';
import type { IssueComment } from '../../yarrowui/issues/records';
import { StateKey } from '../core/stateKeys';
import { ClashIssuesController, type ErrorHandler, type ProgressHandler } from './ClashIssuesController';
import type { ClashIssuesOwner } from './ClashIssuesOwner';
import type { SelectedResult } from './messages';

/**
 * The one point through which the clash screens synchronize, and reach the form of a clash. A callback replaces the one
 * that was registered under the same key; pass the returned function to the `Lifetime` of its view.
 */
export class SyncManager {
  static s_syncManager: SyncManager | null = null;

  readonly clashIssuesController: ClashIssuesController;
  /**
   * Stays true until the host answers or refuses. The controller's own flag can drop earlier, on
   * an error message, so the two may differ for a while.
   */
  private isSyncActive = false;
  private readonly onSyncStartedCallbacks = new Map<string, () => void>();
  private readonly onSyncEndedCallbacks = new Map<string, () => void>();
  private readonly onClashIssuesControllerMessageCallbacks = new Map<string, ProgressHandler>();
  private readonly onClashIssuesControllerErrorCallbacks = new Map<string, ErrorHandler>();

  constructor() {
    if (SyncManager.s_syncManager) {
      throw new Error('Error: Instantiation failed: Use SyncManager.GetManager() instead of new.');
    }
    // Set before the controller is created, so that a GetManager call made during its construction
    // returns this instance instead of starting another.
    SyncManager.s_syncManager = this;
    this.clashIssuesController = new ClashIssuesController();
    this.clashIssuesController.SetProgressHandler((message) => this._OnClashIssuesControllerMessage(message));
    this.clashIssuesController.SetErrorHandler((message) => this._OnClashIssuesControllerError(message));
  }

  static GetManager(): SyncManager {
    return SyncManager.s_syncManager ?? new SyncManager();
  }

  // Synchronization

  IsSyncActive(): boolean {
    return this.isSyncActive;
  }

  /** Fulfils once the synchronization has started. It is the host that refuses a user who is not signed in. */
  Sync(): Promise<void> {
    Analytics.trackFeature('CLASH');
    DismissKeyboard();
    // The value is not looked at: whatever it is, the synchronization starts once it has been
    // read.
    return PyxClientFx.AbstractUiState.GetValue(VANTREL_WEFTLINE_SIGNED_IN, '').Then(() => {
      this.isSyncActive = true;
      this._OnSyncStarted();
      publishSyncState(true);
      // If one is already running, the controller ignores this call and its callback, so the ended
      // callbacks run once, for the call that was accepted.
      this.clashIssuesController.Sync(false, null, null, () => {
        // The ended callbacks run while IsSyncActive still returns true; the published state
        // follows them.
        this._OnSyncEnded();
        this.isSyncActive = false;
        publishSyncState(false);
      });
    });
  }

  /** Calls the callback at once if a synchronization is running. */
  RegisterOnSyncStartedCallback(key: string, callback: () => void): Release {
    const release = register(this.onSyncStartedCallbacks, key, callback);
    if (this.clashIssuesController.IsSyncInAction()) callback();
    return release;
  }

  /** The callback also runs after the error callbacks of a synchronization that failed. */
  RegisterOnSyncEndedCallback(key: string, callback: () => void): Release {
    return register(this.onSyncEndedCallbacks, key, callback);
  }

  RegisterClashIssuesControllerMessageCallback(key: string, callback: ProgressHandler): Release {
    return register(this.onClashIssuesControllerMessageCallbacks, key, callback);
  }

  RegisterClashIssuesControllerErrorCallback(key: string, callback: ErrorHandler): Release {
    return register(this.onClashIssuesControllerErrorCallbacks, key, callback);
  }

  private _OnClashIssuesControllerMessage(message: Parameters<ProgressHandler>[0]): void {
    notify(this.onClashIssuesControllerMessageCallbacks, message);
  }

  private _OnClashIssuesControllerError(message: Parameters<ErrorHandler>[0]): void {
    notify(this.onClashIssuesControllerErrorCallbacks, message);
  }

  _OnSyncStarted(): void {
    notify(this.onSyncStartedCallbacks);
  }

  _OnSyncEnded(): void {
    notify(this.onSyncEndedCallbacks);
  }

  /** True while the form of a clash is open and the pane that opened it still exists. */
  IsFormOpenOverResults(): boolean {
    // Without a form, or with a pane that has no Lifetime, the left side is undefined, so the
    // result is false.
    return this.clashIssuesController.clashForm?.pane.Lifetime?.IsEnded === false;
  }

  // Passed on to the controller

  SetScope(projectId: string, modelFileName: string, callback?: (reply: unknown) => void): void {
    this.clashIssuesController.SetScope(projectId, modelFileName, callback);
  }

  SetClashIssuesModalBackingViewContainer(container?: ContainerView | null): void {
    this.clashIssuesController.SetModalContainerView(container);
  }

  DisplayClashIssuesForm(resultsView: ClashIssuesOwner, selectedResult: SelectedResult): Promise<void> {
    return this.clashIssuesController.DisplayForm(resultsView, selectedResult);
  }

  GetIssueComments(issueId: IssueKey, callback: (comments: IssueComment[]) => void): void {
    this.clashIssuesController.GetIssueComments(issueId, callback);
  }

  GetIssueAttachments(issueId: IssueKey, callback: (attachments: IssueAttachment[]) => void): void {
    this.clashIssuesController.GetIssueAttachments(issueId, callback);
  }

  UpdateClashIssue(data: IssueAdditions): Promise<unknown> {
    return this.clashIssuesController.UpdateClashIssue(data);
  }

  AddImage(message?: Message<'Tessivane.Method.SaveRedline'> | null): void {
    this.clashIssuesController.AddImage(message);
  }
}

function register<Callback>(callbacks: Map<string, Callback>, key: string, callback: Callback): Release {
  callbacks.set(key, callback);
  return () => {
    // Removes the entry only if it is still this callback. If one view registers A under a key and
    // a new view registers B under the same key, releasing A later leaves B in place.
    if (callbacks.get(key) === callback) callbacks.delete(key);
  };
}

function notify<Args extends unknown[]>(callbacks: Map<string, (...args: Args) => void>, ...args: Args): void {
  // Iterates over a copy, so a callback may register or release others during the loop; the change
  // counts from the next notification on.
  for (const callback of [...callbacks.values()]) callback(...args);
}

/** Lets the configured items that depend on the state refresh. */
function publishSyncState(isActive: boolean): void {
  // The message follows the stored value, so that an item refreshed by it reads the new state.
  PyxClientFx.AbstractUiState.SetValue(StateKey.IsSyncActive, isActive).Then(
    () => Utils.SendUISyncMessage(StateKey.IsSyncActive),
    () => LOGW('The state of the synchronization could not be stored'),
  );
}
