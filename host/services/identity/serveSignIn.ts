/*
 * Connects the messages that the app sends about signing in, signing out and the terms of use to
 * the identity service and the session of one cloud object. Sign-ins by token and by password
 * first settle which account is meant, then meet in one function that begins the session. Refusals
 * are thrown and become replies, except on the older path, which reports its outcome with events.
 */
import { sprintf } from 'sprintf-js';
import type { SignInReply } from '../../../src/larkspur/account/records';
import type { SignOnCredentials } from '../../../src/yarrowui/signin/messages';
import type { LocalCloud } from '../LocalCloud';
import { ServiceFailure } from '../ServiceFailure';
import type { Account } from './accounts';
import { IDENTITY_ORIGIN, signInFailure, WRONG_CREDENTIALS } from './IdentityService';
import { identityTexts } from './strings';
import { termsOfUse } from './terms';

const LEGACY_SIGN_IN = 'Yarrow.Message.Weftline.SignIn';
/**
 * The codes for the report on accepting the terms: a ServiceFailure becomes 4, any other error 1.
 */
const EulaStatus = { Success: 0, UnknownError: 1, CredentialsError: 4 };

export function serveSignIn(cloud: LocalCloud): void {
  const { host, channel, identity, session } = cloud;
  host.sites.serve(IDENTITY_ORIGIN, (request) => identity.respond(request));

  channel.serve('QM.WeftlineSignInHandler.GetFederatedSignInUrl', () => identity.signInUrl);
  channel.serve('QM.WeftlineSignInHandler.SignInWithToken', ({ Token, IgnoreLastUser }) =>
    signInWithToken(cloud, Token, IgnoreLastUser),
  );
  channel.serve('QM.WeftlineSignInHandler.SignInWithCredentials', ({ Username, Password }) =>
    signInWithCredentials(cloud, { username: Username, password: Password }),
  );
  channel.serve('QM.WeftlineSignInHandler.SignOut', () => session.signOut());
  channel.serve('QM.WeftlineSignInHandler.AcceptEula', () => session.acceptTerms());
  channel.serve('QM.WeftlineSignInHandler.ResetEula', () => session.resetTerms());
  channel.serve('QM.WeftlineSignInHandler.CheckIfTokenExpired', () => session.reportExpiry());

  // The pages report a finished sign-in or sign-out, and the host announces it to the rest of the app.
  host.onWork('Tessivane.Message.Weftline_SignIn_Succeeded', () => {
    // Called for its check alone: without a user the work ends here, before the app is told that
    // somebody signed in.
    session.requireUser();
    host.send('WeftlineSpaces.Message.SetCredentials');
    host.send('Tessivane.FrontStage.Message.OnSignedIn', {});
    return null;
  });
  host.onWork('Tessivane.Message.Weftline_SignOut_Succeeded', () => {
    host.send('Yarrow.Message.Weftline.SignOut_Succeeded');
    return null;
  });

  serveLegacySignOn(cloud);
  serveLegacyTerms(cloud);
}

async function signInWithToken(cloud: LocalCloud, token: string, ignoreLastUser: boolean): Promise<SignInReply> {
  const account = cloud.identity.verify(token);
  const last = await cloud.session.lastUser();
  // A suspended account goes on without the question, so that its user gets the refusal instead of
  // being asked to confirm a sign-in that cannot succeed.
  if (last && last !== account && !ignoreLastUser && !account.isSuspended) {
    const question = sprintf(identityTexts.confirmOtherUser, last.name, account.name);
    throw new ServiceFailure(identityTexts.differentUser, question, { AnotherUser: true });
  }
  // Revoked after the question, not before: the app repeats the request with the same token once
  // the user agrees. From here on the token is spent, even if the sign-in below fails.
  cloud.identity.revoke(token);
  return signIn(cloud, account);
}

/**
 * Unlike the sign-in by token, this one asks nothing if somebody else signed in last.
 */
async function signInWithCredentials(
  cloud: LocalCloud,
  { username, password }: SignOnCredentials,
): Promise<SignInReply> {
  const account = cloud.identity.authenticate(username, password);
  if (!account) throw signInFailure(WRONG_CREDENTIALS);
  return signIn(cloud, account);
}

async function signIn({ host, session }: LocalCloud, account: Account): Promise<SignInReply> {
  // Has to be read before the session begins, because the comparison below needs the user from
  // before this sign-in.
  const last = await session.lastUser();
  const isComplete = await session.begin(account);
  // An expired sign-in leaves the model open, so that the same user can go on with it.
  if (last && last !== account) host.engine.close();
  // An empty reply means that the session has begun. Otherwise the reply carries the terms, and
  // the session waits until they are accepted.
  return isComplete ? {} : { Eula: termsOfUse };
}

/** Two older clients share this message: a service handler, which sends an id, and a dialog, which waits for events. */
function serveLegacySignOn(cloud: LocalCloud): void {
  const { host, channel, session } = cloud;
  channel.serve('WEFTLINE.Message.Setup', () => null);
  host.onWork(LEGACY_SIGN_IN, async (request) => {
    const { Data } = request;
    // With an id, the channel sends the outcome as a reply to that id. Without one, the outcome
    // goes out as an event below.
    if ('Id' in request) {
      return channel.answer(LEGACY_SIGN_IN, { Id: String(request.Id), Data }, () => signInWithCredentials(cloud, Data));
    }
    try {
      // Waits for the stored session, so that this request does not run alongside its restoring.
      await session.restored;
      // The message serves for signing out as well: the password field decides which of the two
      // runs and which event follows.
      const isSignOut = Data.password === '';
      await (isSignOut ? session.signOut() : signInWithCredentials(cloud, Data));
      host.send(isSignOut ? 'Yarrow.Message.Weftline.SignOut_Succeeded' : 'Yarrow.Message.Weftline.SignIn_Succeeded');
    } catch (error) {
      host.send('Yarrow.Message.Weftline.SignIn_Failed', { message: ServiceFailure.replyFor(error).Message });
    }
    return null;
  });
}

function serveLegacyTerms({ host, session }: LocalCloud): void {
  host.onWork('WeftlineSpaces.Message.CheckEula', () => {
    // A user exists only after the terms are accepted, so having one answers the question.
    host.send('WeftlineSpaces.Message.EulaStatus', { data: { accepted: session.user !== null, EULA: termsOfUse } });
    return null;
  });
  host.onWork('WeftlineSpaces.Message.AcceptEula', async () => {
    // Turns both outcomes into a code, so that the report below is sent after a failure too.
    const statusCode = await session.acceptTerms().then(
      () => EulaStatus.Success,
      (error) => (error instanceof ServiceFailure ? EulaStatus.CredentialsError : EulaStatus.UnknownError),
    );
    host.send('WeftlineSpaces.Message.StatusReport', { data: { statusAction: 'AcceptEula', statusCode } });
    return null;
  });
  // This host issues no token for the terms, so it has no use for one.
  host.bridge.acknowledge(['WeftlineSpaces.Message.SetEulaToken']);
}
