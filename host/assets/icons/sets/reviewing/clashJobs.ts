/*
 * Maps three icon names, among them tool_clash, to Lucide drawings.
 */
import { Blend, Folder, Users } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  community: Users,
  folder: Folder,
  tool_clash: Blend,
};
