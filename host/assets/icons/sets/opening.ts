import {
  Cloud,
  Folder,
  FolderKanban,
  FolderSymlink,
  type IconNode,
  Monitor,
  Pencil,
  RefreshCw,
  Search,
  Server,
  Smartphone,
  Trash2,
} from 'lucide';
import type { Drawing, IconSet } from '../IconSet';

const STAR = 'M12 3l2.8 5.7 6.2.9-4.5 4.4 1.1 6.2L12 17.3l-5.6 2.9 1.1-6.2L3 9.6l6.2-.9z';

function star(stroke: string, fill: string): Drawing {
  const content = `<path d="${STAR}" fill="${fill}" stroke="${stroke}" stroke-width="1.5" stroke-linejoin="round"/>`;
  return { width: 24, height: 24, content };
}

/** Large icons look heavy at full size: this draws one smaller, with a thinner line. */
function padded(icon: IconNode): IconNode {
  const look = { transform: 'translate(3.6 3.6) scale(0.7)', 'stroke-width': 1.6 };
  return icon.map(([tag, attributes]) => [tag, { ...attributes, ...look }]);
}

export const icons: IconSet = {
  favorite_button_on: star('#d98e04', '#f7b924'),
  favorite_button_off: star('#3c4650', 'none'),
  magnifier: Search,
  sync: RefreshCw,
  edit: Pencil,
  trash: Trash2,
  org_vw: padded(Cloud),
  device_mobile: padded(Smartphone),
  device_desktop: padded(Monitor),
  server: padded(Server),
  folder_shortcut: padded(FolderSymlink),
  foldernavigation: padded(Folder),
  project: padded(FolderKanban),
};
