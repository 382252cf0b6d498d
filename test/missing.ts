import { missingListeners } from '../host/bridge/missing';

const reported = new Set<string>();
missingListeners.add((message) => reported.add(message));

/**
 * Returns the handlers, strings and icons that the host has reported missing since the last call. A test that provokes
 * such a report takes it; whatever is left at its end fails the test.
 */
export function takeMissing(): string[] {
  const messages = [...reported];
  reported.clear();
  return messages;
}
