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

/** An address without a scheme and a host shares its origin with no other. */
export function haveSameOrigin(first: string, second: string): boolean {
  const origin = originOf(first);
  return origin !== undefined && origin === originOf(second);
}

// The hosts' script engines have no `URL` class.
function originOf(url: string): string | undefined {
  const origin = /^https?:\/\/[^/?#\\]+/i.exec(url)?.[0].toLowerCase();
  return origin?.replace(origin.startsWith('https') ? /:443$/ : /:80$/, '');
}
