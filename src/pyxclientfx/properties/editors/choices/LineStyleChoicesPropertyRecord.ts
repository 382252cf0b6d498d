import { toNumber } from '../../converters/comparison';
import type { PropertyRecord } from '../../PropertyRecord';
import { copyRecordFields } from './copyRecordFields';

const STYLE_COUNT = 20;
const FIRST_ID = 1000;

export interface LineStyleChoice {
  Label: string;
  ID: number;
  /** The position in the full list. */
  Index: number;
}

/** The line style editor's copy of a record. The original's `Value` is a style's id, or else its position. */
export class LineStyleChoicesPropertyRecord implements PropertyRecord {
  /** The choices that match the search. */
  Choices: LineStyleChoice[];
  private OriginalChoices: LineStyleChoice[];
  /** The position that the current choice had in `Choices` when it became current. */
  Value: number;
  /** The position of the current choice in the full list. It lies outside the list if the value names no style. */
  OriginalChoiceIndex: number;
  IsReadonly?: boolean;

  constructor(record: PropertyRecord) {
    copyRecordFields(record, this);
    this.GenerateStyleRecord();
    const value = toNumber(record.Value ?? 0);
    this.Value = this.Choices.find(({ ID }) => ID === value)?.Index ?? value;
    this.OriginalChoices = this.Choices;
    this.OriginalChoiceIndex = this.Value;
  }

  private GenerateStyleRecord(): void {
    this.Choices = Array.from({ length: STYLE_COUNT }, (_, Index) => ({
      Label: `LineStyle${Index}`,
      ID: FIRST_ID + Index,
      Index,
    }));
  }

  /** Goes back to the full list. */
  RevertChoices(): void {
    this.Choices = this.OriginalChoices;
    this.Value = this.OriginalChoiceIndex;
  }

  /** Makes the choice at a position of `Choices` the current one. */
  SelectIndex(position: number): void {
    this.Value = position;
    this.OriginalChoiceIndex = this.Choices[position].Index;
  }

  GetOriginalChoices(): LineStyleChoice[] {
    return this.OriginalChoices;
  }
}
