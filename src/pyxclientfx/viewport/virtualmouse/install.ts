/*
 * Publishes the control and `ItemField` under `ui`, and gives the viewport slot the class itself,
 * not an instance.
 */
import { publish, ui } from '../../core/publishing/namespaces';
import { virtualMouseSlot } from '../virtualMouseSlot';
import { ItemField } from './enums';
import { VirtualMouseControl } from './VirtualMouseControl';

export function installVirtualMouse(): void {
  publish(ui, { ItemField, VirtualMouseControl });
  virtualMouseSlot.registry = VirtualMouseControl;
}
