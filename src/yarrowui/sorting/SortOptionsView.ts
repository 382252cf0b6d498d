import type { PackedColor } from '../../pyxclientfx/core/colors';
import { VerticalAlignment } from '../../pyxclientfx/core/enums';
import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { ImageView } from '../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import type { ItemSource } from '../../pyxclientfx/lists/ItemSource';
import { SectionListView } from '../../pyxclientfx/lists/SectionListView';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { View } from '../../pyxclientfx/views/View';
import type { YarrowUiGridListView } from '../collections/YarrowUiGridListView';
import { ThumbnailTileMode } from '../core/enums';
import { LayoutScheme } from '../core/LayoutScheme';
import { l10n } from '../core/l10n';
import { uiContext } from '../core/uiContext';
import { pressByKeyboard } from '../helpers/pressByKeyboard';
import type { SortButtonParams } from './sortParams';

export const SORT_ROW_HEIGHT = 48;
export const SORT_HEADER_HEIGHT = 28;
const LIST_INSET = 4;
const TEXT_SIZE = 16;
const WHITE = 0xffffffff;
const CHARCOAL = 0x2a2f34ff;
const MID_GREY = 128;
const ORDER_SECTION = 0;
const DESCENDING_ROW = 1;

/** What sorting needs of a grid list view, or of any other list. */
export interface SortableList extends Partial<Pick<YarrowUiGridListView, 'm_items'>> {
  readonly Lifetime: Lifetime;
  readonly m_listView?: ItemSource | null;
  /** Undefined for a list that has no display modes. */
  GetMode(): ThumbnailTileMode | undefined;
  ScrollToVerticalOffset(offset: number): void;
  SetSortDescending(descending: boolean): void;
  SetSortByField(fieldName: string): void;
  Refresh(): void;
}

/** The button that a popup belongs to. */
interface SortOptionsOwner {
  GetAppParams(): SortButtonParams;
  GetIconColor(): PackedColor;
  GetSortFields(): readonly string[];
  GetSortFieldNames(): readonly string[];
  GetSelectedSortField(): number;
  IsSortDescending(): boolean;
  GetGridListView(): SortableList | null;
}

interface SortSection {
  sectionName: string;
  options: readonly string[];
  optionNames?: readonly string[];
  selectedOption: number;
}

type HeaderView = ContainerView & { _labelView: TextView };
type RowView = HeaderView & { _checkBoxView: ImageView; _button: View };

/** The popup of a sort button: the order and, if there are any, the sort fields. A choice applies at once. */
export class SortOptionsView extends ContainerView {
  private m_foregroundColor: PackedColor;
  private m_radioOnIcon: string;
  private m_radioOffIcon: string;
  private m_sortOptions: SortSection[];
  m_optionsListView = new SectionListView();
  /** The height that the popup gets when the screen has room for it. */
  m_originalHeight = 0;

  constructor(private readonly m_parentButton: SortOptionsOwner) {
    super();
    const params = m_parentButton.GetAppParams();
    const isLight = isDark(m_parentButton.GetIconColor());
    this.m_foregroundColor = isLight ? CHARCOAL : WHITE;
    this.m_radioOnIcon = isLight ? params.radioButtonOnLightIcon : params.radioButtonOnDarkIcon;
    this.m_radioOffIcon = isLight ? params.radioButtonOffLightIcon : params.radioButtonOffDarkIcon;
    this.SetBackgroundColor(isLight ? WHITE : CHARCOAL);
    this.SetBorderColor(this.m_foregroundColor);
    this.SetBorderWidth(1);
    this.m_sortOptions = createSections(m_parentButton);
    this._SetupListView();
  }

  GetForegroundColor(): PackedColor {
    return this.m_foregroundColor;
  }

  /** Marks the sort that the button reports. */
  UpdateChoices(): void {
    this.m_sortOptions = createSections(this.m_parentButton);
    this.m_optionsListView.Update();
  }

  public _SetupListView(): void {
    const list = this.m_optionsListView;
    list.FitInView(this, LIST_INSET, LIST_INSET, LIST_INSET, LIST_INSET);
    list.SetRowHeight(SORT_ROW_HEIGHT);
    list.SetSectionHeaderHeight(SORT_HEADER_HEIGHT);
    list.CreateItemView = () => this._CreateItemView();
    list.ConfigureItemView = (view, position, section) => this._ConfigureItemView(view as RowView, position, section);
    list.CreateSectionHeaderView = () => this._CreateSectionHeaderView();
    list.ConfigureSectionHeaderView = (view, section) => this._ConfigureSectionHeaderView(view as HeaderView, section);
    if (uiContext().IsIosPlatform()) {
      // An empty footer removes the separator lines below the last row.
      list.SetSectionFooterHeight(1);
      list.CreateSectionFooterView = () => new View();
    }
    list.SetSectionCount(this.m_sortOptions.length, true);
    for (const [section, { options }] of this.m_sortOptions.entries()) list.SetItemCount(options.length, section, true);
    list.Update();
  }

