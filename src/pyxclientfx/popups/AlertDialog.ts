/*
 * Builds a message box with a title bar, a close button and scrolling text, and shows it next to
 * an anchor view. The constructor assembles everything at a provisional height. Once the text has
 * been laid out, its callback sets the final height from the text, the title bar and the margins,
 * limited by the container.
 */
import type { Button } from '../controls/buttons/Button';
import { defaultContainer } from '../core/contexts/defaultContainer';
import { Borders, Corners } from '../core/enums';
import { host } from '../core/hostFunctions';
import { FormattedTextView } from '../text/FormattedTextView';
import type { TextView } from '../text/TextView';
import { ALMOST_TRANSPARENT } from '../theming/almostTransparent';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import { PlatformTextSizes } from '../theming/platformStyles';
import { ContainerView } from '../views/ContainerView';
import { layOutSoon } from '../views/helpers/layOutSoon';
import { VerticalScrollView } from '../views/scrolling/VerticalScrollView';
import type { View } from '../views/View';
import { CloseButton } from './CloseButton';
import { PopupContainerView } from './PopupContainerView';
import { addTitle, addTitleButtons, placeTitleBar } from './titleBar';

const DEFAULT_WIDTH = 300;
const INITIAL_HEIGHT = 300;
const GREATEST_IGNORED_WIDTH = 10;

/** A small modal message beside a view, as high as its text if the screen has room for that. */
export class AlertDialog extends PopupContainerView {
  private m_titleBar: ContainerView;
  private m_label: TextView;
  private m_topRightButton: Button;
  m_msgContainer: VerticalScrollView;
  m_msgView: FormattedTextView;

  /** The message may contain formatting tags, so callers must escape text from outside. */
  constructor(title: string, msg: string, width?: number | null) {
    super();
    const { DialogTitleHeight, DialogTitleFontSize, CornerRadius } = LayoutScheme.Current;
    // A missing width, or one of 10 or less, gives 300, while 11 is taken as it is.
    const ownWidth = width && width > GREATEST_IGNORED_WIDTH ? width : DEFAULT_WIDTH;
    this.SetCornerRadius(CornerRadius, Corners.All);
    this.SetBackgroundColor(ColorScheme.Current.BackgroundColor);
    // The screen beneath is not dimmed, so the alert needs a border to stand out.
    this.SetBorderWidth(1, Borders.All);
    this.SetBorderColor(ColorScheme.Current.DefaultControlBorder);
    // This height only serves until the first layout of the message reports how much the text
    // needs.
    this.SetDimensions(ownWidth, INITIAL_HEIGHT);

    this.m_titleBar = new ContainerView();
    placeTitleBar(this.m_titleBar, this, DialogTitleHeight);
    this.m_label = addTitle(this.m_titleBar, title, DialogTitleHeight, DialogTitleFontSize);
    this.m_topRightButton = new CloseButton(() => this.Dismiss());
    addTitleButtons(this.m_titleBar, this.m_label, this.m_topRightButton);
    this.AddView(this.m_titleBar);
    this._AddMessage(msg, ownWidth);
  }

  SetTitle(title: string): void {
    this.m_label.SetText(title);
  }

  /** Shows the alert to the right of a view: `ShowRight(null, row.RightEdgeMidpoint())`. */
  ShowRight(container: ContainerView | null | undefined, anchorHandle: View): void {
    const target = container ?? defaultContainer();
    // Without any container the alert stays unattached, and the caller is not told.
    if (!target) return;
    this.PrepareForPresentation(target, true, ALMOST_TRANSPARENT);
    // Aligning the midpoint of the edge keeps the alert vertically centred on the anchor when its
    // height changes later.
    this.LeftEdgeMidpoint().Align(anchorHandle, 0, false, 0, false);
    target.AddView(this);
  }

  /** A text that is too long for the screen scrolls within the alert. */
  private _OnAdjustDialogHeightToFitText(_left: number, _top: number, _width: number, wantedHeight: number): void {
    // A container without a height sets no limit. With a height of 800, a wanted 900 becomes 800,
    // and the message scrolls.
    const room = (this.m_parent ?? defaultContainer())?.GetHeight() || wantedHeight;
    const height = Math.min(wantedHeight, room);
    // The callback can report the same height again. Stopping here avoids asking for another
    // layout that would change nothing.
    if (height === this.m_height) return;
    this.SetHeight(height);
    layOutSoon(this);
  }

  private _AddMessage(msg: string, ownWidth: number): void {
    const margin = LayoutScheme.Current.SmallMargin;
    const container = new VerticalScrollView();
    container.SetBackgroundColor(ColorScheme.Current.BackgroundColor);
    this.m_msgContainer = container;

    const message = new FormattedTextView();
    this.m_msgView = message;
    // The top and the sides are tied to the scroll view but the bottom is not, so the text can
    // grow beyond the visible part.
    message.LeftTopCorner().Align(container.LeftTopCorner());
    message.RightEdge().Align(container.RightEdge());
    if (!isDesktopHost()) message.SetIsMultiline(true);
    message.SetTaggedText(msg);
    message.SetTextSize(PlatformTextSizes.Current.Body);
    message.GetHeightFromPlatformTarget();
    // This matches the space between the side margins, so lines wrap as they will be shown: with a
    // margin of 8, 300 leaves 284.
    message.SetWidth(ownWidth - 2 * margin);
    message.RequestLayoutChangedCallback();
    // The height of the title bar is read when the callback runs, not when the alert is built.
    // Both vertical margins are added, as the scroll view is inset at its top and bottom.
    message.OnLayoutChanged = (left, top, width, height) =>
      this._OnAdjustDialogHeightToFitText(left, top, width, height + this.m_titleBar.GetHeight() + 2 * margin);
    container.AddView(message);

    container.LeftEdge().Align(this.LeftEdge(), margin);
    container.TopEdge().Align(this.m_titleBar.BottomEdge(), 0, false, margin, false);
    container.RightEdge().Align(this.RightEdge(), margin);
    // Tying the bottom to the alert makes the scroll view follow each change of the alert's
    // height.
    container.AlignBottomToBottom(this, margin);
    this.AddView(container);
  }
}

/** The desktop host sets a global flag. */
function isDesktopHost(): boolean {
  // A flag that is absent counts as false, so such a host gets the multiline setting.
  return Boolean(host.PYXCLIENTFXJS_WPF_PLATFORM);
}
