import type { Button } from '../../pyxclientfx/controls/buttons/Button';
import {
  type ButtonPickerColors,
  HorizontalButtonPickerView,
} from '../../pyxclientfx/controls/pickers/HorizontalButtonPickerView';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { ButtonState, type HorizontalAlignment } from '../../pyxclientfx/core/enums';
import type { Path } from '../../pyxclientfx/images/paths/Path';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { ColorScheme, type ColorTable } from '../core/ColorScheme';
import { LayoutScheme } from '../core/LayoutScheme';
import type { ViewConfiguration } from '../extensions/configure';

const TITLE_SIZE = 14;

interface PickerConfiguration extends ViewConfiguration {
  picker?: ButtonPickerColors;
}

/**
 * The library's row of adjoining buttons, of which one is the active choice. Replace `OnChoicePicked` to follow it.
 * Colour fields may be assigned directly; a button takes them at its next style update.
 */
export class PyxClientFxUiHorizontalPicker extends HorizontalButtonPickerView {
  cornerRadius = 3;
  /** The border of each button, and the overlap of adjoining ones. */
  borderWidth = 1;
  activeBackgroundColor: PackedColor;
  activeForegroundColor: PackedColor;
  inactiveBackgroundColor: PackedColor;
  inactiveForegroundColor: PackedColor;
  activeMouseOverBackgroundColor: PackedColor;
  activeMouseOverForegroundColor: PackedColor;
  inactiveMouseOverBackgroundColor: PackedColor;
  inactiveMouseOverForegroundColor: PackedColor;
  pressedColor: PackedColor;
  /** Reaches only the buttons that are created afterwards. */
  borderColor: PackedColor;

  constructor() {
    super();
    this.SetBorderWidth(0);
    this.SetCornerRadius(this.cornerRadius);
    this.ConfigureFromTheme(ColorScheme.current);
  }

  public get numChoices(): number | undefined {
    return this.m_numChoices;
  }
  get selectedChoice(): number {
    return this.m_selectedChoice;
  }
  set selectedChoice(index: number) {
    this.m_selectedChoice = index;
  }
  get iconSize(): number {
    return this.m_iconSize;
  }
  set iconSize(size: number) {
    this.m_iconSize = size;
  }
  /** The size of the last layout pass; -1 before the first. */
  public get oldWidth(): number {
    return this.m_oldWidth;
  }
  public get oldHeight(): number {
    return this.m_oldHeight;
  }
  public get textHorizontalAlignement(): HorizontalAlignment {
    return this.m_textHorizontalAlignment;
  }

  /** For the titles that are created from now on. */
  SetTextHorizontalAlignement(alignment: HorizontalAlignment): void {
    this.SetTextHorizontalAlignment(alignment);
  }

  override Configure(args: PickerConfiguration): void {
    super.Configure(args);
    if (args.picker) this.ConfigureColors(args.picker);
  }

  /** Without a border colour of its own, a new active background colours the border too. */
  override ConfigureColors(colors: ButtonPickerColors): void {
    const given = Object.entries({ ...colors, borderColor: colors.borderColor ?? colors.activeBackgroundColor });
    Object.assign(this, Object.fromEntries(given.filter(([, color]) => color !== undefined)));
  }

  ConfigureFromTheme(theme: ColorTable): void {
    this.ConfigureColors({
      activeBackgroundColor: theme.PickerActiveBackground,
      activeForegroundColor: theme.PickerActiveForeground,
      inactiveBackgroundColor: theme.PickerInactiveBackground,
      inactiveForegroundColor: theme.PickerInactiveForeground,
      activeMouseOverBackgroundColor: theme.PickerActiveMouseOverBackground,
      activeMouseOverForegroundColor: theme.PickerActiveMouseOverForeground,
      inactiveMouseOverBackgroundColor: theme.PickerInactiveMouseOverBackground,
      inactiveMouseOverForegroundColor: theme.PickerInactiveMouseOverForeground,
      pressedColor: theme.PickerPressed,
    });
  }

  /** A text names a packaged icon. */
  override SetIcons(...icons: (Path | string)[]): void {
    super.SetIcons(...icons.map(toPath));
  }

  override SetIconAt(index: number, icon: Path | string): void {
    super.SetIconAt(index, toPath(icon));
  }

  /** Focus has no look of its own, but must not keep the pressed colour after Enter or Space is released. */
  override ApplyButtonStyle(button: Button, state: ButtonState): void {
    if (state !== ButtonState.Focused) super.ApplyButtonStyle(button, state);
    else if (button._HasState(ButtonState.MouseOver)) super.ApplyButtonStyle(button, ButtonState.MouseOver);
    else super.ApplyButtonStyle(button, button.IsActive() ? ButtonState.Active : ButtonState.Normal);
  }

  /** A button that has no width yet does not clip: that would shrink all titles before the first layout. */
  override IsButtonClipping(button: Button): boolean {
    return button.m_width > 0 && super.IsButtonClipping(button);
  }

  override LayoutChanged(left: number, top: number, width: number, height: number): void {
    const isFirstLayout = this._GetButtons().some((button) => !button.m_width);
    super.LayoutChanged(left, top, width, height);
    if (isFirstLayout && this.ShouldCheckForClipping()) super.LayoutChanged(left, top, this.m_oldWidth, height);
  }

  override _StyleNewLabel(button: Button): void {
    super._StyleNewLabel(button);
    button.GetLabelView()?.SetTextSize(TITLE_SIZE);
  }
  override _GetColors(): Required<ButtonPickerColors> {
    return this;
  }
  override _GetButtonBorderWidth(): number {
    return this.borderWidth;
  }
  override _GetButtonCornerRadius(): number {
    return this.cornerRadius;
  }
  override _GetButtonWidth(width: number, count: number): number {
    return Math.floor((width - this.borderWidth) / count) + this.borderWidth;
  }
  override _GetWideningSteps(): typeof LayoutScheme.current {
    return LayoutScheme.current;
  }
}

function toPath(icon: Path | string): Path {
  return typeof icon === 'string' ? new ResourcePath(icon) : icon;
}
