import { callScripts } from '../bridge/scripts';
import { isShown } from '../views/isShown';
import type { NativeView } from '../views/NativeView';
import { findFocusable, middleOf, scrollIntoView } from './focusSearch';
import type { Point } from './hitTesting';
import type { Keyboard } from './Keyboard';
import { findTabOf, isReachedByArrows } from './tabs';

/** A view that had the focus. */
interface Stop {
  view: NativeView;
  /** Its role and name. Screens that are built anew have another view with the same ones. */
  label: string | null;
  /** The middle of the view, in the window. */
  place: Point;
  /** What a script has opened and focused while the focus was here. */
  opened?: NativeView;
  /** Counts the stops. */
  number: number;
}

/** More than are open at a time. Older ones may be gone for good, and would cost time and memory. */
const MOST_STOPS = 12;

/**
 * Keeps the focus on a view that the user can see. When the focused view is destroyed, hidden or covered, the focus
 * returns to where it was before that view was opened, or else to the tab of the view's panel. If neither is there, it
 * waits on the view nearest to its old position until the earlier view is back or the user presses a key.
 */
export class FocusKeeper {
  #isCheckQueued = false;
  /** The view that had the focus at the last check, and its ancestors from the innermost outwards. */
  #last: Stop | null = null;
  #holders: NativeView[] = [];
  /** The tab of the panel that the view is in. Where there is little room, a panel closes when it is left. */
  #tab: Stop | null = null;
  /** Where the focus was before something was opened, the latest first. */
  #earlier: Stop[] = [];
  #isWaiting = false;
  /** The views that pointers have pressed, the latest first. */
  #pressed: Stop[] = [];
  /** When the focus has moved, in the numbers of the stops. */
  #lastMove = 0;
  /** Where the focus was put when it was lost, until the user presses a key. */
  #refuge: NativeView | null = null;

  constructor(readonly keyboard: Keyboard) {}

  /** A script moves the focus, usually into what it has opened. */
  noteMove(from: NativeView, opened: NativeView): void {
    this.#earlier = this.#earlier.filter((stop) => stop.opened !== opened);
    // What covers its own opener takes the focus a moment later. By then, the focus is no longer at the opener.
    const opener = from === this.#refuge ? this.#earlier.shift() : undefined;
    this.#addEarlier({ ...(opener ?? stopAt(from)), opened });
  }

  noteFocus(): void {
    this.#lastMove = ++stopCount;
  }

  notePress(view: NativeView): void {
    let pressed: NativeView | null = view;
    while (pressed && !pressed.isFocusable) pressed = pressed.parent;
    if (pressed) this.#pressed = [stopAt(pressed), ...this.#pressed.slice(0, MOST_STOPS - 1)];
  }

