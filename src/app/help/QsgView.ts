/*
 * Builds the content of a help page: a description and, stacked under it, two buttons that open
 * addresses outside the app. The constructor works from top to bottom, because each button is
 * aligned to the view made just before it, so the order of the calls is the order on screen. The
 * buttons start at a fixed width, which the layout callback then adapts to the width of the page.
 */
import { HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import { BasicTextButton } from '../kit/buttons/BasicTextButton';
import { HelpAddresses, openLink } from './links';
import { helpStrings } from './strings';

const BUTTON_WIDTH = 500;
const TEXT_SIZE = 14;
const TEXT_COLOR = 0x000000ff;

/** The content of the help page: a description, and the links to the news and to the online help. */
export class QsgView extends ContainerView {
  readonly inset = 16;
  private readonly descriptionView: TextView;
  readonly whatsNew: BasicTextButton;
  readonly onlineHelp: BasicTextButton;

  constructor() {
    super();
    const texts = helpStrings.Texts;
    this.descriptionView = this._AddDescription();
    this.whatsNew = this._AddLink(texts.TITLE_HelpPageWhatsNewButton, HelpAddresses.whatsNew, this.descriptionView);
    this.onlineHelp = this._AddLink(texts.TITLE_HelpPageOnlineHelpButton, HelpAddresses.onlineHelp, this.whatsNew);
    // Comes after both buttons are assigned, because OnLayoutChanged reads them.
    this.RequestLayoutChangedCallback();
  }

  OpenUrl(url: string): void {
    openLink(url);
  }

  /** A phone is narrower than the buttons. */
  override OnLayoutChanged(_left: number, _top: number, width: number): void {
    // With a width of 400 the buttons get min(500, 400 - 32) = 368; from 532 upwards they stay at
    // 500.
    for (const link of [this.whatsNew, this.onlineHelp]) link.SetWidth(Math.min(BUTTON_WIDTH, width - 2 * this.inset));
  }

  private _AddDescription(): TextView {
    const description = new TextView();
    description.SetIsMultiline(true);
    description.SetLocalizedText('TEXT_HelpPageDescription', 'Tessivane');
    description.SetTextSize(TEXT_SIZE);
    description.SetTextColor(TEXT_COLOR);
    description.SetTextAlignment(HorizontalAlignment.Left);
    description.SetTextVerticalAlignment(VerticalAlignment.Top);
    description.GetHeightFromPlatformTarget();
    description.AlignTopToTop(this, this.inset);
    description.AlignLeftToLeft(this, this.inset);
    description.AlignRightToRight(this, this.inset);
    this.AddView(description);
    return description;
  }

  private _AddLink(label: string, url: string, above: View): BasicTextButton {
    const link = new BasicTextButton(() => this.OpenUrl(url), null, label);
    link.SetWidth(BUTTON_WIDTH);
    // The description has equal insets on both sides, so its centreline is the page's, and the
    // second button takes it over from the first.
    link.HorizontalAxisCenterline().Align(above.HorizontalAxisCenterline());
    link.AlignTopToBottom(above, 2 * this.inset);
    this.AddView(link);
    return link;
  }
}
