import type { IfcFile } from '../IfcFile';
import { isPlain, OPERATORS, scalesOf } from './rewriteOperators';

const LARGEST_SCALE = 1e6;
/** Sizes that differ by less than this share count as the same, so that a damaged file's circles come to an end. */
const SAME_SIZE = 0.99;

/** Entities that draw others at another size. */
const SCALING = ['IFCMAPPEDITEM', 'IFCDERIVEDPROFILEDEF'];

/** Tells how large the shapes of a file are in the model, where one may be drawn several times at different sizes. */
export class DrawnSizes {
  /** By what the largest drawing of an entity is scaled. It stays empty if the file scales nothing. */
  readonly #scales = new Map<number, number>();

  constructor(
    readonly file: IfcFile,
    private readonly metresOfUnit: number,
  ) {
    const { idsByType } = file.step;
    const scales = OPERATORS.some((type) => idsByType.get(type)?.some((id) => this.#scaleOf(id) !== 1));
    if (scales) this.#follow(idsByType.get('IFCPRODUCTDEFINITIONSHAPE') ?? []);
  }

  /** How many metres one unit of an entity's coordinates makes in the model. */
  metresOf(id: number): number {
    return this.metresOfUnit * (this.#scales.get(id) ?? 1);
  }

  #follow(shapes: number[]): void {
    const { step } = this.file;
    const open = shapes.map((id) => ({ id, scale: 1 }));
    for (let next = open.pop(); next; next = open.pop()) {
      const { id, scale } = next;
      if ((this.#scales.get(id) ?? 0) >= scale * SAME_SIZE || scale > LARGEST_SCALE) continue;
      this.#scales.set(id, scale);
      const references = step.referencesOf(id);
      // Both have the transformation as their last reference.
      const factor = SCALING.includes(step.typeOf(id)) ? this.#scaleOf(references.at(-1)) : 1;
      for (const reference of references) open.push({ id: reference, scale: scale * factor });
    }
  }

  #scaleOf(operator: number | undefined): number {
    if (operator === undefined || isPlain(this.file, operator)) return 1;
    return Math.max(...scalesOf(this.file.get(operator)).map(Math.abs));
  }
}
