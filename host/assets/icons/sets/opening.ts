/*
 * Pairs names for projects, folders, devices and editing with lucide icons, some of them shrunk by
 * a local function.
 */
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
import type { IconSet } from '../IconSet';

/** Large icons look heavy at full size: this draws one smaller, with a thinner line. */
function padded(icon: IconNode): IconNode {
  // The offset keeps the icon centred, since 3.6 + 0.7 * 12 = 12. The scale thins the stroke too,
  // from 1.6 to 1.12.
  const look = { transform: 'translate(3.6 3.6) scale(0.7)', 'stroke-width': 1.6 };
  // `look` is spread last so that it wins over an element's own transform or stroke width.
  return icon.map(([tag, attributes]) => [tag, { ...attributes, ...look }]);
}

export const icons: IconSet = {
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
