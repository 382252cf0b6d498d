import type { Bridge } from '../../bridge/Bridge';
import { Signal } from '../Signal';
import type { Scene } from '../scene/Scene';
import type { ViewSize } from './camera';
import { ModelView, type ViewState } from './ModelView';
import { viewTexts } from './strings';
import { Viewport } from './Viewport';

/** The status that tells the scripts why a view did not open. */
const OpenStatus = { NoModel: 1, NoSuchView: 2, Failed: 3 } as const;

const PROBLEMS = {
  [OpenStatus.NoModel]: viewTexts.noModelIsOpen,
  [OpenStatus.NoSuchView]: viewTexts.noSuchView,
  [OpenStatus.Failed]: viewTexts.viewIsDamaged,
};

const DEFAULT_VIEW_ID = '0';

/** The live viewports. Opens and closes their views, and tells the scripts about it. */
export class Viewports {
  /** Another view is the active one, or its name changed. */
  readonly activeViewChanged = new Signal();
  /** Models or categories of the active view were switched on or off, or another view is the active one. */
  readonly activeSwitchesChanged = new Signal();
  /** The camera of the active view moved, or another view is the active one. */
  readonly activeCameraChanged = new Signal<[view: ModelView]>();
  /** A view could not be opened, for a reason that the user can read. */
  readonly openFailed = new Signal<[problem: string]>();
  /** The layout has changed the frame of a viewport. */
  readonly resized = new Signal<[viewport: Viewport]>();
  /** The page begins a frame in which it draws a viewport. What moves the camera by itself takes its next step now. */
  readonly frameBegan = new Signal();
  /** Filled by the saved views. Throws if there is no view with this id. */
  applySavedView: (id: string, view: ModelView, cameraOnly: boolean) => void;
  readonly #bridge: Bridge;
  readonly #viewports = new Map<number, Viewport>();
  #lastHandle = 0;
  #selected: Viewport | null = null;
  #scene: Scene | null = null;
  /** The view that was closed last. A frontstage that is opened again shows it again. */
  #lastState: ViewState | null = null;

  constructor(bridge: Bridge) {
    this.#bridge = bridge;
  }

