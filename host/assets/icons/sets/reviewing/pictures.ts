/*
 * Maps the names checkmark, screenshot and tool_undo_stroke to Lucide drawings.
 */
import { Camera, Check, Undo2 } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  checkmark: Check,
  screenshot: Camera,
  tool_undo_stroke: Undo2,
};
