import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { ColorScheme } from '../core/ColorScheme';
import { LayoutScheme } from '../core/LayoutScheme';
import { DeviceIsPhone } from '../helpers/device';
import { type MultiPageLook, MultiPageViewBase, type PageEntry } from './MultiPageViewBase';
import { SelectableButton } from './SelectableButton';
import type { SelectionStyle } from './SelectableButtonBase';

const PHONE_COLUMN_WIDTH = 180;
const COLUMN_WIDTH = 270;
/** The widest title that fits into a column of the usual width. */
const ROOM_FOR_TITLE = 170;

/** The library's multi-page view. */
export class MultiPageView extends MultiPageViewBase {
  constructor(pagesList: PageEntry[], style?: number) {
    super(look(), pagesList, style);
  }

  /** The width of the left column. Except on phones it grows with the longest title. */
  static GetLeftSelectorWidth(selectorPanel: ContainerView): number {
    if (DeviceIsPhone()) return PHONE_COLUMN_WIDTH;
    const titleWidths = selectorPanel.GetViews().map((selector) => {
      const label = selector instanceof SelectableButton ? selector.GetLabelView() : null;
      return label?.MeasureText(label.GetText(), label.GetTextSize()) ?? 0;
    });
    return COLUMN_WIDTH + Math.round(Math.max(ROOM_FOR_TITLE, ...titleWidths)) - ROOM_FOR_TITLE;
  }
}

function look(): MultiPageLook {
  const colors = ColorScheme.current;
  const sizes = LayoutScheme.current;
  return {
    highlightBackgroundColor: colors.HighlightBackgroundColor,
    highlightForegroundColor: colors.HighlightForegroundColor,
    contentBackgroundColor: colors.ContentBackgroundColor,
    contentForegroundColor: colors.ContentForegroundColor,
    inactiveContentBackgroundColor: colors.InactiveContentBackgroundColor,
    topPanelHeight: sizes.ToolbarSize,
    selectorHeight: sizes.ToolbarSize,
    selectorTextSize: DeviceIsPhone() ? LayoutScheme.TextSize.HeaderSmall : sizes.DefaultFontSize,
    createSelector,
    leftPanelWidth: MultiPageView.GetLeftSelectorWidth,
  };
}

function createSelector(style: SelectionStyle, select: () => void): SelectableButton {
  const selector = new SelectableButton(style);
  selector.RegisterPlatformTargetPressGestureListener();
  selector.OnPressGesture = select;
  // Enter and Space bring no gesture. Selecting twice for one tap changes nothing.
  selector.OnPressed(select);
  return selector;
}
