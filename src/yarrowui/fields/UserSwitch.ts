import { SwitchControl } from './SwitchControl';

/** A switch that reports only the user's changes. Hosts may also report, at any later time, what a script has set. */
export class UserSwitch extends SwitchControl {
  private m_isOn = false;
  private m_isUsed = false;

  constructor(private readonly m_onSwitched: (isOn: boolean) => void) {
    super();
  }

  override SetState(isOn: boolean): void {
    this.m_isOn = isOn;
    super.SetState(isOn);
  }

  /** Shows a stored value, unless the user has switched before it arrived. Returns whether it is shown. */
  ShowStored(isOn: boolean): boolean {
    if (!this.m_isUsed) this.SetState(isOn);
    return !this.m_isUsed;
  }

  override OnChecked(): void {
    this._OnReported(true);
  }

  override OnUnchecked(): void {
    this._OnReported(false);
  }

  private _OnReported(isOn: boolean): void {
    if (isOn === this.m_isOn) return;
    this.m_isOn = isOn;
    this.m_isUsed = true;
    this.m_onSwitched(isOn);
  }
}
