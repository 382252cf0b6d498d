/*
 * Maps the icon name filter to Lucide's funnel.
 */
import { Funnel } from 'lucide';
import type { IconSet } from '../IconSet';

export const icons: IconSet = {
  filter: Funnel,
};
