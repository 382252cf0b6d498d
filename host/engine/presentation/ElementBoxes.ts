import type { CheckBoxState } from '../../../src/pyxclientfx/core/enums';
import type { Viewing } from '../Viewing';
import type { NodeDefinition } from './RuleSet';

export const CheckState = { Off: 0, On: 1, Partial: 2 } as const;

/**
 * What the check boxes of trees tell about the elements of their nodes, and what a press on one does.
 *
 * What the active view has switched off counts only in its own row, and in nodes that hold nothing else. So a storey is
 * checked at first, although its rooms are off, and its box hides and shows it without them. The box of a room is not
 * checked, and a press makes the room an exception from the switch.
 */
export class ElementBoxes {
  readonly #viewing: Viewing;

  constructor(viewing: Viewing) {
    this.#viewing = viewing;
  }

  /** An isolation does not count, because checking the box could not bring an element into it. */
  stateOf(node: NodeDefinition): CheckBoxState {
    const { hidden } = this.#viewing.requireScene().display;
    const view = this.#viewing.viewports.activeView;
    if (hidden.size === 0 && !view?.hasSwitchedOff) return CheckState.On;
    const elements = this.#withGeometry(node.elements());
    const own = this.#ownElementOf(node);
    const areSwitchedOff = elements.every((element) => this.#belongsToSwitch(element));
    let [shownCount, hiddenCount] = [0, 0];
    for (const element of elements) {
      const isOff = view?.isSwitchedOff(element) === true;
      if (isOff && !areSwitchedOff && element !== own) continue;
      if (isOff || hidden.has(element)) hiddenCount++;
      else shownCount++;
    }
    if (hiddenCount === 0) return CheckState.On;
    return shownCount === 0 ? CheckState.Off : CheckState.Partial;
  }

  press(node: NodeDefinition, isChecked: boolean): void {
    const own = this.#ownElementOf(node);
    if (own >= 0 && this.#belongsToSwitch(own)) this.#viewing.viewports.activeView?.setExceptions([own], isChecked);
    this.setShown(node.elements(), isChecked);
  }

  setShown(elements: readonly number[], areShown: boolean): void {
    const { display } = this.#viewing.requireScene();
    const drawn = this.#withGeometry(elements);
    const areSwitchedOff = drawn.every((element) => this.#belongsToSwitch(element));
    if (areSwitchedOff) this.#viewing.viewports.activeView?.setExceptions(drawn, areShown);
    if (areShown) display.unhide(elements, { isExact: true });
    else if (!areSwitchedOff) display.hide(elements, { isExact: true });
  }

  /** The element that a row stands for, or -1. */
  #ownElementOf({ key }: NodeDefinition): number {
    return this.#viewing.requireScene().model.indexOf(String(key.QxInstanceId));
  }

  /** Elements without geometry count only where there are no others: an assembly whose parts are all hidden is not seen. */
  #withGeometry(elements: readonly number[]): readonly number[] {
    const { model } = this.#viewing.requireScene();
    const drawn = elements.filter((element) => model.hasGeometry(element));
    return drawn.length > 0 ? drawn : elements;
  }

  /** Whether the element is switched off, or would be if it were no exception. */
  #belongsToSwitch(element: number): boolean {
    const view = this.#viewing.viewports.activeView;
    return view !== null && (view.state.exceptions.has(element) || view.isSwitchedOff(element));
  }
}
