import type { UntypedMessageType } from '../../../src/pyxclientfx/core/bridge/messageTypes';
import type {
  ItemRequestId,
  TaskManagerItemData,
  TaskManagerItemEntry,
} from '../../../src/pyxclientfx/taskmanager/messages';
import type { ConfiguredUi } from '../ConfiguredUi';
import { type Condition, holds } from '../conditions';
import { uiTexts } from '../strings';
import type { ItemConfiguration, MessageItem, TaskConfiguration, TaskManagerConfiguration } from './configuration';

interface ItemState {
  isActive: boolean;
  isEnabled: boolean;
  isVisible: boolean;
}

const NAMESPACE = 'Host.ActiveTask';

/**
 * The host's half of one task manager: it carries out the items' requests and reports their states. The task that the
 * user has chosen is active again after a restart.
 */
export class TaskManagerState {
  /** The control that shows this task manager. Stages that share the widget have an id each. */
  uniqueId = '';
  readonly #ui: ConfiguredUi;
  readonly #id: string;
  readonly #tasks: TaskConfiguration[];
  readonly #items = new Map<string, ItemConfiguration>();
  /** The states as the scripts know them. */
  readonly #reported = new Map<string, ItemState>();
  #activeTask: TaskConfiguration | undefined;
  #openPage: ItemConfiguration | null = null;

  constructor(ui: ConfiguredUi, { id, tasks }: Pick<TaskManagerConfiguration, 'id' | 'tasks'>) {
    this.#ui = ui;
    this.#id = id;
    this.#tasks = tasks;
    const chosen = ui.host.stores.getLocal(NAMESPACE, id);
    this.#activeTask = tasks.find((task) => task.id === chosen) ?? tasks[0];
    for (const item of tasks.flatMap(withDescendants)) this.#items.set(item.id, item);
  }

  /** Returns the options of a control that is opening. The next `report` sends it all states. */
  open(uniqueId: string): object {
    this.uniqueId = uniqueId;
    this.#reported.clear();
    this.#openPage = null;
    const items = Object.fromEntries(this.#tasks.map((task) => [task.id, this.#describe(task)]));
    return { items, activeTaskId: this.#activeTask?.id };
  }

  /** Throws if the item is unknown or cannot be started. */
  handle(itemId: string, request: ItemRequestId): void {
    const item = this.#items.get(itemId);
    if (!item) throw new Error(`There is no item "${itemId}"`);
    if (request === 'start') this.#start(item);
    else if (request === 'end') this.#end(item);
    else this.#reported.clear();
  }

  closePage(): void {
    this.#openPage = null;
  }

  /** Tells the scripts what has changed. Only a change of availability makes them rebuild their toolbars. */
  report(): void {
    const updates: TaskManagerItemEntry[] = [];
    for (const [id, item] of this.#items) {
      const state = this.#stateOf(item);
      const known = this.#reported.get(id);
      this.#reported.set(id, state);
      if (known?.isEnabled !== state.isEnabled || known.isVisible !== state.isVisible) {
        updates.push({ id, itemData: { id, ...state } });
      }
      if (known && known.isActive !== state.isActive) this.#notify(state.isActive ? 'itemStarted' : 'itemEnded', id);
    }
    if (updates.length > 0) this.#ui.notify(this.uniqueId, 'updateItems', { id: this.#activeTask?.id, items: updates });
  }

  #start(item: ItemConfiguration): void {
    const { host } = this.#ui;
    if (!this.#stateOf(item).isEnabled) throw new Error(`"${item.id}" is disabled`);
    if ('tool' in item) host.viewing.tools.start(item.tool.ns, item.tool.id);
    else if ('message' in item) this.#send(item);
    else if ('isPage' in item) this.#openPage = item;
    else if (isTask(item)) this.#activate(item);
  }

  #activate(task: TaskConfiguration): void {
    this.#activeTask = task;
    this.#ui.host.stores.noteLocal(NAMESPACE, this.#id, task.id);
  }

  #send({ message, question }: MessageItem): void {
    const { host } = this.#ui;
    const send = () => host.send(message as UntypedMessageType, {});
    if (question) host.dialogs.confirm(uiTexts.warning, question, send);
    else send();
  }

  #end(item: ItemConfiguration): void {
    const { tools } = this.#ui.host.viewing;
    if (item === this.#openPage) this.#openPage = null;
    else if ('tool' in item && tools.active?.id === item.tool.id) tools.stop();
  }

  #stateOf(item: ItemConfiguration): ItemState {
    const test = (condition: Condition | undefined, otherwise: boolean) =>
      condition ? holds(condition, this.#ui.host) : otherwise;
    return {
      isActive: test(activeCondition(item), item === this.#activeTask || item === this.#openPage),
      isEnabled: test(item.enabledWhen, true),
      isVisible: test(item.visibleWhen, true),
    };
  }

  /** The scripts take a tooltip only when the control opens. Nobody signs in or out while it is open. */
  #describe(item: ItemConfiguration): TaskManagerItemData {
    const { id, label, tooltip, disabledTooltip = tooltip, iconPath } = item;
    const data = { id, label, tooltip: this.#stateOf(item).isEnabled ? tooltip : disabledTooltip, iconPath };
    const entries = (items: ItemConfiguration[]): TaskManagerItemEntry[] =>
      items.map((child) => ({ id: child.id, itemData: this.#describe(child) }));
    if (isTask(item))
      return { ...data, type: 'Task', _items: entries(item.items), _commonItems: entries(item.commonItems) };
    if ('items' in item) return { ...data, type: 'Group', collapsible: item.collapsible, _items: entries(item.items) };
    return { ...data, type: 'isPage' in item ? 'Page' : 'Command' };
  }

  #notify(notification: 'itemStarted' | 'itemEnded', id: string): void {
    this.#ui.notify(this.uniqueId, notification, id);
  }
}

function isTask(item: ItemConfiguration): item is TaskConfiguration {
  return 'commonItems' in item;
}

function activeCondition(item: ItemConfiguration): Condition | undefined {
  if ('tool' in item) return item.activeWhen ?? { toolId: item.tool.id };
  return 'message' in item ? item.activeWhen : undefined;
}

function withDescendants(item: ItemConfiguration): ItemConfiguration[] {
  const children = [...('items' in item ? item.items : []), ...(isTask(item) ? item.commonItems : [])];
  return [item, ...children.flatMap(withDescendants)];
}
