/*
 * Fills one tile of the model index, either from a saved view or from an embedded document. Each
 * exported function sets the colours, then the name, then the icon path, and both leave name and
 * tooltip to one helper. The tile's mode decides the size of a document's icon and whether the
 * tooltip is set.
 */
import { ColorScheme } from '../../../yarrowui/core/ColorScheme';
import { ThumbnailTileMode } from '../../../yarrowui/core/enums';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { GetIconForFile } from '../../../yarrowui/helpers/files';
import type { ThumbnailTile } from '../../../yarrowui/tiles/ThumbnailTile';
import { RemoveFileProtocolPrefix } from '../../kit/theme/UiUtils';
import type { SavedViewInfo } from '../../views/messages';
import type { EmbeddedDocument } from '../messages';
import { BLACK, PAGE_BACKGROUND, WHITE } from '../pageLayout';

const VIEW_BAND_COLOR = 0x00000080;
const ICON_SIZE = { tile: 128, row: 64 };
const FILL_PICTURE_AREA = -1;

// The list reuses its tiles for both kinds of item, so each function sets everything that the other one sets.

export function showSavedView(tile: ThumbnailTile, view: SavedViewInfo): void {
  tile.SetThumbnailBackgroundColor(BLACK);
  tile.SetIconColor(ColorScheme.current.ThumbnailTileColor);
  tile.SetTileInfoBackgroundColor(VIEW_BAND_COLOR);
  tile.SetTileInfoForegroundColor(WHITE);
  showName(tile, view.name);
  // A view without a thumbnail still sets a path, so that a reused tile is not left with the one
  // of its former item.
  tile.SetIconPath(RemoveFileProtocolPrefix(view.thumbnailFileName ?? ''));
}

/** A document without a description gets its name as one. */
export function showDocument(tile: ThumbnailTile, document: EmbeddedDocument): void {
  // This writes to the caller's object. The description also picks the file icon below, so it must
  // not be empty.
  document.Descr ||= document.Name;
  tile.SetThumbnailBackgroundColor(WHITE);
  tile.SetIconColor(BLACK);
  tile.SetTileInfoBackgroundColor(PAGE_BACKGROUND);
  tile.SetTileInfoForegroundColor(BLACK);
  showName(tile, document.Descr);
  if (tile.m_mode === ThumbnailTileMode.Tile) {
    tile.SetIconPath(GetIconForFile(document.Descr, ICON_SIZE.tile), false, ICON_SIZE.tile, true, true);
  } else {
    // Only the shown size depends on the platform; the icon itself is fetched at 64 in both cases.
    const shownSize = uiContext().IsUniversalWindowsPlatform() ? null : FILL_PICTURE_AREA;
    tile.SetIconPath(GetIconForFile(document.Descr, ICON_SIZE.row), false, shownSize, false, true);
  }
}

function showName(tile: ThumbnailTile, name: string): void {
  tile.SetName(name);
  if (tile.m_mode === ThumbnailTileMode.Tile) tile.SetTooltip(name);
}
