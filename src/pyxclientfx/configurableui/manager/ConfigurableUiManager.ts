import { expectOfHost, reportHostMistake } from '../../core/bridge/hostMistakes';
import { exec } from '../../core/bridge/pluginBridge';
import type { ViewContext } from '../../core/contexts/ViewContext';
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import { LOGD, LOGE, LOGW } from '../../core/log';
import { uiContext } from '../../core/shared';
import { UiObject } from '../../core/UiObject';
import { ContainerView } from '../../views/ContainerView';
import { alignEdges } from '../../views/helpers/edges';
import type { ContentLayout } from '../contentlayouts/ContentLayout';
import { ContentLayoutManager } from '../contentlayouts/ContentLayoutManager';
import { ConfigurableUiEvent, LOG_NAMESPACE } from '../enums';
import type { ConfigurableUiControl } from '../items/ConfigurableUiControl';
import { type IConfigurable, IConfigurableCreateInfo } from '../items/IConfigurable';
import { type IStageConfigurable, noteStateAnswer } from '../items/IStageConfigurable';
import { getItemManager, type RequestCallback, setItemManager } from '../items/itemManager';
import type { ConfigurableMessage, ControlRequest } from '../messages';
import type { FrontstageImpl } from '../stages/FrontstageImpl';
import { FrontstageManager } from '../stages/FrontstageManager';
import type { FrontstagePlaceholder } from '../stages/FrontstagePlaceholder';
import type { IConfigurableUiZone } from '../zones/IConfigurableUiZone';
import { type BackstageLike, BackstagePlaceholder } from './BackstagePlaceholder';
import { ConfigurableUiLayoutView, type DrawerView } from './ConfigurableUiLayoutView';
import {
  type ControlEventArgs,
  ControlInitializedEventArgs,
  ControlOpenedEventArgs,
  NotificationEventArgs,
} from './eventArgs';
import { KeyboardShift } from './KeyboardShift';

const CONFIGURABLE_MESSAGE = 'PyxClientFx.Message.IConfigurable';

/** Each class states the options that its own configuration has. */
type ConfigurableConstructor = new (createInfo: IConfigurableCreateInfo, options: never) => IConfigurable;

/**
 * The script side of the protocol by which the host drives the configured screens. It creates an object for each
 * announced item, delivers the item's notifications and sends its requests. Every `ConfigurableUiEvent` is broadcast on
 * it.
 */
export class ConfigurableUiManager extends UiObject {
  private readonly m_registeredControls = new Map<string, ConfigurableConstructor>();
  /** The unique ids of all items that there have ever been. */
  private readonly m_knownIds = new Set<string>();
  private readonly m_pendingNotifications = new Map<string, NotificationEventArgs[]>();
  private readonly m_nonFrontstageControls = new Map<string, IConfigurable>();
  private readonly m_frontstageManager: FrontstageManager;
  private readonly m_contentLayoutManager: ContentLayoutManager;
  private readonly m_keyboardShift = new KeyboardShift();
  private m_layoutView: ConfigurableUiLayoutView | null = null;
  private m_frontstageContainer: ContainerView | null = null;
  private m_backstage: BackstageLike | null = null;
  private m_backstageCreatedCallbacks: ((backstage: BackstageLike) => void)[] = [];
  private m_isBackstageRequested = false;

  constructor() {
    super();
    setItemManager(this);
    this.m_frontstageManager = new FrontstageManager(this);
    this.m_contentLayoutManager = new ContentLayoutManager((layout) => this._OnActiveContentLayoutChanged(layout));
    PyxClientFx.Messages.AddHandlerFunction(CONFIGURABLE_MESSAGE, (message) =>
      this._OnConfigurableMessage(message.GetData()),
    );
    this.RegisterMessageListener(ConfigurableUiEvent.BackstageInitialized, (backstage: BackstageLike) => {
      const callbacks = this.m_backstageCreatedCallbacks;
      this.m_backstageCreatedCallbacks = [];
      for (const callback of callbacks) callback(backstage);
      return false;
    });
  }

  static GetManager(): ConfigurableUiManager {
    return getItemManager() as ConfigurableUiManager;
  }

  // Creating the items that the host announces

  /** Registers the class to instantiate for items with a class id. */
  RegisterControl(classId: string, constructor: ConfigurableConstructor): void {
    this.m_registeredControls.set(classId, constructor);
  }

  private CreateControl(args: ControlEventArgs, id: string, viewContext: ViewContext | null): IConfigurable | null {
    const classId = args.GetClassId();
    const uniqueId = args.GetUniqueId();
    const constructor = this.m_registeredControls.get(classId);
    if (!constructor) {
      reportHostMistake(`No class is registered for controls of type "${classId}"`, `; "${id}" is left out`);
      return null;
    }
    try {
      const control = new constructor(
        new IConfigurableCreateInfo(classId, uniqueId, id, viewContext),
        args.GetOptions() as never,
      );
      this.m_knownIds.add(uniqueId);
      LOGD(LOG_NAMESPACE, `Created a control of type '${classId}' with ID '${id}', unique ID '${uniqueId}'`);
      return control;
    } catch (error) {
      LOGE(LOG_NAMESPACE, `Control '${id}' of type '${classId}' could not be created: ${error}`);
      return null;
    }
  }

