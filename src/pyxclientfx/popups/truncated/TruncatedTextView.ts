import { Button } from '../../controls/buttons/Button';
import { type PackedColor, packColor } from '../../core/colors';
import { defaultContainer } from '../../core/contexts/defaultContainer';
import { Borders, HorizontalAlignment, LineBreakMode, VerticalAlignment } from '../../core/enums';
import { LOGE } from '../../core/log';
import { TextView } from '../../text/TextView';
import { PlatformTextSizes } from '../../theming/platformStyles';
import { ContainerView } from '../../views/ContainerView';
import { alignEdges } from '../../views/helpers/edges';
import { View } from '../../views/View';
import { findExceedingCharacter } from './findExceedingCharacter';
import { Popup } from './Popup';

/** The minimum width of the ellipsis's touch target. */
const TOUCH_WIDTH = 32;
/** The part of the screen's width that a popup may always take. */
const SMALLEST_POPUP_LIMIT = 0.9;

type TextViewHandler = (textView: TextView) => void;

/** A line of text that ends in an ellipsis when it is too long; a press on that shows the whole text in a popup. */
export class TruncatedTextView extends ContainerView {
  /** The text's alignment while it is not truncated. */
  private m_textHorizontalAlignment: HorizontalAlignment;
  m_textView: TextView;
  /** Cuts the text off before the ellipsis. */
  m_textViewContainer: ContainerView;
  private m_ellipsisTextView: TextView;
  m_ellipsisCircleView: View;
  private m_ellipsisCircleBorderWidth: number;
  private m_ellipsisCircleBorderColor: PackedColor;
  private m_popup: Popup | null;
  m_popupButton: Button;
  private m_isPopupButtonVisible: boolean;
  private m_isPopupOpen: boolean;
  private m_popupBackgroundColor: PackedColor;
  private m_popupBorderColor: PackedColor;
  private m_popupBorderWidth: number;
  private m_popupCornerRadius: number;
  private m_preferredPopupVerticalAlignment: VerticalAlignment;
  private m_rightTextPadding: number;
  private m_popupTextViewConfigurationHandler: TextViewHandler | null;
  /** The view is as wide as its text, which then is never cut. */
  private m_useSystemWidth: boolean;
  private m_useSystemHeight: boolean;
  private m_text: string;
  private m_paddingBetweenEllipsisAndTextViews: number;
  private m_ellipsisTextViewWidth: number;
  /** Where the popup button was last released, in its own coordinates; null before the first time. */
  private m_popupTriangleOriginXPosition: number | null;
  private m_popupTriangleOriginYPosition: number | null;
  private m_reportedFrame: string;

  override _InitFields(): void {
    super._InitFields();
    this.m_textHorizontalAlignment = HorizontalAlignment.Left;
    this.m_ellipsisCircleBorderWidth = 2;
    this.m_ellipsisCircleBorderColor = 0x85919dff;
    this.m_popup = null;
    this.m_isPopupButtonVisible = false;
    this.m_isPopupOpen = false;
    this.m_popupBackgroundColor = 0x4d5760ff;
    this.m_popupBorderColor = 0x85919dff;
    this.m_popupBorderWidth = 1;
    this.m_popupCornerRadius = 3;
    this.m_preferredPopupVerticalAlignment = VerticalAlignment.Top;
    this.m_rightTextPadding = 0;
    this.m_popupTextViewConfigurationHandler = null;
    this.m_useSystemWidth = false;
    this.m_useSystemHeight = false;
    this.m_text = '';
    this.m_paddingBetweenEllipsisAndTextViews = 2;
    this.m_ellipsisTextViewWidth = 0;
    this.m_popupTriangleOriginXPosition = null;
    this.m_popupTriangleOriginYPosition = null;
    this.m_reportedFrame = '';
  }

  constructor() {
    super();
    this._CreateTextView();
    this._CreateEllipsis();
    this._CreatePopupButton();
    this.SetClipToBounds();
    this.RequestLayoutChangedCallback();
  }

