import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { AbsolutePath } from '../../../pyxclientfx/images/paths/AbsolutePath';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { ColorScheme } from '../../../yarrowui/core/ColorScheme';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { FileSizeString } from '../../../yarrowui/helpers/numbers';
import type { ModelInfo } from '../../../yarrowui/modelpicker/messages';
import { formatShortDate } from '../../../yarrowui/modelpicker/modelTiles';
import { getFavoriteImage } from '../favorites';
import { BLACK, isNarrowScreen, PAGE_BACKGROUND, smallMargin } from '../pageLayout';
import { favoriteStrings } from '../strings';

/** The height of the band, or the width of the column. */
const THICKNESS = 152;
const TEXT_SIZE = 14;
const COUNTS_OFFSET = 250;
const FAVORITE_SIZE = { phone: { button: 36, image: 24 }, other: { button: 48, image: 32 } };

/** A model's picture, name, date, size and counts, with its favourite button. */
export class ModelInfoPane extends ContainerView {
  /** True if the pane is a column beside the list (a phone on its side) instead of a band above it. */
  readonly IsColumn = DeviceIsPhone() && !isNarrowScreen();
  readonly m_viewsField: TextView;
  readonly m_documentsField: TextView;
  private readonly m_favoriteButton = new Button();
  private readonly m_favoriteSize = this.IsColumn ? FAVORITE_SIZE.phone : FAVORITE_SIZE.other;

  constructor(model: ModelInfo, onFavorite: () => void) {
    super();
    const star = this.m_favoriteButton;
    star.SetDimensions(this.m_favoriteSize.button, this.m_favoriteSize.button);
    star.SetTooltip(favoriteStrings.Texts.TOOLTIP_Favorite);
    star.OnPressed(onFavorite);
    this.AddView(star);
    this.ShowFavorite(!!model.favorite);

    const name = this.CreateInfoField(model.name, true);
    name.LeftEdgeMidpoint().Align(star.RightEdgeMidpoint());
    const thumbnail = this._AddThumbnail(model.thumbnailPath);
    const date = this.CreateInfoField(model.creationDate ? formatShortDate(new Date(model.creationDate)) : '');
    const size = this.CreateInfoField(FileSizeString(model.fileSize));
    size.LeftTopCorner().Align(date.LeftBottomCorner());
    this.m_viewsField = this.CreateInfoField('');
    this.m_documentsField = this.CreateInfoField('');
    this.m_documentsField.LeftTopCorner().Align(this.m_viewsField.LeftBottomCorner());

    if (this.IsColumn) this._ArrangeAsColumn(thumbnail, date);
    else this._ArrangeAsBand(thumbnail, date);
    if (DeviceIsPhone()) this.m_viewsField.LeftTopCorner().Align(size.LeftBottomCorner());
    else this.m_viewsField.LeftTopCorner().Align(date.LeftTopCorner(), COUNTS_OFFSET);
  }

  ShowFavorite(isFavorite: boolean): void {
    this.m_favoriteButton.SetImage(getFavoriteImage(isFavorite), this.m_favoriteSize.image);
  }

  CreateInfoField(text: string, skipWidth = false): TextView {
    const label = new TextView();
    label.Configure({ text: { text, color: BLACK, size: TEXT_SIZE } });
    label.GetHeightFromPlatformTarget();
    if (!skipWidth) label.GetWidthFromPlatformTarget();
    this.AddView(label);
    return label;
  }

  private _AddThumbnail(path?: string): ImageView {
    const thumbnail = new ImageView();
    const side = THICKNESS - 2 * smallMargin();
    thumbnail.SetDimensions(side, side);
    if (path) thumbnail.SetPath(new AbsolutePath(path));
    this.AddView(thumbnail);
    return thumbnail;
  }

  private _ArrangeAsColumn(thumbnail: ImageView, date: TextView): void {
    this.Configure({ width: THICKNESS, background: ColorScheme.current.InactiveContentBackgroundColor });
    this.m_favoriteButton.LeftTopCorner().Align(this.LeftTopCorner());
    thumbnail.LeftTopCorner().Align(this.m_favoriteButton.LeftBottomCorner(), smallMargin());
    date.LeftTopCorner().Align(thumbnail.LeftBottomCorner());
  }

  private _ArrangeAsBand(thumbnail: ImageView, date: TextView): void {
    const margin = smallMargin();
    this.Configure({ height: THICKNESS, background: PAGE_BACKGROUND });
    thumbnail.LeftTopCorner().Align(this.LeftTopCorner(), margin, false, margin);
    this.m_favoriteButton.LeftTopCorner().Align(thumbnail.RightTopCorner(), 0, false, -margin);
    date.LeftTopCorner().Align(this.m_favoriteButton.LeftBottomCorner(), margin, false, margin);
  }
}
