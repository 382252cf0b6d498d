import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { isWindowsHost } from '../../helpers/device';
import { startWalkTool } from '../walkTools';

// The callbacks of the joysticks and the slider. They write the speeds that the host's walk tool reads.

type Axis = 'HorizontalPan' | 'Travel' | 'Yaw' | 'Pitch' | 'VerticalPan';

const AXIS_PREFIX = 'PyxViewingTools.State.ViewWalkMobile.';
const CONTROL_ACTIVE = 'PyxViewingTools.State.ViewControlActive';
const GAIN = { travel: 10, yaw: -4, pitch: 2 };

export function travel(x: number, y: number): void {
  steer(['HorizontalPan', speedOf(x) * GAIN.travel], ['Travel', speedOf(y) * GAIN.travel]);
}

export function look(x: number, y: number): void {
  steer(['Yaw', speedOf(x) * GAIN.yaw], ['Pitch', speedOf(y) * GAIN.pitch]);
}

/** A positive value sinks. */
export function elevate(y: number): void {
  steer(['VerticalPan', speedOf(y)]);
}

/** Grows with the square, for fine control near the centre. */
function speedOf(deflection: number): number {
  return deflection * Math.abs(deflection);
}

function steer(...speeds: [axis: Axis, speed: number][]): void {
  const write = (axis: Axis, value: number) => PyxClientFx.AbstractUiState.SetValue(AXIS_PREFIX + axis, value);
  if (speeds.every(([, speed]) => speed === 0)) {
    // Passing through 1 makes the stop a change of state, even for an axis that was at 0.
    for (const value of [1, 0]) for (const [axis] of speeds) write(axis, value);
    return;
  }
  for (const [axis, speed] of speeds) write(axis, speed);
  if (isWindowsHost()) activateJoystickTool();
}

function activateJoystickTool(): void {
  PyxClientFx.AbstractUiState.GetValue(CONTROL_ACTIVE, false).Then((isActive) => {
    if (isActive) return;
    startWalkTool('JoystickWalk');
    PyxClientFx.AbstractUiState.SetValue(CONTROL_ACTIVE, true);
  });
}
