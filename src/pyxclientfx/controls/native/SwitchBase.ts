/*
 * Passes the native switch's reports on to the parent view. It keeps no state: `_OnChecked` and
 * `_OnUnchecked` call the methods of the same name on the parent, which records the state and runs
 * the hooks.
 */
import type { ViewContext } from '../../core/contexts/ViewContext';
import { Control } from '../../views/Control';
import type { View } from '../../views/View';
import type { SwitchControl } from './SwitchControl';

/** The desktop host's native switch. It is a child of a switch control and reports to it. */
export class SwitchBase extends Control {
  static override readonly ViewType: number = 16;
  static override readonly PlatformViewClass: string =
    'PyxClientFxNet.VantrelG0601.PyxClientFx.Net.Controls.PortableUi.PortableUiSwitch';
  static override readonly PlatformViewProxyClass: string =
    'PyxClientFxNet.VantrelG0601.PyxClientFx.Net.Controls.PortableUi.PortableUiSwitch+PortableUiSwitchViewProxy';

  constructor(
    viewType: number | null = SwitchBase.ViewType,
    platformTarget: View | null = null,
    platformViewClass = SwitchBase.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }

  /**
   * The cast is not checked at run time, so the parent must be a `SwitchControl`. Without a parent
   * the report is dropped.
   */
  _OnChecked(): void {
    (this.m_parent as SwitchControl | null)?._OnChecked();
  }

  _OnUnchecked(): void {
    (this.m_parent as SwitchControl | null)?._OnUnchecked();
  }
}
