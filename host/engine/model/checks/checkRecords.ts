/*
 * Parses the JSON that a model keeps for its facts, saved views and class bases, and tests the
 * shape of each value before the rest of the program relies on its type. Text that can't be parsed
 * becomes null, which the predicates refuse like any other wrong value. `checkModel` calls this
 * after `checkTables`, which has made sure that the tables exist and hold texts.
 */
import type { Database } from '../Database';
import { modelTexts } from '../strings';
import type { Box, LengthUnit, ModelFacts, Point, SavedView, ViewCamera } from '../types';
import { demand, isNumber, MOST_CHARACTERS } from './Damage';
import { isPivotOffset } from './isPivotOffset';

/** In milliseconds since 1970. */
const LAST_DATE = 8.64e15;
/** In degrees. */
const NARROWEST_VIEW = 0.01;

/**
 * Keeps the member names of `T` but not their types, so the compiler demands a test before a value
 * is used.
 */
type Unchecked<T> = { [Key in keyof T]?: unknown };

/** Throws unless the records that a model keeps as JSON are complete. Returns its facts. */
export function checkRecords(database: Database): ModelFacts {
  // Without a row, `facts` is undefined, which `isFacts` refuses.
  const [facts] = database.column<string>('SELECT json FROM facts').map(parse);
  demand(isFacts(facts), modelTexts.invalidDescription);
  const views = database.column<string>('SELECT json FROM savedView').map(parse);
  demand(views.every(isSavedView), modelTexts.invalidSavedView);
  // Classes of older files have no bases.
  const bases = database.all<{ bases?: string }>('SELECT * FROM class').map((row) => parse(row.bases ?? '[]'));
  demand(bases.every(isTexts), modelTexts.incompleteBases);
  return facts;
}

function parse(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return null;
  }
}

function isFacts(value: unknown): value is ModelFacts {
  const { name, creationDate, lengthUnit, origin, north, extent } = membersOf<ModelFacts>(value);
  return (
    isText(name) &&
    isWithin(creationDate, -LAST_DATE, LAST_DATE) &&
    isLengthUnit(lengthUnit) &&
    isPoint(origin) &&
    (north === undefined || isNumber(north)) &&
    (extent === undefined || extent === null || isBox(extent))
  );
}

/**
 * `forAreas` is a unit itself and is checked by the same rules. The recursion ends because parsed
 * JSON can't contain itself.
 */
function isLengthUnit(value: unknown): boolean {
  const { symbol, metres, forAreas } = membersOf<LengthUnit>(value);
  return isText(symbol) && isWithin(metres, 1e-9, 1e9) && (forAreas === undefined || isLengthUnit(forAreas));
}

function isSavedView(value: unknown): boolean {
  const { id, name, camera, aspect, hiddenCategories, hiddenModels } = membersOf<SavedView>(value);
  const { eye, target, up, fieldOfView, pivotOffset } = membersOf<ViewCamera>(camera);
  return (
    isText(id) &&
    isText(name) &&
    [eye, target, up].every(isPoint) &&
    String(eye) !== String(target) &&
    isWithin(fieldOfView, NARROWEST_VIEW, 180 - NARROWEST_VIEW) &&
    isPivotOffset(pivotOffset) &&
    (aspect === undefined || isWithin(aspect, 1e-3, 1e3)) &&
    [hiddenCategories, hiddenModels].every(isTexts)
  );
}

function isBox(value: unknown): boolean {
  const { min, max } = membersOf<Box>(value);
  // Equal ends pass, so a box may be flat.
  return isPoint(min) && isPoint(max) && min.every((least, axis) => least <= max[axis]);
}

function isPoint(value: unknown): value is Point {
  return Array.isArray(value) && value.length === 3 && value.every(isNumber);
}

const isText = (value: unknown) => typeof value === 'string' && value.length <= MOST_CHARACTERS;
const isTexts = (value: unknown) => Array.isArray(value) && value.every(isText);
const isWithin = (value: unknown, least: number, most: number) =>
  typeof value === 'number' && value >= least && value <= most;

/**
 * Gives an empty object for null or a plain value, so that destructuring yields undefined members,
 * which fail their tests, instead of throwing.
 */
function membersOf<T>(value: unknown): Unchecked<T> {
  return typeof value === 'object' && value !== null ? (value as Unchecked<T>) : {};
}
