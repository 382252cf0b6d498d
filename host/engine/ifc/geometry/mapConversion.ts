import { IFCGEOMETRICREPRESENTATIONCONTEXT, IFCMAPCONVERSION, IFCPROJECT, IFCSITE } from 'web-ifc';
import { type Attribute, type Entity, type IfcFile, numbersOf, textOf } from '../IfcFile';
import type { IfcUnits } from '../IfcUnits';
import type { IfcProperties } from '../properties/IfcProperties';
import type { Move } from './places';

/** The move from a file's coordinates to those of the map, if the file says where on the map it lies. */
export function readMapConversion(file: IfcFile, units: IfcUnits, properties: IfcProperties): Move | undefined {
  const [conversion] = file.all(IFCMAPCONVERSION);
  if (!conversion) return readFromPropertySets(file, units, properties);
  const { MapUnit } = file.follow(conversion.TargetCRS);
  return toMove(conversion, MapUnit ? units.factorOf(file.follow(MapUnit)) : units.length.metres);
}

/** IFC 2x3 has no entities for maps. Tools have agreed on two property sets of the site or the project instead. */
function readFromPropertySets(file: IfcFile, units: IfcUnits, properties: IfcProperties): Move | undefined {
  for (const id of [IFCSITE, IFCPROJECT].flatMap((type) => file.idsOf(type))) {
    const conversion = properties.setOf(id, 'ePSet_MapConversion');
    if (!conversion) continue;
    const { MapUnit } = properties.setOf(id, 'ePSet_ProjectedCRS') ?? {};
    return toMove(conversion, units.metresOf(textOf(MapUnit)) ?? units.length.metres);
  }
  return undefined;
}

function toMove(conversion: Entity, unit: number): Move {
  const { Eastings, Northings, OrthogonalHeight, XAxisAbscissa, XAxisOrdinate } = conversion;
  return {
    turn: Math.atan2(numberOf(XAxisOrdinate), XAxisAbscissa ? numberOf(XAxisAbscissa) : 1),
    shift: [numberOf(Eastings) * unit, numberOf(Northings) * unit, numberOf(OrthogonalHeight) * unit],
  };
}

/** Without a direction of its own, a file on the map has north where the map has it. */
export function readNorth(file: IfcFile, toMap?: Move): number | undefined {
  for (const { TrueNorth } of file.all(IFCGEOMETRICREPRESENTATIONCONTEXT)) {
    const [x, y, z = 0] = numbersOf(file.follow(TrueNorth).DirectionRatios);
    // Some tools write a third number, which means something else unless it is 0.
    if (Math.hypot(x, y) > 0 && z === 0) return Math.atan2(x, y);
  }
  return toMap?.turn;
}

function numberOf(attribute: Attribute): number {
  return Number(textOf(attribute)) || 0;
}
