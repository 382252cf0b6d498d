/*
 * Carries the engine's selection to the scripts and lets the scripts replace or clear it. The
 * handlers send no announcement themselves: they change the scene's selection, and the
 * subscription to `selectionChanged` then calls `announce`. The origin given with a change decides
 * which messages follow.
 */
import type { SelectionChangeType } from '../../../src/pyxclientfx/presentation/selection/SelectionChangeEvent';
import type { Bridge } from '../../bridge/Bridge';
import type { Scene } from '../scene/Scene';
import type { SelectionOrigin } from '../scene/Selection';
import type { Viewing } from '../Viewing';
import { instanceKeyOf } from './instanceKeyOf';

const REPLACE: SelectionChangeType = 2;
const CLEAR: SelectionChangeType = 3;

/** Announces the engine's selection to the scripts. Changes of their unified selection arrive at `Presentation`. */
export function serveSelection(bridge: Bridge, viewing: Viewing): void {
  viewing.selectionChanged.subscribe((scene, origin) => announce(bridge, scene, origin));

  bridge.onWork('Tessivane.METHOD.SelectElements', ({ elementIds, ignoreOnSelectionChanged, zoomToSelection }) => {
    const scene = viewing.requireScene();
    scene.selection.change('replace', scene.elementsOf(elementIds), ignoreOnSelectionChanged ? 'silent' : 'engine');
    // The zoom takes what the selection holds after the change, so it must come second. It also
    // happens after a silent change.
    if (zoomToSelection) viewing.viewports.activeView?.zoomToElements(scene.selection.elements);
  });

  bridge.onWork('Yarrow.Message.ClearSelection', () => viewing.scene?.selection.clear());
}

/**
 * The unique id is that of the single selected element, or else that of the selected ghost's twin.
 * Without a ghost or a twin the index -1 finds nothing at each step, and the id is null.
 */
function announce(bridge: Bridge, { model, selection, paints }: Scene, origin: SelectionOrigin): void {
  if (origin === 'silent') return;
  const { ids } = selection;
  // An issue can also be raised on the former shape of an element.
  const twin = paints.ghosts?.elements[selection.ghost ?? -1]?.twin ?? -1;
  // This comes first: listeners of the unified selection read what it says.
  bridge.send('Tessivane.Message.UniqueElementSelected', {
    uniqueSelectedElementId: ids.length === 1 ? ids[0] : (model.ids[twin] ?? null),
    multipleElementsSelected: ids.length > 1,
  });
  // Changes of another origin skip this message but still send those before and after it.
  if (origin === 'engine') {
    bridge.send('Message.PyxClientFx.Presentation.SelectionChanged', {
      ConnectionId: '',
      Source: 'PyxView',
      IsSubSelection: false,
      ChangeType: ids.length > 0 ? REPLACE : CLEAR,
      Keys: [...selection.elements].map((element) => instanceKeyOf(model, element)),
    });
  }
  bridge.send('Tessivane.Message.SelectionCount', { selectionCount: selection.count });
  bridge.send('Tessivane.Message.SelectionChanged', { elementIds: ids });
}
