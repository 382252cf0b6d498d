/*
 * Ties a check box to one property of the host. The state callback does the sending, so a value
 * set through `SetInternalValue` takes the same way out as a click.
 */
import { type CheckBoxColorScheme, CheckBoxControl, type CheckBoxLayoutScheme } from '../../controls/CheckBoxControl';
import { CheckBoxState } from '../../core/enums';
import { bindProperty, type PropertyControl, sendValueChange } from '../propertyBinding';

/** Edits a boolean property. It reports every state that it takes, also one that the host set. */
export class QxCheckBoxControl extends CheckBoxControl implements PropertyControl {
  constructor(
    instanceName: string,
    propertyName: string,
    colorScheme?: CheckBoxColorScheme | null,
    layoutScheme?: CheckBoxLayoutScheme | null,
  ) {
    super(colorScheme, layoutScheme);
    const binding = bindProperty(this, instanceName, propertyName);
    // A state other than On is sent as false.
    this.OnStateChanged((state) => sendValueChange(binding, state === CheckBoxState.On));
  }

  SetInternalValue(value: unknown): boolean {
    // Null and undefined leave the state alone, whereas 0 switches it off.
    if (value == null) return false;
    this.SetCheckedState(value ? CheckBoxState.On : CheckBoxState.Off);
    return true;
  }

  SetEnableState(enabled: boolean): void {
    this.SetEnabled(enabled);
  }
}
