import { ModelBuilder } from '../model/ModelBuilder';
import type { Id } from '../model/types';
import { VOLUMES } from '../model/volumes';
import { addView, seeAll } from '../thumbnails/views';
import { ROUND_RULES } from './geometry/arcs';
import { IfcMeshes } from './geometry/IfcMeshes';
import { readMapConversion, readNorth } from './geometry/mapConversion';
import { bringTogether, moveToZero } from './geometry/places';
import { bodiesOf } from './geometry/rewriteBodies';
import { checkIsWhole, IfcFile, textOf } from './IfcFile';
import { IfcUnits } from './IfcUnits';
import { GEOMETRY_LOST, PROBLEM } from './lostGeometry';
import { IfcProperties } from './properties/IfcProperties';
import { spaced } from './properties/PropertySets';
import { isPlace, type ReadElement, type ReadFile, SharedPlaces } from './SharedPlaces';
import { ifcTexts } from './strings';
import { readHierarchy, readRelationships, storeyHeight } from './structure';

export { prepareWebIfc } from './startWebIfc';

const SCHEMA = 'IFC';
/** The share of the work that is done once the file is parsed and its relations are read. */
const PARSED = 0.15;
/** How many objects are meshed in one call, and between two reports of progress. */
const BATCH_SIZE = 50;

/** These are cut out of other elements. Drawn, they would fill the holes again. */
const VOIDS = ['Opening Element', 'Opening', 'Voiding Feature'];

/** Predefined types that say nothing about an object. */
const UNNAMED_TYPES = ['', 'NOTDEFINED', 'USERDEFINED'];

/** For geometry to which the file gives no colour, by category. */
const GREY = 0xc4c8ccff;
const DEFAULT_COLORS = new Map<string, number>([
  ['Wall', 0xe6e1d6ff],
  ['Slab', 0xb9b7b0ff],
  ['Roof', 0xa8604aff],
  ['Door', 0xb98c5aff],
  ['Window', 0x9fcbe480],
  ['Column', 0x7f9bb8ff],
  ['Beam', 0x7f9bb8ff],
  ['Site', 0x9db77fff],
  ...VOLUMES.map((category): [string, number] => [category, 0x6fb7e030]),
]);

export interface IfcSource {
  /** The file's name without its ending. */
  name: string;
  content: Blob;
}

type ProgressListener = (share: number) => void;

/** Reads an IFC file into a model. Rejects with a message for the user if the file is broken or shows nothing. */
export function readIfc(
  content: Uint8Array<ArrayBuffer>,
  name: string,
  onProgress?: ProgressListener,
): Promise<ModelBuilder> {
  return readIfcFiles([{ name, content: new Blob([content]) }], name, onProgress);
}

/**
 * Like `readIfc`, for files about the same place. Each of them becomes one of the models within the whole. The storeys
 * that they have in common hold the elements of all. Only one file is in memory at a time.
 */
export async function readIfcFiles(
  sources: readonly IfcSource[],
  name: string,
  onProgress: ProgressListener = () => {},
): Promise<ModelBuilder> {
  const builder = new ModelBuilder(name);
  const hasSeveral = sources.length > 1;
  const totalSize = sources.reduce((sum, { content }) => sum + content.size, 0);
  const files: ReadFile[] = [];
  let sizeRead = 0;
  let current = sources[0];
  try {
    for (current of sources) await checkIsWhole(current.content);
    for (current of withDistinctNames(sources)) {
      const { size } = current.content;
      const onShare = (share: number) => onProgress((sizeRead + share * size) / totalSize);
      files.push(await readFile(builder, current, onShare));
      sizeRead += size;
    }
  } catch (error) {
    throw hasSeveral ? new Error(`${current.name}\n\n${(error as Error).message}`, { cause: error }) : error;
  }
  bringTogether(files);
  const drawn = files.filter(({ matrices }) => matrices.length > 0);
  if (drawn.length === 0) throw new Error(ifcTexts.noGeometry);
  builder.facts.schemas = [...new Set(files.map(({ schema }) => schema))].sort();
  builder.facts.roundRules = ROUND_RULES;
  builder.facts.lengthUnit = drawn[0].lengthUnit;
  builder.facts.north = drawn.find(({ north }) => north !== undefined)?.north;
  builder.facts.origin = moveToZero(files);
  addElements(builder, files);
  addViews(builder);
  return builder;
}

function withDistinctNames(sources: readonly IfcSource[]): IfcSource[] {
  return sources.map((source, i) => {
    const namesakes = sources.slice(0, i).filter(({ name }) => name === source.name).length;
    return namesakes > 0 ? { ...source, name: `${source.name} (${namesakes + 1})` } : source;
  });
}

