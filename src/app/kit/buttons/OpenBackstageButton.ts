/*
 * Opens the app's backstage, from this button or through `openBackstage`, which the frontstage
 * back button also calls on its first page.
 */
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { OpenBackstageButton as LibraryButton } from '../../../yarrowui/buttons/OpenBackstageButton';
import { DismissKeyboard } from '../../../yarrowui/helpers/device';
import { backstageButtonStrings } from '../strings';
import { _TessivaneToolButtonSetApplyStyle } from './appButtonStyle';

/** The app's backstage button. It has a tooltip and state colours, and also closes the keyboard. */
export class OpenBackstageButton extends LibraryButton {
  static readonly l10n = backstageButtonStrings.Texts;

  constructor() {
    super();
    this.OnPressed(openBackstage);
    _TessivaneToolButtonSetApplyStyle(this);
    const showTooltip = () => this.SetTooltip(OpenBackstageButton.l10n.BSTAB_LABEL_OpenTheBackstage);
    // The tooltip is set at once and again after the strings have loaded. The binding drops the
    // second update if the button has ended by then.
    showTooltip();
    backstageButtonStrings.Load().Then(this.Lifetime.Bind(showTooltip));
  }
}

export function openBackstage(): void {
  getManager().Backstage().Open();
  DismissKeyboard();
}
