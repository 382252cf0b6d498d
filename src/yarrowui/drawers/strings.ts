/*
 * Holds the handle's tooltips, one for each state of the drawer.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';

export const drawerStrings = new StringTable('YarrowUi', {
  TOOLTIP_OpenDrawer: 'Open the drawer',
  TOOLTIP_CloseDrawer: 'Close the drawer',
});
