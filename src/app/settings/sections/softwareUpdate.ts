/*
 * Adds a button that has the host's own update class start its check. Where the host offers no
 * such interface, the optional calls make a press do nothing.
 */
import { PlatformInterface } from '../../../pyxclientfx/core/platform/PlatformInterface';
import type { SettingsColumn } from '../../kit/settings/SettingsColumn';
import { SettingsUi } from '../strings';

/** For the Windows desktop host, which does the checking itself. */
export function addSoftwareUpdateSection(column: SettingsColumn): void {
  column.AddButton(SettingsUi.Texts.TITLE_SettingsCheckForUpdateButton, () => {
    const productUpdate = PlatformInterface.GetWpfInterface()?.GetClass('Tessivane.Tessivane.ProductUpdate');
    productUpdate?.GetStaticFunction('CreateProductUpdate', '').Call();
  });
}
