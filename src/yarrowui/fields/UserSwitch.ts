import { SwitchControl } from './SwitchControl';

/** A switch that reports only the user's changes. Hosts may also report, at any later time, what a script has set. */
export class UserSwitch extends SwitchControl {
  private m_isOn = false;

  constructor(private readonly m_onSwitched: (isOn: boolean) => void) {
    super();
  }

  override SetState(isOn: boolean): void {
    this.m_isOn = isOn;
    super.SetState(isOn);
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
    this.m_onSwitched(isOn);
  }
}
