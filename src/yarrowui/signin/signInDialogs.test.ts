/*
 * Tests the current sign-in, terms and profile dialogs against a test host with its own identity
 * service, storage and session. `OlvikSignInDialog` is covered in both of its modes: a web page
 * that yields a token, and a form for credentials. Most tests open a dialog with `show`, act as
 * the user through `submit`, `tapText` or `answer`, and then compare the requests that were sent
 * or the texts that remain. The cleanup resets views, mocks and storage failures but does not sign
 * out, so a test that needs a signed-out start must see to it.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { accounts } from '../../../host/services/identity/accounts';
import { ServiceFailure } from '../../../host/services/ServiceFailure';
import type { WebContentView } from '../../../host/views/web/WebContentView';
import { signIn } from '../../../test/features/signIn';
import { frameOf, rootView } from '../../../test/screen';
import { pretendPlatform, startLibrary } from '../../../test/startLibrary';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { WebView } from '../../pyxclientfx/viewport/content/WebView';
import type { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../core/uiContext';
import { EulaAcceptDialog } from './EulaAcceptDialog';
import { OlvikSignInDialog } from './OlvikSignInDialog';
import { WeftlineProfileDialog } from './WeftlineProfileDialog';

const host = startLibrary();
const [ada, jonas, mei, sam] = accounts;
/**
 * Matches the end of the message type, so a short name is enough, and returns the `Data` part of
 * each match in the order sent.
 */
const requests = (name: string) => host.sent.filter(({ type }) => type.endsWith(name)).map(({ data }) => data.Data);

/**
 * Settles after adding the view, so that replies to what the dialog requests on opening have
 * arrived.
 */
async function show<Dialog extends View>(dialog: Dialog): Promise<Dialog> {
  dialog.FitInView(rootView());
  await host.settle();
  return dialog;
}

async function answer(button: string): Promise<void> {
  // Throws when no dialog is open, so each call also checks that one has appeared.
  host.dialogs.topmost!.press(button);
  await host.settle();
}

/**
 * Stands in for the user who fills in the web page; the password is "demo" for whichever account
 * is passed.
 */
async function submit(dialog: OlvikSignInDialog, { email }: typeof ada): Promise<void> {
  host.nativeOf<WebContentView>(dialog.loginView!).navigate('', { email, password: 'demo' });
  await host.settle();
}

afterEach(async () => {
  vi.restoreAllMocks();
  // Reset before the views are removed and the host settles, so that a simulated storage error
  // cannot affect the cleanup.
  host.storage.failure = null;
  rootView().RemoveAllViews();
  await host.settle();
  host.sent.length = 0;
  // A test has to answer each dialog it causes, or it fails here.
  expect(host.dialogs.topmost).toBeUndefined();
});

