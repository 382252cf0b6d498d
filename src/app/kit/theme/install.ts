/*
 * Puts the kit's theme objects and helpers on the Tessivane namespace once installTheme is called.
 * The spread copies the helper module's exports into a plain object.
 */
import { publish } from '../../../pyxclientfx/core/publishing/namespaces';
import { Tessivane } from '../Tessivane';
import { GridListSelectionType } from './Enums';
import { LayoutScheme } from './LayoutScheme';
import { Theme } from './Theme';
import { UiTheme } from './UiTheme';
import * as UiUtils from './UiUtils';

export function installTheme(): void {
  publish(Tessivane, { UiTheme, Theme, LayoutScheme, Enums: { GridListSelectionType }, UiUtils: { ...UiUtils } });
}
