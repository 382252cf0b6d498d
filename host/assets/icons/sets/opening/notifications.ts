/*
 * Pairs pin and close with lucide icons, used unchanged.
 */
import { Pin, X } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = { pin: Pin, close: X };
