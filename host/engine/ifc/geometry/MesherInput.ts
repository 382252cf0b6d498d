import { joinBytes } from '../../model/modelFile';
import type { IfcFile } from '../IfcFile';
import { splitList } from '../step/values';

/** Entities that have no bearing on geometry, and often make up half of a file. */
const DATA_ONLY = /^IFC(PROPERTY|QUANTITY|ELEMENTQUANTITY|COMPLEXPROPERTY|RELDEFINESBYPROPERTIES)/;

const REFERENCE = /#(\d+)/g;
/** Deeper references count by their numbers. */
const DEEPEST_CONTENT = 8;

export type Argument = string | number | readonly (string | number)[];

/** A copy of a file for web-ifc to mesh, in which entities can be replaced and added. Arguments are handled as text. */
export class MesherInput {
  #changed = new Map<number, { type: string; values: string }>();
  #nextId: number;

  constructor(readonly file: IfcFile) {
    this.#nextId = file.step.firstFreeId;
    for (const id of file.step.withLoneQuotes) {
      const values = this.argumentsOf(id).map((value) => (value.includes("'") ? '$' : value));
      this.replace(id, file.step.typeOf(id), ...values);
    }
    // web-ifc would take the next argument for the one that is left blank.
    for (const id of file.step.withBlanks) {
      const values = this.argumentsOf(id).map((value) => value || '$');
      this.replace(id, file.step.typeOf(id), ...values);
    }
  }

  /** The file's own entities of exactly this type. */
  idsOf(type: string): number[] {
    return this.file.step.idsByType.get(type) ?? [];
  }

  /** Rewrites entities one by one. If one is too damaged to be read, it stays as it is, and spoils no other. */
  rewriteEach(ids: Iterable<number>, rewrite: (id: number) => void): void {
    for (const id of ids) {
      try {
        rewrite(id);
      } catch {}
    }
  }

  /** The arguments of an entity, with the changes made so far. */
  argumentsOf(id: number): string[] {
    return splitList(this.#changed.get(id)?.values ?? this.file.step.argumentsOf(id));
  }

  /** What an entity says, with what the entities say to which it refers, but without one of these. */
  contentOf(id: number, leftOut?: number, depth = 0): string {
    const { step } = this.file;
    const values = step.argumentsOf(id);
    if (depth === DEEPEST_CONTENT) return values;
    return values.replace(REFERENCE, (_, number) => {
      const referred = Number(number);
      return referred === leftOut ? '' : step.typeOf(referred) + this.contentOf(referred, leftOut, depth + 1);
    });
  }

  replace(id: number, type: string, ...values: Argument[]): void {
    this.#changed.set(id, {
      type,
      values: `(${values.map((value) => (Array.isArray(value) ? `(${value})` : value))})`,
    });
  }

  /** Returns the reference to the new entity, such as "#12". */
  add(type: string, ...values: Argument[]): string {
    this.replace(this.#nextId, type, ...values);
    return `#${this.#nextId++}`;
  }

  toBytes(): Uint8Array {
    const { step, schema } = this.file;
    const encoder = new TextEncoder();
    const head = encoder.encode(`ISO-10303-21;\nHEADER;\nFILE_SCHEMA(('${schema.name}'));\nENDSEC;\nDATA;\n`);
    const lines = [...this.#changed].map(([id, { type, values }]) => `\n#${id}=${type}${values};`);
    const tail = encoder.encode(`${lines.join('')}\nENDSEC;\nEND-ISO-10303-21;\n`);
    const unneeded = [...step.idsByType].flatMap(([type, ids]) => (DATA_ONLY.test(type) ? ids : []));
    return joinBytes([head, step.without([...unneeded, ...this.#changed.keys()]), tail]);
  }
}

/** Writes a number as the format demands: with a point, and with a capital before an exponent. */
export function real(value: number): string {
  return value.toExponential(15).toUpperCase();
}
