import { boxAround, mainBoxAround } from '../model/geometry/boxes';
import { along } from '../model/geometry/vectors';
import type { Box, Id, Point, SavedView, ViewCamera } from '../model/types';
import type { Hit } from '../picking/Picker';
import type { ClipPlane } from '../picking/ray';
import { Signal } from '../Signal';
import { type ChangedElements, type Override, opacityUnder } from '../scene/ElementDisplay';
import type { Ghost } from '../scene/PaintLayers';
import type { Scene } from '../scene/Scene';
import {
  axesOf,
  depthOf,
  fitBox,
  fitBoxFromBeside,
  INITIAL_CAMERA,
  isBeside,
  orientationOf,
  project,
  rayThrough,
  targetDistance,
  turnTo,
  unproject,
  type ViewArea,
  type ViewPoint,
  type ViewSize,
  zoomAbout,
} from './camera';
import { hitShown } from './clipping';
import { DEFAULT_STYLE, type DisplayStyle } from './displayStyle';
import { largestFirst } from './largestFirst';
import { type SwitchedOff, Switches, type SwitchKind } from './Switches';
import { showsWhole } from './showsWhole';
import type { Viewport } from './Viewport';

/** Everything that is particular to one view. Its members are replaced, never changed, so it can be kept and shared. */
export interface ViewState extends SwitchedOff {
  readonly name: string;
  readonly camera: ViewCamera;
  readonly style: DisplayStyle;
  /** From 0 to 1, for the categories that are not opaque. */
  readonly categoryOpacities: ReadonlyMap<Id, number>;
  /** At most six planes. What one of them cuts off is neither drawn nor picked. */
  readonly clipVolume: readonly ClipPlane[];
  /** Cuts off everything nearer to the eye than this many metres; 0 cuts nothing. */
  readonly frontClip: number;
}

/** Something that a tool draws over the picture, at points of the world. The colour is a CSS colour. */
export type Decoration =
  | { kind: 'line'; points: Point[]; color: string; fill?: string; isDashed?: boolean }
  /** A handle is a marker that the user can drag, and is large enough for a finger. */
  | { kind: 'marker'; point: Point; color: string; isHandle?: boolean }
  /** A label stands just above its point. With a colour, it is white on that colour. */
  | { kind: 'label'; point: Point; text: string; color?: string };

const INITIAL_STATE: ViewState = {
  name: '',
  camera: INITIAL_CAMERA,
  style: DEFAULT_STYLE,
  hiddenModels: new Set(),
  hiddenCategories: new Set(),
  hiddenSubCategories: new Set(),
  exceptions: new Set(),
  categoryOpacities: new Map(),
  clipVolume: [],
  frontClip: 0,
};

/** Shows the selection with some of its surroundings. */
const ELEMENT_MARGIN = 1.8;
/** Where to look for an element when the point itself hits nothing, as shares of the tolerance. */
const PICK_RINGS = [0.5, 1];
const PICKS_PER_RING = 8;

/** Where a view is shown: a viewport. */
type Place = Pick<Viewport, 'measure'> & Partial<Pick<Viewport, 'findClearArea'>>;

/** The scene as one viewport shows it. */
export class ModelView {
  /** Anything in the picture changed, except the decorations. */
  readonly changed = new Signal();
  /** The decorations changed. They lie over the picture of the model, which stays as it is. */
  readonly decorated = new Signal();
  /** The visibility, look or highlight of some elements changed. */
  readonly elementsChanged = new Signal<[elements: ChangedElements]>();
  /** Models or categories were switched on or off. */
  readonly switched = new Signal();
  /** A jump is a change in one step, which the page may animate. */
  readonly cameraChanged = new Signal<[isJump: boolean]>();
  /** By the name of their owner. */
  readonly #decorations = new Map<string, Decoration[]>();
  readonly #subscriptions: (() => void)[];
  readonly #place: Place;
  readonly #switches: Switches;
  #state: ViewState;
  /** What was last fitted into the viewport, the camera that shows it, and the one that gave the direction. */
  #fitted: { box: Box; margin?: number; area?: ViewArea; camera: ViewCamera; former: ViewCamera } | null = null;
  /** The largest visible elements, as many as the limit allows. Null until it is needed. */
  #withinLimit: ReadonlySet<number> | null = null;

