/*
 * One table holds the comparison's texts in English. The filters refer to its keys, so a renamed
 * key must change there as well.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';

export const comparisonStrings = new StringTable('Tessivane', {
  TITLE_KelvraComparison: 'kelvra Comparison',
  TEXT_DiffNoChange: 'No Change',
  TEXT_DiffAdded: 'Added',
  TEXT_DiffDeleted: 'Deleted',
  TEXT_DiffDataModified: 'Qx Data modified',
  TEXT_DiffGeometryAfter: 'Geometry modified after',
  TEXT_DiffGeometryBefore: 'Geometry modified before',
  TEXT_DiffAllAfter: 'Qx and Geometry modified after',
  TEXT_DiffAllBefore: 'Qx and Geometry modified before',
});
