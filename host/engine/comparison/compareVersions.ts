/*
 * Finds what has changed between two versions of a model. Elements are paired first, with a move
 * of the whole site split off, and those left over may still be paired as redrawn. Then data and
 * shape are compared pair by pair, and elements without a twin are listed by version. Pairing has
 * to be complete before that, since parents and groups count as the same only if they are twins
 * themselves. The work is a generator, so both models must stay open until it is done.
 */
import { partsOf } from '../model/geometry/packGeometry';
import { subtract } from '../model/geometry/vectors';
import type { OpenModel } from '../model/OpenModel';
import { hasSameData } from './hasSameData';
import { pairElements, type SiteMove } from './pairElements';
import { pairRedrawn } from './pairRedrawn';
import { readElementData } from './readElementData';
import { readSchemaChange } from './readSchemaChange';
import { hasSameGeometry } from './surfaces/hasSameGeometry';

/** An element that both versions have, by its index in each. */
export interface Match {
  first: number;
  second: number;
  hasOtherData: boolean;
  hasOtherGeometry: boolean;
}

/** What nearly all elements share, `shift` and `turn`, is no change of theirs. */
export interface Differences extends SiteMove {
  matches: Match[];
  onlyInFirst: number[];
  onlyInSecond: number[];
}

/** Pairs the elements of two versions, and compares each pair. The caller may pause the work wherever it yields. */
export function* compareVersions(firstModel: OpenModel, secondModel: OpenModel): Generator<void, Differences> {
  // One map serves both versions, so that a property's key means the same in either.
  const propertyKeys = new Map<string, number>();
  const first = { model: firstModel, data: yield* readElementData(firstModel, propertyKeys) };
  const second = { model: secondModel, data: yield* readElementData(secondModel, propertyKeys) };
  const offset = subtract(secondModel.facts.origin, firstModel.facts.origin);
  const { twins, shared, ...siteMove } = pairElements(first, second, offset);
  yield;
  const { secondGeometry, toFirst } = siteMove;
  const areDrawnAlike = firstModel.facts.roundRules === secondModel.facts.roundRules;
  const known = new Map<string, boolean>();
  const isSameShape = (element: number, twin: number) =>
    hasSameGeometry(
      partsOf(firstModel.geometry, element),
      partsOf(secondGeometry, twin),
      toFirst,
      areDrawnAlike,
      known,
    );
  // Adds its pairs to twins in place, so it has to run before the code below reads them.
  yield* pairRedrawn(first, second, siteMove, twins, isSameShape);
  const [firstGroups, secondGroups] = [firstModel, secondModel].map(readGroups);
  const hasOtherWholes = (element: number, twin: number) => {
    const [parent, otherParent] = [firstModel.parents[element], secondModel.parents[twin]];
    // If twins[3] is 7, parent 3 fits only parent 7 of the second version. A missing parent fits
    // only a missing one.
    if (parent < 0 ? otherParent >= 0 : otherParent < 0 || twins[parent] !== otherParent) return true;
    const [groups, others] = [firstGroups.get(element) ?? [], secondGroups.get(twin) ?? []];
    // Order does not matter. Equal lengths and a lookup in one direction are enough, as readGroups
    // lists no group twice.
    return groups.length !== others.length || groups.some((group) => !others.includes(twins[group]));
  };
  const schemaChange = readSchemaChange(firstModel, secondModel, propertyKeys);
  const matches: Match[] = [];
  const onlyInFirst: number[] = [];
  const isPaired = new Uint8Array(secondModel.elementCount);
  for (const [element, twin] of twins.entries()) {
    if (twin < 0) {
      onlyInFirst.push(element);
      continue;
    }
    isPaired[twin] = 1;
    // Elements in shared never count as having other data, but their shape is still compared.
    const hasOtherData =
      !shared.has(element) &&
      (!hasSameData(first.data.summaries[element], second.data.summaries[twin], schemaChange) ||
        hasOtherWholes(element, twin));
    matches.push({ first: element, second: twin, hasOtherData, hasOtherGeometry: !isSameShape(element, twin) });
    yield;
  }
  const onlyInSecond = [...secondModel.elements].filter((element) => !isPaired[element]);
  return { matches, onlyInFirst, onlyInSecond, ...siteMove };
}

/** The groups and systems of each element that has any. */
function readGroups(model: OpenModel): Map<number, number[]> {
  const groups = new Map<number, number[]>();
  for (const ends of model.database.rows("SELECT sourceId, targetId FROM relationship WHERE name = 'Groups'")) {
    const [group, member] = ends.map((id) => model.indexOf(String(id)));
    // A membership that is stated twice is kept once, or the lengths compared above could differ
    // for the same groups.
    if (!groups.get(member)?.includes(group)) groups.set(member, [...(groups.get(member) ?? []), group]);
  }
  return groups;
}
