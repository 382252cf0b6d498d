/*
 * Puts dialogs in front of the operations of the group and folder handles, and brings the widgets
 * up to date around them. A typical path asks for a name or a type, calls the handle with what was
 * entered, and reacts once the host has answered. Tree nodes enter through the two conversions,
 * which make a fresh handle from the id of the node's item.
 */
import type { Promise } from '../../pyxclientfx/core/Promise';
import type { TreeNodeItem } from '../../pyxclientfx/trees/model/TreeNodeItem';
import { CustomGroup } from './CustomGroup';
import { CustomGroupFolder } from './CustomGroupFolder';
import { ItemFromNode } from './components/nodeItems';
import { CustomGroupCreationDialog } from './dialogs/CustomGroupCreationDialog';
import { showModal } from './dialogs/dialogParts';
import { TextFieldDialog } from './dialogs/TextFieldDialog';
import type { GroupType } from './messages';
import { findWidgetShowing, presented } from './presented';
import { whenAnswered } from './requests';
import { groupStrings } from './strings';

/** The operations on groups and folders that ask the user first, or that concern the widgets. */
export const GroupUtils = {
  ItemFromNode,

  CustomGroupFromNode(node: TreeNodeItem): CustomGroup {
    return new CustomGroup(ItemFromNode(node).id);
  },

  CustomGroupFolderFromNode(node: TreeNodeItem): CustomGroupFolder {
    return new CustomGroupFolder(ItemFromNode(node).id);
  },

  CreateCustomGroupWithFolder(parent: CustomGroupFolder): void {
    createAndEdit((type, name) => CustomGroup.CreateWithFolder(type, name, parent));
  },

  /** With a type, it asks only for the name, and opens no editor afterwards. */
  CreateCustomGroupWithGroup(parent: CustomGroup, type?: GroupType | null, title?: string | null): void {
    const create = (chosenType: GroupType, name: string) => CustomGroup.CreateWithGroup(chosenType, name, parent);
    // A given type skips the creation dialog. An empty title counts as none, like null, and gives
    // way to the label for adding a group.
    if (!type) createAndEdit(create);
    else
      askForName(title || groupStrings.Texts.FSTAB_LABEL_AddGroup, (name) =>
        whenAnswered(create(type, name), () => {}),
      );
  },

  CreateCustomGroupFolder(parent: CustomGroupFolder): void {
    const create = (name: string) => whenAnswered(CustomGroupFolder.Create(name, parent), () => {});
    askForName(groupStrings.Texts.FSTAB_LABEL_AddFolder, create);
  },

  RenameCustomGroup(group: CustomGroup): void {
    const rename = (name: string) =>
      whenAnswered(group.Rename(name), () => {
        presented.GetPresentedOrganizer()?.SetRootTitleText(name);
        findWidgetShowing(group.GetId())?.Refresh();
      });
    // The present label is fetched first so that the dialog can start with it; the dialog does not
    // open before that reply.
    whenAnswered(group.GetInfo(), ({ label }) => askForName(groupStrings.Texts.TOOL_NAME_RenameGroup, rename, label));
  },

  RenameCustomGroupFolder(folder: CustomGroupFolder): void {
    const title = groupStrings.Texts.FSTAB_LABEL_RenameFolder;
    // The folder's rename is itself the callback, which works because it is an arrow field bound
    // to its handle.
    whenAnswered(folder.GetInfo(), ({ label }) => askForName(title, folder.Rename, label));
  },

  DeleteCustomGroup(group: CustomGroup): void {
    // The widget lets go of the group before the deletion is sent, so it does not go on showing a
    // group that is about to vanish.
    findWidgetShowing(group.GetId())?.DisplayCustomGroup(null);
    group.Delete();
  },
};

function askForName(title: string, onEntered: (name: string) => void, currentName?: string): void {
  showModal(new TextFieldDialog(title, `${groupStrings.Texts.Text_Name}: `, onEntered, currentName));
}

/**
 * The parent is already bound into the passed function, so one dialog serves folders and groups
 * alike. Editing has to wait for the reply, because the new group's handle is made from it.
 */
function createAndEdit(create: (type: GroupType, name: string) => Promise<CustomGroup>): void {
  showModal(new CustomGroupCreationDialog((type, name) => whenAnswered(create(type, name), (group) => group.Edit())));
}
