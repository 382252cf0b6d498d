/*
 * Builds the bar above the jobs list, with its title and the buttons for searching and sorting. It
 * keeps no state: a press goes straight to the callback passed in, and the caller places the
 * returned bar in its own view.
 */
import { createWidgetTitle } from '../../app/kit/bars/widgetFrame';
import { l10n } from '../core/l10n';
import { UiTheme } from '../core/UiTheme';
import { ClashDetectionIconToolButton } from '../kit/ClashDetectionIconToolButton';
import { ClashDetectionToolbar } from '../kit/ClashDetectionToolbar';
import { Icons } from '../kit/Icons';

export function createJobsTitleBar(onSearch: () => void, onOrder: () => void): ClashDetectionToolbar {
  const buttons = [
    new ClashDetectionIconToolButton(onSearch, Icons.Search, l10n.TEXT_Search, true),
    new ClashDetectionIconToolButton(onOrder, Icons.OrderBy, l10n.TOOLTIP_SortClashJobs, true),
  ];
  const bar = new ClashDetectionToolbar(null, [createWidgetTitle('TEXT_ClashJobs')], buttons);
  bar.SetBackgroundColor(UiTheme.toolbarBackgroundColor);
  return bar;
}
