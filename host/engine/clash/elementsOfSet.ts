import type { OpenModel } from '../model/OpenModel';
import { categoryTest, VOLUMES } from '../model/volumes';
import { Assemblies } from './Assemblies';
import { selectElements } from './qxsql/queryModel';

/**
 * The elements that a set's statement chooses for a job, without their parts. A space would clash with everything that
 * stands in it, so spaces count only in a set that has no other geometry, such as one for the room that must be kept
 * clear.
 */
export function elementsOfSet(model: OpenModel, qxSql: string | null | undefined): number[] {
  const selected = selectElements(model, qxSql);
  const isVolume = categoryTest(model, VOLUMES);
  const others = selected.filter((element) => !isVolume(element));
  const hasShape = (element: number) => model.hasGeometry(element);
  const isFilled = others.some(hasShape) || [...new Assemblies(model).withParts(others)].some(hasShape);
  return isFilled ? others : selected;
}
