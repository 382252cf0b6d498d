import type { Bridge } from '../../bridge/Bridge';
import { along } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import { unitText } from '../units/lengthUnits';
import { centreOf, move, orientationOf, RADIANS_PER_DEGREE, turnBy } from '../view/camera';
import type { ModelView } from '../view/ModelView';
import type { Viewports } from '../view/Viewports';
import { findClearing } from './findClearing';
import { Ground } from './Ground';
import { lookAround } from './navigation';
import { toolTexts } from './strings';
import type { Drag, InteractiveTool, ToolPointer } from './Tool';
import type { Tools } from './Tools';

/** The abstract UI state, to which the scripts' joysticks write. */
export interface UiState {
  readonly abstractState: Record<string, unknown>;
  setState(key: string, value: unknown): unknown;
  onStateChange(listener: (key: string, value: unknown) => void): () => void;
}

const STATE_PREFIX = 'PyxViewingTools.State.ViewWalkMobile.';
/** What a value of 1 on each axis means, in metres or radians per second. */
const SPEEDS = { Travel: 1, HorizontalPan: 1, VerticalPan: -5, Yaw: -0.6, Pitch: 0.6 };
type Axis = keyof typeof SPEEDS;

/** The scripts of a desktop host set this when a joystick has started the tool, so that it starts only once. */
const JOYSTICK_ACTIVE = 'PyxViewingTools.State.ViewControlActive';
const JOYSTICK_TOOL_ID = 'JoystickWalk';
/** Without joysticks, which a desktop host shows only on request, a drag walks. */
const DRAG_TOOL_IDS = ['DesktopWalk', 'DragWalkStart'];
/** A drag of this many units has the effect of a joystick that is pushed to its edge. */
const FULL_DRAG = 200;
const FULL_SPEED = { Travel: 10, Yaw: -4 };

const DESKTOP_SETTINGS = 'WalkToolSettings';

const STEP_INTERVAL = 16;
/** After a stall, the walker does not leap ahead. */
const LONGEST_STEP = 250;
const EYE_HEIGHT = 1.7;
const FIELD_OF_VIEW = 60;
/** How far ahead the walker looks. */
const LOOKING_DISTANCE = 5;
/** Somebody with the eye within this height above a floor stands on it. */
const HIGHEST_STANDING_EYE = 2.2;
/** The walker climbs stairs and slopes, but neither tables nor walls. */
const STEP_HEIGHT = 0.5;
/** The walker gets down from a machine or a ramp, but doesn't fall from one storey to the next. */
const HIGHEST_JUMP = 1.7;

export function registerWalkTool(tools: Tools, viewports: Viewports, bridge: Bridge, uiState: UiState): void {
  const create = (settingsViewGroup?: string, isSteeredByDrag = false) => {
    const isRestart = tools.activeTool instanceof WalkTool;
    return new WalkTool(viewports, bridge, uiState, isRestart, isSteeredByDrag, settingsViewGroup);
  };
  tools.register('PyxTools', 'VIEW_WalkMobile', () => create());
  tools.register('Tools', JOYSTICK_TOOL_ID, () => create(DESKTOP_SETTINGS));
  for (const id of DRAG_TOOL_IDS) tools.register('Tools', id, () => create(DESKTOP_SETTINGS, true));
  tools.started.subscribe(({ id, isOneShot }) => {
    if (!isOneShot && id !== JOYSTICK_TOOL_ID && uiState.abstractState[JOYSTICK_ACTIVE])
      uiState.setState(JOYSTICK_ACTIVE, false);
  });
}

/** Moves the camera at the speeds that the scripts' joysticks write, and reports where it is. */
class WalkTool implements InteractiveTool {
  readonly prompt: string;
  readonly isViewTool = true;
  /** Only the axes that are not at rest. */
  readonly #inputs = new Map<Axis, number>();
  #subscriptions: (() => void)[] = [];
  #isStepping = false;
  #lastStepTime = 0;
  #ground: { view: ModelView; ground: Ground } | null = null;

  /** The scripts restart the tool after opening a saved view, whose camera must then stay where it is. */
  constructor(
    readonly viewports: Viewports,
    readonly bridge: Bridge,
    private readonly uiState: UiState,
    private readonly isRestart: boolean,
    private readonly isSteeredByDrag: boolean,
    readonly settingsViewGroup?: string,
  ) {
    this.prompt = isSteeredByDrag ? toolTexts.walkByDraggingPrompt : toolTexts.walkPrompt;
  }