describe('web mode', () => {
  test('another user must confirm; declining starts over without the organisation', async () => {
    await signIn(host, ada);
    const dialog = await show(new OlvikSignInDialog('example.com'));
    dialog.OnSignInSucceeded = vi.fn();
    await submit(dialog, mei);
    await answer('Cancel');
    // The first address is requested on opening, the second after Cancel, now with an empty
    // domain.
    expect(requests('GetFederatedSignInUrl').map((data) => data.WindowsDomainName)).toEqual(['example.com', '']);

    await submit(dialog, mei);
    // Arrives while the question is still open and must be dropped.
    host.send('Yarrow.Message.OnTokenFound', { token: 'a second token' });
    await answer('OK');
    // The skipped entry is the declined attempt. The next two carry the same token, the latter
    // with `IgnoreLastUser`, and an empty rest proves that the second token was not sent.
    const [, first, repeated, ...others] = requests('SignInWithToken');
    expect([repeated, others]).toEqual([{ Token: first.Token, IgnoreLastUser: true }, []]);
    expect(dialog.OnSignInSucceeded).toHaveBeenCalledOnce();
    expect(visibleTexts(host)).toEqual([]);
  });

  test('a host that sends only the text of a token is told so, without the token', async () => {
    await show(new OlvikSignInDialog());
    // The cast gets a bare string past the event type, which asks for an object with a `token`.
    host.send('Yarrow.Message.OnTokenFound', 'secret' as never);
    await host.settle();
    const warnings = host.log.filter(({ level }) => level === 'warning').map(({ message }) => message);
    expect(warnings).toEqual(['Yarrow.Message.OnTokenFound has no "token"']);
  });

  test('the first refusal reloads the page; from the second on, only the user does', async () => {
    const dialog = await show(new OlvikSignInDialog());
    await submit(dialog, sam);
    await answer('OK');
    await submit(dialog, sam);
    expect(host.dialogs.topmost?.message).toContain('suspended');
    await answer('Cancel');
    // One request from opening and one from the reload after the first refusal; the second refusal
    // adds none.
    expect(requests('GetFederatedSignInUrl')).toHaveLength(2);
    tapText(host, 'Retry');
    await host.settle();
    expect([requests('GetFederatedSignInUrl').length, visibleTexts(host)]).toEqual([3, []]);
  });

  test('a page error shows as plain text, and Retry asks for a new address', async () => {
    const dialog = await show(new OlvikSignInDialog());
    const loadHtml = vi.spyOn(dialog.loginView!, 'LoadHTMLString');
    dialog.OnError('<b> & co');
    // Markup in the error text must come out escaped, each character once.
    expect(loadHtml).toHaveBeenLastCalledWith(expect.stringContaining('<div>&lt;b&gt; &amp; co</div>'));
    await answer('Cancel');
    tapText(host, 'Retry');
    expect(requests('GetFederatedSignInUrl')).toHaveLength(2);
    // Without a text of its own, the error falls back to a general message.
    dialog.OnError();
    expect(host.dialogs.topmost?.message).toContain('Could not connect');
    await answer('Retry');
    expect([requests('GetFederatedSignInUrl').length, visibleTexts(host)]).toEqual([3, []]);
  });

  test('when no sign-in address can be obtained, the user can try again', async () => {
    // Fails just once, so the later Retry reaches the real address.
    vi.spyOn(host.cloud.identity, 'signInUrl', 'get').mockImplementationOnce(() => {
      throw new ServiceFailure('Offline', 'There is no connection.');
    });
    const dialog = await show(new OlvikSignInDialog());
    expect([host.dialogs.topmost?.title, dialog.appRelyingPartyUri]).toEqual(['Offline', '']);
    await answer('OK');
    tapText(host, 'Retry');
    await host.settle();
    expect([dialog.appRelyingPartyUri, visibleTexts(host)]).toEqual([expect.stringMatching(/./), []]);
  });

  test('on Windows, the page that the sign-in has reached may send a token, but no frame in it', async () => {
    // Set before the dialog is built, so that it starts out as on that platform.
    pretendPlatform('Wpf');
    const executeJs = vi.spyOn(WebView.prototype, 'ExecuteJs').mockImplementation(() => {});
    const dialog = await show(new OlvikSignInDialog());
    const view = dialog.loginView as WebView;
    // Imitates a page that sends a value by navigating to a special address with the value as
    // encoded JSON.
    const send = (value: unknown) =>
      view._CancelNavigation(`mobilepyx://sendjson?data=${encodeURIComponent(JSON.stringify(value))}`);
    // Navigation followed by a finished load makes this the page that the sign-in has reached.
    view._CancelNavigation('https://tokens.example.com/done');
    view._OnPageLoadFinished();
    expect(executeJs).toHaveBeenLastCalledWith('SetupTokenCheck();');
    // The test host has no Windows spinner.
    vi.restoreAllMocks();

    // No finished load follows this navigation, so it counts as a frame inside the page, and what
    // is sent next is refused with a log entry.
    view._CancelNavigation('https://frame.example.com/');
    const writeLog = vi.spyOn(host, 'writeLog').mockImplementation(() => {});
    send('foreign');
    expect(writeLog.mock.lastCall?.[0].message).toContain('embedded frame');
    view._CancelNavigation('https://tokens.example.com/done');
    // Null, an empty string and an object are ignored; only the non-empty string goes on as a
    // token.
    for (const value of [null, '', { token: 'x' }, 'genuine']) send(value);
    await host.settle();
    expect(requests('SignInWithToken').map((data) => data.Token)).toEqual(['genuine']);
    await answer('OK');
  });

  // The cache is cleared only when both conditions hold: the platform is `UniversalWindows` and
  // the flag is set.
  test.each([
    ['UniversalWindows', true, true],
    ['UniversalWindows', false, false],
    ['Wpf', true, false],
  ] as const)('on %s with the flag %s, a page first clears the cache: %s', async (platform, flag, isCleared) => {
    pretendPlatform(platform);
    const executeJs = vi.spyOn(WebView.prototype, 'ExecuteJs').mockImplementation(() => {});
    const dialog = new OlvikSignInDialog();
    dialog.SetClearAuthenticationCache(flag);
    await show(dialog);
    dialog.OnPageLoadFinished();
    // Looks at the first script alone, since the order matters: clearing has to come before the
    // script that sets `g_appRelyingPartyUri`.
    expect(executeJs.mock.calls[0][0]).toContain(isCleared ? 'clearAuthenticationCache' : 'g_appRelyingPartyUri');
  });
});

