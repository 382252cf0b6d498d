import { Button } from '../../src/pyxclientfx/controls/buttons/Button';
import { DialogButton } from '../../src/pyxclientfx/controls/buttons/DialogButton';
import { ButtonState } from '../../src/pyxclientfx/core/enums';
import { ResourcePath } from '../../src/pyxclientfx/images/paths/ResourcePath';
import type { TextInputView } from '../../src/pyxclientfx/text/TextInputView';
import { TextView } from '../../src/pyxclientfx/text/TextView';
import { ColorScheme } from '../../src/pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../src/pyxclientfx/theming/LayoutScheme';
import { PlatformColors } from '../../src/pyxclientfx/theming/PlatformColors';
import {
  PlatformTextColors,
  PlatformTextSizes,
  PlatformTextStyles,
  type TextStyleName,
} from '../../src/pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import type { View } from '../../src/pyxclientfx/views/View';

/** Between the edge of a card and its content, and between its rows. */
export const MARGIN = 16;
export const GAP = 8;
const LINE_HEIGHT = 1.5;
const ICON_SIZE = 20;
/** Of entries, and of whatever else has a row of a widget to itself. */
export const ROW_HEIGHT = 40;
const FIELD_PADDING = 10;

/** A text on one line, in one of the platform's styles. */
export function text(content: string, style: TextStyleName = 'Body1'): TextView {
  const view = new TextView();
  const look = PlatformTextStyles.Current[style];
  view.SetStyle(look);
  view.SetTextColor(PlatformTextColors.Dark[style]);
  view.SetText(content);
  view.SetHeight(Math.round(look.TextSize * LINE_HEIGHT));
  return view;
}

/** Gives an entry the looks of the property editors. */
export function field<Field extends TextInputView>(view: Field, placeholder: string): Field {
  const { PropertyEditorBackgroundColor, PropertyEditorBorderColor } = ColorScheme.Current;
  view.SetPlaceholderText(placeholder);
  view.SetHeight(ROW_HEIGHT);
  view.SetTextSize(PlatformTextSizes.Current.Body);
  view.SetTextPadding(FIELD_PADDING, FIELD_PADDING / 2, FIELD_PADDING, FIELD_PADDING / 2);
  view.SetBackgroundColor(PropertyEditorBackgroundColor);
  view.SetBorderWidth(LayoutScheme.Current.PropertyEditorBorderWidth);
  view.SetBorderColor(PropertyEditorBorderColor);
  view.SetCornerRadius(LayoutScheme.Current.WidgetCornerRadius);
  return view;
}

/** The button for what a screen is there for. */
export function mainButton(label: string, run: () => void): Button {
  const button = new DialogButton();
  button.SetButtonLabel(label);
  button.SetHeight(LayoutScheme.Current.ButtonHeight);
  button.OnPressed(run);
  return button;
}

/** One of several ways to go: an icon and a label on a quiet background. */
export function linkButton(icon: string, label: string, run: () => void): Button {
  const { ListViewItem, ListViewItem_MouseOver, ListViewItem_Active, ForegroundColor } = ColorScheme.Current;
  const button = new Button();
  button.SetIcon(new ResourcePath(`sample/${icon}_24.png`), ForegroundColor, ICON_SIZE);
  button.SetLabel(label);
  button.SetHeight(ROW_HEIGHT);
  button.SetCornerRadius(LayoutScheme.Current.WidgetCornerRadius);
  button.OnPressed(run);
  button.OnApplyStyle((state) => {
    if (state === ButtonState.Pressed) button.SetBackgroundColor(ListViewItem_Active);
    else button.SetBackgroundColor(state === ButtonState.MouseOver ? ListViewItem_MouseOver : ListViewItem);
    return false;
  });
  return button;
}

/** A name with what belongs to it at the other end of the line. */
export function row(name: string, control: View, height = ROW_HEIGHT): ContainerView {
  const line = new ContainerView();
  line.SetHeight(height);
  line.FillH([text(name)], 0, null, null, null);
  line.FillH([control], null, null, 0, null);
  return line;
}

/** Stacks views from top to bottom. The one in the middle gets the room that the others leave. */
export function fill(
  container: ContainerView,
  above: View[],
  middle: View,
  below: View[] = [],
  top = MARGIN,
  side = MARGIN,
): void {
  const withGaps = (views: View[]) => views.flatMap((view) => [view, GAP]);
  container.FillV(withGaps(above), MARGIN, top, MARGIN, null);
  middle.AlignLeftToLeft(container, side);
  middle.AlignRightToRight(container, side);
  container.AddView(middle);
  container.FillV(withGaps(below), MARGIN, null, MARGIN, MARGIN);
  const [previous, next] = [above.at(-1), below[0]];
  if (previous) middle.AlignTopToBottom(previous, GAP);
  else middle.AlignTopToTop(container, top);
  if (next) middle.AlignBottomToTop(next, MARGIN);
  else middle.AlignBottomToBottom(container, GAP);
}

/** Gives a view its place within a container. */
export function place(view: View, container: View, left: number, top: number, width: number, height: number): void {
  view.AlignLeftToLeft(container, left);
  view.AlignTopToTop(container, top);
  view.SetDimensions(width, height);
}

/** A white sheet on which content stands. */
export function card(): ContainerView {
  const view = new ContainerView();
  view.SetBackgroundColor(PlatformColors.Background._1);
  view.SetBorderWidth(1);
  view.SetBorderColor(PlatformColors.Background._3);
  view.SetCornerRadius(LayoutScheme.Current.CornerRadius);
  return view;
}