  private _OnConfigurableMessage(data: ConfigurableMessage | null): void {
    const missing = findMissingMember(data);
    if (!data || missing) {
      reportHostMistake(`A message about the item "${data?.uniqueId}" lacks its "${missing}"`);
      return;
    }
    if (data.message === 'initialized') this._OnInitialized(new ControlInitializedEventArgs(data));
    else if (data.message === 'opened') this._OnOpened(new ControlOpenedEventArgs(data));
    else if (data.message === 'notification') this._OnNotification(new NotificationEventArgs(data));
  }

  private _OnInitialized(args: ControlInitializedEventArgs): void {
    if (args.IsFrontstageControl()) return;
    Object.assign(args.GetOptions(), {
      frontstageManager: this.m_frontstageManager,
      contentLayoutManager: this.m_contentLayoutManager,
    });
    const viewContext = uiContext().GetDefaultViewContext();
    const control = this.CreateControl(args, args.GetUniqueId(), viewContext);
    if (!control) return;
    this.m_nonFrontstageControls.set(args.GetUniqueId(), control);
    this._SendPendingNotifications(args.GetUniqueId());
  }

  private _OnOpened(args: ControlOpenedEventArgs): void {
    const stage = this.m_frontstageManager.ActiveStage;
    if (!stage) {
      LOGW(LOG_NAMESPACE, `Control '${args.GetId()}' was opened while no stage is open`);
      return;
    }
    const existing = stage.NotificationTargets.get(args.GetUniqueId());
    if (existing) {
      this._AnnounceControl(stage, args, existing);
      return;
    }
    // A stage that closes, or opens again, before its screen is ready must not get the controls of this opening.
    const opening = stage.OpeningCount;
    stage.ViewContextHelper.Promise.Then((viewContext) => {
      if (stage.OpeningCount !== opening) return;
      const control = this.CreateControl(args, args.GetId(), viewContext);
      if (control) this._AnnounceControl(stage, args, control);
    });
  }

  private _AnnounceControl(stage: FrontstageImpl, args: ControlOpenedEventArgs, control: IConfigurable): void {
    if (args.IsZone()) stage.OnZoneCreated(control as IConfigurableUiZone);
    else stage.OnControlCreated(control as ConfigurableUiControl);
    this._SendPendingNotifications(control.GetUniqueId());
  }

  // Notifications

  private _OnNotification(args: NotificationEventArgs): void {
    const uniqueId = args.GetUniqueId();
    const name = args.GetNotification();
    if (name === 'ChangeState' || name === 'closed') noteStateAnswer();
    const deliver = (target: IConfigurable) => {
      if (!target.__destroyed && !target.m_messageListenerEvents.includes(name)) {
        reportHostMistake(`The item "${uniqueId}" takes no notification "${name}"`);
      }
      target.BroadcastMessage(name, [args.GetData()]);
    };
    const control = this.m_nonFrontstageControls.get(uniqueId);
    if (control) {
      deliver(control);
      return;
    }
    const target = this.FindControlInOpenStage(uniqueId);
    const stage = target?.CurrentStage;
    if (target && stage) {
      this.m_frontstageManager.GetStageOpenedCallback(stage.GetFrontstageId()).Promise.Then(() => deliver(target));
      return;
    }
    const pending = this.m_pendingNotifications.get(uniqueId);
    if (pending) {
      pending.push(args);
      return;
    }
    this.m_pendingNotifications.set(uniqueId, [args]);
    const isKnown = () => this.m_knownIds.has(uniqueId);
    if (!isKnown()) expectOfHost(isKnown, `The host has notified the item "${uniqueId}", which it has not announced`);
  }

  /** Finds the item with this id in the open stages, searching them in the order in which they opened. */
  public FindControlInOpenStage(uniqueId: string): IStageConfigurable | null {
    for (const stage of this.m_frontstageManager.OpenStages) {
      const target = stage.NotificationTargets.get(uniqueId);
      if (target) return target;
    }
    return null;
  }

  /** Delivers the notifications that arrived for an item before it existed. */
  private _SendPendingNotifications(uniqueId: string): void {
    const pending = this.m_pendingNotifications.get(uniqueId);
    if (!pending?.length) return;
    LOGD(LOG_NAMESPACE, `IConfigurable '${uniqueId}' has pending notifications. Sending...`);
    this.m_pendingNotifications.delete(uniqueId);
    for (const notification of pending) this._OnNotification(notification);
  }

