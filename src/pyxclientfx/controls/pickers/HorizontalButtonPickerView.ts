import { type PackedColor, packColor } from '../../core/colors';
import { ButtonState, Corners, HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { shared } from '../../core/shared';
import type { Path } from '../../images/paths/Path';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { Button } from '../buttons/Button';

/** The colours of a picker's buttons. Those that are left out stay as they are. */
export interface ButtonPickerColors {
  activeBackgroundColor?: PackedColor;
  activeForegroundColor?: PackedColor;
  inactiveBackgroundColor?: PackedColor;
  inactiveForegroundColor?: PackedColor;
  activeMouseOverBackgroundColor?: PackedColor;
  activeMouseOverForegroundColor?: PackedColor;
  inactiveMouseOverBackgroundColor?: PackedColor;
  inactiveMouseOverForegroundColor?: PackedColor;
  pressedColor?: PackedColor;
  borderColor?: PackedColor;
}

/** The fields that hold the colours. */
const COLOR_FIELDS = {
  activeBackgroundColor: 'm_activeBackgroundColor',
  activeForegroundColor: 'm_activeForegroundColor',
  inactiveBackgroundColor: 'm_inactiveBackgroundColorX',
  inactiveForegroundColor: 'm_inactiveForegroundColor',
  activeMouseOverBackgroundColor: 'm_activeMouseOverBackgroundColor',
  activeMouseOverForegroundColor: 'm_activeMouseOverForegroundColor',
  inactiveMouseOverBackgroundColor: 'm_inactiveMouseOverBackgroundColor',
  inactiveMouseOverForegroundColor: 'm_inactiveMouseOverForegroundColor',
  pressedColor: 'm_pressedColor',
  borderColor: 'm_borderColorX',
} as const satisfies Record<keyof ButtonPickerColors, string>;

const TEXT_SIZE_STEP = 2;
const SMALLEST_TEXT_SIZE = 8;

/**
 * A row of buttons, one for each choice, of which one is marked as chosen. Child number i is choice number i. Replace
 * `OnChoicePicked` on a picker to be notified of the choice.
 */
export class HorizontalButtonPickerView extends ContainerView {
  /** Unset until the choices are given. */
  m_numChoices?: number;
  m_selectedChoice: number;
  private m_ignoreFirstChoiceAsActiveChoice: boolean;
  m_activeBackgroundColor: PackedColor;
  m_activeForegroundColor: PackedColor;
  m_inactiveBackgroundColorX: PackedColor;
  m_inactiveForegroundColor: PackedColor;
  m_activeMouseOverBackgroundColor: PackedColor;
  m_activeMouseOverForegroundColor: PackedColor;
  m_inactiveMouseOverBackgroundColor: PackedColor;
  m_inactiveMouseOverForegroundColor: PackedColor;
  m_pressedColor: PackedColor;
  /** The border of the buttons; the picker's own border has no colour. */
  m_borderColorX: PackedColor;
  m_iconSize: number;
  m_textHorizontalAlignment: HorizontalAlignment;
  /** The size of the last layout pass. */
  m_oldWidth: number;
  protected m_oldHeight: number;

  override _InitFields(): void {
    super._InitFields();
    const scheme = ColorScheme.Current;
    this.m_selectedChoice = 0;
    this.m_ignoreFirstChoiceAsActiveChoice = false;
    this.m_activeBackgroundColor = scheme.PickerActiveBackground;
    this.m_activeForegroundColor = scheme.PickerActiveForeground;
    this.m_inactiveBackgroundColorX = scheme.PickerInactiveBackground;
    this.m_inactiveForegroundColor = scheme.PickerInactiveForeground;
    this.m_activeMouseOverBackgroundColor = scheme.PickerActiveMouseOverBackground;
    this.m_activeMouseOverForegroundColor = scheme.PickerActiveMouseOverForeground;
    this.m_inactiveMouseOverBackgroundColor = scheme.PickerInactiveMouseOverBackground;
    this.m_inactiveMouseOverForegroundColor = scheme.PickerInactiveMouseOverForeground;
    this.m_pressedColor = scheme.PickerPressed;
    this.m_borderColorX = scheme.DefaultControlBorder;
    this.m_iconSize = 24;
    this.m_textHorizontalAlignment = HorizontalAlignment.Center;
    this.m_oldWidth = -1;
    this.m_oldHeight = -1;
  }

  constructor() {
    super();
    this.SetBorderWidth(1);
    this.SetBackgroundColor(0x00000000);
    this.SetCornerRadius(0);
    this.RequestLayoutChangedCallback();
  }

  /** Called with each choice that was made, by a press or by `SelectChoice`. */
  OnChoicePicked(_index: number): void {}

  // The choices

  /** Reducing the number of choices selects the first one. */
  SetNumChoices(count: number): void {
    const isShrinking = (this.m_numChoices ?? 0) > count;
    // Store the count first: the selection handler may refill the picker.
    this.m_numChoices = count;
    if (isShrinking) this.SelectChoice(0);
    this.UpdateLayout();
  }

  /** Undefined until the choices are set. */
  GetNumChoices(): number | undefined {
    return this.m_numChoices;
  }

  /** Also sets the number of choices. */
  SetTitles(...titles: string[]): void {
    this.SetNumChoices(titles.length);
    titles.forEach((title, index) => {
      this.SetTitleAt(index, title);
    });
  }

  SetTitleAt(index: number, title: string): void {
    const button = this.GetButton(index);
    if (!button) return;
    const isNew = !button.GetLabelView();
    button.SetLabel(title);
    if (isNew) this._StyleNewLabel(button);
    button.UpdateStyle();
  }

  _StyleNewLabel(button: Button): void {
    const label = button.GetLabelView();
    label?.SetTextSize(LayoutScheme.Current.UiItemGalleryPickerTextSize);
    label?.SetTextAlignment(this.m_textHorizontalAlignment);
    label?.SetTextVerticalAlignment(VerticalAlignment.Middle);
  }

  GetTitleAt(index: number): string {
    return this.GetButton(index)?.GetLabelView()?.GetText() ?? '';
  }

  /** Also sets the number of choices. */
  SetIcons(...paths: Path[]): void {
    this.SetNumChoices(paths.length);
    paths.forEach((path, index) => {
      this.SetIconAt(index, path);
    });
  }

  SetIconAt(index: number, path: Path): void {
    const button = this.GetButton(index);
    if (!button) return;
    const colors = this._GetColors();
    const color = button.IsActive() ? colors.activeForegroundColor : colors.inactiveForegroundColor;
    button.SetIcon(path, color, this.m_iconSize, this.m_iconSize);
    button.UpdateStyle();
  }

  SetTooltips(...tooltips: string[]): void {
    tooltips.forEach((tooltip, index) => {
      this.SetTooltipAt(index, tooltip);
    });
  }

  public SetTooltipAt(index: number, tooltip: string): void {
    this.GetButton(index)?.SetTooltip(tooltip);
  }

  GetButton(index: number): Button | null {
    return (this.m_views[index] as Button | undefined) ?? null;
  }

  // The selection

  /** Called when the button of a choice is pressed. */
  public OnSelect(index: number): void {
    this.SelectChoice(index);
  }

  /** An index without a button leaves no button marked. */
  SelectChoice(index: number): void {
    this.GetButton(this.m_selectedChoice)?.SetActive(false);
    this.m_selectedChoice = index;
    this.GetButton(index)?.SetActive(true);
    this.OnChoicePicked(index);
  }

  /** 0 until a choice has been made. */
  GetLastSelectedIndex(): number {
    return this.m_selectedChoice;
  }

  /** After this call, layout marks no button. Menus use it, because they start with nothing chosen. */
  IgnoreFirstChoiceAsActiveChoice(): void {
    this.m_ignoreFirstChoiceAsActiveChoice = true;
  }

  _MarkIfSelected(button: Button, index: number): void {
    button.SetActive(!this.m_ignoreFirstChoiceAsActiveChoice && index === this.m_selectedChoice);
  }

  // Appearance

  /** A new border colour applies only to buttons created later; the other colours apply at the next state change. */
  ConfigureColors(colors: ButtonPickerColors): void {
    for (const name of Object.keys(COLOR_FIELDS) as (keyof ButtonPickerColors)[]) {
      const color = colors[name];
      if (color !== undefined) this[COLOR_FIELDS[name]] = packColor(color);
    }
  }

  /** Applies to icons that are set after this call. */
  SetIconSize(size: number): void {
    this.m_iconSize = size;
  }

  public GetIconSize(): number {
    return this.m_iconSize;
  }

  /** Applies to titles that are created after this call. */
  SetTextHorizontalAlignment(alignment: HorizontalAlignment): void {
    this.m_textHorizontalAlignment = alignment;
  }

  /** Paints a button for a state. Focus changes nothing. */
  ApplyButtonStyle(button: Button, state: ButtonState): void {
    const colors = this._GetColors();
    switch (state) {
      case ButtonState.Normal:
      case ButtonState.Disabled:
        button.SetBorderWidth(this._GetButtonBorderWidth());
        paint(button, colors.inactiveBackgroundColor, colors.inactiveForegroundColor);
        break;
      case ButtonState.Active:
        this._PaintMarked(button, colors.activeBackgroundColor, colors.activeForegroundColor);
        break;
      case ButtonState.MouseOver:
        if (button.IsActive()) {
          this._PaintMarked(button, colors.activeMouseOverBackgroundColor, colors.activeMouseOverForegroundColor);
        } else {
          this._PaintMarked(button, colors.inactiveMouseOverBackgroundColor, colors.inactiveMouseOverForegroundColor);
        }
        break;
      case ButtonState.Pressed:
        button.SetBackgroundColor(colors.pressedColor);
        break;
    }
    if (shared.s_context?.IsWpfPlatform()) button.RequestSystemViewLayout();
  }

  /** A border in the colour of the background would only make the button look larger. */
  private _PaintMarked(button: Button, background: PackedColor, foreground: PackedColor): void {
    if (background === this._GetColors().borderColor) button.SetBorderWidth(0);
    paint(button, background, foreground);
  }

  // Overridden by pickers that keep their colours and sizes elsewhere.

  _GetColors(): Required<ButtonPickerColors> {
    const colors = Object.entries(COLOR_FIELDS).map(([name, field]) => [name, this[field]]);
    return Object.fromEntries(colors);
  }

  _GetButtonBorderWidth(): number {
    return this.GetBorderWidth();
  }

  _GetButtonCornerRadius(): number {
    return this.GetCornerRadius();
  }

  _GetButtonWidth(width: number, count: number): number {
    return Math.floor((width - count + 1) / count);
  }

  /** The step sizes for widening clipped buttons, either all together or individually. */
  _GetWideningSteps(): { LargeMargin: number; MediumMargin: number } {
    return LayoutScheme.Current;
  }

  // Buttons and their layout

  /** Adds or removes buttons to match the choices. A button that becomes the last is recreated to get its corners. */
  UpdateLayout(): void {
    if (this.__destroyed) return;
    const count = this.m_numChoices ?? 0;
    if (this.m_views.length > count) {
      while (this.m_views.length > 0 && this.m_views.length >= count) this.RemoveLastView();
    }
    if (this.m_views.length < count) this.m_oldWidth = -1;
    for (let index = this.m_views.length; index < count; index++) {
      this.AddView(this.CreateButton(index, index === 0, index === count - 1));
    }
    this.LayoutChanged(this.GetLeftPosition(), this.GetTopPosition(), this.GetWidth(), this.GetHeight());
  }

  protected CreateButton(index: number, isFirst: boolean, isLast: boolean): Button {
    const button = new Button();
    const corners = this._GetOuterCorners(isFirst, isLast);
    if (corners !== Corners.None) button.SetCornerRadius(this._GetButtonCornerRadius(), corners);
    button.SetBorderWidth(this._GetButtonBorderWidth());
    button.SetBorderColor(this._GetColors().borderColor);
    button.OnApplyStyle((state) => {
      this.ApplyButtonStyle(button, state);
      return false;
    });
    button.OnPressed(() => this.OnSelect(index));
    return button;
  }

  /** The corners that a button shares with the picker. */
  _GetOuterCorners(isFirst: boolean, isLast: boolean): Corners {
    return (isFirst ? Corners.Left : Corners.None) | (isLast ? Corners.Right : Corners.None);
  }

  override OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    this.LayoutChanged(left, top, width, height);
  }

  /** Places the buttons, unless the size is unchanged. */
  LayoutChanged(_left: number, _top: number, width: number, height: number): void {
    if (this.ShouldCheckForClipping() && this.IsClipping()) width = this.FixClipping();
    if (!this._StoreSize(width, height)) return;
    const buttons = this._GetButtons();
    const buttonWidth = Math.max(0, this._GetButtonWidth(width, buttons.length));
    buttons.forEach((button, index) => {
      button.AlignTopToTop(this);
      button.AlignBottomToBottom(this);
      if (index === 0) button.AlignLeftToLeft(this);
      else button.AlignLeftToRight(buttons[index - 1], -this._GetButtonBorderWidth());
      if (index === buttons.length - 1) button.AlignRightToRight(this);
      else button._UnsetRightDependency();
      if (this.KeepSymmetric() || !button.m_width) button.SetWidth(buttonWidth);
      this._MarkIfSelected(button, index);
    });
  }

  /** Stores the size and returns whether it changed. */
  _StoreSize(width: number, height: number): boolean {
    if (width === this.m_oldWidth && height === this.m_oldHeight) return false;
    this.m_oldWidth = width;
    this.m_oldHeight = height;
    return true;
  }

  _GetButtons(): Button[] {
    return this.m_views as Button[];
  }

  /** Whether all buttons take the same size; otherwise each keeps the one that it has. */
  KeepSymmetric(): boolean {
    return true;
  }

  /** Whether the picker widens itself until every title has room. */
  ShouldCheckForClipping(): boolean {
    return false;
  }

  /** Whether any title is wider than its button. */
  IsClipping(): boolean {
    return this._GetButtons().some((button) => this.IsButtonClipping(button));
  }

  /** Whether the title is wider than its button. */
  IsButtonClipping(button: Button): boolean {
    const label = button.GetLabelView();
    return label !== null && label.MeasureText(label.GetText(), label.GetTextSize()) > button.m_width;
  }

  /** Widens the buttons and shrinks the texts until every title fits. Returns the picker's new width. */
  protected FixClipping(): number {
    let width: number;
    do {
      width = this._WidenButtons();
      this.SetWidth(width);
      if (this.IsClipping()) this._LessenTexts();
    } while (this.IsClipping());
    return width;
  }

  private _WidenButtons(): number {
    const { LargeMargin, MediumMargin } = this._GetWideningSteps();
    // A button without a title never clips, so only this limit keeps it from shrinking to nothing.
    const narrowest = this.m_iconSize + 2 * this._GetButtonBorderWidth();
    const widen = (button: Button, by: number) => button.SetWidth(button.m_width + by);
    for (const button of this._GetButtons()) {
      if (this.KeepSymmetric()) {
        widen(button, LargeMargin);
      } else if (this.IsButtonClipping(button)) {
        widen(button, MediumMargin);
      } else if (button.m_width - MediumMargin >= narrowest) {
        widen(button, -MediumMargin);
        if (this.IsButtonClipping(button)) widen(button, MediumMargin);
      }
    }
    return this._GetButtons().reduce((width, button) => width + button.m_width, 0);
  }

  private _LessenTexts(): void {
    for (const button of this._GetButtons()) {
      const label = button.GetLabelView();
      label?.SetTextSize(Math.max(SMALLEST_TEXT_SIZE, label.GetTextSize() - TEXT_SIZE_STEP));
    }
  }
}

function paint(button: Button, background: PackedColor, foreground: PackedColor): void {
  button.SetBackgroundColor(background);
  button.GetLabelView()?.SetTextColor(foreground);
  button.GetIconView()?.SetIconColor(foreground);
}
