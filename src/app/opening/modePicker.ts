import { ColorScheme } from '../../yarrowui/core/ColorScheme';
import { PyxClientFxUiHorizontalPicker } from '../../yarrowui/pickers/PyxClientFxUiHorizontalPicker';

const HEIGHT = 32;

/** Creates the switch between a page's two lists. It starts at the first. */
export function createModePicker(
  width: number,
  titles: [string, string],
  onPicked: (index: number) => void,
): PyxClientFxUiHorizontalPicker {
  const picker = new PyxClientFxUiHorizontalPicker();
  picker.SetDimensions(width, HEIGHT);
  picker.ConfigureFromTheme(ColorScheme.Light);
  picker.SetTitles(...titles);
  picker.OnChoicePicked = onPicked;
  return picker;
}
