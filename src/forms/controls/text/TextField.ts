import { TextFieldReturnKeyType } from '../../../pyxclientfx/core/enums';
import type { KeyEvent } from '../../../pyxclientfx/core/input/KeyEvent';
import { TextField as FrameworkTextField } from '../../../pyxclientfx/text/TextField';
import { isShown } from '../../../pyxclientfx/views/helpers/closableViews';
import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import { LayoutScheme } from '../../../yarrowui/core/LayoutScheme';
import { uiContext } from '../../../yarrowui/core/uiContext';
import type { FormBuilderApi } from '../../FormBuilderApi';
import type { FormControl } from '../FormControl';
import { DatePopUp } from './DatePopUp';
import { formatDate, isDayAlone, parseDate } from './dates';
import { TEXT_PADDING, textControlClass } from './textControlClass';

/** The single-line text control. When it is bound to a date, it shows the date and edits it in a pop-up. */
export class TextField extends textControlClass(FrameworkTextField) {
  /** The control that the return key moves to. */
  Next?: FormControl;
  IsDate = false;
  /** Tells the builder that the keyboard hides only because the focus moves on to another text control. */
  DontResetScroll = false;
  private m_datePopUp: DatePopUp | null = null;
  private m_opensDatePopUp = false;

  constructor(builder: FormBuilderApi) {
    super();
    this.m_builder = builder;
    this._ApplyLook(uiContext().IsWpfPlatform() ? 0 : TEXT_PADDING);
    this.SetTextSize(LayoutScheme.current.DefaultFontSize);
    this.SetReturnKeyType(TextFieldReturnKeyType.Next);
  }

  /** Line feeds become blanks: the base class would take them for the return key and move the focus. */
  override SetText(text?: string | null): void {
    super.SetText(text?.replace(/\r?\n/g, ' '));
  }

  /** A date field is not editable, but looks like any other field. */
  override SetBackgroundColor(...color: Parameters<FrameworkTextField['SetBackgroundColor']>): void {
    super.SetBackgroundColor(...color);
    this.SetDisabledBackground(...color);
  }

  override Clear(): void {
    super.Clear();
    this.Date = undefined;
  }

  override Focus(): void {
    if (!this.IsDate) super.Focus();
    else if (!this.IsDisablePointerEventsSet()) this.OnPressGesture();
  }

  override OnFocus(): boolean {
    if (!this.Next) this.SetReturnKeyType(TextFieldReturnKeyType.Done);
    return super.OnFocus();
  }

  override OnReturnKeyPress(): boolean {
    return this.OnReturnPressed();
  }

  private OnReturnPressed(): boolean {
    const next = this._FindShownNext();
    if (next) this.DontResetScroll = next.formControlType === 'TextBox';
    this.RequestKeyboardClose();
    next?.Focus?.();
    return true;
  }

  /** Skips what the form hides, such as questions that follow from another answer. */
  private _FindShownNext(): FormControl | undefined {
    let next = this.Next;
    while (next && !isShown(next)) next = next instanceof TextField ? next.Next : undefined;
    return next;
  }

  override _GetValue(): unknown {
    return this.IsDate ? this.Date : this.GetText();
  }

  // Dates

  /** From now on a press or the space bar opens the date pop-up. Does nothing on a read-only field. */
  ChangeToDatePicker(): void {
    if (this.isReadOnly || this.m_opensDatePopUp) return;
    this.m_opensDatePopUp = true;
    // A date field sends its date, so whatever the user typed into it would be shown but lost.
    this.SetEditable(false);
    this.m_builder?.HideQuickTextButton(this);
    this.RegisterPlatformTargetPressGestureListener();
    this.RegisterPlatformTargetLongPressGestureListener();
  }

  override OnPressGesture(): void {
    if (this.m_opensDatePopUp && !this.isReadOnly) this.DisplayDatePicker();
  }

  override OnKeyDown(event: KeyEvent): boolean {
    if (!this.m_opensDatePopUp || event.Code !== uiContext().Keyboard.KeyCodes.Space) return super.OnKeyDown(event);
    this.OnPressGesture();
    return true;
  }

  DisplayDatePicker(): void {
    if (!this.m_builder || this.m_datePopUp || uiContext().IsUniversalWindowsPlatform()) return;
    this.m_builder.BlurInputs();
    const shown = parseDate(this.Date);
    this.m_datePopUp = new DatePopUp(this, this.m_builder.l10n, shown ?? new Date(), {
      // Sent as an instant, an unchanged day would be another day in other time zones.
      commit: (date) => this._CommitDate(date && date === shown && isDayAlone(this.Date) ? this.Date : date),
      cancel: () => this.HideDatePicker(),
    });
    // Android would open the soft keyboard for a visible field.
    if (uiContext().IsAndroidPlatform()) this.Hide();
  }

  HideDatePicker(): void {
    if (!this.m_datePopUp) return;
    if (uiContext().IsAndroidPlatform()) this.Show();
    const topPanel = this.m_builder?.m_formView?.GetViews()[0];
    const offset = this.m_builder?.m_scrolledFrom;
    if (topPanel instanceof VerticalScrollView && offset != null) topPanel.ScrollToVerticalOffset(offset);
    this.m_datePopUp.Close();
    this.m_datePopUp = null;
  }

  private _CommitDate(value: Date | string | null): void {
    const date = parseDate(value);
    this.Date = value ?? '';
    this.SetText(date ? formatDate(date) : '');
    // The new text counts as the user's change, so the change scripts run.
    this.SubmitChanges();
    this.HideDatePicker();
    if (!this.m_changesFrozen) this._RunScripts(this.ChangeEvents);
  }
}
