import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../pyxclientfx/configurableui/stages/FrontstageImpl';
import { LOGE } from '../../pyxclientfx/core/log';
import type { QxId } from '../../pyxclientfx/presentation/keys/QxInstanceKey';
import type { CustomGroup } from './CustomGroup';
import type { CustomGroupWidget } from './widgets/CustomGroupWidget';
import type { ManualCustomGroupOrganizerWidget } from './widgets/ManualCustomGroupOrganizerWidget';

/** Finds the widgets of the groups on the active frontstage. Other scripts use these operations through `UDGTool`. */
export const presented = {
  GetPresentedFrontstage(): FrontstageImpl | null {
    return getManager().Frontstage();
  },

  GetCurrentControlId(controlName: string): string {
    return `${presented.GetPresentedFrontstage()?.GetFrontstageId() ?? ''}_${controlName}`;
  },

  GetCustomGroupWidget(): CustomGroupWidget | null {
    const control = presented.GetPresentedFrontstage()?.GetControl(presented.GetCurrentControlId('CustomGroupWidget'));
    return (control as CustomGroupWidget | undefined) ?? null;
  },

  DisplayCustomGroupWidget(group: CustomGroup): void {
    presented.GetCustomGroupWidget()?.DisplayCustomGroup(group);
  },

  /** Empties the group widget, which closes it. */
  ResetCustomGroupWidget(): void {
    presented.GetCustomGroupWidget()?.DisplayCustomGroup(null);
  },

  /** Returns the organizer of manual groups. Its absence is logged. */
  GetPresentedOrganizer(): ManualCustomGroupOrganizerWidget | null {
    const [control] =
      presented.GetPresentedFrontstage()?.GetControlsWithClassId('ManualCustomGroupOrganizerWidget') ?? [];
    if (!control) LOGE('UDGTool.GetPresentedOrganizerWidget : organizer not found');
    return (control as ManualCustomGroupOrganizerWidget | undefined) ?? null;
  },

  /** The app has no frontstage for editing manual groups, so this never calls back. */
  OpenFrontStage(_frontstageId: string, _onOpened: () => void): void {},
};

/** Returns the group widget if it shows this group. */
export function findWidgetShowing(groupId: QxId): CustomGroupWidget | null {
  const widget = presented.GetCustomGroupWidget();
  return widget?.GetRootGroup()?.GetId() === groupId ? widget : null;
}