  private _CreateTextView(): void {
    const container = new ContainerView();
    container.SetClipToBounds();
    this.AddView(container);
    alignEdges(container, this);

    const textView = new TextView();
    container.AddView(textView);
    alignEdges(textView, container);
    textView.SetTextAlignment(HorizontalAlignment.Center);
    textView.SetTextVerticalAlignment(VerticalAlignment.Middle);
    textView.SetTextSize(PlatformTextSizes.Current.Body);
    textView.SetTextColor(0x000000ff);
    textView.OnLayoutChanged = (_left, _top, width, height) => this.HandleTextViewlayoutChange(width, height);
    textView.RequestLayoutChangedCallback();

    this.m_textViewContainer = container;
    this.m_textView = textView;
  }

  private _CreateEllipsis(): void {
    const circle = new View();
    this.AddView(circle);
    circle.SetBorderWidth(this.m_ellipsisCircleBorderWidth);
    circle.SetBorderColor(this.m_ellipsisCircleBorderColor);
    circle.RightEdgeMidpoint().Align(this.RightEdgeMidpoint());
    circle.Hide();

    const ellipsis = new TextView();
    this.AddView(ellipsis);
    ellipsis.SetTextAlignment(HorizontalAlignment.Center);
    ellipsis.SetTextVerticalAlignment(VerticalAlignment.Middle);
    ellipsis.SetTextSize(PlatformTextSizes.Current.Body);
    ellipsis.SetText('...');
    ellipsis.UseSystemViewDimensions();
    ellipsis.Midpoint().Align(circle.Midpoint());
    ellipsis.Hide();
    followFrame(ellipsis, (width, height) => this._OnEllipsisSizeChanged(width, height));

    this.m_ellipsisCircleView = circle;
    this.m_ellipsisTextView = ellipsis;
    this.UpdateEllipsisTextViewWidth();
  }

  private _CreatePopupButton(): void {
    const button = new Button();
    this.AddView(button);
    button.SetWidth(TOUCH_WIDTH);
    button.TopEdge().Align(this.m_ellipsisCircleView.TopEdge());
    button.BottomEdge().Align(this.m_ellipsisCircleView.BottomEdge());
    button.RightEdge().Align(this.m_ellipsisCircleView.RightEdge());
    button.OnPressed(() => {
      if (!this.m_isPopupOpen) this.ShowPopup();
    });
    const release = button.OnPointerUp;
    button.OnPointerUp = (x, y, pointerId, isTouch) => {
      this.m_popupTriangleOriginXPosition = Math.max(x, button.GetWidth() - this.m_ellipsisCircleView.GetWidth());
      this.m_popupTriangleOriginYPosition = y;
      return release.call(button, x, y, pointerId, isTouch);
    };
    button.Hide();
    this.m_popupButton = button;
  }

  /** The circle holds the ellipsis; the button covers it and is wide enough for a finger. */
  private _OnEllipsisSizeChanged(width: number, height: number): void {
    const size = Math.max(width, height);
    const circle = this.m_ellipsisCircleView;
    circle.SetDimensions(size, size);
    circle.SetCornerRadius(Math.floor(size / 2));
    this.m_ellipsisTextViewWidth = width;
    this.UpdateVisibleText(this.m_isPopupButtonVisible);

    const button = this.m_popupButton;
    if (size >= TOUCH_WIDTH) {
      if (!button.IsWidthFixed()) return;
      button.UnsetWidth();
      button.LeftEdge().Align(circle.LeftEdge());
    } else if (!button.IsWidthFixed()) {
      button.SetWidth(TOUCH_WIDTH);
      button._UnsetLeftDependency();
    }
  }

  SetText(text?: string | null): void {
    const newText = text ?? '';
    if (newText === this.m_text) return;
    this.m_text = newText;
    this.m_textView.SetText(newText);
    this.HandleLayoutChange();
    this.RefreshPopup();
  }

