/*
 * Keeps the controls of a tool settings panel in step with the values that the host holds for a
 * tool. Loading subscribes to the host's messages and then queries the initial values; the reply
 * and later sync messages take the same path, pick lists first and instance values second. Each
 * value reaches its control through the instance and property name that the control is bound to,
 * and values without a bound control are dropped. The two name lists decide both what is asked for
 * and what is accepted from a reply, so they must be filled before loading. Once the tool is
 * marked as exiting, further messages are ignored.
 */
import type { Message } from '../core/bridge/Message';
import { type MessageType, untypedMessageType } from '../core/bridge/messageTypes';
import { LOGE, LOGW } from '../core/log';
import { setShown } from '../views/helpers/setShown';
import { ViewGroup } from '../views/ViewGroup';
import type {
  EnableStateChanges,
  PickListDescriptor,
  PickListEntry,
  PickListReply,
  ToolSettingsValues,
  VisibilityChanges,
} from './messages';
import { findBoundControl, flattenInstance, getBinding, type PropertyControl } from './propertyBinding';

/**
 * The base of view groups that edit the settings of a host tool. A subclass's `OnLoad` names its instances and pick
 * lists, adds bound controls as direct children of the container, and calls this `OnLoad` last.
 */
export class BaseUiDataViewGroup extends ViewGroup {
  static readonly QueryInitialValues = 'PyxClientFxTools.Messages.QueryInitialValues';
  public static readonly MESSAGE_OnValueChange = 'PyxClientFxTools.Messages.OnValueChange';
  private static readonly MESSAGE_SyncValues = 'PyxClientFxTools.Messages.SyncValues';
  private static readonly MESSAGE_EnableStateChanged = 'PyxClientFxTools.Messages.EnableStateChanged';
  private static readonly MESSAGE_VisibilityChanged = 'PyxClientFxTools.Messages.VisibilityChanged';
  private static readonly MESSAGE_ToolExiting = 'PyxClientFxTools.Messages.ToolExiting';

  /**
   * Also the order in which instances are applied. A name added twice is applied twice.
   */
  protected readonly m_instanceNames: string[] = [];
  /**
   * Full names, "instance.property", as the controls' bindings spell them when joined.
   */
  protected readonly m_pickListPropertyNames: string[] = [];
  /** A subclass that wants the visibility or tool-exiting messages registers this for them too. */
  protected m_messageHandler: ((message: Message<MessageType>) => void) | null = null;
  private m_syncingValues = false;
  /**
   * While true, `HandleMessages` drops every message, so only `SetToolExiting(false)` can make the
   * group listen again.
   */
  private m_toolExiting = false;

  /** The tool's id is written "namespace:name". */
  constructor(private readonly m_toolId: string) {
    super();
  }

  GetToolId(): string {
    return this.m_toolId;
  }

  /** Returns false for an empty name. */
  AddInstanceName(name?: string | null): boolean {
    if (name) this.m_instanceNames.push(name);
    return !!name;
  }

  /** Returns false for an empty name. */
  AddPickListPropertyName(fullPropertyName?: string | null): boolean {
    if (fullPropertyName) this.m_pickListPropertyNames.push(fullPropertyName);
    return !!fullPropertyName;
  }

  public IsToolExiting(): boolean {
    return this.m_toolExiting;
  }
  public SetToolExiting(isExiting: boolean): void {
    this.m_toolExiting = isExiting;
  }

  /** A flag for subclasses; this class neither sets nor reads it. */
  public IsSyncingValues(): boolean {
    return this.m_syncingValues;
  }
  public SetSyncingValues(syncingValues: boolean): void {
    this.m_syncingValues = syncingValues;
  }

