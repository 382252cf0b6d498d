import type { Database } from '../Database';
import type { Box, ModelFacts, Point, SavedView, ViewCamera } from '../types';
import { demand } from './Damage';

type Unchecked<T> = { [Key in keyof T]?: unknown };

/** Throws unless the records that a model keeps as JSON are complete. */
export function checkRecords(database: Database): void {
  const facts = database.column<string>('SELECT json FROM facts');
  demand(facts.length > 0 && isFacts(parse(facts[0])), 'its description is incomplete');
  const views = database.column<string>('SELECT json FROM savedView').map(parse);
  demand(views.every(isSavedView), 'a saved view is incomplete');
}

function parse(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return null;
  }
}

function isFacts(value: unknown): boolean {
  const { name, creationDate, lengthUnit, origin, north, extent } = membersOf<ModelFacts>(value);
  const { symbol, metres } = membersOf<ModelFacts['lengthUnit']>(lengthUnit);
  return (
    isText(name) &&
    isNumber(creationDate) &&
    isText(symbol) &&
    isNumber(metres) &&
    metres > 0 &&
    isPoint(origin) &&
    (north === undefined || isNumber(north)) &&
    (extent === undefined || extent === null || isBox(extent))
  );
}

function isSavedView(value: unknown): boolean {
  const { id, name, camera, aspect, hiddenCategories, hiddenModels } = membersOf<SavedView>(value);
  const { eye, target, up, fieldOfView } = membersOf<ViewCamera>(camera);
  return (
    isText(id) &&
    isText(name) &&
    [eye, target, up].every(isPoint) &&
    isNumber(fieldOfView) &&
    fieldOfView > 0 &&
    fieldOfView < 180 &&
    (aspect === undefined || (isNumber(aspect) && aspect > 0)) &&
    [hiddenCategories, hiddenModels].every((ids) => Array.isArray(ids) && ids.every(isText))
  );
}

function isBox(value: unknown): boolean {
  const { min, max } = membersOf<Box>(value);
  return isPoint(min) && isPoint(max);
}

function isPoint(value: unknown): value is Point {
  return Array.isArray(value) && value.length === 3 && value.every(isNumber);
}

const isText = (value: unknown) => typeof value === 'string';
const isNumber = (value: unknown): value is number => Number.isFinite(value);

function membersOf<T>(value: unknown): Unchecked<T> {
  return typeof value === 'object' && value !== null ? (value as Unchecked<T>) : {};
}
