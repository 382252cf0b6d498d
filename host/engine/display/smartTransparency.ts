import type { Stores } from '../../platform/Stores';
import type { DisplayHost } from './DisplayHost';

type TransparencyHost = DisplayHost & { readonly stores: Stores; readonly isStructuralEdition: boolean };

const NAMESPACE = 'Vantrel.BwView';
const ENABLED = 'SmartTransparency';
const LEVEL = 'SmartTransparencyValue';
const DEFAULT_LEVEL = 35;
/** Even at the highest level, the surroundings of the selection stay recognizable. */
const LOWEST_OPACITY = 0.05;

/**
 * While something is selected, smart transparency lets the user see through all other elements. Only the structural
 * edition has it, and there it is on until the user switches it off.
 */
export function serveSmartTransparency(host: TransparencyHost): void {
  const { bridge, stores, viewing } = host;

  function paint(): void {
    const { scene } = viewing;
    if (!scene) return;
    const { highlighted } = scene.selection;
    const isOn = host.isStructuralEdition && stores.getLocal(NAMESPACE, ENABLED) !== false;
    const level = isOn ? Number(stores.getLocal(NAMESPACE, LEVEL) ?? DEFAULT_LEVEL) : 0;
    if (level === 0 || highlighted.size === 0) {
      scene.paints.set('smartTransparency', null);
      return;
    }
    const looks = new Map([...highlighted].map((element) => [element, {}]));
    const opacity = Math.max(LOWEST_OPACITY, 1 - level / 100);
    scene.paints.set('smartTransparency', { looks, others: { opacity, isOpacityLimit: true } });
  }

  bridge.onWork('BwView.Command.SetSmartTransparency', ({ enabled, value }) => {
    if (enabled !== undefined) stores.setLocal(NAMESPACE, ENABLED, enabled);
    if (value !== undefined) stores.setLocal(NAMESPACE, LEVEL, value);
    paint();
  });
  viewing.selectionChanged.subscribe(paint);
}
