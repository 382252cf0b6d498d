import { Promise } from '../../../pyxclientfx/core/Promise';
import { extractColumnValues } from '../rows/ResultRecord';
import { LOCAL_EDIT_ICON, labelOf, RESULT_COLUMNS, type ResultColumnKey } from '../rows/resultColumns';
import type { FormatInfo } from './PagedListView';
import type { PagedColumn } from './PagedRowView';

const LOCAL_EDIT_COLUMN: PagedColumn = {
  name: 'Synced',
  label: '',
  imageView: true,
  imagePath: LOCAL_EDIT_ICON,
  widthOffset: -115,
  widthMin: 30,
};

/** The search covers the columns of the type "string". */
const LAYOUT: Record<ResultColumnKey, Partial<PagedColumn>> = {
  // As wide as an id of six digits: a paged list usually has such long ids.
  Id: { widthOffset: -50, widthMin: 76 },
  Subject: { type: 'string', widthOffset: 50, widthMin: 100 },
  Result: { widthOffset: -100, widthMin: 100 },
  JobName: { type: 'string', widthOffset: 50, widthMin: 100 },
  ModelName: { type: 'string', widthOffset: 50, widthMin: 100 },
  ElementDisplayLabel1: { type: 'string', widthOffset: 80, widthMin: 100 },
  ElementDisplayLabel2: { type: 'string', widthOffset: 80, widthMin: 100 },
  Type: { widthOffset: -100, widthMin: 100 },
  Clearance: { widthOffset: -100, widthMin: 80 },
  CreatedDate: { widthOffset: 50, widthMin: 120 },
  CreatedBy: { type: 'string', widthOffset: 50, widthMin: 100 },
};

/** Describes the columns of the results statement to a paged list. */
export function createResultsFormat(): FormatInfo {
  const textColumns = RESULT_COLUMNS.map((column) => ({
    name: column.field,
    label: labelOf(column),
    lineBreakMode: column.lineBreakMode,
    ...LAYOUT[column.key],
  }));
  return {
    columns: [LOCAL_EDIT_COLUMN, ...textColumns],
    extractColumnValues(row) {
      const result = extractColumnValues(row);
      return Promise.Resolve([result.localEdit, ...RESULT_COLUMNS.map(({ textOf }) => textOf(result))]);
    },
  };
}
