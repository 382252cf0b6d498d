import type { IfcAPI } from 'web-ifc';
import { IfcSchema } from './IfcSchema';
import { readTimeStamp } from './readTimeStamp';
import { startWebIfc } from './startWebIfc';
import { StepFile } from './step/StepFile';
import { type Item, parseArguments } from './step/values';
import { ifcTexts } from './strings';

/** One item, or the items of a list. An attribute without a value is undefined. */
export type Attribute = Item[] | undefined;

/** The attributes of an entity by name. Files from outside may leave out any of them. */
export type Entity = Record<string, Attribute>;

/** How many bytes at each end of a file are searched for its opening and closing words. */
const MARGIN = 65_536;

/**
 * The entities of an IFC file, known by their numbers. They are parsed here and not by web-ifc, which is slower at it
 * and drops the values that real tools write a little outside the standard.
 */
export class IfcFile {
  private constructor(
    readonly step: StepFile,
    readonly schema: IfcSchema,
    /** A fresh instance of web-ifc, for meshing this file. */
    readonly api: IfcAPI,
  ) {}

  /** Rejects with a message for the user. The caller has checked that the file is whole. */
  static async open(bytes: Uint8Array): Promise<IfcFile> {
    const api = await startWebIfc();
    const step = new StepFile(bytes);
    const schemaName = textOf(parseArguments(step.header('FILE_SCHEMA'))[0]);
    return new IfcFile(step, new IfcSchema(api, schemaName, step.idsByType.keys()), api);
  }

  /** When the file was written, or undefined if it does not say. */
  get timeStamp(): number | undefined {
    return readTimeStamp(textOf(parseArguments(this.step.header('FILE_NAME'))[1]));
  }

  /** The entities of a type and of its subtypes. */
  idsOf(typeCode: number): number[] {
    return [...this.step.idsByType].flatMap(([type, ids]) => (this.schema.isA(type, typeCode) ? ids : []));
  }

  all(typeCode: number): Entity[] {
    return this.idsOf(typeCode).map((id) => this.get(id));
  }

  /** A missing or unknown entity has no attributes, so that it spoils nothing else. */
  get(id: number | undefined): Entity {
    const entity: Entity = {};
    if (id === undefined) return entity;
    const type = this.step.typeOf(id);
    const values = parseArguments(this.step.argumentsOf(id));
    // The first of its four arguments is always "*", and some files leave it out.
    if (type === 'IFCSIUNIT' && values.length === 3) values.unshift([]);
    for (const { name, position, valueType } of this.schema.attributesOf(type)) {
      if (!values[position]?.length) continue;
      entity[name] = values[position];
      for (const item of values[position]) item.name ??= valueType;
    }
    return entity;
  }

  /** The entity that an attribute refers to. */
  follow(attribute: Attribute): Entity {
    return this.get(references(attribute)[0]);
  }

  followAll(attribute: Attribute): Entity[] {
    return references(attribute).map((id) => this.get(id));
  }

  /** For each entity that one attribute of a relation refers to, the entities that another attribute refers to. */
  relate(relationCode: number, from: string, to: string): Map<number, number[]> {
    const related = new Map<number, number[]>();
    for (const id of this.idsOf(relationCode)) {
      const relation = this.get(id);
      const targets = references(relation[to]);
      for (const source of references(relation[from])) {
        const known = related.get(source);
        if (known) for (const target of targets) known.push(target);
        else related.set(source, [...targets]);
      }
    }
    return related;
  }

  /** Such as "IfcWall". */
  typeName(id: number): string {
    return this.schema.spell(this.step.typeOf(id));
  }

  /** The names of all types from which the entity's own type derives. */
  baseTypeNames(id: number): string[] {
    return this.schema.basesOf(this.step.typeOf(id));
  }
}

export function references(attribute: Attribute = []): number[] {
  return attribute.filter(({ kind }) => kind === 'reference').map(({ value }) => Number(value));
}

export function textOf(attribute: Attribute): string {
  return String(attribute?.[0]?.value ?? '');
}

export function numbersOf(attribute: Attribute = []): number[] {
  return attribute.map(({ value }) => Number(value));
}

/** Rejects with a message for the user if something is not a whole IFC file. */
export async function checkIsWhole(file: Blob): Promise<void> {
  if (file.size === 0) throw new Error(ifcTexts.fileIsEmpty);
  const [start, end] = await Promise.all([file.slice(0, MARGIN).text(), file.slice(-MARGIN).text()]);
  if (start.startsWith('PK')) throw new Error(ifcTexts.fileIsZipArchive);
  if (!start.includes('ISO-10303-21')) throw new Error(ifcTexts.fileIsNoIfcFile);
  if (!end.includes('END-ISO-10303-21')) throw new Error(ifcTexts.fileIsIncomplete);
}
