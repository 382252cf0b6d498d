import { LOGE } from '../../pyxclientfx/core/log';
import { TextView } from '../../pyxclientfx/text/TextView';
import { VerticalScrollView } from '../../pyxclientfx/views/scrolling/VerticalScrollView';
import type { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../../yarrowui/core/uiContext';
import { DeviceIsPhone } from '../../yarrowui/helpers/device';
import type { OptionRow } from '../../yarrowui/inputs/filterOptionRows';
import { YarrowUiFilterDropDown } from '../../yarrowui/inputs/YarrowUiFilterDropDown';
import type { ListEntry } from '../definitions';
import type { FormBuilderApi } from '../FormBuilderApi';
import { textOf } from '../values';
import { inputControlClass, READ_ONLY_BACKGROUND } from './controlClasses';

const NONE = -1;
const BORDER = { width: 1, color: 0xa6afb7ff };
const VISIBLE_ROWS = { phone: 4, other: 8 };
/** From this number of options on, the user can type to filter them. */
const MIN_OPTIONS_FOR_TYPING = 20;
const OPTION = { unmeasuredHeight: 40, spacing: 10, padding: 5 };
const MAX_SCROLL_VIEW_DEPTH = 6;
const DELAY = { open: 50, measure: 5, close: 2 };

export interface SelectOption {
  /** What is sent for the binding. */
  Value: unknown;
  DisplayLabel: string;
  /** In a list of users. It is sent for the binding with the suffix "Id". */
  UserId?: string | number;
}

/** A drop-down whose options come from the definition, from the host's schema or from a list query. */
export class SelectList extends inputControlClass(YarrowUiFilterDropDown<SelectOption>, 'SelectList') {
  /** Undefined until options have arrived. */
  ListItems?: SelectOption[];
  /** The list query, kept to run it again. */
  listString?: string;
  /** A selection that is applied whenever options arrive, until the user chooses another. */
  private m_tempSelection?: unknown;
  private visibileOptionRows = DeviceIsPhone() ? VISIBLE_ROWS.phone : VISIBLE_ROWS.other;
  private optionHeight = OPTION.unmeasuredHeight;
  /** The view that was scrolled to make room for the options, and its offset before. */
  private m_parentScrollView: VerticalScrollView | null = null;
  private m_previousScroll = 0;

  private m_isApplyingTypedText = false;
  private m_isSelectingByValue = false;

  constructor(builder: FormBuilderApi) {
    super();
    this.m_builder = builder;
    this.Configure({
      borderWidth: BORDER.width,
      borderColor: BORDER.color,
      highlightedBorderWidth: BORDER.width,
      highlightedBorderColor: BORDER.color,
    });
    this.SetBorderWidth(BORDER.width);
    this.SetBorderColor(BORDER.color);
    this.SetMaxVisibleOptions(this.visibileOptionRows);
    this.m_textInput.OnPressGesture = () => this._Open(true);
    this._AllowTyping(false);
  }

  // Options and selection

  /** Replaces the options. A waiting selection is shown but not reported: the user has changed nothing. */
  SetListItems(entries: readonly ListEntry[]): void {
    this.ListItems = entries.map(toOption);
    this.options = this.ListItems;
    this._AllowTyping(entries.length >= MIN_OPTIONS_FOR_TYPING);
    this._OfferAllOptions();
    if (this.m_tempSelection === undefined) return;

    const wasFrozen = this.m_changesFrozen;
    this.m_changesFrozen = true;
    this.SetSelection(this.m_tempSelection);
    this.m_changesFrozen = wasFrozen;
  }

  /** Selects the last option that has the value, compared as text, and returns its index. Otherwise the value waits. */
  SetSelection(selection: unknown): number | undefined {
    this.m_tempSelection = selection;
    const text = textOf(selection);
    const index = this.options.map((option) => option === selection || textOf(option.Value) === text).lastIndexOf(true);
    if (index === NONE) return undefined;

    // `SelectOption` counts within the filtered options.
    this._OfferAllOptions();
    const { DisplayLabel } = this.options[index];
    this.m_isSelectingByValue = true;
    this.SelectOption(index);
    this.m_isSelectingByValue = false;
    this.SetOptionText(DisplayLabel);
    return index;
  }

  /** Shows a text without filtering the options by it. */
  override SetOptionText(label: string): void {
    this.skipTextFieldOnChange = label !== this.m_textInput.GetText();
    super.SetOptionText(label);
  }

  OnDependentDataChange(): void {
    if (this.id && this.listString) this.m_builder?.RequestDynamicListQuery(this.id, this.listString);
  }

  override Clear(): void {
    this.m_tempSelection = undefined;
    this.ClearCurrentOptionView();
    this.SetOptionText('');
  }

  override SetReadOnly(readOnly?: unknown): void {
    if (!readOnly) return;
    this.m_arrowImageView?.Hide();
    this.SetDisablePointerEvents();
    this.SetBackgroundColor(READ_ONLY_BACKGROUND);
  }

  // Reporting

  /** Sends the value of the option at an index unless the form data already holds it, or no value for -1. */
  override SubmitChanges(index?: number): void {
    if (!this.Binding || index === undefined) return;
    if (index === NONE) this._SendValue(undefined);
    const option = this.options[index];
    if (option) this._Submit(option, !this._IsStored(option));
  }

  /** The drop-down also reports -1 when it is created and when it opens. Only typing may clear the value. */
  override OnFilterOptionSelected(index: number): void {
    if (index !== NONE) {
      this.SetOptionText(this.options[index].DisplayLabel);
      this.OnChange(index);
    } else if (this.m_isApplyingTypedText && !this.m_changesFrozen) {
      this.m_tempSelection = undefined;
      this.SubmitChanges(NONE);
    }
  }

  /**
   * Called with the index of the chosen option among all options. A choice by hand is always reported: the host may have
   * refused the same one before.
   */
  OnChange(index: number): void {
    this.ResetScroll();
    if (this.m_changesFrozen) return;
    this.m_tempSelection = undefined;
    const option = this.options[index];
    // Every report runs the dependent list queries again, so lists that name each other must not repeat their values.
    const isReported = !this.m_isSelectingByValue || !this._IsStored(option);
    this._Submit(option, isReported);
    if (isReported) this._RunScripts(this.ChangeEvents);
  }

  override OnSearchValueChange(text: string): void {
    // Opening resets the filter text, so the base class sees no change when the user then erases the label.
    const isErased = text === '' && this.filterString === '' && this.m_selectedOptionIndex !== NONE;
    this.m_isApplyingTypedText = true;
    if (isErased) this.Filter();
    else super.OnSearchValueChange(text);
    this._OfferTypedMatches();
    this.m_isApplyingTypedText = false;
  }

  /** The base class redraws its normal border at each check. */
  override CheckValidSelectedOption(validate?: boolean): void {
    super.CheckValidSelectedOption(validate);
    // The first check runs in the base constructor, before the field is set.
    if (this.m_valid === false) this._ShowInvalidBorder();
  }

  // Opening and closing

  /** Scrolls the form to make room for the options, and opens them. */
  Focus(): void {
    this._Open(false);
  }

  /** Scrolls back what `Focus` scrolled. */
  ResetScroll(): void {
    this.m_parentScrollView?.ScrollToVerticalOffset(this.m_previousScroll);
    this.m_parentScrollView = null;
    this.m_previousScroll = 0;
  }

  override OnPressGesture(): boolean {
    this.Focus();
    return true;
  }

  override OnPointerUp(): boolean {
    this.m_builder?.BlurInputs();
    return true;
  }

  /** On Universal Windows, scrolling back while the pointer is released breaks touch scrolling. */
  override OnClosed(): void {
    if (!uiContext().IsUniversalWindowsPlatform()) this.ResetScroll();
  }

  override OnCreateOptionView(): OptionRow {
    const label = new TextView();
    label.GetHeightFromPlatformTarget();
    label.SetTextPadding(OPTION.padding, 0, OPTION.padding, 0);
    label.Lifetime.Delay(DELAY.measure, () => {
      this.optionHeight = label.GetHeight();
    });
    return Object.assign(label, { label });
  }

  private _Submit({ DisplayLabel, UserId, Value }: SelectOption, isReported: boolean): void {
    if (!this.Binding) return;
    this.SetOptionText(DisplayLabel);
    this.m_textInput.RequestKeyboardClose();
    // A choice that was typed may open the options again after this call.
    this.Lifetime.Delay(DELAY.close, () => this.CloseOptions());
    if (!isReported) return;
    if (UserId !== undefined) this._SendValue(UserId, `${this.Binding}Id`);
    this._SendValue(Value);
  }

  private _Open(isForTyping: boolean): void {
    if (this.IsDisablePointerEventsSet()) return;
    this.Lifetime.Delay(DELAY.open, () => {
      if (this.IsOpen()) return;
      this._ScrollToMakeRoom();
      this.OpenOptions();
      if (isForTyping) this.m_textInput.RequestKeyboardOpen();
    });
  }

  private _ScrollToMakeRoom(): void {
    const scrollView = findScrollView(this);
    if (!scrollView) {
      LOGE('no parent scrollview not found');
      return;
    }
    this.m_parentScrollView = scrollView;
    this.m_previousScroll = scrollView.GetScrollOffset();

    const listHeight = (this.optionHeight + OPTION.spacing) * Math.min(this.visibileOptionRows, this.options.length);
    const top = this.GetTopPositionRelativeToScreen() - scrollView.GetTopPositionRelativeToScreen();
    const overflow = top + this.GetHeight() + listHeight - scrollView.GetHeight();
    if (overflow <= 0) return;
    const target = Math.round(this.m_previousScroll + overflow);
    scrollView.ScrollToVerticalOffset(target);
    if (Math.round(scrollView.GetScrollOffset()) !== target) this.SetOpenUpwards(true);
  }

  /** An input that cannot be typed into leaves presses and the focus to the drop-down. */
  private _AllowTyping(isAllowed: boolean): void {
    this.m_textInput.SetEditable(isAllowed);
    if (isAllowed) this.m_textInput.RegisterPlatformTargetPressGestureListener();
    else this.m_textInput.SetDisablePointerEvents();
  }

  private _OfferAllOptions(): void {
    this.filterString = '';
    this.ResetFilter();
    this.SetOptionCount(this.options.length);
  }

  private _IsStored({ Value }: SelectOption): boolean {
    return this.Binding !== undefined && textOf(this._GetStoredValue(this.Binding)) === textOf(Value);
  }
}

function toOption(entry: ListEntry | undefined): SelectOption {
  if (entry != null && typeof entry !== 'object') return { Value: entry, DisplayLabel: String(entry) };
  if (entry?.Value == null) return { Value: '', DisplayLabel: '' };
  const option = { Value: entry.Value, DisplayLabel: textOf(entry.DisplayLabel ?? entry.Value) };
  return entry.UserId == null ? option : { ...option, UserId: entry.UserId };
}

function findScrollView(view: View): VerticalScrollView | null {
  let ancestor = view.GetParent();
  for (let depth = 0; ancestor && depth < MAX_SCROLL_VIEW_DEPTH; depth++, ancestor = ancestor.GetParent()) {
    if (ancestor instanceof VerticalScrollView) return ancestor;
  }
  return null;
}
