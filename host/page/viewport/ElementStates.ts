import type { ChangedElements, Override } from '../../engine/scene/ElementDisplay';
import type { ModelView } from '../../engine/view/ModelView';

/**
 * An element's state is one 32-bit number. The upper 24 bits hold a colour; the lower 8 hold two flags and an opacity
 * level from 0, hidden, to `Opaque`, or `OwnOpacity` for the opacity of the element's parts.
 */
export const State = { HasColor: 0x80, IsSelected: 0x40, LevelMask: 0x3f, OwnOpacity: 0x3f, Opaque: 0x3e };

export const STATES_PER_ROW = 1024;

/** The visibility, look and highlight of each element of a view, laid out as a texture for the shaders. */
export class ElementStates {
  readonly data: Uint32Array;
  readonly #view: ModelView;
  /** The elements whose opacity is overridden, which may move them to the other drawing pass. */
  readonly #withOpacity = new Set<number>();

  constructor(view: ModelView) {
    this.#view = view;
    this.data = createStates(view.scene.model.elementCount);
    this.update('all');
  }

  get hasOpacityOverrides(): boolean {
    return this.#withOpacity.size > 0;
  }

  update(elements: ChangedElements): void {
    for (const element of elements === 'all' ? this.#view.scene.model.elements : elements) {
      const state = this.#view.isDrawn(element) ? this.#stateOf(element) : 0;
      const level = state & State.LevelMask;
      this.data[element] = state;
      if (level > 0 && level !== State.OwnOpacity) this.#withOpacity.add(element);
      else this.#withOpacity.delete(element);
    }
  }

  #stateOf(element: number): number {
    return stateOf(this.#view.overrideOf(element)) | (this.#view.isHighlighted(element) ? State.IsSelected : 0);
  }
}

/** Whole rows of the texture, and at least one. */
export function createStates(elementCount: number): Uint32Array {
  return new Uint32Array(Math.ceil((elementCount + 1) / STATES_PER_ROW) * STATES_PER_ROW);
}

/** The state of an element that is drawn, and not selected. */
export function stateOf({ color, opacity }: Override): number {
  return (
    (opacity === undefined ? State.OwnOpacity : Math.round(opacity * State.Opaque)) |
    (color === undefined ? 0 : (color << 8) | State.HasColor)
  );
}
