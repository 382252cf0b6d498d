/*
 * Pairs hide and show with lucide's eye icons, used unchanged.
 */
import { Eye, EyeOff } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = { hide: EyeOff, show: Eye };
