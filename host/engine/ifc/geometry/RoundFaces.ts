import type { IfcFile } from '../IfcFile';
import { FULL_TURN, linesOfArc } from './arcs';
import type { DrawnSizes } from './DrawnSizes';

const ROUND = /^IFC(CIRCLE|ELLIPSE|CYLINDRICALSURFACE|SPHERICALSURFACE|TOROIDALSURFACE)$/;
/** A damaged file's entities may refer to each other in a circle. */
const DEEPEST = 30;

/**
 * Finds the solids whose faces are round by themselves, and not because a section is swept. Only web-ifc can draw them,
 * with one number of lines for all circles of an element.
 */
export class RoundFaces {
  /** By entity. Empty if the file has no such faces. */
  readonly #lines = new Map<number, number>();

  constructor(
    readonly file: IfcFile,
    readonly sizes: DrawnSizes,
  ) {
    for (const face of file.step.idsByType.get('IFCADVANCEDFACE') ?? []) this.#lines.set(face, this.#count(face));
  }

  /** How many lines the largest circle in the shape of an element needs, or 0 if there is none. */
  linesOf(id: number, depth = 0): number {
    if (this.#lines.size === 0 || depth > DEEPEST) return 0;
    let lines = this.#lines.get(id);
    if (lines === undefined) {
      lines = this.#most(id, (part) => this.linesOf(part, depth + 1));
      this.#lines.set(id, lines);
    }
    return lines;
  }

  #count(id: number, depth = 0): number {
    if (depth > DEEPEST) return 0;
    const { step } = this.file;
    if (!ROUND.test(step.typeOf(id))) return this.#most(id, (part) => this.#count(part, depth + 1));
    const [, ...numbers] = step.argumentsOf(id).split(',');
    const radius = Math.max(...numbers.map((number) => Number.parseFloat(number)));
    return linesOfArc(radius, FULL_TURN, { metres: this.sizes.metresOf(id) });
  }

  #most(id: number, linesOf: (part: number) => number): number {
    return this.file.step.referencesOf(id).reduce((most, part) => Math.max(most, linesOf(part)), 0);
  }
}
