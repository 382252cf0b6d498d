import type { ChangedElements, Override } from '../../engine/scene/ElementDisplay';
import type { ModelView } from '../../engine/view/ModelView';

/**
 * An element's state is one 32-bit number. The upper 24 bits hold a colour; the lower 8 hold two flags and an opacity
 * level from 0, hidden, to `Opaque`, or `OwnOpacity` for the opacity of the element's parts. `IsLimit` says that parts
 * which are more translucent than the level keep their opacity. Translucent elements with `IsBackground` are drawn before
 * all others: they look alike, so their order doesn't show, and they don't hide the coloured elements behind them. These
 * two flags take the place of the colour's lowest bits.
 */
export const State = {
  HasColor: 0x80,
  IsSelected: 0x40,
  LevelMask: 0x3f,
  OwnOpacity: 0x3f,
  Opaque: 0x3e,
  IsLimit: 0x100,
  IsBackground: 0x200,
};
const COLOR_MASK = 0xfffffc;

/** Elements that are recoloured with at most this opacity level are faint, and drawn like glass. */
export const FAINT_LEVEL = Math.floor(0.3 * State.Opaque);

export const STATES_PER_ROW = 1024;

/** The visibility, look and highlight of each element of a view, laid out as a texture for the shaders. */
export class ElementStates {
  readonly data: Uint32Array;
  readonly #view: ModelView;
  /** The elements whose opacity is overridden, which may move them to the other drawing pass. */
  readonly #withOpacity = new Set<number>();
  readonly #faded = new Set<number>();
  /** Those among them that are not faint. */
  readonly #covering = new Set<number>();
  readonly #background = new Set<number>();

  constructor(view: ModelView) {
    this.#view = view;
    this.data = createStates(view.scene.model.elementCount);
    this.update('all');
  }

  get hasOpacityOverrides(): boolean {
    return this.#withOpacity.size > 0;
  }

  /** The elements that are translucent whatever their materials are, without the background. */
  get faded(): ReadonlySet<number> {
    return this.#faded;
  }

  /** Whether the nearest faces are drawn once more, on top. */
  get needsLayers(): boolean {
    return this.#covering.size > 0;
  }

  get hasBackground(): boolean {
    return this.#background.size > 0;
  }

  update(elements: ChangedElements): void {
    for (const element of elements === 'all' ? this.#view.scene.model.elements : elements) {
      const state = this.#view.isDrawn(element) ? this.#stateOf(element) : 0;
      const level = state & State.LevelMask;
      this.data[element] = state;
      const isTranslucent = level > 0 && level < State.Opaque;
      const isBackground = (state & State.IsBackground) !== 0;
      include(this.#withOpacity, element, level > 0 && level !== State.OwnOpacity);
      const isFaint = (state & (State.HasColor | State.IsLimit)) === State.HasColor && level <= FAINT_LEVEL;
      include(this.#faded, element, isTranslucent && !isBackground);
      include(this.#covering, element, isTranslucent && !isBackground && !isFaint);
      include(this.#background, element, isTranslucent && isBackground);
    }
  }

  #stateOf(element: number): number {
    const view = this.#view;
    const override = view.overrideOf(element);
    const highlight = view.isHighlighted(element) ? State.IsSelected : 0;
    const { opacity = 1 } = override;
    const isBackground = opacity < 1 && view.scene.isBackground(element);
    return stateOf(override) | highlight | (isBackground ? State.IsBackground : 0);
  }
}

function include(elements: Set<number>, element: number, isIncluded: boolean): void {
  if (isIncluded) elements.add(element);
  else elements.delete(element);
}

/** Whole rows of the texture, and at least one. */
export function createStates(elementCount: number): Uint32Array {
  return new Uint32Array(Math.ceil((elementCount + 1) / STATES_PER_ROW) * STATES_PER_ROW);
}

/** The state of an element that is drawn, and not selected. */
export function stateOf({ color, opacity, isOpacityLimit }: Override): number {
  const level = opacity === undefined ? State.OwnOpacity : Math.round(opacity * State.Opaque);
  const limited = level | (isOpacityLimit ? State.IsLimit : 0);
  return color === undefined ? limited : limited | ((color & COLOR_MASK) << 8) | State.HasColor;
}
