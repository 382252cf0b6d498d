import { sprintf } from 'sprintf-js';
import { IdKind, idAt } from '../model/ids';
import type { OpenModel } from '../model/OpenModel';
import type { Property } from '../model/types';
import { readLengthPower } from '../units/lengthUnits';
import { searchTexts } from './strings';

/** Stands for properties of the same label in different property sets, such as "IsExternal" of walls and of doors. */
interface SharedProperty extends Property {
  members: readonly Property[];
}

/** Below the ids of the criteria that stand for texts. */
const HIGHEST_ID = -100;

/** So many elements of each class tell whether two properties mean the same. */
const SAMPLE_SIZE = 500;

/** Of two properties, some of the given elements have different values. */
const HAS_CONFLICT = `
  SELECT EXISTS (
    SELECT 1 FROM json_each(?) AS sample
    CROSS JOIN propertyValue AS first ON first.elementId = ? + sample.value AND first.propertyId = ?
    CROSS JOIN propertyValue AS second ON second.elementId = first.elementId AND second.propertyId = ?
    WHERE first.value <> '' AND second.value <> '' AND first.value <> second.value)`;

const byModel = new WeakMap<OpenModel, SharedProperty[]>();

/** The shared properties of a model. They are found at the first use. */
export function sharedProperties(model: OpenModel): SharedProperty[] {
  if (!byModel.has(model)) byModel.set(model, findShared(model));
  return byModel.get(model)!;
}

export function isShared(property: Property): property is SharedProperty {
  return 'members' in property;
}

/** The properties that a property stands for: itself, unless it is a shared one. */
export function membersOf(property: Property): readonly Property[] {
  return isShared(property) ? property.members : [property];
}

/** Returns the number by which a value of one property is multiplied to get it in the unit of the other. */
export function factorBetween(from: Property, to: Property): number {
  const [first, second] = [from, to].map(({ unit }) => readLengthPower(unit));
  return first && second && from.unit !== to.unit ? (first.metres / second.metres) ** first.power : 1;
}

/**
 * Joins the properties of the same label and kind of value. Where an element has different values for two of them, such
 * as its own name and that of its type, they mean different things and stay apart.
 */
function findShared(model: OpenModel): SharedProperty[] {
  const byMeaning = new Map<string, Property[][]>();
  const differ = conflictsIn(model);
  for (const property of model.properties()) {
    const key = [property.label, property.type, kindOfUnit(property)].join('/');
    const sets = byMeaning.get(key) ?? [];
    byMeaning.set(key, sets);
    const set = sets.find((members) => !members.some((member) => differ(member, property)));
    if (set) set.push(property);
    else sets.push([property]);
  }
  return [...byMeaning].flatMap(([key, sets]) =>
    sets.flatMap((members, index) => {
      const [first, ...others] = members;
      if (others.length === 0) return [];
      // The dollar sign and the slashes keep the name from being that of a single property.
      const name = `$shared/${key}/${index}`;
      return {
        ...first,
        id: HIGHEST_ID - first.id,
        name,
        group: sprintf(searchTexts.andMore, first.group, others.length),
        members,
      };
    }),
  );
}

function conflictsIn(model: OpenModel): (first: Property, second: Property) => boolean {
  const samples = new Map<number, number[]>(model.classes().map(({ id }) => [id, []]));
  for (const [element, classId] of model.elementClasses.entries()) {
    const sample = samples.get(classId)!;
    if (sample.length < SAMPLE_SIZE) sample.push(element);
  }
  const classesOf = new Map<number, Set<number>>();
  for (const classId of samples.keys()) {
    for (const { id } of model.properties(classId)) classesOf.set(id, (classesOf.get(id) ?? new Set()).add(classId));
  }
  return (first, second) => {
    const classes = [...(classesOf.get(first.id) ?? [])].filter((id) => classesOf.get(second.id)?.has(id));
    const elements = JSON.stringify(classes.flatMap((id) => samples.get(id)!));
    const firstId = idAt(IdKind.element, 0);
    return model.database.column(HAS_CONFLICT, [elements, firstId, first.id, second.id])[0] === 1;
  };
}

/** As elsewhere, lengths are converted between units only if they are decimal numbers. */
function kindOfUnit({ type, unit }: Property): string {
  const length = type === 'double' && readLengthPower(unit);
  return length ? `length${length.power}` : unit;
}
