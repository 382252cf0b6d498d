import type { CheckBoxState } from '../../../src/pyxclientfx/core/enums';
import type { Viewing } from '../Viewing';

export const CheckState = { Off: 0, On: 1, Partial: 2 } as const;

/**
 * What the check boxes of trees tell about the elements of their nodes, and what a press on one does.
 *
 * What the active view has switched off counts only in a node that holds nothing else. So a storey is checked at first,
 * although its rooms are off, and its box hides and shows it without them. The box of a room is not checked, and a press
 * makes the room an exception from the switch.
 */
export class ElementBoxes {
  readonly #viewing: Viewing;

  constructor(viewing: Viewing) {
    this.#viewing = viewing;
  }

  /** An isolation does not count, because checking the box could not bring an element into it. */
  stateOf(listElements: () => readonly number[]): CheckBoxState {
    const { hidden } = this.#viewing.requireScene().display;
    const view = this.#viewing.viewports.activeView;
    if (hidden.size === 0 && !view?.hasSwitchedOff) return CheckState.On;
    const elements = this.#withGeometry(listElements());
    const isOff = (element: number) => view?.isSwitchedOff(element) === true;
    const counted = this.#areSwitchedOff(elements) ? elements : elements.filter((element) => !isOff(element));
    const hiddenCount = counted.filter((element) => hidden.has(element) || isOff(element)).length;
    if (hiddenCount === 0) return CheckState.On;
    return hiddenCount === counted.length ? CheckState.Off : CheckState.Partial;
  }

  press(elements: readonly number[], isChecked: boolean): void {
    const { display } = this.#viewing.requireScene();
    const drawn = this.#withGeometry(elements);
    const areSwitchedOff = this.#areSwitchedOff(drawn);
    if (areSwitchedOff) this.#viewing.viewports.activeView?.setExceptions(drawn, isChecked);
    if (isChecked) display.unhide(elements, { isExact: true });
    else if (!areSwitchedOff) display.hide(elements, { isExact: true });
  }

  /** Elements without geometry count only where there are no others: an assembly whose parts are all hidden is not seen. */
  #withGeometry(elements: readonly number[]): readonly number[] {
    const { model } = this.#viewing.requireScene();
    const drawn = elements.filter((element) => model.hasGeometry(element));
    return drawn.length > 0 ? drawn : elements;
  }

  /** Whether all the elements would be off, were it not for exceptions. */
  #areSwitchedOff(elements: readonly number[]): boolean {
    const view = this.#viewing.viewports.activeView;
    if (!view?.hasSwitchedOff || elements.length === 0) return false;
    return elements.every((element) => view.state.exceptions.has(element) || view.isSwitchedOff(element));
  }
}
