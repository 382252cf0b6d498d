/*
 * Supplies a menu symbol, a back arrow and a search icon, the first two as drawings in their own
 * sizes.
 */
import { Search } from 'lucide';
import type { Drawing, IconSet } from '../../IconSet';

/**
 * Drawings get no default stroke from the lookup, so their paths carry it themselves.
 */
const LINE = 'fill="none" stroke="#3c4650" stroke-width="2.5" stroke-linecap="round" stroke-linejoin="round"';

const menu: Drawing = { width: 40, height: 32, content: `<path d="M10 9h20M10 16h20M10 23h20" ${LINE}/>` };

const backArrow: Drawing = { width: 20, height: 34, content: `<path d="M15 7L5 17l10 10" ${LINE}/>` };

export const icons: IconSet = {
  tessivane_back: menu,
  back_ios: backArrow,
  search: Search,
};
