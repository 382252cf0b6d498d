import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import { CentredTitleToolbar } from '../../../yarrowui/bars/CentredTitleToolbar';
import type { ToolbarArguments, ToolbarLook } from '../../../yarrowui/bars/ToolbarBase';
import { appToolbarLook } from './appToolbarLook';

const look: ToolbarLook = {
  ...appToolbarLook,
  styleTitle: (title) => title.SetStyle(PlatformTextStyles.Current.Title),
};

/** The title bar of the app's panes and widgets, with a title in the platform's title style. */
export class Toolbar extends CentredTitleToolbar {
  constructor(...args: ToolbarArguments) {
    super(look, ...args);
  }
}
