import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { defaultContainer } from '../../pyxclientfx/core/contexts/defaultContainer';
import { LOGI } from '../../pyxclientfx/core/log';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { noteClosableView } from '../../pyxclientfx/views/helpers/closableViews';
import { freeEdges } from '../../pyxclientfx/views/helpers/edges';
import type { View } from '../../pyxclientfx/views/View';
import { LayoutScheme } from '../core/LayoutScheme';
import { l10n } from '../core/l10n';
import { uiContext } from '../core/uiContext';
import { DeviceIsPhone, GetDeviceScreenHeight, GetDeviceScreenWidth } from '../helpers/device';
import { SORT_HEADER_HEIGHT, SORT_ROW_HEIGHT, type SortableList, SortOptionsView } from './SortOptionsView';
import { DEFAULT_SORT_PARAMS, type SortButtonParams } from './sortParams';

const SIZE = 48;
const ICON_COLOR = 0x2a2f34ff;
const SCREEN_COLOR = 0x00000080;
const POPUP = { width: 240, maxHeight: 354, orderSectionHeight: 134, phoneMargin: 100, parentInset: 4 };
/** The part of the screen's height, above and below the button's top, that the popup never takes. */
const RESERVED_HEIGHT = 40;
/** A touch that moves further than this scrolled the list. */
const TAP_TOLERANCE = 5;

/** Opens a popup that sorts a grid list view. `fields` are the labels of the sort fields, `fieldNames` their names. */
export class SortButton extends Button {
  public static s_appParams = DEFAULT_SORT_PARAMS;

  private m_gridList: SortableList | null;
  private m_fields: readonly string[];
  private m_fieldNames: readonly string[];
  private m_selectedField: number;
  private m_isDescending = false;
  private m_iconColor: PackedColor;
  /** The greyed screen with the popup. It is created by the first press and lives as long as the button. */
  m_sortOptionsScreen?: ContainerView;
  optionsView?: SortOptionsView;

  constructor(
    gridList?: SortableList | null,
    iconColor?: PackedColor | null,
    fields?: readonly string[] | null,
    fieldNames?: readonly string[] | null,
    selectedField?: number | null,
  ) {
    super();
    this.m_gridList = gridList ?? null;
    this.m_iconColor = iconColor ?? ICON_COLOR;
    this.m_fields = fields ?? [];
    this.m_fieldNames = fieldNames ?? [];
    this.m_selectedField = selectedField ?? 0;
    const { sortIcon, sortIconWidth, sortIconHeight } = this.GetAppParams();
    this.SetTooltip(l10n.TOOLTIP_Sort);
    this.SetDimensions(SIZE, SIZE);
    this.SetIcon(new ResourcePath(sortIcon), this.m_iconColor, sortIconWidth, sortIconHeight);
    this.OnPressed(() => this._OnShowHideSortOptions());
  }

  /** Replaces the icons of the buttons and popups that are created from now on. */
  static Initialize(appParams: SortButtonParams): void {
    SortButton.s_appParams = { ...appParams };
  }

  GetAppParams(): SortButtonParams {
    return SortButton.s_appParams;
  }
  GetSortFields(): readonly string[] {
    return this.m_fields;
  }
  GetSortFieldNames(): readonly string[] {
    return this.m_fieldNames;
  }
  GetSelectedSortField(): number {
    return this.m_selectedField;
  }
  IsSortDescending(): boolean {
    return this.m_isDescending;
  }
  /** Marks a sort that the list got in another way. The field -1 marks none. */
  ShowSort(selectedField: number, isDescending: boolean): void {
    this.m_selectedField = selectedField;
    this.m_isDescending = isDescending;
    this.optionsView?.UpdateChoices();
  }
  GetIconColor(): PackedColor {
    return this.m_iconColor;
  }
  GetGridListView(): SortableList | null {
    return this.m_gridList;
  }
  public SetGridListView(gridList: SortableList | null): void {
    this.m_gridList = gridList;
  }

  private _OnShowHideSortOptions(): void {
    LOGI('_OnShowHideSortOptions');
    const screen = this.m_sortOptionsScreen;
    if (!screen) {
      this._CreateScreen();
    } else if (screen.IsVisible()) {
      LOGI('Hiding...');
      screen.Hide();
    } else {
      LOGI('Showing...');
      screen.Show();
      screen.BringToFront();
      this._FlipOptionsView();
    }
  }

