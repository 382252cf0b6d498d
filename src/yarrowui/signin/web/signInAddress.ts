/** Returns the decoded WS-Federation realm of a sign-in address, or "" if it has none that can be decoded. */
export function extractRelyingParty(url: string): string {
  try {
    return decodeURIComponent(/wtrealm=([^&]*)/.exec(url)?.[1] ?? '');
  } catch {
    return '';
  }
}
