import { sprintf } from 'sprintf-js';
import { type Collection, StorageFullError } from '../../storage/Storage';
import type { CloudHost } from '../CloudHost';
import { ServiceFailure } from '../ServiceFailure';
import { type Account, accounts, HOUR } from './accounts';
import { signInFailure } from './IdentityService';
import { identityTexts } from './strings';

/** The local service renews no sign-in, so the user is warned this long before one expires. */
const WARNING_TIMES = [12 * HOUR, HOUR / 2];
const LAST_SIGN_IN = 'last';
/** The shared value that tells whether a user is signed in. */
const SIGNED_IN = 'VantrelWeftline_SignedIn';

/** Holds no secret. Without `expiresAt`, the user has signed out. */
interface StoredSignIn {
  userId: string;
  expiresAt?: number;
}

/** The sign-in of one tab. A tab that has none yet starts with the last one on the device. */
export interface TabSignIn {
  current?: StoredSignIn;
}

/**
 * Who is signed in to the local cloud in this tab; other tabs may have other users. The state survives a reload and is
 * mirrored in the abstract UI state.
 */
export class Session {
  /** Fulfilled once an earlier sign-in has been restored. */
  readonly restored: Promise<void>;
  /** Whether the last sign-in has expired while the app was in use. */
  hasExpired = false;
  readonly #signIns: Collection<StoredSignIn>;
  readonly #termsAccepted: Collection<boolean>;
  /** Without `expiresAt`, the user is authenticated but has yet to accept the terms. */
  #current: { account: Account; expiresAt?: number } | null = null;
  #isExpiryUnreported = false;
  /** The queued warnings and the expiry of the current sign-in. */
  readonly #expiryTasks: (() => void)[] = [];

  constructor(
    readonly host: CloudHost,
    readonly now: () => number,
    readonly tab: TabSignIn = {},
  ) {
    this.#signIns = host.storage.collection('signIns');
    this.#termsAccepted = host.storage.collection('termsAccepted');
    this.restored = this.#restore().catch(() => this.#warn('The last sign-in could not be read'));
  }

  /** The signed-in user, or null. */
  get user(): Account | null {
    const current = this.#current;
    return current?.expiresAt !== undefined && current.expiresAt > this.now() ? current.account : null;
  }

  /** Calls back after each sign-in and sign-out, until the returned function is called. */
  onChange(callback: (isSignedIn: boolean) => void): () => void {
    return this.host.stores.onStateChange((key, isSignedIn) => {
      if (key === SIGNED_IN) callback(isSignedIn === true);
    });
  }

  requireUser(): Account {
    const { user } = this;
    if (!user) throw notSignedIn();
    return user;
  }

  async lastUser(): Promise<Account | undefined> {
    return findAccount(await this.#readSignIn());
  }

  /** Signs in an authenticated user. Returns false when the sign-in has to wait for `acceptTerms`. */
  async begin(account: Account): Promise<boolean> {
    if (account.isSuspended) throw signInFailure(sprintf(identityTexts.accountIsSuspended, account.name));
    const hasAccepted = (await this.#termsAccepted.get(account.id)) ?? account.hasAcceptedTerms;
    if (hasAccepted) {
      await this.#complete(account);
    } else {
      await this.#keep(this.signOut());
      this.#set({ account });
    }
    return hasAccepted;
  }

  async acceptTerms(): Promise<void> {
    if (!this.#current) throw notSignedIn();
    const { account, expiresAt } = this.#current;
    await this.#keep(this.#termsAccepted.put(account.id, true));
    // Only a sign-in that waits for the terms is completed: accepting must not renew one that has expired.
    if (expiresAt === undefined) await this.#complete(account);
  }

  /** The user is asked again at the next sign-in. */
  resetTerms(): Promise<void> {
    return this.#termsAccepted.put(this.requireUser().id, false);
  }

  async signOut(): Promise<void> {
    await this.#forgetSignIn();
    this.#set(null);
  }

  /** Reports a sign-in that expired while the app was closed. */
  async reportExpiry(): Promise<void> {
    if (!this.#isExpiryUnreported) return;
    this.#isExpiryUnreported = false;
    await this.#expire();
  }

  async #readSignIn(): Promise<StoredSignIn | undefined> {
    return this.tab.current ?? this.#signIns.get(LAST_SIGN_IN);
  }

  async #restore(): Promise<void> {
    const stored = await this.#readSignIn();
    const account = findAccount(stored);
    // An account can be suspended after its user has signed in.
    if (!account || account.isSuspended || stored?.expiresAt === undefined) return;
    if (stored.expiresAt > this.now()) this.#start(account, stored.expiresAt);
    else this.#isExpiryUnreported = true;
  }

  async #complete(account: Account): Promise<void> {
    const expiresAt = this.now() + account.sessionLength;
    await this.#keep(this.#signIns.put(LAST_SIGN_IN, { userId: account.id, expiresAt }));
    this.#isExpiryUnreported = false;
    this.#start(account, expiresAt);
  }

  /** Users of a full device can sign in, because they have to delete a model. Other tabs don't know of it then. */
  async #keep(write: Promise<void>): Promise<void> {
    await write.catch((error) => {
      if (!(error instanceof StorageFullError)) throw error;
      this.#warn('The sign-in was not stored, because the device is full');
    });
  }

