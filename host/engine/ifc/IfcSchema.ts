import { Constructors, FromRawLineData, type IfcAPI, InheritanceDef, SchemaNames } from 'web-ifc';
import { ifcTexts } from './strings';

interface AttributeDefinition {
  name: string;
  position: number;
  /** Such as "IFCLENGTHMEASURE". References, enumerations and choices have none. */
  valueType?: string;
}

/** The versions that web-ifc knows, by its own numbers for them. The first pattern that matches counts. */
const VERSIONS: [pattern: RegExp, version: number][] = [
  [/^IFC2X/i, 1],
  [/^IFC4[X.]\d/i, 3],
  [/^IFC4/i, 2],
];
const POSITIONS = Array.from({ length: 64 }, (_, position) => position);

/**
 * The entity types of one version of IFC, as web-ifc's tables describe them. Tools mix versions, so a type that this
 * version lacks is looked up in the others.
 */
export class IfcSchema {
  readonly #versions: number[];
  readonly #types = new Map<string, { code: number; spelling: string; bases: string[] }>();
  readonly #attributes = new Map<string, AttributeDefinition[]>();

  /**
   * Throws a message for the user if the name is not that of a version of IFC. web-ifc is asked for all types at once,
   * because a damaged file may make it crash later.
   */
  constructor(api: IfcAPI, declaredName: string, types: Iterable<string>) {
    const version = VERSIONS.find(([pattern]) => pattern.test(declaredName))?.[1];
    if (!version) throw new Error(ifcTexts.unknownIfcVersion);
    this.#versions = [version, ...VERSIONS.map(([, other]) => other)];
    for (const type of types) {
      const code = api.GetTypeCodeFromName(type);
      const bases = this.#basesOf(code).map((base) => api.GetNameFromTypeCode(base));
      this.#types.set(type, { code, spelling: api.GetNameFromTypeCode(code), bases });
    }
  }

  /** The version's name without addenda, such as "IFC4". */
  get name(): string {
    return SchemaNames[this.#versions[0]][0];
  }

  /** "IFCWALL" becomes "IfcWall". */
  spell(type: string): string {
    return this.#types.get(type)?.spelling ?? '';
  }

  /** The names of all types from which a type derives: for "IFCWALLSTANDARDCASE" also "IfcWall". */
  basesOf(type: string): string[] {
    return this.#types.get(type)?.bases ?? [];
  }

  /** Whether a type is the one with this code, or one of its subtypes. */
  isA(type: string, baseCode: number): boolean {
    const code = this.#codeOf(type);
    return code === baseCode || (InheritanceDef[this.#versionOf(code)]?.[baseCode]?.includes(code) ?? false);
  }

  attributesOf(type: string): AttributeDefinition[] {
    if (!this.#attributes.has(type)) this.#attributes.set(type, this.#probe(type));
    return this.#attributes.get(type)!;
  }

  #codeOf(type: string): number {
    return this.#types.get(type)?.code ?? 0;
  }

  #basesOf(code: number): number[] {
    const subtypes = Object.entries<number[]>(InheritanceDef[this.#versionOf(code)] ?? {});
    return subtypes.filter(([, codes]) => codes.includes(code)).map(([base]) => Number(base));
  }

  #versionOf(code: number): number {
    return this.#versions.find((version) => Constructors[version][code]) ?? 0;
  }

  /** web-ifc has no table of attributes, so this builds two dummy entities and sees where their arguments end up. */
  #probe(type: string): AttributeDefinition[] {
    const code = this.#codeOf(type);
    const version = this.#versionOf(code);
    if (!version) return [];
    const valueOrList = Object.assign([], { value: 0 });
    const typed = FromRawLineData[version][code](POSITIONS.map(() => valueOrList));
    // Files hold a placeholder for a unit's dimensions, which web-ifc does not count.
    const skipped = type === 'IFCSIUNIT' ? 1 : 0;
    return Object.entries<number>(Constructors[version][code](POSITIONS))
      .filter(([, position]) => POSITIONS.includes(position))
      .map(([name, position]) => ({ name, position: position + skipped, valueType: typed[name]?.name }));
  }
}