  _CreateItemView(): RowView {
    const { radioButtonIconWidth, radioButtonIconHeight } = this.m_parentButton.GetAppParams();
    const margin = LayoutScheme.current.SmallMargin;
    const row = Object.assign(createLabelled(this.m_foregroundColor), {
      _checkBoxView: new ImageView(),
      _button: new View(),
    });
    row._checkBoxView.SetDimensions(radioButtonIconWidth, radioButtonIconHeight);
    row._checkBoxView.LeftEdgeMidpoint().Align(row.LeftEdgeMidpoint(), margin);
    row.AddView(row._checkBoxView);
    row._labelView.AlignLeftToRight(row._checkBoxView, margin);
    row._button.FitInView(row);
    row._button.RegisterPlatformTargetPressGestureListener();
    pressByKeyboard(row._button, () => row._button.OnPressGesture());
    return row;
  }

  _ConfigureItemView(view: RowView, position: number, section: number): void {
    const { options, selectedOption } = this.m_sortOptions[section];
    view._labelView.SetText(options[position]);
    view._checkBoxView.SetPath(
      new ResourcePath(position === selectedOption ? this.m_radioOnIcon : this.m_radioOffIcon),
    );
    view._button.OnPressGesture = () => this._OnItemSelect(position, section);
    view._button._Describe = () => ({ role: 'radio', name: options[position], isChecked: position === selectedOption });
  }

  private _CreateSectionHeaderView(): HeaderView {
    const header = createLabelled(this.GetBackgroundColor());
    header.SetBackgroundColor(this.m_foregroundColor);
    return header;
  }

  private _ConfigureSectionHeaderView(view: HeaderView, section: number): void {
    view._labelView.SetText(this.m_sortOptions[section].sectionName);
  }

  _OnItemSelect(row: number, section: number): void {
    const choices = this.m_sortOptions[section];
    if (row === choices.selectedOption) return;
    choices.selectedOption = row;
    this.m_optionsListView.Update();
    const gridList = this.m_parentButton.GetGridListView();
    if (!gridList) return;
    returnToTop(gridList);
    if (section === ORDER_SECTION) gridList.SetSortDescending(row === DESCENDING_ROW);
    else gridList.SetSortByField(choices.optionNames?.[row] ?? '');
    gridList.Refresh();
  }
}

function isDark(color: PackedColor): boolean {
  const [red, green, blue] = [24, 16, 8].map((shift) => (color >>> shift) & 0xff);
  return (red + green + blue) / 3 < MID_GREY;
}

function createSections(button: SortOptionsOwner): SortSection[] {
  const order = {
    sectionName: l10n.LABEL_SortOrder,
    options: [l10n.LABEL_Ascending, l10n.LABEL_Descending],
    selectedOption: button.IsSortDescending() ? DESCENDING_ROW : 0,
  };
  const options = button.GetSortFields();
  const optionNames = button.GetSortFieldNames();
  if (options.length === 0 && optionNames.length === 0) return [order];
  return [
    order,
    { sectionName: l10n.LABEL_SortBy, options, optionNames, selectedOption: button.GetSelectedSortField() },
  ];
}

function createLabelled(textColor: PackedColor): HeaderView {
  const margin = LayoutScheme.current.SmallMargin;
  const view = Object.assign(new ContainerView(), { _labelView: new TextView() });
  view._labelView.SetTextSize(TEXT_SIZE);
  view._labelView.SetTextColor(textColor);
  view._labelView.SetTextVerticalAlignment(VerticalAlignment.Middle);
  view._labelView.FitInView(view, margin, 0, margin, 0);
  return view;
}

/** Android would animate the scroll of a list, so that one is emptied for a moment instead. */
function returnToTop(gridList: SortableList): void {
  const list = gridList.m_listView;
  const isListMode = () => gridList.GetMode() === ThumbnailTileMode.List;
  if (!list || !isListMode() || !uiContext().IsAndroidPlatform()) {
    gridList.ScrollToVerticalOffset(0);
    return;
  }
  const count = list.GetItemCount();
  list.SetItemCount(0);
  gridList.Lifetime.Delay(0, () => {
    // The items or the mode may have changed meanwhile.
    if (isListMode()) list.SetItemCount(gridList.m_items?.filtered?.length ?? count);
  });
}
