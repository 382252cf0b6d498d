/*
 * Tables of operations for labels, input fields, formatted text and links. Small groups of
 * operations are built once and spread into the entries that need them, nearly all aimed at the
 * region's delegate. Labels forward their font and label operations directly, while text inputs
 * use the font operations only where the host offers them and ignore the label ones. Focus and
 * text changes come back through `callbacks`.
 */
import type { PasswordField } from '../../text/PasswordField';
import type { TextInputView } from '../../text/TextInputView';
import { toDelegate, toDelegateIfOffered, withoutEffect } from './forwards';
import { type RegionCallbacks, widgetAdapter } from './widgetAdapter';

/**
 * Forwarded without asking whether the host has them, so each entry that spreads this needs a
 * delegate with all four.
 */
const plainText = toDelegate(['SetText', 'SetTextAlignment', 'SetTextVerticalAlignment', 'SetIsMultiline']);
const padding = toDelegate([], { _SetPlatformTextPadding: 'SetTextPadding' });

/**
 * The widget's names on the left, the delegate's on the right. `TextView` uses the table as it is,
 * and `input` passes it as the `renamed` argument of `toDelegateIfOffered`.
 */
const FONT = {
  _SetPlatformTextColor: 'SetTextColor',
  _SetPlatformTextSize: 'SetTextSize',
  _SetPlatformTextWeight: 'SetTextWeight',
  _SetPlatformTextStyle: 'SetTextStyle',
};
/**
 * `Object.keys` is typed as plain strings. The cast brings back the literal names, from which the
 * operations get their types.
 */
const FONT_OPERATIONS = Object.keys(FONT) as (keyof typeof FONT)[];
/**
 * Real operations for `TextView`, but without effect in `input`. A name added here therefore
 * changes both.
 */
const LABEL_OPERATIONS = [
  'SetTextTransform',
  'SetTextLineBreakMode',
  'DisableTextSelection',
  'EnableTextSelection',
  'SetAutoFontScaling',
] as const;

/**
 * What a password field has in common with the other inputs. It leaves out `plainText`, so
 * `PasswordField` lists its own `SetText`. Where the host can't tell the selection, both ends read
 * as 0.
 */
const entry = {
  ...toDelegate(['GetText', 'SetPlaceholderText']),
  ...toDelegateIfOffered(['SetEditable', 'SetFocus', 'RequestKeyboardOpen', 'RequestKeyboardClose']),
  ...toDelegateIfOffered(['SetTextSelectionIndices']),
  ...toDelegateIfOffered(['GetTextSelectionStart', 'GetTextSelectionEnd'], 0),
};

/**
 * The availability test uses the host's name: `_SetPlatformTextColor` looks for `SetTextColor` on
 * the delegate, and returns undefined if that is absent.
 */
const input = {
  ...plainText,
  ...padding,
  ...entry,
  ...toDelegateIfOffered(FONT_OPERATIONS, undefined, FONT),
  ...withoutEffect(LABEL_OPERATIONS),
  ...toDelegateIfOffered(['SetUserInputCharacterLimit', 'DisableSystemViewAutoCorrection']),
};

/**
 * Shared by `TextInputView` and `TextField`. `PasswordField` has its own callback, since it
 * reports a change through another hook and no focus at all.
 */
const inputCallbacks: RegionCallbacks<TextInputView> = {
  OnFocusAcquired: (view) => void view._OnFocus(),
  OnFocusLost: (view) => void view._OnBlur(),
  OnTextChanged: (view) => void view._OnChange(),
};

export const textAdapters = {
  TextView: {
    ...widgetAdapter({ region: 'TextBlock', delegate: 'CompatTextViewRegionDelegate' }),
    ...plainText,
    ...padding,
    ...toDelegate([...LABEL_OPERATIONS, 'MeasureTextWidth', 'Measure'], FONT),
  },

  TextInputView: {
    ...widgetAdapter({ region: 'TextInput', delegate: 'CompatTextInputViewRegionDelegate', callbacks: inputCallbacks }),
    ...input,
  },

  TextField: {
    ...widgetAdapter({ region: 'TextField', delegate: 'CompatTextFieldRegionDelegate', callbacks: inputCallbacks }),
    ...input,
    ...toDelegateIfOffered(['SetKeyboardType', 'SetReturnKeyType']),
    ...withoutEffect(['SetSecureTextEntry']),
    ...withoutEffect(['EnableSystemViewCloseButton', 'DisableSystemViewCloseButton']),
    ...withoutEffect(['IsSecureTextEntrySet'], false),
  },

  PasswordField: {
    ...widgetAdapter<PasswordField>({
      region: 'PasswordField',
      delegate: 'CompatPasswordFieldRegionDelegate',
      callbacks: { OnTextChanged: (field) => void field.OnChange() },
    }),
    ...entry,
    ...toDelegate(['SetText', 'SetTextPadding', 'SetTextSize', 'SetUserInputCharacterLimit']),
    ...toDelegate(['SetSecureTextEntry', 'IsSecureTextEntrySet']),
    ...withoutEffect(['SetTextColor', 'SetBackgroundColor', 'SetDisabledBackground']),
    ...withoutEffect(['SetTextAlignment', 'SetTextWeight', 'SetTextStyle']),
  },

  /** The region doesn't report a press on a link. */
  FormattedTextView: {
    ...widgetAdapter({
      region: 'FormattedTextBlock',
      factory: 'CreateFormattedTextBlock',
      delegate: 'CompatFormattedTextViewRegionDelegate',
    }),
    ...plainText,
    ...toDelegate(['SetFormattedText', 'SetTextLineBreakMode', 'SetIsHyperlinkUnderlined', 'SetHyperlinkTextColor']),
    ...withoutEffect(['_SetPlatformTextSize']),
  },

  Hyperlink: { ...widgetAdapter(), ...withoutEffect(['SetURI']) },
};
