import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { startTool } from '../../pyxclientfx/core/facade/startTool';

/** When the host starts the walk tool, clears the selection and opens the walk frontstage. */
export function installWalkStart(): void {
  PyxClientFx.Messages.AddHandlerFunction('Tessivane.FrontStage.Message.StartWalkTool', () => {
    startTool('TessivaneTools', 'ClearSelection');
    // Null asks for no open mode; leaving the argument out would replace the current stage.
    getManager().Frontstage('walk')?.Open(null, true, null);
  });
}
