import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { SHARED_TEXTS } from '../core/l10n';

/** The texts that the current dialogs share with the older sign-on dialogs. */
export const SIGN_ON_TEXTS = {
  YARROW_SingleSignOn: 'Single sign-on',
  YARROW_DontHaveAnAccount: "Don't have an account?",
  YARROW_SignUp: 'Sign up',
  YARROW_Email: 'Email',
  YARROW_Password: 'Password',
  YARROW_ForgotPassword: 'Forgot your password?',
  YARROW_SignIn: 'Sign In',
  YARROW_SignUpSuggestion: "Don't have an account?",
  YARROW_SignUpSuggestionLink: 'Sign up',
  YARROW_ProductDemo: 'Demo',
  YARROW_EmailAndPasswordRequired: 'Enter your email address and your password.',
  YARROW_Error: 'Error',
  YARROW_Warning: 'Warning',
  YARROW_SignInFailed: 'Sign-in Failed',
  YARROW_UnknownError: 'An unknown error occurred.',
  YARROW_SignInAs: 'Signed in as',
  YARROW_SignOut: 'Sign Out',
  YARROW_SigningInDotDotDot: 'Signing in...',
  YARROW_EulaAccept: 'Accept',
  YARROW_EulaDecline: 'Decline',
  YARROW_EulaAgree: 'I agree to these terms.',
  YARROW_EulaHeader: 'Terms of Use',
  YARROW_EulaChecking: 'Checking the terms...',
  YARROW_EulaAccepting: 'Accepting the terms...',
};

export type SignOnTexts = Readonly<typeof SIGN_ON_TEXTS>;

export const signInStrings = new StringTable('YarrowUi', {
  BUTTON_Cancel: SHARED_TEXTS.BUTTON_Cancel,
  BUTTON_Retry: 'Retry',
  LABEL_Error: SHARED_TEXTS.LABEL_Error,
  TEXT_CouldNotConnect: 'Could not connect to the sign-in service.',
  ...SIGN_ON_TEXTS,
  YARROW_SignInConnecting: 'Connecting...',
  YARROW_SigningOut: 'Signing out...',
});

export const YarrowUiOlvikSignIn = {
  names: Object.keys(signInStrings.Texts),
  l10n: signInStrings.Texts,
  /** A setting: the identity service's web site, to which the credentials forms link. */
  siteAddress: 'https://identity.localhost',
};
