import { ClipboardList, CloudOff, CloudUpload, RefreshCw, Settings } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  punch_list: ClipboardList,
  backstage_sync: RefreshCw,
  offline: CloudOff,
  uploads_waiting: CloudUpload,
  settings: Settings,
};