  onStart(): void {
    this.#subscriptions = [
      this.uiState.onStateChange((key, value) => this.#readInput(key, value)),
      this.viewports.activeCameraChanged.subscribe((view) => this.#report(view)),
      this.viewports.frameBegan.subscribe(() => this.#walk()),
    ];
    // A joystick may be held already.
    for (const [key, value] of Object.entries(this.uiState.abstractState)) this.#readInput(key, value);
    const view = this.viewports.activeView;
    if (!view) return;
    if (!this.isRestart || !view.camera.isPerspective) this.#standOnFloor(view);
    else this.#report(view);
  }

  onEnd(): void {
    for (const unsubscribe of this.#subscriptions) unsubscribe();
    this.#inputs.clear();
  }

  onDrag(pointer: ToolPointer): Drag {
    return this.isSteeredByDrag ? this.#steerByDrag(pointer) : lookAround(pointer.view, pointer);
  }

  /** The walker moves for as long as the pointer is held away from where it went down. */
  #steerByDrag(start: ToolPointer): Drag {
    const steer = (x: number, y: number) => {
      this.#setInput('Travel', speedOf(-y) * FULL_SPEED.Travel);
      this.#setInput('Yaw', speedOf(x) * FULL_SPEED.Yaw);
    };
    return { move: (to) => steer(to.x - start.x, to.y - start.y), end: () => steer(0, 0) };
  }

  #readInput(key: string, value: unknown): void {
    const axis = (Object.keys(SPEEDS) as Axis[]).find((name) => key === STATE_PREFIX + name);
    if (axis) this.#setInput(axis, value);
  }

  #setInput(axis: Axis, value: unknown): void {
    if (typeof value === 'number' && value !== 0) this.#inputs.set(axis, value);
    else this.#inputs.delete(axis);
    if (this.#isStepping) return;
    this.#lastStepTime = this.bridge.clock.now;
    this.#scheduleStep();
  }

  /** On a slow browser, timers come only after every other frame. Steps at the beginning of frames make up for that. */
  #scheduleStep(): void {
    this.#isStepping = this.#inputs.size > 0;
    if (!this.#isStepping) return;
    const { clock } = this.bridge;
    clock.schedule(STEP_INTERVAL, () => {
      if (clock.now - this.#lastStepTime >= STEP_INTERVAL) this.#walk();
      this.#scheduleStep();
    });
  }

  /** Goes as far as the walker gets in the time since the last step. */
  #walk(): void {
    const view = this.viewports.activeView;
    if (!view || this.#inputs.size === 0) return;
    const { now } = this.bridge.clock;
    const time = Math.min(now - this.#lastStepTime, LONGEST_STEP);
    this.#lastStepTime = now;
    this.#step(view, time / 1000);
  }

  /** Walking follows the floor, wherever the camera looks. */
  #step(view: ModelView, seconds: number): void {
    const amount = (axis: Axis) => (this.#inputs.get(axis) ?? 0) * SPEEDS[axis] * seconds;
    const turned = turnBy(view.camera, { heading: amount('Yaw'), pitch: amount('Pitch') }, view.camera.eye);
    const [x, y] = levelDirection(orientationOf(turned).heading);
    const [ahead, aside] = [amount('Travel'), amount('HorizontalPan')];
    const walked = move(turned, [x * ahead + y * aside, y * ahead - x * aside, 0]);
    const rise =
      this.#findRise(view, turned.eye, walked.eye) + this.#limitLift(view, walked.eye, amount('VerticalPan'));
    view.moveCamera(move(walked, [0, 0, rise]));
  }

  /** How much higher the floor is at the end of a step, if the walker follows it. */
  #findRise(view: ModelView, from: Point, to: Point): number {
    const length = Math.hypot(to[0] - from[0], to[1] - from[1]);
    if (length === 0) return 0;
    const floor = this.#groundOf(view).below(from);
    const rise = this.#groundOf(view).below(to) - floor;
    const isStanding = from[2] - floor <= HIGHEST_STANDING_EYE;
    return isStanding && rise <= STEP_HEIGHT + length && rise >= -HIGHEST_JUMP ? rise : 0;
  }

  /** The slider leads down through the floors of a building, and ends where somebody stands on the lowest one. */
  #limitLift(view: ModelView, eye: Point, lift: number): number {
    if (lift >= 0) return lift;
    const ground = this.#groundOf(view);
    const floor = ground.below(eye);
    if (ground.hasFloorBelow([eye[0], eye[1], floor], EYE_HEIGHT)) return lift;
    return Math.max(lift, Math.min(0, floor + EYE_HEIGHT - eye[2]));
  }

  #groundOf(view: ModelView): Ground {
    if (this.#ground?.view !== view) this.#ground = { view, ground: new Ground(view) };
    return this.#ground.ground;
  }

  /** Puts the eye at a person's height above the floor below it. After a bird's view, that is in front of what it shows. */
  #standOnFloor(view: ModelView): void {
    const { camera, size, scene } = view;
    const { extent } = scene.model;
    const ahead = levelDirection(orientationOf(camera).heading);
    const isBirdsView = !camera.isPerspective || camera.eye[2] > extent.max[2] + EYE_HEIGHT;
    const centre = { x: size.width / 2, y: size.height / 2 };
    const seen = isBirdsView ? (view.pick(centre)?.point ?? centreOf(extent)) : null;
    const [x, y, z] = seen ? findClearing(view, [seen[0], seen[1], extent.max[2]], ahead) : camera.eye;
    const eye: Point = [x, y, this.#groundOf(view).below([x, y, z]) + EYE_HEIGHT];
    if (!seen && Math.abs(eye[2] - z) <= STEP_HEIGHT) {
      view.update({ camera: move(camera, [0, 0, eye[2] - z]) });
      return;
    }
    const target = along(eye, ahead, LOOKING_DISTANCE);
    view.update({ camera: { eye, target, up: [0, 0, 1], fieldOfView: FIELD_OF_VIEW, isPerspective: true } });
  }

  #report({ bearing, camera, scene }: ModelView): void {
    const { extent, facts } = scene.model;
    const { pitch } = orientationOf(camera);
    const elevationOf = (point: Point) => (point[2] + facts.origin[2]) / scene.lengthUnit.metres;
    this.bridge.send('Yarrow.Message.WalkInfo', {
      XYAngle: (bearing / RADIANS_PER_DEGREE + 720) % 360,
      ZAngle: pitch / RADIANS_PER_DEGREE,
      MaxElevation: elevationOf(extent.max),
      MinElevation: elevationOf(extent.min),
      CurrentElevation: elevationOf(camera.eye),
      ElevationLabel: unitText(scene.lengthUnit.symbol),
    });
  }
}

/** Grows with the square of the drag, for fine control of slow movements. */
function speedOf(drag: number): number {
  const deflection = Math.max(-1, Math.min(1, drag / FULL_DRAG));
  return deflection * Math.abs(deflection);
}

function levelDirection(heading: number): Point {
  return [Math.sin(heading), Math.cos(heading), 0];
}
