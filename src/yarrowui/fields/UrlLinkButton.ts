/*
 * Draws a text with a thin line under it and asks the host to open an address when it is pressed.
 * The text view measures itself, and its layout callback passes that size on to the button if the
 * caller has asked for it. Text and underline share one colour, which is remembered separately so
 * that it can return after a hover. Pointer presses arrive through the press gesture, keys through
 * OnKeyUp, and both end in OpenUrl.
 */
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { ButtonState, Cursor, type FontStyle, FontWeight } from '../../pyxclientfx/core/enums';
import { isPressKey } from '../../pyxclientfx/core/input/isPressKey';
import type { KeyEvent } from '../../pyxclientfx/core/input/KeyEvent';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { PlatformTextStyles } from '../../pyxclientfx/theming/platformStyles';
import { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../core/uiContext';
import type { TextViewConfiguration } from '../extensions/configure';

const UNDERLINE_HEIGHT = 1;
const BOLD_UNDERLINE_HEIGHT = 2;
const UNDERLINE_BOTTOM_INSET = 1;

/** An underlined text that opens a web address. On the Windows desktop host the underline shows only on hover. */
export class UrlLinkButton extends Button {
  readonly m_textView = new TextView();
  readonly m_underline = new View();
  private m_textColor: PackedColor;
  private m_url?: string;
  private m_isHovered = false;

  constructor() {
    super();
    this._AddText();
    this._AddUnderline();
    // Read after _AddText has applied the text style, so the remembered colour starts as that of
    // the style. The hover handler is registered last because it uses this colour and the
    // underline.
    this.m_textColor = this.m_textView.GetTextColor();
    this.RegisterPlatformTargetPressGestureListener();
    if (uiContext().IsWpfPlatform()) this.OnApplyStyle((state) => this._ApplyHoverStyle(state));
  }

  /** From now on the button is as wide as its text. */
  override GetWidthFromPlatformTarget(): void {
    // Only the flag is set here; the width itself changes when the text next reports its layout.
    this.m_useContentViewWidth = true;
  }

  override GetHeightFromPlatformTarget(): void {
    this.m_useContentViewHeight = true;
  }

  override Configure(args: TextViewConfiguration): void {
    // The text settings go to the inner text view and are kept from the base class, which gets
    // only the view settings.
    const { text, ...viewKeys } = args;
    super.Configure(viewKeys);
    if (!text) return;
    this.m_textView.Configure({ text });
    // The colour goes through SetTextColor as well, so that the underline and the remembered
    // colour follow it. A colour of 0 still counts as given.
    if (text.color !== undefined) this.SetTextColor(text.color);
  }

  SetText(value: string): void {
    this.m_textView.SetText(value);
    this.m_textView.RequestSystemViewLayout();
  }

  SetTextSize(value: number): void {
    this.m_textView.SetTextSize(value);
  }

  SetTextStyle(value: FontStyle): void {
    this.m_textView.SetTextStyle(value);
  }

  SetTextColor(value: PackedColor): void {
    this.m_textColor = value;
    this._Paint(value);
  }

  SetTextWeight(value: FontWeight): void {
    this.m_textView.SetTextWeight(value);
    this.m_underline.SetHeight(value === FontWeight.Bold ? BOLD_UNDERLINE_HEIGHT : UNDERLINE_HEIGHT);
  }

  /** A press opens nothing until the address is set. */
  SetUrl(value: string): void {
    this.m_url = value;
    // The address is read at the time of the press, so a later call with another address takes
    // effect. After an empty one, a press does nothing.
    this.OnPressGesture = () => this.OpenUrl();
  }

  OpenUrl(): void {
    if (this.m_url) uiContext().OpenUrl(this.m_url);
  }

  /** Enter and Space bring no press gesture. */
  override OnKeyUp(event: KeyEvent): boolean {
    // A key that is released while the button is not pressed opens nothing. The state is read
    // before the base method handles the release.
    if (isPressKey(event) && this.IsPressed() && this.IsEnabled()) this.OpenUrl();
    return super.OnKeyUp(event);
  }

  /**
   * Each dimension follows the text only if its own flag is set; otherwise the button keeps the
   * size it was given.
   */
  private _OnTextViewLayoutChanged(_left: number, _top: number, width: number, height: number): void {
    if (this.m_useContentViewWidth) this.SetWidth(width);
    if (this.m_useContentViewHeight) this.SetHeight(height);
  }

  private _AddText(): void {
    const text = this.m_textView;
    text.SetStyle(PlatformTextStyles.Current.Body1);
    text.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    text.GetWidthFromPlatformTarget();
    text.GetHeightFromPlatformTarget();
    text.SetCursor(Cursor.Pointer);
    // The handler is in place before the callback is requested, so the first report already
    // reaches it.
    text.OnLayoutChanged = (...frame) => this._OnTextViewLayoutChanged(...frame);
    text.RequestLayoutChangedCallback();
    this.AddView(text);
  }

  private _AddUnderline(): void {
    const underline = this.m_underline;
    underline.SetHeight(UNDERLINE_HEIGHT);
    underline.AlignLeftToLeft(this.m_textView);
    underline.AlignRightToRight(this.m_textView);
    // Anchored to the text, not the button, so the line is as long as the words even in a wider
    // button.
    underline.AlignBottomToBottom(this.m_textView, UNDERLINE_BOTTOM_INSET);
    underline.SetDisablePointerEvents();
    this.AddView(underline);
  }

  private _Paint(color: PackedColor): void {
    this.m_textView.SetTextColor(color);
    this.m_underline.SetBackgroundColor(color);
  }

  private _ApplyHoverStyle(state: ButtonState): boolean {
    if (state === ButtonState.MouseOver || state === ButtonState.Pressed) {
      // Only the first hover state saves the colour. With blue text, MouseOver saves blue and
      // paints the hover colour; Pressed then finds the flag set and keeps blue, which Normal
      // restores. Without the check, Pressed would save the hover colour and the text would stay
      // in it.
      if (!this.m_isHovered) this.m_textColor = this.m_textView.GetTextColor();
      this.m_isHovered = true;
      this._Paint(ColorScheme.Current.BasicTextButtonHover);
      this.m_underline.Show();
    } else if (state === ButtonState.Normal || state === ButtonState.Disabled) {
      this.m_isHovered = false;
      this.SetTextColor(this.m_textColor);
      this.m_underline.Hide();
    }
    return false;
  }
}
