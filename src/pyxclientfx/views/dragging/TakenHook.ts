import type { View } from '../View';
import type { PointerHook } from '../view/ViewFields';

type HookName = 'OnPointerMove' | 'OnPointerUp';

/** Each taking that is under way, by the handler that it installed. */
const takings = new WeakMap<PointerHook, TakenHook>();

/**
 * A pointer hook of a view, replaced by a handler until it is given back. Several drags may have taken the same hook,
 * one after another, and end in any order.
 */
export class TakenHook {
  readonly m_view: View;
  readonly m_name: HookName;
  readonly m_handler: PointerHook;
  /** The hook that was set on this very view before; null when it had its class's. */
  m_previous: PointerHook | null;

  /** Each taking needs a handler of its own. */
  constructor(view: View, name: HookName, handler: PointerHook) {
    this.m_view = view;
    this.m_name = name;
    this.m_handler = handler;
    this.m_previous = Object.hasOwn(view, name) ? view[name] : null;
    takings.set(handler, this);
    view[name] = handler;
  }

  GiveBack(): void {
    const { m_view: view, m_name: name, m_handler: handler, m_previous: previous } = this;
    if (view[name] !== handler) this._LeaveToLaterTaking();
    else if (previous) view[name] = previous;
    else delete (view as Partial<View>)[name];
  }

  /** Whoever took the hook after this taking gives back what had been there before it. */
  private _LeaveToLaterTaking(): void {
    let later = takings.get(this.m_view[this.m_name]);
    while (later && later.m_previous !== this.m_handler)
      later = later.m_previous ? takings.get(later.m_previous) : undefined;
    if (later) later.m_previous = this.m_previous;
  }
}
