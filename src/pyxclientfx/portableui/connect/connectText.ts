/*
 * Connects labels, text inputs and password fields to the adapters of a portable host. Setters of
 * labels and plain inputs run the widget's own code first and then the adapter's, while reads of
 * text and selection are answered by the adapter where it has the operation. Masking is shared:
 * the region shows masks, `_FollowMaskedEdit` derives the real text from what is shown, and the
 * field holds that text in `m_currentText`. The methods of `TextInputView` have to be wrapped
 * before the masking code saves them.
 */
import { packColor } from '../../core/colors';
import { ClickableTextView } from '../../text/ClickableTextView';
import { FormattedTextView } from '../../text/FormattedTextView';
import {
  followMarkedEdit,
  followMaskedEdit,
  guessCaret,
  hasLostMarks,
  maskText,
  maskWithMarks,
} from '../../text/maskedText';
import { PasswordField } from '../../text/PasswordField';
import { TextField } from '../../text/TextField';
import { TextInputView } from '../../text/TextInputView';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { GetViewDelegate } from '../compat/accessors';
import {
  alsoCallAdapter,
  callAdapter,
  extend,
  leaveToAdapter,
  replace,
  routeProxyCalls,
  toAdapter,
} from './connections';

export function connectText(): void {
  routeProxyCalls({
    SetText: toAdapter('SetText'),
    SetRichText: (view, text) => callAdapter(view, 'SetText', text ?? ''),
    SetClickableText(view, text) {
      // Clickable text also needs press reports from the region, so setting the text registers for
      // them in the same step.
      callAdapter(view, 'SetText', text);
      view.RegisterPlatformTargetPressGestureListener();
    },
    SetFormattedText: toAdapter('SetFormattedText'),
    MeasureText: toAdapter('MeasureTextWidth'),
    SetURI: toAdapter('SetURI'),
  });
  connectLabels();
  connectInputs();
  connectPasswordField();
}

function connectLabels(): void {
  alsoCallAdapter(TextView, '_SetPlatformTextColor', '_SetPlatformTextSize', '_SetPlatformTextPadding');
  alsoCallAdapter(TextView, '_SetPlatformTextWeight', '_SetPlatformTextStyle', 'SetTextTransform');
  alsoCallAdapter(TextView, 'DisableTextSelection', 'EnableTextSelection', 'SetAutoFontScaling');
  leaveToAdapter(TextView, 'Measure');
  // The region shrinks its text by itself.
  replace(TextView, { _PlatformScaleTextToFit() {} });

  for (const label of [TextView, FormattedTextView]) {
    alsoCallAdapter<TextView | FormattedTextView>(label, 'SetTextAlignment', 'SetTextVerticalAlignment');
    alsoCallAdapter<TextView | FormattedTextView>(label, 'SetIsMultiline', 'SetTextLineBreakMode');
  }
  alsoCallAdapter(FormattedTextView, 'SetIsHyperlinkUnderlined');
  // The region reports a press on the text, but not on a link.
  extend(ClickableTextView, { _OnTapGesture: (text) => text._onHyperlinkPressed('') });
  extend(FormattedTextView, {
    SetTextSize: (view, size) => callAdapter(view, '_SetPlatformTextSize', size),
    // The method gets separate color components, but the operation takes them packed into one
    // value.
    SetHyperlinkTextColor: (view, ...color) => callAdapter(view, 'SetHyperlinkTextColor', packColor(...color)),
  });
}

function connectInputs(): void {
  leaveToAdapter(TextInputView, 'GetText', 'GetTextSelectionStart', 'GetTextSelectionEnd');
  alsoCallAdapter(TextInputView, 'SetPlaceholderText', 'SetEditable', 'SetUserInputCharacterLimit');
  alsoCallAdapter(TextInputView, 'SetFocus', 'RequestKeyboardOpen', 'RequestKeyboardClose');
  alsoCallAdapter(TextInputView, 'SetTextSelectionIndices', 'DisableSystemViewAutoCorrection');
  alsoCallAdapter(TextField, 'SetKeyboardType', 'SetReturnKeyType');
  alsoCallAdapter(TextField, 'EnableSystemViewCloseButton', 'DisableSystemViewCloseButton');
  maskSecureEntries();
}

