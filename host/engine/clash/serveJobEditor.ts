import type { UnitOverrides } from '../../../src/clashdetection/core/engineMessages';
import type { SqlValue } from '../model/Database';
import type { LengthUnit } from '../model/types';
import { formatValue, lengthFieldUnit, parseValue } from '../plumbset/values';
import { readLengthPower } from '../properties/lengthUnits';
import { compileSearch } from '../search/compileSearch';
import { chosenLengthUnit, propertyLengthUnit } from '../settings/appSettings';
import type { ClashHost } from './ClashHost';
import { MAXIMUM_TOUCHING_TOLERANCE } from './jobFields';
import { quoteText } from './qxsql/Catalog';

/** The editor appends the shown unit to what the user typed, who may have typed a unit too. The first one counts. */
const DISTANCE = /^\s*(?<number>[\d.:][^a-z\s]*)\s*(?<symbol>[a-z]*)(\s+[a-z]+)?\s*$/;

export const JOB_DEFAULTS_TOOL = 'ClashJobDefaults';

/** Serves what the job editor needs apart from the store: distances as text, and searches as statements. */
export function serveJobEditor({ bridge, engine, stores, viewing }: ClashHost): void {
  viewing.tools.register('TessivaneTools', JOB_DEFAULTS_TOOL, () => ({
    prompt: 'Type the name and the description that new jobs get',
    settingsViewGroup: 'JobEditorToolSettings',
    opensSettings: true,
  }));

  const unitOf = ({ shouldOverrideUnitSystem, masterUnitOverride }: UnitOverrides) =>
    chosenLengthUnit(
      { OverrideUnitSystem: shouldOverrideUnitSystem, MasterUnits: masterUnitOverride },
      engine.requireModel(),
    );
  bridge.onWork('ClashDetection.Message.FormatDistanceString', (request) => {
    const unit = unitOf(request);
    return { value: formatValue(request.value, lengthFieldUnit(unit)), unitLabel: unit.symbol };
  });
  bridge.onWork('ClashDetection.Message.ParseDistanceString', (request) => ({
    value: parseDistance(request.value, unitOf(request)),
  }));
  bridge.onWork('ClashDetection.Message.GetMaximumPossibleTouchingTolerance', () => ({
    maximumPossibleTouchingTolerance: MAXIMUM_TOUCHING_TOLERANCE,
  }));

  bridge.onWork('Tessivane.Query.ExecuteSearchForClash', ({ queryGroups }) => {
    const model = engine.requireModel();
    const { text, parameters } = compileSearch(model, queryGroups, propertyLengthUnit(stores, model));
    // The job keeps the statement as text, so its values have to become literals.
    let next = 0;
    const test = text.replaceAll('?', () => toLiteral(parameters[next++]));
    return { QXSQL: `SELECT id, classId FROM element WHERE ${test}`, queryGroups };
  });
}

/** Returns metres. A comma counts as a decimal point. */
function parseDistance(text: string, shownUnit: LengthUnit): number {
  const { number, symbol } = DISTANCE.exec(text.toLowerCase().replace(',', '.'))?.groups ?? {};
  const typed = symbol ? readLengthPower(symbol) : shownUnit;
  if (!number || !typed) throw new Error('This is not a distance.');
  const metres = parseValue(number, lengthFieldUnit({ symbol: symbol || shownUnit.symbol, metres: typed.metres }));
  if (metres < 0) throw new Error('A distance cannot be negative.');
  return metres;
}

function toLiteral(value: SqlValue): string {
  if (typeof value === 'string') return quoteText(value);
  if (!Number.isFinite(value)) throw new Error('The search has a value that is out of range.');
  return `(${value})`;
}
