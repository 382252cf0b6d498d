/*
 * Lays out a grid cell once, in the constructor: the image fills the cell except for an inset, and
 * the caption is aligned to the image, not to the cell. The cell sets neither a picture nor a
 * caption text, so its owner does that through the two public views.
 */
import { HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';

const IMAGE_INSET = 10;
const BORDER_WIDTH = 6;
const CAPTION_BAND = { id: 'Label', height: 24, background: 0x00000080 };
const CAPTION_TEXT = {
  size: 17,
  color: 0xffffffff,
  alignment: HorizontalAlignment.Center,
  verticalAlignment: VerticalAlignment.Middle,
};

/** A grid cell with an image, and a caption band over the image's lower edge. */
export class GridItemImageView extends ContainerView {
  readonly imageView = new ImageView();
  readonly label = new TextView();

  constructor() {
    super();
    const { imageView, label } = this;
    this.SetBackgroundColor(ColorScheme.Transparent);
    imageView.SetBorderWidth(BORDER_WIDTH);
    imageView.FitInView(this, IMAGE_INSET, IMAGE_INSET, IMAGE_INSET, IMAGE_INSET);
    label.Configure({ ...CAPTION_BAND, text: CAPTION_TEXT });
    // The caption is inset by the border's width on three sides, so it doesn't cover the border:
    // its sides lie 10 + 6 = 16 from the cell's edges.
    label.AlignLeftToLeft(imageView, BORDER_WIDTH);
    label.AlignRightToRight(imageView, BORDER_WIDTH);
    label.AlignBottomToBottom(imageView, BORDER_WIDTH);
    this.AddView(label);
  }
}
