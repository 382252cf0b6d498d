import { startTool } from '../../pyxclientfx/core/facade/startTool';
import { isWindowsHost } from '../helpers/device';

/** The desktop walk tool's only setting, as it is named in setting messages. */
export const SHOW_JOYSTICKS = { tool: 'Yarrow.Tool.DesktopWalk', setting: 'showJoysticks' };

/** Mobile hosts have one walk tool; the Windows hosts have one for each way of starting. */
export function startWalkTool(desktopToolId: 'DesktopWalk' | 'DragWalkStart' | 'JoystickWalk'): void {
  if (isWindowsHost()) startTool('Tools', desktopToolId);
  else startTool('PyxTools', 'VIEW_WalkMobile');
}
