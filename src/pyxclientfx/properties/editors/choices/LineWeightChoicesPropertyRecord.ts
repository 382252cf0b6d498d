/*
 * Turns a record into the state of a list of weights: one choice per weight and the position of
 * the current one. The record's fields are copied first, then the count is corrected, and only
 * then is the value limited to it.
 */
import { LineWeightChoicesAlignment } from '../../../core/enums';
import { toText } from '../../converters/comparison';
import { TypeConverterManager } from '../../converters/TypeConverterManager';
import type { PropertyChoice } from '../../PropertyDescription';
import type { PropertyRecord } from '../../PropertyRecord';
import { copyRecordFields } from './copyRecordFields';

const MAX_WEIGHT_COUNT = 32;

/** The line weight editor's copy of a record. The original's `Value` is a weight from 1; this one's is a position. */
export class LineWeightChoicesPropertyRecord implements PropertyRecord {
  Choices: PropertyChoice[] = [];
  Alignment: LineWeightChoicesAlignment = LineWeightChoicesAlignment.Left;
  WeightCount = MAX_WEIGHT_COUNT;
  Value: number;
  IsReadonly?: boolean;

  constructor(record: PropertyRecord) {
    copyRecordFields(record, this);
    this.GenerateWeightRecord();
    const weight = TypeConverterManager.GetConverter('int').ConvertFromString(toText(record.Value));
    // Zero and text that is no number count as weight 1. With 32 weights, 40 becomes 32 and so
    // position 31.
    this.Value = limit(weight || 1, this.WeightCount) - 1;
  }

  /** Corrects `WeightCount` and generates one choice per weight. */
  private GenerateWeightRecord(): void {
    const count = Math.trunc(this.WeightCount ?? MAX_WEIGHT_COUNT);
    // A count of 0 becomes 1, and 2.9 becomes 2.
    this.WeightCount = Number.isNaN(count) ? MAX_WEIGHT_COUNT : limit(count, MAX_WEIGHT_COUNT);
    this.Choices = Array.from({ length: this.WeightCount }, (_, index) => ({ Label: String(index + 1), Value: index }));
  }
}

function limit(weight: number, largest: number): number {
  return Math.min(Math.max(weight, 1), largest);
}
