import type { ContainerView } from '../views/ContainerView';
import type { PyxView } from './PyxView';

/** What viewports need from the virtual mouse, which keeps the registry of live viewports. */
interface VirtualMouseRegistry {
  /** Called each time the viewport gets a parent. */
  AddToViewport(viewport: PyxView): void;
  /** Called when the viewport is destroyed, even if it never had a parent. */
  RemoveFromViewport(viewport: PyxView): void;
  GetInstance(): ContainerView | null;
}

/** Filled by the installer of the virtual mouse. Viewports work without one. */
export const virtualMouseSlot: { registry?: VirtualMouseRegistry } = {};
