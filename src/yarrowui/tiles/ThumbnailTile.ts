import type { ServiceError } from '../../larkspur/envelope';
import { Button, type PressedHandler } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { ColorScheme } from '../core/ColorScheme';
import { ThumbnailTileMode } from '../core/enums';
import { LayoutScheme } from '../core/LayoutScheme';
import { TileChangeSets } from './TileChangeSets';
import { TileDeletion } from './TileDeletion';
import { FRAME_WIDTH, TileImages } from './TileImages';
import { TileInfoView } from './TileInfoView';
import { TilePress } from './TilePress';

const SHADE = 0x00000080;
const COVER_TEXT = {
  color: 0xffffffff,
  size: 20,
  alignment: HorizontalAlignment.Center,
  verticalAlignment: VerticalAlignment.Middle,
};

/**
 * The item view of the grid and list pickers: a card whose text lies over its image, or a row with the image at the
 * left. Lists recycle tiles, so every operation may be called again, in any order.
 */
export class ThumbnailTile extends ContainerView {
  readonly m_mode: ThumbnailTileMode;
  private readonly m_noExtraInfo: boolean;
  /** Fills the tile and takes its presses. */
  readonly m_button = new Button();
  private readonly m_cover = new TextView(TextView.MultiTextViewType);
  private readonly m_infoView: TileInfoView;
  readonly m_images: TileImages;
  readonly m_changeSets?: TileChangeSets;

  private readonly m_press = new TilePress(this.m_button);
  private m_deletion?: TileDeletion;
  private m_deleteEnabled = false;
  private m_deleteButtonTop = LayoutScheme.current.SmallMargin;

  /** With `noExtraInfo` the tile shows only the name. Any mode but `List` gives a card. */
  constructor(noExtraInfo?: boolean, mode?: number, changeSetsEnabled?: boolean) {
    super();
    this.m_mode = mode === ThumbnailTileMode.List ? ThumbnailTileMode.List : ThumbnailTileMode.Tile;
    this.m_noExtraInfo = Boolean(noExtraInfo);
    this.SetBackgroundColor(ColorScheme.current.ThumbnailTileColor);
    this.m_infoView = new TileInfoView(this._IsList, this.m_noExtraInfo);
    this.m_images = new TileImages(this, this._IsList, this.m_infoView);
    this._AddInfoView();
    this.m_button.FitInView(this);
    this._AddCover();
    if (changeSetsEnabled) this.m_changeSets = new TileChangeSets(this, this._IsList);
  }

  OnPressed(callback?: PressedHandler | null): void {
    this.m_press.SetPrimaryAction(callback ?? null);
  }

  // Text

  SetName(name?: string | null): void {
    this.m_infoView.m_nameLabel.SetText(name);
    this._FitTexts();
  }

  /** A card has two extra texts and a row three; other indexes are ignored. */
  SetExtraText(index: number, text?: string | null): void {
    this.m_infoView.SetExtraText(index, text);
  }

  GetInfoView(): TileInfoView {
    return this.m_infoView;
  }

  /** Shades the whole tile and shows the text over it; an empty text removes the cover. */
  SetCoverText(text?: string | null): void {
    this.m_infoView.MakeRoomForCover(text ? this.m_cover.MeasureText(text, COVER_TEXT.size) : 0);
    if (!text) {
      this.m_cover.Hide();
      return;
    }
    this.m_cover.SetText(text);
    this.m_cover.Show();
    this.m_deletion?.m_deleteButton.BringToFront();
  }

  /** Styles a label like the tile's own. */
  public SetupTextLabel(label: TextView): void {
    this.m_infoView.SetupTextLabel(label);
  }

  public SetupSmallTextLabel(label: TextView): void {
    this.m_infoView.SetupSmallTextLabel(label);
  }

  // Image

