/*
 * Keeps a list of items, a filter and a selection, and hands the selection to its owner when a
 * set's button is pressed. The items come in through `PopulateListItems` or `Follow`, and the
 * filter turns them into a list of indices that the rows are drawn from. Selection is stored by
 * index in the full list, so it outlasts a change of filter but not a change of list; `Follow`
 * carries it over by id. Each change of the selection asks the list view to draw again. The owner
 * replaces `AddSelectedItems` to receive the presses.
 */
import type { ViewedItem } from '../../app/display/messages';
import { fitContentSize } from '../../app/kit/dialogs/fitContentSize';
import { rowColors } from '../../app/kit/lists/rowColors';
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { FontWeight, LineBreakMode, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { ListView } from '../../pyxclientfx/lists/ListView';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import type { ViewDescription } from '../../pyxclientfx/views/ViewDescription';
import { GridListSelectionType } from '../../yarrowui/core/enums';
import { onPress } from '../../yarrowui/helpers/pressByKeyboard';
import { YarrowUiSearchBox } from '../../yarrowui/inputs/YarrowUiSearchBox';
import { ElementSet } from '../core/ElementSet';
import { l10n } from '../core/l10n';
import { addEmptyView, showEmptyView } from '../kit/formViews';
import { lookOfSet } from './lookOfSet';
import { GAP, PANE_HEIGHT, SetDialog } from './SetDialog';

const WIDTH = 600;
const HEIGHT = 400;
const ROW = { height: 40, textSize: 20, textInset: 7.5 };
const ICON_BUTTON = { size: 40, iconSize: 30, top: 4, right: 6 };

/** Lets the user pick categories or models from a list that can be filtered. Its owner adds them to the chosen set. */
export class AddCategoriesOrModelsDialog extends SetDialog {
  public listItems: ViewedItem[] = [];
  /** In lower case. */
  private filterString = '';
  /** By index of the full list. */
  private m_selectedItems: Record<number, boolean> = {};
  /**
   * Stands before the icon buttons, because their initializers already add views to this pane.
   */
  private readonly searchPane = new ContainerView();
  readonly searchBox = new YarrowUiSearchBox();
  readonly listView = new ListView();
  private readonly selectAllButton = this._AddIconButton('select_all.png', l10n.TEXT_SelectAll, () =>
    this._SelectShown(),
  );
  private readonly clearAllButton = this._AddIconButton('clear_selection.png', l10n.TEXT_ClearAll, () =>
    this._ClearAll(),
  );
  public readonly addSetAButton = this._AddButtonFor(ElementSet.SetA);
  public readonly addSetBButton = this._AddButtonFor(ElementSet.SetB);

  /** For each row, the index of its item in the full list. Names are not unique: two models may share one. */
  private m_shownIndices: number[] = [];
  private readonly m_emptyView: View;

  constructor(title: string) {
    // The field initializers that make the buttons run as soon as this call returns, before the
    // rest of the constructor.
    super(title, true);
    this._SetUpSearchPane();
    this._SetUpList();
    this.mainContainer.FillV([this.searchPane, this.listView], 0, 0, 0, 0);
    // Must be set before any list is filled, since `_Filter` shows or hides this view on each run.
    this.m_emptyView = addEmptyView(this.mainContainer, this.listView);
    this._FitToScreen();
  }

  /** Replaces the list with copies of the items that have an id, and clears the selection. The filter stays. */
  PopulateListItems(items?: readonly ViewedItem[] | null): void {
    // The old indices would point at other items of the new list.
    this.m_selectedItems = {};
    // Only a null or undefined id is dropped, so an item with the id 0 stays. A missing name
    // becomes an empty one, because `_Filter` calls string methods on it.
    this.listItems = (items ?? [])
      .filter(({ id }) => id != null)
      .map(({ description, id, name, isDisplayed }) => ({ description, id, name: name ?? '', isDisplayed }));
    this._Filter();
  }

  /** Replaces the list while the user is choosing. What is still offered stays selected. */
  Follow(items: readonly ViewedItem[]): void {
    // Has to be read first, as `PopulateListItems` clears the selection.
    const selectedIds = new Set(this.GetSelectedItems().map(({ id }) => id));
    this.PopulateListItems(items);
    // With ids 5, 7, 9 and the last two selected, a new list of 5, 9 gives a selection of index 1
    // only: 9 has moved and 7 is gone.
    for (const [index, { id }] of this.listItems.entries()) this.m_selectedItems[index] = selectedIds.has(id);
    // The rows were filled while the selection was still empty.
    this.listView.Update();
  }

  /** In the order of the full list, with those that the filter hides. */
  GetSelectedItems(): ViewedItem[] {
    // An index that was never touched has no entry, which counts as not selected.
    return this.listItems.filter((_item, index) => this.m_selectedItems[index]);
  }

  /** Hook, called when the user presses the button of a set. The dialog stays open. */
  AddSelectedItems(_set: ElementSet): void {}

  protected _FitToScreen(): void {
    this._SetSize(...fitContentSize(WIDTH, HEIGHT, 0));
  }

  private _Filter(): void {
    const matches = (index: number) => this.listItems[index].name.toLowerCase().includes(this.filterString);
    // For the names Beam, Wall, Beam 2 and the filter "beam" this is [0, 2], so the second row
    // stands for item 2.
    this.m_shownIndices = [...this.listItems.keys()].filter(matches);
    this.listView.SetItemCount(this.m_shownIndices.length);
    showEmptyView(this.listView, this.m_emptyView, this.m_shownIndices.length === 0);
  }

  private _Toggle(index: number): void {
    // A first press finds no entry and so selects the item.
    this.m_selectedItems[index] = !this.m_selectedItems[index];
    this.listView.Update();
  }

  private _SelectShown(): void {
    // Adds to the selection. Items that the filter hides keep the state they had, so the user can
    // gather items through several filters.
    for (const index of this.m_shownIndices) this.m_selectedItems[index] = true;
    this.listView.Update();
  }

  private _ClearAll(): void {
    // Unlike selecting, this also reaches the items that the filter hides.
    this.m_selectedItems = {};
    this.listView.Update();
  }

  private _AddButtonFor(set: ElementSet): Button {
    // The hook is looked up when the button is pressed, not here, so an owner can replace it after
    // the dialog has been constructed.
    return this._AddSetButton(set, lookOfSet(set).addLabel, () => this.AddSelectedItems(set));
  }

  private _AddIconButton(iconName: string, tooltip: string, onPressed: () => void): Button {
    const { size, iconSize, top } = ICON_BUTTON;
    const button = new Button();
    const icon = { icon: iconName, color: ColorScheme.Current.ForegroundColor, width: iconSize, height: iconSize };
    button.Configure({ width: size, height: size, background: 0x00000000, icon });
    button.SetTooltip(tooltip);
    button.OnPressed(onPressed);
    button.AlignTopToTop(this.searchPane, top);
    this.searchPane.AddView(button);
    return button;
  }

  /** The search box takes the room that the buttons leave. */
  private _SetUpSearchPane(): void {
    const { searchPane: pane, searchBox: box } = this;
    pane.SetHeight(PANE_HEIGHT);
    // Laid out from the right edge inwards: each view is aligned to the one placed before it, and
    // the search box comes last.
    this.clearAllButton.AlignRightToRight(pane, ICON_BUTTON.right);
    this.selectAllButton.AlignRightToLeft(this.clearAllButton, GAP);
    box.AlignLeftToLeft(pane, GAP);
    box.AlignTopToTop(pane);
    box.AlignRightToLeft(this.selectAllButton, GAP);
    box.OnSearchValueChange = (text) => {
      if (text === this.filterString) return;
      this.filterString = text.toLowerCase();
      // Only the rows change. The selection refers to the full list and needs no repair.
      this._Filter();
    };
    pane.AddView(box);
  }

  private _SetUpList(): void {
    const selectionType = GridListSelectionType.MultiSelection;
    this.listView.Configure({ background: 0x00000000, rowHeight: ROW.height, selectionType });
    this.listView.CreateItemView = () => new ItemRow((index) => this._Toggle(index));
    // `position` counts the rows that are shown, while everything that is stored or passed to a
    // row uses the index in the full list.
    this.listView.ConfigureItemView = (row: ItemRow, position) => {
      const index = this.m_shownIndices[position];
      row.ShowItem(index, this.listItems[index].name, !!this.m_selectedItems[index]);
    };
  }
}

/**
 * One line of the list, which acts as a check box. It holds no selection of its own beyond what it
 * was last told to show; a press only reports the index, and the dialog then updates the list.
 */
class ItemRow extends ContainerView {
  private readonly m_label = new TextView();
  /**
   * Index in the full list. The press handler reads it at the time of the press, so it follows
   * whatever item the row shows by then.
   */
  private m_itemIndex = 0;
  private m_isSelected = false;

  constructor(onPressed: (index: number) => void) {
    super();
    this.m_label.Configure({
      text: {
        size: ROW.textSize,
        weight: FontWeight.Bold,
        color: ColorScheme.Current.ListRowForegroundColor,
        padding: [ROW.textInset, 0, ROW.textInset, 0],
        verticalAlignment: VerticalAlignment.Middle,
        lineBreakMode: LineBreakMode.TruncateTail,
      },
    });
    this.m_label.FitInView(this);
    // A tap and not just any release, or scrolling the list would select rows.
    onPress(this, () => onPressed(this.m_itemIndex));
  }

  /**
   * Sets everything that depends on the item, so the same row can be given another item later.
   */
  ShowItem(index: number, name: string, isSelected: boolean): void {
    this.m_itemIndex = index;
    this.m_isSelected = isSelected;
    this.SetBackgroundColor(rowColors(isSelected).background);
    // The label cuts a long name off at its end; the tooltip has it in full.
    this.SetTooltip(name);
    this.m_label.SetText(name);
  }

  override _Describe(): ViewDescription {
    // Adds the role and the checked state to the description of the view, as the selection is
    // otherwise only visible as a background colour.
    return { ...super._Describe(), role: 'checkbox', isChecked: this.m_isSelected };
  }
}
