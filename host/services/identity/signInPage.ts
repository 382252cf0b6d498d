/// <reference types="vite/client" />
import { type Account, accounts } from './accounts';
import style from './signInPage.css?raw';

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

export function signInPage(demoPassword: string, refusal?: { email: string; message: string }): string {
  return page(`
    <h1>Sign in</h1>
    <p>These are local demo accounts: nothing leaves this browser. Choose one to fill in the form. Their password is
      “<code>${escapeHtml(demoPassword)}</code>”.</p>
    ${accounts.map(accountButton).join('')}
    <form method="post">
      <label>E-mail address
        <input name="email" type="email" autocomplete="off" required value="${escapeHtml(refusal?.email ?? '')}">
      </label>
      <label>Password <input name="password" type="password" autocomplete="off" required></label>
      ${refusal ? `<p role="alert">${escapeHtml(refusal.message)}</p>` : ''}
      <button type="submit">Sign in</button>
    </form>
    <script>${CHOOSE_ACCOUNT}</script>`);
}

/** Some hosts have the app look for the token in the page, in this field. */
export function signedInPage({ name }: Account, token: string): string {
  return page(`
    <h1>Welcome, ${escapeHtml(name)}</h1>
    <p>Returning to the app…</p>
    <input type="hidden" name="wresult" value="${encodeURIComponent(token)}">`);
}

export function passwordResetPage(demoPassword: string): string {
  return page(`
    <h1>Forgot your password?</h1>
    <p>The local demo accounts share one password, which cannot be reset: “<code>${escapeHtml(demoPassword)}</code>”.</p>`);
}

export function registrationPage(): string {
  const addresses = accounts.map(({ email }) => escapeHtml(email)).join(', ');
  return page(`
    <h1>Sign up</h1>
    <p>This local service creates no accounts. Sign in with one of its demo accounts: ${addresses}.</p>`);
}

function accountButton({ name, email, purpose }: Account): string {
  const initials = name.replace(/(\S)\S*\s*/g, '$1');
  return `
    <button class="account" type="button" value="${escapeHtml(email)}">
      <span class="initials" aria-hidden="true">${escapeHtml(initials)}</span>
      <span><b>${escapeHtml(name)}</b> <small>${escapeHtml(purpose)}</small></span>
    </button>`;
}

function page(body: string): string {
  return `<!doctype html><html lang="en"><title>Sign in</title><style>${style}</style><main>${body}</main></html>`;
}

function escapeHtml(text: string): string {
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}
