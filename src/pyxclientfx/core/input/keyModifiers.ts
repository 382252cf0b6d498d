/** The modifier bits of a key event, as the host's platform gives them. */
export const KeyModifiers = {
  NONE: 0,
  SHIFT: 1,
  ALT: 2,
  SYM: 4,
  FUNCTION: 8,
  ALT_LEFT: 16,
  ALT_RIGHT: 32,
  SHIFT_LEFT: 64,
  SHIFT_RIGHT: 128,
  CTRL: 4096,
  CTRL_LEFT: 8192,
  CTRL_RIGHT: 16384,
  META: 65536,
  META_LEFT: 131072,
  META_RIGHT: 262144,
  CAPS_LOCK_ON: 1048576,
  NUM_LOCK_ON: 2097152,
  SCROLL_LOCK_ON: 4194304,
} as const;

const K = KeyModifiers;

/** All the bits of each kind of modifier. */
export const ModifierMask = {
  Alt: K.ALT | K.ALT_LEFT | K.ALT_RIGHT,
  Shift: K.SHIFT | K.SHIFT_LEFT | K.SHIFT_RIGHT,
  Ctrl: K.CTRL | K.CTRL_LEFT | K.CTRL_RIGHT,
  Meta: K.META | K.META_LEFT | K.META_RIGHT,
  /** All modifiers that can be held down, which excludes the lock keys. */
  Held: 0x770ff,
} as const;
