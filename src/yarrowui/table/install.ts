/*
 * Publishes the table class, which carries its schemes as static fields, and the column types
 * under global names.
 */
import { exportObjectToGlobal } from '../../pyxclientfx/core/publishing/exportObjectToGlobal';
import { TABLE_COLUMN_TYPE } from './tableTypes';
import { YarrowUiTableView } from './YarrowUiTableView';

export function installTable(): void {
  exportObjectToGlobal(YarrowUiTableView, 'YarrowUiTableView');
  exportObjectToGlobal(TABLE_COLUMN_TYPE, 'TABLE_COLUMN_TYPE');
}