/** A text field's region cannot hide a password, so the field masks its text by script, as its base class does. */
function maskSecureEntries(): void {
  // Saved after `connectInputs` has wrapped `GetText`, so the saved version asks the adapter for
  // the region's text. Saving before the replacements below also keeps those from calling
  // themselves.
  const { GetText, SetSecureTextEntry, _UpdateCurrentText, _FollowMaskedEdit } = TextInputView.prototype;
  // Fields whose region has dropped the marks once. They get plain masks from then on, and the
  // weak set does not keep a discarded field in memory.
  const fieldsWithoutMarks = new WeakSet<TextInputView>();
  const reportsCaret = (field: TextInputView) => 'GetTextSelectionStart' in GetViewDelegate(field);
  // Without a caret, marks tell what was edited. If the region drops them, a deletion is taken to be at the end.
  replace(TextInputView, {
    _MaskText(text) {
      return reportsCaret(this) || fieldsWithoutMarks.has(this) ? maskText(text) : maskWithMarks(text);
    },
    _FollowMaskedEdit(shown) {
      // There are three cases. With a caret the base logic applies, with intact marks the marks
      // locate the edit, and with lost marks the caret is guessed from the shown text.
      if (reportsCaret(this)) return _FollowMaskedEdit.call(this, shown);
      if (!hasLostMarks(shown)) return followMarkedEdit(this.m_currentText, shown);
      fieldsWithoutMarks.add(this);
      return followMaskedEdit(this.m_currentText, shown, guessCaret(shown));
    },
  });
  replace(TextField, {
    SetSecureTextEntry(isSecure) {
      this.m_secureEntry = isSecure;
      SetSecureTextEntry.call(this, isSecure);
    },
    // A text field returns the real text. Only its change handler sees the masks.
    GetText() {
      // Outside the handler a masked field answers with the stored text. Inside it the call goes
      // on to the region, so the code there sees what is shown.
      return this.m_showsMasks && !this.m_inChangeHandler ? this.m_currentText : GetText.call(this);
    },
    _UpdateCurrentText() {
      // The former value is restored instead of false, so that a nested call does not end the
      // outer handler's state early. The `finally` block restores it even if the update throws.
      const wasInHandler = this.m_inChangeHandler;
      this.m_inChangeHandler = true;
      try {
        _UpdateCurrentText.call(this);
      } finally {
        this.m_inChangeHandler = wasInHandler;
      }
    },
  });
  extend(TextField, {
    // Text set by script has to go through the same update as typed text. The handler check
    // prevents a loop: a `SetText` made during `_UpdateCurrentText` must not start another update.
    SetText: (field) => field.m_maskInput && !field.m_inChangeHandler && field._UpdateCurrentText(),
  });
}

/** The region is the entry itself, so the field has no inner text field, and what the region lacks has no effect. */
function connectPasswordField(): void {
  replace(PasswordField, {
    _SetUpEntry() {
      this.SetBorderColor(ColorScheme.Current.DefaultControlBorder);
      this.SetBorderWidth(1);
      // Sends the mode stored in the field to the region, through the wrapper that
      // `leaveToAdapter` puts on this method below.
      this.SetSecureTextEntry(this.m_secureMode);
    },
  });
  extend(PasswordField, { SetText: (field, text) => callAdapter(field, 'SetText', text ?? '') });
  // Where the adapter has the operation, the field's own code is bypassed. Without a region or an
  // operation, the field's own method still runs.
  leaveToAdapter(PasswordField, 'GetText', 'SetSecureTextEntry', 'IsSecureTextEntrySet');
  leaveToAdapter(PasswordField, 'SetPlaceholderText', 'SetTextPadding', 'SetTextSize', 'SetUserInputCharacterLimit');
  leaveToAdapter(PasswordField, 'GetTextSelectionStart', 'GetTextSelectionEnd');
  alsoCallAdapter(PasswordField, 'SetFocus', 'RequestKeyboardOpen', 'RequestKeyboardClose');
  alsoCallAdapter(PasswordField, 'SetEditable', 'SetTextSelectionIndices');
}
