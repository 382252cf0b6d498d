/*
 * Builds the text that stands in for rows when a table is empty. It starts hidden and is returned
 * to the caller, which decides when to show it.
 */
import { LineBreakMode } from '../../../pyxclientfx/core/enums';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { l10n } from '../../core/l10n';
import { createCentredText } from '../../kit/formViews';
import { LayoutScheme } from '../../kit/LayoutScheme';
import { Theme } from '../../kit/Theme';

/** Adds a hidden text over the rows of a pane's table, which tells the user how to get results. */
export function createNoResultsHint(pane: ContainerView, table: View): TextView {
  const { defaultFontSize, largeMargin, tableRowHeight } = LayoutScheme;
  const hint = createCentredText(l10n.TEXT_NoResultsToShowSoProcessJob, defaultFontSize, Theme.disabledForegroundColor);
  hint.SetTextLineBreakMode(LineBreakMode.WordWrap);
  hint.SetIsMultiline(true);
  // The text lies over the table, so without this it could catch presses meant for what is below.
  hint.SetDisablePointerEvents();
  hint.Hide();
  hint.FitInView(pane, largeMargin, 0, largeMargin, 0);
  // Comes after FitInView so that the top follows the table, one row height down, and not the
  // pane's own edge.
  hint.AlignTopToTop(table, tableRowHeight);
  return hint;
}