  override OnLoad(_params?: unknown): void {
    // Takes the whole message rather than its data, since one handler serves several types and has
    // to ask which one came.
    const handler = (message: Message<MessageType>) => this.HandleMessages(message);
    this.m_messageHandler = handler;
    this.Lifetime.OnWholeMessage(BaseUiDataViewGroup.MESSAGE_SyncValues, handler);
    this.Lifetime.OnWholeMessage(BaseUiDataViewGroup.MESSAGE_EnableStateChanged, handler);
    // Comes after the subscriptions, so that a change sent while the query is under way is not
    // missed.
    this.LoadInitialValues();
  }

  GetViewForProperty(instanceName: string, propertyName: string): PropertyControl | null {
    return findBoundControl(this.GetContainerView().GetViews(), instanceName, propertyName);
  }

  /**
   * Joins the two parts of each binding instead of splitting the argument, so a dot inside either
   * part does no harm: instance 'a.b' with property 'c' matches 'a.b.c'. The first match wins.
   */
  public GetViewForFullPropertyName(fullPropertyName: string): PropertyControl | null {
    const views = this.GetContainerView().GetViews();
    const control = views.find((view) => {
      const binding = getBinding(view);
      return binding && `${binding.instanceName}.${binding.propertyName}` === fullPropertyName;
    });
    return control ?? null;
  }

  private PopulateDropDown(entries: PickListEntry[], control: PropertyControl): void {
    updateSafely(control, () => control.LoadPickListValues?.(entries));
  }

  SetActivePickListIndex(index: number, control: PropertyControl): void {
    updateSafely(control, () => control.SetActivePickListIndex?.(index));
  }

  /**
   * A descriptor either carries its list, which is applied at once, or names a message that
   * fetches it. If it has both, the list is used and nothing is sent.
   */
  private SyncPickListValues(pickLists: Record<string, PickListDescriptor>[]): void {
    for (const element of pickLists) {
      for (const [name, { list, msg }] of membersOf(element, this.m_pickListPropertyNames)) {
        // The name comes after the spread, so the record's key decides which control is filled,
        // whatever the list itself says.
        if (list) this._ApplyPickList({ ...list, entries: list.entries ?? undefined, propertyName: name });
        else if (msg && this.GetViewForFullPropertyName(name)) this._RequestPickList(msg.msgId, name);
      }
    }
  }

  public SetInternalControlValuesFromInstance(instanceObject: unknown, instanceName: string, prefix = ''): void {
    // The instance is turned into pairs of property name and value, and each pair looks up its own
    // control; pairs that no control is bound to are skipped.
    for (const [propertyName, value] of flattenInstance(instanceObject, prefix)) {
      const control = this.GetViewForProperty(instanceName, propertyName);
      if (control) updateSafely(control, () => control.SetInternalValue?.(value));
    }
  }

  /**
   * When two elements hold the same instance, the later one is applied last and its values stay.
   */
  public SetInternalControlValues(instances: Record<string, unknown>[]): void {
    for (const element of instances) {
      for (const [name, instance] of membersOf(element, this.m_instanceNames)) {
        this.SetInternalControlValuesFromInstance(instance, name, '');
      }
    }
  }

  /**
   * If the query fails, the controls keep what they show and only a warning is logged.
   */
  public LoadInitialValues(): void {
    this.Lifetime.Send(BaseUiDataViewGroup.QueryInitialValues, {
      instanceNames: this.m_instanceNames,
      pickListPropertyNames: this.m_pickListPropertyNames,
    }).Then(
      (values) => this._ApplyValues(values),
      () => LOGW(`The settings of the tool '${this.m_toolId}' could not be read`),
    );
  }

  private ProcessEnableStateChangedMsg(data: EnableStateChanges | null): void {
    // The data is keyed by instance, so one message changes at most one property of each: { tool:
    // { propertyName: 'width', enabled: false } } disables the control bound to 'width' of 'tool'.
    for (const [name, { propertyName, enabled }] of membersOf(data, this.m_instanceNames)) {
      this.GetViewForProperty(name, propertyName)?.SetEnableState?.(enabled);
    }
  }

