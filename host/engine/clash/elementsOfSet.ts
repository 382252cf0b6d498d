import type { OpenModel } from '../model/OpenModel';
import { categoryTest, VOLUMES } from '../model/volumes';
import { Assemblies } from './Assemblies';
import { selectElements } from './qxsql/queryModel';

/**
 * The elements that a set's statement chooses for a job, without their parts. A space would clash with everything that
 * stands in it, so spaces count only in a set that has no other geometry, such as one for the room that must be kept
 * clear. There are none in a set without any geometry, such as a storey: a job that has nothing to check must say so.
 */
export function elementsOfSet(model: OpenModel, qxSql: string | null | undefined): number[] {
  const selected = selectElements(model, qxSql);
  const isVolume = categoryTest(model, VOLUMES);
  const others = selected.filter((element) => !isVolume(element));
  const assemblies = new Assemblies(model);
  const haveGeometry = (elements: number[]) =>
    [...assemblies.withParts(elements)].some((element) => model.hasGeometry(element));
  return [others, selected].find(haveGeometry) ?? [];
}
