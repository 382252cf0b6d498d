/// <reference types="vite/client" />
import type { NativeView } from '../../views/NativeView';
import type { Painter, RegisteredPainter } from './painter';

const modules = import.meta.glob<{ default?: RegisteredPainter }>('./*/*.ts', { eager: true });
const painters = new Map<unknown, Painter | null>();
for (const { default: registered } of Object.values(modules)) {
  if (registered) painters.set(registered.viewClass, registered.painter);
}

/** Returns the painter of the view's class or its nearest superclass that has one; null for views without content. */
export function findPainter(view: NativeView): Painter | null {
  return painterOf(view.constructor);
}

function painterOf(viewClass: unknown): Painter | null {
  if (typeof viewClass !== 'function') return null;
  const known = painters.get(viewClass);
  if (known !== undefined) return known;
  const inherited = painterOf(Object.getPrototypeOf(viewClass));
  painters.set(viewClass, inherited);
  return inherited;
}
