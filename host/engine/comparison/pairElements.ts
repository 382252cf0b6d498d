import { findSamePlaces, isPlace, type Place } from '../ifc/SharedPlaces';
import { subtract } from '../model/geometry/vectors';
import type { OpenModel } from '../model/OpenModel';
import type { Geometry, Point } from '../model/types';
import { findShift } from './findShift';
import { findTurn, moveGeometry } from './findTurn';
import type { ElementData, Summary } from './readElementData';

export interface ReadVersion {
  model: OpenModel;
  data: ElementData;
}

/** Nearly all elements may have another place in the second version, because its site has another origin or direction. */
export interface SiteMove {
  /** How far they have moved from the first version to the second, or null. */
  shift: Point | null;
  /** How far they have been turned, in radians counter-clockwise, or 0. */
  turn: number;
  /** The second version's geometry, turned back. */
  secondGeometry: Geometry;
  /** Leads from there to the coordinates of the first version. */
  toFirst: Point;
}

export interface Pairing extends SiteMove {
  /** For each element of the first version, its index in the second, or -1. */
  twins: Int32Array;
  /** The places of the first version that have another place's data, because another file now comes first. */
  shared: ReadonlySet<number>;
}

/** In metres. Elements that share an id are compared with it, so it need not be exact. */
const GRID = 0.01;
/** Coordinates are mostly whole millimetres, which must not lie on a line of the grid. */
const GRID_START = 0.0033;

/**
 * Pairs the elements of two versions by their global ids, and those that share an id, as faulty exports have them, by
 * what they are. `offset` leads from the first version's zero to the second's.
 */
export function pairElements(first: ReadVersion, second: ReadVersion, offset: Point): Pairing {
  const twins = new Int32Array(first.model.elementCount).fill(-1);
  const others = groupBy(second.model.elements, (element) => second.data.globalIds[element]);
  const repeated: [own: number[], others: number[], id: string][] = [];
  for (const [id, own] of groupBy(first.model.elements, (element) => first.data.globalIds[element])) {
    const same = others.get(id) ?? [];
    if (id && own.length === 1 && same.length === 1) twins[own[0]] = same[0];
    else if (same.length > 0) repeated.push([own, same, id]);
  }
  const siteMove = findSiteMove(first.model, second.model, twins, offset);
  for (const group of repeated) pairByLikeness(group, first, second, siteMove, twins);
  return { twins, shared: pairSharedPlaces(first.model, second.model, twins), ...siteMove };
}

function findSiteMove(first: OpenModel, second: OpenModel, twins: Int32Array, offset: Point): SiteMove {
  const shift = findShift(first, second, twins, offset);
  const turnBack = shift ? null : findTurn(first, second, twins, offset);
  if (turnBack) {
    const secondGeometry = moveGeometry(second.geometry, turnBack);
    return { shift: null, turn: -turnBack.turn, secondGeometry, toFirst: [0, 0, 0] };
  }
  const toFirst = subtract(offset, shift ?? [0, 0, 0]);
  return { shift: shift?.some(Boolean) ? shift : null, turn: 0, secondGeometry: second.geometry, toFirst };
}

/** The surest pairs come first. */
function pairByLikeness(
  [own, others, id]: [number[], number[], string],
  first: ReadVersion,
  second: ReadVersion,
  { secondGeometry, toFirst }: SiteMove,
  twins: Int32Array,
): void {
  const summaryOf = ({ data }: ReadVersion, element: number) => data.summaries[element];
  const nameOf = (version: ReadVersion, element: number) =>
    JSON.stringify((JSON.parse(summaryOf(version, element)) as Summary).slice(0, 2));
  const placeOf = ({ model }: ReadVersion, element: number) => {
    const [{ boxes }, move] = model === second.model ? [secondGeometry, toFirst] : [model.geometry, [0, 0, 0]];
    const box = Array.from(boxes.subarray(element * 6, element * 6 + 6));
    return String(box.map((value, i) => Math.floor((value + move[i % 3] + GRID_START) / GRID)));
  };
  const keys = [
    (version: ReadVersion, element: number) => summaryOf(version, element) + placeOf(version, element),
    (version: ReadVersion, element: number) => nameOf(version, element) + placeOf(version, element),
    summaryOf,
    nameOf,
    // Without an id, nothing else connects them.
    ...(id ? [placeOf, () => ''] : []),
  ];
  const taken = new Set<number>();
  for (const keyOf of keys) {
    const free = others.filter((other) => !taken.has(other));
    const candidates = groupBy(free.reverse(), (other) => keyOf(second, other));
    for (const element of own) {
      const twin = twins[element] < 0 ? candidates.get(keyOf(first, element))?.pop() : undefined;
      if (twin === undefined) continue;
      twins[element] = twin;
      taken.add(twin);
    }
  }
}

/**
 * In a model of several files, the project, site, building and storeys that they share have the ids from the first file.
 * Where another file now comes first, they are found again as the import finds them.
 */
function pairSharedPlaces(first: OpenModel, second: OpenModel, twins: Int32Array): ReadonlySet<number> {
  const shared = new Set<number>();
  if (first.models.length === 1 && second.models.length === 1) return shared;
  const taken = new Set(twins);
  const places = placesOf(first);
  const others = placesOf(second).filter(({ element }) => !taken.has(element));
  const pairBelow = (parent: number) => {
    const below = places.filter(({ element }) => first.parents[element] === parent);
    const found = findSamePlaces(
      below.filter(({ element }) => twins[element] < 0),
      ({ className }) =>
        others.filter(
          (other) => other.className === className && second.parents[other.element] === (twins[parent] ?? -1),
        ),
    );
    for (const [{ element }, other] of found) {
      twins[element] = other.element;
      shared.add(element);
    }
    for (const { element } of below) if (twins[element] >= 0) pairBelow(element);
  };
  pairBelow(-1);
  return shared;
}

function placesOf(model: OpenModel): (Place & { element: number })[] {
  const classNames = new Map(model.classes().map(({ id, name }) => [id, name]));
  return [...model.elements].flatMap((element) => {
    const className = classNames.get(model.elementClasses[element])!;
    if (!isPlace(className)) return [];
    const height = model.facts.storeyHeights?.[model.ids[element]];
    // A place without a name is called after its category.
    const label = model.labels[element];
    const name = label === model.categories[model.elementCategories[element]].name ? '' : label;
    return { element, className, name, height };
  });
}

function groupBy(elements: Iterable<number>, keyOf: (element: number) => string): Map<string, number[]> {
  const groups = new Map<string, number[]>();
  for (const element of elements) {
    const key = keyOf(element);
    if (!groups.get(key)?.push(element)) groups.set(key, [element]);
  }
  return groups;
}
