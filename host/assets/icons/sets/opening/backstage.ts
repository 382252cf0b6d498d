/*
 * Pairs the backstage entries for opening, signing in, profile and help with lucide icons, used
 * unchanged.
 */
import { Box, CircleHelp, CircleUserRound, FolderOpen, Lightbulb, LogIn } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  backstage_model: Box,
  backstage_open: FolderOpen,
  backstage_sign_in: LogIn,
  backstage_profile: CircleUserRound,
  backstage_quick_start: Lightbulb,
  backstage_help: CircleHelp,
};
