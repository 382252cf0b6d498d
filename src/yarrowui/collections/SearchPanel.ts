import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { ColorScheme as FrameworkColors } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { noteClosableView } from '../../pyxclientfx/views/helpers/closableViews';
import type { View } from '../../pyxclientfx/views/View';
import { Toolbar } from '../bars/Toolbar';
import { ColorScheme } from '../core/ColorScheme';
import { l10n } from '../core/l10n';
import { ExtractItemMemberByFilterField } from '../helpers/records';
import { YarrowUiSearchBox } from '../inputs/YarrowUiSearchBox';
import type { YarrowUiGridListView } from './YarrowUiGridListView';

/** A search text that no item contains, so that the list shows its empty-search title. */
const HIDE_ALL_ITEMS = '-#-#-#';
const INSET = 2;
const BACK_BUTTON = { width: 36, height: 46, iconSize: 24 };

/**
 * Takes over a grid list view for one search. Items stay hidden until the user types. Picking one closes the panel, brings
 * the full list back and presses the item there. The owner adds the panel to a container of its own.
 */
export class SearchPanel<Item extends object = object, Cell extends View = View> extends ContainerView {
  private m_searchText = '';
  private m_savedSelectItem: YarrowUiGridListView<Item, Cell>['SelectItem'];
  public m_toolBar: Toolbar | null;
  m_backButton: Button | null;
  m_searchBox: YarrowUiSearchBox | null;
  private m_activeItemId?: unknown;
  private m_activeSection?: number;
  /** Presses the picked item even if the list has no view for it. The hooks then get null as the view. */
  allowItemPressedOnInvisibleView = false;
  private readonly m_giveListBack: Release;

  /** `m_itemKey` is the path of the member that identifies an item. */
  constructor(
    private readonly m_gridListView: YarrowUiGridListView<Item, Cell>,
    private readonly m_parentContainer: ContainerView,
    private readonly m_itemKey: string,
  ) {
    super();
    const list = m_gridListView;
    list.DeselectAll();
    list.SetEmptySearchDescription('');
    this._Search('');
    this.m_savedSelectItem = list.SelectItem;
    list.SelectItem = (view, position, section) => this.SelectItem(view, position, section);
    this.m_giveListBack = this.Lifetime.Add(() => this._GiveListBack());
    this._AddListArea(this._AddToolbar());
    noteClosableView(this, () => this.OnClose());
    this.Lifetime.Delay(0, () => this.m_searchBox?.SetFocus());
  }

  OnSearch(value: string, wasCleared?: boolean, _wasEnter?: boolean): void {
    if (wasCleared) {
      this._Search('');
    } else if (value !== this.m_searchText) {
      this.m_gridListView.DeselectAll();
      this.m_gridListView.ScrollToVerticalOffset(0);
      this._Search(value);
    }
  }

  /** Replaces the list's own hook while the panel is open. */
  SelectItem(_view: Cell, position: number, section?: number): void {
    this.m_activeItemId = ExtractItemMemberByFilterField(this.m_gridListView.GetItem(position), this.m_itemKey);
    this.m_activeSection = section;
    this.Lifetime.Delay(0, () => this.OnClose());
  }

  /** Closes the panel and presses the picked item, if there is one, in the full list. */
  OnClose(): void {
    if (this.__destroyed) return;
    this.Dismiss();
    this.m_giveListBack();
    this.m_gridListView.Lifetime.Delay(0, () => this._PressPickedItem());
  }

  override OnDestroy(): void {
    this.m_searchBox = null;
    this.m_backButton = null;
    this.m_toolBar = null;
    super.OnDestroy();
  }

  private _AddToolbar(): Toolbar {
    const toolbar = new Toolbar();
    toolbar.SetBackgroundColor(ColorScheme.current.ToolbarBackgroundColor);
    toolbar.AlignLeftToLeft(this, INSET);
    toolbar.AlignRightToRight(this, INSET);
    toolbar.AlignTopToTop(this, INSET);
    this.AddView(toolbar);
    this.m_backButton = this._CreateBackButton();
    this.m_searchBox = YarrowUiSearchBox.CreateWithIcon(l10n.LABEL_Search, 'cancel.png', ColorScheme.Light);
    this.m_searchBox.OnSearchValueChange = (value, wasCleared, wasEnter) => this.OnSearch(value, wasCleared, wasEnter);
    toolbar.SetLeftItems([this.m_backButton, this.m_searchBox]);
    this.m_searchBox.AlignRightToRight(toolbar);
    // The row is only as wide as its items were when they were placed, and would clip the stretched box.
    toolbar.leftItemsPane?.AlignRightToRight(toolbar);
    this.m_toolBar = toolbar;
    return toolbar;
  }

  private _CreateBackButton(): Button {
    const button = new Button();
    button.SetDimensions(BACK_BUTTON.width, BACK_BUTTON.height);
    button.SetIcon(new ResourcePath('back_24.png'), FrameworkColors.Current.ForegroundColor, BACK_BUTTON.iconSize);
    button.SetTooltip(l10n.TOOLTIP_Close);
    button.OnPressed(() => this.OnClose());
    return button;
  }

  /** The list stays a child of its own container; only its edges move here. */
  private _AddListArea(toolbar: Toolbar): void {
    const area = new ContainerView();
    area.FitInView(this, INSET, 0, INSET, INSET);
    area.AlignTopToBottom(toolbar);
    this.m_gridListView.FitInView(area);
  }

  private _Search(text: string): void {
    this.m_searchText = text;
    this.m_gridListView.SetEmptySearchTitle(text ? l10n.LABEL_NoSearchResults : l10n.LABEL_EmptySearchTitle);
    this.m_gridListView.SetSearchText(text || HIDE_ALL_ITEMS);
  }

  private _GiveListBack(): void {
    const list = this.m_gridListView;
    list.SelectItem = this.m_savedSelectItem;
    this.m_searchText = '';
    if (list.__destroyed || this.m_parentContainer.__destroyed) return;
    list.FitInView(this.m_parentContainer);
    list.DeselectAll();
    list.SetSearchText('');
  }

  private _PressPickedItem(): void {
    if (this.m_activeItemId == null) return;
    const list = this.m_gridListView;
    const id = String(this.m_activeItemId);
    const position = list.FindPosition((item) => String(ExtractItemMemberByFilterField(item, this.m_itemKey)) === id);
    if (position < 0) return;
    list.ScrollItemIntoView(position, this.m_activeSection);
    // The host creates the views that scrolled into sight only after the current work.
    list.Lifetime.Delay(0, () => {
      const view = list.GetItemView(position, this.m_activeSection);
      if (view || this.allowItemPressedOnInvisibleView)
        list.OnItemPressed(view as Cell, position, this.m_activeSection);
    });
  }
}
