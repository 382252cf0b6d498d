/// <reference types="vite/client" />
import { sprintf } from 'sprintf-js';
import { language } from '../../language/language';
import { type Account, accounts } from './accounts';
import style from './signInPage.css?raw';
import { identityTexts } from './strings';

/** Choosing an account fills in the form; the service still checks what is submitted. */
const CHOOSE_ACCOUNT = `
  const form = document.forms[0];
  const choices = document.querySelectorAll('.account');
  const mark = () => choices.forEach((choice) => { choice.ariaPressed = choice.value === form.email.value; });
  choices.forEach((choice) => choice.addEventListener('click', () => {
    form.email.value = choice.value;
    form.password.value = document.querySelector('code').textContent;
    form.querySelector('[type=submit]').focus();
    mark();
  }));
  form.email.addEventListener('input', mark);
  if (document.querySelector('[role=alert]')) addEventListener('load', () => {
    form.password.focus();
    form.scrollIntoView({ block: 'nearest' });
  });
  mark();`;

/**
 * Builds the form, with a button for each account. The script relies on this markup: it copies the
 * text of the first code element into the password field, so that element has to hold the demo
 * password, and it takes an alert as the sign of a refusal and then focuses the password. A
 * refusal also puts the submitted address back into its field.
 */
export function signInPage(demoPassword: string, refusal?: { email: string; message: string }): string {
  return page(`
    <h1>${identityTexts.signIn}</h1>
    <p>${sprintf(identityTexts.demoAccounts, `<code>${escapeHtml(demoPassword)}</code>`)}</p>
    <div>${accounts.map(accountButton).join('')}</div>
    <form method="post">
      <label>${identityTexts.emailAddress}
        <input name="email" type="email" autocomplete="off" required value="${escapeHtml(refusal?.email ?? '')}">
      </label>
      <label>${identityTexts.password} <input name="password" type="password" autocomplete="off" required></label>
      ${refusal ? `<p role="alert">${escapeHtml(refusal.message)}</p>` : ''}
      <button type="submit">${identityTexts.signIn}</button>
    </form>
    <script>${CHOOSE_ACCOUNT}</script>`);
}

/** Some hosts have the app look for the token in the page, in this field. */
export function signedInPage({ name }: Account, token: string): string {
  // The token is encoded as a URI component, so whoever reads the field has to decode it: a slash
  // in it appears as %2F.
  return page(`
    <h1>${sprintf(identityTexts.welcome, escapeHtml(name))}</h1>
    <p>${identityTexts.returningToApp}</p>
    <input type="hidden" name="wresult" value="${encodeURIComponent(token)}">`);
}

export function passwordResetPage(demoPassword: string): string {
  // The password is escaped before it is wrapped and inserted. Escaping the finished sentence
  // would show the code tags as text.
  return page(`
    <h1>${identityTexts.forgotPassword}</h1>
    <p>${sprintf(identityTexts.passwordIsFixed, `<code>${escapeHtml(demoPassword)}</code>`)}</p>`);
}

export function registrationPage(): string {
  const addresses = accounts.map(({ email }) => escapeHtml(email)).join(', ');
  return page(`
    <h1>${identityTexts.signUp}</h1>
    <p>${sprintf(identityTexts.noNewAccounts, addresses)}</p>`);
}

function accountButton({ name, email, purpose }: Account): string {
  // Keeps the first character of each word and drops the rest along with the space after it, so
  // "Mei Tanaka" becomes "MT".
  const initials = name.replace(/(\S)\S*\s*/g, '$1');
  return `
    <button class="account" type="button" value="${escapeHtml(email)}">
      <span class="initials" aria-hidden="true">${escapeHtml(initials)}</span>
      <span><b>${escapeHtml(name)}</b> <small>${escapeHtml(purpose)}</small></span>
    </button>`;
}

/**
 * Inserts the body as it is, so callers have to escape the values they put into it.
 */
function page(body: string): string {
  const title = `<title>${identityTexts.signIn}</title>`;
  return `<!doctype html><html lang="${language.textCode}">${title}<style>${style}</style><main>${body}</main></html>`;
}

function escapeHtml(text: string): string {
  // Covers both kinds of quotes, so the result fits into quoted attributes as well as between
  // tags. A single pass keeps references from being escaped again: "&" becomes "&#38;" and stays
  // so.
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}
