/*
 * Builds the viewports, tools and input helpers once, then follows the engine as models open and
 * close. Opening wraps the model in a new scene, which becomes the current one and goes to the
 * viewports; closing takes it away again. Selection changes of each scene pass through one signal
 * that outlives the scenes, so a listener subscribes once.
 */
import type { Bridge } from '../bridge/Bridge';
import type { Engine } from './Engine';
import type { OpenModel } from './model/OpenModel';
import { serveVirtualMouse } from './plumbset/serveVirtualMouse';
import { VirtualMouse } from './plumbset/VirtualMouse';
import { Signal } from './Signal';
import { Scene } from './scene/Scene';
import type { SelectionOrigin } from './scene/Selection';
import { DrawingAids, type LocalState } from './tools/DrawingAids';
import { registerSelectTools } from './tools/selectTools';
import { Tools } from './tools/Tools';
import { ViewportPointers } from './tools/ViewportPointers';
import { registerViewTools } from './tools/viewTools';
import { registerWalkTool, type UiState } from './tools/WalkTool';
import { serveViews } from './view/serveViews';
import { Viewports } from './view/Viewports';

/** The part of the engine that shows the open model and lets the user work in it. It needs no page. */
export class Viewing {
  readonly viewports: Viewports;
  readonly tools: Tools;
  readonly aids: DrawingAids;
  readonly pointers: ViewportPointers;
  readonly virtualMouse: VirtualMouse;
  /** The selection of whichever model is open has changed. */
  readonly selectionChanged = new Signal<[scene: Scene, origin: SelectionOrigin]>();
  #scene: Scene | null = null;

  constructor(bridge: Bridge, engine: Engine, stores: UiState & LocalState) {
    // The viewports, tools and aids come first because the calls below take them as arguments.
    this.viewports = new Viewports(bridge);
    this.tools = new Tools(bridge);
    this.aids = new DrawingAids(bridge, stores);
    this.virtualMouse = new VirtualMouse(this.viewports, { bridge, tools: this.tools, aids: this.aids });
    // `pointers` is still unassigned here, so it cannot be read during this call.
    serveVirtualMouse(bridge, this);
    this.pointers = new ViewportPointers(bridge, this.viewports, this.tools);
    serveViews(bridge, this.viewports);
    registerSelectTools(this);
    registerViewTools(this.tools, this.viewports);
    registerWalkTool(this.tools, this.viewports, bridge, stores);
    engine.onOpen((model) => this.#open(model));
  }

  /** Null while no model is open. */
  get scene(): Scene | null {
    return this.#scene;
  }

  /** The scene, for a request that cannot do without one. */
  requireScene(): Scene {
    if (!this.#scene) throw new Error('No model is open');
    return this.#scene;
  }

  /**
   * Returns the cleanup for this model, which runs when the model closes.
   */
  #open(model: OpenModel): () => void {
    const scene = new Scene(model);
    this.#scene = scene;
    this.viewports.setScene(scene);
    // Passes the captured `scene` instead of reading the field, so the listener gets the scene
    // that the selection belongs to.
    scene.selection.changed.subscribe((_, origin) => this.selectionChanged.emit(scene, origin));
    return () => {
      this.virtualMouse.turnOff();
      this.tools.endActive();
      // The scene is still current here, so a listener that reacts to the clearing can still use
      // `requireScene`, which throws once the field is null.
      scene.selection.clear();
      this.viewports.setScene(null);
      this.#scene = null;
    };
  }
}
