/*
 * Shows texts as rows of which one can be selected, with optional views above and below, and a
 * message for an empty list. Subclasses fill it through `setItemList`. A press on a row calls
 * `selectIndex`, the list reports the selection through `OnItemSelected`, and `_MarkRow` then
 * updates the highlight and the OK button before `HandleItemSelected` tells the subclass. The
 * selected index is kept in `m_selectedRow`, apart from the row views, because the list reuses
 * those.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { ButtonState, FontWeight, HorizontalAlignment } from '../../../pyxclientfx/core/enums';
import { ListView } from '../../../pyxclientfx/lists/ListView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { alignEdges } from '../../../pyxclientfx/views/helpers/edges';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../../pyxclientfx/views/View';
import { rowColors } from '../../kit/lists/rowColors';
import { BaseDialog } from './BaseDialog';
import { bodySize, createBodyText, rowHeight } from './parts';
import { componentStrings } from './strings';

export interface ListOptions {
  /**
   * An empty string counts as missing, for this text and the next, and gives the default text.
   */
  emptyListTitleText?: string | null;
  emptyListMessageText?: string | null;
  /** The number of rows that `GetControlsHeight` reserves. */
  minNumberOfItems?: number | null;
  /** Whether OK is enabled exactly while a row is selected. True by default. */
  mustSelectItem?: boolean | null;
}

/**
 * Used when `minNumberOfItems` is null or left out. A 0 is kept, and then no height is reserved
 * for rows.
 */
const DEFAULT_ROW_COUNT = 7;
export const OPAQUE_BLACK = 0x000000ff;

/** A dialog with a list of texts, of which one can be selected. Subclasses keep the objects behind the texts. */
export abstract class BaseListDialog extends BaseDialog {
  private readonly m_baseView = new ContainerView();
  readonly m_itemList = new ListView();
  private readonly m_emptyListView = new ContainerView();
  private readonly m_minNumberOfItems: number;
  /**
   * When false, selecting a row does not touch the OK button. It starts disabled, so the subclass
   * has to enable it.
   */
  private readonly m_mustSelectItem: boolean;
  /** The row that each view shows. The list reuses its views, so one view never stands for two rows. */
  private readonly m_rowViews = new Map<Button, number>();
  private m_itemTexts: readonly string[] = [];
  private m_selectedRow: number | null = null;
  /**
   * Remembered so that the next `SetContentView` can remove them.
   */
  private m_extraViews: View[] = [];

  constructor(options: ListOptions | null | undefined, title: string) {
    super(title);
    // Has to be the `super` method: the override in this class would take the base view for a view
    // to place above the list.
    super.SetContentView(this.m_baseView);
    this.m_minNumberOfItems = options?.minNumberOfItems ?? DEFAULT_ROW_COUNT;
    this.m_mustSelectItem = Boolean(options?.mustSelectItem ?? true);
    this._AddList();
    const { LABEL_EmptyListTitle, LABEL_EmptyListMessage } = componentStrings.Texts;
    this._AddEmptyListView(
      options?.emptyListTitleText || LABEL_EmptyListTitle,
      options?.emptyListMessageText || LABEL_EmptyListMessage,
    );
  }

  /** Called after each selection, by the user or by `selectIndex`. */
  abstract HandleItemSelected(index: number): void;

  /** Replaces the rows, and clears the selection. */
  setItemList(texts?: readonly string[] | null): void {
    // Cleared before the count changes, because clearing afterwards could drop entries that
    // `_ConfigureRow` makes for the new rows. The texts, too, must be in place before rows are
    // configured from them.
    this.m_rowViews.clear();
    this.m_itemTexts = texts ?? [];
    this.m_itemList.SetItemCount(this.m_itemTexts.length);
    setShown(this.m_emptyListView, this.m_itemTexts.length === 0);
    this.deselectAll();
  }

  /** Selects a row as a press on it does. */
  selectIndex(index: number): void {
    // The selection passes through null, so a required selection disables OK until the list
    // reports the new row.
    this.deselectAll();
    this.m_itemList.SelectItem(index);
  }

  deselectAll(): void {
    this.m_itemList.ResetSelection();
    this._MarkRow(null);
  }