describe('credentials mode', () => {
  test.each(['Forgot your password?', 'Sign up'])('the identity service serves the link "%s"', async (link) => {
    const openUrl = vi.spyOn(host, 'openUrl');
    await show(new OlvikSignInDialog('', true));
    tapText(host, link);
    // The opened address is looked up among the host's own sites, and the page found there must
    // have the link text as its heading.
    const url = new URL(openUrl.mock.calls[0][0]);
    expect(host.sites.find(url)?.({ url })?.html).toContain(`<h1>${link}</h1>`);
  });

  test('the stored name fills the e-mail field only while it is empty', async () => {
    await signIn(host, ada);
    const [untouched, typedIn] = [new OlvikSignInDialog('', true), new OlvikSignInDialog('', true)];
    // Typed before the dialog is shown, so the stored name arrives at a field that is already
    // filled.
    typedIn.m_email!.SetText('jo');
    await Promise.all([show(untouched), show(typedIn)]);
    expect([untouched.m_email!.GetText(), typedIn.m_email!.GetText()]).toEqual([ada.email, 'jo']);
  });

  test('a wrong password leaves the form usable; the right one leads to the terms', async () => {
    // A user left over from an earlier test would otherwise still be signed in.
    await host.cloud.session.signOut();
    const dialog = await show(new OlvikSignInDialog('', true));
    dialog.OnDisplayEulaDialog = vi.fn();
    host.type(dialog.m_email!, jonas.email);
    // No password has been typed yet, so this attempt ends in an alert.
    tapText(host, 'Sign In');
    await host.settle();
    await answer('OK');
    host.type(dialog.m_password!, 'demo');
    host.input.tap(host.nativeOf(dialog.m_showPasswordButton!));
    expect(dialog.m_password!.IsSecureTextEntrySet()).toBe(false);
    dialog.m_password!.OnReturnKeyPress();
    // A second Return during the pending request must not start another sign-in, hence the single
    // call expected below.
    dialog.m_password!.OnReturnKeyPress();
    await host.settle();
    expect(dialog.OnDisplayEulaDialog).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('<html'));
  });

  test('a token that the host finds signs in too; a refused one leaves the form usable', async () => {
    const dialog = await show(new OlvikSignInDialog('', true));
    dialog.OnSignInSucceeded = vi.fn();
    // Two refusals in a row show that the form recovers more than once.
    for (const token of ['unknown', 'unknown too']) {
      host.send('Yarrow.Message.OnTokenFound', { token });
      await host.settle();
      await answer('OK');
    }
    expect(visibleTexts(host)).toContain('Sign In');
    const { identity, session } = host.cloud;
    const url = new URL(identity.signInUrl);
    // Gets a valid token straight from the identity service, without a web view.
    const page = identity.respond({ url, form: { email: ada.email, password: 'demo' } });
    host.send('Yarrow.Message.OnTokenFound', { token: page!.grant!.token });
    await host.settle();
    expect(session.user).toBe(ada);
    expect(dialog.OnSignInSucceeded).toHaveBeenCalledOnce();
  });

  test('on iOS the form has no links, and the dialog ends above the keyboard', async () => {
    pretendPlatform('Ios');
    const dialog = await show(new OlvikSignInDialog('', true));
    uiContext().BroadcastMessage('EKS', [0, 200]);
    expect(visibleTexts(host)).not.toContain('Sign up');
    // The dialog ends up 200 lower than the root view, the second number of the broadcast.
    expect([frameOf(dialog.credentialsForm!)[3], dialog.GetHeight()]).toEqual([254, rootView().GetHeight() - 200]);
  });
});

test('an acceptance that cannot be stored shows the error and can be repeated', async () => {
  await signIn(host, jonas);
  const dialog = await show(new EulaAcceptDialog());
  dialog.OnSignIn = vi.fn();
  // Makes the host's storage fail, so the acceptance is refused and `OnSignIn` must not run until
  // a later attempt succeeds.
  host.storage.failure = new Error('Full');
  tapText(host, 'Accept');
  await host.settle();
  await answer('OK');
  expect(dialog.OnSignIn).not.toHaveBeenCalled();
  host.storage.failure = null;
  tapText(host, 'Accept');
  await host.settle();
  expect(dialog.OnSignIn).toHaveBeenCalledOnce();
});

test('a cancelled or failed sign-out leaves the user signed in, without a busy view', async () => {
  await signIn(host, ada);
  const dialog = await show(new WeftlineProfileDialog());
  dialog.SetSignOutWarningText('Really?');
  tapText(host, 'Sign Out');
  await answer('Cancel');
  // The leading dot keeps out longer names that merely end in "SignOut".
  expect(requests('.SignOut')).toEqual([]);
  host.storage.failure = new Error('Full');
  tapText(host, 'Sign Out');
  // This OK confirms the warning; the next one closes the alert about the failed sign-out.
  await answer('OK');
  await answer('OK');
  // The full list of texts is compared, so a busy view left behind would show up here.
  expect([host.cloud.session.user, visibleTexts(host)]).toEqual([ada, ['Signed in as', 'Sign Out']]);
});
