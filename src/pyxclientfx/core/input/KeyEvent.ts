import { uiContext } from '../shared';
import type { _Keyboard } from './Keyboard';

/** What the host sends for a key. */
interface KeyEventArgs {
  eventTime: number;
  code: number;
  keyModifiers: number;
  isRepeat: boolean;
}

/** A key that went down or up, and the modifiers held with it. */
export class KeyEvent {
  private m_eventTime: number;
  private m_code: number;
  private m_keyModifiers: number;
  private m_isRepeat: boolean;

  constructor(eventTime: number, code: number, keyModifiers: number, isRepeat: boolean) {
    this.m_eventTime = eventTime;
    this.m_code = code;
    this.m_keyModifiers = keyModifiers;
    this.m_isRepeat = isRepeat;
  }

  static GetKeyEventFromArgs(args: KeyEventArgs): KeyEvent {
    return new KeyEvent(args.eventTime, args.code, args.keyModifiers, args.isRepeat);
  }

  public get EventTime(): number {
    return this.m_eventTime;
  }

  /** The platform's key code; compare it with the keyboard's `KeyCodes`. */
  get Code(): number {
    return this.m_code;
  }

  get KeyModifiers(): number {
    return this.m_keyModifiers;
  }

  get IsRepeat(): boolean {
    return this.m_isRepeat;
  }

  public IsAltPressed(): boolean {
    return keyboard().IsAltPressed(this);
  }

  IsShiftPressed(): boolean {
    return keyboard().IsShiftPressed(this);
  }

  public IsSymPressed(): boolean {
    return keyboard().IsSymPressed(this);
  }

  IsCtrlPressed(): boolean {
    return keyboard().IsCtrlPressed(this);
  }

  public IsMetaPressed(): boolean {
    return keyboard().IsMetaPressed(this);
  }

  public IsFunctionPressed(): boolean {
    return keyboard().IsFunctionPressed(this);
  }

  IsCapsLockOn(): boolean {
    return keyboard().IsCapsLockOn(this);
  }

  public IsNumLockOn(): boolean {
    return keyboard().IsNumLockOn(this);
  }

  public IsScrollLockOn(): boolean {
    return keyboard().IsScrollLockOn(this);
  }

  public HasNoModifiers(): boolean {
    return keyboard().HasNoModifiers(this);
  }
}

function keyboard(): _Keyboard {
  return uiContext().Keyboard;
}