  #start(account: Account, expiresAt: number): void {
    this.tab.current = { userId: account.id, expiresAt };
    this.#set({ account, expiresAt });
    this.hasExpired = false;
    const beforeExpiry = (time: number, run: () => void) => {
      this.#expiryTasks.push(run);
      this.host.clock.schedule(expiresAt - time - this.now(), run);
    };
    for (const time of WARNING_TIMES.filter((time) => expiresAt - time > this.now())) {
      const Hours = Math.floor(time / HOUR);
      beforeExpiry(time, () => this.host.send('QM.WeftlineSignInHandler.TokenRenewFailed', { Hours }));
    }
    beforeExpiry(0, () => this.#expire());
  }

  /** Another tab may have stored a newer sign-in, which stays. */
  async #expire(): Promise<void> {
    this.#forgetInTab();
    this.#set(null);
    this.hasExpired = true;
    this.host.send('QM.WeftlineSignInHandler.TokenExpired');
    await this.#signIns
      .update(LAST_SIGN_IN, (last) => (last && (last.expiresAt ?? 0) <= this.now() ? { userId: last.userId } : last))
      .catch(() => this.#warn('The expired sign-in could not be removed'));
  }

  /** The last sign-in on the device stays if it is that of another tab's user. */
  async #forgetSignIn(): Promise<void> {
    const userId = (await this.#readSignIn())?.userId;
    try {
      await this.#signIns.update(LAST_SIGN_IN, (last) => (last && last.userId === userId ? { userId } : last));
    } catch (error) {
      if (!(error instanceof StorageFullError)) throw error;
      // A full device writes nothing, but it deletes.
      if ((await this.#signIns.get(LAST_SIGN_IN))?.userId === userId) await this.#signIns.delete(LAST_SIGN_IN);
    }
    this.#forgetInTab();
  }

  #forgetInTab(): void {
    if (this.tab.current) this.tab.current = { userId: this.tab.current.userId };
  }

  #set(current: { account: Account; expiresAt?: number } | null): void {
    for (const task of this.#expiryTasks.splice(0)) this.host.clock.cancel(task);
    this.#current = current;
    const { stores } = this.host;
    stores.setState('VantrelWeftline_UserName', current?.account.email ?? '');
    stores.setState('VantrelWeftline_DisplayUserName', current?.account.name ?? '');
    stores.setState('VantrelWeftline_UserId', current?.account.id ?? '');
    stores.setState(SIGNED_IN, this.user !== null);
  }

  #warn(message: string): void {
    this.host.writeLog({ level: 'warning', namespace: 'Host', message });
  }
}

function findAccount(signIn: StoredSignIn | undefined): Account | undefined {
  return accounts.find(({ id }) => id === signIn?.userId);
}

function notSignedIn(): ServiceFailure {
  return new ServiceFailure(identityTexts.notSignedIn, identityTexts.signInFirst);
}
