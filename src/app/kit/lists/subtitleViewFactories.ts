import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { publish } from '../../../pyxclientfx/core/publishing/namespaces';
import { YarrowUi } from '../../../yarrowui/YarrowUi';
import { ListItemSubtitleView } from './ListItemSubtitleView';

/** Creates a row with a title and a detail line. A colour that is left out keeps its default. */
function TessivaneListItemSubtitleView(
  textColor?: PackedColor | null,
  backgroundColor?: PackedColor | null,
): ListItemSubtitleView {
  const row = new ListItemSubtitleView();
  if (textColor != null) for (const line of [row.label, row.detailLabel]) line.SetTextColor(textColor);
  if (backgroundColor != null) row.SetBackgroundColor(backgroundColor);
  return row;
}

function SetAccessoryIcon(row: ListItemSubtitleView, iconName?: string | null): void {
  row.SetAccessoryIcon(iconName);
}

/** The library's namespace offers these two, but the row that they work on belongs to the app's kit. */
export function installSubtitleViewFactories(): void {
  publish(YarrowUi, {
    TessivaneListItemSubtitleView: Object.assign(TessivaneListItemSubtitleView, { SetAccessoryIcon }),
  });
}
