import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import type { Host } from '../../../host/createHost';
import type { PortableUiEditTextView } from '../../../host/views/text/PortableUiEditTextView';
import { startWidgets } from '../../../test/startWidgets';
import { VerticalAlignment } from '../core/enums';
import { portableUiAdapters } from '../core/portableUi';
import { shared } from '../core/shared';
import { ColorScheme } from '../theming/ColorScheme';
import { PasswordField } from './PasswordField';
import { TextField } from './TextField';
import { TextInputView } from './TextInputView';
import { WpfPasswordControl } from './WpfPasswordControl';

const MASKS = (count: number) => '\u25CF'.repeat(count);

let host: Host;
let input: TextInputView;
let field: PortableUiEditTextView;

beforeAll(() => {
  host = startWidgets();
});

beforeEach(() => use(new TextInputView()));

function use<T extends TextInputView>(view: T): T {
  shared.s_context!.GetDefaultViewContext()!.GetContainerView()!.AddView(view);
  input = view;
  field = host.nativeOf<PortableUiEditTextView>(view);
  return view;
}

/** Simulates the user: places the caret or selects a range, then types, pastes or deletes. */
function edit(start: number, end: number, text: string): void {
  field.select(start, end);
  if (text === '⌫') field.keyPressed('Backspace');
  else if (text === '⌦') field.keyPressed('Delete');
  else field.insert(text);
}

function focus(): void {
  input.SetFocus();
  host.run();
}

it('shows a border, and reports what is typed with the text up to date', () => {
  expect(field.border).toEqual({ size: 1, color: ColorScheme.Current.DefaultControlBorder, sides: 15 });
  const seen: string[] = [];
  input.OnChange = () => {
    seen.push(`${input.GetText()}|${input.GetUserInputText()}|${input.GetTextSelectionStart()}`);
    return true;
  };
  edit(0, 0, 'ab');
  edit(1, 1, 'x');
  input.SetText('q');
  expect(seen).toEqual(['ab|ab|2', 'axb|axb|2', 'q|q|1']);
});

it('keeps the caret position when a script changes the text', () => {
  input.SetText('abcdef');
  input.SetTextSelectionIndices(2, 4);
  input.SetText('ABCDEF');
  expect([input.GetTextSelectionStart(), input.GetTextSelectionEnd()]).toEqual([2, 4]);
  input.SetText('abc');
  expect([input.GetTextSelectionStart(), input.GetTextSelectionEnd()]).toEqual([2, 3]);
});

it('limits what the user types, not what scripts set', () => {
  input.SetUserInputCharacterLimit(3);
  edit(0, 0, 'abcd');
  expect(input.GetText()).toBe('abc');
  input.SetText('abcdef');
  edit(6, 6, 'g');
  expect(input.GetText()).toBe('abcdef');
});

it('has one background when read-only and another when editable', () => {
  input.SetBackgroundColor(0xffffffff);
  input.SetEditable(false);
  edit(0, 0, 'a');
  expect([input.GetText(), field.background]).toEqual(['', 0]);
  input.SetBackgroundColor(0x112233ff);
  expect(field.background).toBe(0);
  input.SetDisabledBackground(0x00ff00ff);
  expect(field.background).toBe(0x00ff00ff);
  input.SetEditable(true);
  expect(field.background).toBe(0x112233ff);
});

it('stays editable when it is disabled, but its text cannot be selected', () => {
  input.SetEnabled(false);
  expect([field.isSelectable, field.isEditable]).toEqual([false, true]);
  input.SetEnabled(true);
  expect(field.isSelectable).toBe(true);
});

describe('focus', () => {
  it('calls OnFocusChanged once when the field reports it, and twice when it comes by message', () => {
    const calls: string[] = [];
    input.OnFocus = () => !calls.push('OnFocus');
    input.OnBlur = () => !calls.push('OnBlur');
    input.OnFocusChanged = (isFocused) => !calls.push(`OnFocusChanged ${isFocused}`);
    focus();
    expect(shared.s_focusedViewId).toBe(input.GetId());
    expect(calls).toEqual(['OnFocusChanged true', 'OnFocus']);
    input.RequestKeyboardClose();
    host.run();
    expect(shared.s_focusedViewId).toBe(-1);
    expect(calls.splice(0)).toEqual(['OnFocusChanged true', 'OnFocus', 'OnFocusChanged false', 'OnBlur']);
    field.message(-16);
    expect(calls).toEqual(['OnFocusChanged true', 'OnFocusChanged true', 'OnFocus']);
  });

  it('changes are ignored once the field is destroyed', () => {
    const onBlur = vi.fn(() => true);
    input.OnBlur = onBlur;
    input._RemoveFromParent();
    expect(input._OnBlur()).toBe(false);
    expect(onBlur).not.toHaveBeenCalled();
  });
});

