import type { PackedColor } from '../../core/colors';
import { DateFormat, TimeFormat } from '../../core/enums';
import { shared } from '../../core/shared';
import type { Path } from '../../images/paths/Path';
import { isNothing, toText } from '../../properties/converters/comparison';
import type { PropertyRecord } from '../../properties/PropertyRecord';
import { PropertyUtilities } from '../../properties/PropertyUtilities';
import { type ColumnDescription, TABLE_COLUMN_TYPE } from '../columns/ColumnDescription';

/** The colours of a row or a cell. A colour of 0 counts as not given. */
export interface ItemColors {
  foreColor?: PackedColor;
  backColor?: PackedColor;
  foreColorSelected?: PackedColor;
  backColorSelected?: PackedColor;
}

export interface CellItem {
  /** The key of the cell's column. */
  key: string;
  /** A text, a date, a boolean or a property record, as the column's type says. */
  value?: unknown;
  /** Shown instead of the text of `value`. */
  displayValue?: string | null;
  iconResourcePath?: Path | null;
  isDisabled?: boolean;
  isBold?: boolean;
  isItalic?: boolean;
  colors?: ItemColors | null;
}

/** The localized words for the values of boolean columns. They are undefined until they have arrived. */
interface BooleanTexts {
  GetTrueText(): string | undefined;
  GetFalseText(): string | undefined;
}

/** Returns the record that a cell of a property column holds. */
export function recordOf(cell: { value?: unknown } | null | undefined): PropertyRecord | undefined {
  return typeof cell?.value === 'object' && cell.value !== null ? cell.value : undefined;
}

/** Returns the value by which a cell is sorted and filtered. */
export function valueOfCell(cell: { value?: unknown } | null | undefined, column?: ColumnDescription | null): unknown {
  return column?.type === TABLE_COLUMN_TYPE.PROPERTY ? recordOf(cell)?.Value : cell?.value;
}

/** Returns the text that a cell shows. */
export function textOfCell(
  cell: Pick<CellItem, 'value' | 'displayValue'> | null | undefined,
  column: ColumnDescription,
  words: BooleanTexts,
): string {
  if (!isNothing(cell?.displayValue)) return toText(cell.displayValue);
  const value = cell?.value;
  if (isNothing(value)) return '';
  switch (column.type) {
    case TABLE_COLUMN_TYPE.TEXT:
      return toText(value);
    case TABLE_COLUMN_TYPE.BOOLEAN:
      return (value ? words.GetTrueText() : words.GetFalseText()) ?? '';
    case TABLE_COLUMN_TYPE.DATE:
      return formatDate(value instanceof Date ? value.toDateString() : toText(value));
    case TABLE_COLUMN_TYPE.PROPERTY:
      return PropertyUtilities.GetDisplayValue(column.propertyDescription, recordOf(cell) ?? { Value: value });
    default:
      return '';
  }
}

function formatDate(text: string): string {
  return shared.s_context?.FormatLocalizedDate(text, DateFormat.Short, TimeFormat.None) || text;
}

/** Returns the cell's own colour, or else the row's, or 0 if neither has one. */
export function ownColor(
  row: { colors?: ItemColors | null },
  cell: CellItem | null | undefined,
  entry: keyof ItemColors,
): PackedColor {
  return cell?.colors?.[entry] || row.colors?.[entry] || 0;
}
