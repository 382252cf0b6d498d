import type { NativeView } from '../../views/NativeView';

/**
 * Draws the content that is specific to one class of native views, such as a text, a picture or an edit field; frame,
 * background and border are drawn for it. Each painter is the default export of its own file in this folder, where the
 * page finds it. It also serves subclasses that have no painter of their own.
 *
 * ```ts
 * export default painter(PortableUiTextView, {
 *   create: () => document.createElement('span'),
 *   paint(view, span) {
 *     span.textContent = view.text;
 *   },
 * });
 * ```
 */
export interface Painter<View extends NativeView = NativeView, Content extends Element = Element> {
  /** Creates the element that fills the view, below its children. Add its event listeners here. */
  create(view: View): Content;
  /** Brings the element up to date. Runs once for a new view, then after each frame in which the view has changed. */
  paint(view: View, content: Content): void;
}

export interface RegisteredPainter {
  viewClass: abstract new (...args: never[]) => NativeView;
  painter: Painter;
}

export function painter<View extends NativeView, Content extends Element>(
  viewClass: abstract new (...args: never[]) => View,
  definition: Painter<View, Content>,
): RegisteredPainter {
  return { viewClass, painter: definition as unknown as Painter };
}
