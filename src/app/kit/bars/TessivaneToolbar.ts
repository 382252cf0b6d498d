import { MaskedTitleToolbar } from '../../../yarrowui/bars/MaskedTitleToolbar';
import type { ToolbarArguments } from '../../../yarrowui/bars/ToolbarBase';
import { appToolbarLook } from './appToolbarLook';

/** The title bar of the app's full-screen pages and forms, with a large title. */
export class TessivaneToolbar extends MaskedTitleToolbar {
  constructor(...args: ToolbarArguments) {
    super({ ...appToolbarLook, skipsEmptyTexts: true }, ...args);
  }
}
