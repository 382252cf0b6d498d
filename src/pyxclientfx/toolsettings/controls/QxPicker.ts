import { looselyEquals } from '../../core/looselyEquals';
import type { PickListDataType } from '../../core/PickListDataType';
import type { PickListEntry } from '../messages';
import { bindProperty, type PropertyBinding, type PropertyControl, sendValueChange } from '../propertyBinding';
import { PickListControl } from './PickListControl';

/** Edits a property that takes one of a list of values. It reports every selection, also one that the host made. */
export abstract class QxPicker extends PickListControl<PickListEntry> implements PropertyControl {
  /** Makes a selection that arrived before the list did. */
  private m_pendingSelection: (() => void) | null = null;
  private readonly m_binding: PropertyBinding;

  constructor(instanceName: string, propertyName: string) {
    super();
    this.m_binding = bindProperty(this, instanceName, propertyName);
  }

  abstract GetPickListDataType(): PickListDataType;

  override OnOptionSelected(position: number): boolean {
    this.m_selectedValue = this.m_avaliableValues?.[position] ?? null;
    if (this.m_selectedValue) sendValueChange(this.m_binding, this.m_selectedValue.value);
    return true;
  }

  /** Replaces the choices. Nothing is selected afterwards, unless a selection was waiting for the first list. */
  override LoadPickListValues(entries: PickListEntry[]): boolean {
    super.LoadPickListValues(entries);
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
}
