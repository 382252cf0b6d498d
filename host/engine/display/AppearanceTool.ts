import type { AppearanceSetup } from '../../../src/app/display/messages';
import type { Override } from '../scene/ElementDisplay';
import type { Scene } from '../scene/Scene';
import type { InteractiveTool } from '../tools/Tool';
import type { DisplayHost } from './DisplayHost';
import { displayTexts } from './strings';

/** While this key of the abstract state is true, the scripts show the tool's settings. */
const STATE_KEY = 'Set_appearance';

/**
 * Shows the selection in the look that the settings describe. What is seen stays when the tool ends, unless it is
 * cancelled: a press on the model, another tool and an empty selection all end it.
 */
export class AppearanceTool implements InteractiveTool {
  readonly prompt = displayTexts.pressModelToApply;
  readonly settingsViewGroup = 'HideIsolateAppearanceSettings';
  readonly opensSettings = true;
  readonly #host: DisplayHost;
  readonly #scene: Scene;
  /** What is shown in the look: the selection, or the last one before it was cleared. */
  #elements: readonly number[];
  #look: Override = {};
  #isCancelled = false;
  #unsubscribe = () => {};

  static register(host: DisplayHost): void {
    const { bridge, engine, viewing } = host;
    const activeTool = () => (viewing.tools.activeTool instanceof AppearanceTool ? viewing.tools.activeTool : null);
    viewing.tools.register('TessivaneTools', 'HideIsolateAppearance', () => new AppearanceTool(host));
    bridge.onWork('Tessivane.Command.SetupAppearance', (setup) => activeTool()?.setUp(setup));
    bridge.onWork('Tessivane.Command.SetAppearance', ({ apply }) => activeTool()?.finish(apply));
    engine.onOpen(() => () => activeTool()?.finish(false));
  }

  /** Throws if nothing is selected. */
  private constructor(host: DisplayHost) {
    this.#host = host;
    this.#scene = host.viewing.requireScene();
    this.#elements = [...this.#scene.selection.elements];
    if (this.#elements.length === 0) throw new Error('Nothing is selected');
  }

  onStart(): void {
    const { selection } = this.#scene;
    // The end of an earlier run has cleared it, when the user starts the tool again.
    if (selection.elements.size === 0) selection.change('replace', this.#elements);
    this.#host.stores.setState(STATE_KEY, true);
    this.#unsubscribe = selection.changed.subscribe(() => this.#followSelection());
  }

  onEnd(): void {
    this.#unsubscribe();
    this.#scene.display.endPreview();
    this.#host.stores.setState(STATE_KEY, false);
    if (this.#isCancelled || (this.#look.color === undefined && this.#look.opacity === undefined)) return;
    this.#scene.display.override(this.#elements, this.#look);
    // The highlight would cover the new colour.
    this.#scene.selection.clear();
  }

  /** The scripts take the presses on the first viewport only. */
  onTap(): void {
    this.finish(true);
  }

  setUp({ colorEnabled, color, transparencyEnabled, transparency }: AppearanceSetup): void {
    this.#look = {
      color: colorEnabled ? color >>> 8 : undefined,
      opacity: transparencyEnabled ? 1 - transparency : undefined,
    };
    this.#followSelection();
  }

  finish(isApplied: boolean): void {
    this.#isCancelled = !isApplied;
    this.#host.viewing.tools.stop();
  }

  #followSelection(): void {
    const { display, selection } = this.#scene;
    if (selection.elements.size === 0) {
      this.#host.viewing.tools.stop();
      return;
    }
    this.#elements = [...selection.elements];
    display.preview(this.#elements, this.#look);
  }
}