  /** A label beside the control stays as it is. */
  private ProcessVisibilityChangedMsg(data: VisibilityChanges | null): void {
    for (const [name, { propertyName, visible }] of membersOf(data, this.m_instanceNames)) {
      const control = this.GetViewForProperty(name, propertyName);
      setShown(control, visible);
    }
  }

  public ProcessSyncValuesMsg(data: ToolSettingsValues | null): void {
    this._ApplyValues(data);
  }

  HandleMessages(message: Message<MessageType>): void {
    // Because of this return, the assignment below can set the flag but never clear it: an exit
    // message for another tool arrives only while it is still false.
    if (this.m_toolExiting) return;
    if (message.IsOfType(BaseUiDataViewGroup.MESSAGE_ToolExiting)) {
      // Compares ids because the message may concern another tool; a message without an id leaves
      // the group active.
      this.m_toolExiting = message.GetData()?.ToolExit?.toolId === this.m_toolId;
    } else if (message.IsOfType(BaseUiDataViewGroup.MESSAGE_EnableStateChanged)) {
      this.ProcessEnableStateChangedMsg(message.GetData());
    } else if (message.IsOfType(BaseUiDataViewGroup.MESSAGE_VisibilityChanged)) {
      this.ProcessVisibilityChangedMsg(message.GetData());
    } else if (message.IsOfType(BaseUiDataViewGroup.MESSAGE_SyncValues)) {
      this.ProcessSyncValuesMsg(message.GetData());
    }
  }

  /** Pick lists come first, so that a picker can look its value up among its choices. */
  private _ApplyValues(values: ToolSettingsValues | null): void {
    // Null data or a missing part leaves the controls concerned untouched. Only lists sent inline
    // are in place before the values below; a list fetched by its own message arrives later, and
    // may bring its own selected index.
    if (Array.isArray(values?.pickLists)) this.SyncPickListValues(values.pickLists);
    if (Array.isArray(values?.instances)) this.SetInternalControlValues(values.instances);
  }

  private _RequestPickList(messageType: string, propertyName: string): void {
    // The message name comes from the host's data, so the reply has no known type. An empty reply
    // becomes {}, which matches no control and changes nothing.
    this.Lifetime.Send(untypedMessageType(messageType), { propertyName }).Then(
      (reply) => this._ApplyPickList((reply ?? {}) as PickListReply),
      () => LOGW(`The choices of '${propertyName}' could not be read`),
    );
  }

  private _ApplyPickList({ propertyName, entries, selectedIndex }: PickListReply): void {
    const control = this.GetViewForFullPropertyName(propertyName);
    // Missing entries keep the present choices, while an empty array is passed on to the control.
    if (!control || !entries) return;
    this.PopulateDropDown(entries, control);
    // The index refers to the entries just loaded, so it must follow them. Compared with
    // undefined, because 0 is a valid choice.
    if (selectedIndex !== undefined) this.SetActivePickListIndex(selectedIndex, control);
  }
}

/** The members of a record that have one of the names, in the order of the names. */
function membersOf<Value>(record: Record<string, Value> | null, names: string[]): [string, Value][] {
  if (!record) return [];
  // `Object.hasOwn` keeps a name such as 'toString' from finding an inherited member, and empty
  // values are dropped so that callers can destructure the rest. Names ['a', 'b'] on { b: x, a:
  // null, d: y } give [['b', x]].
  return names.filter((name) => Object.hasOwn(record, name) && record[name]).map((name) => [name, record[name]]);
}

/** One control that fails must not keep the others from their values. */
function updateSafely(control: PropertyControl, update: () => void): void {
  // Catches only what `update` throws while it runs; the caller's loop then goes on with the next
  // control.
  try {
    update();
  } catch (error) {
    LOGE(`The control of '${getBinding(control)?.propertyName}' could not be updated: ${error}`);
  }
}
