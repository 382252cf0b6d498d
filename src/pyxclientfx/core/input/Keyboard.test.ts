import { beforeEach, expect, it, vi } from 'vitest';
import { startFramework } from '../../../../test/startFramework';
import { View } from '../../views/View';
import { UiContext } from '../contexts/UiContext';
import { KeyModifiers } from './keyModifiers';

const host = startFramework();
const context = UiContext.GetContext()!;
const keyboard = context.Keyboard;
const PREVIEW_DOWN = 1;
const DOWN = 3;
const UP = 4;

function sendKey(type: number, code: number, { viewId = -1, keyModifiers = 0 } = {}): boolean {
  const event = JSON.stringify({ eventTime: 1, code, keyModifiers, isRepeat: false });
  return (
    globalThis as unknown as Record<string, (...args: unknown[]) => boolean>
  ).__onPyxClientFxJsPlatformContextKeyboardEvent(type, viewId, event);
}

beforeEach(() => void vi.restoreAllMocks());

it('has a distinct code for each key', () => {
  const codes = Object.values(keyboard.KeyCodes);
  expect(codes).toHaveLength(66);
  expect(new Set(codes).size).toBe(66);
});

it('tracks which keys are held down', () => {
  const { A } = keyboard.KeyCodes;
  sendKey(DOWN, A);
  sendKey(DOWN, A);
  expect(keyboard.IsKeyPressed(A)).toBe(true);
  sendKey(UP, A);
  expect(keyboard.IsKeyPressed(A)).toBe(false);
});

it('reads the modifiers of the last key event unless it is given one', () => {
  sendKey(DOWN, 1, { keyModifiers: KeyModifiers.SHIFT_LEFT | KeyModifiers.CAPS_LOCK_ON });
  const shifted = keyboard.m_lastKeyEvent;
  expect(keyboard.IsShiftPressed()).toBe(true);
  expect(keyboard.IsCtrlPressed()).toBe(false);
  expect(keyboard.HasNoModifiers()).toBe(false);
  sendKey(UP, 1, { keyModifiers: KeyModifiers.CAPS_LOCK_ON });
  expect(keyboard.IsShiftPressed()).toBe(false);
  expect(keyboard.HasNoModifiers()).toBe(true);
  expect(shifted.IsShiftPressed()).toBe(true);
  expect(shifted.IsCapsLockOn()).toBe(true);
});

it('calls the hook first for preview events, and the listeners first for key events', () => {
  const listener = vi.fn(() => true);
  const hook = vi.spyOn(context, 'OnKeyDown');
  context.RegisterMessageListener('EKD', listener);
  expect(sendKey(DOWN, 1)).toBe(true);
  expect(hook).not.toHaveBeenCalled();

  const previewListener = vi.fn();
  vi.spyOn(context, 'OnPreviewKeyDown').mockReturnValue(true);
  context.RegisterMessageListener('PKD', previewListener);
  expect(sendKey(PREVIEW_DOWN, 1)).toBe(true);
  expect(previewListener).not.toHaveBeenCalled();
});

it("delivers a view's key event to that view only", () => {
  const view = new View();
  const onKeyDown = vi.spyOn(view, 'OnKeyDown').mockReturnValue(true);
  const contextHook = vi.spyOn(context, 'OnKeyDown');
  expect(sendKey(DOWN, 7, { viewId: view.GetId() })).toBe(true);
  expect(onKeyDown.mock.calls[0][0].Code).toBe(7);
  expect(sendKey(DOWN, 7, { viewId: 99999 })).toBe(false);
  expect(contextHook).not.toHaveBeenCalled();
});

it('ignores unknown types of key event and keeps the last event', () => {
  const last = keyboard.m_lastKeyEvent;
  expect(sendKey(5, 1)).toBe(false);
  expect(host.log.at(-1)).toEqual({ level: 'warning', namespace: 'Portable UI', message: 'Unknown KeyEvent: [5]' });
  expect(keyboard.m_lastKeyEvent).toBe(last);
});