  /** Lets a handler style the text; the ellipsis takes over its font and colour. */
  ConfigureTextView(handler: TextViewHandler): void {
    // While the text is truncated, its alignment and padding are temporarily overridden.
    this.UpdatePopupButtonVisibility(false);
    const textView = this.m_textView;
    handler(textView);
    if (textView.GetText() !== this.m_text) textView.SetText(this.m_text);
    this.m_textHorizontalAlignment = textView.GetTextAlignment();
    this.m_rightTextPadding = textView.GetTextPaddingRight();

    const ellipsis = this.m_ellipsisTextView;
    ellipsis.SetTextSize(textView.GetTextSize());
    ellipsis.SetTextWeight(textView.GetTextWeight());
    ellipsis.SetTextStyle(textView.GetTextStyle());
    ellipsis.SetTextColor(textView.GetTextColor());
    this.UpdateEllipsisTextViewWidth();
    this.HandleLayoutChange();
  }

  /** Lets a handler style the text of each popup. */
  public ConfigurePopupTextView(handler: TextViewHandler | null): void {
    this.m_popupTextViewConfigurationHandler = handler;
    this.RefreshPopup();
  }

  SetPopupCornerRadius(radius: number): void {
    this.m_popupCornerRadius = radius;
    this.RefreshPopup();
  }

  public SetPopupBorderWidth(width: number): void {
    this.m_popupBorderWidth = width;
    this.RefreshPopup();
  }

