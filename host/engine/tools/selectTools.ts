import type { Hit } from '../picking/Picker';
import type { Scene } from '../scene/Scene';
import type { SelectionMode } from '../scene/Selection';
import { depthOf } from '../view/camera';
import { pickGhost } from '../view/pickGhost';
import { toolTexts } from './strings';
import type { DataPoint, ToolPointer } from './Tool';
import { ToolSettings } from './ToolSettings';
import type { Tools } from './Tools';

/** The tools, and the scene in which they select. It is null while no model is open. */
interface Selecting {
  readonly tools: Tools;
  readonly scene: Scene | null;
}

/** How far beside an element a tap may land, in layout units. */
const TOLERANCE = { mouse: 3, touch: 12 };

export function registerSelectTools(viewing: Selecting): void {
  const settings = new ToolSettings('SelectToolSettings', toolTexts.select, {
    mode: {
      label: toolTexts.mode,
      value: 'replace',
      choices: {
        replace: toolTexts.newSelection,
        add: toolTexts.add,
        remove: toolTexts.remove,
        toggle: toolTexts.addOrRemove,
      },
    },
    selectsParent: {
      label: toolTexts.selectWholeAssembly,
      value: false,
      isUseful: () => viewing.scene?.model.parents.some((parent) => parent >= 0) ?? false,
    },
  });
  // The app starts this tool under both names.
  for (const ns of ['PyxTools', 'PyxClientFxTools']) {
    viewing.tools.register(ns, 'Select', () => ({
      prompt: toolTexts.selectPrompt,
      settings,
      onTap: (pointer) => select(pointer, settings),
    }));
  }
  viewing.tools.register('TessivaneTools', 'ClearSelection', () => ({ run: () => viewing.scene?.selection.clear() }));
}

/** When a new selection is made, a tap beside the model clears the old one. */
function select(pointer: ToolPointer, settings: ToolSettings): void {
  const { view, isTouch, isToggling } = pointer;
  const { model, selection } = view.scene;
  const mode = isToggling ? 'toggle' : (settings.get('mode') as SelectionMode);
  const tolerance = isTouch ? TOLERANCE.touch : TOLERANCE.mouse;
  let ghostHit = pickGhost(view, pointer);
  // The virtual mouse also stops at a backdrop, from which nothing can be selected.
  const { dataPoint } = pointer;
  const isOnBackdrop = dataPoint?.element !== undefined && view.scene.isBackdrop(dataPoint.element);
  const hit: (DataPoint & Pick<Hit, 'farWall'>) | null =
    (!isOnBackdrop && dataPoint) || view.pick(pointer, ghostHit ? 0 : tolerance);
  if (!hit) ghostHit ??= pickGhost(view, pointer, tolerance);
  if (ghostHit && !(hit && depthOf(view.camera, hit.farWall?.point ?? hit.point) < ghostHit.depth)) {
    selection.selectGhost(ghostHit.ghost);
    return;
  }
  const element = hit?.element;
  if (element === undefined) {
    selection.change(mode, []);
    return;
  }
  const parent = settings.get('selectsParent') ? model.parents[element] : -1;
  selection.change(mode, [parent >= 0 ? parent : element]);
}
