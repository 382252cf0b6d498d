import { getClass } from '../platform/PlatformInterface';
import { KeyEvent } from './KeyEvent';
import { KeyModifiers, ModifierMask } from './keyModifiers';

const KEY_NAMES = [
  ...['Home', 'End', 'PageUp', 'PageDown', 'LeftShift', 'RightShift', 'LeftCtrl', 'RightCtrl', 'Escape', 'Tab'],
  ...['Left', 'Right', 'Up', 'Down', 'Enter', 'Return', 'Space', 'Delete'],
  ...'ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789',
  ...['F1', 'F2', 'F3', 'F4', 'F5', 'F6', 'F7', 'F8', 'F9', 'F10', 'F11', 'F12'],
];

/** The keyboard: the platform's key codes by name, the keys held down and the modifiers of the last event. */
export class _Keyboard {
  /** Key name to platform code: `KeyCodes.Enter`, `KeyCodes.A`, `KeyCodes.F1`, … */
  KeyCodes: Record<string, number>;
  private m_pressedKeys: Set<number>;
  m_lastKeyEvent: KeyEvent;

  constructor() {
    const getCode = getClass('com.vantrel.android.pyx.JavaScriptUiContext').GetStaticFunction(
      'getCodeForKey',
      'java.lang.String',
      'int',
    );
    this.KeyCodes = Object.fromEntries(KEY_NAMES.map((name) => [name, getCode.Call(name)]));
    this.m_pressedKeys = new Set();
    this.m_lastKeyEvent = new KeyEvent(-1, -1, KeyModifiers.NONE, false);
  }

  /** Returns a copy of the modifier masks. */
  private get KeyModifiers(): Record<keyof typeof KeyModifiers, number> {
    return { ...KeyModifiers };
  }

  /** Whether the key with this code went down and has not come up. */
  IsKeyPressed(code: number): boolean {
    return this.m_pressedKeys.has(code);
  }

  // Modifiers

  /** Without an event, it looks at the last key event. */
  IsAltPressed(event?: KeyEvent | null): boolean {
    return this._HasAnyOf(ModifierMask.Alt, event);
  }

  /** Without an event, it looks at the last key event. */
  IsShiftPressed(event?: KeyEvent | null): boolean {
    return this._HasAnyOf(ModifierMask.Shift, event);
  }

  /** Without an event, it looks at the last key event. */
  IsCtrlPressed(event?: KeyEvent | null): boolean {
    return this._HasAnyOf(ModifierMask.Ctrl, event);
  }

  /** Without an event, it looks at the last key event. */
  IsMetaPressed(event?: KeyEvent | null): boolean {
    return this._HasAnyOf(ModifierMask.Meta, event);
  }

  /** Without an event, it looks at the last key event. */
  IsSymPressed(event?: KeyEvent | null): boolean {
    return this._HasAnyOf(KeyModifiers.SYM, event);
  }

  /** Without an event, it looks at the last key event. */
  IsFunctionPressed(event?: KeyEvent | null): boolean {
    return this._HasAnyOf(KeyModifiers.FUNCTION, event);
  }

  /** Without an event, it looks at the last key event. */
  IsCapsLockOn(event?: KeyEvent | null): boolean {
    return this._HasAnyOf(KeyModifiers.CAPS_LOCK_ON, event);
  }

  /** Without an event, it looks at the last key event. */
  IsNumLockOn(event?: KeyEvent | null): boolean {
    return this._HasAnyOf(KeyModifiers.NUM_LOCK_ON, event);
  }

  /** Without an event, it looks at the last key event. */
  IsScrollLockOn(event?: KeyEvent | null): boolean {
    return this._HasAnyOf(KeyModifiers.SCROLL_LOCK_ON, event);
  }

  /** True when no modifier is held; the locks do not count. Without an event, it looks at the last key event. */
  HasNoModifiers(event?: KeyEvent | null): boolean {
    return !this._HasAnyOf(ModifierMask.Held, event);
  }

  /** Records the event as the last one, and marks its key as held or released. */
  _RecordKeyEvent(event: KeyEvent, isDown: boolean, isUp: boolean): void {
    this.m_lastKeyEvent = event;
    if (isDown) this.m_pressedKeys.add(event.Code);
    if (isUp) this.m_pressedKeys.delete(event.Code);
  }

  private _HasAnyOf(mask: number, event?: KeyEvent | null): boolean {
    return ((event ?? this.m_lastKeyEvent).KeyModifiers & mask) !== 0;
  }
}

let keyboard: _Keyboard | null = null;

/** Returns the keyboard singleton. The first call creates it and asks the host for the key codes. */
export function _GetKeyboard(): _Keyboard {
  keyboard ??= new _Keyboard();
  return keyboard;
}
