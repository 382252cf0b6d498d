import { browserTrees } from '../../assets/ruleSets';
import type { Bridge } from '../../bridge/Bridge';
import type { Engine } from '../Engine';
import type { Scene } from '../scene/Scene';
import type { Viewing } from '../Viewing';

/** Serves the model browser's list of trees, and the switch that greys out all but the selection. */
export function serveModelBrowser(bridge: Bridge, engine: Engine, viewing: Viewing): void {
  let stopGraying: (() => void) | undefined;
  const stop = () => {
    stopGraying?.();
    stopGraying = undefined;
  };
  engine.onOpen(() => stop);
  bridge.onWork('ItemsBrowser.Query.LoadUserItemsGroups', () => ({ EmbeddedGroups: browserTrees }));
  bridge.onWork('ItemsBrowser.Message.GrayoutSelection', ({ enable }) => {
    const scene = viewing.requireScene();
    stop();
    if (enable) stopGraying = grayOutUnselected(scene);
  });
}

/** Follows the selection until the returned function is called. While nothing is selected, nothing is grey. */
function grayOutUnselected({ display, selection }: Scene): () => void {
  const clear = () => {
    if (display.isolated && display.graysOutOthers) display.clearIsolation();
  };
  const follow = () => {
    const selected = [...selection.elements];
    if (selected.length > 0) display.isolate(selected, { graysOutOthers: true });
    else clear();
  };
  const unsubscribe = selection.changed.subscribe(follow);
  follow();
  return () => {
    unsubscribe();
    clear();
  };
}
