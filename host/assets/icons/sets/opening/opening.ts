/*
 * Pairs names for projects, folders, devices and editing with lucide icons. Those for places and
 * devices go through the shared `padded`, and the action icons stay at full size.
 */
import {
  Cloud,
  Folder,
  FolderKanban,
  FolderSymlink,
  LayoutGrid,
  Monitor,
  Pencil,
  RefreshCw,
  Search,
  Server,
  Smartphone,
  Trash2,
} from 'lucide';
import type { IconSet } from '../../IconSet';
import { padded } from '../../padded';

export const icons: IconSet = {
  backstage_index: LayoutGrid,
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
