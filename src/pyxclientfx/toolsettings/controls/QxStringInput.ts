import { TextInputView } from '../../text/TextInputView';
import { bindProperty, type PropertyControl, sendValueChange } from '../propertyBinding';

/** Edits a text property. It reports the whole text after every change, also one that the host made. */
export class QxStringInput extends TextInputView implements PropertyControl {
  constructor(instanceName: string, propertyName: string) {
    super();
    const binding = bindProperty(this, instanceName, propertyName);
    this.OnChange = () => {
      sendValueChange(binding, this.GetText());
      return false;
    };
  }

  SetInternalValue(value: unknown): boolean {
    if (value == null) return false;
    this.SetText(String(value));
    return true;
  }

  SetEnableState(enabled: boolean): void {
    this.SetEnabled(enabled);
  }
}
