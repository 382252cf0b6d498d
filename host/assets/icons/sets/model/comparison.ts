/*
 * Gives both comparison names the same lucide icon, used unchanged.
 */
import { GitCompareArrows } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  tool_compare: GitCompareArrows,
  pyxcomparison_legend_light: GitCompareArrows,
};
