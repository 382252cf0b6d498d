/*
 * Ties a native view to an engine viewport that is created and destroyed along with it. Pointers,
 * hovering and wheel turns reach the engine at once, whereas opening, closing and the view
 * commands wait on the host's clock and are dropped if the native view is destroyed by then.
 * Commands bring their options as JSON and act on `viewport.view`, so one that runs while no view
 * is open has no effect.
 */
import type { NativeViewOf } from '../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { PyxViewId, ViewCommand, ViewportMethods } from '../../src/pyxclientfx/viewport/viewportMethods';
import { zoomByWheel } from '../engine/tools/navigation';
import type { ViewportPointer } from '../engine/tools/ViewportPointers';
import { Gyroscope } from '../engine/view/Gyroscope';
import type { Viewport } from '../engine/view/Viewport';
import { viewCommands } from '../engine/view/viewCommands';
import type { Pointer } from '../input/Input';
import { findClearArea } from './findClearArea';
import { isShown } from './isShown';
import { NativeView, type PointerMoment } from './NativeView';

/** A 3D viewport. It passes the scripts' commands and the user's pointers on to the engine. */
export class PortableUiPyxView extends NativeView implements NativeViewOf<ViewportMethods> {
  readonly viewport: Viewport;
  /** Null unless the camera follows the device's orientation. */
  gyroscope: Gyroscope | null = null;

  constructor(...args: ConstructorParameters<typeof NativeView>) {
    super(...args);
    // The viewport gets functions instead of values, so it can read the frame, the visibility and
    // the clear area as they are at the moment it asks.
    this.viewport = this.host.viewing.viewports.create(
      () => this.frame,
      () => isShown(this),
      (isToBeFilled) => findClearArea(this, isToBeFilled),
    );
    // Waits until the scripts are idle, so the call can't come while this constructor is still
    // running.
    this.later(() => this.call('OnSurfaceCreated', 'Boolean'));
  }

  override reportLayout(): void {
    super.reportLayout();
    this.host.viewing.viewports.resized.emit(this.viewport);
  }

  // Pointers

  override get takesFocusByPointer(): boolean {
    return true;
  }

  override get takesPointers(): boolean {
    // Needs no background, unlike the base class. With touches disabled, pointers still pass
    // through.
    return this.takesTouches;
  }

  override get keepsPointers(): boolean {
    return true;
  }

  override ownsDrag(): boolean {
    // A drag that begins here stays with the viewport, even inside a parent that could scroll.
    return true;
  }

  override pointed(moment: PointerMoment, x: number, y: number, id: Pointer = 0): void {
    const { pointers } = this.host.viewing;
    const pointer = this.#describe(x, y, id);
    // Only the down names the viewport; moves and ups are passed on with the pointer alone, so its
    // id must stay the same throughout a press. A tap is dropped because its up has already been
    // passed on.
    if (moment === 'down') pointers.down(this.viewport, pointer);
    else if (moment === 'move') pointers.move(pointer);
    else if (moment !== 'tap') pointers.up(pointer, moment === 'cancel');
  }

  override hovered(x: number, y: number): void {
    this.host.viewing.pointers.hover(this.viewport, this.#describe(x, y, 'mouse'));
  }

  override wheelTurned(x: number, y: number, turn: number): boolean {
    // The turn counts as used even when nothing zooms, with no open view or with a redline, so
    // that a parent doesn't scroll instead.
    if (this.viewport.view && !this.viewport.redline) zoomByWheel(this.viewport.view, { x, y }, turn);
    return true;
  }

  // Called by the scripts. The engine does the work later, in order with their other requests.

  View_GetViewportHandle(): number {
    return this.viewport.handle;
  }

  View_OpenView(viewId: PyxViewId): void {
    this.later(() => this.host.viewing.viewports.open(this.viewport, String(viewId)));
  }

  View_CloseView(): void {
    this.later(() => this.host.viewing.viewports.close(this.viewport));
  }

  /**
   * These fields are set before the constructor assigns `viewport`. That works because a command
   * reads the viewport only when it runs, not when it is created here.
   */
  View_SetCenter = this.#command('SetCenter');
  View_Zoom = this.#command('Zoom');
  View_ZoomAbout = this.#command('ZoomAbout');
  View_ZoomToElement = this.#command('ZoomToElement');
  View_ZoomToSelectionSet = this.#command('ZoomToSelectionSet');
  View_SetModelDisplay = this.#command('SetModelDisplay');
  View_SetCategoryDisplay = this.#command('SetCategoryDisplay');
  View_SetCategoryTransparency = this.#command('SetCategoryTransparency');
  View_SetDisplayStyle = this.#command('SetDisplayStyle');
  View_Fit = this.#command('Fit');
  View_ApplyStandardViewRotation = this.#command('ApplyStandardViewRotation');

  View_AlignWithGyroscope(persist: boolean, mode: number, _resetOrientation: boolean): void {
    // A further call replaces the gyroscope, so the mode and persistence given last apply.
    this.gyroscope = new Gyroscope(this.viewport, mode, persist);
    this.looksChanged();
  }

  View_CancelAlignWithGyroscope(): void {
    this.gyroscope = null;
    this.looksChanged();
  }

  override View_OnDestroy(): void {
    // Must come before the base method, which marks the view as destroyed. The check keeps a
    // second call from destroying the viewport twice.
    if (!this.isDestroyed) this.host.viewing.viewports.destroy(this.viewport);
    super.View_OnDestroy();
  }

  #command(name: ViewCommand): (optionsJson: string) => void {
    return (optionsJson) => this.later(() => this.#run(name, optionsJson));
  }

  /** Commands have no reply, so a failure can only be logged. */
  #run(name: ViewCommand, optionsJson: string): void {
    try {
      // Parsing happens inside the `try`, so malformed options are logged like a failing command.
      // Without an open view the options are not even parsed.
      if (this.viewport.view) viewCommands[name](this.viewport.view, JSON.parse(optionsJson));
    } catch (error) {
      const message = `The view command ${name} failed: ${(error as Error).message}`;
      this.host.writeLog({ level: 'error', namespace: 'Host', message });
    }
  }

  #describe(x: number, y: number, id: Pointer): ViewportPointer {
    const { input, screen } = this.host;
    // Later entries win: a finger counts as the primary button whatever `input.held` contains,
    // while a mouse keeps what is held. For the mouse the last spread is `false`, which adds
    // nothing.
    return { x, y, id, density: screen.density, ...input.held, ...(id !== 'mouse' && { button: 'primary' }) };
  }
}
