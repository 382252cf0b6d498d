/*
 * Builds table rows from content records and reads the element key back from such rows. The
 * record's class and instance ids form the row's key, and its values become cells under their
 * field names, after an image cell if the record has an image.
 */
import { LOGE } from '../../core/log';
import type { CellItem } from '../../tables/rows/cells';
import { TableRowItem } from '../../tables/rows/TableRowItem';
import type { ContentDescriptor } from '../contentModel/ContentDescriptor';
import type { ContentSetItem } from '../contentModel/ContentSetItem';
import { QxInstanceKey } from '../keys/QxInstanceKey';
import { PresentationManager } from '../PresentationManager';

export const IMAGE_COLUMN_KEY = 'Image';
const LOG_NAMESPACE = 'Portable UI';

/** The row has no cell for a field without a value, so its cells must be found by key. */
export function CreateRowItemFromContentRecord(descriptor: ContentDescriptor, record: ContentSetItem): TableRowItem {
  const row = new TableRowItem();
  // Both ids are stored as text, so a numeric 5 and '5' yield the same key part.
  row.key = new QxInstanceKey(String(record.Key.QxClassId), String(record.Key.QxInstanceId));
  row.cells = record.ImageId ? [createImageCell(record.ImageId)] : [];
  for (const [key, value] of Object.entries(record.Values)) {
    // A value whose field is unknown is logged and skipped, while the remaining values still
    // become cells.
    if (descriptor.GetFieldByName(key)) {
      const displayValue = record.DisplayValues[key];
      row.cells.push({ key, value, displayValue, isDisabled: false, isBold: false, isItalic: false });
    } else {
      LOGE(
        LOG_NAMESPACE,
        `CreateRowItemFromContentRecord - Record contains property '${key}' which is not defined in ContentDescriptor`,
      );
    }
  }
  return row;
}

/** Returns the element of a row that was made from content. */
export function instanceKeyOfRow(row: TableRowItem): QxInstanceKey {
  // The cast is unchecked, and holds for rows from `CreateRowItemFromContentRecord`.
  return row.key as QxInstanceKey;
}

function createImageCell(imageId: string): CellItem {
  const iconResourcePath = PresentationManager.GetManager().GetImagePath(imageId);
  if (!iconResourcePath) LOGE(LOG_NAMESPACE, `Image not found: '${imageId}'`);
  return { key: IMAGE_COLUMN_KEY, iconResourcePath };
}
