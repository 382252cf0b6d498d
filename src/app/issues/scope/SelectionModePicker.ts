/*
 * Keeps a list of entries and the one that is selected. The drop-down works with positions, and
 * the overridden callbacks translate a position into an entry, to fill an option view or to
 * remember the choice.
 */
import { DropDownControl } from '../../../pyxclientfx/controls/dropdown/DropDownControl';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';

export interface SelectionScopeEntry {
  label: string;
  value: number;
}

/** A drop-down of selection scopes. It only keeps the choice. */
export class SelectionModePicker extends DropDownControl {
  private m_avaliableValues: readonly SelectionScopeEntry[] = [];
  m_selectedValue?: SelectionScopeEntry;
  /** The option view that was created last. */
  m_textView?: TextView;

  LoadPickListValues(entries: readonly SelectionScopeEntry[]): boolean {
    this.ClearCurrentOptionView();
    this.m_avaliableValues = entries;
    this.SetOptionCount(entries.length);
    // Reloading comes last because OnConfigureOptionView reads the new entries by position.
    this.ReloadOptions();
    return true;
  }

  /** An unknown mode selects the first entry. */
  SetSelectedMode(mode: number): boolean {
    // With the values 0 and 1, mode 1 gives index 1, while mode 7 gives -1, which the next method
    // turns into 0.
    this.SetActivePickListIndex(this.m_avaliableValues.findIndex(({ value }) => value === mode));
    return true;
  }

  /** An index without an entry counts as 0. */
  SetActivePickListIndex(index: number): void {
    this.SelectOption(this.m_avaliableValues[index] ? index : 0);
  }

  SetEnableState(isEnabled: boolean): void {
    this.SetEnabled(isEnabled);
  }

  override OnCreateOptionView(): TextView {
    this.m_textView = new TextView();
    return this.m_textView;
  }

  override OnConfigureOptionView(view: TextView, position: number): void {
    const entry = this.m_avaliableValues[position];
    if (entry) view.SetText(entry.label);
  }

  override OnOptionSelected(position: number): void {
    // A position without an entry, such as 0 in an empty list, keeps the previous choice.
    this.m_selectedValue = this.m_avaliableValues[position] ?? this.m_selectedValue;
  }

  override _RefreshStyle(): void {
    const { ForegroundColor, DisabledForegroundColor } = ColorScheme.Current;
    if (this.IsEnabled()) this.UnsetDisablePointerEvents();
    else this.SetDisablePointerEvents();
    this.m_textView?.SetTextColor(this.IsEnabled() ? ForegroundColor : DisabledForegroundColor);
  }
}
