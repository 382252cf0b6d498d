/*
 * Builds a colour picker from two columns that share one `ColorManager`. The left column holds the
 * mode drop-down and the `ColorEntryPanel` of the chosen mode; the right one holds the swatches,
 * the colour text and the OK and Cancel buttons. A panel stores each finished edit in the manager
 * and calls `_ShowPreview` to repaint the right column, so the colour carries over from mode to
 * mode through the manager. The manager must exist before the columns are built, because the
 * preview and the panels read it. OK first stores text that is still being typed, then calls the
 * owner's handler.
 */
import { Button } from '../../controls/buttons/Button';
import type { DropDownControl } from '../../controls/dropdown/DropDownControl';
import { ButtonState, ColorModeChoices, HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { shrinkWhereCut } from '../../text/shrinkWhereCut';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import type { RGB } from '../../theming/colorConversions';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { setShown } from '../../views/helpers/setShown';
import { View } from '../../views/View';
import { ColorManager } from '../ColorManager';
import { CONTROL_STRINGS } from '../strings';
import { ColorEntryPanel, type ColorPanelOwner } from './ColorEntryPanel';
import type { ColorInputView } from './ColorInputView';
import { COLOR_MODES } from './colorModes';
import { createModeDropDown } from './createModeDropDown';
import { addHexRow, GAP } from './entryRows';

type ButtonHandler = (button?: Button, isTouch?: boolean) => void;

const OPAQUE_WHITE = 0xffffffff;
/**
 * Alpha is the lowest byte, as in RRGGBBAA text: here red, green and blue are 00 and alpha is ff,
 * which makes an opaque black.
 */
const OPAQUE_BLACK = 0x000000ff;
/**
 * The two swatches sit in opposite corners of a square of this many swatch sides. With a side of
 * 40 the square measures 60, so the swatches overlap in a patch of 20 by 20.
 */
const SWATCH_AREA_FACTOR = 1.5;
/**
 * The longest text, "RGB: 255, 255, 255", has 18 characters, more than the letter widths reserved
 * here, so the text view is also passed to `shrinkWhereCut`.
 */
const COLOR_TEXT_LETTERS = 16;
const DROP_DOWN_TOP = 25;

/**
 * A panel in which the user chooses a colour, in one of four modes or as hexadecimal text. It neither closes itself nor
 * reports a colour: the owner handles OK and Cancel, and reads the colour from `GetColorManager`.
 */
export class ColorPickerControl extends ContainerView implements ColorPanelOwner {
  /**
   * Shared by all panels and handed to the owner as a live object, not as a copy.
   */
  private readonly m_manager: ColorManager;
  private m_lastSelectedOption: number = ColorModeChoices.RGB;

  // The right third
  private readonly m_colorViewContainer = new ContainerView();
  private readonly m_colorSwatchContainer = new ContainerView();
  private readonly m_backgroundSwatchView = createSwatch();
  private readonly m_primarySwatchView = createSwatch();
  private readonly m_colorTextView = new TextView();
  /**
   * Field initialisers run before the constructor's body, when `m_manager` is not set yet. The
   * arrow function defers everything else to the press.
   */
  private readonly m_okButton = this._CreateButton('COMMON_OK', () => this._OnOkButtonPressed());
  private readonly m_cancelButton = this._CreateButton('COMMON_Cancel', () => this._OnCancelButtonPressed());
  private m_onOkPressedHandler: ButtonHandler | null = null;
  private m_onCancelPressedHandler: ButtonHandler | null = null;

  // The left two thirds
  private readonly m_colorModeContainer = new ContainerView();
  /**
   * Assigned by `CreateColorModeDropdown` during construction, so the methods that use it may rely
   * on it afterwards.
   */
  private m_modeDropDown: DropDownControl;
  // A mode's panel is built when the mode is first chosen.
  private m_rgbEntryModeContainer?: ColorEntryPanel;
  private m_hlsEntryModeContainer?: ColorEntryPanel;
  private m_hsvEntryModeContainer?: ColorEntryPanel;
  private m_cmykEntryModeContainer?: ColorEntryPanel;
  /**
   * Null only until a mode is first chosen, hence the optional calls on it.
   */
  private m_currentlySelectedMode: ColorEntryPanel | null = null;

  /** The initial colour is a packed number or its hexadecimal text. */
  constructor(
    hexDefault: number | string = OPAQUE_WHITE,
    showBackgroundSwatch = true,
    showDialogButtons = true,
    private m_showHex = true,
    showSwatchLabel = true,
    showDropdown = true,
  ) {
    super();
    this.m_manager = new ColorManager(true, hexDefault);
    this.SetDimensions(LayoutScheme.Current.ColorEditorWidth, LayoutScheme.Current.ColorEditorHeight);
    this._AddPreviewColumn();
    this._AddEntryArea();
    // These calls follow the building of both columns because they hide and realign parts that
    // must already exist.
    this.SetBackgroundSwatchVisibility(showBackgroundSwatch);
    this.SetSwatchLabelVisibility(showSwatchLabel);
    this.SetDialogButtonVisibility(showDialogButtons);
    this.SetModeDropdownVisibility(showDropdown);
  }

  private _AddPreviewColumn(): void {
    const sizes = LayoutScheme.Current;
    const { m_colorViewContainer: column, m_colorSwatchContainer: area, m_colorTextView: text } = this;
    column.SetDimensions(sizes.ColorEditorWidth / 3, sizes.ColorEditorHeight);
    column.AlignRightToRight(this);

    // The area is a square, so its corners give both swatches the same offset from each other
    // across and down.
    const areaSide = SWATCH_AREA_FACTOR * sizes.ColorEditorSwatchSide;
    area.SetDimensions(areaSide, areaSide);
    area.AlignTopToTop(column, GAP);
    this.m_backgroundSwatchView.SetBackgroundColor(OPAQUE_BLACK);
    this.m_backgroundSwatchView.RightTopCorner().Align(area.RightTopCorner());
    this.m_primarySwatchView.LeftBottomCorner().Align(area.LeftBottomCorner());
    area.AddView(this.m_backgroundSwatchView);
    // Added after the background swatch so that the chosen colour lies on top where the two
    // overlap.
    area.AddView(this.m_primarySwatchView);

    text.SetTextSize(sizes.PropertyEditorTextSize);
    text.SetDimensions(COLOR_TEXT_LETTERS * sizes.ColorEditorLetterWidth, sizes.ColorEditorControlHeight);
    text.SetTextAlignment(HorizontalAlignment.Center);
    shrinkWhereCut(text);
    text.AlignTopToBottom(area, GAP);
    // The buttons are stacked upwards from the bottom edge: Cancel is tied to the column, and OK
    // to Cancel.
    this.m_cancelButton.AlignBottomToBottom(column, GAP);
    this.m_okButton.AlignBottomToTop(this.m_cancelButton, GAP);
    for (const view of [text, area, this.m_okButton, this.m_cancelButton]) {
      view.HorizontalAxisCenterline().Align(column.HorizontalAxisCenterline());
      column.AddView(view);
    }
    // The swatch and the text have no content of their own yet, so the initial colour is painted
    // here from the manager.
    this._ShowPreview({ r: this.m_manager.GetRed(), g: this.m_manager.GetGreen(), b: this.m_manager.GetBlue() });
    this.AddView(column);
  }

  private _AddEntryArea(): void {
    const area = this.m_colorModeContainer;
    // The column takes two thirds of the width and a panel 0.6 of it. In a picker 600 wide that is
    // 400 and 360, which leaves 20 on either side of the centred panel.
    area.SetDimensions((2 / 3) * LayoutScheme.Current.ColorEditorWidth, LayoutScheme.Current.ColorEditorHeight);
    area.AlignLeftToLeft(this);
    this.CreateColorModeDropdown();
    this.m_modeDropDown.HorizontalAxisCenterline().Align(area.HorizontalAxisCenterline());
    this.m_modeDropDown.AlignTopToTop(area, DROP_DOWN_TOP);
    area.AddView(this.m_modeDropDown);
    this.AddView(area);
  }

  // The colour

  /** The picker shows changes that the owner makes to it only when it is next shown. */
  GetColorManager(): ColorManager {
    return this.m_manager;
  }

  GetBackgroundSwatch(): View {
    return this.m_backgroundSwatchView;
  }

  /**
   * Repaints the swatch from the stored colour. Unlike `_ShowPreview`, it leaves the colour text
   * as it is.
   */
  public UpdateColorSwatch(): void {
    const { Red, Green, Blue, Alpha } = this.m_manager;
    this.m_primarySwatchView.SetBackgroundColor(Red, Green, Blue, Alpha);
  }

  private FormatRGB(red: number, green: number, blue: number): string {
    return `RGB: ${red}, ${green}, ${blue}`;
  }

  /**
   * The colour comes from the caller because it is not stored yet while a slider moves. Alpha is
   * read from the manager, since the modes work with red, green and blue only; a caller that
   * changes alpha must store it before calling this.
   */
  _ShowPreview({ r, g, b }: RGB): void {
    this.m_primarySwatchView.SetBackgroundColor(r, g, b, this.m_manager.GetAlpha());
    this.m_colorTextView.SetText(this.FormatRGB(r, g, b));
  }

  /** Replaces the previous handler. */
  OnOkButtonPressed(handler: ButtonHandler | null): void {
    this.m_onOkPressedHandler = handler;
  }
  /** Replaces the previous handler. */
  OnCancelButtonPressed(handler: ButtonHandler | null): void {
    this.m_onCancelPressedHandler = handler;
  }

  /**
   * Finishing the edit has to come first: the handler usually reads the colour from the manager,
   * and would otherwise get the one from before the typing.
   */
  private _OnOkButtonPressed(button?: Button, isTouch?: boolean): void {
    // A press on a button leaves the focus in the field that is being typed in.
    this.m_currentlySelectedMode?.FinishEditing();
    this.m_onOkPressedHandler?.(button, isTouch);
  }
  /**
   * Text still being typed is not taken. Edits that were already finished stay in the manager, so
   * an owner that keeps the picker must restore the old colour itself.
   */
  private _OnCancelButtonPressed(button?: Button, isTouch?: boolean): void {
    this.m_onCancelPressedHandler?.(button, isTouch);
  }

  private _CreateButton(labelKey: string, onPressed: () => void): Button {
    const button = new Button();
    button.SetDimensions(LayoutScheme.Current.ColorEditorButtonWidth, LayoutScheme.Current.ColorEditorControlHeight);
    button.SetLabel('');
    button.GetLabelView()?.SetTextAlignment(HorizontalAlignment.Center);
    button.GetLabelView()?.SetTextVerticalAlignment(VerticalAlignment.Middle);
    button.SetLocalizedLabel(labelKey, CONTROL_STRINGS);
    button.OnApplyStyle(() => this.ButtonStyleHandler(button));
    button.OnPressed(onPressed);
    return button;
  }

  /** Replaces a dialog button's own styling. */
  public ButtonStyleHandler(button: Button): boolean {
    const colors = ColorScheme.Current;
    // Only the normal state sets the border width, and the pressed state changes just the
    // background. Whatever a state does not set stays as the previous state left it.
    switch (button.GetCurrentState()) {
      case ButtonState.Normal:
        button.SetBorderColor(colors.PropertyEditorBorderColor);
        button.SetBackgroundColor(colors.PropertyPaneButtonBackground);
        button.SetBorderWidth(LayoutScheme.Current.ColorEditorBorderWidth);
        break;
      case ButtonState.MouseOver:
        button.SetBorderColor(colors.BasicTextButtonPressed);
        button.SetBackgroundColor(colors.PageButtonHoverBackground);
        break;
      case ButtonState.Pressed:
        button.SetBackgroundColor(colors.PageButtonActiveBackground);
        break;
    }
    return false;
  }

  // Optional parts

  public SetDialogButtonVisibility(isVisible: boolean): void {
    // The two buttons are shown or hidden together, and `LayoutContainer` then recentres the
    // swatches if they are gone.
    setShown(this.m_okButton, isVisible);
    setShown(this.m_cancelButton, isVisible);
    this.LayoutContainer();
  }

  public SetBackgroundSwatchVisibility(isVisible: boolean): void {
    setShown(this.m_backgroundSwatchView, isVisible);
    this.LayoutContainer();
  }

  public SetSwatchLabelVisibility(isVisible: boolean): void {
    setShown(this.m_colorTextView, isVisible);
  }

  public SetModeDropdownVisibility(isVisible: boolean): void {
    setShown(this.m_modeDropDown, isVisible);
  }

  /** Applies only to the panels that are built afterwards. */
  public SetHexInputVisibility(isVisible: boolean): void {
    this.m_showHex = isVisible;
  }

  /** Closes the gaps that hidden parts leave. Showing the parts again does not undo this. */
  private LayoutContainer(): void {
    const { m_colorSwatchContainer: area } = this;
    // Not `IsVisible`, which is also false while the whole picker is hidden.
    if (!this.m_okButton.m_visible || !this.m_cancelButton.m_visible) {
      // The gap at the top is cleared first, because the area is now placed by its midpoint
      // instead of its top edge.
      area.SetTopInset(0, false);
      area.Midpoint().Align(this.m_colorViewContainer.Midpoint());
    }
    if (!this.m_backgroundSwatchView.m_visible) {
      // Without its partner the swatch would stay in the lower left corner of the area. It moves
      // to the middle of the bottom edge, and the text follows directly below.
      this.m_primarySwatchView.BottomEdgeMidpoint().Align(area.BottomEdgeMidpoint());
      this.m_colorTextView.AlignTopToBottom(area, 0);
    }
  }

  // Modes

  private CreateColorModeDropdown(): void {
    const dropDown = createModeDropDown();
    this.m_modeDropDown = dropDown;
    // Set before the first `SelectOption` call below, so that the handler is in place for the
    // initial mode. The index is used as a `ColorModeChoices` value, so the options must be in the
    // order of that enumeration.
    dropDown.OnOptionSelected = (index) => {
      this.SetEntryContainer(index as ColorModeChoices);
      // A newly built panel is added after the drop-down and could otherwise cover its open list.
      dropDown.BringToFront();
      this.m_lastSelectedOption = index;
    };
    dropDown.SelectOption(this.m_lastSelectedOption);
  }

  /** Shows a mode's panel, up to date with the colour. */
  SetEntryContainer(colorMode: ColorModeChoices): void {
    // The old panel must store its pending text before the new one is shown, or the new panel
    // would display the colour from before that edit. Choosing the current mode again simply hides
    // and reshows the same panel.
    this.m_currentlySelectedMode?.FinishEditing();
    this.m_currentlySelectedMode?.Hide();
    this.m_currentlySelectedMode = this._GetPanel(colorMode);
    this.m_currentlySelectedMode.Show();
  }

  private _GetPanel(colorMode: ColorModeChoices): ColorEntryPanel {
    switch (colorMode) {
      case ColorModeChoices.CMYK:
        return this.m_cmykEntryModeContainer ?? this.GenerateCMYKContainer();
      case ColorModeChoices.HLS:
        return this.m_hlsEntryModeContainer ?? this.GenerateHLSContainer();
      case ColorModeChoices.HSV:
        return this.m_hsvEntryModeContainer ?? this.GenerateHSVContainer();
      // RGB also serves any value that is not one of the cases above.
      default:
        return this.m_rgbEntryModeContainer ?? this.GenerateRGBContainer();
    }
  }

  /**
   * Like its three siblings, it keeps the panel in a field, so `_GetPanel` builds each mode's
   * panel once and then reuses it.
   */
  private GenerateRGBContainer(): ColorEntryPanel {
    this.m_rgbEntryModeContainer = this._AddPanel(ColorModeChoices.RGB);
    return this.m_rgbEntryModeContainer;
  }
  private GenerateHLSContainer(): ColorEntryPanel {
    this.m_hlsEntryModeContainer = this._AddPanel(ColorModeChoices.HLS);
    return this.m_hlsEntryModeContainer;
  }
  private GenerateHSVContainer(): ColorEntryPanel {
    this.m_hsvEntryModeContainer = this._AddPanel(ColorModeChoices.HSV);
    return this.m_hsvEntryModeContainer;
  }
  private GenerateCMYKContainer(): ColorEntryPanel {
    this.m_cmykEntryModeContainer = this._AddPanel(ColorModeChoices.CMYK);
    return this.m_cmykEntryModeContainer;
  }

  /**
   * The panel calls back into this picker from its constructor, for the manager and for
   * `ConfigureHexInput`, so both must work before the panel has a parent.
   */
  private _AddPanel(colorMode: ColorModeChoices): ColorEntryPanel {
    const panel = new ColorEntryPanel(this, COLOR_MODES[colorMode], this.m_showHex);
    panel.Midpoint().Align(this.m_colorModeContainer.Midpoint());
    this.m_colorModeContainer.AddView(panel);
    return panel;
  }

  /**
   * Called by a panel while it is being built. The panel then stacks its component rows upwards
   * from this hex field.
   */
  ConfigureHexInput(hexLabel: TextView, hexInput: ColorInputView, container: ContainerView): void {
    addHexRow(hexLabel, hexInput, container);
  }
}

function createSwatch(): View {
  const { ColorEditorSwatchSide, PropertyEditorBorderWidth } = LayoutScheme.Current;
  const swatch = new View();
  swatch.SetDimensions(ColorEditorSwatchSide, ColorEditorSwatchSide);
  swatch.SetBorderColor(ColorScheme.Current.PropertyEditorBorderColor);
  swatch.SetBorderWidth(PropertyEditorBorderWidth);
  return swatch;
}
