/*
 * Answers the scripts' requests about the side menu and tells them when its entries change.
 * Visibility and enablement are worked out afresh from the app's state for each reply, so no entry
 * keeps a state of its own. Once the scripts have initialized the menu, a snapshot of all entries
 * is compared with the last one after each possible change, and a difference makes them fetch the
 * list again.
 */
import type {
  BackstageItemData,
  BackstageItemReply,
  BackstageList,
  BackstageListEntry,
  BackstageOptions,
} from '../../../src/pyxclientfx/backstage/messages';
import type { ConfiguredUi } from '../ConfiguredUi';
import { holds, watchConditions } from '../conditions';
import type { BackstageConfiguration, BackstageItemConfiguration } from './configuration';

export const BACKSTAGE_ID = 'backstage';

/** The host's half of the side menu: it lists the entries that fit the app's state, and reports when that changes. */
export class BackstageMenu {
  readonly #ui: ConfiguredUi;
  readonly #groups: BackstageItemConfiguration[][];
  /** What the scripts were last told, as JSON; null until they have asked for the menu. */
  #reported: string | null = null;
  /**
   * Set together with the first snapshot; queues a comparison, and several calls in a burst lead
   * to one.
   */
  #checkSoon: (() => void) | null = null;

  constructor(ui: ConfiguredUi, { groups }: BackstageConfiguration) {
    this.#ui = ui;
    this.#groups = groups;
    ui.onRequest('initializeBackstage', () => this.#initialize());
    ui.onRequest('getItemsList', () => this.#list());
    ui.onRequest('getItem', ({ id }): BackstageItemReply => {
      const item = this.#find(id);
      return { item: item && this.#describe(item) };
    });
    // Both requests get the whole entry with both flags. An unknown id throws here, whereas
    // getItem replies without an item.
    ui.onRequest('isVisible', ({ id }) => this.#stateOf(this.#require(id)));
    ui.onRequest('isEnabled', ({ id }) => this.#stateOf(this.#require(id)));
    ui.onRequest('updateItem', ({ id }) => ui.notify(BACKSTAGE_ID, 'itemChanged', this.#describe(this.#require(id))));
  }

  setOpen(isOpen: boolean): void {
    if (this.#reported !== null) this.#ui.notify(BACKSTAGE_ID, isOpen ? 'open' : 'close');
  }

  /**
   * The watched conditions don't include which stage is open, so entries with onlyOverStage need
   * this extra check.
   */
  onStageOpened(): void {
    this.#checkSoon?.();
  }

  #initialize(): void {
    // A repeated request must not announce the menu twice or subscribe a second set of listeners.
    if (this.#reported !== null) return;
    this.#reported = this.#snapshot();
    this.#ui.announce(BACKSTAGE_ID, 'Backstage', this.#options());
    this.#checkSoon = watchConditions(this.#ui.host, () => this.#reportChanges());
  }

  #reportChanges(): void {
    const snapshot = this.#snapshot();
    if (snapshot !== this.#reported) this.#ui.notify(BACKSTAGE_ID, 'itemsListChanged', { action: 'fullUpdate' });
    this.#reported = snapshot;
  }

  /**
   * Includes the descriptions, so a new model or user name counts as a change even if no flag
   * differs.
   */
  #snapshot(): string {
    return JSON.stringify([this.#list(), this.#options()]);
  }

  #options(): BackstageOptions {
    return { items: this.#groups.flat().map((item) => this.#describe(item)) };
  }

  /**
   * A separator is the number of entries before it, hidden ones included: groups of 3, 2 and 4
   * entries give 3 and 5.
   */
  #list(): BackstageList {
    return {
      items: this.#groups.flat().map((item) => this.#stateOf(item)),
      separators: this.#groups.slice(1).map((_, index) => this.#groups.slice(0, index + 1).flat().length),
    };
  }

  #stateOf({ id, visibleWhen, enabledWhen, onlyOverStage }: BackstageItemConfiguration): BackstageListEntry {
    const { host } = this.#ui;
    return {
      id,
      isVisible: (!visibleWhen || holds(visibleWhen, host)) && (!onlyOverStage || this.#ui.isStageOpen(onlyOverStage)),
      isEnabled: !enabledWhen || holds(enabledWhen, host),
    };
  }

  /**
   * The subtitle is empty if none is configured or its name is undefined, as when nobody is signed
   * in.
   */
  #describe({ id, label, tooltip, iconPath, frontstageId, subtitle }: BackstageItemConfiguration): BackstageItemData {
    const { engine, cloud } = this.#ui.host;
    const subtitles = { modelName: engine.modelName, userName: cloud.session.user?.name };
    const type = frontstageId ? 'Tab' : 'Command';
    return { id, type, label, tooltip, iconPath, frontstageId, subtitle: (subtitle && subtitles[subtitle]) ?? '' };
  }

  #find(id: string): BackstageItemConfiguration | undefined {
    return this.#groups.flat().find((item) => item.id === id);
  }

  #require(id: string): BackstageItemConfiguration {
    const item = this.#find(id);
    if (!item) throw new Error(`There is no backstage item "${id}"`);
    return item;
  }
}
