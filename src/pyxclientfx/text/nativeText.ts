import {
  HorizontalAlignment as Horizontal,
  type HorizontalAlignment,
  VerticalAlignment as Vertical,
} from '../core/enums';
import type { HostObject } from '../core/hostFunctions';
import { LOGI } from '../core/log';
import { type HasPlatformTarget, nativeMethod, nativeService } from '../core/platform/nativeMethod';
import { getClass } from '../core/platform/PlatformInterface';

const UI = 'com.vantrel.android.pyx.JavaScriptUi';
const TEXT_VIEW = 'android.widget.TextView';
const EDIT_TEXT = 'android.widget.EditText';

/** Takes the colour as ARGB. */
export const setTextColor = nativeMethod<[argb: number]>(TEXT_VIEW, 'setTextColor', 'int');
export const setGravity = nativeMethod<[gravity: number]>(TEXT_VIEW, 'setGravity', 'int');
export const setSingleLine = nativeMethod<[isSingleLine: boolean]>(TEXT_VIEW, 'setSingleLine', 'boolean');
export const setTextIsSelectable = nativeMethod<[isSelectable: boolean]>(TEXT_VIEW, 'setTextIsSelectable', 'boolean');
export const setHint = nativeMethod<[text: string]>(TEXT_VIEW, 'setHint', 'java.lang.CharSequence');
export const getSelectionStart = nativeMethod<[], number>(EDIT_TEXT, 'getSelectionStart', '', 'int');
export const getSelectionEnd = nativeMethod<[], number>(EDIT_TEXT, 'getSelectionEnd', '', 'int');

const setTransformationMethod = nativeMethod<[transformation: HostObject | null]>(
  TEXT_VIEW,
  'setTransformationMethod',
  'android.text.method.TransformationMethod',
);
const createTransformationMethod = getClass(UI).GetStaticFunction(
  'createTransformationMethod',
  'int',
  'android.text.method.TransformationMethod',
);
const getEditTextValue = nativeService<[], string | null>(UI, 'getEditTextValue', EDIT_TEXT, 'java.lang.String');

/** Shows the text in upper case (1), in lower case (2), capitalised (3) or unchanged (null). */
export function transformText(view: HasPlatformTarget, code: number | null): void {
  if (view.m_platformTarget) setTransformationMethod(view, code && createTransformationMethod.Call(code));
}

/** Returns the text of a native edit field, or an empty string if the field is destroyed. */
export function readEditText(view: HasPlatformTarget): string {
  return getEditTextValue(view) ?? '';
}

const HORIZONTAL_GRAVITY: Record<number, number> = {
  [Horizontal.Left]: 3,
  [Horizontal.Center]: 1,
  [Horizontal.Right]: 5,
  [Horizontal.Justify]: 3,
};
const VERTICAL_GRAVITY: Record<number, number> = { [Vertical.Top]: 48, [Vertical.Middle]: 16, [Vertical.Bottom]: 80 };

/** Combines both alignments into the native view's gravity value. */
export function textGravity(horizontal: HorizontalAlignment, vertical: Vertical): number {
  if (horizontal === Horizontal.Justify) {
    LOGI('Justified text alignment not supported on Android. Using left alignment instead.');
  }
  return (HORIZONTAL_GRAVITY[horizontal] ?? 0) | (VERTICAL_GRAVITY[vertical] ?? 0);
}