  /**
   * Shows an image file, a packaged image (`isResource`) or a tinted packaged icon (`isMask`); no path shows nothing.
   * `sizeOverride` is the image's side, -1 for the full height without a frame, or -2 for the height inside the frame.
   * `alternateVerticalCenter` centres the image in the room above the text.
   */
  SetIconPath(
    iconPath?: string | null,
    isMask?: boolean,
    sizeOverride?: number | null,
    alternateVerticalCenter?: boolean,
    isResource?: boolean,
  ): void {
    if (!iconPath) {
      this.m_images.ShowNothing();
    } else if (isMask) {
      this.m_images.ShowMask(iconPath);
    } else {
      this.m_images.PlaceThumbnail(sizeOverride ?? 0, Boolean(alternateVerticalCenter));
      if (isResource) this.m_images.ShowResource(iconPath);
      else this.m_images.ShowFile(iconPath);
    }
  }

  /** Set it before the file: the placeholder shows until the file has loaded. No path removes it. */
  SetPlaceholderIconPath(iconPath?: string | null, sizeOverride?: number): void {
    if (iconPath) this.m_images.ShowPlaceholder(iconPath, sizeOverride);
    else this.m_images.RemovePlaceholder();
  }

  /** The side at which the Android host decodes files, so that long grids do not hold full-size images. */
  SetPreferredThumbnailSize(side: number): void {
    this.m_images.m_preferredThumbnailSize = side;
  }

  /** Keeps decoded files in the framework's image cache of this id. */
  SetImageCacheId(cacheId: string): void {
    this.m_images.m_imageCacheId = cacheId;
    this.m_images.m_imageCacheIndex = 0;
  }

  /** The item's position in its list. */
  SetImageCacheIndex(index: number): void {
    this.m_images.m_imageCacheIndex = index;
  }

  public UpdateThumbnailSize(): void {
    this.m_images.UpdateThumbnailSize();
  }

  // Colours

  /** Has an effect on a card only, not on a row. */
  SetTileBorderColor(color: PackedColor): void {
    if (!this._IsList) this.SetThumbnailBorderColor(color);
  }

  SetThumbnailBorderColor(color: PackedColor): void {
    this.m_images.SetFrameColor(color);
  }

  /** Has an effect on a row only, not on a card. */
  SetListBackgroundColor(color: PackedColor): void {
    if (this._IsList) this.SetBackgroundColor(color);
  }

  /** Has an effect on a card only, not on a row. */
  SetTileInfoBackgroundColor(color: PackedColor): void {
    if (!this._IsList) this.m_infoView.SetBackgroundColor(color);
  }

  public SetInfoForegroundColor(color: PackedColor): void {
    this.m_infoView.SetForegroundColor(color);
  }

  /** Has an effect on a card only, not on a row. */
  SetTileInfoForegroundColor(color: PackedColor): void {
    if (!this._IsList) this.SetInfoForegroundColor(color);
  }

  SetThumbnailBackgroundColor(color: PackedColor): void {
    this.m_images.m_thumbnailClipper.SetBackgroundColor(color);
  }

  /** The tint of the mask icon. */
  SetIconColor(color: PackedColor): void {
    this.m_images.m_icon.SetIconColor(color);
  }

  // Deletion

  /** The tile's own delete button; it exists once deletion has been enabled. */
  get m_deleteButton(): Button | undefined {
    return this.m_deletion?.m_deleteButton;
  }

  /** While deletion is enabled, a long press (on iOS a swipe to the left) reveals the delete button. */
  SetDeleteEnabled(isEnabled: boolean): void {
    if (isEnabled === this.m_deleteEnabled) return;
    this.m_deleteEnabled = isEnabled;
    if (!isEnabled) {
      this.HideDeleteUI();
    } else if (!this.m_deletion) {
      this.m_deletion = new TileDeletion(
        this,
        (button) => this.OnDeletePressed(button),
        () => this._FitTexts(),
      );
      this._SetDeleteButtonTop(this.m_deleteButtonTop);
      this.m_press.SetSecondaryAction(() => this.ShowDeleteUI());
    }
  }

  public GetDeleteEnabled(): boolean {
    return this.m_deleteEnabled;
  }

