import { ModelBuilder } from '../model/ModelBuilder';
import type { Id } from '../model/types';
import { addView, seeAll } from '../thumbnails/views';
import { IfcFile, textOf } from './IfcFile';
import { IfcMeshes } from './IfcMeshes';
import { IfcProperties, spaced } from './IfcProperties';
import { IfcUnits } from './IfcUnits';
import { readHierarchy, readRelationships } from './structure';

const SCHEMA = 'IFC';
/** The share of the work that is done once the file is parsed and its relations are read. */
const PARSED = 0.15;
const PROGRESS_REPORTS = 100;

/** These are cut out of other elements. Drawn, they would fill the holes again. */
const VOIDS = ['Opening Element', 'Opening', 'Voiding Feature'];
/** These fill whole rooms, so the views hide them. */
const VOLUMES = ['Space', 'Spatial Zone', 'External Spatial Element'];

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

/** Reads an IFC file into a model. Rejects with a message for the user if the file is broken or shows nothing. */
export async function readIfc(
  bytes: Uint8Array,
  name: string,
  onProgress?: (share: number) => void,
): Promise<ModelBuilder> {
  const file = await IfcFile.open(bytes);
  try {
    const builder = readElements(file, name, onProgress);
    if (builder.geometry.shapes.length === 0) throw new Error('The file contains no 3D geometry that can be shown.');
    addViews(builder);
    return builder;
  } finally {
    file.close();
  }
}

function readElements(file: IfcFile, name: string, onProgress?: (share: number) => void): ModelBuilder {
  const units = new IfcUnits(file);
  const builder = new ModelBuilder(name, { creationDate: file.timeStamp ?? Date.now(), lengthUnit: units.length });
  const properties = new IfcProperties(file, units, builder);
  const meshes = new IfcMeshes(file);
  const hierarchy = readHierarchy(file);
  const reportEvery = Math.ceil(hierarchy.size / PROGRESS_REPORTS);
  const ids = new Map<number | undefined, Id>();
  for (const [id, parent] of hierarchy) {
    if (ids.size % reportEvery === 0) onProgress?.(PARSED + ((1 - PARSED) * ids.size) / hierarchy.size);
    ids.set(id, addElement(properties, meshes, id, ids.get(parent)));
  }
  for (const [relationship, source, target] of readRelationships(file)) {
    if (ids.has(source) && ids.has(target)) builder.relate(relationship, ids.get(source)!, ids.get(target)!);
  }
  builder.facts.origin = meshes.moveToZero();
  return builder;
}

function addElement(properties: IfcProperties, meshes: IfcMeshes, id: number, parent?: Id): Id {
  const { file, builder } = properties;
  const object = file.get(id);
  const className = file.typeName(id);
  const classLabel = spaced(className.replace(/^Ifc/, ''));
  const category = classLabel.replace(/ (Standard|Elemented) Case$/, '');
  const isDrawn = Boolean(object.Representation) && !VOIDS.includes(category);
  const parts = isDrawn ? meshes.partsOf(id, DEFAULT_COLORS.get(category) ?? GREY) : [];
  const values = properties.valuesOf(id, object);
  if (!parts)
    values.set(
      builder.property({ group: 'Import', label: 'Problem', type: 'string', unit: '' }),
      'The geometry could not be read',
    );
  return builder.add({
    label: textOf(object.Name) || textOf(object.LongName) || `${classLabel} #${id}`,
    globalId: textOf(object.GlobalId) || `#${id}`,
    classId: builder.class(SCHEMA, className, classLabel),
    model: builder.model(builder.facts.name),
    category: builder.category(category),
    parent,
    parts,
    values,
  });
}

function addViews(builder: ModelBuilder): void {
  const volumes = builder.categories.filter(({ name }) => VOLUMES.includes(name)).map(({ id }) => id);
  const hasMoreThanVolumes = builder.elements.some(
    ({ category, parts }) => parts?.length && !volumes.includes(category),
  );
  const hidden = hasMoreThanVolumes ? volumes : [];
  addView(builder, 'Entire Model', seeAll(builder, [0.8, -1, 0.7]), hidden);
  addView(builder, 'Front', seeAll(builder, [0, -1, 0], { isPerspective: false }), hidden);
  addView(builder, 'Top', seeAll(builder, [0, 0, 1], { isPerspective: false }), hidden);
}
