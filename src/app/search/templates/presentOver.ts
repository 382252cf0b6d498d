import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { keepInsideParent } from '../../../pyxclientfx/views/helpers/keepInsideParent';
import type { View } from '../../../pyxclientfx/views/View';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { TessivaneUi } from '../../shell/TessivaneUi';

/** Presents a dialog modally over another one, and keeps it in a slot of the hub for as long as it exists. */
export function presentOver(
  below: View | null,
  dialog: View,
  slot: 'TemplateSearchDialog' | 'AddTemplateDialog',
): void {
  TessivaneUi[slot] = dialog;
  dialog.Lifetime.Add(() => {
    if (TessivaneUi[slot] === dialog) TessivaneUi[slot] = null;
  });
  keepInsideParent(dialog);
  dialog.PresentCascaded(below instanceof ContainerView ? below : null, DeviceIsPhone() ? 0 : null, true);
}
