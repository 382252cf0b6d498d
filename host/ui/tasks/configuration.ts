import type { TaskManagerButtonData } from '../../../src/pyxclientfx/taskmanager/messages';
import type { Condition } from '../conditions';
import type { WidgetConfiguration } from '../configuration';

interface ItemBase {
  /** Unique within its task manager. A view group of the same name counts as the item's page. */
  id: string;
  label: string;
  tooltip: string;
  /** Replaces the tooltip while the item is disabled, to say what it needs. */
  disabledTooltip?: string;
  iconPath: string;
  enabledWhen?: Condition;
  visibleWhen?: Condition;
}

/** Starts a tool of the engine, and is active while the tool is. */
export interface ToolItem extends ItemBase {
  tool: { ns: string; id: string };
  activeWhen?: Condition;
}

/** Sends the scripts a message with empty data. */
export interface MessageItem extends ItemBase {
  message: string;
  /** Is put to the user first. The message is sent only if they agree. */
  question?: string;
  activeWhen?: Condition;
}

/** Shows the view group that is named like the item, over the stage. */
export interface PageItem extends ItemBase {
  isPage: true;
}

export interface GroupItem extends ItemBase {
  items: ItemConfiguration[];
  /** The group's items are shown in its place while the toolbar has room for them. */
  collapsible?: boolean;
}

export type ItemConfiguration = ToolItem | MessageItem | PageItem | GroupItem;

/** A set of tools for one kind of work: `items` fill the vertical toolbar, `commonItems` the horizontal one. */
export interface TaskConfiguration extends GroupItem {
  commonItems: ItemConfiguration[];
}

export interface TaskManagerConfiguration extends WidgetConfiguration {
  classId: 'TaskManager';
  position: 'topLeft' | 'topRight';
  cornerItem?: 'ApplicationButton';
  /** Buttons that the scripts provide, shown below the common items. */
  buttons?: TaskManagerButtonData[];
  /** The first one is active at the start. */
  tasks: TaskConfiguration[];
}
