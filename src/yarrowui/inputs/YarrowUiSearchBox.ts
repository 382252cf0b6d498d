/*
 * Lays a placeholder and an icon button over a text field, and turns the field's events into calls
 * of `OnSearchValueChange`, which owners replace. Typing goes through a timer that each change
 * restarts, while the return key and `SetSearchValue` report directly. Whether the field holds
 * text decides the icon, its action and the placeholder; `m_isFocused` decides the colours. The
 * static parameters are shared by all boxes and read when a box is built and again at each icon
 * update, so `Initialize` belongs before the first box.
 */
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { TextFieldReturnKeyType, TextTransform, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { LatestRequest } from '../../pyxclientfx/core/lifetime/LatestRequest';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { focusWithoutKeyboard } from '../../pyxclientfx/text/focusWithoutKeyboard';
import { TextField } from '../../pyxclientfx/text/TextField';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { lastPress } from '../../pyxclientfx/views/events/lastPress';
import { ColorScheme } from '../core/ColorScheme';
import { l10n } from '../core/l10n';
import { uiContext } from '../core/uiContext';
import { watchIosKeyboard } from './watchIosKeyboard';

const HEIGHT = 48;
/**
 * Taken off above and below, which leaves 48 - 2 * 8 = 32 for the field and the placeholder.
 */
const VERTICAL_MARGIN = 8;
const CORNER_RADIUS = 5;
const TEXT_SIZE = 16;
const ICON_SIZE = 16;
const PADDING = { left: 16, right: 36, rightOnAndroid: 80 };
const TYPING_PAUSE = 250;

/**
 * `_ApplyColors` puts the names of the Blur and Focus members together from strings, so the two
 * sets must keep matching names.
 */
interface SearchBoxColors {
  SearchBoxBlurBackground: PackedColor;
  SearchBoxFocusBackground: PackedColor;
  SearchBoxBlurText: PackedColor;
  SearchBoxFocusText: PackedColor;
  SearchBoxBlurPlaceholder: PackedColor;
  SearchBoxFocusPlaceholder: PackedColor;
  SearchBoxBorder: PackedColor;
}

interface SearchBoxParams {
  placeholder: string;
  searchIcon: string;
  clearIcon: string;
  colorScheme?: SearchBoxColors | null;
}

/** A one-line search field. It reports typing after a pause, and the return key, clearing and setting at once. */
export class YarrowUiSearchBox extends ContainerView {
  static s_appParams: SearchBoxParams = { placeholder: '', searchIcon: 'search.png', clearIcon: 'cancel.png' };

  private m_colorScheme: SearchBoxColors;
  private m_delayTime: number;
  m_isFocused = false;
  /** Takes the presses above and below the field. */
  private marginButton = new Button();
  m_box = new TextField();
  private m_placeholder = new TextView();
  m_icon = new Button();
  private readonly m_delayedSearch = new LatestRequest(this.Lifetime);
  private m_stopWatchingKeyboard?: Release;
  /**
   * Replaces the shared search icon for this box alone; undefined means the shared one.
   */
  private m_ownSearchIcon?: string;

  constructor(colorScheme?: SearchBoxColors | null, delayTime?: number | null, returnKeyType?: number | null) {
    super();
    const params = YarrowUiSearchBox.s_appParams;
    // The first box without colours of its own stores the current scheme in the shared parameters.
    // Later boxes get that same scheme, even if the current one has changed, until `Initialize`
    // replaces the parameters.
    if (!colorScheme) params.colorScheme ??= ColorScheme.current;
    this.m_colorScheme = colorScheme ?? params.colorScheme ?? ColorScheme.current;
    this.m_delayTime = delayTime ?? TYPING_PAUSE;
    this.SetHeight(HEIGHT);
    // The order matters: the margin button fills the whole box and goes in before the views that
    // lie over it, and the icon is aligned to the field, which must be there first.
    this._AddMarginButton();
    // Null, or a number that is no member of the enum, finds nothing, and the undefined result
    // selects the default of `_AddField`, the search key.
    this._AddField(Object.values(TextFieldReturnKeyType).find((type) => type === returnKeyType));
    this._AddPlaceholder();
    this._AddIcon();
    this._ApplyColors();
    this.LoadLabels();
    this._ListenToField();
  }

  /** Sets the placeholder, icons and default colours of all search boxes. */
  static Initialize(
    placeholder: string,
    searchIcon: string,
    clearIcon: string,
    colorScheme?: SearchBoxColors | null,
  ): void {
    YarrowUiSearchBox.s_appParams = { placeholder, searchIcon, clearIcon, colorScheme };
  }

  /** Calls `Initialize` with `icon` as the clear icon, and returns the only box that also shows it while empty. */
  static CreateWithIcon(placeholder: string, icon: string, colorScheme: SearchBoxColors): YarrowUiSearchBox {
    // Passes the shared search icon through unchanged, so that other boxes keep theirs while they
    // are empty.
    YarrowUiSearchBox.Initialize(placeholder, YarrowUiSearchBox.s_appParams.searchIcon, icon, colorScheme);
    const box = new YarrowUiSearchBox();
    // The constructor has already drawn the shared icon, hence the second update.
    box.m_ownSearchIcon = icon;
    box._UpdateIcon();
    return box;
  }

  /**
   * The flags tell the source: typing sets none, the return key `_wasEnter`, and `SetSearchValue`
   * `_wasSet`. Clearing goes through `SetSearchValue` too, so it sets both `_wasCleared` and
   * `_wasSet`.
   */
  OnSearchValueChange(_value: string, _wasCleared: boolean, _wasEnter: boolean, _wasSet: boolean): void {}
  /** Called after the report that the return key makes. */
  OnReturnKeyPress(): void {}
  /** iOS only: the keyboard covers this much of the box. */
  OnAdjustForKeyboard(_adjustAmount: number): void {}

  /** Sets the text and reports it at once. */
  SetSearchValue(value: string, wasCleared = false): void {
    if (this.__destroyed) return;
    this.m_box.SetText(value);
    // An empty selection at the end puts the cursor behind the text, for 'pump' at 4.
    this.m_box.SetTextSelectionIndices(value.length, value.length);
    this._UpdateIcon();
    this.OnSearchValueChange(this.m_box.GetText(), wasCleared, false, true);
    this._UpdatePlaceholder();
  }

  /** A disabled text field would still take text. */
  override SetEnabled(enabled: boolean): void {
    super.SetEnabled(enabled);
    this.m_box.SetEditable(enabled);
  }

  /** Takes the arguments of a pointer release; that of a mouse opens no keyboard. */
  RequestKeyboardOpen(_x?: number, _y?: number, _pointerId?: number, isTouch = true): void {
    if (uiContext().IsWpfPlatform() || this.m_isFocused || !this.IsEnabled()) return;
    // After a mouse click this alone focuses the field. After a touch it does nothing, and the
    // keyboard request below brings the field into use.
    this.SetFocus();
    if (isTouch) this.m_box.RequestKeyboardOpen();
  }

  RequestKeyboardClose(): void {
    this.m_box.RequestKeyboardClose();
  }

  /** Does nothing after a touch, which would open the keyboard before the user has asked for it. */
  override SetFocus(): boolean {
    if (uiContext().IsWpfPlatform()) return this.m_box.SetFocus();
    return !lastPress.isTouch && focusWithoutKeyboard(this.m_box);
  }

  override OnDestroy(): void {
    // Comes before `super.OnDestroy`, while the field can still take the request. A waiting typing
    // report needs no step here, because `m_delayedSearch` is tied to the box's lifetime.
    this.RequestKeyboardClose();
    this.m_isFocused = false;
    super.OnDestroy();
  }

  private _AddMarginButton(): void {
    // It only enlarges the field's target for pointers, so keyboards and screen readers skip it.
    this.marginButton.SetFocusable(false);
    this.marginButton._Describe = () => ({});
    this.marginButton.FitInView(this);
    this.marginButton.OnPressed((_button, isTouch) => {
      this.RequestKeyboardOpen(0, 0, 0, isTouch);
      // Lets a handler on the box itself hear of presses on the margin. Position and pointer id
      // are plain zeros, so only `isTouch` carries information.
      this.OnPointerDown(0, 0, 0, isTouch);
    });
  }

  private _AddField(returnKeyType: TextFieldReturnKeyType = TextFieldReturnKeyType.Search): void {
    const field = this.m_box;
    field._Describe = () => ({ name: l10n.LABEL_Search });
    field.SetReturnKeyType(returnKeyType);
    field.SetCornerRadius(CORNER_RADIUS);
    field.SetBorderColor(this.m_colorScheme.SearchBoxBorder);
    field.SetBackgroundColor(this.m_colorScheme.SearchBoxBlurBackground);
    // The same colour as without focus, so disabling the box doesn't change its background.
    field.SetDisabledBackground(this.m_colorScheme.SearchBoxBlurBackground);
    field.DisableSystemViewAutoCorrection();
    field.SetTextTransform(TextTransform.NoAutoCapitalization);
    // The wider Android padding applies to the field only; the placeholder has 36 on every
    // platform.
    this._AddText(field, uiContext().IsAndroidPlatform() ? PADDING.rightOnAndroid : PADDING.right);
  }

  private _AddPlaceholder(): void {
    // The placeholder covers the same area as the field, and would otherwise catch the presses
    // meant for it.
    this.m_placeholder.SetDisablePointerEvents();
    this._AddText(this.m_placeholder, PADDING.right);
  }

  /**
   * Shared by the field and the placeholder, so that typed text appears exactly where the
   * placeholder stood.
   */
  private _AddText(view: TextView, rightPadding: number): void {
    view.SetTextSize(TEXT_SIZE);
    view.SetTextPadding(PADDING.left, 0, rightPadding, 0);
    view.SetTextVerticalAlignment(VerticalAlignment.Middle);
    view.FitInView(this, 0, VERTICAL_MARGIN, 0, VERTICAL_MARGIN);
  }

  private _AddIcon(): void {
    // The button is 48 square around an icon of 16, which gives fingers a larger target.
    this.m_icon.SetDimensions(HEIGHT, HEIGHT);
    this._UpdateIcon();
    this.m_icon.RightEdgeMidpoint().Align(this.m_box.RightEdgeMidpoint());
    this.m_icon.OnPressed((_button, isTouch) => {
      if (this.m_box.GetText()) this._Clear(isTouch);
      else this.RequestKeyboardOpen(0, 0, 0, isTouch);
    });
    this.AddView(this.m_icon);
  }

  /** The user goes on typing in the field. A finger opens no keyboard that was not open. */
  private _Clear(isTouch: boolean): void {
    // Read before the text is cleared, because the report runs the owner's code, which may move
    // the focus.
    const wasFocused = this.m_isFocused;
    this.SetSearchValue('', true);
    if (!isTouch) focusWithoutKeyboard(this.m_box);
    else if (wasFocused) this.m_box.RequestKeyboardOpen();
  }

  private LoadLabels(): void {
    // Read once, so a later `Initialize` leaves the placeholder of an existing box alone, whereas
    // its icons follow at the next update.
    this.m_placeholder.SetText(YarrowUiSearchBox.s_appParams.placeholder);
  }

  private _ListenToField(): void {
    const field = this.m_box;
    field.OnFocus = () => this._OnFieldFocusChanged(true);
    field.OnBlur = () => this._OnFieldFocusChanged(false);
    field.OnChange = () => this._OnTextChanged();
    field.OnReturnKeyPress = () => this._OnReturnKey();
    field.OnKeyDown = ({ Code }) => Code === uiContext().Keyboard.KeyCodes.Escape && this._OnEscape();
    field.OnPointerUp = (...release) => {
      this.RequestKeyboardOpen(...release);
      return false;
    };
  }

  private _OnFieldFocusChanged(isFocused: boolean): boolean {
    this.m_isFocused = isFocused;
    // Ends the previous watch before a new one starts, so a box has one at most. The release is
    // kept after a blur and called again at the next focus, so it must bear repeated calls.
    this.m_stopWatchingKeyboard?.();
    if (isFocused) this.m_stopWatchingKeyboard = watchIosKeyboard(this);
    this._ApplyColors();
    return false;
  }

  private _OnTextChanged(): boolean {
    this._UpdateIcon();
    this._UpdatePlaceholder();
    // Reads the text when the timer fires, not when the key is pressed. With the default pause,
    // letters at 0, 100 and 200 ms give one report at 450 ms, with all three.
    const report = () => this.OnSearchValueChange(this.m_box.GetText(), false, false, false);
    this.m_delayedSearch.Begin().Delay(this.m_delayTime, report);
    return false;
  }

  private _OnReturnKey(): boolean {
    this.RequestKeyboardClose();
    // The timer of the last change goes on running, so the same text is reported again as typing
    // when the pause ends.
    this.OnSearchValueChange(this.m_box.GetText(), false, true, false);
    this.OnReturnKeyPress();
    return true;
  }

  /** Escape clears the text before it closes anything. */
  private _OnEscape(): boolean {
    if (!this.m_box.GetText()) return false;
    this.SetSearchValue('', true);
    return true;
  }

  private _ApplyColors(): void {
    const colors = this.m_colorScheme;
    const state = this.m_isFocused ? 'Focus' : 'Blur';
    // On WPF the field keeps the background that `_AddField` gave it, with or without focus.
    if (!uiContext().IsWpfPlatform()) this.m_box.SetBackgroundColor(colors[`SearchBox${state}Background`]);
    this.m_box.SetTextColor(colors[`SearchBox${state}Text`]);
    this.m_placeholder.SetTextColor(colors[`SearchBox${state}Placeholder`]);
  }

  private _UpdateIcon(): void {
    const { clearIcon, searchIcon } = YarrowUiSearchBox.s_appParams;
    const hasText = !!this.m_box.GetText();
    // A box from `CreateWithIcon` shows the same picture in both states; only the tooltip tells
    // them apart.
    const icon = new ResourcePath(hasText ? clearIcon : (this.m_ownSearchIcon ?? searchIcon));
    this.m_icon.SetTooltip(hasText ? l10n.TOOLTIP_ClearSearch : l10n.LABEL_Search);
    this.m_icon.SetIcon(icon, this.m_colorScheme.SearchBoxBlurText, ICON_SIZE, ICON_SIZE);
  }

  private _UpdatePlaceholder(): void {
    if (this.m_box.GetText()) this.m_placeholder.Hide();
    else this.m_placeholder.Show();
  }
}
