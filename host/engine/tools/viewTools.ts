/*
 * Registers two kinds of camera tool: commands that run once, and interactive tools that answer
 * drags and taps and are marked as view tools. A drag is handed to navigation, which returns the
 * object that follows the pointer until the drag ends. StopActiveViewTool reads the mark, so it
 * leaves a running tool of another kind alone.
 */
import { STANDARD_ORIENTATIONS, type StandardView } from '../view/camera';
import type { ModelView } from '../view/ModelView';
import type { Viewports } from '../view/Viewports';
import { showStandardView, togglePerspective, viewCommands } from '../view/viewCommands';
import { magnify, orbit, pan, windowArea, zoomByDrag } from './navigation';
import { toolTexts } from './strings';
import type { InteractiveTool } from './Tool';
import type { Tools } from './Tools';

const MAGNIFICATION_PER_TAP = 2;

/** The tools that only move the camera. */
export function registerViewTools(tools: Tools, viewports: Viewports): void {
  // The view is looked up when the command runs, not when it is registered, so it acts on the view
  // that is current then.
  const addCommand = (id: string, run: (view: ModelView) => void) =>
    tools.register('PyxTools', id, () => ({ run: () => run(viewports.requireView()) }));
  const addTool = (id: string, tool: InteractiveTool) =>
    tools.register('PyxTools', id, () => ({ ...tool, isViewTool: true }));

  addCommand('VIEW_Fit', (view) => view.fit());
  addCommand('VIEW_ZoomToSelection', (view) => viewCommands.ZoomToSelectionSet(view, {}));
  addCommand('VIEW_TogglePerspective', togglePerspective);
  for (const name of Object.keys(STANDARD_ORIENTATIONS) as StandardView[]) {
    addCommand(`VIEW_${name}`, (view) => showStandardView(view, name));
  }

  addTool('VIEW_Rotate', { prompt: toolTexts.rotatePrompt, onDrag: (at) => orbit(at.view, at) });
  addTool('VIEW_Pan', { prompt: toolTexts.panPrompt, onDrag: (at) => pan(at.view, at) });
  addTool('VIEW_Zoom', {
    prompt: toolTexts.zoomPrompt,
    onDrag: (at) => zoomByDrag(at.view, at),
    onTap: (at) => magnify(at.view, at.view.pointAt(at), MAGNIFICATION_PER_TAP),
  });
  addTool('VIEW_WindowArea', {
    prompt: toolTexts.zoomAreaPrompt,
    // Stops the tool after one finished rectangle. A cancelled drag does not get here, so the tool
    // stays active for another try.
    onDrag: (at) => windowArea(at.view, at, () => tools.stop()),
  });

  tools.register('TessivaneTools', 'StopActiveViewTool', () => ({
    run() {
      if (tools.activeTool?.isViewTool) tools.stop();
    },
  }));
}
