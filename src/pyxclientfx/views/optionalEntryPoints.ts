import { findView } from '../core/shared';
import { MouseEvent } from './events/MouseEvent';
import { hasUnsavedInput } from './helpers/unsavedInput';
import type { ViewDescription } from './ViewDescription';

/**
 * Entry points for hosts with a mouse, a screen reader or a window that the user can close. The scripts work without any
 * call to them.
 */
export const optionalEntryPoints = {
  __describePyxClientFxJsView(viewId: number): ViewDescription | undefined {
    return findView(viewId)?._Describe();
  },

  /** Whether the host should ask the user before it closes the app. */
  __hasPyxClientFxJsUnsavedInput(): boolean {
    return hasUnsavedInput();
  },

  /** The secondary mouse button went down or up at a point within the view. */
  __onPyxClientFxJsSecondaryButton(viewId: number, isDown: boolean, x: number, y: number): void {
    const hook = isDown ? 'OnSecondaryMouseButtonDownWpf' : 'OnSecondaryMouseButtonUpWpf';
    findView(viewId)?.[hook](x, y, MouseEvent.Button.Right);
  },
};