  /** Without a state, the view shows the whole model. */
  constructor(
    readonly scene: Scene,
    place: Place,
    state?: ViewState,
  ) {
    this.#place = place;
    this.#switches = new Switches(scene);
    const { facts, extent } = scene.model;
    this.#state = state ?? { ...INITIAL_STATE, name: facts.name, camera: fitBox(INITIAL_CAMERA, this.size, extent) };
    this.#subscriptions = [
      scene.display.changed.subscribe((elements) => this.#notifyElements(elements)),
      scene.paints.changed.subscribe(() => this.#notifyElements('all')),
      scene.preferencesChanged.subscribe(() => this.#notifyElements('all')),
      scene.selection.changed.subscribe((elements) => this.#notifyElements(elements)),
    ];
  }

  get state(): ViewState {
    return this.#state;
  }

  get camera(): ViewCamera {
    return this.#state.camera;
  }

  /** Where the camera looks, in radians clockwise from true north. */
  get bearing(): number {
    return orientationOf(this.camera).heading - this.north;
  }

  /** The heading of a camera that looks to true north. */
  get north(): number {
    return this.scene.model.facts.north ?? 0;
  }

  /** Never empty, so that a viewport without a layout yet still has a usable camera. */
  get size(): ViewSize {
    const { width, height } = this.#place.measure();
    return width > 0 && height > 0 ? { width, height } : { width: 1, height: 1 };
  }

  get decorations(): Decoration[] {
    return [...this.#decorations.values()].flat();
  }

  /** The clip volume and the front clip together. */
  clipPlanes(camera = this.camera): readonly ClipPlane[] {
    const { clipVolume, frontClip } = this.#state;
    if (frontClip <= 0) return clipVolume;
    const { forward } = axesOf(camera);
    return [...clipVolume, { point: along(camera.eye, forward, frontClip), normal: forward }];
  }

  /** A saved camera steps back in a viewport that is narrower than the one that it was framed for. */
  cameraFor({ camera, aspect = 1 }: Pick<SavedView, 'camera' | 'aspect'>): ViewCamera {
    const magnification = Math.max(1, this.size.width / this.size.height) / aspect;
    return magnification < 1 ? zoomAbout(camera, camera.target, magnification) : camera;
  }

  // Changes

  /** Replaces some members of the state. A new camera counts as a jump. */
  update(changes: Partial<ViewState>): void {
    this.#state = { ...this.#state, ...changes };
    if (changes.camera) this.cameraChanged.emit(true);
    const { hiddenModels, hiddenCategories, hiddenSubCategories, exceptions, categoryOpacities } = changes;
    const isSwitch = Boolean(hiddenModels || hiddenCategories || hiddenSubCategories || exceptions);
    if (isSwitch || categoryOpacities) this.#notifyElements('all');
    else this.changed.emit();
    if (isSwitch) this.switched.emit();
  }

  /** One step of a continuous movement. */
  moveCamera(camera: ViewCamera): void {
    this.#state = { ...this.#state, camera };
    this.cameraChanged.emit(false);
    this.changed.emit();
  }

  apply(savedView: Omit<SavedView, 'id'>): void {
    const { name, hiddenModels, hiddenCategories } = savedView;
    const camera = this.cameraFor(savedView);
    this.update({
      name,
      camera,
      hiddenModels: new Set(hiddenModels),
      hiddenCategories: new Set(hiddenCategories),
      hiddenSubCategories: new Set(),
      exceptions: new Set(),
    });
  }

  setDisplayed(kind: SwitchKind, ids: readonly Id[], isDisplayed: boolean): void {
    this.update(this.#switches.use(kind, ids, isDisplayed, this.#state));
  }

  /** Makes exceptions of elements that are switched off, or ends them. */
  setExceptions(elements: readonly number[], areShown: boolean): void {
    const exceptions = new Set(this.#state.exceptions);
    for (const element of elements) {
      if (areShown) exceptions.add(element);
      else exceptions.delete(element);
    }
    if (exceptions.size !== this.#state.exceptions.size) this.update({ exceptions });
  }

  /**
   * Makes all that is visible fill the viewport, seen in the direction of the given camera. A walker who looks up sees it
   * from the side, because the ground would hide it from below.
   */
  fit(camera = this.camera): void {
    const { model } = this.scene;
    const box = this.#boxOfVisible() ?? model.extent;
    const { heading, pitch } = orientationOf(camera);
    const looksUp = pitch > 0 && isBeside(camera, box);
    this.#fitBox(box, { camera: looksUp ? turnTo(camera, { heading, pitch: 0 }, camera.eye) : camera });
  }

  /** Does nothing if neither the elements nor their descendants have geometry. */
  zoomToElements(elements: Iterable<number>): void {
    const { model } = this.scene;
    const box = model.boxOf(model.withDescendants(elements));
    if (box) this.#fitBox(box, { margin: ELEMENT_MARGIN });
  }

  /** Shows the selected elements, or the selected ghost. */
  zoomToSelection(): void {
    const { selection, paints } = this.scene;
    if (selection.ghost === null || !paints.ghosts) this.zoomToElements(selection.elements);
    else this.#fitBox(boxAround(paints.ghosts.geometry.boxes, [selection.ghost])!, { margin: ELEMENT_MARGIN });
  }

  /** If all of the model shows on a narrow screen, moves it out from under the buttons at the sides. */
  keepClearOfButtons(): void {
    const place = this.#place;
    const isNarrow = place.findClearArea?.(true) && !place.findClearArea();
    if (isNarrow && showsWhole(this)) this.fit();
  }

  /** After a panel has closed, moves what was fitted beside it to the middle, unless the user has moved the camera. */
  refit(): void {
    const fitted = this.#fitted;
    if (fitted?.camera !== this.camera) return;
    const hasOtherArea = JSON.stringify(this.#findArea(fitted.margin)) !== JSON.stringify(fitted.area);
    if (hasOtherArea) this.#fitBox(fitted.box, fitted);
  }

  /** Replaces what an owner has drawn over the picture. */
  decorate(owner: string, decorations: Decoration[]): void {
    this.#decorations.set(owner, decorations);
    this.decorated.emit();
  }

  close(): void {
    for (const unsubscribe of this.#subscriptions) unsubscribe();
  }

  // Queries

  /** Takes hiding, isolation, paint layers, models and categories into account, but neither the camera nor clipping. */
  isVisible(element: number): boolean {
    const { display, paints } = this.scene;
    const look = paints.lookOf(element);
    if (look?.isForced) return true;
    if (!display.isPreviewed(element) && (!display.isShown(element) || look?.isHidden)) return false;
    return !this.isSwitchedOff(element) || this.#switches.isAskedFor(element, this.#state);
  }

  get hasSwitchedOff(): boolean {
    const { hiddenModels, hiddenCategories, hiddenSubCategories } = this.#state;
    return hiddenModels.size + hiddenCategories.size + hiddenSubCategories.size > 0;
  }

  /** Whether the element's model or category is switched off. It can be visible all the same, for the time being. */
  isSwitchedOff(element: number): boolean {
    return this.#switches.isOff(element, this.#state);
  }

  /** The ids of the models, categories or sub-categories that a list shows as switched off. */
  listSwitchedOff(kind: SwitchKind): ReadonlySet<Id> {
    return this.#switches.listOff(kind, this.#state);
  }

  /** Beyond the user's element limit, the smallest visible elements are left out, unless they are selected. */
  isDrawn(element: number): boolean {
    if (!this.isVisible(element)) return false;
    if (!this.#isLimited || this.isHighlighted(element) || this.scene.paints.lookOf(element)?.isForced) return true;
    const { model, preferences } = this.scene;
    this.#withinLimit ??= new Set(
      largestFirst(model.geometry)
        .filter((candidate) => this.isVisible(candidate))
        .slice(0, preferences.elementLimit),
    );
    return this.#withinLimit.has(element);
  }

  showsGhost({ look, twin, modelId, categoryId }: Ghost): boolean {
    const { hiddenModels, hiddenCategories } = this.#state;
    const isShown = this.scene.display.isShown(twin) && !this.scene.display.isGrayedOut(twin);
    return isShown && !look.isHidden && !hiddenModels.has(modelId) && !hiddenCategories.has(categoryId);
  }

  isHighlighted(element: number): boolean {
    return this.scene.selection.highlighted.has(element) && !this.scene.display.isPreviewed(element);
  }

  visibleElements(): number[] {
    return [...this.scene.model.elements].filter((element) => this.isVisible(element));
  }

  overrideOf(element: number): Override {
    const look = this.scene.paints.lookOf(element);
    const override = look?.isForced ? undefined : this.scene.display.overrideOf(element);
    const color = override?.color ?? look?.color;
    const categoryOpacity = this.#state.categoryOpacities.get(this.#categoryOf(element));
    if (!look?.isOpacityLimit) return { color, opacity: override?.opacity ?? look?.opacity ?? categoryOpacity };
    const opacity = override?.opacity ?? categoryOpacity;
    return opacity === undefined
      ? { color, opacity: look.opacity, isOpacityLimit: true }
      : { color, opacity: Math.min(opacity, look.opacity ?? 1) };
  }

  /** What the user sees at a point, or else within a tolerance around it. Picks pass through a backdrop. */
  pick(at: ViewPoint, tolerance = 0): Hit | null {
    return this.#pickAmong((element) => !this.scene.isBackdrop(element), at, tolerance);
  }

  /** Like `pick`, but finds a backdrop too if there is nothing else: points can be taken from it, though not elements. */
  pickSurface(at: ViewPoint): Hit | null {
    return this.pick(at) ?? this.#pickAmong((element) => this.scene.isBackdrop(element), at);
  }

  /** The point of the model at a point of the viewport; beside the model, a point as deep as the camera's target. */
  pointAt(at: ViewPoint): Point {
    return this.pick(at)?.point ?? unproject(this.camera, this.size, at, targetDistance(this.camera));
  }

  /** The point that appears at a point of the viewport and is as deep as the reference point. */
  pointBeside(reference: Point, at: ViewPoint): Point {
    return unproject(this.camera, this.size, at, depthOf(this.camera, reference));
  }

  project(point: Point): ViewPoint | null {
    return project(this.camera, this.size, point);
  }

  /** A selected room must not keep the user from selecting what stands in it. */
  #isShownBySelection(element: number): boolean {
    return this.isSwitchedOff(element) && this.#switches.isSelected(element, this.#state);
  }

  #pickAmong(isCandidate: (element: number) => boolean, at: ViewPoint, tolerance?: number): Hit | null {
    const { picker } = this.scene;
    const planes = this.clipPlanes();
    const accepts = (element: number) =>
      this.isDrawn(element) && isCandidate(element) && !this.#isShownBySelection(element);
    const { fill } = this.#state.style;
    const isOpaque = (hit: Hit) => fill && opacityUnder(this.overrideOf(hit.element), picker.opacityOf(hit)) === 1;
    for (const point of pointsAround(at, tolerance)) {
      const hit = hitShown(picker, rayThrough(this.camera, this.size, point), planes, accepts, isOpaque);
      if (hit) return hit;
    }
    return null;
  }

  get #isLimited(): boolean {
    return this.scene.preferences.elementLimit < this.scene.model.elementCount;
  }

  #fitBox(box: Box, { camera = this.camera, margin }: { camera?: ViewCamera; margin?: number }): void {
    const area = this.#findArea(margin);
    const former = this.#fitted?.camera === camera ? this.#fitted.former : camera;
    const fitted = fitBoxFromBeside(former, this.size, box, { margin, area });
    this.#fitted = { box, margin, area, camera: fitted, former };
    this.update({ camera: fitted });
  }

  /** Without a margin of its own, what is fitted fills the area. */
  #findArea(margin?: number): ViewArea | undefined {
    return this.#place.findClearArea?.(margin === undefined) ?? undefined;
  }

  /** A few elements or ghosts that lie far from all others are left out. */
  #boxOfVisible(): Box | null {
    const { boxes } = this.scene.model.geometry;
    const elements = this.visibleElements();
    const { ghosts } = this.scene.paints;
    if (!ghosts) return mainBoxAround(boxes, elements);
    const shown = ghosts.elements.flatMap((ghost, index) => (this.showsGhost(ghost) ? index : []));
    const all = new Float32Array((elements.length + shown.length) * 6);
    const add = (from: Float32Array, entry: number, to: number) =>
      all.set(from.subarray(entry * 6, entry * 6 + 6), to * 6);
    for (const [i, element] of elements.entries()) add(boxes, element, i);
    for (const [i, ghost] of shown.entries()) add(ghosts.geometry.boxes, ghost, elements.length + i);
    return mainBoxAround(all);
  }

  #categoryOf(element: number): Id {
    const { categories, elementCategories } = this.scene.model;
    return categories[elementCategories[element]].id;
  }

  #notifyElements(elements: ChangedElements): void {
    this.#withinLimit = null;
    // Under a limit, hiding one element makes room for another.
    this.elementsChanged.emit(this.#isLimited ? 'all' : elements);
    this.changed.emit();
  }
}

/** The point itself, and then points on rings around it. */
export function* pointsAround(centre: ViewPoint, tolerance = 0): Generator<ViewPoint> {
  yield centre;
  if (tolerance <= 0) return;
  for (const ring of PICK_RINGS) {
    for (let i = 0; i < PICKS_PER_RING; i++) {
      const angle = (2 * Math.PI * i) / PICKS_PER_RING;
      yield { x: centre.x + Math.cos(angle) * ring * tolerance, y: centre.y + Math.sin(angle) * ring * tolerance };
    }
  }
}
