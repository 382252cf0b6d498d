import { HorizontalAlignment } from '../../core/enums';
import { type ColumnDescription, TABLE_COLUMN_TYPE } from '../../tables/columns/ColumnDescription';
import { describeField, PrioritySortFunction } from '../content/fields';
import { type ContentDescriptor, ContentFlags } from '../contentModel/ContentDescriptor';
import type { ContentField } from '../contentModel/ContentField';
import { IMAGE_COLUMN_KEY } from './contentRows';

/** With proportional resizing, all columns get the same share of the table. */
const EQUAL_SHARE = 1;

const { BOOLEAN, DATE, ICON, TEXT } = TABLE_COLUMN_TYPE;
const COLUMN_TYPES = new Map<string, TABLE_COLUMN_TYPE>([
  ['bool', BOOLEAN],
  ['boolean', BOOLEAN],
  ['dateTime', DATE],
  ...['double', 'int', 'long', 'string', 'point3d', 'point2d'].map((type) => [type, TEXT] as const),
]);

/** Returns the image column, if the descriptor asks for one, and then a column for each field by priority. */
export function describeColumns(descriptor: ContentDescriptor): ColumnDescription[] {
  const columns = [...descriptor.Fields].sort(PrioritySortFunction).map(describeFieldColumn);
  return descriptor.ContentFlags & ContentFlags.ShowImages ? [describeImageColumn(), ...columns] : columns;
}

function describeImageColumn(): ColumnDescription {
  const alignment = HorizontalAlignment.Center;
  return { key: IMAGE_COLUMN_KEY, title: '', type: ICON, width: EQUAL_SHARE, alignment, sortable: false };
}

function describeFieldColumn(field: ContentField): ColumnDescription {
  return {
    key: field.Name,
    title: field.Label,
    type: COLUMN_TYPES.get(field.Type),
    width: EQUAL_SHARE,
    sortable: true,
    propertyDescription: describeField(field),
  };
}