  /**
   * Reveals the delete button and returns whether it did. A touch elsewhere on the list hides it again, unless
   * `preventCancel` is set, as it is in an owner's edit mode.
   */
  ShowDeleteUI(preventCancel = false): boolean {
    if (!this.m_deleteEnabled || !this.m_deletion) return false;
    this.AddBoundEventListener('hideDelete', this.HideDeleteUI);
    return this.m_deletion.Show(preventCancel);
  }

  HideDeleteUI(): void {
    this.m_deletion?.Hide();
  }

  /** The texts of a row end at the delete button if its name would reach under that. */
  private _FitTexts(): void {
    if (!this._IsList || !this.m_deletion) return;
    const { m_deleteButton: button, isShown } = this.m_deletion;
    if (isShown && this.m_infoView.GetNameEnd() > button.GetLeftPosition()) this.m_infoView.AlignRightToLeft(button);
    else this.m_infoView.AlignRightToRight(this);
  }

  /** Hook. It may destroy the tile. */
  OnDeletePressed(_button: Button): void {}

  _SetDeleteButtonTop(inset: number): void {
    this.m_deleteButtonTop = inset;
    this.m_deleteButton?.SetTopInset(inset);
  }

  // Change sets

  /** Needs a tile that was built with change sets. */
  StartChangeSetsSpinner(): void {
    this.m_changeSets?.ShowSpinner();
  }

  /** Needs a tile that was built with change sets. A count of 0 empties the corner. */
  SetChangeSetsCount(count: number | string): void {
    this.m_changeSets?.ShowCount(count);
  }

  /** Needs a tile that was built with change sets. */
  SetChangeSetsError(error?: ServiceError | null, isSignOnError = false, onSignOn?: (() => void) | null): void {
    if (error && isSignOnError && onSignOn) this.OnSignOn = onSignOn;
    this.m_changeSets?.ShowError(error, isSignOnError);
  }

  /** Needs a tile that was built with change sets. */
  StartChangeSetsOperation(): void {
    this.m_changeSets?.StartOperation();
  }

  /** Shows the count again; the message box stays until `HideChangeSetsMessage`. */
  CancelChangeSetsOperation(): void {
    this.m_changeSets?.CancelOperation();
  }

  /** `progress` is a whole percentage; without one, only the message shows. */
  UpdateChangeSetsStatus(progress?: number | null, message?: string | null): void {
    this.m_changeSets?.m_changeSetsMessageBox.Update(progress, message);
  }

  /** Hides the message box after three seconds. */
  HideChangeSetsMessage(): void {
    this.m_changeSets?.m_changeSetsMessageBox.HideLater();
  }

  /** Hooks for the owner, which makes the requests. */
  OnChangeSetsButtonPressed(_tile: ThumbnailTile): void {}
  OnChangeSetsCancelButtonPressed(): void {}
  OnSignOn(): void {}

  private get _IsList(): boolean {
    return this.m_mode === ThumbnailTileMode.List;
  }

  private _AddInfoView(): void {
    const info = this.m_infoView;
    const clipper = this.m_images.m_thumbnailClipper;
    if (this._IsList) {
      info.AlignLeftToRight(clipper);
      info.AlignRightToRight(this);
      info.AlignTopToTop(this);
      info.AlignBottomToBottom(this);
    } else {
      info.Configure({ background: SHADE, height: LayoutScheme.current.ThumbnailTileInfoHeight });
      info.AlignLeftToLeft(clipper, FRAME_WIDTH);
      info.AlignRightToRight(clipper, FRAME_WIDTH);
      info.AlignBottomToBottom(clipper, FRAME_WIDTH);
    }
    this.AddView(info);
  }

  /** Built with the tile: a view that is added after a container's first layout may not show on every host. */
  private _AddCover(): void {
    this.m_cover.Configure({ background: SHADE, text: COVER_TEXT });
    this.m_cover.SetIsMultiline(true);
    this.m_cover.Hide();
    this.m_cover.FitInView(this.m_button);
  }
}
