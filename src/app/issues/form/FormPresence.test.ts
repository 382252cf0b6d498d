/*
 * Runs the whole app against a test host and checks what becomes of an unfinished form when its
 * user's sign-in expires. Before each test, one user begins a form with a changed title and a
 * picture. The tests then let the session expire, sign users in and open models in varying order,
 * and look for the title "Dent" and the picture "Leak.svg" to see whether the form is back. All
 * tests share one running app, so each has to close or save its forms before the next begins.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { accounts } from '../../../../host/services/identity/accounts';
import { GREEN, issueUser, RED } from '../../../../test/features/issueScreens';
import { showModel } from '../../../../test/features/showModel';
import { runApp } from '../../../../test/startApp';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';

vi.setConfig({ testTimeout: 30_000 });

const host = await runApp({ width: 1300, height: 1100 });
const user = issueUser(host);
const [ada, , mei] = accounts;
/**
 * The model over which the form was begun. Opening it by this path lets the form's origin match
 * again.
 */
let srcPath: string;

async function openStage(id: string): Promise<void> {
  getManager().Frontstage(id)!.Open();
  await host.settle(2000);
}

async function signIn(account: typeof ada): Promise<void> {
  await user.signIn(account);
  // The question comes up only in some sign-ins, and has to be answered before the test can go on.
  if (host.dialogs.topmost?.title === 'Different User') await user.press('OK');
}

/** Mei has begun a form. Her sign-in expires after some minutes, which leads her to the sign-in page. */
beforeEach(async () => {
  PyxClientFx.LocalState.SaveValue('Vantrel.Tessivane', 'QSG.LastShownVersion', 611);
  await openStage('weftline');
  await signIn(mei);
  await showModel(host);
  srcPath = host.engine.requireSrcPath();
  // The app runs on between tests, so the issues may already be on screen.
  if (!user.offers('Issue settings')) await user.press('Issues');
  await user.select(RED);
  await user.press('New issue', 'Issue');
  await user.retype('Red', 'Dent');
  // Stands in for the host's picker, which would otherwise wait for a choice.
  vi.spyOn(host.redlining, 'pickPhoto').mockResolvedValue({
    name: 'Leak',
    picture: { url: 'data:image/png;base64,AAAA', width: 40, height: 30 },
  });
  await user.press('Attachments', 'Add an attachment', 'Choose from Gallery', 'Attach this picture');
});

async function expire(): Promise<void> {
  await host.settle(mei.sessionLength);
  await user.press('OK');
  // "New Issue" is the form's title, while "New issue" with a small i is the button that begins
  // one. Checks for a hidden form depend on that difference.
  expect(user.texts()).not.toContain('New Issue');
}

it('leads back to a form once the user whose sign-in had expired has signed in again', async () => {
  await expire();
  await signIn(mei);
  expect(user.names()).toContain('Leak.svg');
  // Saves the form and opens the stored issue, to show that title and picture both reached the
  // host.
  await user.press('Done', 'Edit issue', 'Attachments');
  expect(user.texts()).toContain('Dent');
  expect(user.names()).toContain('Leak.svg');
  await user.press('Cancel');
});

it('keeps a form from other users, and until its own model is open again', async () => {
  await expire();
  await signIn(ada);
  // The model is right but the user is not, so the form keeps waiting.
  await showModel(host, undefined, srcPath);
  expect(user.names()).toContain('New issue');
  expect(user.texts()).not.toContain('New Issue');

  await openStage('weftline');
  await signIn(mei);
  // Now the user is right but the model is not: the origin compares both.
  await showModel(host);
  expect(user.texts()).not.toContain('New Issue');
  await openStage('open');
  await showModel(host, undefined, srcPath);
  await user.press('Done');
  expect(user.texts()).toContain('Dent');
});

/** A model closes when another user signs in. */
async function comeBack(account: typeof ada): Promise<void> {
  await openStage('weftline');
  await signIn(account);
  await showModel(host, undefined, srcPath);
}

it('keeps a form that waits while others begin and save theirs', async () => {
  await expire();
  await signIn(ada);
  await showModel(host, undefined, srcPath);
  await user.select(GREEN);
  // Saves a first issue, "Green", and begins a second one, renamed below. The second form is then
  // left waiting beside the other user's.
  await user.press('New issue', 'Issue', 'Done', 'New issue', 'Issue');
  await user.retype('Green', 'Scratch');

  await comeBack(mei);
  // The form comes back on its attachments page, where it was left.
  await user.press('Details');
  await user.retype('Dent', 'Deep dent');
  await user.press('Done');
  expect(user.texts()).toContain('Deep dent');

  await comeBack(ada);
  expect(user.texts()).toContain('Scratch');
  await user.press('Done');
  expect(user.texts()).toEqual(expect.arrayContaining(['Green', 'Scratch']));
});

it.each([
  ['stored', true],
  ['refused', false],
])('a save during which the sign-in expires is %s, and nothing is lost', async (_, isStored) => {
  let finish = () => {};
  // Holds the save open until `finish` is called, so that the sign-in can expire in between. Only
  // the first call is held: a second Done reaches the real method.
  vi.spyOn(host.attachments, 'keep').mockImplementationOnce(
    () =>
      new Promise((resolve, reject) => {
        finish = isStored ? resolve : () => reject(new Error('The connection was lost'));
      }),
  );
  await user.press('Done');
  await expire();
  finish();
  await host.settle(1000);
  if (!isStored) {
    expect(host.dialogs.topmost?.message).toContain('The connection was lost');
    await user.press('OK');
  }
  await signIn(mei);
  // A stored issue leaves no form to return to, so the model is opened to look at the list. After
  // a refusal the form is back and can be saved again.
  if (isStored) await showModel(host, undefined, srcPath);
  else await user.press('Done');
  // Exactly one: the issue is neither lost nor stored twice.
  expect(user.texts().filter((text) => text === 'Dent')).toHaveLength(1);
  expect(user.texts()).not.toContain('New Issue');
});