  public SetPopupBorderColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_popupBorderColor = packColor(redOrPacked, green, blue, alpha);
    this.RefreshPopup();
  }

  public SetPopupBackgroundColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_popupBackgroundColor = packColor(redOrPacked, green, blue, alpha);
    this.RefreshPopup();
  }

  /** The side of the ellipsis on which the popup opens when there is room: `Top` or `Bottom`. */
  SetPreferredPopupVerticalAlignment(alignment: VerticalAlignment): void {
    if (alignment === VerticalAlignment.Middle) {
      LOGE('Middle vertical alignment for popups is not supported.');
      return;
    }
    this.m_preferredPopupVerticalAlignment = alignment;
    this.RefreshPopup();
  }

  // Natural size

  override GetWidthFromPlatformTarget(): void {
    this.m_useSystemWidth = true;
    this.UpdatePopupButtonVisibility(false);
    this.UpdateVisibleText(false);
    this.ClosePopup();
    this.m_textView._UnsetLeftDependency();
    this.m_textView._UnsetRightDependency();
    this.m_textView.GetWidthFromPlatformTarget();
  }

  override UnsetGetWidthFromPlatformTarget(): void {
    this.m_useSystemWidth = false;
    this.m_textView.LeftEdge().Align(this.m_textViewContainer.LeftEdge());
    this.m_textView.RightEdge().Align(this.m_textViewContainer.RightEdge());
    this.m_textView.UnsetGetWidthFromPlatformTarget();
    this.UnsetWidth();
    this.HandleLayoutChange();
  }

  override GetHeightFromPlatformTarget(): void {
    this.m_useSystemHeight = true;
    this.m_textView._UnsetTopDependency();
    this.m_textView._UnsetBottomDependency();
    this.m_textView.GetHeightFromPlatformTarget();
  }

  override UnsetGetHeightFromPlatformTarget(): void {
    this.m_useSystemHeight = false;
    this.m_textView.TopEdge().Align(this.m_textViewContainer.TopEdge());
    this.m_textView.BottomEdge().Align(this.m_textViewContainer.BottomEdge());
    this.m_textView.UnsetGetHeightFromPlatformTarget();
    this.UnsetHeight();
  }

  override UseSystemViewDimensions(): void {
    this.GetWidthFromPlatformTarget();
    this.GetHeightFromPlatformTarget();
  }

  /** Adopts the text's size in each dimension where the view is sized by its text. */
  private HandleTextViewlayoutChange(width: number, height: number): void {
    if (this.m_useSystemWidth) this.SetWidth(width + this._GetBorderWidths(Borders.Left, Borders.Right));
    if (this.m_useSystemHeight) this.SetHeight(height + this._GetBorderWidths(Borders.Top, Borders.Bottom));
  }

  private _GetBorderWidths(...sides: number[]): number {
    return sides.filter((side) => this.m_borderWidthMask & side).length * this.GetBorderWidth();
  }

  // Truncation

  public IsTextTruncated(): boolean {
    return this.GetAvailableTextWidth() < this.m_textView.MeasureText(this.m_text, this.m_textView.GetTextSize());
  }

  /** The width available to the text when it is not truncated. */
  private GetAvailableTextWidth(): number {
    const borders = 2 * this.GetBorderWidth() + 2 * this.m_textView.GetBorderWidth();
    return this.GetWidth() - borders - this.m_textView.GetTextPaddingLeft() - this.m_rightTextPadding;
  }

  /** The width that is left for the text beside the ellipsis. */
  public GetAvailableTruncatedTextWidth(): number {
    const ellipsisWidth = this.m_ellipsisCircleView.GetWidth() + this.m_paddingBetweenEllipsisAndTextViews;
    return this.GetAvailableTextWidth() - ellipsisWidth;
  }

  /** Returns the index of the first character that doesn't fit the width, as the text view measures it, or -1. */
  GetIndexOfCharExceedingLineWidth(textView: TextView, lineWidth: number, line: string): number {
    const size = textView.GetTextSize();
    return findExceedingCharacter(line, (prefix) => textView.MeasureText(prefix, size) > lineWidth);
  }

  /** Compares with the last layout report, because the view's own fields change as soon as a width is set. */
  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    const frame = [left, top, width, height].join();
    const isChanged = frame !== this.m_reportedFrame;
    this.m_reportedFrame = frame;
    super._OnLayoutChanged(left, top, width, height);
    if (isChanged) this.HandleLayoutChange();
  }

  /** Shows or hides the ellipsis depending on whether the text fits, and updates an open popup to match. */
  private HandleLayoutChange(): void {
    if (this.m_useSystemWidth || this.__destroyed) return;
    const isTruncated = this.IsTextTruncated();
    this.UpdatePopupButtonVisibility(isTruncated);
    this.UpdateVisibleText(isTruncated);
    if (!this.m_isPopupOpen) return;
    if (isTruncated) this.PositionPopup();
    else this.ClosePopup();
  }

  private UpdatePopupButtonVisibility(isTruncated: boolean): void {
    if (isTruncated === this.m_isPopupButtonVisible) return;
    if (isTruncated) this.ShowPopupButton();
    else this.HidePopupButton();
  }

  /** The text is right-aligned, and its container clips its end beside the circle. */
  private ShowPopupButton(): void {
    if (!this.m_isPopupButtonVisible) this.m_textHorizontalAlignment = this.m_textView.GetTextAlignment();
    this.m_popupButton.Show();
    this.m_ellipsisTextView.Show();
    this.m_ellipsisCircleView.Show();
    this.m_textViewContainer
      .RightEdge()
      .Align(this.m_ellipsisCircleView.LeftEdge(), this.m_paddingBetweenEllipsisAndTextViews);
    this.m_textView.SetRightInset(-this.m_ellipsisTextViewWidth);
    this.m_textView.SetTextAlignment(HorizontalAlignment.Right);
    this._SetRightTextPadding(0);
    this.m_ellipsisCircleView.SetRightInset(this.m_rightTextPadding);
    this.m_isPopupButtonVisible = true;
  }

  private HidePopupButton(): void {
    this.m_popupButton.Hide();
    this.m_ellipsisTextView.Hide();
    this.m_ellipsisCircleView.Hide();
    this.m_textViewContainer.RightEdge().Align(this.RightEdge(), 0);
    this.m_textView.SetRightInset(0);
    this.m_textView.SetTextAlignment(this.m_textHorizontalAlignment);
    this._SetRightTextPadding(this.m_rightTextPadding);
    this.m_isPopupButtonVisible = false;
  }

  private _SetRightTextPadding(right: number): void {
    const textView = this.m_textView;
    textView.SetTextPadding(
      textView.GetTextPaddingLeft(),
      textView.GetTextPaddingTop(),
      right,
      textView.GetTextPaddingBottom(),
    );
  }

  /** The text view always holds the whole text: it is the layout that cuts it. */
  protected UpdateVisibleText(_isTruncated: boolean): void {}

  private UpdateEllipsisTextViewWidth(): void {
    const ellipsis = this.m_ellipsisTextView;
    this.m_ellipsisTextViewWidth = ellipsis.MeasureText(ellipsis.GetText(), ellipsis.GetTextSize());
  }

  // Popup

  /** Shows the whole text beside the point where the ellipsis was pressed. */
  ShowPopup(): void {
    this.ClosePopup();
    const popup = new Popup();
    popup.SetBorderWidth(this.m_popupBorderWidth);
    popup.SetBorderColor(this.m_popupBorderColor);
    popup.SetBackgroundColor(this.m_popupBackgroundColor);
    popup.SetCornerRadius(this.m_popupCornerRadius);
    popup.OnPointerUp = () => {
      this.ClosePopup();
      return true;
    };
    followFrame(popup, () => this.HandleLayoutChange());
    defaultContainer()?.AddView(popup);
    popup.SetContent(this._CreatePopupText());
    popup.SetPreferredVerticalAlignment(this.m_preferredPopupVerticalAlignment);
    this.m_popup = popup;
    this.PositionPopup();
    this.m_isPopupOpen = true;
  }

  private _CreatePopupText(): TextView {
    const textView = new TextView();
    textView.SetTextAlignment(HorizontalAlignment.Center);
    textView.SetTextColor(0xffffffff);
    textView.SetTextSize(PlatformTextSizes.Current.Body);
    textView.SetTextPadding(8, 4, 8, 4);
    textView.SetIsMultiline(true);
    textView.SetTextLineBreakMode(LineBreakMode.CharWrap);
    this.m_popupTextViewConfigurationHandler?.(textView);
    textView.SetText(this.m_text);
    return textView;
  }

  /** Sizes the popup by its text, in several lines where one would be wider than the screen, and places it. */
  private PositionPopup(): void {
    const container = defaultContainer();
    if (!this.m_popup || !container) return;
    const { width, height } = this._MeasurePopup(this.m_popup, container.GetWidth());
    const button = this.m_popupButton;
    const release = this._GetReleasePoint();
    const x = button.GetLeftPositionRelativeToScreen() + Math.min(release.x, button.GetWidth());
    const y = button.GetTopPositionRelativeToScreen() + Math.min(release.y, button.GetHeight());
    this.m_popup.SetPosition(x, y - container.GetTopPositionRelativeToScreen(), width, height, container);
  }

  private _MeasurePopup(popup: Popup, containerWidth: number): { width: number; height: number } {
    const text = popup.GetContent() as TextView;
    const borders = 2 * this.m_popupBorderWidth;
    const natural = text.Measure(0, 0);
    if (natural.width + borders <= containerWidth) {
      return { width: natural.width + borders, height: natural.height + borders };
    }
    const limit = Math.max(
      containerWidth - 2 * popup.GetPopupHorizontalPadding(),
      Math.floor(SMALLEST_POPUP_LIMIT * containerWidth),
    );
    const wrapped = text.Measure(limit - borders, 0);
    return { width: Math.min(wrapped.width + borders, limit), height: wrapped.height + borders };
  }

  /** Without a pointer release, as after the Enter key, this returns the centre of the circle. */
  private _GetReleasePoint(): { x: number; y: number } {
    const circle = this.m_ellipsisCircleView;
    return {
      x: this.m_popupTriangleOriginXPosition ?? this.m_popupButton.GetWidth() - circle.GetWidth() / 2,
      y: this.m_popupTriangleOriginYPosition ?? circle.GetHeight() / 2,
    };
  }

  ClosePopup(): void {
    if (!this.m_isPopupOpen) return;
    this.m_isPopupOpen = false;
    this.m_popup?._RemoveFromParent();
  }

  private RefreshPopup(): void {
    if (this.m_isPopupOpen) this.ShowPopup();
  }

  override _OnDestroy(): void {
    this.ClosePopup();
    super._OnDestroy();
  }
}

/** Calls back with a view's new size whenever the host reports a changed frame. */
function followFrame(view: View, onChanged: (width: number, height: number) => void): void {
  let lastFrame = '';
  view.OnLayoutChanged = (left, top, width, height) => {
    const frame = [left, top, width, height].join();
    if (frame === lastFrame) return;
    lastFrame = frame;
    onChanged(width, height);
  };
  view.RequestLayoutChangedCallback();
}
