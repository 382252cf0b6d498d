/*
 * Shows a repository path as a horizontal row of text buttons with separators between them. A call
 * of ShowPath discards the old row, chains the new views from left to right and scrolls to the end
 * once the last one is laid out. A press only reports an index; changing the path is up to the
 * callback.
 */
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { HorizontalScrollView } from '../../../pyxclientfx/views/scrolling/HorizontalScrollView';
import type { View } from '../../../pyxclientfx/views/View';
import type { RepositoryStep } from '../../../yarrowui/modelpicker/messages';
import { TextToolButton } from '../../kit/buttons/TextToolButton';

const SEPARATOR_SIZE = 16;
const GAP = 6;

/** A path through a repository as a row of buttons. It keeps the end of the path in sight. */
export class Breadcrumb extends HorizontalScrollView {
  constructor(private readonly m_onPressed: (index: number) => void) {
    super();
  }

  /**
   * The path needs at least one step, as the layout callback below is attached to the last view.
   */
  ShowPath(path: RepositoryStep[]): void {
    this.RemoveAllViews();
    // Three steps give five views, yet the buttons report 0, 1 and 2, because the index comes from
    // the path.
    const views: View[] = path.flatMap(({ Label }, index) => {
      const button = new TextToolButton(() => this.m_onPressed(index), Label, null, true);
      return index === 0 ? [button] : [createSeparator(), button];
    });
    for (const [index, view] of views.entries()) {
      if (index === 0) view.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
      else view.LeftEdgeMidpoint().Align(views[index - 1].RightEdgeMidpoint(), GAP);
      this.AddView(view);
    }
    // The buttons get their widths only once the host has measured their labels.
    const last = views[views.length - 1];
    last.OnLayoutChanged = () => this.ScrollToRight();
    last.RequestLayoutChangedCallback();
  }
}

function createSeparator(): TextView {
  const separator = new TextView();
  separator.Configure({ text: { text: '>', size: SEPARATOR_SIZE, color: ColorScheme.Current.ForegroundColor } });
  separator.GetWidthFromPlatformTarget();
  separator.GetHeightFromPlatformTarget();
  return separator;
}
