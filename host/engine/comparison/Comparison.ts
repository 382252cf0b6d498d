import type { ComparisonFilter } from '../../../src/app/comparison/messages';
import { type Part, packGeometry, partsOf } from '../model/geometry/packGeometry';
import type { OpenModel } from '../model/OpenModel';
import type { Geometry, Group, Point } from '../model/types';
import type { Ghost, Look, Paint } from '../scene/PaintLayers';
import { legendColorOf } from '../scene/PaintLayers';
import type { Differences } from './compareVersions';

const DiffStatus = {
  NoChange: 0,
  Added: 1,
  Deleted: 2,
  Data: 4,
  GeometryAfter: 16,
  GeometryBefore: 24,
  BothAfter: 30,
  BothBefore: 32,
} as const;
type DiffStatus = (typeof DiffStatus)[keyof typeof DiffStatus];

/**
 * The colours and switches with which the scripts' legend starts. Changes are seen and picked through the unchanged
 * elements, and a new shape shows through the former one.
 */
const START_LOOKS: [number, Look][] = [
  [DiffStatus.NoChange, { color: 0xc0c0c0, opacity: 0.12, isBackdrop: true }],
  [DiffStatus.Added, { color: 0x00ff00 }],
  [DiffStatus.Deleted, { color: 0xff0000 }],
  [DiffStatus.Data, { color: 0xffff00 }],
  [DiffStatus.GeometryAfter, { color: 0x00ffff }],
  [DiffStatus.GeometryBefore, { color: 0x0000ff, opacity: 0.6, isHidden: true }],
  [DiffStatus.BothAfter, { color: 0xff00ff }],
  [DiffStatus.BothBefore, { color: 0xc000ff, opacity: 0.6, isHidden: true }],
];

/** The statuses of one version's elements: of those that only it has, and of its side of a changed shape. */
const NEWER = { alone: DiffStatus.Added, geometry: DiffStatus.GeometryAfter, both: DiffStatus.BothAfter };
const OLDER = { alone: DiffStatus.Deleted, geometry: DiffStatus.GeometryBefore, both: DiffStatus.BothBefore };

/**
 * The changes from the older to the newer of two versions, as they are shown in the one that is open. What only the
 * other version has is shown as ghosts. Their properties are read from that version, which has to stay open.
 */
export class Comparison {
  readonly counts: { added: number; deleted: number; modified: number; unchanged: number };
  /** By element index of the open model. Unchanged elements are left out. */
  readonly #statuses = new Map<number, DiffStatus>();
  readonly #ghosts: (Omit<Ghost, 'look'> & { status: DiffStatus })[];
  readonly #ghostGeometry: Geometry;
  readonly #looks = new Map(START_LOOKS);

  /** In the differences, the open version is the first. */
  constructor(
    open: OpenModel,
    readonly other: OpenModel,
    { matches, onlyInFirst, onlyInSecond, secondGeometry, toFirst }: Differences,
    readonly otherName: string,
    isOpenNewer: boolean,
  ) {
    const [own, others] = isOpenNewer ? [NEWER, OLDER] : [OLDER, NEWER];
    const absent = onlyInSecond.map((element) => ({ element, twin: -1, status: others.alone as DiffStatus }));
    for (const element of onlyInFirst) this.#statuses.set(element, own.alone);
    for (const { first, second, hasOtherData, hasOtherGeometry } of matches) {
      const change = hasOtherData ? 'both' : 'geometry';
      if (hasOtherGeometry) absent.push({ element: second, twin: first, status: others[change] });
      if (hasOtherGeometry || hasOtherData) this.#statuses.set(first, hasOtherGeometry ? own[change] : DiffStatus.Data);
    }

    const modelIds = idsByName(other.models, open.models);
    const categoryIds = idsByName(other.categories, open.categories);
    this.#ghosts = absent.map(({ element, twin, status }) => {
      const modelId = modelIds[other.elementModels[element]];
      return { element, twin, status, modelId, categoryId: categoryIds[other.elementCategories[element]] };
    });
    this.#ghostGeometry = packGeometry(
      absent.map(({ element }) => partsOf(secondGeometry, element).map((part) => moved(part, toFirst))),
    );

    const [added, deleted] = isOpenNewer ? [onlyInFirst, onlyInSecond] : [onlyInSecond, onlyInFirst];
    const modified = this.#statuses.size - onlyInFirst.length;
    this.counts = { added: added.length, deleted: deleted.length, modified, unchanged: matches.length - modified };
  }

  get paint(): Paint {
    const lookOf = (status: DiffStatus) => this.#looks.get(status)!;
    return {
      looks: new Map(Array.from(this.#statuses, ([element, status]) => [element, lookOf(status)])),
      others: lookOf(DiffStatus.NoChange),
      ghosts: {
        model: this.other,
        modelName: this.otherName,
        geometry: this.#ghostGeometry,
        elements: this.#ghosts.map(({ status, ...ghost }) => ({ ...ghost, look: lookOf(status) })),
      },
    };
  }

  setFilter(filter: ComparisonFilter): void {
    const { diffStatusId, IsDisplayed } = filter;
    const look = this.#looks.get(diffStatusId);
    if (!look) throw new Error(`There is no difference status ${diffStatusId}`);
    this.#looks.set(diffStatusId, { ...look, color: legendColorOf(filter), isHidden: !IsDisplayed });
  }
}

/** For each group, the id of the other group with the same name, or the empty text. */
function idsByName(groups: Group[], others: Group[]): string[] {
  const ids = new Map(others.map(({ name, id }) => [name, id]));
  return groups.map(({ name }) => ids.get(name) ?? '');
}

function moved(part: Part, offset: Point): Part {
  const matrix = Array.from(part.matrix);
  for (const axis of [0, 1, 2]) matrix[12 + axis] += offset[axis];
  return { ...part, matrix };
}
