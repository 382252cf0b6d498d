/*
 * Supplies the lists that open under a breadcrumb bar, for its path search as well as its visited
 * nodes. The entries stay with the caller: the drop-down knows only their count and asks for each
 * text by index. `openOptions` therefore has to run again whenever the entries change.
 */
import { DropDownControl } from '../../controls/dropdown/DropDownControl';
import { type HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { TextView } from '../../text/TextView';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformTextSizes } from '../../theming/platformStyles';
import type { ContainerView } from '../../views/ContainerView';

export const OPAQUE_BLACK = 0x000000ff;
const MOST_VISIBLE_ROWS = 10;

/** Adds a drop-down of which only the list is ever seen. The list opens below the bar, as wide as the bar. */
export function addHiddenDropdown(
  bar: ContainerView,
  alignment: HorizontalAlignment,
  textOf: (index: number) => string | undefined,
  onPicked: (index: number) => void,
): DropDownControl {
  const dropdown = new DropDownControl();
  dropdown.SetOptionHeight(LayoutScheme.Current.PropertyGridValueHeight);
  dropdown.OnCreateOptionView = () => createOption(alignment);
  // The lookup may find no entry for an index, in which case the text is set to undefined.
  dropdown.OnConfigureOptionView = (view, index) => (view as TextView).SetText(textOf(index));
  dropdown.OnOptionSelected = onPicked;
  dropdown.AlignLeftToLeft(bar);
  dropdown.AlignRightToRight(bar);
  dropdown.AlignBottomToBottom(bar);
  dropdown.Hide();
  bar.AddView(dropdown);
  return dropdown;
}

export function openOptions(dropdown: DropDownControl, count: number): void {
  dropdown.SetOptionCount(count);
  // The list grows with its entries up to the limit: 4 entries show 4 rows, while 25 show 10.
  dropdown.SetVisibleOptionRowsCount(Math.min(count, MOST_VISIBLE_ROWS));
  // The texts can differ even when the count is the same, so the options are reloaded on each
  // opening.
  dropdown.ReloadOptions(true);
  // An empty list would be invisible, and yet swallow the next press.
  if (count > 0) dropdown.OpenOptions();
  else dropdown.CloseOptions();
}

function createOption(alignment: HorizontalAlignment): TextView {
  const { SmallMargin } = LayoutScheme.Current;
  const option = new TextView();
  option.SetTextColor(OPAQUE_BLACK);
  option.SetTextSize(PlatformTextSizes.Current.Body);
  option.SetTextAlignment(alignment);
  option.SetTextVerticalAlignment(VerticalAlignment.Middle);
  option.SetTextPadding(SmallMargin, 0, SmallMargin, 0);
  return option;
}
