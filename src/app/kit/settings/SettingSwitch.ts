import { SwitchControl } from '../../../yarrowui/fields/SwitchControl';

/** Keeps the native switch from showing its own words. */
const NO_WORDS = '\t';

/** A switch that reports only the user's changes. */
export class SettingSwitch extends SwitchControl {
  private m_isBeingSet = false;

  constructor(private readonly m_onChanged: (isOn: boolean) => void) {
    super();
    this.SetOnStateText(NO_WORDS);
    this.SetOffStateText(NO_WORDS);
  }

  /** Some native switches report this call as they report a tap. */
  override SetState(isOn: boolean): void {
    this.m_isBeingSet = true;
    super.SetState(isOn);
    this.m_isBeingSet = false;
  }

  override OnChecked(): void {
    if (!this.m_isBeingSet) this.m_onChanged(true);
  }

  override OnUnchecked(): void {
    if (!this.m_isBeingSet) this.m_onChanged(false);
  }
}
