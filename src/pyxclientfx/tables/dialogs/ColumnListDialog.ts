/*
 * Builds a popup with a check box row for each column of a table, above a bar with OK and Cancel.
 * A press on a box only records the wanted state under the column's filter member, so the table
 * stays untouched while the user chooses. OK goes through the recorded choices, toggles the
 * columns that differ from them, closes the dialog and then has the table update once. Cancel
 * closes it and drops the choices.
 */
import type { Button } from '../../controls/buttons/Button';
import { fetchTextFor } from '../../core/facade/fetchTextFor';
import { DialogContainerView } from '../../popups/DialogContainerView';
import { CONTROL_STRINGS } from '../../properties/strings';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';
import { tableStrings } from '../strings';
import type { TableViewBase } from '../TableViewBase';
import { addCheckBoxRow, isChecked, setChecked } from './checkBoxes';
import { createDialogButton } from './createDialogButton';

const BAR_HEIGHT = 40;
const BAR_INSET = 5;
const BUTTON_GAP = 10;
/** At both ends of a text that needs a wider button. */
const LABEL_INSET = 6;
/** In button widths and button heights. */
const MINIMUM_SIZE = { width: 3.5, height: 3 };

/** Lists a table's columns with a check box each, and shows or hides them on OK. */
export class ColumnListDialog extends DialogContainerView {
  /** The user's choices by column key. The dialog isn't modal, so the columns can change while it is open. */
  private readonly m_choices = new Map<string, boolean>();

  constructor(private readonly m_table: TableViewBase) {
    super(tableStrings.Texts.LABEL_ShownColumns);
    const sizes = LayoutScheme.Current;
    this.SetDimensions(sizes.TablePopupListViewWidth, sizes.TablePopupListViewHeight);
    // Leaves room for both buttons beside each other: with buttons of 100 by 30, the dialog can't
    // get narrower than 350 or lower than 90.
    this.SetMinimumWidth(MINIMUM_SIZE.width * sizes.TablePopupListViewButtonWidth);
    this.SetMinimumHeight(MINIMUM_SIZE.height * sizes.TablePopupListViewButtonHeight);
    const content = new ContainerView();
    const list = this._CreateList();
    const bar = this._CreateButtonBar();
    // The null leaves the bottom edge of the list open. It is tied to the bar below, so the list
    // takes the height that the bar leaves.
    content.FillV([list], 0, 0, 0, null);
    content.AddView(bar);
    list.AlignBottomToTop(bar);
    this.SetContentView(content);
  }

  private _CreateList(): VerticalScrollView {
    const list = new VerticalScrollView();
    for (const [row, column] of (this.m_table.m_allColumns ?? []).entries()) {
      const box = this.m_table.CreateCheckBox();
      box.SetLabel(column.ColumnDescription.title);
      setChecked(box, column.m_visible);
      // A later press on the same box overwrites the entry, so two presses leave a choice equal to
      // the first state, which _Apply then skips.
      box.OnPressed(() => this.m_choices.set(column.FilterMember, isChecked(box)));
      addCheckBoxRow(list, box, row);
    }
    return list;
  }

  private _CreateButtonBar(): ContainerView {
    const bar = new ContainerView();
    bar.SetHeight(BAR_HEIGHT);
    bar.AlignLeftToLeft(this);
    bar.RightBottomCorner().Align(this.RightBottomCorner(), BAR_INSET, false, BAR_INSET);
    const ok = createButton('COMMON_OK', () => this._Apply());
    const cancel = createButton('COMMON_Cancel', () => this.Dismiss());
    bar.FillH([ok, BUTTON_GAP, cancel], BUTTON_GAP, null, null, null);
    return bar;
  }

  private _Apply(): void {
    const table = this.m_table;
    for (const [key, isShown] of this.m_choices) {
      // Toggling flips the state, so it must run only on a real difference: a choice of true for a
      // column that is already visible compares true with false and is skipped. A column that is
      // gone gives undefined, which equals neither, so it is skipped too.
      if (table.GetColumnByKey(key)?.m_visible === !isShown) table.ToggleColumnVisibility(table.FindColumnByKey(key));
    }
    this.Dismiss();
    table.ShowHideColumn();
  }
}

function createButton(labelKey: string, onPressed: () => void): Button {
  const sizes = LayoutScheme.Current;
  const button = createDialogButton(
    sizes.TablePopupListViewButtonWidth,
    sizes.TablePopupListViewButtonHeight,
    onPressed,
  );
  fetchTextFor(button, CONTROL_STRINGS, labelKey, (text = '') => {
    button.SetLabel(text);
    // Rounded up, so that a fraction can't cut the text. With a button width of 80, a text of 90.2
    // counts as 91 and widens the button to 103, while a text of 78 leaves it at 80.
    const textWidth = Math.ceil(button.GetLabelView()!.Measure(0, 0).width);
    if (textWidth > sizes.TablePopupListViewButtonWidth) button.SetWidth(textWidth + 2 * LABEL_INSET);
  });
  return button;
}
