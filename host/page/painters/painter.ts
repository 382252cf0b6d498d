import type { NativeView } from '../../views/NativeView';

/**
 * Shows what native views of one class have beside what every view has (frame, background, border, …): a text, a
 * picture, an edit field. A painter stands in a file of its own in this folder and is that file's default export; the
 * page finds it there. It serves the subclasses too, unless they have a painter of their own.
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
  /** Makes the element that fills the view, below its children. Listen here to what the user does with it. */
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
