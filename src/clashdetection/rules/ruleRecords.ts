import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { InstanceId } from '../core/messages';
import type { ParameterValue, RuleParameters, SetNewValue } from './values';

/** A kind of value that a rule can take. */
export interface ParameterType<Value = ParameterValue> {
  /** What a template starts with. It is shared, and never valid. */
  readonly DefaultValues: Value;
  toDisplayString(value: Value | null | undefined): string;
  /** Opens the value's editor over a dialog. */
  editValue(value: Value, parentView: ContainerView, setNewValue: SetNewValue<Value>): void;
  validate(value: Value | null | undefined): boolean;
}

/** What the UI reads of an entry that a definition file has put into the global `RuleDefinitions`. */
export interface RuleDefinition {
  /** "Suppression" or "Assignment". */
  category: string;
  isHidden?: boolean;
  /** Users create rules, and edit their parameters, only from definitions of the type "Generic". */
  context: { type: string; postDetection?: boolean };
  summary: string;
  order?: number;
  /** Rich text with each parameter's name in braces. */
  description: string;
  parameterDefinitions?: Record<string, ParameterType>;
}

export type RuleDefinitionMap = Record<string, RuleDefinition | null | undefined>;

/** What stored rules and templates have in common. */
export interface Rule {
  summary: string;
  isActive: boolean;
  parameters: RuleParameters;
  definition: string;
  /** Rich text with a link for each parameter. */
  description: string;
}

export interface StoredRule extends Rule {
  id: InstanceId;
}

export interface RuleTemplate extends Rule {
  order?: number;
}

/** The data of a parameter's link. */
export interface ParameterLink {
  parameterName: string;
  parameterValue: ParameterValue;
}

export const GENERIC_TYPE = 'Generic';

/** Looks a name up in a map that came from a file or from the host, where "constructor" is a name like any other. */
export function entryOf<T>(map: Record<string, T> | null | undefined, name: string): T | undefined {
  return map && Object.hasOwn(map, name) ? map[name] : undefined;
}
