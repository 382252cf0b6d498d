import type { PropertyDescription } from '../../properties/PropertyDescription';
import type { ContentField } from '../contentModel/ContentField';

/** Orders fields or categories: the higher priority comes first. */
export function PrioritySortFunction(a: { Priority: number }, b: { Priority: number }): number {
  return b.Priority - a.Priority;
}

/** Describes a field to a table or a property grid. */
export function describeField({ Name, Label, Type }: ContentField): PropertyDescription {
  return { Name, DisplayLabel: Label, Typename: Type, Editor: Type };
}
