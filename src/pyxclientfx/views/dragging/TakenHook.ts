import type { View } from '../View';
import type { PointerHook } from '../view/ViewFields';

type HookName = 'OnPointerMove' | 'OnPointerUp';

/** The hook replacements, by the handler that each one installed. */
const replacements = new WeakMap<PointerHook, TakenHook>();

/**
 * Replaces a view's pointer hook with a handler until `GiveBack` is called. Several overlapping drags may replace the
 * same hook and end in any order.
 */
export class TakenHook {
  private readonly m_view: View;
  readonly m_name: HookName;
  private readonly m_handler: PointerHook;
  /** The hook that was set on the instance before, or null if the view used its class's method. */
  private m_previous: PointerHook | null;

  /** The handler identifies this replacement, so it must not be shared with another. */
  constructor(view: View, name: HookName, handler: PointerHook) {
    this.m_view = view;
    this.m_name = name;
    this.m_handler = handler;
    this.m_previous = Object.hasOwn(view, name) ? view[name] : null;
    replacements.set(handler, this);
    view[name] = handler;
  }

  GiveBack(): void {
    const { m_view: view, m_name: name, m_handler: handler, m_previous: previous } = this;
    if (view[name] !== handler) this._PassPreviousToLaterReplacement();
    else if (previous) view[name] = previous;
    else delete (view as Partial<View>)[name];
  }

  /** A later replacement is still active, so it must restore the hook that preceded this one. */
  private _PassPreviousToLaterReplacement(): void {
    let later = replacements.get(this.m_view[this.m_name]);
    while (later && later.m_previous !== this.m_handler)
      later = later.m_previous ? replacements.get(later.m_previous) : undefined;
    if (later) later.m_previous = this.m_previous;
  }
}
