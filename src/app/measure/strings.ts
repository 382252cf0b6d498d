/*
 * Holds the texts that the measure tools show, and derives `MeasureText` from their keys, so a
 * misspelt key doesn't compile.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';

export const measureStrings = new StringTable('Tools', {
  Label_MeasureInfo: 'Measurements',
  MEASURELOCATION_ClearMeasurement: 'Clear locations',
  MEASUREDISTANCE_AxisDistanceLabel: 'Show X, Y and Z',
  MEASUREDISTANCE_ClearMeasurement: 'Clear distances',
});

export type MeasureText = keyof typeof measureStrings.Texts;
