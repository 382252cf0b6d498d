import { explainAmbiguity } from '../../../pyxclientfx/properties/inputs/explainAmbiguity';
import { takesValue } from './operators';
import type { Query } from './Query';
import { type QueryGroup, queriesOf } from './QueryGroup';
import { QxPrimitiveType } from './QxPrimitiveType';
import { isPicked } from './records';

const { Double, Integer, Point2D, Point3D } = QxPrimitiveType;

/** Returns what to type instead of the first number that can mean two things, after its property's name, or null. */
export function findCorrection(groups: readonly QueryGroup[]): string | null {
  for (const query of queriesOf(groups)) {
    const [correction] = typedNumbersOf(query).flatMap((text) => explainAmbiguity(text) ?? []);
    if (correction) return `${query.QxProperty.DisplayLabel}: ${correction}`;
  }
  return null;
}

/** A point has its texts only in its description, such as "(1.5, 2)". */
function typedNumbersOf({ QxProperty, Operator, PropertyValue }: Query): string[] {
  const { QxPrimitiveType: type } = QxProperty;
  const { Value, DisplayValue } = PropertyValue;
  if (!takesValue(Operator) || isPicked(QxProperty, PropertyValue)) return [];
  if (type === Point2D || type === Point3D) return (DisplayValue ?? '').slice(1, -1).split(', ');
  return typeof Value === 'string' && (type === Double || type === Integer) ? [Value] : [];
}
