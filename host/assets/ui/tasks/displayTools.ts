/*
 * Builds the group of tools that hide, isolate, emphasize and recolour elements. Four items need a
 * selection before they are enabled, while the two that undo need something hidden or isolated
 * instead.
 */
import type { Condition } from '../../../ui/conditions';
import type { GroupItem, ToolItem } from '../../../ui/tasks/configuration';
import { screenTexts } from '../strings';
import { tool } from './tools';

function displayTool(id: string, icon: string, label: string, tooltip: string, enabledWhen: Condition): ToolItem {
  // The namespace is passed on because `tool` would otherwise fall back to 'PyxTools'. 'Hide' with
  // the icon 'hide' gives the item id 'Tool.Hide', the tool id 'Hide' and 'tool_hide.png'.
  return { ...tool(id, icon, label, tooltip, 'TessivaneTools'), enabledWhen };
}

export const display: GroupItem = {
  id: 'Group.Display',
  label: screenTexts.display,
  tooltip: screenTexts.displayTooltip,
  iconPath: 'tool_display.png',
  items: [
    displayTool('Hide', 'hide', screenTexts.hide, screenTexts.hideSelection, 'hasSelection'),
    displayTool('Isolate', 'isolate', screenTexts.isolate, screenTexts.isolateSelection, 'hasSelection'),
    displayTool(
      'IsolateGrayed',
      'isolate_grayed',
      screenTexts.emphasize,
      screenTexts.emphasizeSelection,
      'hasSelection',
    ),
    displayTool(
      'HideIsolateAppearance',
      'appearance',
      screenTexts.recolour,
      screenTexts.recolourSelection,
      'hasSelection',
    ),
    displayTool('ShowHidden', 'show_hidden', screenTexts.showHidden, screenTexts.showHiddenElements, 'hasHidden'),
    displayTool(
      'ClearIsolated',
      'clear_isolation',
      screenTexts.clearIsolation,
      screenTexts.clearIsolationTooltip,
      'hasIsolation',
    ),
  ],
};
