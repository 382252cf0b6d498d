import type { OpenModel } from '../model/OpenModel';

/** What stands in a place, such as a storey, is no part of it. Files that were packaged long ago tell no base classes. */
const PLACES = [
  ['IFC', 'IfcSpatialElement'],
  ['IFC', 'IfcSpatialStructureElement'],
  ['IFC', 'IfcProject'],
  ['IFC', 'IfcSite'],
  ['IFC', 'IfcBuilding'],
  ['IFC', 'IfcBuildingStorey'],
  ['IFC', 'IfcSpace'],
  ['ProcessPlant', 'Area'],
  ['Building', 'Zone'],
];

/** Tells what belongs to the assemblies of a model. Stairs and curtain walls often have a shape only in their parts. */
export class Assemblies {
  readonly #placeClasses: ReadonlySet<number>;

  constructor(readonly model: OpenModel) {
    this.#placeClasses = new Set(PLACES.flatMap(([schema, name]) => model.classIdsOf(schema, name)));
  }

  /** Some elements with all their parts, each once. */
  withParts(elements: Iterable<number>): Set<number> {
    const found = new Set(elements);
    for (const element of found) {
      for (const child of this.model.childrenOf(element)) if (this.#isPart(child)) found.add(child);
    }
    return found;
  }

  /** An element, and the assemblies that it is a part of, from the innermost to the outermost. */
  withAssemblies(element: number): number[] {
    const found = [element];
    for (let part = element; this.#isPart(part); part = this.model.parents[part]) found.push(this.model.parents[part]);
    return found;
  }

  /**
   * Returns whether two elements are in a job only because one assembly is. `chosen` has the elements that are there for
   * their own sake. If one assembly is a part of another and both were chosen, they are two, and can clash.
   */
  testForOneAssembly(chosen: ReadonlySet<number>): (a: number, b: number) => boolean {
    // Most elements are chosen themselves, and this is asked for each pair.
    const chosenFor = (element: number) =>
      chosen.has(element) ? element : this.withAssemblies(element).find((each) => chosen.has(each));
    return (a, b) => chosenFor(a) === chosenFor(b);
  }

  /** A set of one model has nothing of another, such as the foundation of its pump. */
  #isPart(element: number): boolean {
    const { parents, elementModels, elementClasses } = this.model;
    const parent = parents[element];
    if (parent < 0 || elementModels[parent] !== elementModels[element]) return false;
    return !this.#placeClasses.has(elementClasses[parent]);
  }
}
