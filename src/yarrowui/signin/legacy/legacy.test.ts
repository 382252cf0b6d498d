/*
 * Runs the older sign-on, profile and terms dialogs against a started test app. The tests share
 * one host and one container view, so the cleanup after each of them removes the views, signs out
 * and empties the list of sent messages. Outcomes are read from three places: the alerts, the
 * visible texts and the messages that reached the host. Since replies arrive asynchronously,
 * `host.settle()` has to come before most checks.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { accounts } from '../../../../host/services/identity/accounts';
import { signIn } from '../../../../test/features/signIn';
import { frameOf, rootView } from '../../../../test/screen';
import { startApp } from '../../../../test/startApp';
import { tapText, visibleTexts } from '../../../../test/visibleTexts';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { uiContext } from '../../core/uiContext';
import { LegacyEulaAcceptDialog } from './LegacyEulaAcceptDialog';
import { LegacyProfileDialog } from './LegacyProfileDialog';
import { WeftlineSignOnDialog } from './WeftlineSignOnDialog';
import { WeftlineSignOnScreen } from './WeftlineSignOnScreen';

const host = startApp();
const [ada, jonas] = accounts;
/**
 * Sign-outs are counted too, because they travel as the same message with an empty password.
 */
const signOnRequests = () => host.sent.filter(({ type }) => type === 'Yarrow.Message.Weftline.SignIn');
const screen = new ContainerView();
screen.FitInView(rootView());

/**
 * Presses OK on the topmost alert and returns its text, or undefined if none is open.
 */
async function takeAlert(): Promise<string | undefined> {
  await host.settle();
  const alert = host.dialogs.topmost;
  alert?.press('OK');
  return alert?.message;
}

afterEach(async () => {
  vi.restoreAllMocks();
  screen.RemoveAllViews();
  await host.cloud.session.signOut();
  // Emptied last, so that messages caused by the cleanup itself do not count in the next test.
  host.sent.length = 0;
});

test('the form sends one request for filled fields only, and reports its outcome', async () => {
  const dialog = new WeftlineSignOnDialog();
  dialog.OnSignInSucceeded = vi.fn();
  screen.AddView(dialog);
  host.type(dialog.m_email, ada.email);
  tapText(host, 'Sign In');
  expect([await takeAlert(), signOnRequests()]).toEqual([expect.stringContaining('password'), []]);

  host.type(dialog.m_password, 'wrong');
  dialog.OnSignIn();
  // The second call comes before the host has answered, so the pending flag stops it and one
  // request is counted.
  dialog.OnSignIn();
  expect([await takeAlert(), signOnRequests().length]).toEqual([expect.stringContaining('is wrong'), 1]);

  // Cleared first, so that the field holds just "demo" and nothing of the failed attempt.
  dialog.m_password.SetText('');
  host.type(dialog.m_password, 'demo');
  tapText(host, 'Sign In');
  await host.settle();
  expect(dialog.OnSignInSucceeded).toHaveBeenCalledOnce();
  expect(visibleTexts(host)).not.toContain('Signing in...');
});

test('on a low screen the password field shifts the form, which stays in front of the square picture', () => {
  // Must precede the construction, where the dialog reads the height. 700 lies between the two
  // limits, so only the password field shifts the form.
  vi.spyOn(uiContext(), 'GetDeviceScreenHeight').mockReturnValue(700);
  const signOn = new WeftlineSignOnScreen('slide_1.png');
  const dialog = signOn.GetSignOnDialog()!;
  const tops = [dialog.m_email, dialog.m_password, dialog.m_email].map((field) => {
    field.SetFocus();
    host.run();
    return frameOf(dialog)[1];
  });
  // 24 is the inset that the screen gives the dialog. Leaving the password field restores it.
  expect(tops).toEqual([24, -30, 24]);
  // The last native child is in front, which shows that the shift sent the picture back and not
  // the dialog.
  expect(host.nativeOf(signOn).children.at(-1)).toBe(host.nativeOf(dialog));
  const side = Math.max(rootView().GetWidth(), rootView().GetHeight());
  expect(frameOf(signOn.m_background!).slice(2)).toEqual([side, side]);
  signOn.Remove();
});

test('the profile shows the name in one row, at the extra size, and signs that user out', async () => {
  const dialog = new LegacyProfileDialog();
  screen.AddView(dialog);
  dialog.SetUsernameFourPointsLarger(true);
  // Two users in turn: the second name has to replace the first, not join it.
  for (const account of [jonas, ada]) {
    await signIn(host, account);
    dialog.UpdateUserName();
    await host.settle();
  }
  expect([dialog.m_username!.GetTextSize(), visibleTexts(host)]).toEqual([
    24,
    ['Signed in as', ' ', ada.email, 'Sign Out'],
  ]);
  tapText(host, 'Sign Out');
  await host.settle();
  // The single request is the sign-out.
  expect([host.cloud.session.user, signOnRequests().length]).toEqual([null, 1]);
});

async function showTerms(): Promise<LegacyEulaAcceptDialog> {
  await signIn(host, jonas);
  const dialog = new LegacyEulaAcceptDialog();
  screen.AddView(dialog);
  // The hooks are replaced on the instance, so the tests can count their calls.
  return Object.assign(dialog, { OnAbortEula: vi.fn(), OnStatusReport: vi.fn(), OnEulaStatus: vi.fn() });
}

// Code 0 is success. Code 2 ends in a sign-out with an alert, code 5 in a sign-out without one.
test.each([
  [0, 0, undefined],
  [2, 1, 'NetworkError'],
  [5, 1, undefined],
])('status code %i signs out %i times and shows the alert %j', async (statusCode, signOuts, alert) => {
  const dialog = await showTerms();
  host.send('WeftlineSpaces.Message.StatusReport', { data: { statusAction: 'AcceptEula', statusCode } });
  expect(await takeAlert()).toBe(alert);
  host.send('Yarrow.Message.Weftline.SignOut_Succeeded');
  await host.settle();
  expect(dialog.OnAbortEula).toHaveBeenCalledTimes(signOuts);
});

test('a destroyed terms dialog ignores the confirmation of its sign-out', async () => {
  const dialog = await showTerms();
  // Held back so that the test itself decides when the confirmation arrives, which is after the
  // dialog has gone.
  host.bridge.hold('Yarrow.Message.Weftline.SignIn');
  dialog.AbortEula();
  await host.settle();
  screen.RemoveAllViews();
  host.send('Yarrow.Message.Weftline.SignOut_Succeeded');
  await host.settle();
  expect([signOnRequests().length, vi.mocked(dialog.OnAbortEula).mock.calls]).toEqual([1, []]);
});

test('terms that are due are shown once and can be accepted, and no busy view stays', async () => {
  const dialog = await showTerms();
  dialog.OnCheckEula();
  dialog.OnCheckEula();
  await host.settle();
  expect(dialog.OnEulaStatus).toHaveBeenLastCalledWith(false);
  tapText(host, 'Accept');
  await host.settle();
  expect(dialog.OnStatusReport).toHaveBeenCalledExactlyOnceWith('AcceptEula', 0);
  // Busy texts such as "Signing in..." end in three dots.
  expect(visibleTexts(host).filter((text) => text.endsWith('...'))).toEqual([]);
});
