import type { OpenModel } from '../../model/OpenModel';
import type { Property } from '../../model/types';
import { crc32 } from '../../thumbnails/png';
import type { Fields } from '../store/schema';

/** What the names of properties stand for: each file numbers those that share a label, such as "Width_2", anew. */
export interface PropertyOrigin {
  /** Files with this same checksum count alike. */
  numbering: number;
  properties: Record<string, string>;
}

/** The members that name a property, in the queries of a search and in the parameters of a rule. */
const NAMING_MEMBERS = ['QxPropertyName', 'propertyName'];

const numberings = new WeakMap<OpenModel, number>();

/** Describes the properties that a search or a rule names. It was written for this model, and `json` holds it. */
export function propertyOriginOf(model: OpenModel, json: string): PropertyOrigin {
  const named = new Set<string>();
  replaceNames(json, (name) => {
    named.add(name);
    return name;
  });
  const properties = model.properties().filter(({ name }) => named.has(name));
  return {
    numbering: numberingOf(model),
    properties: Object.fromEntries(properties.map((property) => [property.name, describe(property)])),
  };
}

/** Returns the search or the rule with the names that its properties have in this model. */
export function withLocalNames(json: string, { properties = {} }: Partial<PropertyOrigin>, model: OpenModel): string {
  const names = new Map(model.properties().map((property) => [describe(property), property.name]));
  const taken = new Set([...names.values()].map((name) => name.toLowerCase()));
  return replaceNames(json, (name) => {
    if (!Object.hasOwn(properties, name)) return name;
    let local = names.get(properties[name]) ?? name;
    // This model lacks the property, and another one has its name.
    while (!names.has(properties[name]) && taken.has(local.toLowerCase())) local += '_';
    return local;
  });
}

/** Describes what a rule's parameters name, so that `toLocalRule` can find it again in another version. */
export function ruleOriginOf(model: OpenModel, parameters: string): string {
  return JSON.stringify(propertyOriginOf(model, parameters));
}

/** Returns a stored rule that tests the same properties in this model. */
export function toLocalRule(rule: Fields<'Rule'>, model: OpenModel): Fields<'Rule'> {
  const origin = parse<PropertyOrigin>(rule.Origin);
  if (!rule.parameters || origin.numbering === undefined || origin.numbering === numberingOf(model)) return rule;
  return { ...rule, parameters: withLocalNames(rule.parameters, origin, model) };
}

export function numberingOf(model: OpenModel): number {
  if (!numberings.has(model)) {
    const counted = [model.categories, model.models, model.classes(), model.properties()];
    numberings.set(model, crc32(new TextEncoder().encode(JSON.stringify(counted))));
  }
  return numberings.get(model)!;
}

/** Scripts may store anything in these texts. */
export function parse<T>(text: string | null | undefined): Partial<T> {
  try {
    return Object(JSON.parse(text || '{}'));
  } catch {
    return {};
  }
}

function replaceNames(json: string, replace: (name: string) => string): string {
  const isName = (member: string, value: unknown) => NAMING_MEMBERS.includes(member) && typeof value === 'string';
  try {
    return JSON.stringify(JSON.parse(json, (member, value) => (isName(member, value) ? replace(value) : value)));
  } catch {
    return json;
  }
}

function describe({ group, label, type, unit }: Property): string {
  return JSON.stringify([group, label, type, unit]);
}
