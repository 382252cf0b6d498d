import type { Namespace } from '../../pyxclientfx/core/publishing/namespaces';

/**
 * The app's namespace for scripts outside the bundle. Each installer publishes its classes on it; code inside the
 * bundle imports them from their files.
 */
export const Tessivane: Namespace = {};

/** `Tessivane.viewgroups`, to which several features add their pages. */
export const viewgroups: Namespace = {};
