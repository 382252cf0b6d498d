import { sprintf } from 'sprintf-js';
import { DateFormat, TimeFormat } from '../../pyxclientfx/core/enums';
import type { YarrowUiGridListView } from '../collections/YarrowUiGridListView';
import { ThumbnailTileMode } from '../core/enums';
import { LayoutScheme } from '../core/LayoutScheme';
import { uiContext } from '../core/uiContext';
import { FileSizeString } from '../helpers/numbers';
import type { ThumbnailTile } from '../tiles/ThumbnailTile';
import type { ModelInfo } from './messages';
import { ProjectPickerSortBy } from './modelSorting';
import { texts } from './strings';

const ICON_SIZE = { list: 64, tile: 128 };
/** The two borders of a tile's picture. */
const FRAME = 2;

/** A tile and the model that it shows now; lists reuse tiles for other models. */
export type ModelTile = ThumbnailTile & { modelInfo?: ModelInfo };

/** What filling a tile needs of the model picker. */
interface TileSource extends YarrowUiGridListView<ModelInfo, ModelTile> {
  GetSortBy(): ProjectPickerSortBy | undefined;
  GetIconForItem(model: ModelInfo): string;
  _LocalizedDateString(date: Date): string;
  SetKelvraPlaceholderIcon(tile: ModelTile): void;
  SetPyxPlaceholderIcon(tile: ModelTile): void;
  SetGeneralPlaceholderIcon(tile: ModelTile): void;
}

/** Returns the host's short date without a time, or the empty text for an invalid date. */
export function formatShortDate(date: Date): string {
  if (Number.isNaN(date.getTime())) return '';
  return uiContext().FormatLocalizedDate(date.toISOString(), DateFormat.Short, TimeFormat.None);
}

export function hasEnding(model: ModelInfo, ...endings: string[]): boolean {
  const path = model.srcPath?.toLowerCase() ?? '';
  return endings.some((ending) => path.endsWith(ending));
}

/**
 * Shows name, date, size and expiry, or the project in place of the expiry. A row has a line for each; a tile shows the
 * size only while sorted by it.
 */
export function showTexts(picker: TileSource, tile: ModelTile, model: ModelInfo): void {
  const format = (time?: number) => (time ? picker._LocalizedDateString(new Date(time)) : '');
  const date = format(model.creationDate);
  const size = model.fileSizeString || FileSizeString(model.fileSize);
  const isList = picker.GetMode() === ThumbnailTileMode.List;
  const lines = isList ? [date, size] : [picker.GetSortBy() === ProjectPickerSortBy.Size ? size : date];

  const expiry = format(model.expirationDate);
  const isExpired = !!expiry && Date.now() > (model.expirationDate ?? 0);
  const lastLine = expiry && !isExpired ? sprintf(texts.FORMAT_Expires, expiry) : (model.projectName ?? '');

  tile.SetName(model.name ?? '');
  for (const [index, line] of [...lines, lastLine].entries()) tile.SetExtraText(index, line);
  if (!isList) tile.SetTooltip([model.name, ...lines, ...(lastLine ? [lastLine] : [])].join('\n'));
  tile.SetCoverText(isExpired ? sprintf(texts.FORMAT_Expired, expiry) : '');
}

/** Shows the icon of the file's kind, the thumbnail, or a placeholder. */
export function showImage(picker: TileSource, tile: ModelTile, model: ModelInfo): void {
  if (model.showIcon) {
    const size = getIconSize(picker);
    tile.SetIconPath(
      picker.GetIconForItem(model).replace(/_.*/, `_${size}.png`),
      false,
      size,
      picker.GetMode() !== ThumbnailTileMode.List,
      true,
    );
  } else if (model.thumbnailPath) {
    tile.SetPreferredThumbnailSize(getThumbnailSize(picker));
    tile.SetPlaceholderIconPath('');
    tile.SetIconPath(model.thumbnailPath);
  } else if (hasEnding(model, '.kelvra')) picker.SetKelvraPlaceholderIcon(tile);
  else if (hasEnding(model, '.pyx')) picker.SetPyxPlaceholderIcon(tile);
  else picker.SetGeneralPlaceholderIcon(tile);
}

export function showPlaceholder(picker: TileSource, tile: ModelTile, kind: 'kelvra' | 'plotwright' | 'generic'): void {
  const size = getIconSize(picker);
  tile.SetPlaceholderIconPath(`document${kind}_${size}.png`, size);
}

function getIconSize(picker: TileSource): number {
  return picker.GetMode() === ThumbnailTileMode.List ? ICON_SIZE.list : ICON_SIZE.tile;
}

function getThumbnailSize(picker: TileSource): number {
  if (picker.GetMode() !== ThumbnailTileMode.List) return (picker.m_gridView?.GetColumnWidth() ?? 0) - FRAME;
  return picker.m_listRowHeight - 2 * LayoutScheme.current.SmallMargin - FRAME;
}
