/*
 * Keeps the text and icon data of status fields and reports opened models. A change made here is
 * stored in a map before it goes over the bridge, and queries from the other side are answered
 * from the same maps. Tool prompts become the text of one field, while failed opens and newly
 * opened models go to the message log. An opened model yields an information message with its
 * counts and, if elements were lost, a warning after it.
 */
import { sprintf } from 'sprintf-js';
import type { IconData } from '../../../src/pyxclientfx/statusbar/messages';
import type { Bridge } from '../../bridge/Bridge';
import { formatCount } from '../../language/formats';
import type { Engine } from '../Engine';
import { listLostElements } from '../ifc/lostGeometry';
import type { OpenModel } from '../model/OpenModel';
import { Signal } from '../Signal';
import type { Viewing } from '../Viewing';
import { MessageLog, Priority } from './MessageLog';
import { statusTexts } from './strings';

/** How many elements one message names. */
const MOST_LISTED = 50;
export const TOOL_PROMPT_FIELD = 'PyxToolPrompt';

/** What the status fields show. It is kept here, so a field that is loaded later starts with the current state. */
export class Status {
  readonly messages: MessageLog;
  readonly iconChanged = new Signal();
  readonly #bridge: Bridge;
  readonly #texts = new Map<string | null, string>();
  readonly #icons = new Map<string | null, IconData>();

  constructor(bridge: Bridge, engine: Engine, { tools, viewports }: Viewing) {
    this.#bridge = bridge;
    // Must exist before the subscriptions below, whose callbacks write to it.
    this.messages = new MessageLog(bridge);
    this.#serveFields();
    tools.promptChanged.subscribe((prompt) => this.setText(TOOL_PROMPT_FIELD, prompt));
    viewports.openFailed.subscribe((problem) => this.messages.add(Priority.Error, problem));
    engine.onOpen((model) => this.#reportOpened(model));
  }

  private setText(fieldId: string, prompt: string): void {
    this.#texts.set(fieldId, prompt);
    this.#bridge.send('ClientNotificationsManager.Messages.SetTextStatusField', { fieldId, prompt });
  }

  /** Members that are left out stay as they are. A field with an icon but no text has nothing to tell. */
  setIcon(fieldId: string, changes: IconData): void {
    // The later spread wins, so a member passed explicitly as undefined does replace the stored
    // one. For a field's first icon the map gives undefined, which spreads to nothing.
    const data = { ...this.#icons.get(fieldId), ...changes };
    this.#icons.set(fieldId, data);
    this.#bridge.send('ClientNotificationsManager.Messages.SetIconStatusField', { ...data, fieldId });
    this.iconChanged.emit();
  }

  /**
   * Gives undefined for a field without an icon, whereas the bridge query answers with an empty
   * object.
   */
  iconOf(fieldId: string): IconData | undefined {
    return this.#icons.get(fieldId);
  }

  #serveFields(): void {
    // Texts that arrive this way are stored without being sent again, so they cannot echo back and
    // forth.
    this.#bridge.onUi('ClientNotificationsManager.Messages.SetTextStatusField', ({ fieldId, prompt }) =>
      this.#texts.set(fieldId, prompt),
    );
    this.#bridge.onWork('ClientNotificationsManager.Messages.QueryTextForStatusField', ({ fieldId }) => ({
      prompt: this.#texts.get(fieldId),
    }));
    this.#bridge.onWork(
      'ClientNotificationsManager.Messages.QueryDataForIconStatusField',
      ({ fieldId }) => this.#icons.get(fieldId) ?? {},
    );
  }

  #reportOpened(model: OpenModel): undefined {
    const { facts, ids, models, categories, savedViews } = model;
    // These keys double as keys of `statusTexts`, so a new entry needs a text of the same name.
    const counted = { elements: ids, models, categories, savedViews };
    const details = Object.entries(counted).map(([kind, { length }]) =>
      sprintf(statusTexts[kind as keyof typeof counted], formatCount(length)),
    );
    this.messages.addPlain(Priority.Information, sprintf(statusTexts.openedModel, facts.name), details.join('\n'));
    this.#reportLost(listLostElements(model));
  }

  #reportLost(labels: string[]): void {
    if (labels.length === 0) return;
    const { oneElementIsLost, elementsAreLost, andMore } = statusTexts;
    const brief = labels.length === 1 ? oneElementIsLost : sprintf(elementsAreLost, formatCount(labels.length));
    const listed = labels.slice(0, MOST_LISTED);
    // With 53 labels the message has 50 of them and then "And 3 more"; with exactly 50 there is no
    // extra line.
    if (labels.length > MOST_LISTED) listed.push(sprintf(andMore, formatCount(labels.length - MOST_LISTED)));
    this.messages.addPlain(Priority.Warning, brief, listed.join('\n'));
  }
}
