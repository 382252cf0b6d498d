import { partsOf } from '../model/geometry/packGeometry';
import { subtract } from '../model/geometry/vectors';
import type { OpenModel } from '../model/OpenModel';
import type { Point } from '../model/types';
import { hasSameData } from './hasSameData';
import { pairElements } from './pairElements';
import { readElementData } from './readElementData';
import { hasSameGeometry } from './surfaces/hasSameGeometry';

/** An element that both versions have, by its index in each. */
export interface Match {
  first: number;
  second: number;
  hasOtherData: boolean;
  hasOtherGeometry: boolean;
}

export interface Differences {
  matches: Match[];
  onlyInFirst: number[];
  onlyInSecond: number[];
  /** How far nearly all elements have moved from the first version to the second, or null. That is no change of theirs. */
  shift: Point | null;
}

/** Pairs the elements of two versions, and compares each pair. The caller may pause the work wherever it yields. */
export function* compareVersions(firstModel: OpenModel, secondModel: OpenModel): Generator<void, Differences> {
  const propertyKeys = new Map<string, number>();
  const first = { model: firstModel, data: yield* readElementData(firstModel, propertyKeys) };
  const second = { model: secondModel, data: yield* readElementData(secondModel, propertyKeys) };
  const offset = subtract(secondModel.facts.origin, firstModel.facts.origin);
  const { twins, shared, shift } = pairElements(first, second, offset);
  yield;
  const toFirst = subtract(offset, shift ?? [0, 0, 0]);
  const [firstWholes, secondWholes] = [firstModel, secondModel].map(readWholes);
  const hasOtherWholes = (element: number, twin: number) => {
    const [own, others] = [firstWholes(element).map((whole) => twins[whole]), secondWholes(twin)];
    return own.length !== others.length || own.some((whole) => !others.includes(whole));
  };
  const matches: Match[] = [];
  const onlyInFirst: number[] = [];
  const onlyInSecond = new Set(secondModel.elements);
  for (const [element, twin] of twins.entries()) {
    if (twin < 0) {
      onlyInFirst.push(element);
      continue;
    }
    onlyInSecond.delete(twin);
    const hasOtherData =
      !shared.has(element) &&
      (!hasSameData(first.data.summaries[element], second.data.summaries[twin]) || hasOtherWholes(element, twin));
    const hasOtherGeometry = !hasSameGeometry(
      partsOf(firstModel.geometry, element),
      partsOf(secondModel.geometry, twin),
      toFirst,
    );
    matches.push({ first: element, second: twin, hasOtherData, hasOtherGeometry });
    yield;
  }
  return { matches, onlyInFirst, onlyInSecond: [...onlyInSecond], shift };
}

/** Returns a function that lists what an element is a part of: its parent, and its groups and systems. */
function readWholes(model: OpenModel): (element: number) => number[] {
  const groups = new Map<number, number[]>();
  for (const ends of model.database.rows("SELECT sourceId, targetId FROM relationship WHERE name = 'Groups'")) {
    const [group, member] = ends.map((id) => model.indexOf(String(id)));
    if (!groups.get(member)?.includes(group)) groups.set(member, [...(groups.get(member) ?? []), group]);
  }
  return (element) => [model.parents[element], ...(groups.get(element) ?? [])].filter((whole) => whole >= 0);
}
