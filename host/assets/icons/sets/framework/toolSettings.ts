/*
 * Pairs four names with unchanged lucide icons; `pinned` gets the crossed-out pin.
 */
import { Minus, Pin, PinOff, SlidersHorizontal } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  tool_settings: SlidersHorizontal,
  minimize: Minus,
  pin: Pin,
  pinned: PinOff,
};
