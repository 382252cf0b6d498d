import type { NativeView } from '../views/NativeView';
import { bringIntoSight, findFocusable, middleOf } from './focusSearch';
import type { Keyboard } from './Keyboard';

/**
 * Keeps the focus where the user can see it. When the view that has it goes, is hidden or covered, the focus goes back to
 * the view that had lost it that way before, else to the nearest one beside its old place, else to the first of all.
 */
export class FocusKeeper {
  #isCheckQueued = false;
  /** The view that had the focus at the last check, what held it, from the inside out, and where it was. */
  #last: NativeView | null = null;
  #holders: NativeView[] = [];
  #place = { x: 0, y: 0 };
  /** Living views that lost the focus because they went out of reach, the latest first. */
  #left: NativeView[] = [];

  constructor(readonly keyboard: Keyboard) {}

  /** Checks once the scripts have come to rest, when it is clear what stays. */
  checkSoon(): void {
    if (this.#isCheckQueued) return;
    this.#isCheckQueued = true;
    this.keyboard.host.clock.schedule(0, () => {
      this.#isCheckQueued = false;
      this.#check();
    });
  }

  #check(): void {
    const root = this.keyboard.host.defaultScreen?.container;
    const current = this.keyboard.focused ?? this.#last;
    if (!root || !current) return;
    const views = findFocusable(root);
    const isInReach = (view: NativeView) => !view.isDestroyed && views.some((other) => other.isWithin(view));
    if (this.#last && !isInReach(this.#last)) this.#left.unshift(this.#last);
    if (!isInReach(current)) this.#moveFocus(this.#left.find(isInReach) ?? this.#findBeside(views));
    this.#left = this.#left.filter((view) => !view.isDestroyed && !isInReach(view));
    this.#remember(this.keyboard.focused);
  }

  #moveFocus(view: NativeView | undefined): void {
    if (!view) return;
    bringIntoSight(view);
    this.keyboard.moveFocus(view);
  }

  #findBeside(views: NativeView[]): NativeView | undefined {
    const { x, y } = this.#place;
    const distanceTo = (view: NativeView) => Math.hypot(middleOf(view).x - x, middleOf(view).y - y);
    for (const holder of this.#holders) {
      const within = views.filter((view) => view.isWithin(holder));
      if (within.length > 0) return within.reduce((a, b) => (distanceTo(b) < distanceTo(a) ? b : a));
    }
    return views[0];
  }

  #remember(view: NativeView | null): void {
    this.#last = view;
    this.#holders = [];
    if (!view) return;
    this.#place = middleOf(view);
    const { width } = this.keyboard.host.screen;
    // What is as wide as the window holds whole screens: on another one, the old place means nothing.
    for (let holder = view.parent; holder && holder.frame.width < width; holder = holder.parent) {
      this.#holders.push(holder);
    }
  }
}
