import { type CheckBoxColorScheme, CheckBoxControl, type CheckBoxLayoutScheme } from '../../controls/CheckBoxControl';
import { sendWithoutReply } from '../../core/bridge/send';
import { CheckBoxState } from '../../core/enums';

/** A check box that sends each change to the host as the new value of one view flag. */
export class StyleCheckBoxControl extends CheckBoxControl {
  private m_propertyName: string;
  private m_syncingValue = false;

  constructor(
    propertyName: string,
    colorScheme?: CheckBoxColorScheme | null,
    layoutScheme?: CheckBoxLayoutScheme | null,
  ) {
    super(colorScheme, layoutScheme);
    this.m_propertyName = propertyName;
    this.OnStateChanged((state, oldState) => {
      if (this.m_syncingValue || state === oldState) return;
      const setting = { propertyName: this.m_propertyName, propertyValue: state === CheckBoxState.On };
      sendWithoutReply('PyxClientFx.Message.ApplyViewSetting', setting);
    });
  }

  /** Shows a value without sending it. */
  SetInternalValue(isOn?: boolean): void {
    this.m_syncingValue = true;
    this.SetCheckedState(isOn ? CheckBoxState.On : CheckBoxState.Off);
    this.m_syncingValue = false;
  }

  SetEnableState(isEnabled: boolean): void {
    this.SetEnabled(isEnabled);
  }
}
