import { Signal } from '../Signal';
import type { DataPoint } from '../tools/Tool';
import type { Viewports } from '../view/Viewports';
import { Cursor, type CursorServices } from './Cursor';
import { Plumbset } from './Plumbset';

/**
 * Decides when and where the virtual mouse shows: while it is turned on, in the active viewport, unless the active
 * tool only moves the camera. Tools get its points as the `dataPoint` of their `onHover` and `onTap`.
 */
export class VirtualMouse {
  /** It was turned on or off. */
  readonly toggled = new Signal();
  readonly #services: CursorServices;
  readonly #viewports: Viewports;
  /** Null while the virtual mouse is off. */
  #plumbset: Plumbset | null = null;
  #cursor: Cursor | null = null;
  /** The point that the cursor had when it was last hidden. */
  #lastTarget: DataPoint | null = null;

  constructor(viewports: Viewports, services: CursorServices) {
    const { tools, aids } = services;
    this.#services = services;
    this.#viewports = viewports;
    tools.register('TessivaneTools', 'ToggleVirtualMouse', () => ({
      run: () => (this.isOn ? this.turnOff() : this.turnOn()),
    }));
    tools.started.subscribe(() => this.#update());
    aids.changed.subscribe(() => this.#adoptAxisLock());
    aids.placed.subscribe(() => this.#cursor?.followTool());
    viewports.activeViewChanged.subscribe(() => this.#update());
    viewports.activeCameraChanged.subscribe(() => this.#cursor?.followView());
    viewports.resized.subscribe(() => this.#cursor?.followView());
  }

  get isOn(): boolean {
    return this.#plumbset !== null;
  }

  /** Null while the virtual mouse does not show. */
  get cursor(): Cursor | null {
    return this.#cursor;
  }

  /** Throws if no view is open. A tool that takes no points gives way to selecting. */
  turnOn(): void {
    this.#plumbset ??= new Plumbset(this.#services.bridge, this.#viewports.requireView().scene);
    if (!this.#takesPoints) this.#services.tools.stop();
    this.#adoptAxisLock();
    this.#update();
    this.toggled.emit();
  }

  /** Forgets the point and the compass. */
  turnOff(): void {
    if (!this.isOn) return;
    this.#dropCursor();
    this.#services.tools.activeTool?.onLeave?.();
    this.#plumbset = null;
    this.#lastTarget = null;
    this.#services.bridge.send('PyxClientFx.Message.VirtualMouse.Close', { permanently: true });
    this.toggled.emit();
  }

  get #takesPoints(): boolean {
    const tool = this.#services.tools.activeTool;
    return !!tool && !tool.isViewTool;
  }

  #update(): void {
    const viewport = this.#takesPoints ? this.#viewports.active : null;
    if (!this.#plumbset) return;
    if (viewport?.view === this.#cursor?.view) {
      this.#cursor?.followTool();
      return;
    }
    this.#dropCursor();
    if (viewport?.view) {
      this.#cursor = new Cursor(viewport.view, this.#plumbset, this.#services, this.#lastTarget);
      this.#cursor.show(viewport.handle);
    } else {
      this.#services.bridge.send('PyxClientFx.Message.VirtualMouse.Close', { permanently: false });
    }
  }

  /** The panel's Keyhold button and the status bar's axis lock are one setting. */
  #adoptAxisLock(): void {
    const adopt = () => this.#plumbset?.setKeyhold(this.#services.aids.locks.has('axis'));
    if (this.#cursor) this.#cursor.change(adopt);
    else adopt();
  }

  #dropCursor(): void {
    if (!this.#cursor) return;
    this.#lastTarget = this.#cursor.target;
    this.#cursor.erase();
    this.#cursor = null;
  }
}
