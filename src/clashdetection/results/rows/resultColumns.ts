import { LineBreakMode } from '../../../pyxclientfx/core/enums';
import { getDateTimeAsString } from '../../core/dates';
import { l10n } from '../../core/l10n';
import type { ClashStringKey } from '../../core/stringNames';
import type { ResultRecord } from './ResultRecord';
import { getClearanceAsString, getResultStatusAsString, getResultTypeAsString } from './resultTexts';

/** Marks a result whose changes are not synchronized yet. It stands before the text columns. */
export const LOCAL_EDIT_ICON = 'punch_list_item_dirty.png';

interface ResultColumn {
  /** The column's key in the table. */
  key: string;
  /** The column's expression in the results statement. */
  field: string;
  labelKey: ClashStringKey;
  textOf(result: ResultRecord): string;
  /** Where a text that is too long is shortened. */
  lineBreakMode: LineBreakMode;
}

function column<Key extends string>(
  key: Key,
  field: string,
  labelKey: ClashStringKey,
  textOf: ResultColumn['textOf'],
  lineBreakMode: LineBreakMode = LineBreakMode.TruncateTail,
) {
  return { key, field, labelKey, textOf, lineBreakMode };
}

/** The text columns that both results panes show, from left to right. */
export const RESULT_COLUMNS = [
  column('Id', 'Result.IdNumber', 'TEXT_ClashResultID', (result) => result.clashId),
  // By default the subject names both elements.
  column('Subject', 'Result.Name', 'TEXT_ClashResultSubject', (result) => result.name, LineBreakMode.TruncateMiddle),
  column('Result', 'Result.ResultStatus', 'TEXT_ClashResultStatus', ({ status }) => getResultStatusAsString(status)),
  column('JobName', 'Job.Name', 'TEXT_ClashResultClashJob', (result) => result.clashJob),
  column('ModelName', 'Job.PyxDbName', 'TEXT_ClashResultModel', (result) => result.clashJobPyxDbName),
  column(
    'ElementDisplayLabel1',
    'Result.ElementDisplayLabel1',
    'TEXT_ClashResultSetA',
    (result) => result.elementLabelA,
    LineBreakMode.TruncateMiddle,
  ),
  column(
    'ElementDisplayLabel2',
    'Result.ElementDisplayLabel2',
    'TEXT_ClashResultSetB',
    (result) => result.elementLabelB,
    LineBreakMode.TruncateMiddle,
  ),
  column('Type', 'Result.Type', 'TEXT_ClashResultType', ({ type }) => getResultTypeAsString(type)),
  column('Clearance', 'Result.Clearance', 'TEXT_ClashResultClearance', (result) =>
    getClearanceAsString(result.clearance),
  ),
  column('CreatedDate', 'Result.CreatedDate', 'TEXT_ClashResultCreated', (result) =>
    getDateTimeAsString(result.createdOn),
  ),
  column('CreatedBy', 'Result.CreatedBy', 'TEXT_ClashResultCreatedBy', (result) => result.createdBy),
];

export type ResultColumnKey = (typeof RESULT_COLUMNS)[number]['key'];

/** The columns that the sort button offers. */
export const SORT_COLUMNS = RESULT_COLUMNS.filter(({ key }) => key !== 'Clearance');

export function labelOf({ labelKey }: ResultColumn): string {
  return l10n[labelKey];
}
