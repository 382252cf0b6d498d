/*
 * Carries selection changes both ways between the bridge and the scene's selection. Incoming
 * messages change the selection under an origin, and the subscription hands that origin to
 * announce, which decides by it what to send. 'silent' holds back every message, and 'scripts'
 * only the unified one, which would otherwise return to the side it came from.
 */
import type { NavNodeKey } from '../../../src/pyxclientfx/presentation/keys/NavNodeKey';
import type { SelectionChangeType } from '../../../src/pyxclientfx/presentation/selection/SelectionChangeEvent';
import type { Bridge } from '../../bridge/Bridge';
import type { OpenModel } from '../model/OpenModel';
import type { Id } from '../model/types';
import type { Scene } from './Scene';
import type { SelectionMode, SelectionOrigin } from './Selection';
import type { Viewing } from './Viewing';

/** By the scripts' change types. A change that clears has no keys. */
const MODES: Record<SelectionChangeType, SelectionMode> = { 0: 'add', 1: 'remove', 2: 'replace', 3: 'replace' };
const REPLACE: SelectionChangeType = 2;
const CLEAR: SelectionChangeType = 3;

/** Keeps the engine's selection and that of the scripts in step. */
export function serveSelection(bridge: Bridge, viewing: Viewing): void {
  viewing.selectionChanged.subscribe((scene, origin) => announce(bridge, scene, origin));

  bridge.onWork('Message.PyxClientFx.UISelectionSyncHandler.SelectionChanged', (change) => {
    const { scene } = viewing;
    // A sub-selection marks rows of a table within the selection; the picture keeps showing the whole selection.
    if (!scene || change.IsSubSelection) return;
    const elements = scene.elementsOf(change.Keys.map((key) => key.QxInstanceId));
    scene.selection.change(MODES[change.ChangeType], elements, 'scripts');
  });

  bridge.onWork('Tessivane.METHOD.SelectElements', ({ elementIds, ignoreOnSelectionChanged, zoomToSelection }) => {
    const scene = viewing.requireScene();
    // Under the origin 'engine' this change also reaches the unified selection, unlike one that
    // came from there.
    scene.selection.change('replace', scene.elementsOf(elementIds), ignoreOnSelectionChanged ? 'silent' : 'engine');
    // The zoom reads the selection itself, so the change has to come first.
    if (zoomToSelection) viewing.viewports.activeView?.zoomToElements(scene.selection.elements);
  });

  bridge.onWork('Yarrow.Message.ClearSelection', () => viewing.scene?.selection.clear());
}

function announce(bridge: Bridge, { model, selection }: Scene, origin: SelectionOrigin): void {
  if (origin === 'silent') return;
  // One id is sent as the unique element, two give null and true, and an empty selection gives
  // null and false.
  const { ids } = selection;
  // This comes first: listeners of the unified selection read what it says.
  bridge.send('Tessivane.Message.UniqueElementSelected', {
    uniqueSelectedElementId: ids.length === 1 ? ids[0] : null,
    multipleElementsSelected: ids.length > 1,
  });
  if (origin === 'engine') {
    // An empty selection goes out as a clear with an empty key list, not as a replacement.
    bridge.send('Message.PyxClientFx.Presentation.SelectionChanged', {
      ConnectionId: '',
      Source: 'PyxView',
      IsSubSelection: false,
      ChangeType: ids.length > 0 ? REPLACE : CLEAR,
      Keys: keysOf(model, ids),
    });
  }
  bridge.send('Tessivane.Message.SelectionCount', { selectionCount: ids.length });
  bridge.send('Tessivane.Message.SelectionChanged', { elementIds: ids });
}

function keysOf(model: OpenModel, ids: Id[]): NavNodeKey[] {
  // An id without details still gets a key, with its class id undefined.
  return ids.map((id) => ({ Type: 'QxInstanceNode', QxClassId: model.detailsOf(id)?.classId, QxInstanceId: id }));
}
