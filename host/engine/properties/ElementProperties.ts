/*
 * Sends the scripts a description of one element whenever the selection changes, unless the change
 * is silent. `announce` picks the last selected element, or the selected ghost if there is none,
 * and remembers the element in `#shown`. `#navigate` starts from that element and only changes the
 * selection. The property settings are read from storage when a model opens, sent with each
 * description, and replaced when the scripts save new ones.
 */
import { sprintf } from 'sprintf-js';
import type { ElementInfo, HierarchyDirection, PropertySettings } from '../../../src/app/properties/messages';
import { alertOnFailure } from '../../bridge/alertOnFailure';
import type { Bridge } from '../../bridge/Bridge';
import type { Collection, Storage } from '../../storage/Storage';
import type { Engine } from '../Engine';
import { propertyLengthUnit, type SettingsStore } from '../settings/appSettings';
import type { Viewing } from '../Viewing';
import { describeElement } from './describeElement';
import { propertyTexts } from './strings';

/**
 * All settings form one record, stored under this single key.
 */
const SETTINGS_KEY = 'all';

interface PropertiesHost {
  readonly bridge: Bridge;
  readonly engine: Engine;
  readonly viewing: Viewing;
  readonly storage: Storage;
  readonly stores: SettingsStore;
  writeLog(line: { level: 'error'; namespace: string; message: string }): void;
}

/** Describes the element that was selected last, moves the selection through the hierarchy and keeps the settings. */
export class ElementProperties {
  readonly #host: PropertiesHost;
  readonly #stored: Collection<PropertySettings>;
  /**
   * Null until settings have been read or saved.
   */
  #settings: PropertySettings | null = null;
  /** The element that the scripts show. A silent selection does not change it. */
  #shown: number | undefined;
  /** For each parent that the user went up to, the child to return to. */
  readonly #wayDown = new Map<number, number>();

  constructor(host: PropertiesHost) {
    const { bridge, engine, viewing, storage } = host;
    this.#host = host;
    this.#stored = storage.collection('propertySettings');
    engine.onOpen(() => {
      // Opening does not wait for this, so an element announced before it ends goes out with the
      // settings held so far.
      void this.#loadSettings();
      return () => this.#forgetModel();
    });
    viewing.selectionChanged.subscribe((_scene, origin) => origin !== 'silent' && this.announce());
    bridge.onWork('Tessivane.Method.NavigateHierarchy', ({ direction }) => this.#navigate(direction));
    bridge.onWork('Tessivane.Query.SavePropertySettings', ({ PropertySettings }) => {
      // The new settings take effect before the write ends, so the next announcement uses them
      // even if storing them fails.
      this.#settings = PropertySettings;
      const saved = this.#stored.put(SETTINGS_KEY, PropertySettings);
      return alertOnFailure(bridge, propertyTexts.propertySettingsWereNotSaved, saved);
    });
  }

  /** Sends the selected element with the current settings and units. Does nothing if nothing is selected. */
  announce(): void {
    const { bridge, viewing, stores } = this.#host;
    const selected = [...(viewing.scene?.selection.elements ?? [])];
    // With no element selected this becomes undefined, which also stops `#navigate` from going on
    // from an earlier element.
    this.#shown = selected.at(-1);
    const info = this.#shown === undefined ? this.#describeGhost() : this.#describe(this.#shown);
    if (!info) return;
    // The scripts show one element even if several are selected, so its class label also gets
    // their number.
    if (selected.length > 1) info.primaryQxClassLabel += sprintf(propertyTexts.oneOfSelected, selected.length);
    bridge.send('Tessivane.Method.ElementInfo', {
      ...info,
      hideEmptyProperties: stores.getLocal('Vantrel.Tessivane', 'AppSettings.Message.HideEmptyPropertyValues') === true,
      propertySettings: this.#settings,
    });
  }

  #describe(element: number): ElementInfo {
    const { model } = this.#host.viewing.requireScene();
    return describeElement(model, element, propertyLengthUnit(this.#host.stores, model));
  }

  /** The selected ghost has the properties of its own model. The open one has nothing to which it could lead. */
  #describeGhost(): ElementInfo | null {
    const { scene } = this.#host.viewing;
    const ghosts = scene?.paints.ghosts;
    const ghost = ghosts?.elements[scene?.selection.ghost ?? -1];
    if (!scene || !ghosts || !ghost) return null;
    // The ghost is described from its own model, but the length unit is the one chosen for the
    // open model, so both show lengths alike.
    const info = describeElement(ghosts.model, ghost.element, propertyLengthUnit(this.#host.stores, scene.model));
    // A negative twin means that the open model has no counterpart of this ghost.
    const Name = ghost.twin < 0 ? propertyTexts.onlyIn : propertyTexts.asIn;
    const { primaryClassKey: ClassKey } = info;
    const origin = { DisplayLabel: Name, value: ghosts.modelName, Name, ClassKey, PrimitiveType: 'string' };
    return {
      ...info,
      sections: [[{ ...origin, DisableFind: true }], ...info.sections],
      sectionLabels: [propertyTexts.comparison, ...info.sectionLabels],
      HasParent: false,
      HasChildren: false,
    };
  }

  #navigate(direction: HierarchyDirection): void {
    const { model, selection } = this.#host.viewing.requireScene();
    const from = this.#shown;
    if (from === undefined) throw new Error('No element is selected');
    // If 3 is the parent of 7 and 9, going up from 9 stores 3 → 9, so going down from 3 leads back
    // to 9 rather than to the first child 7. An element without children gives -1, as does the top
    // of the hierarchy on the way up.
    const to = direction === 'up' ? model.parents[from] : (this.#wayDown.get(from) ?? model.childrenOf(from)[0] ?? -1);
    if (to < 0) throw new Error(`The hierarchy goes no further ${direction}`);
    // This is stored only after the check above, so a failed step leaves no entry.
    if (direction === 'up') this.#wayDown.set(to, from);
    selection.change('replace', [to]);
  }

  async #loadSettings(): Promise<void> {
    try {
      // If nothing is stored yet, the settings in memory stay.
      this.#settings = (await this.#stored.get(SETTINGS_KEY)) ?? this.#settings;
    } catch {
      // The error ends here because the caller drops the promise, and a rejection would go
      // unhandled.
      this.#host.writeLog({ level: 'error', namespace: 'Host', message: 'The property settings could not be read' });
    }
  }

  /**
   * Element indices mean nothing in another model, so both must go when this one closes. The
   * settings belong to no model and stay.
   */
  #forgetModel(): void {
    this.#shown = undefined;
    this.#wayDown.clear();
  }
}
