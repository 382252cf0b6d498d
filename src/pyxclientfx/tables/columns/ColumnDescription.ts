import type { HorizontalAlignment, LineBreakMode } from '../../core/enums';
import type { PropertyDescription } from '../../properties/PropertyDescription';

export const TABLE_COLUMN_TYPE = { TEXT: 0, DATE: 1, BOOLEAN: 2, ICON: 3, PROPERTY: 4 } as const;
export type TABLE_COLUMN_TYPE = (typeof TABLE_COLUMN_TYPE)[keyof typeof TABLE_COLUMN_TYPE];

/** One column of a table or tree. Its position among the descriptions is the column's `ColumnIndex`. */
export interface ColumnDescription {
  /** Unique within the table. Rows name their cells by it. */
  key: string;
  title: string;
  /** With proportional resizing, the column's share of the sum of all widths. */
  width: number;
  type?: TABLE_COLUMN_TYPE;
  alignment?: HorizontalAlignment;
  /** Where a text that is too long is shortened. Defaults to its end. */
  lineBreakMode?: LineBreakMode;
  sortable?: boolean;
  /** The index of the column that orders the rows whose values are equal. */
  secondarySortColumn?: number;
  sortIgnoreCase?: boolean;
  filterable?: boolean;
  /** Whether the filter dialog offers conditions. Defaults to true. */
  showFieldFilters?: boolean;
  /** Whether the filter dialog lists the column's values. Defaults to true. */
  showDistinctValueFilters?: boolean;
  filterCaseSensitive?: boolean;
  /** Formats, edits, sorts and filters the values. The column creates one from `type` if it is missing. */
  propertyDescription?: PropertyDescription;
}

const TYPE_NAMES = new Map<TABLE_COLUMN_TYPE | undefined, string>([
  [TABLE_COLUMN_TYPE.TEXT, 'text'],
  [TABLE_COLUMN_TYPE.DATE, 'shortdate'],
  [TABLE_COLUMN_TYPE.BOOLEAN, 'boolean'],
]);

/** Returns the name of the type converter for a column of plain values, or an empty text for any other column. */
export function typenameOf(type: TABLE_COLUMN_TYPE | undefined): string {
  return TYPE_NAMES.get(type) ?? '';
}
