import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { PyxViewportControl } from '../../../pyxclientfx/viewport/PyxViewportControl';

/** The first viewport of the model frontstage, which the walk frontstage takes over. */
export function modelViewport(): PyxViewportControl | null {
  const stage = getManager().Frontstage('3dModel');
  const control = stage && 'GetControl' in stage ? stage.GetControl('PyxViewport') : null;
  return control instanceof PyxViewportControl ? control : null;
}
