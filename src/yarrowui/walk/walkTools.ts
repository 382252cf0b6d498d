import { PyxClientFx } from '../../pyxclientfx/core/bridge/PyxClientFx';
import { LOGW } from '../../pyxclientfx/core/log';
import { isWindowsHost } from '../helpers/device';

/** The desktop walk tool's only setting, as it is named in setting messages. */
export const SHOW_JOYSTICKS = { tool: 'Yarrow.Tool.DesktopWalk', setting: 'showJoysticks' };

/** Starts a tool of the host. A refusal is only logged. */
export function startTool(ns: string, id: string): void {
  PyxClientFx.StartTool({ ns, id }).Catch(() => LOGW('YarrowUi', `The tool ${id} could not be started`));
}

/** Mobile hosts have one walk tool; the Windows hosts have one for each way of starting. */
export function startWalkTool(desktopToolId: 'DesktopWalk' | 'DragWalkStart' | 'JoystickWalk'): void {
  if (isWindowsHost()) startTool('Tools', desktopToolId);
  else startTool('PyxTools', 'VIEW_WalkMobile');
}
