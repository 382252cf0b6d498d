import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';

/** The framework's own tables have a different enumeration of this name. */
export const TABLE_COLUMN_TYPE = { TEXT: 0, DATE: 1, BOOLEAN: 2, ICON: 3, BUTTON: 4, LINK: 5 } as const;
export type TABLE_COLUMN_TYPE = (typeof TABLE_COLUMN_TYPE)[keyof typeof TABLE_COLUMN_TYPE];

export interface TableColumn {
  /** The field of a record that the column shows. */
  key: string;
  title?: string;
  type: TABLE_COLUMN_TYPE;
  width: number;
  /** For an `ICON` column: the resource to show where the value is truthy. */
  icon?: string;
}

/** The value of a `LINK` column. Whoever opens the link must check its scheme. */
export interface TableLink {
  Link?: string;
  Label?: string;
}

/** The table keeps a record's check state in the record itself. */
export type Checkable<Item> = Item & { IsChecked?: boolean };

const colors = ColorScheme.Current;

export const DefaultColorScheme = {
  TableBorderColor: colors.TableBorderColor,
  TableHeaderCellColor: colors.TableHeaderBackgroundColor,
  TableHeaderTextColor: colors.TableHeaderForegroundColor,
  TableRowCellColor: colors.TableRowBackgroundColor,
  TableRowTextColor: colors.TableRowForegroundColor,
  TableRowLinkColor: 0x008be1ff,
  TableRowLinkHoverColor: 0x000080ff,
  TableRowSelectedCellColor: colors.TableRowSelectedBackgroundColor,
  TableRowSelectedTextColor: colors.TableRowSelectedForegroundColor,
};

export const DefaultLayoutScheme = {
  TableMultilineText: false,
  TableHeaderHeight: 44,
  TableHeaderTextSize: 16,
  TableRowHeight: 44,
  TableRowTextSize: 16,
  TableBorderWidth: 0.5,
};

export const PhoneLayoutScheme = {
  ...DefaultLayoutScheme,
  TableHeaderHeight: 40,
  TableHeaderTextSize: 12,
  TableRowHeight: 40,
  TableRowTextSize: 12,
};

export type TableColorScheme = typeof DefaultColorScheme;
export type TableLayoutScheme = typeof DefaultLayoutScheme;

export interface TableLook {
  colorScheme: TableColorScheme;
  layoutScheme: TableLayoutScheme;
}

/** Returns a record's own field, or the empty text. */
export function readField(record: object, key: string): unknown {
  return Object.hasOwn(record, key) ? Reflect.get(record, key) : '';
}

/** Returns a field as a `TEXT` column shows and filters it. */
export function readText(record: object, key: string): string {
  return String(readField(record, key) || '');
}
