/*
 * Stacks a title strip of fixed height, a web view with the text, and a picture that takes the
 * rest of the page. The text box gets a quarter of the page's height, and the picture is anchored
 * to the box's lower edge, so a new text height moves the picture too. The owner fills the label,
 * body and imageView after construction and calls Resize when its own size changes.
 */
import { HorizontalAlignment, ImageStretchMode, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { ImageView } from '../../pyxclientfx/images/ImageView';
import { TextView } from '../../pyxclientfx/text/TextView';
import { WebView } from '../../pyxclientfx/viewport/content/WebView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { screenContainer } from '../../yarrowui/core/uiContext';
import { YarrowUi } from '../../yarrowui/YarrowUi';

const WHITE = 0xffffffff;
const TITLE = { height: 24, textSize: 17, background: 0x00000080 };
const TEXT_INSET = { phone: 6, other: 50 };
/** The share of the page's height that the text box takes. */
const TEXT_SHARE = 1 / 4;

/** One page of the slide show: a title strip, a text box and a picture. */
export class QsgItemImageView extends ContainerView {
  private readonly sidePadding = 6;
  private readonly topPadding = 6;
  /** Leaves room for the page dots. */
  private readonly bottomPadding = 40;
  readonly label = new TextView();
  readonly body: WebView;
  readonly imageView = new ImageView();

  /** The height of `pageModal`, or else of the screen, sizes the text box. */
  constructor(pageModal: ContainerView | null, index: number) {
    super();
    this.SetBackgroundColor(WHITE);
    // Position 0 takes the preloaded view number 1, position 1 number 2, and so on, so pages do
    // not share a number.
    this.body = WebView.GetPreloadedWebView(index + 1);
    // Has to come before the body, which hangs on the label's lower edge and takes its side insets
    // from it.
    this._AddLabel();
    this.body.Configure({ id: 'Body', background: WHITE });
    this.body.AlignTopToBottom(this.label);
    this._FitBody(pageModal ?? screenContainer());
    this.AddView(this.body);
    this._AddPicture();
  }

  Resize(): void {
    // The owner keeps its slides in a map, which may still hold one that is already destroyed.
    if (!this.__destroyed) this._FitBody(screenContainer());
  }

  HideText(): void {
    this.body.Hide();
  }

  ShowText(): void {
    this.body.Show();
  }

  private _AddLabel(): void {
    const { label } = this;
    label.Configure({ id: 'Label', height: TITLE.height, background: TITLE.background });
    label.SetTextColor(WHITE);
    label.SetTextSize(TITLE.textSize);
    label.SetTextAlignment(HorizontalAlignment.Center);
    label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label.LeftTopCorner().Align(this.LeftTopCorner());
    label.AlignRightToRight(this);
    this.AddView(label);
  }

  private _FitBody(page: ContainerView): void {
    const inset = YarrowUi.DeviceIsPhone() ? TEXT_INSET.phone : TEXT_INSET.other;
    this.body.AlignLeftToLeft(this.label, inset);
    this.body.AlignRightToRight(this.label, inset);
    // A page that is 800 high gives the text box 800 / 4 = 200.
    this.body.SetHeight(page.GetHeight() * TEXT_SHARE);
  }

  private _AddPicture(): void {
    const { imageView } = this;
    imageView.Configure({ id: 'Image', background: WHITE });
    imageView.SetImageStretchMode(ImageStretchMode.Fit);
    imageView.AlignLeftToLeft(this, this.sidePadding);
    imageView.AlignRightToRight(this, this.sidePadding);
    // The picture has no height of its own. On a page of 800 it gets what the 24 of the title, the
    // 200 of the text and the paddings of 6 and 40 leave, which is 530.
    imageView.AlignTopToBottom(this.body, this.topPadding);
    imageView.AlignBottomToBottom(this, this.bottomPadding);
    this.AddView(imageView);
  }
}
