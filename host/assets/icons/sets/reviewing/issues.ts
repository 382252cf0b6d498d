import { ClipboardList, CloudOff, CloudUpload, type IconNode, RefreshCw, Settings } from 'lucide';
import type { IconSet } from '../../IconSet';

/** The status bar shows these in a larger field than its buttons have. */
function inset(icon: IconNode): IconNode {
  return icon.map(([tag, attributes]) => [tag, { ...attributes, transform: 'translate(3 3) scale(0.75)' }]);
}

export const icons: IconSet = {
  punch_list: ClipboardList,
  backstage_sync: RefreshCw,
  offline: inset(CloudOff),
  uploads_waiting: inset(CloudUpload),
  settings: Settings,
};
