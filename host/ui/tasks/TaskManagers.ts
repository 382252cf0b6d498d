import type { ConfiguredUi } from '../ConfiguredUi';
import { watchConditions } from '../conditions';
import type { OpenedControl } from '../messages';
import type { Stage } from '../Stage';
import type { TaskManagerConfiguration } from './configuration';
import { TaskManagerState } from './TaskManagerState';

/** Serves the task managers of all stages. Stages that name the same widget share its state. */
export class TaskManagers {
  readonly #ui: ConfiguredUi;
  readonly #states = new Map<string, TaskManagerState>();
  readonly #queueReport: () => void;

  constructor(ui: ConfiguredUi) {
    this.#ui = ui;
    ui.onControlOpening('TaskManager', (control) => this.#open(control));
    ui.onRequest('handleItemRequest', ({ uniqueId, itemId, itemRequestId }) => {
      const state = [...this.#states.values()].find((candidate) => candidate.uniqueId === uniqueId);
      if (!state) throw new Error(`There is no task manager "${uniqueId}"`);
      state.handle(itemId, itemRequestId);
      this.#queueReport();
      // The scripts count any reply as success, and no reply as none.
      return {};
    });
    this.#queueReport = watchConditions(ui.host, () => this.#report());
  }

  /** Closes the pages that cover a stage. */
  closePages(stage: Stage): void {
    for (const state of this.#states.values()) if (stage.has(state.uniqueId)) state.closePage();
    this.#queueReport();
  }

  #open({ id, uniqueId, options }: OpenedControl): object {
    const { tasks, ...widgetOptions } = options as TaskManagerConfiguration;
    const state = this.#states.get(id) ?? new TaskManagerState(this.#ui, { id, tasks });
    this.#states.set(id, state);
    this.#queueReport();
    return { ...widgetOptions, ...state.open(uniqueId) };
  }

  #report(): void {
    for (const state of this.#states.values()) if (this.#ui.isControlOpen(state.uniqueId)) state.report();
  }
}
