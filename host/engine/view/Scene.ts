import { ElementDisplay } from '../display/ElementDisplay';
import { PaintLayers } from '../display/PaintLayers';
import type { OpenModel } from '../model/OpenModel';
import { Picker } from '../picking/Picker';
import { Selection } from './Selection';

/** The open model with the state that all viewports share. It lasts as long as the model is open. */
export class Scene {
  readonly picker: Picker;
  readonly display: ElementDisplay;
  readonly paints = new PaintLayers();
  readonly selection: Selection;

  constructor(readonly model: OpenModel) {
    this.picker = new Picker(model.geometry);
    this.display = new ElementDisplay(model);
    this.selection = new Selection(model);
  }

  /** Whether the element is only a backdrop, through which picks pass. */
  isBackdrop(element: number): boolean {
    return this.display.isGrayedOut(element) || this.paints.lookOf(element)?.isBackdrop === true;
  }

  /** The indices of the elements with these ids. Ids that the model lacks are skipped. */
  elementsOf(ids: readonly unknown[]): number[] {
    return ids.map((id) => this.model.indexOf(String(id))).filter((element) => element >= 0);
  }
}
