/*
 * Wraps a thumbnail tile that shows a saved view's name and picture and reports presses on it. The
 * constructor settles the size, the inset and the optional image cache, and ShowView fills in a
 * particular view. A cache is shared by name, so the tiles and resetThumbnailCache must be given
 * the same settings.
 */
import { FileView } from '../../pyxclientfx/images/FileView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { ThumbnailTileMode } from '../../yarrowui/core/enums';
import { LayoutScheme } from '../../yarrowui/core/LayoutScheme';
import { DeviceIsPhone } from '../../yarrowui/helpers/device';
import { ThumbnailTile } from '../../yarrowui/tiles/ThumbnailTile';
import { RemoveFileProtocolPrefix } from '../kit/theme/UiUtils';
import type { SavedViewInfo } from './messages';

const THUMBNAIL_SIZE = { phone: 240, other: 300 };

/** Whether a screen keeps decoded thumbnails, and how many. */
export interface ThumbnailCaching {
  /**
   * While this is false, the size and the name below have no effect.
   */
  CacheThumbnails: boolean;
  CacheSize: number;
  CacheName: string;
}

/** Empties a screen's cache of thumbnails, and creates it if need be. */
export function resetThumbnailCache({ CacheThumbnails, CacheSize, CacheName }: ThumbnailCaching): void {
  if (!CacheThumbnails) return;
  // Deleting comes first, so that the new cache starts empty and has the current size.
  FileView.DeleteImageObjectCache(CacheName);
  FileView.CreateImageObjectCache(CacheName, CacheSize);
}

/** A saved view as a tile or a row: its thumbnail and its name. */
export class SavedViewTile extends ContainerView {
  readonly m_tnView: ThumbnailTile;

  constructor(mode: ThumbnailTileMode, caching: ThumbnailCaching) {
    super();
    const tile = new ThumbnailTile(true, mode);
    tile.SetPlatformTargetId('SavedViewsGridItem');
    tile.SetPreferredThumbnailSize(DeviceIsPhone() ? THUMBNAIL_SIZE.phone : THUMBNAIL_SIZE.other);
    if (caching.CacheThumbnails) tile.SetImageCacheId(caching.CacheName);
    // Half a margin on each side adds up to a full one between neighbours: with 8, each tile keeps
    // 4. An odd margin is rounded down, so 5 gives 2. Rows fill their whole area.
    const inset = mode === ThumbnailTileMode.Tile ? Math.trunc(LayoutScheme.current.SmallMargin / 2) : 0;
    tile.FitInView(this, inset, inset, inset, inset);
    this.m_tnView = tile;
  }

  ShowView({ name, thumbnailFileName }: SavedViewInfo, position: number, onPressed: () => void): void {
    this.m_tnView.SetName(name);
    this.m_tnView.SetImageCacheIndex(position);
    // A view may have no thumbnail file, and the prefix helper then gets an empty string instead
    // of undefined.
    this.m_tnView.SetIconPath(RemoveFileProtocolPrefix(thumbnailFileName ?? ''));
    this.m_tnView.OnPressed(onPressed);
  }
}
