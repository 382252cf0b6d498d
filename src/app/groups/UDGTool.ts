import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { UiState } from './constants';
import { GroupUtils } from './GroupUtils';
import { presented } from './presented';
import type { ManualCustomGroupOrganizerWidget } from './widgets/ManualCustomGroupOrganizerWidget';

/**
 * Finds the widgets of the groups, and has the commands of a frontstage for editing a manual group. It is the same object
 * as `presented`, so a script that replaces an operation here replaces it for the handles too.
 */
export const UDGTool = Object.assign(presented, {
  ResetUiState(): void {
    for (const key of Object.values(UiState)) PyxClientFx.AbstractUiState.SetValue(key, false);
    UDGTool.UptadeTaskManager();
  },

  UptadeTaskManager(): void {},

  // The commands. Each does nothing while the organizer has no root group.

  /** Leaves the frontstage and deletes the edited group; neither, if there is no stage to return to. */
  HandleDeleteGroup(): void {
    const group = findOrganizer()?.GetRootNavigationItem();
    const previousStage = presented.GetPresentedFrontstage()?.PreviousStage;
    if (!group || !previousStage) return;
    getManager().Frontstage(previousStage.GetFrontstageId())?.Open();
    group.Delete();
  },

  HandleRenameGroup(): void {
    const group = findOrganizer()?.GetRootNavigationItem();
    if (group) GroupUtils.RenameCustomGroup(group);
  },

  HandleOverViewGroup(): void {},

  HandleAddElement(): void {
    findOrganizer()?.AddElement();
  },

  HandleAddSelectedElements(): void {
    const organizer = findOrganizer();
    organizer?.GetListedGroup()?.AddSelectedElements();
    organizer?.Refresh();
  },

  HandleAddVisibleElements(): void {
    findOrganizer()?.GetListedGroup()?.AddVisibleElements();
  },

  HandleReorderUpSelectedElement(): void {
    findOrganizer()?.ReorderSelectedElement(true);
  },

  HandleReorderDownSelectedElement(): void {
    findOrganizer()?.ReorderSelectedElement(false);
  },

  HandleDeleteSelectedElement(): void {
    const organizer = findOrganizer();
    if (!organizer?.GetSelectedGroup()) return;
    organizer.DeleteSelectedElement();
    UDGTool.ResetUiState();
  },

  HandleEnterSelectedElement(): void {
    const organizer = findOrganizer();
    const node = organizer?.GetSelectedItems()[0];
    if (node) organizer.SetTopNavigationItem(node);
  },

  HandleRenameSelectedElement(): void {
    const group = findOrganizer()?.GetSelectedGroup();
    if (group) GroupUtils.RenameCustomGroup(group);
  },
});

function findOrganizer(): ManualCustomGroupOrganizerWidget | null {
  const organizer = presented.GetPresentedOrganizer();
  return organizer?.GetRootNavigationItem() ? organizer : null;
}