describe('the return key', () => {
  it('arrives as a line feed in the text, which is removed if a hook handles it', () => {
    const onChange = vi.fn(() => false);
    input.OnChange = onChange;
    edit(0, 0, 'a\nb');
    expect(input.GetText()).toBe('a\nb');
    expect(onChange).toHaveBeenCalledTimes(1);
    input.OnReturnKeyPress = () => true;
    edit(0, 0, 'x\ny');
    expect([input.GetText(), input.GetUserInputText(), input.GetTextSelectionStart()]).toEqual(['xyab', 'xyab', 2]);
    expect(onChange).toHaveBeenCalledTimes(1);
  });

  it('may submit the text: what the hook leaves in the field is kept', () => {
    input.OnReturnKeyPress = () => {
      input.SetText('');
      return true;
    };
    edit(0, 0, 'hello\n');
    expect([input.GetText(), input.GetUserInputText()]).toEqual(['', '']);
  });

  it('is reported once per press', () => {
    const onReturn = vi.fn(() => false);
    input.OnReturnKeyPress = onReturn;
    host.type(input, 'Pump 4\n');
    expect([input.GetText(), onReturn.mock.calls.length]).toEqual(['Pump 4', 1]);
  });

  it('also reaches the hook as a key event', () => {
    const { Enter, A } = shared.s_context!.Keyboard.KeyCodes;
    const press = (code: number) => {
      const event = JSON.stringify({ eventTime: 0, code, keyModifiers: 0, isRepeat: false });
      return (globalThis as never as Record<string, (...args: unknown[]) => boolean>)[
        '__onPyxClientFxJsPlatformContextKeyboardEvent'
      ](3, input.GetId(), event);
    };
    input.OnReturnKeyPress = () => true;
    input.OnKeyDown = () => false;
    expect([press(Enter), press(A)]).toEqual([true, false]);
  });
});

describe('a secure entry', () => {
  beforeEach(() => {
    input.SetText('abcdef');
    input.SetSecureTextEntry(true);
  });

  it('shows mask characters, and the text again when it is no longer secure', () => {
    expect([input.GetText(), input.GetUserInputText()]).toEqual([MASKS(6), 'abcdef']);
    input.SetSecureTextEntry(false);
    expect([input.GetText(), input.GetUserInputText()]).toEqual(['abcdef', 'abcdef']);
  });

  it.each([
    ['a letter in the middle', 1, 1, 'X', 'aXbcdef'],
    ['a letter at the end', 6, 6, 'X', 'abcdefX'],
    ['a pasted text', 2, 2, 'XYZ', 'abXYZcdef'],
    ['a mask character', 2, 2, MASKS(1), `ab${MASKS(1)}cdef`],
    ['a letter over a selection', 1, 4, 'X', 'aXef'],
    ['a longer text over a selection', 1, 2, 'XYZ', 'aXYZcdef'],
    ['backspace', 3, 3, '⌫', 'abdef'],
    ['delete', 3, 3, '⌦', 'abcef'],
    ['backspace over a selection', 1, 5, '⌫', 'af'],
    ['a letter over everything', 0, 6, 'X', 'X'],
    ['backspace over everything', 0, 6, '⌫', ''],
  ])('tracks %s', (_edit, start, end, text, expected) => {
    edit(start, end, text);
    expect([input.GetUserInputText(), input.GetText()]).toEqual([expected, MASKS(expected.length)]);
  });

  it('tracks edits on a host that moves the caret only after reporting the change', () => {
    field.text = `${MASKS(1)}X${MASKS(5)}`;
    field.select(0, 0);
    input._OnChange();
    expect([input.GetUserInputText(), input.GetText()]).toEqual(['aXbcdef', MASKS(7)]);
  });

  it('accepts a text that a script sets, and keeps nothing of the old one', () => {
    input.SetText('new');
    expect([input.GetText(), input.GetUserInputText()]).toEqual([MASKS(3), 'new']);
    input.SetText(input.GetText());
    expect(input.GetUserInputText()).toBe('new');
    input.SetText('');
    expect(input.GetUserInputText()).toBe('');
  });
});

