import { callScripts } from '../bridge/scripts';
import { keyCode } from '../platform/keyCodes';
import type { NativeView } from '../views/NativeView';
import type { ViewHost } from '../views/ViewHost';
import { FocusKeeper } from './FocusKeeper';
import { findNextFocus, isOutOfReach, scrollIntoView } from './focusSearch';
import { revealNextItem } from './listFocus';

/** The codes of key events. The scripts get a preview first and then, if no view handled that, the event itself. */
const KEY_EVENTS = { down: { preview: 1, event: 3 }, up: { preview: 2, event: 4 } };

/** Each modifier sets its own bit and that of its left key. */
const MODIFIERS = { shift: 1 | 64, alt: 2 | 16, ctrl: 4096 | 8192, meta: 65536 | 131072 };

interface KeyOptions {
  shift?: boolean;
  alt?: boolean;
  ctrl?: boolean;
  meta?: boolean;
  isRepeat?: boolean;
  /** The page types into the focused view itself, so the host only passes the key to the scripts. */
  isTypedByPage?: boolean;
}

const NO_VIEW = -1;
const BACK_BUTTON = -8;
const CLOSES_ONLY = 1;

/** The focus, and the keys that go to the view that has it. */
export class Keyboard {
  focused: NativeView | null = null;
  /** Whether the user navigates by keyboard, and so must see where the focus is. */
  #isFocusShown = false;
  /** The view that had the focus last, while none has it. Tab and the arrow keys continue from there. */
  #blurred: NativeView | null = null;
  readonly #keeper = new FocusKeeper(this);

  constructor(readonly host: ViewHost) {}

  /**
   * Moves the focus to a view, or clears it. Returns false if the view can't take it. Both views are notified later.
   */
  moveFocus(view: NativeView | null): boolean {
    if (view && (!view.isFocusable || view.isDestroyed)) return false;
    const previous = this.focused;
    if (view === previous) return true;
    this.focused = view;
    this.#blurred = view ? null : previous;
    this.#keeper.noteFocus();
    previous?.looksChanged();
    view?.looksChanged();
    this.host.face.focusMoved(previous, view);
    previous?.later(() => previous.focusChanged(false));
    view?.later(() => view.focusChanged(true));
    this.viewsChanged();
    return true;
  }

  /** A script focuses a view, for instance in a dialog that it has opened. */
  request(view: NativeView): boolean {
    const previous = this.focused ?? this.#blurred;
    const hasMoved = this.moveFocus(view);
    if (hasMoved && previous && previous !== view) this.#keeper.noteMove(previous, view);
    // A field that a script has built anew, for instance because the phone was turned, may lie beyond the scrolled part.
    if (hasMoved && view.takesFocusByPointer) view.later(() => this.focused === view && scrollIntoView(view));
    return hasMoved;
  }

  /** A pointer goes down on a view. */
  notePress(view: NativeView): void {
    this.#keeper.notePress(view);
  }

  /** Presses and releases a key, given by its platform name: "Enter", "A", "F1". */
  press(key: string, options: KeyOptions = {}): boolean {
    const isUsed = this.down(key, options);
    return this.up(key, options) || isUsed;
  }

  /** True when the scripts or the focused view used the key. */
  down(key: string, options: KeyOptions = {}): boolean {
    this.#keeper.noteKey();
    // After a press of a pointer, nothing moves the focus off a view that is then hidden or covered.
    const root = this.host.defaultScreen?.container;
    if (root && this.focused && isOutOfReach(this.focused, root)) this.moveFocus(null);
    return this.#send('down', key, options);
  }

  up(key: string, options: KeyOptions = {}): boolean {
    return this.#send('up', key, options);
  }

  /**
   * Presses the back button on the condition that it opens nothing: it closes the topmost message box, list, popup,
   * dialog or page. Returns false when nothing is open. An unhandled Escape calls this.
   */
  closeTopmost(): boolean {
    const messageBox = this.host.dialogs.topmost;
    messageBox?.cancel();
    if (messageBox || this.host.defaultScreen?.container.children.at(-1)?.dismiss()) return true;
    return callScripts('__onMessageForPyxClientFxJsUiContext', BACK_BUTTON, CLOSES_ONLY, 0, 0, NO_VIEW) === 1;
  }

  showFocus(isShown: boolean): void {
    if (isShown === this.#isFocusShown) return;
    this.#isFocusShown = isShown;
    this.focused?.looksChanged();
    this.viewsChanged();
  }

  /** Whether the view should show a focus ring. */
  marks(view: NativeView): boolean {
    return this.#isFocusShown && this.focused === view;
  }

  /**
   * Called when views were added, removed or hidden. Keyboard users keep a focused view when the focused one is gone.
   */
  viewsChanged(): void {
    if (this.#isFocusShown) this.#keeper.checkSoon();
  }

  /** Called when the layout has been solved. */
  layoutChanged(): void {
    if (this.#isFocusShown) this.#keeper.layoutChanged();
  }

  forget(view: NativeView): void {
    if (this.focused === view) this.focused = null;
    if (this.#blurred === view) this.#blurred = null;
  }

  /** Previews travel from the app down to the focused view; the events themselves bubble back up to the app. */
  #send(kind: keyof typeof KEY_EVENTS, key: string, options: KeyOptions): boolean {
    const { preview, event } = KEY_EVENTS[kind];
    const text = this.#describe(key, options);
    const tell = (type: number, viewId: number) =>
      callScripts('__onPyxClientFxJsPlatformContextKeyboardEvent', type, viewId, text) === true;

    if (tell(preview, NO_VIEW)) return true;
    if (this.focused && tell(preview, this.focused.id)) return true;
    if (this.focused && tell(event, this.focused.id)) return true;
    if (options.isTypedByPage) return false;
    if (kind === 'down' && this.focused?.keyPressed(key, options.shift)) return true;
    if (tell(event, NO_VIEW)) return true;
    if (kind === 'up') return false;
    if (key === 'Escape') return !options.isRepeat && this.closeTopmost();
    if (!this.focused || !revealNextItem(this.focused, key)) return this.#moveFocusBy(key, options);
    this.focused.later(() => this.#moveFocusBy(key, options));
    return true;
  }

  #moveFocusBy(key: string, { shift }: KeyOptions): boolean {
    const root = this.host.defaultScreen?.container;
    const start = this.#keeper.findOpener() ?? this.focused ?? this.#blurred;
    const next = root && findNextFocus(root, start, key, shift);
    if (!next) return false;
    scrollIntoView(next);
    this.moveFocus(next);
    this.showFocus(true);
    return true;
  }

  #describe(key: string, options: KeyOptions): string {
    const pressed = Object.entries(MODIFIERS).filter(([name]) => options[name as keyof typeof MODIFIERS]);
    return JSON.stringify({
      eventTime: Math.round(this.host.clock.now),
      code: keyCode(key),
      keyModifiers: pressed.reduce((all, [, bits]) => all | bits, 0),
      isRepeat: options.isRepeat ?? false,
    });
  }
}
