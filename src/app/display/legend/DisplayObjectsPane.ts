/*
 * Shows one list per legend mode, each with its own button to clear it, and a picker that chooses
 * between them. Rows live in a `LegendData`, not in the views: host reports and undo actions
 * change the data, the data notifies the pane, and `_Update` then refreshes the list concerned. A
 * new pane must be stored in `TessivaneUi.DisplayObjectsPane` before it gets its data, since
 * updates to any other pane are only logged.
 */
import { sendToUiThread, sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { ButtonState } from '../../../pyxclientfx/core/enums';
import type { Release } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { LOGI } from '../../../pyxclientfx/core/log';
import { StatusFieldDialog } from '../../../pyxclientfx/statusbar/StatusFieldDialog';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { PlatformColors } from '../../../pyxclientfx/theming/PlatformColors';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { View } from '../../../pyxclientfx/views/View';
import { ColorScheme as LibraryColorScheme } from '../../../yarrowui/core/ColorScheme';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { PyxClientFxUiHorizontalPicker } from '../../../yarrowui/pickers/PyxClientFxUiHorizontalPicker';
import { BasicTextButton } from '../../kit/buttons/BasicTextButton';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { TessivaneUi } from '../../shell/TessivaneUi';
import type { HostLegendData } from '../messages';
import { legendStrings } from '../strings';
import { type DisplayItem, LegendMode } from './DisplayItem';
import { countParentElements, getItemText } from './itemTexts';
import { LegendData, type Report } from './LegendData';
import { LegendList } from './LegendList';
import { undoList, undoRow } from './undo';

/**
 * The position of each mode equals its enum value. `m_pages[mode]` and the comparison in `SetMode`
 * depend on that.
 */
const MODES = [LegendMode.Hidden, LegendMode.Isolated, LegendMode.Appearance];
const CONTENT_SIZE = 300;
const PICKER = { width: 201, height: 30 };
const GAP = 8;
const BUTTON_BORDERS = new Map<ButtonState, number>([
  [ButtonState.MouseOver, PlatformColors.Primary.Hover],
  [ButtonState.Pressed, PlatformColors.Primary.Tint],
]);

let s_paneCount = 0;
/**
 * Outlives the panes, so that a new one starts in the mode last used, until its data chooses one.
 */
let s_lastMode = LegendMode.Hidden;

/**
 * The legend: lists what is hidden, isolated and recoloured, and undoes it. It follows its data only while it is the
 * hub's pane, and gives that place up when its last row has gone.
 */
export class DisplayObjectsPane extends StatusFieldDialog {
  private readonly paneCount = ++s_paneCount;
  private readonly modePicker = new PyxClientFxUiHorizontalPicker();
  public readonly GetItemText = getItemText;
  public readonly CountParentElements = countParentElements;
  private readonly m_pages: { button: View; list: LegendList }[];
  /**
   * Empty until `SetDialogdata` replaces it, so the lists and `HaveItems` have something to read
   * from the start.
   */
  private m_data = new LegendData();
  private m_stopObserving?: Release;

  constructor() {
    super(legendStrings.Texts.LABEL_ItemDisplay);
    const content = new ContainerView();
    content.Configure({ width: CONTENT_SIZE, height: CONTENT_SIZE, background: ColorScheme.Transparent });
    // The picker must be set up before the pages, whose buttons align to it, and the pages must
    // exist before a mode is selected, because `SetMode` walks through them.
    this._AddModePicker(content);
    this.m_pages = MODES.map((mode) => this._AddPage(content, mode));
    this._FitModePicker();
    this.modePicker.SelectChoice(s_lastMode);
    this._SetScrollingContent(content);
    // Covers an end of the pane that does not pass through `OnDismiss`.
    this.Lifetime.Add(() => this._LeaveHub());
  }

  get Data(): LegendData {
    return this.m_data;
  }

  /** Call it once the pane is the hub's. The pane changes a `LegendData` in place, and copies the host's data. */
  SetDialogdata(data?: LegendData | HostLegendData | null): void {
    this.m_data = data instanceof LegendData ? data : LegendData.FromHost(data);
    // Without this, data shown earlier would go on changing the lists of the new data.
    this.m_stopObserving?.();
    this.m_stopObserving = this.Lifetime.Add(this.m_data.Observe((list, isShown) => this._OnChanged(list, isShown)));
    this.modePicker.SelectChoice(this.m_data.modePickerChoice);
    this.UpdateIfHiddenItemCountChanged();
    // This update is forced, so the check for an empty legend runs even if no list has changed its
    // length. A pane given no rows therefore leaves the hub at once.
    this.UpdateIfIsolatedItemCountChanged();
    this.UpdateIfAppearanceItemCountChanged();
  }

  public HaveItems(): boolean {
    return this.m_data.HaveItems();
  }

  SetMode(mode: LegendMode): void {
    s_lastMode = mode;
    // For mode 1 this shows the button and list of page 1 and hides those of pages 0 and 2.
    this.m_pages.forEach(({ button, list }, index) => {
      for (const view of [button, list]) setShown(view, index === mode);
    });
  }

  // The host's reports

  OnElementsHidden(message: Report<'OnElementsHidden'>): void {
    // The handlers here only pass reports on to the data. The lists follow through the observer
    // set in `SetDialogdata`.
    this.m_data.OnElementsHidden(message);
  }
  OnElementsShowHidden(message?: Report<'OnElementsShowHidden'>): void {
    this.m_data.OnElementsShowHidden(message);
  }
  OnUnhideElements(message: Report<'OnUnhideElements'>): void {
    this.m_data.OnUnhideElements(message);
  }
  OnItemsDisplayChanged(message: Report<'OnItemsDisplayChanged'>): void {
    this.m_data.OnItemsDisplayChanged(message);
  }
  OnElementsIsolated(message: Report<'OnElementsIsolated'>): void {
    this.m_data.OnElementsIsolated(message);
  }
  OnClearIsolatedElements(message?: Report<'OnClearIsolatedElements'>): void {
    this.m_data.OnClearIsolatedElements(message);
  }
  OnUnisolateElements(message: Report<'OnUnisolateElements'>): void {
    this.m_data.OnUnisolateElements(message);
  }
  OnElementsAppearanceUpdated(message: Report<'OnElementsAppearanceUpdated'>): void {
    this.m_data.OnElementsAppearanceUpdated(message);
  }
  OnClearAppearance(message?: Report<'OnClearAppearance'>): void {
    this.m_data.OnClearAppearance(message);
  }

  // The user's actions

  private _UndoAll(mode: LegendMode): void {
    // The host is told first, because `Clear` takes away the rows that `undoList` needs. `_Undo`
    // keeps the same order for a single row.
    undoList(mode, this.m_data.GetItems(mode));
    this.m_data.Clear(mode);
  }

  private _Undo(mode: LegendMode, row: DisplayItem): void {
    undoRow(mode, row);
    this.m_data.Remove(mode, row);
  }

  override OnDismiss(): void {
    // Leaves first, so that later reports go straight to the clone.
    this._LeaveHub();
    if (!this.HaveItems()) sendToUiThread('ItemDisplay.Messages.HideLegend', null);
    sendToUiThread('ItemDisplay.Messages.CloseLegend', null);
    sendWithoutReply('Tessivane.Command.ClearPreviewHiddenElements', {});
  }

  override OnPointerEnter(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    const takesFocus = uiContext().IsWpfPlatform() && !TessivaneUi.ShouldIgnoreSetFocus();
    // Gives the focus to the visible list, and only on WPF.
    if (takesFocus) View.SetFocusedView(this.m_pages[this.modePicker.selectedChoice].list);
    return super.OnPointerEnter(x, y, pointerId, isTouch);
  }

  // Updates

  public UpdateIfHiddenItemCountChanged(): void {
    this._Update(LegendMode.Hidden, false);
  }
  private UpdateIfIsolatedItemCountChanged(): void {
    this._Update(LegendMode.Isolated, true);
  }
  private UpdateIfAppearanceItemCountChanged(): void {
    this._Update(LegendMode.Appearance, false);
  }

  private _OnChanged(mode: LegendMode, isShown: boolean): void {
    if (isShown && this._IsCurrent()) this.modePicker.SelectChoice(mode);
    // Forced while there are rows, because a change can keep the length: if one of three rows is
    // replaced, the count is still 3 but the list must be redrawn.
    this._Update(mode, this.m_data.GetItems(mode).length > 0);
  }

  /** Without `isForced`, a list that has kept its length is left alone. */
  private _Update(mode: LegendMode, isForced: boolean): void {
    // A replaced pane can still observe its data, so its notifications end here.
    if (!this._IsCurrent()) {
      LOGI(`Message sent to old TessivaneDisplayObjectsPane #${this.paneCount}!`);
      return;
    }
    const { list } = this.m_pages[mode];
    const count = this.m_data.GetItems(mode).length;
    // With 5 rows shown and 5 in the data nothing happens; with 4 in the data the list is set to
    // 4.
    if (!isForced && count === list.GetItemCount()) return;
    list.SetItemCount(count);
    if (DeviceIsPhone()) this._LeaveEmptyMode();
    if (this.HaveItems()) return;
    // Leaving comes before the refresh. Its answers notify the clone's observers, and would
    // otherwise fill this pane again.
    this._LeaveHub();
    TessivaneUi.DisplayObjectListener?.OnRefresh();
  }

  /** A phone has no mode picker, so the rows of the other modes could not be reached otherwise. */
  private _LeaveEmptyMode(): void {
    const hasRows = (mode: LegendMode) => this.m_data.GetItems(mode).length > 0;
    const next = MODES.find(hasRows);
    // If Hidden is selected but empty and Isolated has rows, Isolated is selected. If all three
    // are empty, the mode stays.
    if (next !== undefined && !hasRows(this.modePicker.selectedChoice)) this.modePicker.SelectChoice(next);
  }

  private _IsCurrent(): boolean {
    return TessivaneUi.DisplayObjectsPane === this;
  }

  private _LeaveHub(): void {
    // Checks first, so that a pane that closes late does not remove its successor from the hub.
    if (this._IsCurrent()) TessivaneUi.DisplayObjectsPane = null;
  }

  // Construction

  private _AddModePicker(content: ContainerView): void {
    const { TOOLTIP_Hidden, TOOLTIP_Isolated, TOOLTIP_Appearance } = legendStrings.Texts;
    const picker = this.modePicker;
    picker.Configure(PICKER);
    picker.ConfigureFromTheme(LibraryColorScheme.Light);
    picker.SetIcons('hidden_objects.png', 'isolate_24.png', 'palette_24.png');
    picker.SetTooltips(TOOLTIP_Hidden, TOOLTIP_Isolated, TOOLTIP_Appearance);
    picker.OnChoicePicked = (mode) => this.SetMode(mode);
    if (DeviceIsPhone()) {
      // Still needed on a phone, where it keeps the selected mode without being seen. Since no
      // view contains it, the pane's lifetime must own it.
      this.Lifetime.Own(picker);
      return;
    }
    picker.AlignLeftToLeft(content, LayoutScheme.verySmallMargin);
    picker.AlignTopToTop(content, LayoutScheme.verySmallMargin);
    content.AddView(picker);
  }

  /** In some languages the text of the buttons beside the picker is long. */
  private _FitModePicker(): void {
    // Any page's button will do, as all have the same text. With a margin of 4 and a button 100
    // wide, 300 - 8 - 8 - 100 leaves 184, so the picker shrinks from 201 to 184.
    const room = CONTENT_SIZE - 2 * LayoutScheme.verySmallMargin - GAP - this.m_pages[0].button.GetWidth();
    this.modePicker.SetDimensions(Math.min(PICKER.width, room), PICKER.height);
  }

  private _AddPage(content: ContainerView, mode: LegendMode): { button: View; list: LegendList } {
    const button = createClearAllButton(() => this._UndoAll(mode));
    button.AlignTopToTop(content, LayoutScheme.verySmallMargin);
    // A phone shows no picker to stand beside, so the button goes to the right edge.
    if (DeviceIsPhone()) button.AlignRightToRight(content, GAP);
    else button.AlignLeftToRight(this.modePicker, GAP);
    content.AddView(button);

    // Reads `m_data` at each call, so the list sees the new rows after `SetDialogdata` has
    // exchanged the data.
    const getRows = () => this.m_data.GetItems(mode);
    const list = new LegendList(mode, getRows, (row) => this._Undo(mode, row));
    list.FitInView(content);
    list.AlignTopToBottom(button, GAP);
    return { button, list };
  }
}

function createClearAllButton(onPressed: () => void): BasicTextButton {
  const text = legendStrings.Texts.Label_ClearAll;
  const button = new BasicTextButton(onPressed, null, text);
  const label = button.GetLabelView()!;
  // A measured width of 61.2 gives a button of 62 + 16 = 78. The fallback is half the picker's
  // width, 100.5.
  const textWidth = label.MeasureText(text, label.GetTextSize());
  // A host that can't measure text returns a negative width.
  button.SetDimensions(textWidth < 0 ? PICKER.width / 2 : Math.ceil(textWidth) + 2 * GAP, PICKER.height);
  button.SetBorderWidth(1);
  // The border is 1 wide in each state and only its colour changes; states without an entry in the
  // map get a transparent one.
  button.OnApplyStyle((state) => {
    button.SetBorderColor(BUTTON_BORDERS.get(state) ?? ColorScheme.Transparent);
    button.SetBackgroundColor(ColorScheme.Current.StatusBarButtonBackgroundColor_Normal);
    return false;
  });
  return button;
}
