/*
 * Creates a drop-down whose option views and labels can turn up in either order. A label that
 * arrives is stored by option and written to the views now showing that option, and a view
 * configured later reads the stored label. Two records shared by the callbacks make this work: the
 * labels by option, and the current position of each view.
 */
import { DropDownControl } from '../../controls/dropdown/DropDownControl';
import { VerticalAlignment } from '../../core/enums';
import { fetchTextFor } from '../../core/facade/fetchTextFor';
import { PropertyEditor } from '../../properties/editors/PropertyEditor';
import { CONTROL_STRINGS } from '../../properties/strings';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';

const MAXIMUM_VISIBLE_OPTIONS = 5;

/** Creates a drop-down of operators, given by name. Their labels appear as they arrive. */
export function createFieldDropDown(
  names: readonly string[],
  onSelected?: (position: number) => void,
): DropDownControl {
  const sizes = LayoutScheme.Current;
  const labels: (string | undefined)[] = [];
  const positions = new Map<TextView, number>();
  const dropDown = new DropDownControl();
  dropDown.SetDimensions(sizes.Filter.FieldControlWidth, sizes.PropertyGridValueHeight);
  dropDown.SetBorderWidth(sizes.Filter.ControlBorderWidth);
  dropDown.SetBorderColor(ColorScheme.Current.DropDownBorderColor);
  dropDown.SetCornerRadius(sizes.PropertyEditorCornerRadius);
  dropDown.OnCreateOptionView = createOptionView;
  dropDown.OnConfigureOptionView = (view, position) => {
    if (!(view instanceof TextView)) return;
    // Registered once per view, on its first configuration. Without it, the map would keep ended
    // views and a late label would be written to them.
    if (!positions.has(view)) view.Lifetime.Add(() => positions.delete(view));
    // A view can be configured again for another option, and overwriting its position keeps a late
    // label from reaching the wrong row.
    positions.set(view, position);
    view.SetText(labels[position]);
  };
  if (onSelected) dropDown.OnOptionSelected = onSelected;
  dropDown.SetOptionHeight(sizes.PropertyGridValueHeight);
  dropDown.SetOptionCount(names.length);
  // Two names show two rows, while eight show five.
  dropDown.SetVisibleOptionRowsCount(Math.min(names.length, MAXIMUM_VISIBLE_OPTIONS));
  for (const [index, name] of names.entries()) {
    fetchTextFor(dropDown, CONTROL_STRINGS, `LABEL_${name}`, (text) => {
      labels[index] = text;
      // Runs through all the entries, because more than one view can show the same option.
      for (const [view, position] of positions) if (position === index) view.SetText(text);
    });
  }
  return dropDown;
}

function createOptionView(): TextView {
  const view = new TextView();
  view.SetTextColor(ColorScheme.Current.PropertyEditorForegroundColor);
  view.SetTextSize(LayoutScheme.Current.PropertyEditorTextSize);
  view.SetTextVerticalAlignment(VerticalAlignment.Middle);
  PropertyEditor.SetPropertyEditorTextPadding(view);
  return view;
}
