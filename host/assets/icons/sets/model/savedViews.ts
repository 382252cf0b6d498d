/*
 * Pairs saved_views with a lucide icon, used unchanged.
 */
import { Images } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = { saved_views: Images };
