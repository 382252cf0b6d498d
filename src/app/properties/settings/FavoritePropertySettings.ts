/*
 * Edits the favourites of one class in a working copy that covers all classes. Each change builds
 * a new list of labels, stores it through `_SetLabels` and refreshes the list view, which asks
 * `_GetRowContent` for its rows. The buttons for moving and deleting follow the selection of the
 * list and are hidden while nothing is selected.
 */
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { IconButton } from '../../kit/buttons/IconButton';
import { copyLabelsByClass, labelsOf, withLabels } from '../labelsByClass';
import type { LabelsByClass } from '../messages';
import { PropertiesUi } from '../strings';
import { type LabelledProperty, type RowContent, SettingsPage, TOOLBAR_INSET } from './SettingsPage';
import { openPropertyPicker } from './settingsDialogs';

const { l10n } = PropertiesUi;

/** The page on which the user adds, orders and deletes the favourite properties of a class. */
export class FavoritePropertySettings extends SettingsPage {
  /** The working copy of the favourites of all classes. */
  favoriteProperties: LabelsByClass;
  /** They act on the selected row. */
  private readonly m_rowButtons = [
    new IconButton(() => this._Move(-1), 'reorder_up.png', l10n.TOOLTIP_RearrangeUp),
    new IconButton(() => this._Move(1), 'reorder_down.png', l10n.TOOLTIP_RearrangeDown),
    new IconButton(() => this._Delete(), 'trash.png', l10n.Text_Delete),
  ];

  constructor(
    readonly properties: readonly LabelledProperty[],
    readonly primaryClassKey: string,
    favorites?: LabelsByClass | null,
  ) {
    super();
    this.favoriteProperties = copyLabelsByClass(favorites);
    const add = new IconButton(() => this._Add(), 'add.png', l10n.TEXT_Add);
    this.toolbar.FillH([add, ...this.m_rowButtons], TOOLBAR_INSET, 0, null, 0);
    const list = this.listView;
    list.IsArrowKeySelectionNavigationEnabled = true;
    list.SetFocusable(true);
    // All three events matter: a reset that went unnoticed would leave buttons that act on no row.
    list.OnItemSelected = list.OnItemDeselected = list.OnSelectionReset = () => this._UpdateButtons();
    list.SetItemCount(this._Labels().length);
    this._UpdateButtons();
  }

  protected override _GetRowContent(position: number): RowContent | undefined {
    const label = this._Labels()[position];
    // The list may ask for a position past the end, for instance when it has just become shorter.
    if (label === undefined) return undefined;
    return { label, tooltip: label, isHighlighted: this.listView.IsItemSelected(position) };
  }

  private _Labels(): readonly string[] {
    return labelsOf(this.favoriteProperties, this.primaryClassKey);
  }

  /**
   * The labels are replaced first, because the list reads them again when its count is set, even
   * to the same number.
   */
  private _SetLabels(labels: readonly string[]): void {
    this.favoriteProperties = withLabels(this.favoriteProperties, this.primaryClassKey, labels);
    this.listView.SetItemCount(this._Labels().length);
  }

  private _UpdateButtons(): void {
    for (const button of this.m_rowButtons) setShown(button, this.listView.GetSelectedItemCount() > 0);
  }

  private _Add(): void {
    // Offers only what is not a favourite yet, so no label gets into the list twice.
    const others = this.properties.filter(({ DisplayLabel }) => !this._Labels().includes(DisplayLabel));
    // Reads the labels when the user picks one, and puts the new one at the end.
    const append = ({ DisplayLabel }: LabelledProperty) => this._SetLabels([...this._Labels(), DisplayLabel]);
    this.Lifetime.Own(openPropertyPicker(others, append));
  }

  private _Move(step: number): void {
    const labels = [...this._Labels()];
    const from = this.listView.GetLastSelectedItem().index;
    const to = from + step;
    // `in` tests whether the index exists. Moving the first row up gives -1 and moving the last of
    // three down gives 3, and both leave the order as it is.
    if (from in labels && to in labels) {
      [labels[from], labels[to]] = [labels[to], labels[from]];
      // The selection goes along with the moved label, so that pressing the button again moves the
      // same one further.
      this.listView.SelectItem(to, 0, true);
      this.listView.ScrollItemIntoView(to);
    }
    this._SetLabels(labels);
  }

  private _Delete(): void {
    const { index } = this.listView.GetLastSelectedItem();
    // The index has to be read before this. Without the reset, the row that moves up into the gap
    // would be selected.
    this.listView.ResetSelection();
    this._SetLabels(this._Labels().filter((_, position) => position !== index));
  }
}
