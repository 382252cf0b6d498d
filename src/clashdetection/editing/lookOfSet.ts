/*
 * Chooses the title, button labels, swatch colour and button colours for one of the two element
 * sets, so that views need not branch on the set themselves.
 */
import { ElementSet } from '../core/ElementSet';
import { l10n } from '../core/l10n';
import { UiTheme } from '../core/UiTheme';
import { JobViewSettings } from '../kit/viewSettings';

/** The texts and colours that distinguish the two sets. The button colours are: normal, active, mouse-over. */
export function lookOfSet(set: ElementSet) {
  if (set === ElementSet.SetA) {
    return {
      title: l10n.TEXT_SetA,
      addLabel: l10n.TEXT_AddToSetA,
      updateLabel: l10n.TEXT_UpdateSetA,
      swatchColor: JobViewSettings.setABigEndian,
      buttonColors: [UiTheme.clashRedNormalColor, UiTheme.clashRedActiveColor, UiTheme.clashRedMouseOverColor],
    };
  }
  // Reached for each value other than SetA: set B is the default, not a checked case.
  return {
    title: l10n.TEXT_SetB,
    addLabel: l10n.TEXT_AddToSetB,
    updateLabel: l10n.TEXT_UpdateSetB,
    swatchColor: JobViewSettings.setBBigEndian,
    buttonColors: [UiTheme.clashBlueNormalColor, UiTheme.clashBlueActiveColor, UiTheme.clashBlueMouseOverColor],
  };
}
