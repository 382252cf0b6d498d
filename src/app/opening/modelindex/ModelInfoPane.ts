/*
 * Lays out a model's details in one of two shapes, a band above the list or a column beside it.
 * The constructor creates the views once and ties together those whose relation is the same in
 * both shapes; Arrange then places the rest and can be called again when the page changes shape.
 * The model's texts are read once, while the owner fills the count fields later and calls
 * UpdateFavorite when the mark changes.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { AbsolutePath } from '../../../pyxclientfx/images/paths/AbsolutePath';
import type { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { ColorScheme } from '../../../yarrowui/core/ColorScheme';
import { FileSizeString } from '../../../yarrowui/helpers/numbers';
import type { ModelInfo } from '../../../yarrowui/modelpicker/messages';
import { formatShortDate } from '../../../yarrowui/modelpicker/modelTiles';
import { BLACK, PAGE_BACKGROUND, smallMargin } from '../pageLayout';
import { favoriteStrings } from '../strings';

/** The height of the band, or the width of the column. */
const THICKNESS = 152;
const TEXT = { color: BLACK, size: 14 };
const COUNTS_OFFSET = 250;
const FAVORITE_SIZE = { column: { button: 36, image: 24 }, band: { button: 48, image: 32 } };

/**
 * The pane reads m_modelInfo in its constructor, so the owner must have set it by then.
 */
interface InfoOwner {
  readonly m_modelInfo: ModelInfo;
  OnFavorite(): void;
  GetFavoriteButtonImage(): ResourcePath;
}

/** A model's picture, name, date, size and counts, with its favourite button. */
export class ModelInfoPane extends ContainerView {
  readonly m_viewsField: TextView;
  readonly m_documentsField: TextView;
  private readonly m_favoriteButton = new Button();
  private readonly m_thumbnail: ImageView;
  private readonly m_dateField: TextView;
  private readonly m_sizeField: TextView;
  private m_favoriteSize = FAVORITE_SIZE.band;

  /**
   * The star gets neither size nor image here; the first Arrange gives it both.
   */
  constructor(private readonly m_owner: InfoOwner) {
    super();
    const model = m_owner.m_modelInfo;
    const star = this.m_favoriteButton;
    star.SetTooltip(favoriteStrings.Texts.TOOLTIP_Favorite);
    star.OnPressed(() => m_owner.OnFavorite());
    this.AddView(star);

    // A long name takes a second line beside the star.
    const name = new TextView(TextView.MultiTextViewType);
    name.SetIsMultiline(true);
    name.Configure({ text: { ...TEXT, text: model.name, verticalAlignment: VerticalAlignment.Middle } });
    // The name fills the box from the star's right edge to the pane's right margin and is as high
    // as the star: 48 in a band, 36 in a column. Being tied to the star, it needs no step of its
    // own in Arrange.
    name.LeftTopCorner().Align(star.RightTopCorner());
    name.AlignBottomToBottom(star);
    name.AlignRightToRight(this, smallMargin());
    this.AddView(name);
    this.m_thumbnail = this._AddThumbnail(model.thumbnailPath);
    this.m_dateField = this.CreateInfoField(model.creationDate ? formatShortDate(new Date(model.creationDate)) : '');
    this.m_sizeField = this.CreateInfoField(FileSizeString(model.fileSize));
    // The size stays under the date and the documents under the views in both shapes, so Arrange
    // has to place only the date and the views.
    this.m_sizeField.LeftTopCorner().Align(this.m_dateField.LeftBottomCorner());
    this.m_viewsField = this.CreateInfoField('');
    this.m_documentsField = this.CreateInfoField('');
    this.m_documentsField.LeftTopCorner().Align(this.m_viewsField.LeftBottomCorner());
  }

  /** A band lies above the list, a column beside it. Only a wide band has the counts beside the date. */
  Arrange(isBand: boolean, isNarrow: boolean): void {
    this.m_favoriteSize = isBand ? FAVORITE_SIZE.band : FAVORITE_SIZE.column;
    this.m_favoriteButton.SetDimensions(this.m_favoriteSize.button, this.m_favoriteSize.button);
    // Must follow the change of m_favoriteSize, from which it takes the image's size.
    this.UpdateFavorite();
    if (isBand) this._ArrangeAsBand(this.m_thumbnail, this.m_dateField);
    else this._ArrangeAsColumn(this.m_thumbnail, this.m_dateField);
    // In a wide band the views start 250 to the right of the date, which puts the documents level
    // with the size. Otherwise the four fields form one stack: date, size, views, documents.
    if (isBand && !isNarrow) this.m_viewsField.LeftTopCorner().Align(this.m_dateField.LeftTopCorner(), COUNTS_OFFSET);
    else this.m_viewsField.LeftTopCorner().Align(this.m_sizeField.LeftBottomCorner());
  }

  UpdateFavorite(): void {
    const { image } = this.m_favoriteSize;
    this.m_favoriteButton.SetImage(this.m_owner.GetFavoriteButtonImage(), image);
    // An image that is replaced keeps its size.
    this.m_favoriteButton.GetImageView()?.SetDimensions(image, image);
  }

  private CreateInfoField(text: string): TextView {
    const label = new TextView();
    label.Configure({ text: { ...TEXT, text } });
    label.GetHeightFromPlatformTarget();
    label.GetWidthFromPlatformTarget();
    this.AddView(label);
    return label;
  }

  private _AddThumbnail(path?: string): ImageView {
    const thumbnail = new ImageView();
    // The square leaves one margin on each side within the thickness: a margin of 8 would give 152
    // - 16 = 136.
    const side = THICKNESS - 2 * smallMargin();
    thumbnail.SetDimensions(side, side);
    // Without a path the view stays empty but keeps its square, which other views are aligned to.
    if (path) thumbnail.SetPath(new AbsolutePath(path));
    this.AddView(thumbnail);
    return thumbnail;
  }

  private _ArrangeAsColumn(thumbnail: ImageView, date: TextView): void {
    // Each shape fixes only one dimension, so the height that an earlier band has set must be let
    // go here.
    this.UnsetHeight();
    this.Configure({ width: THICKNESS, background: ColorScheme.current.InactiveContentBackgroundColor });
    this.m_favoriteButton.LeftTopCorner().Align(this.LeftTopCorner());
    thumbnail.LeftTopCorner().Align(this.m_favoriteButton.LeftBottomCorner(), smallMargin());
    date.LeftTopCorner().Align(thumbnail.LeftBottomCorner());
  }

  private _ArrangeAsBand(thumbnail: ImageView, date: TextView): void {
    const margin = smallMargin();
    this.UnsetWidth();
    this.Configure({ height: THICKNESS, background: PAGE_BACKGROUND });
    thumbnail.LeftTopCorner().Align(this.LeftTopCorner(), margin, false, margin);
    // The negative margin cancels the thumbnail's top margin, so the star starts at the pane's top
    // edge.
    this.m_favoriteButton.LeftTopCorner().Align(thumbnail.RightTopCorner(), 0, false, -margin);
    date.LeftTopCorner().Align(this.m_favoriteButton.LeftBottomCorner(), margin, false, margin);
  }
}