/** Reads the elements of a file, which become a model of its name. */
async function readFile(
  builder: ModelBuilder,
  { name, content }: IfcSource,
  onProgress: ProgressListener,
): Promise<ReadFile> {
  const file = await IfcFile.open(new Uint8Array(await content.arrayBuffer()));
  const units = new IfcUnits(file);
  const meshes = new IfcMeshes(file, units);
  const { facts } = builder;
  facts.creationDate = Math.max(facts.creationDate, file.timeStamp ?? Date.now());
  facts.hasImportDate ||= file.timeStamp === undefined;
  const model = builder.model(name);
  const properties = new IfcProperties(file, units, builder);
  const hierarchy = [...readHierarchy(file, (id) => properties.hasPropertySets(id))];
  const elements = new Map<number, ReadElement>();
  const heights = new Map<number, number>();
  for (let start = 0; start < hierarchy.length; start += BATCH_SIZE) {
    onProgress(PARSED + ((1 - PARSED) * start) / hierarchy.length);
    const batch = hierarchy.slice(start, start + BATCH_SIZE);
    const objects = new Map(batch.map(([id]) => [id, readObject(file, id)]));
    const drawn = [...objects.values()].filter(isDrawn).map(({ id }) => id);
    const parts = await meshes.read(drawn, (id) => DEFAULT_COLORS.get(objects.get(id)!.category) ?? GREY);
    for (const [id, parent] of batch) {
      const object = objects.get(id)!;
      const { attributes, className } = object;
      const values = properties.valuesOf(id, attributes);
      if (!parts.get(id)?.length && hasBody(file, object)) values.set(builder.property(PROBLEM), GEOMETRY_LOST);
      const element = { ...describe(builder, object), model, parts: parts.get(id), values };
      elements.set(id, { element, className, name: textOf(attributes.Name), parent });
      if (className === 'IfcBuildingStorey') heights.set(id, storeyHeight(file, attributes) * units.length.metres);
    }
  }
  const toMap = readMapConversion(file, units, properties);
  const relationships = readRelationships(file);
  const north = readNorth(file, toMap);
  const { matrices } = meshes;
  const schema = file.schema.name;
  return { elements, heights, relationships, matrices, toMap, north, lengthUnit: units.length, schema };
}

function addElements(builder: ModelBuilder, files: readonly ReadFile[]): void {
  const places = new SharedPlaces(builder);
  const storeyHeights: Record<Id, number> = {};
  for (const file of files) {
    const ids = places.add(file);
    for (const [storey, height] of file.heights) storeyHeights[ids.get(storey)!] ??= height;
    for (const [relationship, source, target] of file.relationships) {
      if (ids.has(source) && ids.has(target)) builder.relate(relationship, ids.get(source)!, ids.get(target)!);
    }
  }
  builder.facts.storeyHeights = storeyHeights;
}

type IfcObject = ReturnType<typeof readObject>;

function readObject(file: IfcFile, id: number) {
  const className = file.typeName(id);
  const plainName = className.replace(/(Standard|Elemented)Case$/, '');
  const category = labelOfClass(plainName);
  return { id, attributes: file.get(id), className, plainName, category, bases: file.baseTypeNames(id) };
}

/** "IfcFlowTerminal" becomes "Flow Terminal". */
function labelOfClass(name: string): string {
  return spaced(name.replace(/^Ifc/, ''));
}

function isDrawn({ attributes, category }: IfcObject): boolean {
  return Boolean(attributes.Representation) && !VOIDS.includes(category);
}

function hasBody(file: IfcFile, object: IfcObject): boolean {
  const bodies = isDrawn(object) ? bodiesOf(file, object.attributes) : [];
  return bodies.some(({ RepresentationType }) => textOf(RepresentationType) !== 'BoundingBox');
}

function describe(builder: ModelBuilder, object: IfcObject) {
  const { id, attributes, className, plainName, bases } = object;
  const category = builder.category(object.category);
  const classLabel = labelOfClass(className);
  const classId = builder.class(SCHEMA, className, classLabel, bases);
  // People look for "Wall", also in a model that has nothing but walls of the class "Wall Standard Case".
  if (plainName !== className) {
    const basesOfPlain = bases.filter((base) => base !== plainName);
    builder.class(SCHEMA, plainName, object.category, basesOfPlain);
  }
  return {
    label: labelOf(object),
    globalId: textOf(attributes.GlobalId) || `#${id}`,
    classId,
    category,
    subCategory: isDrawn(object) ? builder.subCategory(category, subCategoryOf(object)) : undefined,
  };
}

function labelOf({ id, attributes, className, category }: IfcObject): string {
  const names = [attributes.Name, attributes.LongName].map(textOf);
  // The short name of a project is its number in the author's office, and that of a room its number in the building.
  if (className === 'IfcProject') names.reverse();
  if (className === 'IfcSpace' && names.every(Boolean)) return joinNames(names);
  return names.find(Boolean) ?? (isPlace(className) ? category : `${category} #${id}`);
}

/** Some tools repeat the number of a room in its name, or the name after the number. */
function joinNames([short, long]: string[]): string {
  if (wordsOf(short).includes(wordsOf(long))) return short;
  return long.startsWith(`${short} `) ? long : `${short} ${long}`;
}

/** Returns the words of a name between blanks, so that the room "2" is not found in "12". */
function wordsOf(name: string): string {
  return ` ${(name.toLowerCase().match(/[\p{L}\p{N}]+/gu) ?? []).join(' ')} `;
}

/** The standard's name for the kind of object, as in "Landing" or "Hollowcore", or else the author's. */
function subCategoryOf({ attributes, category }: IfcObject): string {
  const predefined = textOf(attributes.PredefinedType);
  if (UNNAMED_TYPES.includes(predefined)) return textOf(attributes.ObjectType) || category;
  return predefined[0] + predefined.slice(1).toLowerCase().replaceAll('_', ' ');
}

function addViews(builder: ModelBuilder): void {
  const volumes = builder.categories.filter(({ name }) => VOLUMES.includes(name)).map(({ id }) => id);
  const hasMoreThanVolumes = builder.elements.some(
    ({ category, parts }) => parts?.length && !volumes.includes(category),
  );
  const hidden = hasMoreThanVolumes ? volumes : [];
  addView(builder, ifcTexts.viewOfAll, seeAll(builder, [0.8, -1, 0.7]), hidden);
  addView(builder, ifcTexts.viewFromFront, seeAll(builder, [0, -1, 0], { isPerspective: false }), hidden);
  addView(builder, ifcTexts.viewFromTop, seeAll(builder, [0, 0, 1], { isPerspective: false }), hidden);
}
