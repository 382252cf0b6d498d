import { DropDownControl } from '../../controls/dropdown/DropDownControl';
import { VerticalAlignment } from '../../core/enums';
import { looselyEquals } from '../../core/looselyEquals';
import type { PickListDataType } from '../../core/PickListDataType';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { PickListEntry } from '../messages';
import { bindProperty, type PropertyBinding, type PropertyControl, sendValueChange } from '../propertyBinding';

/** Edits a property that takes one of a list of values. It reports every selection, also one that the host made. */
export abstract class QxPicker extends DropDownControl implements PropertyControl {
  m_avaliableValues: PickListEntry[] | null = null;
  m_selectedValue: PickListEntry | null = null;
  /** The option view that was created last. */
  private m_textView: TextView | null = null;
  /** Makes a selection that arrived before the list did. */
  private m_pendingSelection: (() => void) | null = null;
  private readonly m_binding: PropertyBinding;

  constructor(instanceName: string, propertyName: string) {
    super();
    this.m_binding = bindProperty(this, instanceName, propertyName);
  }

  abstract GetPickListDataType(): PickListDataType;

  override OnCreateOptionView(): TextView {
    const { SmallMargin } = LayoutScheme.Current;
    this.m_textView = new TextView();
    this.m_textView.SetTextVerticalAlignment(VerticalAlignment.Middle);
    this.m_textView.SetTextPadding(SmallMargin, 0, SmallMargin, 0);
    return this.m_textView;
  }

  override OnConfigureOptionView(view: TextView, position: number): void {
    view.SetText(this.m_avaliableValues?.[position]?.label);
  }

  override OnOptionSelected(position: number): boolean {
    this.m_selectedValue = this.m_avaliableValues?.[position] ?? null;
    if (this.m_selectedValue) sendValueChange(this.m_binding, this.m_selectedValue.value);
    return true;
  }

  /** Replaces the choices. Nothing is selected afterwards, unless a selection was waiting for the first list. */
  LoadPickListValues(entries: PickListEntry[]): boolean {
    this.ClearCurrentOptionView();
    this.m_avaliableValues = entries;
    this.SetOptionCount(entries.length);
    this.ReloadOptions();
    this.m_pendingSelection?.();
    this.m_pendingSelection = null;
    return true;
  }

  /** An index outside the list selects the first entry. */
  SetActivePickListIndex(index: number): void {
    if (this.m_avaliableValues) this.SelectOption(this.m_avaliableValues[index] ? index : 0);
    else this.m_pendingSelection = () => this.SetActivePickListIndex(index);
  }

  /** A value that no entry has selects the first entry. */
  SetInternalValue(value: unknown): boolean {
    if (value == null) return false;
    const entries = this.m_avaliableValues;
    if (entries) this.SetActivePickListIndex(entries.findIndex((entry) => looselyEquals(entry.value, value)));
    else this.m_pendingSelection = () => this.SetInternalValue(value);
    return true;
  }

  SetEnableState(enabled: boolean): void {
    this.SetEnabled(enabled);
  }

  override _RefreshStyle(): void {
    const { ForegroundColor, DisabledForegroundColor } = ColorScheme.Current;
    if (this.IsEnabled()) this.UnsetDisablePointerEvents();
    else this.SetDisablePointerEvents();
    this.m_textView?.SetTextColor(this.IsEnabled() ? ForegroundColor : DisabledForegroundColor);
  }
}
