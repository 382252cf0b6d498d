/*
 * Answers the requests of a small sign-in site and keeps the tokens it hands out. A posted form
 * goes from `respond` through `authenticate` to a new token, which is returned both in the page
 * and as a grant. `verify` later turns that token back into its account. Both ends share one map,
 * so another instance doesn't know the token.
 */
import type { WebRequest, WebResponse } from '../../views/web/LocalSites';
import { ServiceFailure } from '../ServiceFailure';
import { type Account, accounts, MINUTE } from './accounts';
import { passwordResetPage, registrationPage, signedInPage, signInPage } from './signInPage';
import { identityTexts } from './strings';

export const IDENTITY_ORIGIN = 'https://identity.localhost';
export const WRONG_CREDENTIALS = identityTexts.wrongCredentials;

const SIGN_IN_PATH = '/signin';
const PASSWORD_RESET_PATH = '/OLVIK/Account/PasswordReset';
const REGISTRATION_PATH = '/OLVIK/Registration';
const RELYING_PARTY = 'urn:vantrel:tessivane';
const TOKEN_LIFETIME = 5 * MINUTE;
const TOKEN_BYTES = 32;

/** Checks passwords and issues short-lived tokens. Tokens exist in memory only, and each signs in once. */
export class IdentityService {
  #tokens = new Map<string, { account: Account; audience: string; expiresAt: number }>();

  constructor(
    readonly password: string,
    readonly now: () => number,
  ) {}

  /** There is no single sign-on here: every organisation gets the same form. */
  get signInUrl(): string {
    return `${IDENTITY_ORIGIN}${SIGN_IN_PATH}?wa=wsignin1.0&wtrealm=${encodeURIComponent(RELYING_PARTY)}`;
  }

  authenticate(email: string | undefined, password: string | undefined): Account | null {
    // The typed email is trimmed and lowercased but the stored one is not, so an account needs a
    // lowercase email to be found.
    const account = accounts.find((candidate) => candidate.email === email?.trim().toLowerCase());
    return account && password === this.password ? account : null;
  }

  /** The service's web site. */
  respond({ url, form }: WebRequest): WebResponse | null {
    if (url.pathname === PASSWORD_RESET_PATH) return { html: passwordResetPage(this.password) };
    if (url.pathname === REGISTRATION_PATH) return { html: registrationPage() };
    // Null tells the caller that the path is none of this site's pages.
    if (url.pathname !== SIGN_IN_PATH) return null;
    if (!form) return { html: signInPage(this.password) };
    const account = this.authenticate(form.email, form.password);
    if (!account) return { html: signInPage(this.password, { email: form.email ?? '', message: WRONG_CREDENTIALS }) };
    const audience = url.searchParams.get('wtrealm') ?? '';
    const token = this.#issue(account, audience);
    return { html: signedInPage(account, token), grant: { token, audience } };
  }

  /** Returns the account of a token that is still valid and was issued for this app. */
  verify(token: string): Account {
    // Checking doesn't use a token up: it stays in the map until `revoke` is called.
    const issued = this.#tokens.get(token);
    // An unknown or revoked token gives undefined here, so it fails with the same message as one
    // for another audience.
    if (issued?.audience !== RELYING_PARTY) throw signInFailure(identityTexts.signInIsInvalid);
    // A token issued at time t is refused from exactly t plus five minutes.
    if (issued.expiresAt <= this.now()) throw signInFailure(identityTexts.signInHasExpired);
    return issued.account;
  }

  revoke(token: string): void {
    this.#tokens.delete(token);
  }

  #issue(account: Account, audience: string): string {
    // `btoa` takes only characters up to 255, so each byte becomes one character first; 32 bytes
    // give 44 characters.
    const id = btoa(String.fromCharCode(...crypto.getRandomValues(new Uint8Array(TOKEN_BYTES))));
    const token = `<saml:Assertion ID="${id}"><saml:Audience>${audience}</saml:Audience></saml:Assertion>`;
    this.#tokens.set(token, { account, audience, expiresAt: this.now() + TOKEN_LIFETIME });
    return token;
  }
}

export function signInFailure(message: string): ServiceFailure {
  return new ServiceFailure(identityTexts.signInFailed, message);
}
