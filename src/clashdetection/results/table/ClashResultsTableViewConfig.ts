/*
 * Describes the columns of the results table: a narrow-purpose icon column first, then one text
 * column for each entry of RESULT_COLUMNS, in that order. The property descriptions are built
 * under member names, and the columns look them up again through the same mapping, so both sides
 * must use MEMBERS.
 */
import { HorizontalAlignment } from '../../../pyxclientfx/core/enums';
import type { PropertyDescription } from '../../../pyxclientfx/properties/PropertyDescription';
import { type ColumnDescription, TABLE_COLUMN_TYPE } from '../../../pyxclientfx/tables/columns/ColumnDescription';
import { labelOf, RESULT_COLUMNS, type ResultColumnKey } from '../rows/resultColumns';

/**
 * Also identifies the icon cell of each row and the column's compact width in the table view, so
 * all three must share this key.
 */
export const SYNC_STATUS_KEY = 'SyncStatus';
const SYNC_STATUS_WIDTH = 150;
const TEXT_WIDTH = 200;

/** The name of each column's entry in `propConfig`. */
const MEMBERS: Record<ResultColumnKey, string> = {
  Id: 'idColumn',
  Subject: 'subjectColumn',
  Result: 'resultStatusColumn',
  JobName: 'jobNameColumn',
  ModelName: 'modelNameColumn',
  ElementDisplayLabel1: 'elementDisplayLabel1Column',
  ElementDisplayLabel2: 'elementDisplayLabel2Column',
  Type: 'typeColumn',
  Clearance: 'clearanceColumn',
  CreatedDate: 'createdDateColumn',
  CreatedBy: 'createdByColumn',
};

export function describeText(Name: string, DisplayLabel: string): PropertyDescription {
  return { Name, DisplayLabel, Typename: 'text', Editor: '' };
}

/** The columns of the results table. They are built on each read, because the titles arrive after this file loads. */
export const ClashResultsTableViewConfig = {
  get propConfig(): Record<string, PropertyDescription> {
    // For the key Id this yields the entry idColumn, whose Name is still Id.
    const entries = RESULT_COLUMNS.map((column) => [MEMBERS[column.key], describeText(column.key, labelOf(column))]);
    return { syncStatusColumn: describeText(SYNC_STATUS_KEY, ''), ...Object.fromEntries(entries) };
  },

  get columns(): ColumnDescription[] {
    // Read once, because each read of propConfig builds the whole record anew; reading it inside
    // the map would repeat that for every column.
    const { propConfig } = ClashResultsTableViewConfig;
    return [
      { key: SYNC_STATUS_KEY, title: '', type: TABLE_COLUMN_TYPE.ICON, sortable: false, width: SYNC_STATUS_WIDTH },
      ...RESULT_COLUMNS.map((column) => ({
        key: column.key,
        title: labelOf(column),
        type: TABLE_COLUMN_TYPE.PROPERTY,
        propertyDescription: propConfig[MEMBERS[column.key]],
        sortable: true,
        filterable: true,
        width: TEXT_WIDTH,
        alignment: HorizontalAlignment.Center,
        lineBreakMode: column.lineBreakMode,
      })),
    ];
  },
};
