/** The primitive types of the schemas, by the numbers that the host uses. */
export enum QxPrimitiveType {
  Unknown = -1,
  Binary = 0x101,
  Boolean = 0x201,
  DateTime = 0x301,
  Double = 0x401,
  Integer = 0x501,
  Long = 0x601,
  Point2D = 0x701,
  Point3D = 0x801,
  String = 0x901,
  IGeometry = 0xa01,
}

const TYPES_BY_NAME = new Map([
  ['binary', QxPrimitiveType.Binary],
  ['boolean', QxPrimitiveType.Boolean],
  ['dateTime', QxPrimitiveType.DateTime],
  ['double', QxPrimitiveType.Double],
  ['int', QxPrimitiveType.Integer],
  ['long', QxPrimitiveType.Long],
  ['point2d', QxPrimitiveType.Point2D],
  ['point3d', QxPrimitiveType.Point3D],
  ['string', QxPrimitiveType.String],
  ['iGeometry', QxPrimitiveType.IGeometry],
  ['AuthorityIssuedCode', QxPrimitiveType.String],
]);

/** Returns the type that a schema calls by this name. Case matters. */
export function PrimitiveTypeStringToEnum(name: string): QxPrimitiveType {
  return TYPES_BY_NAME.get(name) ?? QxPrimitiveType.Unknown;
}