  /** Drops the pending notifications for one id, or for all. */
  _DismissPendingNotifications(uniqueId: string | null): void {
    if (uniqueId === null) this.m_pendingNotifications.clear();
    else this.m_pendingNotifications.delete(uniqueId);
  }

  _SendControlRequest(request: ControlRequest, onSuccess: RequestCallback, onError: RequestCallback): void {
    exec(onSuccess, onError, 'PyxClientFxPlugin', 'executeAction', ['handleUiControlRequest', request]);
  }

  // Stages and layouts

  /**
   * Returns the stage with the id, or the active stage when no id is given. For a stage that the host has not created
   * yet, it returns a placeholder that can open it.
   */
  Frontstage(): FrontstageImpl | null;
  Frontstage(id?: string | null): FrontstageImpl | FrontstagePlaceholder | null;
  Frontstage(id?: string | null): FrontstageImpl | FrontstagePlaceholder | null {
    return this.m_frontstageManager.GetFrontstage(id);
  }

  /** Returns the content layout with the id, or the active one when no id is given. */
  ContentLayout(id?: string | null): ContentLayout | null | undefined {
    return this.m_contentLayoutManager.GetContentLayout(id);
  }

  /** All content layouts, the highest priority first. */
  GetAllContentLayouts(): ContentLayout[] {
    return this.m_contentLayoutManager.GetSortedLayouts();
  }

  public _OnActiveContentLayoutChanged(layout: ContentLayout): void {
    const stage = this.m_frontstageManager.ActiveStage;
    if (stage?.IsOpen()) stage._OnActiveContentLayoutChanged(layout);
    this.BroadcastMessage(ConfigurableUiEvent.ActiveLayoutChanged, [layout]);
  }

  // The root layout

  /** Where every stage puts its screen. */
  _GetFrontstageContainer(): ContainerView {
    this._SetupLayout();
    return this.m_frontstageContainer!;
  }

  /** Fills the root screen with the drawer layout, once. */
  public _SetupLayout(): void {
    if (this.m_layoutView) return;
    const viewContext = uiContext().GetDefaultViewContext();
    viewContext.OnPlatformContainerViewDestroyed = () => this._OnPlatformContainerViewDestroyed();
    const root = viewContext.GetContainerView()!;
    this.m_layoutView = new ConfigurableUiLayoutView();
    alignEdges(this.m_layoutView, root);
    root.AddView(this.m_layoutView);
    this.m_frontstageContainer = new ContainerView();
    this.m_layoutView.AddContentContainer(this.m_frontstageContainer);
    this.SetupVirtualKeyboardListeners();
  }

  _OnPlatformContainerViewDestroyed(): void {
    this._SendControlRequest({ requestId: 'uiDestroyed' }, null, null);
  }

  public SetupVirtualKeyboardListeners(): void {
    this.m_keyboardShift.SetupVirtualKeyboardListeners();
  }
  /** Moves the UI up until the keyboard no longer covers the focused view, or back down once it has closed. */
  public OnKeyboardChanged(): void {
    this.m_keyboardShift.OnKeyboardChanged();
  }

  // The backstage

  /** Returns the backstage, or a placeholder that asks the host to create it on first use. */
  Backstage(): BackstageLike {
    return this.m_backstage ?? new BackstagePlaceholder((action) => this._RequestBackstage(action));
  }

  private _RequestBackstage(action?: (backstage: BackstageLike) => void): void {
    if (action) this.m_backstageCreatedCallbacks.push(action);
    if (this.m_isBackstageRequested) return;
    this.m_isBackstageRequested = true;
    this._SendControlRequest({ requestId: 'initializeBackstage', abortUpdate: true }, null, () => {
      LOGW(LOG_NAMESPACE, 'The host refused to make the backstage');
      this.m_isBackstageRequested = false;
    });
    expectOfHost(
      () => this.m_backstage !== null || !this.m_isBackstageRequested,
      'The host has agreed to make the side menu, but has not announced it',
    );
  }

  /** The backstage calls this as the last step of its construction. */
  _OnBackstageInitialized(backstage: BackstageLike & DrawerView): void {
    this.m_backstage = backstage;
    this._SetupLayout();
    this.m_layoutView!.AddDrawer(backstage);
    this.BroadcastMessage(ConfigurableUiEvent.BackstageInitialized, [backstage]);
  }
}

/** What a message must name. An item that is created without its names would stay, and take the place of the right one. */
const NEEDED_NAMES = new Map<string | undefined, readonly (keyof ConfigurableMessage)[]>([
  ['initialized', ['classId']],
  ['opened', ['classId', 'id']],
  ['notification', ['notification']],
]);

function findMissingMember(data: ConfigurableMessage | null): string | undefined {
  if (!data?.uniqueId || typeof data.uniqueId !== 'string') return 'uniqueId';
  const needed = NEEDED_NAMES.get(data.message);
  return needed ? needed.find((name) => typeof data[name] !== 'string') : 'message';
}
