import type { NavNodeKey } from '../../../src/pyxclientfx/presentation/keys/NavNodeKey';
import type { OpenModel } from '../model/OpenModel';

/** The key of an element in the unified selection. Every list must use this one, or its rows are not marked. */
export function instanceKeyOf(model: OpenModel, element: number): NavNodeKey {
  return { Type: 'QxInstanceNode', QxClassId: model.elementClasses[element], QxInstanceId: model.ids[element] };
}
