/*
 * Holds the wording of the local identity service, which the accounts, pages, terms and sign-in
 * handlers read by key. The pages and the terms put these texts into HTML unescaped, so a markup
 * character in them would act as markup. Texts with placeholders are filled in by sprintf.
 */
import { hostTexts } from '../../language/texts';

/**
 * The placeholders have to match the values that callers pass. In confirmOtherUser they are
 * numbered, the last user first and the new one second, so a rewording may swap them. The five
 * minutes in visitorAccount repeat that account's sessionLength and have to change with it.
 */
export const identityTexts = hostTexts('Host.Identity', {
  wrongCredentials: 'The e-mail address or the password is wrong.',
  signInIsInvalid: 'The sign-in is not valid. Please sign in again.',
  signInHasExpired: 'The sign-in has expired. Please sign in again.',
  signInFailed: 'Sign-in Failed',
  accountIsSuspended: 'The account of %s is suspended.',
  notSignedIn: 'Not Signed In',
  signInFirst: 'Sign in to use projects and repositories.',
  ordinaryAccount: 'Signs in straight away',
  newAccount: 'New user, has to accept the terms',
  visitorAccount: 'Visitor, signed out after five minutes',
  suspendedAccount: 'Suspended, will be refused',
  confirmOtherUser: '%1$s signed in last on this device. Downloaded models stay on the device. Sign in as %2$s?',
  differentUser: 'Different User',
  signIn: 'Sign in',
  demoAccounts:
    'These are local demo accounts: nothing leaves this browser. Choose one to fill in the form. Their password is “%s”.',
  emailAddress: 'E-mail address',
  password: 'Password',
  welcome: 'Welcome, %s',
  returningToApp: 'Returning to the app…',
  forgotPassword: 'Forgot your password?',
  passwordIsFixed: 'The local demo accounts share one password, which cannot be reset: “%s”.',
  signUp: 'Sign up',
  noNewAccounts: 'This local service creates no accounts. Sign in with one of its demo accounts: %s.',
  terms: 'Terms of use',
  termsTitle: 'About this local service',
  termsStandIn:
    'You have signed in to a stand-in for the cloud that runs inside your browser. Its accounts, projects and repositories are examples.',
  termsStorage:
    "It keeps who is signed in, whether you accepted this notice, your favourites, your repository connections and the models that you download in this browser's storage. It stores no password and sends nothing to a server. Clearing this site's data removes all of it.",
  termsNoAgreement:
    "This notice is not a legal agreement. Whoever connects the app to a real service shows that service's terms here.",
});
