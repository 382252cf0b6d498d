/*
 * Lets the user edit a manual group through a breadcrumb view whose nodes are turned into
 * `CustomGroup` handles. The root node is the edited group, the top navigation item is the group
 * being listed, and the selected row is the target of reorder and delete. Row configurators add a
 * menu to subgroups and a remove button to certain elements. The changes themselves are made by
 * the group handles and `GroupUtils`.
 */
import type { IConfigurableCreateInfo } from '../../../pyxclientfx/configurableui/items/IConfigurable';
import type { WidgetOptions } from '../../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import type { TreeNodeItem } from '../../../pyxclientfx/trees/model/TreeNodeItem';
import type { TreeNodeView } from '../../../pyxclientfx/trees/rows/TreeNodeView';
import type { View } from '../../../pyxclientfx/views/View';
import { CustomGroup } from '../CustomGroup';
import { BaseBreadcrumbWidget } from '../components/BaseBreadcrumbWidget';
import { showModal } from '../dialogs/dialogParts';
import { OrderingDialog } from '../dialogs/OrderingDialog';
import { GroupUtils } from '../GroupUtils';
import { whenAnswered } from '../requests';
import { groupStrings } from '../strings';
import { UDGTool } from '../UDGTool';
import { createRowButton, type MenuEntry, showMenuBelow } from './menus';

/** Only the rows of these elements have a remove button. */
const ELEMENT_CLASSES = ['ConstructionAssembly', 'ConstructionPart'];

/** Edits the subgroups and elements of one manual group. It lists nothing until a group is set as its root. */
export class ManualCustomGroupOrganizerWidget extends BaseBreadcrumbWidget {
  constructor(info: IConfigurableCreateInfo, options: WidgetOptions) {
    super('CustomGroupBreadcrumb', info, options);
  }

  /** The edited group. */
  override GetRootNavigationItem(): CustomGroup | null {
    // Null as long as there is no breadcrumb view or it has no root.
    return groupOf(this.GetBreadcrumbView()?.GetRootNode());
  }

  /** The group whose content is listed. */
  GetListedGroup(): CustomGroup | null {
    return groupOf(this.GetTopNavigationItem());
  }

  /**
   * Only the first selected row counts. With an empty selection this is null, and the reorder and
   * delete actions then do nothing.
   */
  GetSelectedGroup(): CustomGroup | null {
    return groupOf(this.GetSelectedItems()[0]);
  }

  /** Asks for the name of a new subgroup of the listed group. */
  readonly AddElement = (): void => {
    // The new subgroup goes into the group being listed, which is the root only until the user
    // navigates deeper.
    const parent = this.GetListedGroup();
    if (!parent) return;
    GroupUtils.CreateCustomGroupWithGroup(parent, CustomGroup.TypeManual, groupStrings.Texts.TOOL_NAME_CreateFolder);
  };

  /**
   * An arrow function in a field, like its neighbours, so it can be handed to a button as a
   * callback without losing `this`.
   */
  readonly ReorderSelectedElement = (up: boolean): void => this.GetSelectedGroup()?.Reorder(up ? 'up' : 'down');

  readonly DeleteSelectedElement = (): void => this.GetSelectedGroup()?.Delete();

  SetupBreadcrumbCallbacks(): void {
    // The breadcrumb view has to exist when this is called, as the assertion does not check for
    // it.
    const view = this.GetBreadcrumbView()!;
    // Configurators are registered by class name, so rows of classes other than these get neither
    // button from here.
    view.RegisterItemViewConfigurator(CustomGroup.ClassName, (_view, row, node) => this._AddMenuButton(row, node));
    for (const className of ELEMENT_CLASSES) {
      view.RegisterItemViewConfigurator(className, (_view, row, node) => this._AddRemoveButton(row, node));
    }
  }

  private _AddMenuButton(row: TreeNodeView, node: TreeNodeItem): void {
    // The menu entries are built at each press, so they use the node's parent as it is at that
    // moment.
    const onPressed = (button: View) => showMenuBelow(button, this._GetSubgroupMenu(node));
    const button = createRowButton(row, 'drawer_8x32.png', groupStrings.Texts.FSTAB_LABEL_MoreActions, onPressed);
    this.SetContextMenuButtoon(button, row);
  }

  private _AddRemoveButton(row: TreeNodeView, node: TreeNodeItem): void {
    // The element is taken out of the group directly above its row, which need not be the edited
    // root group. A row without a parent node is left alone.
    const remove = () => groupOf(node.GetParentNode())?.DeleteElements([this.ItemFromNode(node).id]);
    this.SetContextMenuButtoon(
      createRowButton(row, 'cancel_24.png', groupStrings.Texts.FSTAB_LABEL_Delete, remove),
      row,
    );
  }

  private _GetSubgroupMenu(node: TreeNodeItem): MenuEntry[] {
    const texts = groupStrings.Texts;
    // One handle serves all entries of the menu, so each action targets the row whose button was
    // pressed, whatever is selected.
    const group = GroupUtils.CustomGroupFromNode(node);
    const remove = () => {
      group.Delete();
      UDGTool.ResetUiState();
    };
    // `MakeCopy` is handed over as a bare function here, as `SetCustomGroupListOrder` is below.
    // Both must therefore work without being called on their group.
    return [
      { title: texts.MENU_Rename, pick: () => GroupUtils.RenameCustomGroup(group) },
      { title: texts.MENU_Ordering, pick: () => this._OrderAmongSiblings(group, groupOf(node.GetParentNode())) },
      { title: texts.MENU_Copy, pick: group.MakeCopy },
      { title: texts.MENU_Delete, pick: remove },
    ];
  }

  private _OrderAmongSiblings(group: CustomGroup, parent: CustomGroup | null): void {
    if (!parent) return;
    // The guard ties the reply to the widget's lifetime, so no dialog opens for a widget that has
    // been destroyed in the meantime.
    whenAnswered(this.Lifetime.Guard(parent.GetChildCustomGroupsInfo()), (siblings) => {
      // The request accepts the id of any group in the list, so the handle of the chosen group is
      // enough to save the order of all its siblings.
      const dialog = new OrderingDialog(group.SetCustomGroupListOrder);
      dialog.SetValues(siblings);
      showModal(dialog);
      // Preselects the group whose menu was used: with the siblings A, B and C and the group B,
      // the index is 1. It is -1 if the group is no longer among them, and then nothing is
      // selected.
      const index = siblings.findIndex(({ id }) => id === group.GetId());
      if (index >= 0) dialog.selectIndex(index);
    });
  }
}

/**
 * Accepts undefined as well as null, so callers can pass the result of an optional chain or the
 * first item of an empty selection directly.
 */
function groupOf(node: TreeNodeItem | null | undefined): CustomGroup | null {
  return node ? GroupUtils.CustomGroupFromNode(node) : null;
}
