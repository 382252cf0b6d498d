/*
 * Builds the mode drop-down and wires its looks to pointer and open state. Rows are made in two
 * steps: one callback creates an empty row, and another fills in the label for an index. The
 * labels and the number of rows both come from `COLOR_MODES`, so they stay in step with it.
 */
import { DropDownControl } from '../../controls/dropdown/DropDownControl';
import type { PackedColor } from '../../core/colors';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { alignEdges } from '../../views/helpers/edges';
import { styleEditorBox, styleEditorText } from '../editors/editorLooks';
import { COLOR_MODES } from './colorModes';

/**
 * Left free on each side of a row's text, which makes a row 2 * 2 = 4 higher than the text.
 */
const OPTION_INSET = 2;
const TEXT_INDENT = 4;

/** Creates the drop-down of the colour modes, with nothing selected. An option's index is its `ColorModeChoices`. */
export function createModeDropDown(): DropDownControl {
  const { ColorEditorControlHeight, ColorEditorDropdownWidth } = LayoutScheme.Current;
  // Integer keys are listed in ascending order, however the table is written. Index and mode agree
  // as long as the enum's values run from 0 without gaps.
  const labels = Object.values(COLOR_MODES).map(({ label }) => label);
  const dropDown = new DropDownControl();
  styleEditorBox(dropDown);
  dropDown.SetCornerRadius(0);
  highlightBorder(dropDown);

  // Shared by all rows. No row reacts to the pointer leaving it, so the highlight stays until
  // another row is entered and clears it.
  let hovered: TextView | null = null;
  dropDown.OnCreateOptionView = () => {
    const option = new ContainerView();
    const text = new TextView();
    alignEdges(text, option);
    text.SetInset(OPTION_INSET);
    styleEditorText(text);
    text.SetTextPadding(TEXT_INDENT, 0, 0, 0);
    text.OnPointerEnter = () => {
      if (!dropDown.IsOpen()) return true;
      // An opaque background would hide the highlight that the arrow keys give to a row.
      hovered?.SetBackgroundColor(ColorScheme.Transparent);
      text.SetBackgroundColor(ColorScheme.Current.PageButtonHoverBackground);
      hovered = text;
      return true;
    };
    option.AddView(text);
    return option;
  };
  dropDown.OnConfigureOptionView = (option, index) => {
    // Relies on the text being the first child, as the callback above adds it.
    const text = (option as ContainerView).GetViews()[0] as TextView;
    text.SetHeight(ColorEditorControlHeight);
    text.SetText(labels[index]);
  };
  // The default height for touch would cover the first row of the CMYK panel.
  dropDown.SetOptionHeight(ColorEditorControlHeight + 2 * OPTION_INSET);
  dropDown.SetOptionCount(labels.length);
  dropDown.SetVisibleOptionRowsCount(labels.length);
  dropDown.SetWidth(ColorEditorDropdownWidth);
  return dropDown;
}

function highlightBorder(dropDown: DropDownControl): void {
  const { PageButtonHoverBackground, PageButtonActiveBackground, PropertyEditorBorderColor } = ColorScheme.Current;
  const { ColorEditorBorderWidth, PropertyEditorBorderWidth } = LayoutScheme.Current;
  // Without a width the current one is kept, so hovering changes just the colour.
  const setBorder = (color: PackedColor, width = dropDown.GetBorderWidth()) => {
    dropDown.SetBorderWidth(width);
    dropDown.SetBorderColor(color);
    return true;
  };
  dropDown.OnPointerEnter = () => setBorder(PageButtonHoverBackground);
  // While the list is open the border stays as it is, and `OnClosed` resets it.
  dropDown.OnPointerLeave = () => dropDown.IsOpen() || setBorder(PropertyEditorBorderColor);
  dropDown.OnOpened = () => setBorder(PageButtonActiveBackground, 2 * ColorEditorBorderWidth);
  dropDown.OnClosed = () => setBorder(PropertyEditorBorderColor, PropertyEditorBorderWidth);
}
