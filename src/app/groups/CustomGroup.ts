/*
 * Turns operations on one group into messages to the host that carry the group's id, and hands
 * back the replies as promises where a caller may need them. Editing is the longer path: the type
 * is asked for first, then a generated group gets a dialog and another type a frontstage. For the
 * frontstage, two listeners take turns: the first waits for the manual stage to close, the second
 * for the model stage to open, and then the group is shown again.
 */
import { ConfigurableUiEvent } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../pyxclientfx/configurableui/stages/FrontstageImpl';
import type { Promise } from '../../pyxclientfx/core/Promise';
import type { QxId } from '../../pyxclientfx/presentation/keys/QxInstanceKey';
import { MODEL_STAGE } from '../kit/stageIds';
import { CustomGroupFolder } from './CustomGroupFolder';
import { GroupTypes } from './constants';
import { CustomGeneratedGroupDialog } from './dialogs/CustomGeneratedGroupDialog';
import { showModal } from './dialogs/dialogParts';
import type {
  ChildGroup,
  GroupInfo,
  GroupingProperty,
  GroupType,
  InstancePaths,
  ParentClassName,
  ReorderDirection,
} from './messages';
import { findWidgetShowing, presented } from './presented';
import { Messages, whenAnswered } from './requests';

/**
 * A handle on one of the host's groups. It caches nothing, and its operations can be passed as callbacks. The host updates
 * the trees that show a changed group.
 */
export class CustomGroup {
  /**
   * Sent as the parent's class name when a group is created inside another group.
   */
  static readonly ClassName = 'CustomGroup';
  static readonly TypeManual = GroupTypes.Manual;
  static readonly TypeGenerated = GroupTypes.Generated;

  /**
   * These wrappers look the handler up when the event comes, because the handler fields further
   * down are not yet assigned when this line runs. Keeping the wrapper in a field also gives
   * registering and unregistering the same function.
   */
  private readonly m_frontstageClosed = (stage: FrontstageImpl): boolean => this.HandleManualFrontstageClosed(stage);
  private readonly m_frontstageOpen = (stage: FrontstageImpl): boolean => this.HandleMainFrontstageOpened(stage);

  constructor(private readonly m_instanceId: QxId) {}

  static CreateWithFolder(type: GroupType, name: string, parent: CustomGroupFolder): Promise<CustomGroup> {
    return create(type, name, parent.GetId(), CustomGroupFolder.ClassName);
  }

  static CreateWithGroup(type: GroupType, name: string, parent: CustomGroup): Promise<CustomGroup> {
    return create(type, name, parent.GetId(), CustomGroup.ClassName);
  }

  /** Resolves with every property that a generated group can use. */
  static GetAllProperties(): Promise<GroupingProperty[]> {
    return Messages.Send(Messages.UDG_QUERY_GetAllProperties).Then(({ properties }) => properties);
  }

  /**
   * The id goes out as text here, unlike in the queries on this handle's own id. The result may be
   * null, so callers have to check it.
   */
  static FindAllInstancesOfNode(id: QxId, className: string): Promise<InstancePaths | null> {
    return Messages.Send(Messages.UDG_QUERY_FindAllInstancesOfNode, { id: String(id), className });
  }

  // Queries

  GetId = (): QxId => this.m_instanceId;

  GetInfo = (): Promise<GroupInfo> => Messages.Send(Messages.UDG_QUERY_GetCustomGroupInfo, { id: this.m_instanceId });

  /**
   * Takes the label out of the full info, asked for anew at each call, so a rename made elsewhere
   * is seen.
   */
  GetName = (): Promise<string> => this.GetInfo().Then(({ label }) => label);

  GetChildCustomGroupsInfo = (): Promise<ChildGroup[]> =>
    Messages.Send(Messages.UDG_QUERY_GetChildCustomGroupsInfo, { id: this.m_instanceId });

  GetType = (): Promise<string> =>
    Messages.Send(Messages.UDG_QUERY_GetGroupType, { id: this.m_instanceId }).Then(({ type }) => type);

  GetProperties = (): Promise<GroupingProperty[]> =>
    Messages.Send(Messages.UDG_QUERY_GetGroupProperties, { id: this.m_instanceId }).Then((reply) => reply.properties);

  CheckGroupExist = (): Promise<boolean> =>
    Messages.Send(Messages.UDG_QUERY_CheckGroupExist, { id: this.m_instanceId }).Then(({ exist }) => exist);

  // Changes

  Rename = (label: string): Promise<unknown> =>
    Messages.Send(Messages.UDG_QUERY_RenameCustomGroup, { id: this.m_instanceId, label });

  /** Shows the group once the host has stored its properties. */
  SetProperties = (properties: GroupingProperty[]): Promise<unknown> => {
    // The caller gets the host's reply itself. Chaining on it waits for the properties to be
    // stored, not for the widget to be shown.
    const reply = Messages.Send(Messages.UDG_QUERY_SetGroupProperties, { id: this.m_instanceId, properties });
    whenAnswered(reply, () => presented.DisplayCustomGroupWidget(this));
    return reply;
  };

