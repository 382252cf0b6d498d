/*
 * Drives the whole-number and decimal fields through the host's native field, so that each text
 * takes the same path as a user's typing. A typed text replaces the old one, the change makes the
 * view judge it, and the hook that runs last gives the verdict. Further cases end the entry with
 * Return or a lost focus and check the completed text. The German cases change a locale that the
 * whole file shares, so they put it back before the next group runs.
 */
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import type { Host } from '../../../../host/createHost';
import type { PortableUiEditTextView } from '../../../../host/views/text/PortableUiEditTextView';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { host as hostFunctions } from '../../core/hostFunctions';
import { View } from '../../views/View';
import { FloatInputView } from './FloatInputView';
import { IntInputView } from './IntInputView';
import type { NumericInputView } from './NumericInputView';

let host: Host;

// The host exists only once the tests run, so the tables passed to `it.each`, which are built
// earlier, can't use it.
beforeAll(() => {
  host = startFramework();
});

/**
 * Selects the whole text first, so that the insertion replaces it in a single change instead of
 * adding to it.
 */
function type(view: NumericInputView, text: string): void {
  const field = host.nativeOf<PortableUiEditTextView>(view);
  field.select(0, field.text.length);
  field.insert(text);
}

/**
 * Returns the verdict of the last report, or null if neither hook ran.
 */
function isAccepted(view: NumericInputView, text: string): boolean | null {
  let isValid: boolean | null = null;
  view.OnValidChange = () => {
    isValid = true;
    return true;
  };
  view.OnInvalidChange = () => {
    isValid = false;
    return true;
  };
  // A new field is already empty, so typing "" into it would change nothing and report nothing.
  // The invalid "z" makes the text that follows a real change.
  type(view, 'z');
  type(view, text);
  return isValid;
}

describe('a field for whole numbers', () => {
  it.each(['', '-', '+7', '-0', ' 42 ', '-2147483648', '2147483647'])('accepts "%s"', (text) => {
    expect(isAccepted(new IntInputView(), text)).toBe(true);
  });

  // 2147483648 is 2 ** 31, one above the largest value. "1.5", "1e3" and "0x1F" are numbers, but
  // not digits alone. A lone "+" is refused although a lone "-" passes as a beginning.
  it.each(['12a', '--1', '2147483648', '1.5', '1e3', '0x1F', '+'])('refuses "%s"', (text) => {
    expect(isAccepted(new IntInputView(), text)).toBe(false);
  });

  it('keeps to its bounds, and remembers the last valid text', () => {
    const view = new IntInputView();
    view.SetMinValue(0);
    view.SetMaxValue(100);
    // 150 and -5 fail the check of the bounds, which comes before the text is remembered, so "100"
    // stays the last valid text.
    expect([isAccepted(view, '100'), isAccepted(view, '150'), isAccepted(view, '-5')]).toEqual([true, false, false]);
    expect(view.GetLastValidInput()).toBe('100');
    // "-" has no number yet, so `GetInt` gives NaN. Comparisons with NaN are false, which lets the
    // text past both bounds.
    expect([isAccepted(view, '-'), view.GetLastValidInput(), view.GetInt()]).toEqual([true, '-', Number.NaN]);
  });

  it('does not report endlessly when a hook restores a text that is also invalid', () => {
    const view = new IntInputView();
    let reports = 0;
    view.OnInvalidChange = () => {
      reports++;
      // The first report writes "a", the very text being announced, which the view ignores. The
      // limit of 4 leaves room for a few nested reports, but not for a loop.
      view.SetText(reports % 2 ? 'a' : 'b');
      return true;
    };
    type(view, 'a');
    expect(reports).toBeLessThan(4);
  });
});

describe('a field for decimal numbers', () => {
  it.each(['', '-', '.5', '1.', '1,5', '1,234', '1e-3', '-Infinity', '0x1F', ' '])('accepts "%s"', (text) => {
    expect(isAccepted(new FloatInputView(), text)).toBe(true);
  });

  // `Number` would read "0b1" as 1, so `isFloat` rules out that prefix itself. It reads "-0x1F"
  // and "infinity" as NaN.
  it.each(['.', '1,5,2', 'abc', '0b1', '-0x1F', 'infinity'])('refuses "%s"', (text) => {
    expect(isAccepted(new FloatInputView(), text)).toBe(false);
  });
});

describe('in German', () => {
  beforeAll(() => {
    hostFunctions.__PYXCLIENTFXJS_LOCALE = 'de';
  });

  afterAll(() => {
    hostFunctions.__PYXCLIENTFXJS_LOCALE = undefined;
  });

  // "5" becomes "5.0" in the converter and is shown as "5,0", while the stored form keeps the
  // point. A text that the converter leaves alone keeps the sign the user typed, as "1.5" does.
  it.each([
    ['1,5', true, '1,5', '1.5'],
    ['1.5', true, '1.5', '1.5'],
    ['5', true, '5,0', '5.0'],
    ['1,5,2', false, '1,5,2', '1.5.2'],
  ])('"%s" is accepted: %s; it is completed to "%s", and stored as "%s"', (text, isValid, completed, stored) => {
    const view = new FloatInputView();
    expect(isAccepted(view, text)).toBe(isValid);
    view._OnReturnKeyPress();
    expect([view.GetText(), view.GetNumberText()]).toEqual([completed, stored]);
  });
});

describe('when the user is done', () => {
  it.each([
    [IntInputView, '', '0'],
    [IntInputView, '-', '0'],
    [IntInputView, '-0', '0'],
    [IntInputView, '42', '42'],
    [IntInputView, '12a', '12a'],
    [FloatInputView, '', '0.0'],
    [FloatInputView, '-', '0.0'],
    [FloatInputView, '-0.0', '0.0'],
    [FloatInputView, '5', '5.0'],
    [FloatInputView, '1.', '1.'],
    [FloatInputView, '1e-3', '1e-3'],
    [FloatInputView, 'abc', 'abc'],
  ])('%o turns "%s" into "%s" before the hooks run', (ViewClass, text, expected) => {
    const view = new ViewClass();
    const seen: string[] = [];
    // `push` returns the new length, so the hook returns true, and the calls below must pass that
    // on.
    view.OnReturnKeyPress = () => !!seen.push(view.GetText());
    view.OnBlur = () => !!seen.push(view.GetText());
    type(view, text);
    expect(view._OnReturnKeyPress()).toBe(true);
    // Return has already completed the text, so it is typed again to show that losing the focus
    // completes it too.
    type(view, text);
    expect(view._OnBlur()).toBe(true);
    expect(seen).toEqual([expected, expected]);
  });

  it('the field no longer counts as the focused view, and its focus listeners are told', () => {
    const view = new IntInputView();
    rootView().AddView(view);
    const changes: boolean[] = [];
    view.RegisterFocusChangedMessageListener((isFocused) => !!changes.push(isFocused));
    view.SetFocus();
    // Runs the host so that the change of focus has taken effect before it is checked.
    host.run();
    expect(View.GetFocusedView()).toBe(view);
    view.RequestKeyboardClose();
    host.run();
    expect(View.GetFocusedView()).toBeNull();
    expect(changes).toEqual([true, false]);
  });
});