  get all(): Viewport[] {
    return [...this.#viewports.values()];
  }

  /** The viewport that commands and tools act on: the one pressed last, or else the first. Hidden ones come last. */
  get active(): Viewport | null {
    const candidates = [this.#selected, ...this.all].filter((viewport) => viewport?.view);
    return candidates.find((viewport) => viewport?.isShown()) ?? candidates[0] ?? null;
  }

  get activeView(): ModelView | null {
    return this.active?.view ?? null;
  }

  /** Whether a view is open, or one would open again in the next frontstage with a viewport. */
  get hasView(): boolean {
    return this.activeView !== null || this.#lastState !== null;
  }

  /** The active view, for a request that cannot do without one. */
  requireView(): ModelView {
    if (!this.activeView) throw new Error('No view is open');
    return this.activeView;
  }

  /** Closes all views: they show the former model. */
  setScene(scene: Scene | null): void {
    for (const viewport of this.all) this.close(viewport);
    this.#scene = scene;
    this.#lastState = null;
  }

  create(
    measure: () => ViewSize,
    isShown = () => true,
    findClearArea: Viewport['findClearArea'] = () => null,
  ): Viewport {
    const viewport = new Viewport(++this.#lastHandle, measure, isShown, findClearArea);
    this.#viewports.set(viewport.handle, viewport);
    return viewport;
  }

  /** If the user was working in it, another viewport of the frontstage shows its view from then on, and is selected. */
  destroy(viewport: Viewport): void {
    const heir = this.all.find((other) => other !== viewport && other.isContent && other.view);
    if (heir?.view && viewport === this.#selected && viewport.isContent && viewport.view) {
      heir.view.update(viewport.view.state);
      this.select(heir);
    }
    this.close(viewport);
    this.#viewports.delete(viewport.handle);
    viewport.destroyed.emit();
  }

  /** A content control has claimed the viewport. */
  markAsContent(handle: number): void {
    const viewport = this.#viewports.get(handle);
    if (!viewport) return;
    viewport.isContent = true;
    this.#bridge.clock.schedule(0, () => this.#fillContentViewports());
  }

  select(viewport: Viewport): void {
    if (viewport === this.#selected) return;
    this.#selected = viewport;
    this.#bridge.send('PyxClientFx.Message.SelectedViewportChanged', { current: viewport.handle });
    this.#notifyActiveView();
  }

  /** Opens a saved view of the model, or for the id 0 the whole model. A failure leaves an open view as it is. */
  open(viewport: Viewport, viewId: string): void {
    const savedView = this.#scene?.model.savedViews.find(({ id }) => id === viewId);
    if (!this.#scene || (!savedView && viewId !== DEFAULT_VIEW_ID)) {
      this.#refuse(viewport, this.#scene ? OpenStatus.NoSuchView : OpenStatus.NoModel);
      return;
    }
    const former = viewport.view;
    try {
      const view = new ModelView(this.#scene, viewport);
      if (savedView) view.apply(savedView);
      view.keepClearOfButtons();
      this.#show(viewport, view);
    } catch (error) {
      if (viewport.view !== former) viewport.show(null);
      // The scripts cover the screen until they hear of the view.
      this.#refuse(viewport, OpenStatus.Failed);
      throw error;
    }
    if (viewport.isContent) this.#bridge.clock.schedule(0, () => this.#fillContentViewports());
  }

  close(viewport: Viewport): void {
    if (!viewport.view) return;
    if (viewport.isContent) this.#lastState = viewport.view.state;
    viewport.show(null);
    this.#bridge.send('PyxClientFx.Message.ViewClosed', { viewportHandle: viewport.handle });
    this.#notifyActiveView();
  }

  /** Tells the scripts that a picture is being prepared, and then that it is there. They wait for the second message. */
  reportUpdate(viewport: Viewport | null): void {
    const finish = () => this.#bridge.send('Tessivane.Method.NotifyOnViewUpdated', {});
    this.#bridge.send('Tessivane.Method.NotifyOnViewUpdateStarted', {});
    if (viewport?.preparePicture) void viewport.preparePicture().finally(finish);
    else finish();
  }

  /** The scripts open only the first viewport of a frontstage, and only when the user picks a view. */
  #fillContentViewports(): void {
    const state = this.all.find(({ isContent, view }) => isContent && view)?.view?.state ?? this.#lastState;
    if (!this.#scene || !state) return;
    for (const viewport of this.all) {
      if (viewport.isContent && !viewport.view) this.#show(viewport, new ModelView(this.#scene, viewport, state));
    }
  }

  #show(viewport: Viewport, view: ModelView): void {
    viewport.show(view);
    view.cameraChanged.subscribe(() => {
      if (view === this.activeView) this.activeCameraChanged.emit(view);
    });
    view.switched.subscribe(() => {
      if (view === this.activeView) this.activeSwitchesChanged.emit();
    });
    this.#bridge.send('PyxClientFx.Message.ViewOpened', { viewportHandle: viewport.handle });
    this.#notifyActiveView();
    this.reportUpdate(viewport);
  }

  #refuse(viewport: Viewport, status: keyof typeof PROBLEMS): void {
    if (!viewport.view) viewport.show(null, PROBLEMS[status]);
    this.openFailed.emit(PROBLEMS[status]);
    this.#bridge.send('PyxClientFx.Message.ViewportOpenError', {
      viewportHandle: viewport.handle,
      PyxDbStatus: status,
    });
    this.reportUpdate(null);
  }

  #notifyActiveView(): void {
    this.activeViewChanged.emit();
    this.activeSwitchesChanged.emit();
    if (this.activeView) this.activeCameraChanged.emit(this.activeView);
  }
}
