/*
 * Holds both layouts of the popup in one view: ShowContent shows the picture, title and HTML text
 * and hides the links, and ShowLinks does the reverse. The layout is chained from the bottom up,
 * with the text box on the lower edge, the title on top of the box and the picture in the space
 * that is left. FitToScreen therefore sets just the height of the text box and the width of the
 * links. The owner calls it after each change of slide or screen size.
 */
import { FontWeight, HorizontalAlignment, ImageStretchMode } from '../../pyxclientfx/core/enums';
import { ImageView } from '../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../pyxclientfx/text/TextView';
import { PlatformTextSizes } from '../../pyxclientfx/theming/platformStyles';
import { WebView } from '../../pyxclientfx/viewport/content/WebView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { WebViewContainer } from '../../pyxclientfx/views/WebViewContainer';
import { BasicTextButton } from '../../yarrowui/buttons/BasicTextButton';
import { IsMobile } from '../kit/IsMobile';
import { HelpAddresses } from './links';
import { slideHtml } from './slides';
import { helpStrings } from './strings';

const SIDE_BUFFER = 32;
const BOTTOM_BUFFER = 8;
/** The share of a screen that the longest text needs, in square pixels. */
const TEXT_AREA = 74_000;
const LINK_WIDTH = 400;
const LINK_GAP = 30;
/** Keeps the links clear of the popup's arrows on a narrow screen. */
const LINK_MARGIN = 48;
const BACKGROUND = 'background-color: rgb(248, 248, 248);';

/** The content of the quick-start popup: a picture, a title and a text, or on the final slide two links. */
export class PopupSlideView extends ContainerView {
  private readonly m_picture = new ImageView();
  private readonly m_title = new TextView();
  private readonly m_body = new WebView();
  /**
   * Has to follow m_body, since fields are initialised in the order they are written and
   * _CreateBodyContainer adds that web view.
   */
  private readonly m_bodyContainer = this._CreateBodyContainer();
  private readonly m_links: BasicTextButton[];

  constructor(openUrl: (url: string) => void) {
    super();
    this._PlaceTitle();
    this._PlacePicture();
    const texts = helpStrings.Texts;
    const whatsNew = createLink(texts.TITLE_HelpPageWhatsNewButton, () => openUrl(HelpAddresses.whatsNew));
    const onlineHelp = createLink(texts.TITLE_HelpPageOnlineHelpButton, () => openUrl(HelpAddresses.onlineHelp));
    whatsNew.Midpoint().Align(this.m_picture.Midpoint());
    onlineHelp.HorizontalAxisCenterline().Align(whatsNew.HorizontalAxisCenterline());
    onlineHelp.AlignTopToBottom(whatsNew, LINK_GAP);
    this.m_links = [whatsNew, onlineHelp];
    for (const view of [this.m_picture, this.m_title, this.m_bodyContainer, ...this.m_links]) this.AddView(view);
  }

  FitToScreen(width: number, height: number): void {
    // The narrower the popup, the more lines its text takes.
    this.m_bodyContainer.SetHeight(Math.max(height / (IsMobile() ? 4 : 8), TEXT_AREA / width));
    // A width of 360 leaves 360 - 96 = 264 for a link; from 496 upwards a link has its full 400.
    for (const link of this.m_links) link.SetWidth(Math.min(LINK_WIDTH, width - 2 * LINK_MARGIN));
  }

  GetLinkWidth(): number {
    // FitToScreen gives both links the same width, so the first one speaks for both. The value is
    // current only after that call.
    return this.m_links[0].GetWidth();
  }

  ShowContent(image: string, title: string, html: string): void {
    this.SetPlatformTargetId('ContentSlide');
    this.m_picture.Show();
    this.m_picture.SetPath(new ResourcePath(image));
    this.m_title.Show();
    this.m_title.SetText(title);
    this.m_bodyContainer.Show();
    const font = `font-family: Verdana, sans-serif; font-size: ${PlatformTextSizes.Current.Body}px;`;
    this.m_body.LoadHTMLString(slideHtml(`margin: 0; padding: 0; ${font} ${BACKGROUND}`, ` ${html} `));
    for (const link of this.m_links) link.Hide();
  }

  ShowLinks(): void {
    this.SetPlatformTargetId('FinalSlide');
    this.m_picture.Hide();
    this.m_title.Hide();
    // Clears the last slide's text, because ShowContent shows the container again before it loads
    // the new page.
    this.m_body.LoadHTMLString(slideHtml(BACKGROUND, ''));
    // The empty page would take the focus.
    this.m_bodyContainer.Hide();
    for (const link of this.m_links) link.Show();
  }

  private _CreateBodyContainer(): WebViewContainer {
    const container = new WebViewContainer();
    container.AlignBottomToBottom(this, BOTTOM_BUFFER);
    container.AlignLeftToLeft(this, SIDE_BUFFER / 2);
    container.AlignRightToRight(this, SIDE_BUFFER / 2);
    this.m_body.LeftTopCorner().Align(container.LeftTopCorner());
    this.m_body.RightBottomCorner().Align(container.RightBottomCorner(), -1);
    container.AddView(this.m_body);
    return container;
  }

  private _PlaceTitle(): void {
    this.m_title.SetTextWeight(FontWeight.Bold);
    this.m_title.SetTextSize(PlatformTextSizes.Current.Title);
    this.m_title.SetTextAlignment(HorizontalAlignment.Center);
    this.m_title.GetHeightFromPlatformTarget();
    // The title hangs on the text box and the picture on the title, so a taller text or title
    // takes its space from the picture.
    this.m_title.BottomEdgeMidpoint().Align(this.m_bodyContainer.TopEdgeMidpoint());
  }

  private _PlacePicture(): void {
    this.m_picture.SetImageStretchMode(ImageStretchMode.Fit);
    this.m_picture.AlignTopToTop(this);
    this.m_picture.AlignLeftToLeft(this, SIDE_BUFFER);
    this.m_picture.AlignRightToRight(this, SIDE_BUFFER);
    this.m_picture.AlignBottomToTop(this.m_title);
  }
}

function createLink(label: string, onPressed: () => void): BasicTextButton {
  const link = new BasicTextButton(onPressed, null, label);
  // A button without a label view simply skips the text size.
  link.GetLabelView()?.SetTextSize(PlatformTextSizes.Current.Title);
  return link;
}
