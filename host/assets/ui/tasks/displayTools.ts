import type { Condition } from '../../../ui/conditions';
import type { GroupItem, ToolItem } from '../../../ui/tasks/configuration';
import { tool } from './tools';

function displayTool(id: string, icon: string, label: string, tooltip: string, enabledWhen: Condition): ToolItem {
  return { ...tool(id, icon, label, tooltip, 'TessivaneTools'), enabledWhen };
}

export const display: GroupItem = {
  id: 'Group.Display',
  label: 'Display',
  tooltip: 'Hide, isolate and recolour',
  iconPath: 'tool_display.png',
  items: [
    displayTool('Hide', 'hide', 'Hide', 'Hide the selection', 'hasSelection'),
    displayTool('Isolate', 'isolate', 'Isolate', 'Show only the selection', 'hasSelection'),
    displayTool('IsolateGrayed', 'isolate_grayed', 'Emphasize', 'Grey out all but the selection', 'hasSelection'),
    displayTool('HideIsolateAppearance', 'appearance', 'Recolour', 'Recolour the selection', 'hasSelection'),
    displayTool('ShowHidden', 'show_hidden', 'Show Hidden', 'Show hidden elements', 'hasHidden'),
    displayTool('ClearIsolated', 'clear_isolation', 'Clear Isolation', 'Clear the isolation', 'hasIsolation'),
  ],
};
