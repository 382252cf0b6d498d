import { BackButtonBase } from '../../../yarrowui/buttons/BackButtonBase';
import { paintState, twoStateColors } from '../../../yarrowui/buttons/stateColors';
import { Theme } from '../../kit/theme/Theme';

/** Leads from one of the About page's texts back to its information. */
export class AboutBackButton extends BackButtonBase {
  constructor(goBack: () => void, backPageName?: string | null, tooltip?: string | null) {
    super(Theme.foregroundColor, backPageName);
    this.OnPressed(goBack);
    this.SetTooltip(tooltip);
    const colors = {
      ...twoStateColors(Theme.foregroundColor, Theme.activeForegroundColor),
      disabled: Theme.disabledForegroundColor,
    };
    this.OnApplyStyle((state) => {
      paintState(colors, state, (color) => this.SetApplyStyleStateColor(color));
      // The framework's own styling follows.
      return true;
    });
  }
}
