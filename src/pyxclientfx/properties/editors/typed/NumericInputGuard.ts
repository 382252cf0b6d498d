import type { PackedColor } from '../../../core/colors';
import { StatusType } from '../../../core/enums';
import { Utils } from '../../../core/Utils';
import { PlatformColors } from '../../../theming/PlatformColors';
import { explainAmbiguity } from '../../inputs/explainAmbiguity';
import type { NumericInputView } from '../../inputs/NumericInputView';
import { undoEdit } from '../../inputs/undoEdit';
import { CONTROL_STRINGS } from '../../strings';
import type { EditorInput } from '../BasicPropertyEditor';

interface NumericInputRules {
  /** The key of the message that explains a refused change. */
  messageKey: string;
  /** The border colour while nothing is wrong. */
  borderColor: PackedColor;
  /** A further test for a text that the field itself accepts. */
  accepts?(text: string): boolean;
}

/** Undoes invalid changes to an editor's numeric field and reports them. The border is red until the next valid one. */
export class NumericInputGuard {
  private m_lastValidText = '';

  constructor(
    private readonly m_input: EditorInput<NumericInputView>,
    private readonly m_rules: NumericInputRules,
  ) {
    m_input.OnValidChange = () => this._OnChange(m_rules.accepts?.(m_input.GetText()) ?? true);
    m_input.OnInvalidChange = () => this._OnChange(false);
    m_input.OnEntryEnd = (isClear) => {
      if (!isClear) this.Refuse(m_input.m_unchangedText);
    };
    // Completing a text that the user left alone, such as "" to "0", would commit a value that nobody entered.
    const complete = m_input._CompleteText.bind(m_input);
    m_input._CompleteText = (text) => (text === m_input.m_unchangedText ? text : complete(text));
  }

  /** Shows a text without testing it. */
  SetText(text: string): void {
    this.m_lastValidText = text;
    this.m_input.SetText(text);
  }

  /** Puts a text back and tells the user why. */
  Refuse(restoredText = this.m_lastValidText): void {
    const explanation = explainAmbiguity(this.m_input.GetText());
    this.m_input.SetBorderColor(PlatformColors.Alert.Base);
    this.m_lastValidText = restoredText;
    undoEdit(this.m_input, restoredText);
    Utils.QueryString(CONTROL_STRINGS, this.m_rules.messageKey).Then((rule) => {
      const message = explanation ?? rule;
      if (message) Utils.OutputMessage(message, StatusType.Error);
    });
  }

  private _OnChange(isValid: boolean): boolean {
    const text = this.m_input.GetText();
    // The host also reports what `SetText` wrote, at once or later.
    if (text === this.m_lastValidText) return true;
    if (isValid) {
      this.m_lastValidText = text;
      this.m_input.SetBorderColor(this.m_rules.borderColor);
    } else {
      this.Refuse();
    }
    return isValid;
  }
}
