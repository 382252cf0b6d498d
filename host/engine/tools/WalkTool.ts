import type { Bridge } from '../../bridge/Bridge';
import { along } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import { centreOf, move, orientationOf, RADIANS_PER_DEGREE, turnBy } from '../view/camera';
import type { ModelView } from '../view/ModelView';
import type { Viewports } from '../view/Viewports';
import { lookAround } from './navigation';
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
const DESKTOP_TOOL_IDS = ['DesktopWalk', 'DragWalkStart', 'JoystickWalk'];

const STEP_INTERVAL = 16;
/** After a stall, the walker does not leap ahead. */
const LONGEST_STEP = 250;
const EYE_HEIGHT = 1.7;
const FIELD_OF_VIEW = 60;
/** How far outside the model a walk starts, and how far ahead the walker looks. */
const STARTING_DISTANCE = 5;

export function registerWalkTool(tools: Tools, viewports: Viewports, bridge: Bridge, uiState: UiState): void {
  const create = (settingsViewGroup?: string) =>
    new WalkTool(viewports, bridge, uiState, tools.activeTool instanceof WalkTool, settingsViewGroup);
  tools.register('PyxTools', 'VIEW_WalkMobile', () => create());
  for (const id of DESKTOP_TOOL_IDS) tools.register('Tools', id, () => create('WalkToolSettings'));
  tools.started.subscribe(({ id, isOneShot }) => {
    if (!isOneShot && id !== 'JoystickWalk' && uiState.abstractState[JOYSTICK_ACTIVE])
      uiState.setState(JOYSTICK_ACTIVE, false);
  });
}

/** Moves the camera at the speeds that the scripts' joysticks write, and reports where it is. */
class WalkTool implements InteractiveTool {
  readonly prompt = 'Walk with the joysticks, or drag to look around';
  readonly isViewTool = true;
  /** Only the axes that are not at rest. */
  readonly #inputs = new Map<Axis, number>();
  #subscriptions: (() => void)[] = [];
  #isStepping = false;

  /** The scripts restart the tool after opening a saved view, whose camera must then stay where it is. */
  constructor(
    readonly viewports: Viewports,
    readonly bridge: Bridge,
    readonly uiState: UiState,
    private readonly isRestart: boolean,
    readonly settingsViewGroup?: string,
  ) {}

  onStart(): void {
    this.#subscriptions = [
      this.uiState.onStateChange((key, value) => this.#readInput(key, value)),
      this.viewports.activeCameraChanged.subscribe((view) => this.#report(view)),
    ];
    // A joystick may be held already.
    for (const [key, value] of Object.entries(this.uiState.abstractState)) this.#readInput(key, value);
    const view = this.viewports.activeView;
    if (!view) return;
    const isAboveModel = view.camera.eye[2] > view.scene.model.extent.max[2] + EYE_HEIGHT;
    if (!view.camera.isPerspective || (isAboveModel && !this.isRestart)) standOnGround(view);
    else this.#report(view);
  }

  onEnd(): void {
    for (const unsubscribe of this.#subscriptions) unsubscribe();
    this.#inputs.clear();
  }

  onDrag(pointer: ToolPointer): Drag {
    return lookAround(pointer.view, pointer);
  }

  #readInput(key: string, value: unknown): void {
    const axis = (Object.keys(SPEEDS) as Axis[]).find((name) => key === STATE_PREFIX + name);
    if (!axis) return;
    if (typeof value === 'number' && value !== 0) this.#inputs.set(axis, value);
    else this.#inputs.delete(axis);
    if (!this.#isStepping) this.#scheduleStep();
  }

  #scheduleStep(): void {
    this.#isStepping = this.#inputs.size > 0;
    if (!this.#isStepping) return;
    const { clock } = this.bridge;
    const start = clock.now;
    clock.schedule(STEP_INTERVAL, () => {
      const view = this.viewports.activeView;
      if (view && this.#inputs.size > 0) this.#step(view, Math.min(clock.now - start, LONGEST_STEP) / 1000);
      this.#scheduleStep();
    });
  }

  /** Walking stays level, wherever the camera looks. */
  #step(view: ModelView, seconds: number): void {
    const amount = (axis: Axis) => (this.#inputs.get(axis) ?? 0) * SPEEDS[axis] * seconds;
    const turned = turnBy(view.camera, { heading: amount('Yaw'), pitch: amount('Pitch') }, view.camera.eye);
    const [x, y] = levelDirection(orientationOf(turned).heading);
    const [ahead, aside] = [amount('Travel'), amount('HorizontalPan')];
    view.moveCamera(move(turned, [x * ahead + y * aside, y * ahead - x * aside, amount('VerticalPan')]));
  }

  #report({ camera, scene }: ModelView): void {
    const { extent, facts } = scene.model;
    const { heading, pitch } = orientationOf(camera);
    const elevationOf = (point: Point) => (point[2] + facts.origin[2]) / scene.lengthUnit.metres;
    this.bridge.send('Yarrow.Message.WalkInfo', {
      XYAngle: (heading / RADIANS_PER_DEGREE + 360) % 360,
      ZAngle: pitch / RADIANS_PER_DEGREE,
      MaxElevation: elevationOf(extent.max),
      MinElevation: elevationOf(extent.min),
      CurrentElevation: elevationOf(camera.eye),
      ElevationLabel: scene.lengthUnit.symbol,
    });
  }
}

/** Puts the eye at a person's height in front of the model, facing the way the camera faced. */
function standOnGround(view: ModelView): void {
  const { min, max } = view.scene.model.extent;
  const { heading } = orientationOf(view.camera);
  const ahead = levelDirection(heading);
  const toEdge = Math.min(...[0, 1].map((axis) => (max[axis] - min[axis]) / 2 / Math.abs(ahead[axis]))) || 0;
  const [x, y] = along(centreOf({ min, max }), ahead, -toEdge - STARTING_DISTANCE);
  // What lies below zero is taken for foundations.
  const ground = min[2] <= 0 && max[2] > 0 ? 0 : min[2];
  const eye: Point = [x, y, ground + EYE_HEIGHT];
  const target = along(eye, ahead, STARTING_DISTANCE);
  view.update({ camera: { eye, target, up: [0, 0, 1], fieldOfView: FIELD_OF_VIEW, isPerspective: true } });
}

function levelDirection(heading: number): Point {
  return [Math.sin(heading), Math.cos(heading), 0];
}
