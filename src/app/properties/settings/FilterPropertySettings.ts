/*
 * Edits the hidden properties of one class in a working copy that covers all classes. The search
 * text narrows `m_rows`, and positions in the list refer to those rows, not to all properties.
 * Presses, keys and the two buttons all end in `_SetHidden`, which stores the new labels and
 * redraws the rows. What is hidden is decided by the labels, never by the selection of the list.
 */
import { pressByKeyboard } from '../../../yarrowui/helpers/pressByKeyboard';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import { IconButton } from '../../kit/buttons/IconButton';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { copyLabelsByClass, labelsOf, withLabels } from '../labelsByClass';
import type { LabelsByClass } from '../messages';
import { PropertiesUi } from '../strings';
import { type LabelledProperty, type RowContent, SettingsPage, TOOLBAR_INSET } from './SettingsPage';

const SEARCH_BOX_RIGHT_INSET = 95;

/** The page on which the user hides and shows the properties of a class. Shown ones are highlighted. */
export class FilterPropertySettings extends SettingsPage {
  /** The working copy of the hidden properties of all classes. */
  selectedProperties: LabelsByClass;
  readonly searchBox = new YarrowUiSearchBox();
  /** In lower case. */
  private m_searchText = '';
  /**
   * The properties that match the search text, in their given order.
   */
  private m_rows: readonly LabelledProperty[] = [];

  constructor(
    readonly properties: readonly LabelledProperty[],
    readonly primaryClassKey: string,
    hidden?: LabelsByClass | null,
  ) {
    super();
    this.selectedProperties = copyLabelsByClass(hidden);
    this._FillToolbar();
    const list = this.listView;
    // The list's own selection only serves to report every press.
    list.SelectionLimit = properties.length;
    // Each press has to change only its own row. Deselecting the previous one would be reported as
    // well and toggle that property back.
    list.DeselectPreviousSelectionOnViewPressGesture = false;
    // Selecting and deselecting do the same, because the list's state says nothing about whether a
    // property is hidden.
    list.OnItemSelected = list.OnItemDeselected = (position: number) => this._Toggle(position);
    // Wraps the list's own factory, so rows look as before and also answer to the keyboard.
    const createRow = list.CreateItemView;
    list.CreateItemView = () => {
      const row = createRow();
      // The index is read at the key press, since a row can move to another position after it was
      // created.
      pressByKeyboard(row, () => this._Toggle(row.m_index ?? 0));
      return row;
    };
    this._ListMatches();
  }

  /** Returns true if the property is hidden. */
  private IsPropertySelected({ DisplayLabel }: LabelledProperty): boolean {
    return labelsOf(this.selectedProperties, this.primaryClassKey).includes(DisplayLabel);
  }

  OnSearch(text: string): void {
    if (text === this.m_searchText) return;
    // A shorter list could otherwise be left scrolled past its last match.
    this.listView.ScrollToTop();
    this.m_searchText = text.toLowerCase();
    this._ListMatches();
  }

  protected override _GetRowContent(position: number): RowContent | undefined {
    // Highlighted means shown, so the test is negated.
    const row = this.m_rows[position];
    return row && { label: row.DisplayLabel, tooltip: row.FullLabel, isHighlighted: !this.IsPropertySelected(row) };
  }

  private _ListMatches(): void {
    // Every label includes the empty text, so an empty search lists all properties.
    this.m_rows = this.properties.filter(({ DisplayLabel }) => DisplayLabel.toLowerCase().includes(this.m_searchText));
    this.listView.SetItemCount(this.m_rows.length);
  }

  private _Toggle(position: number): void {
    const row = this.m_rows[position];
    // A position without a row is ignored.
    if (row) this._SetHidden([row], !this.IsPropertySelected(row));
  }

  private _SetHidden(properties: readonly LabelledProperty[], isHidden: boolean): void {
    // A set keeps each label once, in the order of hiding. Hiding Note and Area and then showing
    // Area leaves only Note.
    const hidden = new Set(labelsOf(this.selectedProperties, this.primaryClassKey));
    for (const { DisplayLabel } of properties) {
      if (isHidden) hidden.add(DisplayLabel);
      else hidden.delete(DisplayLabel);
    }
    this.selectedProperties = withLabels(this.selectedProperties, this.primaryClassKey, [...hidden]);
    // The number of rows is unchanged, so it is enough to redraw their highlights.
    this.listView.Update();
  }

  private _FillToolbar(): void {
    const { toolbar, searchBox } = this;
    const { TOOLTIP_ShowAll, TOOLTIP_HideAll } = PropertiesUi.l10n;
    // Both buttons read `m_rows` when pressed, so they act only on the matches. With "categ" in
    // the search box, a property called Length keeps its state.
    const showAll = new IconButton(() => this._SetHidden(this.m_rows, false), 'select_all.png', TOOLTIP_ShowAll);
    const hideAll = new IconButton(() => this._SetHidden(this.m_rows, true), 'clear_selection.png', TOOLTIP_HideAll);
    searchBox.OnSearchValueChange = (text) => this.OnSearch(text);
    searchBox.LeftEdgeMidpoint().Align(toolbar.LeftEdgeMidpoint(), TOOLBAR_INSET);
    searchBox.AlignRightToRight(toolbar, SEARCH_BOX_RIGHT_INSET);
    showAll.RightEdgeMidpoint().Align(toolbar.RightEdgeMidpoint(), LayoutScheme.iconButtonSize);
    hideAll.RightEdgeMidpoint().Align(toolbar.RightEdgeMidpoint(), TOOLBAR_INSET);
    for (const view of [searchBox, showAll, hideAll]) toolbar.AddView(view);
  }
}
