import { SwitchControl } from '../../pyxclientfx/controls/native/SwitchControl';
import type { FormBuilderApi } from '../FormBuilderApi';
import { inputControlClass } from './controlClasses';

const READ_ONLY_COLOR = 0xc7ccd1ff;

/** A yes/no value, shown as a switch. */
export class Checkbox extends inputControlClass(SwitchControl, 'Checkbox') {
  /** Whether the value is sent as true or false instead of 1 or 0. */
  isBoolean = false;
  /** The state that was last set or reported. Hosts may report a state that a script has set, at any later time. */
  private m_isOn = false;

  constructor(builder: FormBuilderApi) {
    super();
    this.m_builder = builder;
  }

  /** Switches the box without sending a change. */
  override SetState(isOn: boolean): void {
    this.m_isOn = isOn;
    super.SetState(isOn);
  }

  override Clear(): void {
    this.SetState(false);
  }

  override SetReadOnly(readOnly?: unknown): void {
    if (readOnly !== true) return;
    this.SetDisablePointerEvents();
    this.SetOffStateBackgroundColor(READ_ONLY_COLOR);
    this.SetThumbColor(READ_ONLY_COLOR);
  }

  /** Sends the given value, or without one the state of the switch. */
  override SubmitChanges(value: unknown = this.isBoolean ? this.m_isOn : Number(this.m_isOn)): void {
    this._SendValue(value);
  }

  override OnChecked(): void {
    this._OnSwitched(true);
  }

  override OnUnchecked(): void {
    this._OnSwitched(false);
  }

  OnChange(): void {
    this._RunScripts(this.ChangeEvents);
  }

  private _OnSwitched(isOn: boolean): void {
    if (isOn === this.m_isOn) return;
    this.m_isOn = isOn;
    if (this.m_changesFrozen) return;
    this.SubmitChanges();
    this.OnChange();
  }
}
