import type { OpenModel } from '../model/OpenModel';
import type { Geometry, Id } from '../model/types';
import { Signal } from '../Signal';
import type { Override } from './ElementDisplay';

/** How a layer shows an element. A member that is left out keeps the element's own value. */
export interface Look extends Override {
  isHidden?: boolean;
  /** Picks pass through the element. */
  isBackdrop?: boolean;
  /** The element is shown only for orientation, though it can be picked. */
  isBackground?: boolean;
  /** The user wants to see the element also where a view has switched off its category. */
  isAskedFor?: boolean;
  /** The element is drawn in this look even if the user or the view hides, greys out or recolours it. */
  isForced?: boolean;
}

/** An element that the open model lacks, or has in another shape. Unlike elements, it can only be drawn and selected. */
export interface Ghost {
  look: Look;
  /** Its index in the model that it comes from. */
  element: number;
  /** The open model's element for the same thing, or -1. The ghost is hidden and isolated with it. */
  twin: number;
  /** The open model's ids of the ghost's model and category, or the empty text. The ghost is switched off with them. */
  modelId: Id;
  categoryId: Id;
}

export interface Ghosts {
  /** The model that they come from. It stays open as long as they are shown. */
  model: OpenModel;
  /** The user's name for that model. */
  modelName: string;
  /** In the open model's coordinates. Keep the object while only the looks change, because the page caches by it. */
  geometry: Geometry;
  /** One for each element of the geometry. */
  elements: readonly Ghost[];
}

export interface Paint {
  /** By element index. Descendants are not included. */
  looks: ReadonlyMap<number, Look>;
  /** The look of all other elements. Without it, the layers below show through. */
  others?: Look;
  ghosts?: Ghosts;
}

/** From the top down. */
const LAYERS = ['clashes', 'comparison', 'colorCoding', 'smartTransparency'] as const;
type PaintLayer = (typeof LAYERS)[number];

export const HIDDEN: Look = { isHidden: true };

/** Returns the colour of an entry of the scripts' legends as 0xRRGGBB. */
export function legendColorOf(entry: { ColorRed: number; ColorGreen: number; ColorBlue: number }): number {
  return (entry.ColorRed << 16) | (entry.ColorGreen << 8) | entry.ColorBlue;
}

/**
 * The colours that features lay over the open model. Each feature owns one layer, so none has to restore another's
 * state. The user's own hiding and recolouring still applies on top; its legend and saved views don't record the layers.
 */
export class PaintLayers {
  readonly changed = new Signal();
  readonly #paints = new Map<PaintLayer, Paint>();
  #topDown: Paint[] = [];
  #forced: ReadonlySet<number> = new Set();

  /** Replaces what a layer shows; null empties it. Set the paint again after changing it. */
  set(layer: PaintLayer, paint: Paint | null): void {
    if (paint) this.#paints.set(layer, paint);
    else if (!this.#paints.delete(layer)) return;
    this.#topDown = LAYERS.flatMap((name) => this.#paints.get(name) ?? []);
    const forced = this.#topDown.flatMap(({ looks }) => [...looks].filter(([, look]) => look.isForced));
    const opacityOf = ([, { opacity = 1 }]: [number, Look]) => opacity;
    this.#forced = new Set(forced.sort((a, b) => opacityOf(a) - opacityOf(b)).map(([element]) => element));
    this.changed.emit();
  }

  /** From the top down. Each change replaces the list. */
  get layers(): readonly Paint[] {
    return this.#topDown;
  }

  /** The elements whose looks are forced, the most translucent first. The set is another one after each change. */
  get forced(): ReadonlySet<number> {
    return this.#forced;
  }

  /** Only the topmost layer shows its ghosts. */
  get ghosts(): Ghosts | undefined {
    return this.#topDown[0]?.ghosts;
  }

  /** The topmost layer that has a look for the element decides. */
  lookOf(element: number): Look | undefined {
    for (const { looks, others } of this.#topDown) {
      const look = looks.get(element) ?? others;
      if (look) return look;
    }
    return undefined;
  }
}
