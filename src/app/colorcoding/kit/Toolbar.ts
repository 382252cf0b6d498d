import { CentredTitleToolbar } from '../../../yarrowui/bars/CentredTitleToolbar';
import type { ToolbarArguments } from '../../../yarrowui/bars/ToolbarBase';
import { appToolbarLook } from '../../kit/bars/appToolbarLook';

/** The title bar of the colour coding's widget and dialogs, with a large centred title. */
export class Toolbar extends CentredTitleToolbar {
  constructor(...args: ToolbarArguments) {
    super(appToolbarLook, ...args);
  }
}
