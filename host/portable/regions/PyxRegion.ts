/*
 * Wraps the native 3D view and gives the scripts one object for driving it, made of generated view
 * commands and a few handwritten methods.
 */
import type { PyxViewId, ViewCommand } from '../../../src/pyxclientfx/viewport/viewportMethods';
import { viewCommands } from '../../engine/view/viewCommands';
import { PortableUiPyxView } from '../../views/PortableUiPyxView';
import type { RegionHost } from '../RegionHost';
import { NativeRegion } from './NativeRegion';

/** A 3D viewport. */
export class PyxRegion extends NativeRegion<PortableUiPyxView> {
  constructor(owner: RegionHost) {
    super(owner, PortableUiPyxView);
  }

  /** The engine's side of the viewport. This host offers the view commands too, under the scripts' names. */
  GetViewportHost() {
    const { native } = this;
    // Each name in `viewCommands` needs a native method with `View_` before it. The options travel
    // as JSON text, and a call with null or without options sends `{}`.
    const commands = Object.keys(viewCommands).map((name) => [
      name,
      (options?: object | null) => native[`View_${name as ViewCommand}`](JSON.stringify(options ?? {})),
    ]);
    // The generated commands are spread first, so a method written out below wins over a command
    // of the same name.
    return {
      ...Object.fromEntries(commands),
      GetViewportHandle: () => native.View_GetViewportHandle(),
      OpenView: (viewId: PyxViewId) => native.View_OpenView(viewId),
      CloseView: () => native.View_CloseView(),
      AlignWithGyroscope: (persist: boolean, mode: number, resets: boolean) =>
        native.View_AlignWithGyroscope(persist, mode, resets),
      CancelAlignWithGyroscope: () => native.View_CancelAlignWithGyroscope(),
    };
  }
}