  /**
   * Leaves the widgets alone; GroupUtils.DeleteCustomGroup clears the one showing the group before
   * it calls this.
   */
  Delete = (): void => {
    Messages.Send(Messages.UDG_QUERY_DeleteCustomGroup, { id: this.m_instanceId });
  };

  MakeCopy = (): void => {
    Messages.Send(Messages.UDG_QUERY_MakeCustomGroupCopy, { id: this.m_instanceId });
  };

  AddSelectedElements = (): void => {
    const reply = Messages.Send(Messages.UDG_QUERY_AddSelectedElements, { id: this.m_instanceId });
    // The organizer is looked up when the reply arrives, so the one presented at that moment is
    // refreshed. Without one, nothing more happens.
    whenAnswered(reply, () => presented.GetPresentedOrganizer()?.Refresh());
  };

  AddVisibleElements = (): void => {
    Messages.Send(Messages.UDG_QUERY_AddVisibleElements, { id: this.m_instanceId });
  };

  DeleteElements = (elements: QxId[]): void => {
    Messages.Send(Messages.UDG_QUERY_DeleteElements, { id: this.m_instanceId, elements });
  };

  Reorder = (direction: ReorderDirection): void => {
    Messages.Send(Messages.UDG_QUERY_ReorderCustomGroup, { id: this.m_instanceId, direction });
  };

  /** Orders this group and its siblings. */
  SetCustomGroupListOrder = (elements: ChildGroup[]): void => {
    Messages.Send(Messages.UDG_QUERY_SetCustomGroupListOrder, { id: this.m_instanceId, elements });
  };

  /** Opens the dialog of a generated group. A manual one needs a script that replaces `UDGTool.OpenFrontStage`. */
  Edit = (): void => {
    // The type is not kept in the handle, so nothing opens before the host has answered.
    whenAnswered(this.GetType(), (type) => {
      if (type === GroupTypes.Generated) this._EditGenerated();
      else presented.OpenFrontStage(type, () => this._OnManualFrontstageOpened());
    });
  };

  /** Like `HandleMainFrontstageOpened`, it ends the broadcast of every stage while it is registered. */
  private HandleManualFrontstageClosed = (stage: FrontstageImpl): boolean => {
    // The closing of another stage changes nothing, and the listener goes on waiting for the
    // manual one.
    if (stage.GetFrontstageId() !== GroupTypes.Manual) return true;
    getManager().RegisterMessageListener(ConfigurableUiEvent.FrontstageOpened, this.m_frontstageOpen);
    getManager().UnregisterMessageListener(ConfigurableUiEvent.FrontstageClosing, this.m_frontstageClosed);
    return true;
  };

  /** Back at the model, shows the edited group, or closes its widget if the group was deleted. */
  private HandleMainFrontstageOpened = (stage: FrontstageImpl): boolean => {
    // Stages opened in between are passed over, so the group is shown only when the model stage is
    // back.
    if (stage.GetFrontstageId() !== MODEL_STAGE) return true;
    // The group may have been deleted while its stage was open, so the host is asked before the
    // handle is shown again.
    whenAnswered(this.CheckGroupExist(), (exists) => {
      if (exists) presented.DisplayCustomGroupWidget(this);
      else findWidgetShowing(this.m_instanceId)?.DisplayCustomGroup(null);
    });
    // Runs without waiting for the answer above, so opening the model stage once more does not
    // repeat the check.
    getManager().UnregisterMessageListener(ConfigurableUiEvent.FrontstageOpened, this.m_frontstageOpen);
    return true;
  };

  private _OnManualFrontstageOpened(): void {
    // The organizer gets this very handle as its root, and the closing listener starts the way
    // back to the model.
    presented.GetPresentedOrganizer()?.SetRootNavigationItem(this);
    getManager().RegisterMessageListener(ConfigurableUiEvent.FrontstageClosing, this.m_frontstageClosed);
  }

  private _EditGenerated(): void {
    // Both operations can be passed bare: as arrow fields they keep this group as their `this`.
    const dialog = new CustomGeneratedGroupDialog(this.SetProperties, this.Rename);
    const { Lifetime } = dialog;
    // The three queries start before the dialog is shown, and each fills its own part of it, so
    // their replies may come in any order. Each reply passes through the guard of the dialog's
    // lifetime.
    whenAnswered(Lifetime.Guard(this.GetName()), (name) => dialog.SetName(name));
    whenAnswered(Lifetime.Guard(this.GetProperties()), (properties) => dialog.SetProperties(properties));
    whenAnswered(Lifetime.Guard(CustomGroup.GetAllProperties()), (properties) => dialog.SetAllProperties(properties));
    showModal(dialog);
  }
}

/**
 * The id and the class name describe the parent, a folder or a group. The new group's own id is
 * known only from the reply, from which the handle is built.
 */
function create(type: GroupType, label: string, id: QxId, className: ParentClassName): Promise<CustomGroup> {
  const reply = Messages.Send(Messages.UDG_QUERY_CreateCustomGroup, { id, label, type, className });
  return reply.Then((created) => new CustomGroup(created.id));
}
