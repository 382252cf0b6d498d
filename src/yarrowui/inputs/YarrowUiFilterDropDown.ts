import { DropDownControl } from '../../pyxclientfx/controls/dropdown/DropDownControl';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { VerticalAlignment } from '../../pyxclientfx/core/enums';
import type { KeyEvent } from '../../pyxclientfx/core/input/KeyEvent';
import { LatestRequest } from '../../pyxclientfx/core/lifetime/LatestRequest';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { TextField } from '../../pyxclientfx/text/TextField';
import { TextInputView } from '../../pyxclientfx/text/TextInputView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { PlatformColors } from '../../pyxclientfx/theming/PlatformColors';
import { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../core/uiContext';
import type { ViewConfiguration } from '../extensions/configure';
import { DeviceIsPhone, DeviceIsTablet } from '../helpers/device';
import { createBorderedRow, createPlainRow, frameOptions, type OptionRow } from './filterOptionRows';
import { watchIosKeyboard } from './watchIosKeyboard';

const NONE = -1;
const TYPING_PAUSE = 250;
const VISIBLE_OPTIONS = 7;
/** The input leaves the arrow at the right end uncovered. */
const INPUT = { left: 2, right: 42, inset: 3, insetWhenSized: 4, padding: 5 };

export interface FilterOption {
  DisplayLabel: string;
  Sublabel?: string;
}

interface FilterDropDownSettings extends ViewConfiguration {
  borderWidth?: number;
  borderColor?: PackedColor;
  highlightedBorderWidth?: number;
  highlightedBorderColor?: PackedColor;
  addOptionsBorder?: boolean;
  editableOnPhone?: boolean;
  focusFieldOnMobile?: boolean;
  showSublabel?: boolean;
}

/**
 * A drop-down whose face is a text input. Typing narrows the options to those that contain the text, and selects the one
 * that equals it. Owners set `options`, call `Filter`, and show the chosen label from `OnFilterOptionSelected`.
 */
export class YarrowUiFilterDropDown<Option extends FilterOption = FilterOption> extends DropDownControl {
  options: Option[] = [];
  /** The offered options. It is `options` itself while there is no filter text. */
  filteredOptions: Option[] = [];
  /** In lower case. */
  filterString = '';
  /** Whether the last filter text equalled the label of the only offered option. */
  private singleIdenticalMatchFound = false;
  private selectedByTyping = false;
  skipTextFieldOnChange = false;

  borderWidth = 0;
  borderColor = ColorScheme.Current.ForegroundColor;
  /** The highlighted border shows while the validity check is on and nothing is selected. */
  highlightedBorderWidth = 3;
  highlightedBorderColor: PackedColor = PlatformColors.Alert.Base;
  /** Option rows are containers, which can hold a sublabel, instead of plain labels. */
  addOptionsBorder = false;
  editableOnPhone = false;
  focusFieldOnMobile = false;
  showSublabel = false;

  m_textInput: TextInputView;
  private m_maxVisibleOptions = VISIBLE_OPTIONS;
  private m_isSelectionValid = true;
  /** Whether the validity check is on. */
  m_initialVailidation: boolean;
  private m_shouldShowTooltips: boolean;
  m_isFocused = false;
  private readonly m_delayedSearch = new LatestRequest(this.Lifetime);
  private m_stopWatchingKeyboard?: Release;
  private m_isOpeningForTypedText = false;

  /** The size counts only when both `height` and `width` are given. */
  constructor(
    height?: number | null,
    width?: number | null,
    validateOnCreate?: boolean | null,
    useTextFieldControl?: boolean | null,
    shouldShowTooltips?: boolean | null,
  ) {
    super();
    this.SetVisibleOptionRowsCount(VISIBLE_OPTIONS);
    if (height && width) {
      this.SetOptionHeight(height);
      this.SetWidth(width);
    }
    if (this.m_optionsContainer) frameOptions(this.m_optionsContainer);
    if (useTextFieldControl) this.OnPointerUp = () => false;
    this.m_textInput = useTextFieldControl ? new TextField() : new TextInputView();
    this._AddInput(height && width ? INPUT.insetWhenSized : INPUT.inset);
    this.m_initialVailidation = !!validateOnCreate;
    this.m_shouldShowTooltips = !!shouldShowTooltips;
    this.Filter();
  }

  /** Called with the selected option's position in `options`, or -1 when the selection is gone. */
  OnFilterOptionSelected(_index: number): void {}
  /** iOS only: the keyboard covers this much of the control. */
  OnAdjustForKeyboard(_adjustAmount: number): void {}

  /** A missing flag counts as false; a missing border value stays as it is. Borders change at the next validity check. */
  override Configure(settings: FilterDropDownSettings): void {
    this.borderWidth = settings.borderWidth ?? this.borderWidth;
    this.borderColor = settings.borderColor ?? this.borderColor;
    this.highlightedBorderWidth = settings.highlightedBorderWidth ?? this.highlightedBorderWidth;
    this.highlightedBorderColor = settings.highlightedBorderColor ?? this.highlightedBorderColor;
    this.addOptionsBorder = !!settings.addOptionsBorder;
    this.editableOnPhone = !!settings.editableOnPhone;
    this.focusFieldOnMobile = !!settings.focusFieldOnMobile;
    this.showSublabel = !!settings.showSublabel;
    if (DeviceIsPhone()) this.m_textInput.SetEditable(this.editableOnPhone);
  }

  SetOptionText(label: string): void {
    this.m_textInput.SetText(label);
  }

  override SetPlaceholderText(label: string): void {
    this.m_textInput.SetPlaceholderText(label);
  }

  SetMaxVisibleOptions(maxVisibleOptions: number): void {
    this.m_maxVisibleOptions = maxVisibleOptions;
    this.SetVisibleOptionRowsCount(maxVisibleOptions);
  }

  /** Sets the selected position without notifying anybody. */
  SetSelectedOptionIndex(index: number): void {
    this.m_selectedOptionIndex = index;
  }

  // Filtering

  /** Applies `filterString` to `options`. The selection becomes the given position, the one exact match, or none. */
  Filter(selectedIndex: number | null = NONE): void {
    this.m_selectedOptionIndex = selectedIndex ?? NONE;
    if (this.filterString) this._NarrowOptions(this.filterString);
    else this.ResetFilter();
    if (this.m_selectedOptionIndex === NONE) this.OnFilterOptionSelected(NONE);
    this.Refresh();
  }

  ResetFilter(): void {
    this.filteredOptions = this.options;
  }

  /** Brings the list in line with `filteredOptions` and checks validity. */
  Refresh(): void {
    const count = this.filteredOptions.length;
    this.m_optionsListView?.ScrollToTop();
    this.SetOptionCount(count);
    this.SetVisibleOptionRowsCount(Math.min(count, this.m_maxVisibleOptions));
    if (count === 0) this.CloseOptions();
    this.CheckValidSelectedOption();
  }

  OnSearchValueChange(value: string, _wasCleared?: boolean, _wasEnter?: boolean, _wasSet?: boolean): void {
    // Compared in lower case: the owner writes the matched label back, and that change must not filter again.
    const text = value.toLowerCase();
    if (text === this.filterString) return;
    this.m_initialVailidation = true;
    this.filterString = text;
    this.Filter();
  }

  /** Applies the input's text at once, if the input has the focus. */
  _OnChange(wasCleared = false, wasEnter = false, wasSet = false): void {
    if (!this.m_isFocused) return;
    this.OnSearchValueChange(this.m_textInput.GetText(), wasCleared, wasEnter, wasSet);
    // On Android the list opens on the return key.
    if (!uiContext().IsAndroidPlatform()) this._OfferMatches(!wasEnter);
  }

  // Validity

  /** True switches the check on permanently. While it is on, a control without a selection is highlighted. */
  CheckValidSelectedOption(validate?: boolean): void {
    if (validate) this.m_initialVailidation = true;
    const isValid = this.m_selectedOptionIndex !== NONE || !this.m_initialVailidation;
    this.m_isSelectionValid = isValid;
    for (const view of [this, ...(this.m_currentOptionView?.GetViews() ?? [])]) {
      view.SetBorderWidth(isValid ? this.borderWidth : this.highlightedBorderWidth);
      view.SetBorderColor(isValid ? this.borderColor : this.highlightedBorderColor);
    }
  }

  IsSelectionValid(): boolean {
    return this.m_isSelectionValid;
  }

  // The drop-down's hooks

  /** Offers all options again, unless told to keep the filter. Without options, the input doesn't take the focus. */
  override OpenOptions(shouldNotClearFilter = false): void {
    if (this.options.length === 0) return;
    if (!shouldNotClearFilter) {
      this.filterString = '';
      this.Filter(this.m_selectedOptionIndex);
      const isMobile = DeviceIsPhone() || DeviceIsTablet();
      if (this.focusFieldOnMobile || !isMobile) View.SetFocusedView(this.m_textInput);
    }
    super.OpenOptions();
  }

  override OnOptionSelected(index: number): void {
    // The owner is about to write the label into the input; that is no filter text.
    if (index !== NONE && !this.selectedByTyping) this.skipTextFieldOnChange = true;
    const position = this.options.indexOf(this.filteredOptions[index]);
    this.m_currentOptionView?.RemoveAllViews();
    this.OnFilterOptionSelected(position);
    this.CheckValidSelectedOption();
    this.selectedByTyping = false;
  }

  override OnCreateOptionView(): OptionRow {
    return this.addOptionsBorder ? createBorderedRow(this.showSublabel) : createPlainRow();
  }

  override OnConfigureOptionView(row: OptionRow, position: number): void {
    const option = this.filteredOptions[position];
    if (!option) return;
    row.label.SetText(option.DisplayLabel);
    row.sublabel?.SetText(option.Sublabel);
    if (this.m_shouldShowTooltips) row.SetTooltip(option.DisplayLabel);
  }

  /** Keys that are typed into the input arrive here too: a space must stay a space and not open the list. */
  override OnKeyDown(event: KeyEvent): boolean {
    return this.m_isFocused ? this._CloseOnEscape(event) : super.OnKeyDown(event);
  }

  /** Keys that the user types while the focus is away would be lost. */
  override _KeepsFocusWhenOpening(): boolean {
    return this.m_isOpeningForTypedText;
  }

  /** For subclasses that show the matches during typing on Android too. */
  protected _OfferTypedMatches(): void {
    const hasChoice = this.m_selectedOptionIndex === NONE && this.filteredOptions.length > 0;
    if (hasChoice && this.m_isFocused) this._OpenMatches(true);
  }

  private _CloseOnEscape(event: KeyEvent): boolean {
    const closes = this.IsOpen() && event.Code === uiContext().Keyboard.KeyCodes.Escape;
    if (closes) this.CloseOptions();
    return closes;
  }

  /** The down arrow leads from the text input into the options that match its text. */
  private _OnInputKeyDown(event: KeyEvent): boolean {
    if (this._CloseOnEscape(event)) return true;
    if (event.Code !== uiContext().Keyboard.KeyCodes.Down || this.filteredOptions.length === 0) return false;
    this.OpenOptions(true);
    this.m_optionsListView?.SetFocus();
    this.m_optionsListView?.SelectFirstItem();
    return true;
  }

  private _NarrowOptions(text: string): void {
    // Options that come from a form definition may have numbers as labels.
    const labelOf = (option: Option) => String(option.DisplayLabel).toLowerCase();
    this.filteredOptions = this.options.filter((option) => labelOf(option).includes(text));
    const matches = this.filteredOptions.filter((option) => labelOf(option) === text);
    this.singleIdenticalMatchFound = matches.length === 1 && this.filteredOptions.length === 1;
    if (matches.length !== 1) return;
    this.selectedByTyping = true;
    this.SelectOption(this.filteredOptions.indexOf(matches[0]));
  }

  private _OfferMatches(isTyping: boolean): void {
    if (this.filteredOptions.length > 0 && !this.singleIdenticalMatchFound) this._OpenMatches(isTyping);
  }

  private _OpenMatches(isTyping: boolean): void {
    this.m_isOpeningForTypedText = isTyping;
    this.OpenOptions(true);
    this.m_isOpeningForTypedText = false;
  }

  private _AddInput(verticalInset: number): void {
    const input = this.m_textInput;
    input.SetTextPadding(INPUT.padding, 0, 0, 0);
    input.SetTextVerticalAlignment(VerticalAlignment.Middle);
    input.SetBorderWidth(0);
    if (DeviceIsPhone()) input.SetEditable(false);
    input.OnChange = () => this._OnTextChanged();
    input.OnKeyDown = (event) => this._OnInputKeyDown(event);
    input.OnReturnKeyPress = () => this._OnReturnKey();
    input.OnFocus = () => this._OnInputFocusChanged(true);
    input.OnBlur = () => this._OnInputFocusChanged(false);
    input.OnPointerUp = () => {
      // The release also opens the list, which takes the focus; a user who taps into the input wants to type.
      if (input.m_isEditable) input.RequestKeyboardOpen();
      return false;
    };
    input.FitInView(this, INPUT.left, verticalInset, INPUT.right, verticalInset);
  }

  private _OnTextChanged(): boolean {
    if (this.skipTextFieldOnChange) {
      this.skipTextFieldOnChange = false;
      return false;
    }
    this.m_textInput.SetTooltip(this.m_textInput.GetText());
    this.m_delayedSearch.Begin().Delay(TYPING_PAUSE, () => this._OnChange());
    return false;
  }

  private _OnReturnKey(): boolean {
    this.CloseOptions();
    this.m_textInput.RequestKeyboardClose();
    this._OnChange(false, true, false);
    if (uiContext().IsAndroidPlatform()) this._OfferMatches(false);
    return true;
  }

  private _OnInputFocusChanged(isFocused: boolean): boolean {
    this.m_isFocused = isFocused;
    this.m_stopWatchingKeyboard?.();
    if (!isFocused) return false;
    this.m_stopWatchingKeyboard = watchIosKeyboard(this);
    const input = this.m_textInput;
    // The text is the chosen option's label, and typing starts a new filter text.
    if (this.m_selectedOptionIndex !== NONE && input.m_isEditable)
      input.SetTextSelectionIndices(0, input.GetText().length);
    return false;
  }
}
