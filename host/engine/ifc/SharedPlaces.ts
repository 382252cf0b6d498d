import type { ModelBuilder, NewElement } from '../model/ModelBuilder';
import type { Id, LengthUnit } from '../model/types';
import { areApart, type PlacedFile } from './geometry/places';

const SHARED_CLASSES = ['IfcProject', 'IfcSite', 'IfcBuilding', 'IfcBuildingStorey'];

/** In metres. Some disciplines measure to the floor, and others to the concrete below it. */
const FLOOR_THICKNESS = 0.3;
/** Storeys of one name that lie further apart, in metres, may be two storeys that are counted differently. */
const HALF_A_STOREY = 1.5;

/** An element as its file describes it. */
export interface ReadElement {
  element: NewElement;
  className: string;
  /** Without the defaults that an element's label has. */
  name: string;
  /** The parent's number in the file. */
  parent?: number;
}

export interface ReadFile extends PlacedFile {
  /** By their numbers in the file, parents before their children. */
  elements: Map<number, ReadElement>;
  relationships: [name: string, source: number, target: number][];
  lengthUnit: LengthUnit;
  schema: string;
}

/** A project, site, building or storey. */
export interface Place {
  className: string;
  name: string;
  /** In metres, for storeys. */
  height?: number;
}

/** A place in the model, and the file that brought it. */
type KnownPlace = Place & { id: Id; parent?: Id; file: ReadFile };

/** What tells that two places of a class are the same, the surest first. */
const COMPARISONS: ((place: Place, other: Place, isOnlyOther: boolean) => boolean)[] = [
  (place, other) => place.name === other.name && !(gapBetween(place, other) > HALF_A_STOREY),
  (place, other) => gapBetween(place, other) <= FLOOR_THICKNESS,
  (place, other) => place.name === other.name,
  // Tools often leave out the name of a building, and a project may have one for each discipline.
  ({ name, className }, other, isOnlyOther) =>
    isOnlyOther && className !== 'IfcBuildingStorey' && (!name || !other.name || className === 'IfcProject'),
];

/** Adds files to a model so that those of one house share its project, site, building and storeys. */
export class SharedPlaces {
  readonly #known: KnownPlace[] = [];

  constructor(readonly builder: ModelBuilder) {}

  /** Returns the ids of the file's elements by their numbers in it. Shared places have those from an earlier file. */
  add(file: ReadFile): Map<number, Id> {
    const { builder } = this;
    const twins = new Map<number, Id>();
    if (this.#known.length > 0) this.#findTwins(file, twins);
    const ids = new Map<number | undefined, Id>();
    for (const [number, { element, className, name, parent }] of file.elements) {
      const twin = twins.get(number);
      // A shared place with a shape, such as the ground of a site, shows that of each file.
      const added =
        twin && !element.parts?.length ? twin : builder.add({ ...element, parent: twin ?? ids.get(parent) });
      ids.set(number, twin ?? added);
      if (twin || !isPlace(className)) continue;
      const height = file.heights.get(number);
      this.#known.push({ id: added, parent: ids.get(parent), className, name, height, file });
    }
    return ids as Map<number, Id>;
  }

  /** Starts with the project, and goes on below each pair of places that are the same. */
  #findTwins(file: ReadFile, twins: Map<number, Id>, parent?: number): void {
    const places = [...file.elements]
      .filter(([, element]) => element.parent === parent && isPlace(element.className))
      .map(([number, { className, name }]) => ({ number, className, name, height: file.heights.get(number) }));
    const found = findSamePlaces(places, (place) =>
      this.#known
        .filter((other) => other.className === place.className && other.parent === twins.get(parent!))
        .filter((other) => other.className !== 'IfcBuilding' || !areApart(file, other.file)),
    );
    for (const [{ number }, { id }] of found) twins.set(number, id);
    for (const { number } of places) if (twins.has(number)) this.#findTwins(file, twins, number);
  }
}

/** Finds the places that are the same, the surest pairs first. `othersFor` lists those that a place could be. */
export function findSamePlaces<Own extends Place, Other extends Place>(
  places: readonly Own[],
  othersFor: (place: Own) => Other[],
): Map<Own, Other> {
  const found = new Map<Own, Other>();
  const taken = new Set<Other>();
  for (const isSame of COMPARISONS) {
    for (const place of places.filter((each) => !found.has(each))) {
      const others = othersFor(place).sort((a, b) => gapBetween(place, a) - gapBetween(place, b));
      const twin = others.find((other) => !taken.has(other) && isSame(place, other, others.length === 1));
      if (!twin) continue;
      found.set(place, twin);
      taken.add(twin);
    }
  }
  return found;
}

/** Whether objects of a class are places that several files may describe. */
export function isPlace(className: string): boolean {
  return SHARED_CLASSES.includes(className);
}

/** In metres, or NaN if the places are not storeys. */
function gapBetween(a: Place, b: Place): number {
  return Math.abs((a.height ?? Number.NaN) - (b.height ?? Number.NaN));
}
