import { partsOf } from '../model/geometry/packGeometry';
import { subtract } from '../model/geometry/vectors';
import type { OpenModel } from '../model/OpenModel';
import { hasSameGeometry } from './hasSameGeometry';
import { readElementData } from './readElementData';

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
}

/**
 * Pairs the elements of two versions by their global ids, and compares each pair. Elements that share an id, as faulty
 * exports have them, are paired in their order. The caller may pause the work wherever it yields.
 */
export function* compareVersions(firstModel: OpenModel, secondModel: OpenModel): Generator<void, Differences> {
  const propertyKeys = new Map<string, number>();
  const firstData = yield* readElementData(firstModel, propertyKeys);
  const secondData = yield* readElementData(secondModel, propertyKeys);
  const unpaired = new Map<string, number[]>();
  secondData.globalIds.forEach((id, element) => {
    if (!unpaired.get(id)?.push(element)) unpaired.set(id, [element]);
  });
  const offset = subtract(secondModel.facts.origin, firstModel.facts.origin);
  const matches: Match[] = [];
  const onlyInFirst: number[] = [];
  for (const [first, id] of firstData.globalIds.entries()) {
    const second = unpaired.get(id)?.shift();
    if (second === undefined) {
      onlyInFirst.push(first);
      continue;
    }
    const hasOtherData = firstData.summaries[first] !== secondData.summaries[second];
    const hasOtherGeometry = !hasSameGeometry(
      partsOf(firstModel.geometry, first),
      partsOf(secondModel.geometry, second),
      offset,
    );
    matches.push({ first, second, hasOtherData, hasOtherGeometry });
    yield;
  }
  return { matches, onlyInFirst, onlyInSecond: [...unpaired.values()].flat() };
}
