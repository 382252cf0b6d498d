import { UserSwitch } from '../../../yarrowui/fields/UserSwitch';

/** Keeps the native switch from showing its own words. */
const NO_WORDS = '\t';

/** The switch of a settings page. */
export class SettingSwitch extends UserSwitch {
  constructor(onSwitched: (isOn: boolean) => void) {
    super(onSwitched);
    this.SetOnStateText(NO_WORDS);
    this.SetOffStateText(NO_WORDS);
  }
}
