import type { ViewContext } from '../../core/contexts/ViewContext';
import { Exception } from '../../core/Exception';
import { Corners, Cursor } from '../../core/enums';
import { isPressKey } from '../../core/input/isPressKey';
import type { KeyEvent } from '../../core/input/KeyEvent';
import { shared } from '../../core/shared';
import { IconView } from '../../images/IconView';
import { AssetPath } from '../../images/paths/AssetPath';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { ListView } from '../../lists/ListView';
import { TextView } from '../../text/TextView';
import { ALMOST_TRANSPARENT } from '../../theming/almostTransparent';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { keepInsideParent, moveInsideParent } from '../../views/helpers/keepInsideParent';
import { layOutSoon } from '../../views/helpers/layOutSoon';
import { View } from '../../views/View';
import type { ViewDescription } from '../../views/ViewDescription';
import { DropDownControlInternalMessageHandler } from './DropDownControlInternalMessageHandler';
import { DropDownControlOptionView } from './DropDownControlOptionView';

const VISIBLE_ROWS = 3;
const CORNER_RADIUS = 3;
const ARROW = { width: 27, height: 10, inset: 1 };
const PLACEHOLDER_INSET = 1;
const PLACEHOLDER_PADDING = 16;
/** How far the open list reaches over the control's edge, so that their borders meet. */
const OVERLAP = { downwards: 2, upwards: 1 };

/**
 * A combo box: it shows the selected option, and a press opens the list of all options. The owner sets the option count
 * and overrides `OnCreateOptionView` and `OnConfigureOptionView`, which create and fill an option's view.
 */
export class DropDownControl extends ContainerView {
  static s_dropDownControlEventsProxy: DropDownControlInternalMessageHandler | null =
    new DropDownControlInternalMessageHandler();

