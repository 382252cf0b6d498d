import { pageTexts } from '../strings';

/** Shorter than the time for which a browser lets a press open a tab. */
const LONGEST_WAIT_MS = 4000;

export const UNREACHABLE = {
  title: pageTexts.noConnection,
  message: pageTexts.pageCannotBeReached,
};

/**
 * Whether the browser can be expected to load an address. Only the app's own server is asked: another site may refuse
 * the question and still serve the page, so it counts as reachable while the device is online.
 */
export async function isReachable(url: URL): Promise<boolean> {
  if (url.origin !== location.origin) return navigator.onLine;
  const request = fetch(url, { method: 'HEAD', cache: 'no-store', signal: AbortSignal.timeout(LONGEST_WAIT_MS) });
  return request.then(
    ({ ok }) => ok,
    () => false,
  );
}
