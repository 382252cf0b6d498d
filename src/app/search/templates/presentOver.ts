import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import type { Dialog } from '../../kit/dialogs/Dialog';
import { followScreenSize } from '../../kit/followScreenSize';
import { keepInSlot } from '../../shell/keepInSlot';

/**
 * Presents a dialog modally over another one, and keeps it in a slot of the hub for as long as it exists.
 * `fitContent` resizes its content when the device is turned.
 */
export function presentOver(
  below: View | null,
  dialog: Dialog,
  slot: 'TemplateSearchDialog' | 'AddTemplateDialog',
  fitContent: () => void,
): void {
  keepInSlot(slot, dialog);
  followScreenSize(dialog, () => {
    fitContent();
    dialog.FitToContent();
  });
  dialog.PresentCascaded(below instanceof ContainerView ? below : null, DeviceIsPhone() ? 0 : null, true);
}
