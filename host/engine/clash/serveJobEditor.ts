/*
 * Answers bridge requests that turn distances into text and back, and query groups into a
 * statement. Formatting and parsing share one helper for the unit, so the same overrides lead to
 * the same unit in both directions while the model and settings stay as they are. The handlers
 * keep no state between requests.
 */
import type { UnitOverrides } from '../../../src/clashdetection/core/engineMessages';
import { toStoredSearch } from '../search/typedValues';
import { chosenLengthUnit, propertyLengthUnit } from '../settings/appSettings';
import { unitText } from '../units/lengthUnits';
import { formatValue, lengthFieldUnit } from '../units/values';
import type { ClashHost } from './ClashHost';
import { MAXIMUM_TOUCHING_TOLERANCE } from './jobFields';
import { parseDistance } from './parseDistance';
import { searchStatement } from './setStatement';

/** Serves what the job editor needs apart from the store: distances as text, and searches as statements. */
export function serveJobEditor({ bridge, engine, stores }: ClashHost): void {
  // Asks for the model on each call, so no unit is carried over from one opened earlier.
  const unitOf = ({ shouldOverrideUnitSystem, masterUnitOverride }: UnitOverrides) =>
    chosenLengthUnit(
      { OverrideUnitSystem: shouldOverrideUnitSystem, MasterUnits: masterUnitOverride },
      engine.requireModel(),
    );
  bridge.onWork('ClashDetection.Message.FormatDistanceString', (request) => {
    const unit = unitOf(request);
    return { value: formatValue(request.value, lengthFieldUnit(unit)), unitLabel: unitText(unit.symbol) };
  });
  bridge.onWork('ClashDetection.Message.ParseDistanceString', (request) => ({
    value: parseDistance(request.value, unitOf(request)),
  }));
  bridge.onWork('ClashDetection.Message.GetMaximumPossibleTouchingTolerance', () => ({
    maximumPossibleTouchingTolerance: MAXIMUM_TOUCHING_TOLERANCE,
  }));

  bridge.onWork('Tessivane.Query.ExecuteSearchForClash', (request) => {
    const model = engine.requireModel();
    // The statement is compiled from these converted groups, and they are returned with it, so
    // both parts of the answer describe the same search.
    const queryGroups = toStoredSearch(model, request.queryGroups, propertyLengthUnit(stores, model));
    return { QXSQL: searchStatement(model, queryGroups), queryGroups };
  });
}
