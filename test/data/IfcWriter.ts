/** Writes IFC files for tests and benchmarks. References to entities are texts such as "#12". */
export class IfcWriter {
  readonly context: string;
  readonly site: string;
  readonly building: string;
  readonly storey: string;
  readonly storeyPlacement: string;
  /**
   * An entity's number is its position here plus one, so entries are only appended, and none is
   * removed or reordered.
   */
  #lines: string[] = [];
  #contained: string[] = [];

  /** Starts a project with one site, building and storey. `siteAt` is in the length unit. */
  constructor(
    readonly schema: 'IFC2X3' | 'IFC4' = 'IFC4',
    lengthUnit: 'mm' | 'ft' = 'mm',
    siteAt = [0, 0, 0],
  ) {
    // The nested calls run before the outer `add`, so the point becomes #1, the axes #2 and the
    // context #3.
    this.context = this.add(`IFCGEOMETRICREPRESENTATIONCONTEXT($,'Model',3,1.E-5,${this.axes()},$)`);
    const units = [this.#lengthUnit(lengthUnit), this.add('IFCSIUNIT(*,.AREAUNIT.,$,.SQUARE_METRE.)')];
    const project = this.root(
      'IFCPROJECT',
      `'Project',$,$,$,$,(${this.context}),${this.add(`IFCUNITASSIGNMENT((${units}))`)}`,
    );
    // Site, building and storey share this placement, which has no parent. `siteAt` therefore
    // shifts the model once, and products are placed relative to it.
    this.storeyPlacement = this.add(`IFCLOCALPLACEMENT($,${this.axes(siteAt)})`);
    const place = `$,$,${this.storeyPlacement},$,$,.ELEMENT.`;
    this.site = this.root('IFCSITE', `'Site',${place},$,$,$,$,$`);
    this.building = this.root('IFCBUILDING', `'Building',${place},$,$,$`);
    this.storey = this.root('IFCBUILDINGSTOREY', `'Level 1',${place},0.`);
    this.aggregate(project, this.site);
    this.aggregate(this.site, this.building);
    this.aggregate(this.building, this.storey);
  }

  /**
   * The number is taken when the call runs, after its arguments have added their own entities, so
   * references made in arguments point backwards in the file.
   */
  add(entity: string): string {
    const reference = `#${this.#lines.length + 1}`;
    this.#lines.push(`${reference}=${entity};`);
    return reference;
  }

  /** Like `add`, but what stands in square brackets becomes an entity of its own, and "<1,2>" a point. */
  nested(entity: string): string {
    // Matches a pair of brackets with none inside, so the deepest entity is added first.
    // "A([B([C()])])" adds C() as #1, B(#1) as #2 and A(#2) as #3. Without a global flag, each
    // pass replaces one pair and `test` keeps no position between passes.
    const INNERMOST = /\[([^[\]]*)\]/;
    let text = entity.replace(/<([-\d,]+)>/g, (_, list: string) => this.point(list.split(',').map(Number)));
    while (INNERMOST.test(text)) text = text.replace(INNERMOST, (_, inner: string) => this.add(inner));
    return this.add(text);
  }

  /** An entity with a global id. `attributes` begin with its name. */
  root(type: string, attributes: string): string {
    // The count of lines so far, padded to the 22 characters of an IFC global id, is unique
    // because each call adds a line. Entity #12 gets the id that ends in 11.
    return this.add(`${type}('${String(this.#lines.length).padStart(22, '0')}',$,${attributes})`);
  }

  point(coordinates: number[]): string {
    return this.add(`IFCCARTESIANPOINT((${coordinates.map(real)}))`);
  }

  axes(at = [0, 0, 0]): string {
    return this.add(`IFCAXIS2PLACEMENT3D(${this.point(at)},$,$)`);
  }

  /** A block with its lowest corner at zero. */
  block([x, y, z]: number[]): string {
    // A rectangle profile is centred on its position, so half the size moves its corner to zero: a
    // 4 by 2 block has its centre at (2.,1.).
    const centre = this.add(`IFCAXIS2PLACEMENT2D(${this.point([x / 2, y / 2])},$)`);
    const profile = this.add(`IFCRECTANGLEPROFILEDEF(.AREA.,$,${centre},${real(x)},${real(y)})`);
    return this.add(
      `IFCEXTRUDEDAREASOLID(${profile},${this.axes()},${this.add('IFCDIRECTION((0.,0.,1.))')},${real(z)})`,
    );
  }

  /**
   * Returns the item and not the style, so that the call can stand where the item's reference is
   * needed, as in `body`.
   */
  paint(item: string, rgb: number[], transparency = 0): string {
    this.styled(item, rgb, transparency);
    return item;
  }

  styled(item: string, rgb: number[], transparency = 0): string {
    const colour = this.add(`IFCCOLOURRGB($,${rgb.map(real)})`);
    const rendering = this.add(`IFCSURFACESTYLERENDERING(${colour},${real(transparency)},$,$,$,$,$,$,.NOTDEFINED.)`);
    const style = this.add(`IFCSURFACESTYLE($,.BOTH.,(${rendering}))`);
    // IFC2X3 wants the style wrapped in an assignment, while IFC4 lets the styled item refer to it
    // directly.
    const styles = this.schema === 'IFC4' ? style : this.add(`IFCPRESENTATIONSTYLEASSIGNMENT((${style}))`);
    return this.add(`IFCSTYLEDITEM(${item},(${styles}),$)`);
  }

  body(item: string, type = 'SweptSolid'): string {
    return this.add(`IFCSHAPEREPRESENTATION(${this.context},'Body','${type}',(${item}))`);
  }

  /** An element that is not yet part of anything. */
  product(type: string, name: string, at: number[], body: string): string {
    const placement = this.add(`IFCLOCALPLACEMENT(${this.storeyPlacement},${this.axes(at)})`);
    const shape = this.add(`IFCPRODUCTDEFINITIONSHAPE($,$,(${body}))`);
    // IFC4 elements end with one more attribute than those of IFC2X3, hence the extra `$`.
    return this.root(type, `'${name}',$,$,${placement},${shape},$${this.schema === 'IFC4' ? ',$' : ''}`);
  }

  /** An element of the storey. */
  element(type: string, name: string, at: number[], body: string): string {
    this.#contained.push(this.product(type, name, at, body));
    return this.#contained.at(-1)!;
  }

  aggregate(whole: string, part: string): void {
    this.root('IFCRELAGGREGATES', `$,$,${whole},(${part})`);
  }

  propertySet(name: string, properties: string[]): string {
    return this.root('IFCPROPERTYSET', `'${name}',$,(${properties.map((property) => this.add(property))})`);
  }

  define(element: string, definition: string): void {
    this.root('IFCRELDEFINESBYPROPERTIES', `$,$,(${element}),${definition}`);
  }

  finish(): Uint8Array<ArrayBuffer> {
    // Call this last and once: it adds the relation that puts the collected elements in the
    // storey. Those made with `product` are not in it, and need a relation of their own, such as
    // `aggregate`.
    this.root('IFCRELCONTAINEDINSPATIALSTRUCTURE', `$,$,(${this.#contained}),${this.storey}`);
    return new TextEncoder().encode(`ISO-10303-21;
HEADER;
FILE_DESCRIPTION(('ViewDefinition [CoordinationView]'),'2;1');
FILE_NAME('test.ifc','2024-05-06T07:08:09Z',(''),(''),'','','');
FILE_SCHEMA(('${this.schema}'));
ENDSEC;
DATA;
${this.#lines.join('\n')}
ENDSEC;
END-ISO-10303-21;
`);
  }

  #lengthUnit(unit: 'mm' | 'ft'): string {
    if (unit === 'mm') return this.add('IFCSIUNIT(*,.LENGTHUNIT.,.MILLI.,.METRE.)');
    // One foot is given as 0.3048 of the plain metre, so a length of 10 is read as 3.048 m.
    const factor = this.add(
      `IFCMEASUREWITHUNIT(IFCRATIOMEASURE(0.3048),${this.add('IFCSIUNIT(*,.LENGTHUNIT.,$,.METRE.)')})`,
    );
    return this.add(
      `IFCCONVERSIONBASEDUNIT(${this.add('IFCDIMENSIONALEXPONENTS(1,0,0,0,0,0,0)')},.LENGTHUNIT.,'FOOT',${factor})`,
    );
  }
}

function real(value: number): string {
  // STEP reals need a decimal point, so 3 becomes "3." while 0.5 stays as it is.
  return Number.isInteger(value) ? `${value}.` : String(value);
}
