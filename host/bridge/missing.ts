/**
 * Called whenever the scripts ask for something that the host lacks: a handler, a string or an icon. The host logs an
 * error in any case; the test setup listens here to fail the test as well.
 */
export const missingListeners = new Set<(message: string) => void>();

/**
 * Tells whether the scripts have an English text of their own, so that the host needs none. Whoever loads the scripts
 * sets `has`, because the host imports only their types. Without it, the host can't tell, and reports no text as missing.
 */
export const builtInTexts = { has: (_namespace: string, _key: string): boolean => true };
