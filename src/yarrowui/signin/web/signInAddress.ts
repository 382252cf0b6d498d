/** Asks the identity service for a page without footer, links and registration. */
const NO_BRANDING = '&b=nbnr';

/** Returns the decoded WS-Federation realm of a sign-in address, or "" if it has none that can be decoded. */
export function extractRelyingParty(url: string): string {
  try {
    return decodeURIComponent(/wtrealm=([^&]*)/.exec(url)?.[1] ?? '');
  } catch {
    return '';
  }
}

export function addBrandingParameter(url: string): string {
  return url + NO_BRANDING;
}
