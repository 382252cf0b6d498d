import type { Engine } from '../Engine';
import type { Viewing } from '../Viewing';
import { MeasureTool } from './MeasureTool';

/**
 * The measurements in the picture. They outlast the tool that made them: they stay until they are cleared, a measure
 * tool starts anew or the model closes.
 */
export class Measurements {
  #latest: MeasureTool | null = null;

  constructor({ engine, viewing }: { readonly engine: Engine; readonly viewing: Viewing }) {
    const { tools, viewports } = viewing;
    tools.started.subscribe(() => {
      const { activeTool } = tools;
      if (activeTool instanceof MeasureTool && activeTool !== this.#latest) this.#replace(activeTool);
    });
    // A view that opens now, as after a visit to another page, has no lines yet.
    viewports.activeViewChanged.subscribe(() => this.#latest?.redraw());
    engine.onOpen(() => () => this.#replace(null));
  }

  /** The tool that made the measurements, which may have ended. */
  get latest(): MeasureTool | null {
    return this.#latest;
  }

  #replace(tool: MeasureTool | null): void {
    this.#latest?.remove();
    this.#latest = tool;
  }
}
