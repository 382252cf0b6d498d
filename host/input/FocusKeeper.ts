import type { NativeView } from '../views/NativeView';
import { findFocusable, middleOf, scrollIntoView } from './focusSearch';
import type { Keyboard } from './Keyboard';

/**
 * Keeps the focus on a view that the user can see. When the focused view is destroyed, hidden or covered, the focus
 * returns to a view that lost it in the same way earlier. Failing that, it goes to the view nearest to its old
 * position, or else to the first focusable view.
 */
export class FocusKeeper {
  #isCheckQueued = false;
  /** The view that had the focus at the last check, its ancestors from the innermost outwards, and its position. */
  #last: NativeView | null = null;
  #holders: NativeView[] = [];
  #place = { x: 0, y: 0 };
  /** Existing views that lost the focus because they became unreachable, the latest first. */
  #left: NativeView[] = [];

  constructor(readonly keyboard: Keyboard) {}

  /** Checks once the scripts are idle, when it is clear which views remain. */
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
    scrollIntoView(view);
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
    // Stop at an ancestor as wide as the window: it holds whole screens, and the old position means nothing on another
    // screen.
    for (let holder = view.parent; holder && holder.frame.width < width; holder = holder.parent) {
      this.#holders.push(holder);
    }
  }
}
