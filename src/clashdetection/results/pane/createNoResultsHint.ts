/*
 * Creates the text that stands in for missing rows. It starts empty and hidden: ResultsPaneBase
 * sets the wording that fits the case before each showing.
 */
import { LineBreakMode } from '../../../pyxclientfx/core/enums';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { createCentredText } from '../../kit/formViews';
import { LayoutScheme } from '../../kit/LayoutScheme';
import { Theme } from '../../kit/Theme';

/** Adds a hidden text over the rows of a pane's list. */
export function createNoResultsHint(pane: ContainerView, list: View): TextView {
  const { defaultFontSize, largeMargin, tableRowHeight } = LayoutScheme;
  const hint = createCentredText('', defaultFontSize, Theme.disabledForegroundColor);
  hint.SetTextLineBreakMode(LineBreakMode.WordWrap);
  hint.SetIsMultiline(true);
  // The hint lies over the list, which would otherwise get no pointer input there.
  hint.SetDisablePointerEvents();
  hint.Hide();
  hint.FitInView(pane, largeMargin, 0, largeMargin, 0);
  // Ties the top to the list, one row down, so the hint moves along when the status line opens
  // above.
  hint.AlignTopToTop(list, tableRowHeight);
  return hint;
}
