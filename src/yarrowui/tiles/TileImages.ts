import type { PackedColor } from '../../pyxclientfx/core/colors';
import { ImageStretchMode } from '../../pyxclientfx/core/enums';
import type { IconView } from '../../pyxclientfx/images/IconView';
import { ImageLoadOptions } from '../../pyxclientfx/images/ImageLoadOptions';
import { ImageView } from '../../pyxclientfx/images/ImageView';
import { AbsolutePath } from '../../pyxclientfx/images/paths/AbsolutePath';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { alignEdges } from '../../pyxclientfx/views/helpers/edges';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import { View } from '../../pyxclientfx/views/View';
import { LayoutScheme } from '../core/LayoutScheme';
import { uiContext } from '../core/uiContext';
import { CreateResourceIconView } from '../helpers/views';

const BLACK = 0x000000ff;
export const FRAME_WIDTH = 1;
/** The smallest side of the thumbnail, which it has while the size of the tile is not known. */
const UNKNOWN_SIDE = 24;
/** Size overrides that follow the height of the picture area: all of it without a frame, or all inside the frame. */
const SizeOverride = { Frameless: -1, InsideFrame: -2 } as const;

/** The picture area of a thumbnail tile: it shows a thumbnail, a tinted mask icon or a placeholder. */
export class TileImages {
  readonly m_thumbnailClipper = new ContainerView();
  readonly m_thumbnail = new ImageView();
  readonly m_icon: IconView;
  readonly m_placeholderIcon = new ImageView();
  /** The frame, drawn above the images. */
  private readonly m_clipperOverlay = new View();
  /** The side at which the Android host decodes thumbnail files. */
  m_preferredThumbnailSize = 0;
  m_imageCacheId?: string;
  m_imageCacheIndex = 0;

  private m_centeringView?: ContainerView;
  private m_thumbnailSizeOverride = 0;
  private m_isThumbnailAboveText = false;
  private m_placeholderSide?: number;
  private m_haveIcon = false;
  private m_havePlaceholderIcon = false;
  /** False once something else is shown: tiles are recycled, and a late file must not replace the next item's image. */
  private m_isAwaitingFile = false;

  /** `m_textBand` is the tile's text area, above which images can be centred. */
  constructor(
    tile: ContainerView,
    private readonly m_isList: boolean,
    private readonly m_textBand: View,
  ) {
    const { ThumbnailTileIconWidth, ThumbnailTileIconHeight } = LayoutScheme.current;
    const tint = ColorScheme.Current.BackgroundColor;
    this.m_icon = CreateResourceIconView(null, tint, ThumbnailTileIconWidth, ThumbnailTileIconHeight);
    this._AddClipper(tile);
    this._AddImages();
    this.UpdateThumbnailSize();
  }

  SetFrameColor(color: PackedColor): void {
    this.m_thumbnailClipper.SetBorderColor(color);
    this.m_clipperOverlay.SetBorderColor(color);
  }

  ShowNothing(): void {
    this.m_isAwaitingFile = false;
    this._ShowOnly(null);
  }

  ShowMask(name: string): void {
    this.m_isAwaitingFile = false;
    this.m_haveIcon = true;
    this.m_icon.SetPath(new ResourcePath(name));
    this.m_icon.Show();
    this.m_thumbnail.Hide();
  }

  ShowResource(name: string): void {
    this.m_isAwaitingFile = false;
    this.m_thumbnail.SetPath(new ResourcePath(name));
    this._ShowOnly(this.m_thumbnail);
  }

  /** The placeholder or the mask icon stays in view until the file has loaded, and permanently if it fails. */
  ShowFile(path: string): void {
    this.m_thumbnail.Hide();
    if (this.m_havePlaceholderIcon) this.m_placeholderIcon.Show();
    else if (this.m_haveIcon) this.m_icon.Show();
    this.m_isAwaitingFile = true;
    this.m_thumbnail.SetPath(new AbsolutePath(path), this._CreateLoadOptions());
  }

  ShowPlaceholder(name: string, side?: number): void {
    this.m_isAwaitingFile = false;
    this.m_havePlaceholderIcon = true;
    if (!this.m_isList) this._Centre(this.m_placeholderIcon, true);
    this.m_placeholderSide = side;
    this._SizePlaceholder();
    this.m_placeholderIcon.SetPath(new ResourcePath(name));
    this._ShowOnly(this.m_placeholderIcon);
  }

  RemovePlaceholder(): void {
    this.m_havePlaceholderIcon = false;
    this.m_placeholderIcon.Hide();
  }

  /** A size override of 0 lets the thumbnail fill the picture area. */
  PlaceThumbnail(sizeOverride: number, isAboveTextBand: boolean): void {
    this.m_thumbnailSizeOverride = sizeOverride;
    this.m_isThumbnailAboveText = isAboveTextBand;
    this.UpdateThumbnailSize();
    this._Centre(this.m_thumbnail, isAboveTextBand);
  }

