import type { Bridge } from '../../bridge/Bridge';
import { distance, subtract } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import type { DrawingAids } from '../tools/DrawingAids';
import type { DataPoint, ToolPointer } from '../tools/Tool';
import type { Tools } from '../tools/Tools';
import { move, targetDistance, unproject, type ViewPoint, viewDistance } from '../view/camera';
import type { ModelView } from '../view/ModelView';
import { TOLERANCE } from './Compass';
import { drawCompass } from './drawCompass';
import { findPointAnywhere, findSurface } from './findPoint';
import type { Plumbset } from './Plumbset';

const DECORATION_OWNER = 'Plumbset';
/** The handle and the buttons hang below the marker. Any lower, they would be out of the user's reach. */
const ROOM_FOR_HANDLE = 105;
/** A place that differs by less is the same place, after the scripts' conversions. */
const SAME_PLACE = 0.01;
/** For a compass behind the camera, or in line with the point but not at it. The marker is never there. */
const NOWHERE: ViewPoint = { x: -1, y: -1 };

export interface CursorServices {
  bridge: Bridge;
  tools: Tools;
  aids: DrawingAids;
}

/** The virtual mouse while it shows in one view: the marker's place, and the point of the model that it marks. */
export class Cursor {
  readonly #bridge: Bridge;
  readonly #tools: Tools;
  readonly #aids: DrawingAids;
  #place: ViewPoint;
  #target: DataPoint;

  /** Starts in the middle of the view, unless it can take over a point that the view shows. */
  constructor(
    readonly view: ModelView,
    readonly plumbset: Plumbset,
    { bridge, tools, aids }: CursorServices,
    former: DataPoint | null,
  ) {
    this.#bridge = bridge;
    this.#tools = tools;
    this.#aids = aids;
    this.#place = this.#withinReach({ x: view.size.width / 2, y: view.size.height / 2 });
    this.#target = former ?? findSurface(view, this.#place);
    this.#aimAt(this.#target);
    this.#followPoint();
  }

  get target(): DataPoint {
    return this.#target;
  }

  show(viewHandle: number): void {
    this.#bridge.send('PyxClientFx.Message.VirtualMouse.Show', { viewHandle, point: this.#place, isSnapped: false });
    this.plumbset.reportSettings();
    this.#report();
    this.reportCompassLocation();
  }

  erase(): void {
    this.view.decorate(DECORATION_OWNER, []);
  }

  /** One step of a drag. */
  moveTo(place: ViewPoint): void {
    this.#place = place;
    this.#aimAt(findPointAnywhere(this.view, place, this.#aids));
    this.#report();
    this.#tools.activeTool?.onHover?.(this.#pointer);
  }

  /** The end of a drag: the marker goes to where the point is. A tap on the handle leaves a typed point alone. */
  release(place: ViewPoint | null): { isSnapped: boolean; point: ViewPoint } {
    const released = place ?? this.#place;
    if (viewDistance(released, this.#place) > SAME_PLACE) this.moveTo(released);
    this.#followPoint();
    const isSnapped = viewDistance(released, this.#place) > SAME_PLACE;
    if (!isSnapped) this.#place = released;
    this.#report();
    return { isSnapped, point: this.#place };
  }

  /** Gives the active tool the point. The compass measures the next one from there, but only the tool may lock it. */
  accept(): void {
    this.change(() => this.plumbset.moveTo(this.#target.point));
    this.#tools.activeTool?.onTap?.(this.#pointer);
    this.plumbset.compass.isPlaced = false;
    this.#aids.pointPlaced();
  }

  /**
   * Runs a change of the compass, then moves the point and the marker to suit. The panel gets the values even if the
   * change is refused, because its field shows the refused text.
   */
  change(action: () => void): void {
    try {
      action();
    } finally {
      this.#aimAt(this.#target);
      this.#bringIntoView();
      this.followView();
      this.#tools.activeTool?.onHover?.(this.#pointer);
    }
  }

  /** Obeys the axis lock from where the active tool measures now. */
  followTool(): void {
    const former = this.#target;
    this.#aimAt(former);
    if (this.#target === former) this.#report();
    else this.followView();
  }

  /** Keeps the marker on the point after the camera or the viewport's size has changed. */
  followView(): void {
    this.#followPoint();
    this.#bridge.send('PyxClientFx.Message.VirtualMouse.ViewParametersChanged', { point: this.#place });
    this.#report();
    this.reportCompassLocation();
  }

  /** The panel compares this with the marker's place for exact equality. */
  reportCompassLocation(): void {
    const { plumbset, view } = this;
    const seen = view.project(plumbset.compass.origin);
    const elsewhere = seen && viewDistance(seen, this.#place) > SAME_PLACE ? seen : NOWHERE;
    const compass = plumbset.isAtOrigin(this.#target.point) ? this.#place : elsewhere;
    this.#bridge.send('PyxClientFx.Message.VirtualMouse.CompassLocationChanged', { compass });
  }

  get #pointer(): ToolPointer {
    const place = this.view.project(this.#target.point) ?? this.#place;
    return { ...place, view: this.view, isTouch: false, isToggling: false, dataPoint: this.#target };
  }

  /** The point through which the locked axes go. A first point has none, and can be anywhere. */
  get #axisStart(): Point | null {
    const { compass } = this.plumbset;
    if (!compass.isKeyhold) return null;
    return compass.isPlaced ? compass.origin : (this.#tools.activeTool?.measuresFrom ?? null);
  }

  /** A point that the locks move no longer lies on its element. */
  #aimAt(found: DataPoint): void {
    const point = this.plumbset.compass.constrain(found.point, this.#axisStart);
    this.#target = distance(point, found.point) < TOLERANCE ? found : { point };
  }

  /** If the point is out of reach, the marker stays in the viewport and takes what lies under it. */
  #followPoint(): void {
    const place = this.#reachablePlace();
    this.#place = place ?? this.#withinReach(this.#place);
    if (!place) this.#aimAt(findSurface(this.view, this.#place));
  }

  /** Pans the view if a typed value has put the point out of reach, so that the point lies under the marker. */
  #bringIntoView(): void {
    if (this.#reachablePlace()) return;
    const { camera, size } = this.view;
    const underMarker = unproject(camera, size, this.#place, targetDistance(camera));
    this.view.update({ camera: move(camera, subtract(this.#target.point, underMarker)) });
  }

  #reachablePlace(): ViewPoint | null {
    const place = this.view.project(this.#target.point);
    return place && viewDistance(place, this.#withinReach(place)) <= SAME_PLACE ? place : null;
  }

  #withinReach({ x, y }: ViewPoint): ViewPoint {
    const { width, height } = this.view.size;
    return { x: Math.max(0, Math.min(width, x)), y: Math.max(0, Math.min(height - ROOM_FOR_HANDLE, y)) };
  }

  #report(): void {
    const { point } = this.#target;
    this.plumbset.reportValues(point);
    this.view.decorate(DECORATION_OWNER, drawCompass(this.view, this.plumbset.compass, point, this.#axisStart));
  }
}
