/**
 * Called whenever the scripts ask for something that the host lacks: a handler, a string or an icon. The host logs an
 * error in any case; the test setup listens here to fail the test as well.
 */
export const missingListeners = new Set<(message: string) => void>();
