import { HorizontalAlignment, LineBreakMode, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { l10n } from '../../core/l10n';
import { LayoutScheme } from '../../kit/LayoutScheme';
import { Theme } from '../../kit/Theme';

/** Adds a hidden text over the rows of a pane's table, which tells the user how to get results. */
export function createNoResultsHint(pane: ContainerView, table: View): TextView {
  const { defaultFontSize, largeMargin, tableRowHeight } = LayoutScheme;
  const hint = new TextView();
  hint.Configure({
    text: {
      text: l10n.TEXT_NoResultsToShowSoProcessJob,
      size: defaultFontSize,
      color: Theme.disabledForegroundColor,
      alignment: HorizontalAlignment.Center,
      verticalAlignment: VerticalAlignment.Middle,
      lineBreakMode: LineBreakMode.WordWrap,
    },
  });
  hint.SetIsMultiline(true);
  hint.SetDisablePointerEvents();
  hint.Hide();
  hint.FitInView(pane, largeMargin, 0, largeMargin, 0);
  hint.AlignTopToTop(table, tableRowHeight);
  return hint;
}