it('leaves the mask character alone in an ordinary field', () => {
  edit(0, 0, `a${MASKS(1)}b`);
  expect([input.GetText(), input.GetUserInputText()]).toEqual([`a${MASKS(1)}b`, `a${MASKS(1)}b`]);
});

describe('a text field', () => {
  it('lets the host mask it, holds the real text and consumes the return key', () => {
    const textField = use(new TextField());
    textField.SetKeyboardType(2);
    textField.SetReturnKeyType(3);
    textField.SetSecureTextEntry(true);
    edit(0, 0, 'se\ncret');
    expect([textField.GetText(), textField.GetUserInputText()]).toEqual(['secret', 'secret']);
    expect(field).toMatchObject({ isSecure: true, keyboardType: 2, returnKeyType: 3 });
    expect(textField.IsSecureTextEntrySet()).toBe(true);
    expect(field.call('_OnClearButtonPress', 'Boolean')).toBe(true);
  });
});

it('forwards its text methods to its adapter, if the host has one', () => {
  const calls: unknown[][] = [];
  const adapter = {
    Initialize: () => {},
    Terminate: () => {},
    SetText: (...args: unknown[]) => calls.push(args),
    GetText: () => 'from the adapter',
  };
  portableUiAdapters.set('TextInputView', adapter);
  const forwards = input as unknown as Record<string, (...args: unknown[]) => unknown>;
  forwards.PortableUiSetText('a');
  expect([calls, forwards.PortableUiGetText()]).toEqual([[[input, 'a']], 'from the adapter']);
  portableUiAdapters.delete('TextInputView');
  expect(forwards.PortableUiGetText()).toBeUndefined();
});

it('controls the password box of a desktop host', () => {
  const control = new WpfPasswordControl();
  const box: Record<string, unknown> = {};
  const sent: unknown[] = [];
  Object.assign(host.nativeOf(control), {
    get_Content: () => ({
      set_Password: (password: string) => Object.assign(box, { password }),
      get_Password: () => box.password,
      set_VerticalContentAlignment: (alignment: string) => Object.assign(box, { alignment }),
    }),
    View_SetPasswordBoxEnabled: (isEnabled: boolean) => sent.push(isEnabled),
    View_SetPasswordBackgroundColor: (color: number) => sent.push(color >>> 0),
  });
  control.Password = 'secret';
  control.SetTextVerticalAlignment(VerticalAlignment.Middle);
  expect([control.Password, box.alignment]).toEqual(['secret', 'Center']);
  control.SetBackgroundColor(0xffffffff);
  control.SetEditable(false);
  control.SetEditable(true);
  expect(sent).toEqual([0xffffffff, false, 0, true, 0xffffffff]);

  const owner = new PasswordField();
  owner.OnFocus = () => true;
  control.PasswordField = owner;
  expect([control._OnFocusGained(), control._OnFocusLost()]).toEqual([true, false]);
});

describe('a password field', () => {
  it('is a masked text field that reports to its own hooks', () => {
    const password = new PasswordField();
    shared.s_context!.GetDefaultViewContext()!.GetContainerView()!.AddView(password);
    const inner = password.m_textField!;
    field = host.nativeOf<PortableUiEditTextView>(inner);
    const onChange = vi.fn(() => true);
    password.OnChange = onChange;
    edit(0, 0, 'a\nb');
    expect([password.GetText(), field.isSecure, password.IsSecureTextEntrySet()]).toEqual(['a\nb', true, true]);
    expect(onChange).toHaveBeenCalledTimes(1);
    password.SetPlaceholderText('Password');
    expect([field.hint, password.SetFocus()]).toEqual(['', true]);

    password._RemoveFromParent();
    expect([inner.__destroyed, password.m_textField, password.GetText()]).toEqual([true, null, '']);
  });
});

it('ignores what the user types after its screen has closed', () => {
  input.OnChange = vi.fn(() => {
    input._RemoveFromParent();
    return true;
  });
  host.type(input, 'abc');
  field.edit('abcd', 4);
  expect(input.OnChange).toHaveBeenCalledOnce();
});
