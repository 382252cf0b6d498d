import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { ButtonState, FontWeight } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { View } from '../../pyxclientfx/views/View';
import type { ViewDescription } from '../../pyxclientfx/views/ViewDescription';
import { uiContext } from '../core/uiContext';

const INDICATOR_WIDTH = 8;
export const DEFAULT_LABEL_INDENT = 44;

export interface SelectionStyle {
  selectedIndicatorColor?: PackedColor;
  unselectedIndicatorColor?: PackedColor;
  selectedBackgroundColor: PackedColor;
  unselectedBackgroundColor: PackedColor;
  selectedTextColor: PackedColor;
  unselectedTextColor: PackedColor;
  /** Whether the button has a strip along its left edge. */
  selectionIndicator: boolean;
}

/** A button that can be marked as selected, which is its active state. */
export class SelectableButtonBase extends Button {
  /** Whether the button shows a page, so that screen readers take it for the page's tab. */
  isTab = false;
  private readonly m_style: SelectionStyle;
  private readonly m_selectionIndicator: View | null;
  private readonly m_labelIndent: number;

  /** `labelIndent` is the room between the indicator and the label. */
  constructor(style: SelectionStyle, labelIndent = DEFAULT_LABEL_INDENT) {
    super();
    this.m_style = style;
    this.m_labelIndent = labelIndent;
    this.m_selectionIndicator = style.selectionIndicator ? this._AddIndicator() : null;
    this.OnApplyStyle((state) => this.ApplyStyle(state));
  }

  /** The distance between the button's left edge and its label. */
  GetLabelInset(): number {
    return this.m_selectionIndicator ? INDICATOR_WIDTH + this.m_labelIndent : 0;
  }

  SetSelected(selected: boolean): void {
    this.SetActive(selected);
  }

  ApplyStyle(state: ButtonState): boolean {
    const isMarked = state === ButtonState.Pressed || state === ButtonState.Active;
    if (state === ButtonState.MouseOver) {
      this._ShowColors(true);
    } else if (state !== ButtonState.Focused) {
      this._ShowColors(isMarked);
      this._ShowMark(isMarked);
    }
    // The desktop host does not redraw the button otherwise.
    if (uiContext().IsWpfPlatform()) this.RequestSystemViewLayout();
    return false;
  }

  override _CreateLabel(): void {
    const label = new TextView();
    this.m_labelView = label;
    label.SetIsMultiline(false);
    label.SetDisablePointerEvents();
    label.FitInView(this);
    if (this.m_selectionIndicator) label.AlignLeftToRight(this.m_selectionIndicator, this.m_labelIndent);
    this.UpdateStyle();
  }

  override _Describe(): ViewDescription {
    const description = super._Describe();
    return this.isTab ? { ...description, role: 'tab', isCurrent: false, isSelected: this.IsActive() } : description;
  }

  private _ShowColors(isSelected: boolean): void {
    const style = this.m_style;
    this.SetBackgroundColor(isSelected ? style.selectedBackgroundColor : style.unselectedBackgroundColor);
    this.m_labelView?.SetTextColor(isSelected ? style.selectedTextColor : style.unselectedTextColor);
  }

  private _ShowMark(isSelected: boolean): void {
    const color = isSelected ? this.m_style.selectedIndicatorColor : this.m_style.unselectedIndicatorColor;
    if (color !== undefined) this.m_selectionIndicator?.SetBackgroundColor(color);
    this.m_labelView?.SetTextWeight(isSelected ? FontWeight.Bold : FontWeight.Normal);
  }

  private _AddIndicator(): View {
    const indicator = new View();
    indicator.SetWidth(INDICATOR_WIDTH);
    this.FillH([indicator], 0, 0, null, 0);
    return indicator;
  }
}
