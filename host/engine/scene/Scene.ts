import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit } from '../model/types';
import { Picker } from '../picking/Picker';
import { Signal } from '../Signal';
import { ElementDisplay, GRAYED_OUT } from './ElementDisplay';
import { PaintLayers } from './PaintLayers';
import { Selection } from './Selection';
import { NO_PREFERENCES, type ViewPreferences } from './ViewPreferences';

/** The open model with the state that all viewports share. It lasts as long as the model is open. */
export class Scene {
  readonly picker: Picker;
  readonly display: ElementDisplay;
  readonly paints = new PaintLayers();
  readonly selection: Selection;
  readonly preferencesChanged = new Signal();
  #preferences = NO_PREFERENCES;

  constructor(readonly model: OpenModel) {
    this.picker = new Picker(model.geometry);
    this.display = new ElementDisplay(model);
    this.selection = new Selection(model);
  }

  get preferences(): ViewPreferences {
    return this.#preferences;
  }

  /** The unit in which the user reads and types lengths. */
  get lengthUnit(): LengthUnit {
    return this.#preferences.lengthUnit ?? this.model.facts.lengthUnit;
  }

  setPreferences(preferences: ViewPreferences): void {
    this.#preferences = preferences;
    this.preferencesChanged.emit();
  }

  /** Whether the element is only a backdrop, through which picks pass. */
  isBackdrop(element: number): boolean {
    const look = this.paints.lookOf(element);
    return !look?.isForced && (this.display.isGrayedOut(element) || look?.isBackdrop === true);
  }

  /** Whether the element is greyed out for the sake of others, which show through it. */
  isBackground(element: number): boolean {
    const look = this.paints.lookOf(element);
    const override = this.display.overrideOf(element);
    if (look?.isForced) return false;
    return override ? override === GRAYED_OUT : Boolean(look?.isBackdrop || look?.isBackground);
  }

  /** The indices of the elements with these ids. Ids that the model lacks are skipped. */
  elementsOf(ids: readonly unknown[]): number[] {
    return ids.map((id) => this.model.indexOf(String(id))).filter((element) => element >= 0);
  }
}
