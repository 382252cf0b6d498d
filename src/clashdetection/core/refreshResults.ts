import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import type { InstanceId } from './messages';

/** The jobs widget fills this slot. It returns the reports of the chosen jobs, or null for all results. */
export const jobChoice: { getReportIds?: () => (InstanceId | null)[] | null } = {};

/** Has the results pane read its results again. It keeps to the chosen jobs. */
export function refreshResults(): void {
  sendToUiThread('ClashDetection.Message.RefreshDataAndReloadTable', jobChoice.getReportIds?.() ?? null);
}
