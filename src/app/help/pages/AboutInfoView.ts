import { Analytics } from '../../../larkspur/Analytics';
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { SwitchControl } from '../../../pyxclientfx/controls/native/SwitchControl';
import { FontWeight, HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import { View } from '../../../pyxclientfx/views/View';
import { GetDeviceScreenWidth, isWindowsHost } from '../../../yarrowui/helpers/device';
import { followScreenSize } from '../../kit/followScreenSize';
import { IsMobile } from '../../kit/IsMobile';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { getAppVersion } from '../../shell/appVersion';
import { decodeEscapes } from './aboutTexts';
import { AboutUi } from './strings';

const { smallMargin, mediumMargin, largeMargin, defaultFontSize, iconButtonIconSize } = LayoutScheme;
const SECTION_GAP = 48;
const VERSION_LABEL_WIDTH = 128;
/**
 * The width is an upper limit, which fitLinks reduces on narrow screens.
 */
const LINK_SIZE = { width: 320, height: 56 };
const BLACK = 0x000000ff;

interface AboutLinks {
  ShowEula(): void;
  ShowPrivacy(): void;
  ShowAcknowledgements(): void;
}

/** The first screen of the About page. It scrolls, because a phone held sideways has no room for the links. */
export class AboutInfoView extends VerticalScrollView {
  /** The view below which the next one is placed. */
  private m_last: View;

  constructor(links: AboutLinks) {
    super();
    const texts = AboutUi.Texts;
    // Has to come first, because _AddBelow needs a view to hang the next one from.
    this.m_last = this._AddVersion();
    this._AddParagraph(decodeEscapes(texts.TEXT_AboutPageCopyright), largeMargin);
    if (IsMobile()) this._AddUsageSwitch();
    const eula = CreateLinkButton(texts.BSTAB_LABEL_EULA, texts.TOOLTIP_OpenEULA);
    this._AddBelow(eula, SECTION_GAP).OnPressed(() => links.ShowEula());
    const privacy = CreateLinkButton(texts.BSTAB_LABEL_PrivacyPolicy, texts.TOOLTIP_OpenPrivacyPolicy);
    this._AddBelow(privacy, mediumMargin).OnPressed(() => links.ShowPrivacy());
    const thanks = CreateLinkButton(texts.BSTAB_LABEL_Acknowledgements, texts.TOOLTIP_OpenAcknowledgements);
    this._AddBelow(thanks, mediumMargin).OnPressed(() => links.ShowAcknowledgements());
    // Keeps a mediumMargin free on both sides of a narrow screen. The direct call below sets the
    // first width, and followScreenSize gets the same function for later changes.
    const fitLinks = () => {
      const width = Math.min(LINK_SIZE.width, GetDeviceScreenWidth() - 2 * mediumMargin);
      for (const link of [eula, privacy, thanks]) link.SetWidth(width);
    };
    fitLinks();
    followScreenSize(this, fitLinks);
    if (isWindowsHost()) this._AddParagraph(texts.TEXT_AboutPageDedication, largeMargin);
    // An empty view that ends the column and so leaves some room under the last view when the page
    // is scrolled to its end.
    this._AddBelow(new View(), 0).SetDimensions(mediumMargin, mediumMargin);
  }

  /**
   * Returns the label and not the version number beside it, because the result becomes m_last: the
   * label's left edge is passed on from view to view as the left edge of the column.
   */
  private _AddVersion(): View {
    const label = createText(AboutUi.Texts.BSTAB_LABEL_Version);
    label.SetTextWeight(FontWeight.Bold);
    label.SetWidth(VERSION_LABEL_WIDTH);
    this.FillH([label, smallMargin, createText(getAppVersion())], mediumMargin, mediumMargin, mediumMargin, null);
    return label;
  }

  /**
   * The switch stands beside the column and not in it: it is added without _AddBelow, so m_last
   * goes from the heading straight to the explanation, which therefore lies under the heading.
   */
  private _AddUsageSwitch(): void {
    const { LABEL_DataCollection, LABEL_SendAnonymousUsageInformation } = AboutUi.Texts;
    const heading = this._AddParagraph(LABEL_DataCollection, SECTION_GAP);
    heading.SetTextWeight(FontWeight.Bold);
    const toggle = new SwitchControl();
    toggle.GetWidthFromPlatformTarget();
    toggle.GetHeightFromPlatformTarget();
    toggle.AlignTopToTop(heading);
    toggle.AlignRightToRight(this, largeMargin);
    // Set before the handlers are attached, so that showing the current setting isn't taken for a
    // change by the user.
    toggle.SetState(Boolean(Analytics.isFlurryAnalyticsEnabled()));
    toggle.OnChecked = () => Analytics.enableFlurryAnalytics(true);
    toggle.OnUnchecked = () => Analytics.enableFlurryAnalytics(false);
    setAccessibleName(toggle, LABEL_DataCollection);
    this.AddView(toggle);
    // _AddParagraph ties the right edge to the page; here it is tied to the switch instead, so
    // that the text ends before it. The switch must already be in place for this.
    this._AddParagraph(LABEL_SendAnonymousUsageInformation, smallMargin).AlignRightToLeft(toggle, mediumMargin);
  }

  /**
   * With its left edge on the column and its right edge on the page, the text has a definite width
   * in which to wrap.
   */
  private _AddParagraph(text: string, gap: number): TextView {
    const paragraph = this._AddBelow(createText(text), gap);
    paragraph.AlignRightToRight(this, mediumMargin);
    return paragraph;
  }

  /**
   * The gap is measured from the bottom of the view before. The same view is returned with its own
   * type, so callers can go on to attach a handler or change an edge.
   */
  private _AddBelow<T extends View>(view: T, gap: number): T {
    view.AlignLeftToLeft(this.m_last);
    view.AlignTopToBottom(this.m_last, gap);
    this.AddView(view);
    this.m_last = view;
    return view;
  }
}

function createText(text: string): TextView {
  const view = new TextView();
  view.SetIsMultiline(true);
  view.Configure({ text: { text, size: defaultFontSize } });
  view.GetHeightFromPlatformTarget();
  return view;
}

function CreateLinkButton(text: string, tooltip: string): Button {
  const button = new Button();
  button.Configure({ ...LINK_SIZE, border: { width: 1, color: BLACK } });
  button.SetLabel(text);
  button.SetTooltip(tooltip);
  // SetLabel has to come before this, as the assertion relies on the label view being there.
  const label = button.GetLabelView()!;
  label.SetIsMultiline(true);
  label.Configure({
    text: {
      size: defaultFontSize,
      padding: [16, 6, 4, 6],
      alignment: HorizontalAlignment.Left,
      verticalAlignment: VerticalAlignment.Middle,
    },
  });
  const chevron = new ImageView();
  chevron.SetPath(new ResourcePath('chevronright_24.png'));
  chevron.SetDimensions(iconButtonIconSize, iconButtonIconSize);
  // The chevron lies on top of the button, so without this it could catch presses that are meant
  // for the button.
  chevron.SetDisablePointerEvents();
  button.AddView(chevron);
  chevron.RightEdgeMidpoint().Align(button.RightEdgeMidpoint(), smallMargin);
  return button;
}
