/*
 * Runs a dialog with a search box above a list, and hands the value of the selected entry to the
 * replacement picker's dismissal. Subclasses supply the entries, the filter and the conversion to
 * a value. Content must be created before entries are listed, and entries must be listed before
 * one can be selected. Rows, selection callbacks and `_SelectFirst` all resolve positions through
 * `m_listed`, which holds what the list shows at the moment.
 */
import { Promise } from '../../../../pyxclientfx/core/Promise';
import { ListView } from '../../../../pyxclientfx/lists/ListView';
import { LayoutScheme } from '../../../../pyxclientfx/theming/LayoutScheme';
import type { ContainerView } from '../../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../../pyxclientfx/views/View';
import type { YarrowUiSearchBox } from '../../../../yarrowui/inputs/YarrowUiSearchBox';
import { UiTheme } from '../../../core/UiTheme';
import { Utilities } from '../../../core/Utilities';
import { keepFitting } from '../../../kit/dialogs/dialogPlacement';
import { addEmptyView, showEmptyView } from '../../../kit/formViews';
import { NameRow } from '../../editor/NameRow';
import type { Labelled } from '../labels';
import { createApplyButton, createPickerContent } from '../pickerDialog';
import { RuleReplacementPicker } from '../RuleReplacementPicker';

const WIDTH = 500;
const HEIGHT = 400;
const SEARCH_BOX_INSET = 8;

/** The base of the pickers that choose one entry of a searchable list. A search does not change the selection. */
export abstract class SearchableListPicker<Entry extends Labelled, Value> extends RuleReplacementPicker<Value> {
  searchBox?: YarrowUiSearchBox;
  /**
   * Unset until the first search, which counts as an empty filter.
   */
  private previousFilterString?: string;
  /** The entries that match the search. */
  private m_listed: Entry[] = [];
  /**
   * Held as an entry and not as an index, because a search moves the entries to other rows.
   */
  private m_selected?: Entry;
  private m_list?: ListView;
  private m_emptyView?: View;

  constructor(
    parentView: ContainerView,
    private readonly m_noSelectionAlert: string,
  ) {
    super();
    this._parentView = parentView;
  }

  override OnSearchValueChange(text: string, wasCleared: boolean): void {
    const filter = wasCleared ? '' : text;
    // Clearing a box that was never used changes nothing, so the list keeps its scroll position.
    if (filter === (this.previousFilterString ?? '')) return;
    this.PresentLoadingView();
    this.previousFilterString = filter;
    this._List(this._Filter(filter));
    this.DismissLoadingView();
  }

  CreateItemView(): View {
    return new NameRow(LayoutScheme.Current.MediumMargin);
  }

  ConfigureItemView(row: NameRow, index: number, _section: number, isSelected = false): void {
    // A row whose index lies past the current entries shows an empty name.
    row.ShowName(this.m_listed[index]?.DisplayLabel ?? '', isSelected);
  }

  /** Returns the value record that stands for an entry. */
  protected abstract _ValueOf(entry: Entry): Value;

  /** Returns the entries whose label contains the text, which is in lower case. */
  protected abstract _Filter(text: string): Entry[];

  protected _CreateContent(): ContainerView {
    const content = createPickerContent(WIDTH, HEIGHT);
    const margin = LayoutScheme.Current.MediumMargin;
    const box = this.CreateSearchBox();
    // With content 500 wide the box is 484 wide, which leaves 8 on each side.
    keepFitting(box, () => box.SetWidth(content.GetWidth() - 2 * SEARCH_BOX_INSET));
    box.TopEdgeMidpoint().Align(content.TopEdgeMidpoint());
    content.AddView(box);
    const list = this._CreateList();
    list.FitInView(content, margin, 0, margin, margin);
    list.AlignTopToBottom(box);
    this.searchBox = box;
    this.m_list = list;
    this.m_emptyView = addEmptyView(content, list);
    return content;
  }

  protected _Present(title: string, content: View): void {
    const apply = createApplyButton(() => this._OnApply());
    this._SetUp(title, this._parentView, content, apply);
    // The content may already have ended when `_SetUp` returns, and then the list gets no focus.
    if (!content.Lifetime.IsEnded) this.m_list?.SetFocus();
  }

  /** Lists the entries, and shows the dialog once the caller has had its turn to call `EditValue`. */
  protected _PresentSoon(title: string, entries: Entry[]): void {
    const content = this._CreateContent();
    // The rows must be there before the delay, since `EditValue` looks for the current entry in
    // `m_listed`.
    this._List(entries);
    Promise.Resolve().Then(() => this._Present(title, content));
  }

  /** The list selects by position, so its selection is set again for the new rows. */
  protected _List(entries: Entry[]): void {
    const list = this.m_list;
    // There is no list before `_CreateContent` has run.
    if (!list) return;
    list.ResetSelection();
    // Must precede `SelectItem`, because `OnItemSelected` looks the index up in `m_listed`.
    this.m_listed = entries;
    list.SetItemCount(entries.length);
    // Entries are compared by identity, so `_Filter` must return the same objects and not copies.
    // If the selected entry is the fifth of all and the second match, row index 1 is selected.
    const index = this.m_selected ? entries.indexOf(this.m_selected) : -1;
    if (index >= 0) list.SelectItem(index);
    list.Update();
    list.ScrollToTop();
    if (this.m_emptyView) showEmptyView(list, this.m_emptyView, entries.length === 0);
  }

  /** Selects the first entry that passes the test, and scrolls it to the top. */
  protected _SelectFirst(isCurrent: (entry: Entry) => boolean): void {
    const index = this.m_listed.findIndex(isCurrent);
    // Without a match the selection and the scroll position stay as they are.
    if (index < 0) return;
    this.m_list?.SelectItem(index, 0, true);
    // Rows have equal heights, so the entry at index 3 starts three row heights down.
    this.m_list?.ScrollToVerticalOffset(index * UiTheme.listItemRowHeight);
  }

  private _CreateList(): ListView {
    const list = new ListView();
    list.SetRowHeight(UiTheme.listItemRowHeight);
    list.SetFocusable(true);
    list.SelectItemsOnViewPressGesture = true;
    list.ToggleItemSelectionOnViewPressGesture = true;
    list.IsArrowKeySelectionNavigationEnabled = true;
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (row: NameRow, ...item) => this.ConfigureItemView(row, ...item);
    list.OnItemSelected = (index) => {
      this.m_selected = this.m_listed[index];
    };
    list.OnItemDeselected = () => {
      this.m_selected = undefined;
    };
    return list;
  }

  private _OnApply(): void {
    // The dialog stays open after the alert, so the user can still choose an entry.
    if (!this.m_selected) {
      Utilities.ShowError(this.m_noSelectionAlert);
      return;
    }
    this._DismissWith(this._ValueOf(this.m_selected));
  }
}