  /** Places views above and below the list, and destroys the previous ones. The caller sizes them. */
  override SetContentView(top?: View | null, bottom?: View | null): void {
    const { m_baseView: base, m_itemList: list } = this;
    const margin = LayoutScheme.Current.VerySmallMargin;
    // Goes back to the edges of the base view first, since the list may still be aligned to a view
    // that is removed below.
    list.AlignTopToTop(base, margin);
    list.AlignBottomToBottom(base, margin);
    for (const view of this.m_extraViews) base.RemoveView(view);
    // Leaves out a missing view, since null and undefined become an empty array: `[null, bottom]`
    // gives `[bottom]`.
    this.m_extraViews = [top, bottom].flatMap((view) => view ?? []);
    if (top) {
      top.LeftTopCorner().Align(base.LeftTopCorner());
      list.AlignTopToBottom(top, margin);
    }
    if (bottom) {
      bottom.RightBottomCorner().Align(base.RightBottomCorner());
      list.AlignBottomToTop(bottom, margin);
    }
    for (const view of this.m_extraViews) base.AddView(view);
  }

  override GetControlsHeight(): number {
    // Seven rows of 28 give 196, and two margins of 4, above and below the list, make it 204.
    // Views placed by `SetContentView` are not counted, so a subclass adds theirs.
    const listHeight = this.m_minNumberOfItems * this.m_itemList.GetRowHeight();
    return super.GetControlsHeight() + listHeight + 2 * LayoutScheme.Current.VerySmallMargin;
  }

  private _AddList(): void {
    const list = this.m_itemList;
    list.SetBorderWidth(1);
    list.SetBorderColor(OPAQUE_BLACK);
    list.SetRowHeight(rowHeight());
    list.AlignLeftToLeft(this.m_baseView);
    list.AlignRightToRight(this.m_baseView);
    list.CreateItemView = () => new Button();
    list.ConfigureItemView = (view: Button, index) => this._ConfigureRow(view, index);
    list.OnItemSelected = (index) => {
      this._MarkRow(index);
      this.HandleItemSelected(index);
    };
    // Called without views to give the list its first upper and lower alignment.
    this.SetContentView();
    this.m_baseView.AddView(list);
  }

  private _AddEmptyListView(titleText: string, messageText: string): void {
    const view = this.m_emptyListView;
    const margin = LayoutScheme.Current.LargeMargin;
    const title = createBodyText(titleText, HorizontalAlignment.Center);
    const message = createBodyText(messageText, HorizontalAlignment.Center);
    title.SetTextWeight(FontWeight.Bold);
    title.VerticalAxisCenterline().Align(view.VerticalAxisCenterline());
    message.AlignTopToBottom(title);
    for (const text of [title, message]) {
      text.SetHeight(2 * bodySize());
      text.AlignLeftToLeft(view, margin);
      text.AlignRightToRight(view, margin);
      view.AddView(text);
    }
    // Follows the list and not the base view, to keep clear of the views above and below.
    alignEdges(view, this.m_itemList);
    // Stays hidden until `setItemList` is called with no rows.
    view.Hide();
    this.m_baseView.AddView(view);
  }

  private _ConfigureRow(row: Button, index: number): void {
    // Overwrites the index that a reused view had before. The active state, label and press
    // handler below must be renewed for the same reason.
    this.m_rowViews.set(row, index);
    row.SetActive(index === this.m_selectedRow);
    row.SetLabel(this.m_itemTexts[index]);
    row.GetLabelView()?.SetTextSize(bodySize());
    row.GetLabelView()?.SetTextPadding(LayoutScheme.Current.SmallMargin, 0, 0, 0);
    row.OnApplyStyle(styleRow);
    row.OnPressed(() => this.selectIndex(index));
  }

  private _MarkRow(selectedRow: number | null): void {
    // Views that are configured later read this field, while the loop below updates the ones
    // already known.
    this.m_selectedRow = selectedRow;
    // Compares with null because row 0 is a valid selection.
    if (this.m_mustSelectItem) this.SetOkButtonEnabled(selectedRow !== null);
    for (const [row, index] of this.m_rowViews) row.SetActive(index === selectedRow);
  }
}

/**
 * A plain function, since it reads the button from `this`. An active row keeps its active
 * background even while it is pressed.
 */
function styleRow(this: Button, state: ButtonState): true {
  const { background, foreground } = rowColors(state === ButtonState.Pressed);
  if (this.IsActive()) this.SetBackgroundColor(ColorScheme.Current.ListViewItem_Active);
  else {
    this.SetBackgroundColor(background);
    this.GetLabelView()?.SetTextColor(foreground);
  }
  return true;
}