  UpdateThumbnailSize(): void {
    const clipper = this.m_thumbnailClipper;
    if (this.m_isList) clipper.SetWidth(clipper.GetHeight());
    const frameWidth = this.m_thumbnailSizeOverride === SizeOverride.Frameless ? 0 : FRAME_WIDTH;
    if (frameWidth !== clipper.GetBorderWidth()) {
      clipper.SetBorderWidth(frameWidth);
      this.m_clipperOverlay.SetBorderWidth(frameWidth);
    }
    const side = Math.max(0, this._ComputeSide());
    this.m_thumbnail.SetDimensions(side, side);
    this._SizePlaceholder();
  }

  private _SizePlaceholder(): void {
    if (this.m_placeholderSide === undefined) return;
    const side = this._FitAboveText(this.m_placeholderSide);
    this.m_placeholderIcon.SetDimensions(side, side);
  }

  /** An icon above the text of a small tile is smaller than elsewhere, or the text would cover a part of it. */
  private _FitAboveText(side: number): number {
    const room = this.m_thumbnailClipper.GetHeight() - this.m_textBand.GetHeight() - 2 * FRAME_WIDTH;
    return this.m_isList || room <= 0 ? side : Math.min(side, room);
  }

  private _ComputeSide(): number {
    const override = this.m_thumbnailSizeOverride;
    const height = this.m_thumbnailClipper.GetHeight();
    if (override === SizeOverride.Frameless) return height;
    if (override > 0) return this.m_isThumbnailAboveText ? this._FitAboveText(override) : override;
    if (override === SizeOverride.InsideFrame || this.m_isList) return height - 2 * FRAME_WIDTH;
    return Math.max(UNKNOWN_SIDE, Math.max(this.m_thumbnailClipper.GetWidth(), height) - 2 * FRAME_WIDTH);
  }

  private _CreateLoadOptions(): ImageLoadOptions {
    const options = new ImageLoadOptions();
    // Resizing in memory is slow on iOS.
    options.SetSimpleLoad(true);
    const side = this.m_preferredThumbnailSize > 0 ? this.m_preferredThumbnailSize : this.m_thumbnailSizeOverride;
    if (side > 0 && uiContext().IsAndroidPlatform()) options.SetPreferredDimensions(side, side);
    const isSizeUnknown = this.m_thumbnail.GetHeight() <= UNKNOWN_SIDE;
    if (isSizeUnknown || (this.m_imageCacheId && uiContext().IsWpfPlatform())) options.SetIgnoreViewDimensions(true);
    if (this.m_imageCacheId) options.SetCacheSystemImageObject(true, this.m_imageCacheId, this.m_imageCacheIndex);
    return options;
  }

  private _ShowOnly(shown: View | null): void {
    for (const image of [this.m_thumbnail, this.m_icon, this.m_placeholderIcon]) {
      setShown(image, image === shown);
    }
  }

  private _Centre(image: View, isAboveTextBand: boolean): void {
    // In a list row the text lies beside the picture area, so there is no room above it.
    const area = isAboveTextBand && !this.m_isList ? this._GetCenteringView() : this.m_thumbnailClipper;
    image.Midpoint().Align(area.Midpoint());
  }

  private _GetCenteringView(): View {
    if (!this.m_centeringView) {
      this.m_centeringView = new ContainerView();
      this.m_centeringView.LeftTopCorner().Align(this.m_thumbnailClipper.LeftTopCorner());
      this.m_centeringView.RightBottomCorner().Align(this.m_textBand.RightTopCorner());
      this.m_thumbnailClipper.AddView(this.m_centeringView);
    }
    return this.m_centeringView;
  }

  private _AddClipper(tile: ContainerView): void {
    const clipper = this.m_thumbnailClipper;
    const border = { width: FRAME_WIDTH, color: BLACK };
    clipper.Configure({ background: BLACK, border });
    clipper.SetClipToBounds(true);
    clipper.SetDisablePointerEvents();
    const margin = this.m_isList ? LayoutScheme.current.SmallMargin : 0;
    clipper.AlignLeftToLeft(tile, margin);
    clipper.AlignTopToTop(tile, margin);
    clipper.AlignBottomToBottom(tile, margin);
    if (!this.m_isList) clipper.AlignRightToRight(tile);
    clipper.OnLayoutChanged = () => this.UpdateThumbnailSize();
    clipper.RequestLayoutChangedCallback();
    tile.AddView(clipper);

    this.m_clipperOverlay.Configure({ border });
    alignEdges(this.m_clipperOverlay, clipper);
    tile.AddView(this.m_clipperOverlay);
  }

  private _AddImages(): void {
    for (const image of [this.m_thumbnail, this.m_icon, this.m_placeholderIcon]) {
      image.SetDisablePointerEvents();
      this._Centre(image, false);
      this.m_thumbnailClipper.AddView(image);
    }
    this.m_thumbnail.SetImageStretchMode(ImageStretchMode.Fill);
    this.m_thumbnail.Hide();
    this.m_thumbnail.OnPathSetSuccess = () => {
      if (this.m_isAwaitingFile) this._ShowOnly(this.m_thumbnail);
    };
    // Many items have no thumbnail file, which is no error.
    this.m_thumbnail.OnPathSetFailure = () => true;
  }
}