  /** Sizes the popup and places it on the side of the button where it has room. */
  private _FlipOptionsView(): void {
    const popup = this.optionsView;
    if (!popup) return;
    const top = this.GetTopPositionRelativeToScreen();
    const screenHeight = GetDeviceScreenHeight();
    const below = screenHeight - top - RESERVED_HEIGHT;
    const above = top - RESERVED_HEIGHT;
    freeEdges(popup);
    popup.SetHeight(Math.min(popup.m_originalHeight, Math.max(below, above) - LayoutScheme.current.SmallMargin));
    // The borders of popup and button overlap.
    if (top + popup.m_originalHeight < screenHeight || below > above) popup.AlignTopToBottom(this, -1);
    else popup.AlignBottomToTop(this, -1);

    const left = this.GetLeftPositionRelativeToScreen();
    if (left + POPUP.width < GetDeviceScreenWidth()) popup.AlignLeftToLeft(this);
    else if (POPUP.width < left) popup.AlignRightToRight(this);
    else popup.AlignRightToRight(this.GetParent() ?? this, POPUP.parentInset);
  }

  private _CreateScreen(): void {
    LOGI('_OnShowHideSortOptions 2::');
    const screen = this.Lifetime.Own(new ContainerView());
    screen.SetBackgroundColor(SCREEN_COLOR);
    const popup = new SortOptionsView(this);
    popup.m_originalHeight = this._ComputePopupHeight();
    popup.SetDimensions(POPUP.width, popup.m_originalHeight);
    this.optionsView = popup;
    this._FlipOptionsView();
    screen.AddView(popup);
    screen.AddView(this._CreateCopy(popup));
    if (uiContext().IsWpfPlatform()) {
      watchTapsOutside(screen, popup, () => this._OnShowHideSortOptions());
    } else {
      screen.RegisterPlatformTargetPressGestureListener();
      screen.OnPressGesture = () => this._OnShowHideSortOptions();
    }
    screen.FitInView(defaultContainer());
    // By then the host has moved the button.
    const followButton = () => screen.Lifetime.Delay(0, () => this._FlipOptionsView());
    screen.Lifetime.Listen(uiContext().GetDefaultViewContext(), 'VLC', followButton);
    screen._Describe = () => ({ role: 'dialog' });
    noteClosableView(screen, () => this._OnShowHideSortOptions());
    this.m_sortOptionsScreen = screen;
    LOGI('_OnShowHideSortOptions 3::');
  }

  private _ComputePopupHeight(): number {
    const fieldCount = this.m_fields.length;
    const fieldsHeight = fieldCount > 0 ? SORT_HEADER_HEIGHT + fieldCount * SORT_ROW_HEIGHT : 0;
    const height = Math.min(POPUP.maxHeight, POPUP.orderSectionHeight + fieldsHeight);
    return DeviceIsPhone() ? Math.min(height, GetDeviceScreenHeight() - POPUP.phoneMargin) : height;
  }

  /** The copy lies above the grey, so that the button looks joined to the popup. */
  private _CreateCopy(popup: SortOptionsView): SortButton {
    const copy = new SortButton(null, this.m_iconColor);
    copy.SetBackgroundColor(popup.GetBackgroundColor());
    copy.SetBorderColor(popup.GetForegroundColor());
    copy.SetBorderWidth(1);
    copy.Midpoint().Align(this.Midpoint());
    copy.OnPressed(() => this._OnShowHideSortOptions());
    return copy;
  }
}

/** The Windows desktop host has no press gesture that could tell a tap on the screen from a scroll of the popup. */
function watchTapsOutside(screen: View, popup: View, onTap: () => void): void {
  let down = { x: 0, y: 0, pointerId: -1 };
  let isInsidePopup = false;
  screen.OnPointerDown = (x, y, pointerId) => {
    down = { x, y, pointerId };
    isInsidePopup = false;
    return false;
  };
  popup.OnPointerUp = () => {
    isInsidePopup = true;
    return false;
  };
  screen.OnPointerUp = (x, y, pointerId, isTouch) => {
    const hasMoved = Math.abs(x - down.x) > TAP_TOLERANCE || Math.abs(y - down.y) > TAP_TOLERANCE;
    const isScroll = isTouch && pointerId === down.pointerId && hasMoved;
    if (!isInsidePopup && !isScroll) onTap();
    return false;
  };
}