  /** The height of the control and of each row. */
  m_rowHeight: number;
  // The views are null once the control is destroyed.
  m_currentOptionView: ContainerView | null;
  m_arrowImageView: IconView | null;
  m_optionsContainer: ContainerView | null;
  m_optionsListView: ListView | null;
  m_optionCount: number;
  /** -1 when nothing is selected. */
  m_selectedOptionIndex: number;
  private m_placeholderText: string;
  /** Whether the blocker has been added to the screen; it may be hidden. */
  private m_optionsPlaced: boolean;
  private m_isOpen: boolean;
  /** The row count that the owner asked for, and the effective count, which is limited to the number of options. */
  private m_visibleOptionRowsCountUser: number;
  private m_visibleOptionRowsCount: number;
  private m_optionsContainerLeftInset: number;
  private m_optionsContainerRightInset: number;
  private m_openUpwards: boolean;
  /** Covers the screen while the list is open, and contains the list. */
  m_modalBlocker: ContainerView | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_rowHeight = LayoutScheme.Current.DropDownRowHeight;
    this.m_currentOptionView = null;
    this.m_arrowImageView = null;
    this.m_optionsContainer = null;
    this.m_optionsListView = null;
    this.m_optionCount = 0;
    this.m_selectedOptionIndex = -1;
    this.m_placeholderText = '';
    this.m_optionsPlaced = false;
    this.m_isOpen = false;
    this.m_visibleOptionRowsCountUser = VISIBLE_ROWS;
    this.m_visibleOptionRowsCount = VISIBLE_ROWS;
    this.m_optionsContainerLeftInset = 0;
    this.m_optionsContainerRightInset = 0;
    this.m_openUpwards = false;
    this.m_modalBlocker = null;
  }

  constructor(
    viewType: number | null = ContainerView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = ContainerView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    const { DropDownBackgroundColor, DropDownBorderColor } = ColorScheme.Current;
    this.SetBackgroundColor(DropDownBackgroundColor);
    this.SetBorderWidth(1);
    this.SetBorderColor(DropDownBorderColor);
    this.SetCornerRadius(CORNER_RADIUS, Corners.All);
    this.SetHeight(this.m_rowHeight);
    this.SetCursor(Cursor.Pointer);
    this.RegisterPlatformTargetPressGestureListener();
    this.SetFocusable(true);
    this._BuildFace();
    this._BuildOptions();
    const eventsProxy = DropDownControl.s_dropDownControlEventsProxy;
    eventsProxy?.RegisterDropDownControl(this);
    this.Lifetime.Add(() => eventsProxy?.UnregisterDropDownControl(this));
    this.RequestLayoutChangedCallback();
  }

  private _BuildFace(): void {
    const face = new ContainerView();
    // An opaque option must not cover the border.
    face.FitInView(this, 1, 1, 1, 1);
    this.m_currentOptionView = face;
    const arrow = new IconView();
    arrow.SetPath(new PlatformResourcePath('dropdownarrow_light.png'));
    arrow.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), ARROW.inset);
    arrow.SetDimensions(ARROW.width, ARROW.height);
    arrow.SetIconColor(ColorScheme.Current.ForegroundColor);
    this.m_arrowImageView = arrow;
    this.AddView(arrow);
  }

  private _BuildOptions(): void {
    const { DropDownBackgroundColor, DropDownBorderColor } = ColorScheme.Current;
    const box = new ContainerView();
    box.SetBorderWidth(1);
    box.SetBorderColor(DropDownBorderColor);
    box.SetBackgroundColor(DropDownBackgroundColor);
    keepInsideParent(box);
    this.m_optionsContainer = box;
    this.SetVisibleOptionRowsCount(VISIBLE_ROWS);

    const list = this._CreateOptionsList();
    // Pressed rows must not cover the border.
    list.AlignLeftToLeft(box, 1);
    list.AlignRightToRight(box, 1);
    box.AddView(list);
    this.m_optionsListView = list;

    const blocker = new ContainerView();
    blocker.SetBackgroundColor(ALMOST_TRANSPARENT);
    blocker.OnPointerUp = () => {
      this.CloseOptions();
      return false;
    };
    blocker.AddView(box);
    // The blocker is a child of the screen, not of the control.
    this.m_modalBlocker = this.Lifetime.Own(blocker);
  }

  private _CreateOptionsList(): ListView {
    const list = new ListView();
    list.SetRowHeight(this.m_rowHeight);
    list.CreateItemView = () => new DropDownControlOptionView(this, this.OnCreateOptionView());
    list.ConfigureItemView = (row, position, _section, isSelected) => {
      const option = row as DropDownControlOptionView;
      option.OnConfigure(position, isSelected);
      // A row whose option has just been removed may still lose the highlight.
      if (position < this.m_optionCount) this.OnConfigureOptionView(option.GetChildView(), position);
    };
    // The open list has the focus. Arrow keys highlight an option in it without selecting it yet.
    list.SetFocusable(true);
    list.IsArrowKeySelectionNavigationEnabled = true;
    list.RegisterKeyDownMessageListener((event: KeyEvent) => this._OnListKeyDown(event));
    return list;
  }

  // Hooks

  /** Called for each selection, by the user or by `SelectOption`, before the list closes. */
  OnOptionSelected(_index: number): void {}

  /** Makes a view that can show any option. */
  OnCreateOptionView(): View {
    throw Exception.UnimplementedPureVirtualFunction;
  }

  /** Fills a view for an option. */
  OnConfigureOptionView(_view: View, _position: number): void {}

  OnOpened(): void {}

  OnClosed(): void {}

  // Options

  /** The list shrinks when there are fewer options than visible rows. It grows again only on `ReloadOptions`. */
  SetOptionCount(count: number): void {
    const hasChanged = count !== this.m_optionCount;
    this.m_optionCount = count;
    // The keyboard highlight would otherwise move to another option, or lie beyond the last one.
    if (this.m_isOpen && hasChanged) this.m_optionsListView?.ResetSelection();
    this.m_optionsListView?.SetItemCount(count);
    if (count < this.m_visibleOptionRowsCount) this._SetVisibleOptionRowsCount(count);
    // A list without rows would be invisible when opened.
    else if (this.m_visibleOptionRowsCount === 0) {
      this._SetVisibleOptionRowsCount(Math.min(this.m_visibleOptionRowsCountUser, count));
    }
  }

  /** The control itself takes the same height. */
  SetOptionHeight(height: number): void {
    this.m_rowHeight = height;
    this.SetHeight(height);
    this.m_optionsListView?.SetRowHeight(height);
    this._SetVisibleOptionRowsCount(this.m_visibleOptionRowsCount);
  }

  /** The count is not limited to the number of options. */
  SetVisibleOptionRowsCount(count: number): void {
    this.m_visibleOptionRowsCountUser = count;
    this._SetVisibleOptionRowsCount(count);
  }

  private _SetVisibleOptionRowsCount(count: number): void {
    this.m_visibleOptionRowsCount = count;
    this.m_optionsContainer?.SetHeight(this.m_rowHeight * count);
    // A list above the control keeps its lower edge, and a longer list may need the other side.
    if (this.m_isOpen && this.m_optionsContainer) this.AlignDropdown(this.m_optionsContainer);
  }

  /** Rebuilds the options. Unless suppressed, it also clears a selection that is now out of range. */
  ReloadOptions(suppressSelectedUpdate = false): void {
    if (!suppressSelectedUpdate && this.m_selectedOptionIndex >= this.m_optionCount) {
      this.m_selectedOptionIndex = -1;
      this.SetPlaceholderText(this.m_placeholderText);
    }
    if (this.m_visibleOptionRowsCount !== this.m_visibleOptionRowsCountUser) {
      this.SetVisibleOptionRowsCount(this.m_visibleOptionRowsCountUser);
      this.SetOptionCount(this.m_optionCount);
    }
    this.m_optionsListView?.Update();
    this.m_optionsListView?.FlashScrollIndicators();
    if (!suppressSelectedUpdate && this.m_selectedOptionIndex >= 0) this._ShowSelectedOption();
  }

  // Selection

  /** Selects an option, without checking that the index is in range, and closes the list. */
  SelectOption(index: number): void {
    this.m_selectedOptionIndex = index;
    this._ShowSelectedOption();
    // The hook may destroy the control, which then counts as closed.
    this.OnOptionSelected(index);
    this.CloseOptions();
  }

  /** -1 while nothing is selected. */
  GetSelectedOptionIndex(): number {
    return this.m_selectedOptionIndex;
  }

  /** Clears the selection and the view that shows it. */
  ClearCurrentOptionView(): void {
    this.m_selectedOptionIndex = -1;
    this.m_currentOptionView?.RemoveAllViews();
  }

  /** Shown while nothing is selected. */
  SetPlaceholderText(text: string): void {
    this.m_placeholderText = text;
    if (this.m_selectedOptionIndex >= 0 || this.__destroyed) return;
    const placeholder = new TextView();
    placeholder.SetText(text);
    placeholder.SetInset(PLACEHOLDER_INSET);
    placeholder.SetTextSize(LayoutScheme.Current.DropDownPlaceholderTextSize);
    placeholder.SetTextColor(ColorScheme.Current.DropDownPlaceholderTextColor);
    placeholder.SetTextPadding(PLACEHOLDER_PADDING, 0, PLACEHOLDER_PADDING, 0);
    this._ShowInFace(placeholder);
  }

  private _ShowSelectedOption(): void {
    if (this.__destroyed) return;
    const option = this.OnCreateOptionView();
    this.OnConfigureOptionView(option, this.m_selectedOptionIndex);
    this._ShowInFace(option);
  }

  private _ShowInFace(view: View): void {
    const face = this.m_currentOptionView;
    if (!face) return;
    view.Midpoint().Align(face.Midpoint());
    face.RemoveAllViews();
    face.AddView(view);
  }

  // The list on the screen

  /** Does nothing while there are no options. */
  OpenOptions(): void {
    const { m_modalBlocker: blocker, m_optionsContainer: box, m_optionsListView: list } = this;
    if (this.m_isOpen || !blocker || !box || !list) return;
    // An empty list would be invisible, while its blocker takes the user's next press.
    if (box.GetHeight() === 0) return;
    if (!this.m_optionsPlaced) {
      this._GetScreen()?.AddView(blocker);
      this.m_optionsPlaced = true;
    }
    this.AlignDropdown(box);
    blocker.BringToFront();
    blocker.Show();
    this.m_isOpen = true;
    list.ResetSelection();
    list.FlashScrollIndicators();
    if (!this._KeepsFocusWhenOpening()) View.SetFocusedView(list);
    this._OnOpened();
  }

  /** Normally the opened list takes the focus. */
  _KeepsFocusWhenOpening(): boolean {
    return false;
  }

  CloseOptions(): void {
    if (!this.m_isOpen) return;
    this.m_modalBlocker?.Hide();
    this.m_isOpen = false;
    this._OnClosed();
  }

  IsOpen(): boolean {
    return this.m_isOpen;
  }

  _OnOpened(): void {
    this.OnOpened();
  }

  _OnClosed(): void {
    this.OnClosed();
  }

  /** Takes effect the next time the list opens. */
  SetOpenUpwards(openUpwards: boolean): void {
    this.m_openUpwards = openUpwards;
  }

  /** Moves the open list to the right, without making it narrower. */
  SetOptionsContainerLeftInset(inset?: number): void {
    this.m_optionsContainerLeftInset = inset || 0;
  }

  /** Makes the open list narrower than the control. */
  SetOptionsContainerRightInset(inset?: number): void {
    this.m_optionsContainerRightInset = inset || 0;
  }

  /** The box around the open list. */
  GetOptionsContainer(): ContainerView | null {
    return this.m_optionsContainer;
  }

  /** Puts a view above the list, within the same box. */
  AddHeaderContainer(header: View): void {
    this.m_optionsContainer?.AddView(header);
    this.m_optionsListView?.AlignTopToBottom(header);
    // The list now ends in the middle of a row, which must not cover the border.
    if (this.m_optionsContainer) this.m_optionsListView?.AlignBottomToBottom(this.m_optionsContainer, 1);
  }

  /** Aligns the open list's box with the control, at the same width, inside the blocker that covers the screen. */
  private AlignDropdown(view: View): void {
    const blocker = this.m_modalBlocker;
    if (!blocker) return;
    const left = this._CalculateHorizontalScrollOffset();
    view.AlignLeftToLeft(blocker, left + this.m_optionsContainerLeftInset);
    // The list scrolls, so it need not be higher than the screen.
    const screenHeight = this._GetScreen()?.GetHeight();
    if (screenHeight && view.GetHeight() > screenHeight) view.SetHeight(screenHeight);
    view.AlignTopToTop(blocker, this._GetListTop(view.GetHeight()));
    view.SetWidth(this.GetWidth() - this.m_optionsContainerRightInset);
    // The inset is stored only for callers that read it: the width is explicit and the right edge is unbound.
    view.SetRightInset(this.m_optionsContainerRightInset - left, false);
    moveInsideParent(view);
  }

  /** The list opens on the side that the owner chose, unless it does not fit there and the other side has more room. */
  private _GetListTop(listHeight: number): number {
    const top = this._CalculateVerticalScrollOffset();
    const bottom = top + this.GetHeight();
    const roomBelow = (this._GetScreen()?.GetHeight() ?? 0) - bottom;
    const [chosenRoom, otherRoom] = this.m_openUpwards ? [top, roomBelow] : [roomBelow, top];
    const changesSide = listHeight > chosenRoom && otherRoom > chosenRoom;
    return this.m_openUpwards !== changesSide ? top - listHeight + OVERLAP.upwards : bottom - OVERLAP.downwards;
  }

  /** Returns the control's vertical position on the screen, taking scrolling into account. */
  private _CalculateVerticalScrollOffset(): number {
    return this.GetTopPositionRelativeToScreen() - (this._GetScreen()?.GetTopPositionRelativeToScreen() ?? 0);
  }

  private _CalculateHorizontalScrollOffset(): number {
    return this.GetLeftPositionRelativeToScreen() - (this._GetScreen()?.GetLeftPositionRelativeToScreen() ?? 0);
  }

  private _GetScreen(): ContainerView | null {
    return this.GetViewContext()?.GetContainerView() ?? null;
  }

  override OnLayoutChanged(..._frame: number[]): void {
    if (this.m_optionsContainer) this.AlignDropdown(this.m_optionsContainer);
  }

  // Events

  override OnPressGesture(): boolean {
    return this._OpenIfStillPressed();
  }

  override OnPointerUp(..._event: unknown[]): boolean {
    return this._OpenIfStillPressed();
  }

  private _OpenIfStillPressed(): true {
    if (this.IsPointerInBounds()) this.OpenOptions();
    return true;
  }

  override OnKeyDown(event: KeyEvent): boolean {
    if (!isPressKey(event) || !this.IsEnabled()) return super.OnKeyDown(event);
    if (!event.IsRepeat) this.OpenOptions();
    return true;
  }

  /** Escape closes the list; Enter and Space select the highlighted option. */
  private _OnListKeyDown(event: KeyEvent): boolean {
    const isEscape = event.Code === shared.s_context?.Keyboard.KeyCodes.Escape;
    if (!this.m_isOpen || !(isEscape || isPressKey(event))) return false;
    const { index = -1 } = this.m_optionsListView?.GetLastSelectedItem() ?? {};
    if (!isEscape && index < 0) return true;
    View.SetFocusedView(this);
    if (isEscape) this.CloseOptions();
    else this.SelectOption(index);
    return true;
  }

  _OnBackButtonPressed(): void {
    this.CloseOptions();
  }

  /** The layout report that follows aligns the list again. */
  _OnContextScreenChangeAndroid(_widthChange: number, _heightChange: number): void {
    if (this.m_isOpen) layOutSoon(this);
  }

  /** An empty path removes the arrow. */
  SetArrowImage(path?: string | null): void {
    if (!path) {
      this.m_arrowImageView?.Hide();
      return;
    }
    this.m_arrowImageView?.Show();
    this.m_arrowImageView?.SetPath(new AssetPath(path));
  }

  override _RefreshStyle(): void {
    const { ForegroundColor, DisabledForegroundColor } = ColorScheme.Current;
    const isEnabled = this.IsEnabled();
    if (isEnabled) this.SetForceEnablePointerEvents();
    else this.SetDisablePointerEvents();
    this.m_arrowImageView?.SetIconColor(isEnabled ? ForegroundColor : DisabledForegroundColor);
    this.m_currentOptionView?.SetEnabled(isEnabled);
  }

  /** For listeners of the back button: returns true if the press that they handle has already closed a list. */
  static _HasUsedBackPress(): boolean {
    return DropDownControl.s_dropDownControlEventsProxy?.m_hasClosedList ?? false;
  }

  /** Called for each new UI context, before any other listener can be registered on it. */
  static _OnContextCreated(): void {
    DropDownControl.s_dropDownControlEventsProxy ??= new DropDownControlInternalMessageHandler();
    DropDownControl.s_dropDownControlEventsProxy.OnContextCreated();
  }

  override _OnDestroy(): void {
    this.m_isOpen = false;
    this.m_modalBlocker = null;
    this.m_optionsContainer = null;
    this.m_optionsListView = null;
    this.m_currentOptionView = null;
    this.m_arrowImageView = null;
    super._OnDestroy();
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'combobox', isExpanded: this.m_isOpen };
  }
}
