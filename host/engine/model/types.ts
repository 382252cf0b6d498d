/** Lengths are in metres, and Z points up. */
export type Point = [x: number, y: number, z: number];

export interface Box {
  min: Point;
  max: Point;
}

/** A 64-bit id of a model, category or element, as decimal text. A script number would lose its last digits. */
export type Id = string;

/** One of the models or categories into which the elements are sorted. */
export interface Group {
  id: Id;
  name: string;
  description: string;
}

/** A division of a category, which can be hidden by itself. */
export interface SubCategory {
  id: Id;
  categoryId: Id;
  name: string;
}

/** Triangles that many parts may share. They wind counter-clockwise as seen from outside. */
export interface Shape {
  /** Three numbers for each vertex. */
  positions: Float32Array;
  /** Three numbers for each vertex, with the length 127. Vertices on a sharp edge exist once for each side. */
  normals: Int8Array;
  /** Three vertex numbers for each triangle. */
  indices: Uint32Array;
}

/** What the elements look like. An element consists of parts; a part is a shape with a placement and a colour. */
export interface Geometry {
  shapes: Shape[];
  /** Element `i` has the parts from `firstParts[i]` up to, but not including, `firstParts[i + 1]`. */
  firstParts: Uint32Array;
  /** For each part, its index in `shapes`. */
  partShapes: Uint32Array;
  /** For each part, its colour as sRGB 0xRRGGBBAA. */
  partColors: Uint32Array;
  /** For each part, a 4 x 4 matrix by columns, from shape to world. It may scale unevenly, and it may mirror. */
  partMatrices: Float32Array;
  /** For each element, the minimum x, y, z and the maximum x, y, z. Without parts: Infinity and -Infinity. */
  boxes: Float32Array;
}

export interface ViewCamera {
  eye: Point;
  target: Point;
  up: Point;
  /** The vertical angle in degrees. Without perspective, the view is as high as this angle makes it at the target. */
  fieldOfView: number;
  isPerspective: boolean;
  /**
   * Where the point about which the camera turns lies, if that is not the target: how far to the right and upwards, in
   * distances from the eye to the target. It is in the middle of what is shown beside open panels.
   */
  pivotOffset?: { x: number; y: number };
}

export interface SavedView {
  id: string;
  name: string;
  camera: ViewCamera;
  /** The least ratio of width to height at which the camera sees all that it should. Without it, 1. */
  aspect?: number;
  hiddenCategories: Id[];
  hiddenModels: Id[];
}

export interface LengthUnit {
  /** Such as "mm" or "ft". */
  symbol: string;
  metres: number;
  /** The unit whose powers areas and volumes are in, if it is another one: nobody measures floors in mm². */
  forAreas?: LengthUnit;
}

export interface ModelFacts {
  name: string;
  /** Milliseconds since 1970. */
  creationDate: number;
  /** A file did not say when it was written, so the date is that of its import. Older models don't tell. */
  hasImportDate?: boolean;
  /** The versions of IFC in which the files were written. Samples and older models have none. */
  schemas?: string[];
  /** The number of the rules by which the import has drawn round shapes. Older models have none. */
  roundRules?: number;
  /** The unit in which the model's author works, and in which lengths are shown. */
  lengthUnit: LengthUnit;
  /** Where the geometry's zero lies in the author's coordinates. Far-away sites are moved here to keep precision. */
  origin: Point;
  /** The height of each storey in metres, by the element's id. Trees list storeys from the lowest up. */
  storeyHeights?: Record<Id, number>;
  /** Where true north is, in radians clockwise from +Y. Without it, 0. */
  north?: number;
  /** Measured when the model is packaged, so that opening it need not. */
  extent?: Box | null;
}

export type PropertyType = 'string' | 'int' | 'double' | 'boolean' | 'dateTime';

export interface Property {
  id: number;
  /** Unique within the model, and fit to be an identifier. */
  name: string;
  label: string;
  /** The heading under which the property is shown. */
  group: string;
  type: PropertyType;
  /** The symbol of the unit that the values are in, or the empty text. */
  unit: string;
}

/** A date is ISO 8601 text. */
export type PropertyValue = string | number | boolean;

export interface ElementClass {
  id: number;
  schema: string;
  name: string;
  label: string;
  /** The names of all classes of the schema that this one is a variant of. The model may have no elements of them. */
  bases: readonly string[];
}

/** What an element points to outside the model's elements: a web address, or an embedded file by its name. */
export interface Link {
  kind: 'url' | 'file';
  label: string;
  target: string;
}

export interface EmbeddedFile {
  name: string;
  description: string;
  mediaType: string;
  content: Uint8Array;
}
