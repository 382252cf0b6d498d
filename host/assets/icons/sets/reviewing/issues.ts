import { ClipboardList, RefreshCw, Settings } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  punch_list: ClipboardList,
  backstage_sync: RefreshCw,
  settings: Settings,
};
