// The small views that the clash screens have in common.

import { HorizontalAlignment, LineBreakMode, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { ListView } from '../../pyxclientfx/lists/ListView';
import { TextInputView } from '../../pyxclientfx/text/TextInputView';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { alignEdges } from '../../pyxclientfx/views/helpers/edges';
import { setAccessibleName } from '../../pyxclientfx/views/helpers/setAccessibleName';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../pyxclientfx/views/View';
import { l10n } from '../core/l10n';
import { UiTheme } from '../core/UiTheme';
import { DISTANCE_INSET, DistanceInput } from './DistanceInput';

export const LINE_HEIGHT = 28;
const TEXT_INSET = 4;

/**
 * Reads the current scheme at each call, so a border that was fetched earlier does not follow a
 * change of scheme.
 */
export function widgetBorder() {
  return { width: LayoutScheme.Current.WidgetBorderSize, color: ColorScheme.Current.WidgetBorder };
}

/** Adds a label that is as wide as its text. */
export function addLabel(parent: ContainerView, text: string, height = LINE_HEIGHT): TextView {
  const label = new TextView();
  const style = { size: UiTheme.labelTextSize, color: UiTheme.foregroundColor };
  label.Configure({ height, text: { text, ...style, verticalAlignment: VerticalAlignment.Middle } });
  label.GetWidthFromPlatformTarget();
  parent.AddView(label);
  return label;
}

/**
 * Styles the input and adds it to the parent, but sets neither its position nor its width; these
 * are left to the caller or to the input itself. The default is evaluated per call, so each call
 * without `input` gets a new view.
 */
export function addInput(
  parent: ContainerView,
  name: string,
  alignment: HorizontalAlignment,
  input = new TextInputView(),
): TextInputView {
  const style = { size: UiTheme.inputTextSize, color: UiTheme.inputForegroundColor };
  input.Configure({
    height: LINE_HEIGHT,
    background: UiTheme.inputBackgroundColor,
    text: { ...style, alignment, verticalAlignment: VerticalAlignment.Middle, padding: [TEXT_INSET, 0, TEXT_INSET, 0] },
  });
  setAccessibleName(input, name);
  parent.AddView(input);
  return input;
}

/** Adds an input for a distance, with a label for its unit, in the row of `label` and below `viewAbove`. */
export function addDistanceInput(
  parent: ContainerView,
  name: string,
  label: View,
  viewAbove: View,
): [input: TextInputView, unitLabel: TextView] {
  // `DistanceInput` has already aligned its left and right edges to `viewAbove` in its
  // constructor, so only the vertical position remains to be set here.
  const input = addInput(parent, name, HorizontalAlignment.Right, new DistanceInput(viewAbove));
  // Replaces the wider padding from `addInput`, so it has to come after it. `DistanceInput` adds
  // twice this inset to the measured text when it decides whether to widen: digits 50 wide need
  // 54. With another padding here that sum would be wrong.
  input.SetTextPadding(DISTANCE_INSET, 0, DISTANCE_INSET, 0);
  input.SetPlaceholderText('0');
  input.AlignTopToTop(label);

  // Starts empty, as the unit is not known here; the caller sets it through the returned label.
  // Being aligned to the input's right edge, the label moves along when a long text widens the
  // input.
  const unitLabel = addLabel(parent, '');
  unitLabel.AlignLeftToRight(input, LayoutScheme.Current.VerySmallMargin);
  unitLabel.AlignTopToTop(label);
  return [input, unitLabel];
}

export function createCentredText(text: string, size: number, color = UiTheme.foregroundColor): TextView {
  const view = new TextView();
  const centred = { alignment: HorizontalAlignment.Center, verticalAlignment: VerticalAlignment.Middle };
  view.Configure({ text: { text, size, color, ...centred } });
  return view;
}

/** Adds a list of rules or templates, and the hidden text that takes its place while it has no rows. */
export function addList<Item>(parent: ContainerView): [list: ListView & { rules: Item[] }, emptyView: TextView] {
  const background = ColorScheme.Current.ForegroundColorInverted;
  // `rules` is a property put on the list view itself, so that the rows' data travels with the
  // list. Nothing here watches it: whoever fills or replaces it also has to call `showEmptyView`.
  const list = Object.assign(new ListView(), { rules: [] as Item[] });
  list.SetBackgroundColor(background);
  list.SetRowHeight(UiTheme.listItemRowHeight);
  parent.AddView(list);

  const emptyView = addEmptyView(parent, list);
  emptyView.SetBackgroundColor(background);
  return [list, emptyView];
}

/** Adds the hidden text that takes a list's place while it has no rows, for `showEmptyView`. */
export function addEmptyView(parent: ContainerView, list: View): TextView {
  const emptyView = createCentredText(l10n.TEXT_NoItemsFound, UiTheme.labelTextSize);
  emptyView.Configure({ text: { lineBreakMode: LineBreakMode.TruncateTail } });
  // The text takes all its edges from the list, so the caller places only the list, and the text
  // follows.
  alignEdges(emptyView, list);
  emptyView.Hide();
  parent.AddView(emptyView);
  return emptyView;
}

/**
 * Shows exactly one of the two views. Call it whenever the list may have become empty or got its
 * first row, since `addEmptyView` hides the text only at the start.
 */
export function showEmptyView(list: View, emptyView: View, isEmpty: boolean): void {
  setShown(list, !isEmpty);
  setShown(emptyView, isEmpty);
  // Views that were added to the parent later could otherwise cover the text.
  if (isEmpty) emptyView.BringToFront();
}
