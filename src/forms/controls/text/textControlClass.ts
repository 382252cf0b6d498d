import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { looselyEquals } from '../../../pyxclientfx/core/looselyEquals';
import type { TextInputView } from '../../../pyxclientfx/text/TextInputView';
import type { View } from '../../../pyxclientfx/views/View';
import type { ScriptEntry } from '../../definitions';
import { type ClassOf, inputControlClass, READ_ONLY_BACKGROUND } from '../controlClasses';
import { isFormControl } from '../FormControl';
import type { DatePicker } from './DatePicker';

export const TEXT_PADDING = 5;
const BACKGROUND = 0xffffffff;
/** A read-only form is there to be read, so this grey is dark enough for its pale background. */
const READ_ONLY_TEXT_COLOR = 0x4d575fff;

/** The single-line or the multi-line text control. */
export type TextControl = InstanceType<ReturnType<typeof textControlClass<typeof TextInputView>>>;

/** True for both the single-line and the multi-line text control. */
export function isTextControl(view: View | undefined): view is TextControl {
  return isFormControl(view) && view.formControlType === 'TextBox';
}

/** Makes a text input a form control that sends its text whenever the user changes it. */
export function textControlClass<Base extends ClassOf<TextInputView>>(base: Base) {
  return class extends inputControlClass(base, 'TextBox') {
    FocusEvents: ScriptEntry[] = [];
    BlurEvents: ScriptEntry[] = [];
    isReadOnly = false;
    /** The value as the host delivered it, a date that the user picked, or the empty text after the user cleared it. */
    Date?: unknown;
    m_quickTextButton?: View;
    /** The picker that stands in for this control on the Windows desktop host. */
    m_coveringPicker?: DatePicker;
    /** The text that was last set or reported. Hosts may report a text that a script has set, at any later time. */
    m_knownText = '';

    /** Replaces the text without sending a change. */
    override SetText(text?: string | null): void {
      this.m_knownText = text ?? '';
      super.SetText(text);
    }

    /** Appends a text as if the user had typed it. */
    AppendText(text: string): void {
      this.SetText(this.GetText() + text);
      this._ReportChange();
    }

    Focus(): void {
      if (!this.IsDisablePointerEventsSet()) this.RequestKeyboardOpen();
    }

    override Clear(): void {
      this.SetText('');
      this.m_coveringPicker?.Reset();
    }

    override SetReadOnly(readOnly?: unknown): void {
      if (!looselyEquals(readOnly, true)) return;
      this.isReadOnly = true;
      this.SetDisablePointerEvents();
      this.SetTextColor(READ_ONLY_TEXT_COLOR);
      this.SetBackgroundColor(READ_ONLY_BACKGROUND);
      this.m_builder?.HideQuickTextButton(this);
    }

    override SetValid(valid: boolean): void {
      super.SetValid(valid);
      this.m_coveringPicker?.SetValid(valid);
    }

    /** A control that a picker covers is empty and hidden; the picker has the value. */
    override SubmitChanges(): void {
      if (this.m_coveringPicker) this.m_coveringPicker.SubmitChanges();
      else this._SendValue(this._GetValue());
    }

    override OnFocus(): boolean {
      if (this.isReadOnly) {
        this.RequestKeyboardClose();
        return false;
      }
      if (this.m_builder) this.m_builder.m_selectedInput = this;
      this._RunScripts(this.FocusEvents);
      return false;
    }

    override OnBlur(): boolean {
      if (this.m_builder) this.m_builder.m_selectedInput = null;
      this._RunScripts(this.BlurEvents);
      return false;
    }

    override OnChange(): boolean {
      const text = this.GetText();
      if (text === this.m_knownText) return false;
      this.m_knownText = text;
      this._ReportChange();
      return false;
    }

    _GetValue(): unknown {
      return this.Date || this.GetText();
    }

    private _ReportChange(): void {
      if (this.m_changesFrozen) return;
      this.SubmitChanges();
      this._RunScripts(this.ChangeEvents);
    }

    _ApplyLook(verticalPadding = TEXT_PADDING): void {
      this.SetBackgroundColor(BACKGROUND);
      this.SetTextVerticalAlignment(VerticalAlignment.Middle);
      this.SetTextPadding(TEXT_PADDING, verticalPadding, TEXT_PADDING, verticalPadding);
    }
  };
}