  /**
   * After a pointer has closed what it has pressed, such as a form, returns the view from which that was opened: the one
   * that had the focus or was pressed last of those that are still there.
   */
  findOpener(): NativeView | null {
    const root = this.keyboard.host.defaultScreen?.container;
    const [latest] = this.#pressed;
    // What the press has opened may only cover the pressed view.
    if (!root || !latest || (!latest.view.isDestroyed && isShown(latest.view))) return null;
    const views = findFocusable(root);
    const { focused } = this.keyboard;
    const oldest = focused && isAmong(views, focused) ? this.#lastMove : 0;
    const stops = [...this.#pressed.splice(0).slice(1), ...this.#earlier].sort((a, b) => b.number - a.number);
    for (const stop of stops.filter(({ number }) => number > oldest)) {
      const view = findStop(views, stop);
      if (view) return view;
    }
    return null;
  }

  /** The user presses a key, which means the view that has the focus now. */
  noteKey(): void {
    this.#isWaiting = false;
    this.#refuge = null;
  }

  /** Called when views have moved. Those that the focus waits for may be there now. */
  layoutChanged(): void {
    if (this.#isWaiting) this.checkSoon();
  }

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
    const current = this.keyboard.focused ?? this.#last?.view;
    if (!root || !current) return;
    const views = findFocusable(root);
    if (views.length === 0) {
      // Such as while a page loads: it takes the focus as soon as it shows.
      this.#isWaiting = true;
      return;
    }
    const isInReach = (view: NativeView) => isAmong(views, view);
    const find = (stop: Stop) => findStop(views, stop);
    // Nothing is to be returned to while what was opened from there is still open.
    const isOpen = ({ opened }: Stop) => opened !== undefined && isInReach(opened);
    const isLost = !isInReach(current);
    if (isLost || (this.#isWaiting && this.keyboard.focused)) {
      const index = this.#earlier.findIndex((stop) => !isOpen(stop) && find(stop));
      const [earlier, last] = [this.#earlier[index], isLost ? this.#last : null];
      const target = earlier ? find(earlier) : last && (find(last) ?? (this.#tab && find(this.#tab)));
      if (target) this.#moveFocus(target);
      else if (isLost) this.#moveFocus(this.#findBeside(views.filter((view) => !isReachedByArrows(view))));
      this.#isWaiting = !target;
      this.#earlier = this.#earlier.slice(index + 1);
      if (isLost && this.#last) {
        this.#addEarlier(this.#last);
        this.#refuge = this.keyboard.focused;
      }
    }
    this.#earlier = this.#earlier.filter((stop) => isOpen(stop) || !find(stop));
    // Scripts also clear the focus to close an on-screen keyboard. The user is still at the view that had it.
    if (this.keyboard.focused) this.#remember(this.keyboard.focused);
  }

  #addEarlier(stop: Stop): void {
    this.#earlier = [stop, ...this.#earlier.slice(0, MOST_STOPS - 1)];
  }

  #moveFocus(view: NativeView | undefined): void {
    if (!view) return;
    scrollIntoView(view);
    this.keyboard.moveFocus(view);
  }

  #findBeside(views: NativeView[]): NativeView | undefined {
    for (const holder of this.#holders) {
      const within = views.filter((view) => view.isWithin(holder));
      if (within.length > 0 && this.#last) return findNearest(within, this.#last.place);
    }
    return views[0];
  }

  #remember(view: NativeView): void {
    this.#last = stopAt(view);
    this.#holders = [];
    const tab = findTabOf(view);
    this.#tab = tab ? stopAt(tab) : null;
    const { width } = this.keyboard.host.screen;
    // Stop at an ancestor as wide as the window: it holds whole screens, and the old position means nothing on another
    // screen.
    for (let holder = view.parent; holder && holder.frame.width < width; holder = holder.parent) {
      this.#holders.push(holder);
    }
  }
}

let stopCount = 0;

function stopAt(view: NativeView): Stop {
  return { view, label: labelOf(view), place: middleOf(view), number: ++stopCount };
}

/** Whether the keyboard reaches a view, or something in it. */
function isAmong(views: NativeView[], view: NativeView): boolean {
  return !view.isDestroyed && views.some((other) => other.isWithin(view));
}

function findStop(views: NativeView[], { view, label, place }: Stop): NativeView | undefined {
  if (isAmong(views, view)) return view;
  const successors = view.isDestroyed && label ? views.filter((other) => labelOf(other) === label) : [];
  return findNearest(successors, place);
}

function findNearest(views: NativeView[], { x, y }: Point): NativeView | undefined {
  const distanceTo = (view: NativeView) => Math.hypot(middleOf(view).x - x, middleOf(view).y - y);
  return [...views].sort((a, b) => distanceTo(a) - distanceTo(b))[0];
}

function labelOf({ id }: NativeView): string | null {
  const { role, name, tooltip } = callScripts('__describePyxClientFxJsView', id) ?? {};
  const label = name || tooltip;
  return role && label ? `${role} ${label}` : null;
}
