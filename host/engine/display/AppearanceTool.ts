import type { AppearanceSetup } from '../../../src/app/display/messages';
import type { Override } from '../scene/ElementDisplay';
import type { Scene } from '../scene/Scene';
import type { InteractiveTool } from '../tools/Tool';
import type { DisplayHost } from './DisplayHost';

/** While this key of the abstract state is true, the scripts show the tool's settings. */
const STATE_KEY = 'Set_appearance';

/** Shows the selection in the look that the settings describe, and recolours it when the scripts say so. */
export class AppearanceTool implements InteractiveTool {
  readonly prompt = 'Press the model to apply';
  readonly settingsViewGroup = 'HideIsolateAppearanceSettings';
  readonly opensSettings = true;
  readonly #host: DisplayHost;
  readonly #scene: Scene;
  #look: Override = {};
  #unsubscribe = () => {};

  static register(host: DisplayHost): void {
    const { bridge, viewing } = host;
    const activeTool = () => (viewing.tools.activeTool instanceof AppearanceTool ? viewing.tools.activeTool : null);
    viewing.tools.register('TessivaneTools', 'HideIsolateAppearance', () => new AppearanceTool(host));
    bridge.onWork('Tessivane.Command.SetupAppearance', (setup) => activeTool()?.setUp(setup));
    bridge.onWork('Tessivane.Command.SetAppearance', ({ apply }) => activeTool()?.finish(apply));
  }

  /** Throws if nothing is selected. */
  private constructor(host: DisplayHost) {
    this.#host = host;
    this.#scene = host.viewing.requireScene();
    if (this.#scene.selection.elements.size === 0) throw new Error('Nothing is selected');
  }

  onStart(): void {
    this.#host.stores.setState(STATE_KEY, true);
    this.#unsubscribe = this.#scene.selection.changed.subscribe(() => this.#followSelection());
  }

  onEnd(): void {
    this.#unsubscribe();
    this.#scene.display.endPreview();
    this.#host.stores.setState(STATE_KEY, false);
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
    const { display, selection } = this.#scene;
    this.#host.viewing.tools.stop();
    if (!isApplied || (this.#look.color === undefined && this.#look.opacity === undefined)) return;
    display.override(selection.elements, this.#look);
    // The highlight would cover the new colour.
    selection.clear();
  }

  #followSelection(): void {
    const { display, selection } = this.#scene;
    if (selection.elements.size === 0) this.#host.viewing.tools.stop();
    else display.preview(selection.elements, this.#look);
  }
}
