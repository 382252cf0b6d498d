/*
 * Holds the text, the label and the layout of a status field and fits the widths to them. The text
 * is stored even without a label, and OnLoad builds the label from the stored one. Widths are
 * fitted once a layout is known, and again with every later change of text or layout.
 */
import { HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { StatusBarLayout, StatusField, type StatusFieldParams } from '../../../pyxclientfx/statusbar/StatusField';
import { firstTexts } from '../../../pyxclientfx/statusbar/texts';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextSizes } from '../../../pyxclientfx/theming/platformStyles';

const INITIAL_WIDTH = 30;
const TEXT_INSET = 2;
/** A longer text gets more room than usual, as far as the narrowest phones have it. */
const MAX_TEXT_WIDTH = 290;

/** A status field that is one label. It keeps a text that arrives before the field is loaded. */
export abstract class ClashStatusField extends StatusField {
  /**
   * Both minimum widths start from the same value. Which one applies depends on whether the layout
   * is the footer.
   */
  private m_minOpenTextWidth: number;
  private m_minDockedTextWidth: number;
  private m_label?: TextView;
  private m_text = firstTexts.Texts.LABEL_View;
  private m_layout?: StatusBarLayout;

  constructor(textWidth: number) {
    super();
    this.m_minOpenTextWidth = textWidth;
    this.m_minDockedTextWidth = textWidth;
  }

  override OnLoad(params?: StatusFieldParams | null): void {
    super.OnLoad(params);
    const label = new TextView();
    label.Configure({
      width: INITIAL_WIDTH,
      text: {
        text: this.m_text,
        size: PlatformTextSizes.Current.Body,
        color: ColorScheme.Current.StatusBarButtonForegroundColor,
        alignment: HorizontalAlignment.Right,
        verticalAlignment: VerticalAlignment.Middle,
        padding: [TEXT_INSET, 0, TEXT_INSET, 0],
      },
    });
    label.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), LayoutScheme.Current.VerySmallMargin);
    label.SetForceEnablePointerEvents();
    this.m_label = label;
    this.AddView(label);
    // Uses the initial width of the label, since the text has not been measured yet.
    this.SetWidth(this.CalculateWidth());
  }

  private CalculateWidth(): number {
    return (this.m_label?.GetWidth() ?? 0) + 4 * LayoutScheme.Current.SmallMargin;
  }

  override OnStatusBarLayoutChanged(layout: StatusBarLayout): void {
    this.m_layout = layout;
    this._FitWidth();
  }

  SetViewNameLabel(text: string): void {
    this.m_text = text;
    this.m_label?.SetText(text);
    // Compares with undefined because an enum value may be 0. Before the first layout the text is
    // just stored, and the layout change fits it later.
    if (this.m_layout !== undefined) this._FitWidth();
  }

  private _FitWidth(): void {
    const label = this.m_label;
    if (!label) return;
    const isDocked = this.m_layout === StatusBarLayout.Footer;
    // Rounds up and adds the left and right inset, so that the padding does not cut into the text.
    const textWidth = Math.ceil(label.MeasureText(this.m_text, label.GetTextSize())) + 2 * TEXT_INSET;
    const minWidth = isDocked ? this.m_minDockedTextWidth : this.m_minOpenTextWidth;
    // With a minimum of 200, a text of 150 gets 200, one of 240 gets 240 and one of 400 gets 290.
    // The minimum is applied last, so it would win over the maximum.
    label.SetWidth(Math.max(minWidth, Math.min(textWidth, MAX_TEXT_WIDTH)));
    // The field takes its width from the label, so the label has to be resized first.
    this.SetWidth(this.CalculateWidth());
  }
}
