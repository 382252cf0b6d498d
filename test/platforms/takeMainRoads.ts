/*
 * Holds the tests that the portable platforms share. `startTravel` runs the app, passes its first
 * screens, signs in, and sets up an earlier version of the model and a colleague; `takeMainRoads`
 * then registers tests against the host that it returns. The host is not started afresh between
 * tests, so most of them open the model first, and what one leaves behind, such as the signed-in
 * account, is there for the next.
 */
import { expect, test, vi } from 'vitest';
import { callScripts } from '../../host/bridge/scripts';
import type { PortablePlatform } from '../../host/portable/platforms';
import { MemoryNetwork } from '../../host/services/collaboration/Channel';
import { accounts } from '../../host/services/identity/accounts';
import type { NativeView } from '../../host/views/NativeView';
import { appUser } from '../appUser';
import { writeEarlierVersion } from '../data/writeEarlierVersion';
import { startColleague } from '../features/colleagues';
import { BLUE, RED } from '../features/openViewport';
import { showModel } from '../features/showModel';
import { signIn } from '../features/signIn';
import { createClashJob, mainRoads, startScreenshot } from '../hostile/mainRoads';
import { Traveller } from '../hostile/Traveller';
import { runAppOn } from '../startPortable';
import { visibleTexts } from '../visibleTexts';

vi.setConfig({ testTimeout: 60_000 });

const FIRST_SLIDE = 'Welcome to Tessivane';

/** What a portable host need not have: the classes behind the framework's own widgets, and usage statistics. */
const NOT_NEEDED = /^(android\.|com\.vantrel\.android\.pyx\.|getActive(Context|Activity)$|Analytics$)/;

/** Runs the app on a platform, and signs in a user who has a colleague and an earlier version of the test model. */
export async function startTravel(platform: PortablePlatform) {
  // The app and the colleague connect to this same network, which is how they can reach each
  // other.
  const network = new MemoryNetwork();
  const host = await runAppOn(platform, { width: 1280, height: 1000, channel: network.connect() });
  const user = new Traveller(host);
  const { names } = appUser(host);

  await user.press('Demo');
  if (platform !== 'ios') await user.press('Quick Start Guide');
  // The names are kept while the guide is on the screen, because it is closed right below and a
  // later test still checks its first slide. On iOS they are read straight after Demo, elsewhere
  // after a press on the guide's button.
  const guide = names();
  await user.press(platform === 'ios' ? 'Done' : 'Close');
  await signIn(host);
  const ownModel = await host.models.importFile('Earlier.kelvra', await writeEarlierVersion());
  // Each request to select a project is answered with the imported file, so a road that asks for
  // one gets the earlier version of the model.
  host.bridge.onUi('Tessivane.Message.SelectProject', () => host.send('Tessivane.Message.ProjectSelected', ownModel));
  await startColleague(accounts[1], network.connect());
  return { platform, host, user, guide };
}

/**
 * Takes the main roads on a platform, and tries what only its host, or the scripts' own branches for it, can break. Call
 * it after the platform's own tests: the last test checks that no class was missing until then.
 */
export function takeMainRoads({ platform, host, user, guide }: Awaited<ReturnType<typeof startTravel>>): void {
  const { controls, find, names, visibleViews } = appUser(host);

  function findByRole(role: string, name: string): NativeView {
    // The role must match first. A view that the scripts describe with a name is then compared by
    // that name alone; one without a name matches when the wanted text is among the texts visible
    // inside it.
    const isMeant = (view: NativeView) => {
      const description = callScripts('__describePyxClientFxJsView', view.id);
      const texts = () => visibleTexts(host, { GetId: () => view.id });
      return description?.role === role && (description.name ? description.name === name : texts().includes(name));
    };
    return visibleViews().find(isMeant)!;
  }

  test.each(Object.entries(mainRoads))('%s', async (_, take) => {
    await showModel(host);
    // The log is emptied once the model is open, so that only errors of the road itself count.
    host.log.length = 0;
    await take(user);
    const errors = host.log.flatMap(({ level, message }) => (level === 'error' ? message : []));
    // Repeated errors are reported once. `splice(0)` empties the list of uncaught errors as it
    // reads it, so one road's failure does not fail the next road too. Both lists are compared in
    // one object, so a failure shows them together.
    expect({ errors: [...new Set(errors)], uncaught: user.uncaught.splice(0) }).toEqual({ errors: [], uncaught: [] });
  });

  test('the guide shows its first slide', () => {
    expect(guide).toContain(FIRST_SLIDE);
  });

  test('the menu offers the guide where it has a page of its own', async () => {
    await showModel(host);
    await user.press('Open the menu');
    expect(names().includes('Quick Start Guide')).toBe(platform === 'ios');
    await user.press('Model');
  });

  test('a box in the model browser hides elements, and a picked element is marked there', async () => {
    const view = await showModel(host);
    await user.open('Model browser', 'Collapse all');
    await user.press('Expand Cube');
    host.input.tap(findByRole('checkbox', 'Blue'));
    await host.settle();
    expect([view.isVisible(BLUE), view.isVisible(RED)]).toEqual([false, true]);

    const looks = () => ['Red', 'Blue'].map((name) => findByRole('treeitem', name).background);
    // Red's background before the tap serves as the usual look. After the tap Red must differ from
    // it, while Blue must still equal it, so marking both rows would fail as well.
    const [usual] = looks();
    await user.tapModel('red');
    expect(looks()).toEqual([expect.not.toBeOneOf([usual]), usual]);
  });

  test('a press on its link shows the details of a message', async () => {
    await showModel(host);
    await user.press('Messages');
    host.input.tap(controls().find(({ name }) => name === 'Details')!.view);
    await host.settle();
    expect(names().join()).toMatch(/Elements: \d/);
    await user.press('Close', 'Close');
  });

  test('a dialog that asks for a name takes what the user types at once', async () => {
    await showModel(host);
    await user.open('Open the drawer', 'Save the current view');
    await user.press('Save the current view');
    // The field must have the focus without a tap on it, and already holds the suggested name.
    expect(host.keyboard.focused).toHaveProperty('text', 'Saved View');
    await user.press('Cancel', 'Close the drawer');
  });

  async function takeScreenshot(): Promise<void> {
    await startScreenshot(user);
    await user.press('Take a screenshot of this view');
    // The picture may not be there after one settling, so each failed attempt is repeated, and
    // each one lets the host go on by another 1000.
    await vi.waitFor(async () => {
      await host.settle(1000);
      expect(names()).toContain('Attach this picture');
    });
  }

  test('a screenshot reaches the page on which it is marked up', async () => {
    await showModel(host);
    await takeScreenshot();
    await user.press('Attach this picture', 'Done');
  });

  test('Escape closes an open list of a form, and not the form', async () => {
    await showModel(host);
    await user.select(RED);
    await user.open('Issues', 'New issue');
    await user.press('New issue', 'Issue', 'Assigned to');
    // The first Escape must close the list and keep the form, giving false and true; the second
    // closes the form too, giving false and false.
    for (const isFormOpen of [true, false]) {
      host.keyboard.press('Escape');
      await host.settle();
      expect([user.sees('Mei Tanaka'), user.sees('Done')]).toEqual([false, isFormOpen]);
    }
  });

  test('elements can be selected again after the user has gone back from a screenshot', async () => {
    const view = await showModel(host);
    await takeScreenshot();
    await user.press('Back to the previous screen', 'Back to the previous screen', 'Cancel');
    await user.tapModel('blue');
    expect([...view.scene.selection.elements]).toEqual([BLUE]);
  });

  test('a form is there again once the user whose sign-in has expired has signed in', async () => {
    const [ada, , visitor] = accounts;
    await signIn(host, visitor);
    await showModel(host);
    await user.select(RED);
    await user.open('Issues', 'New issue');
    await user.press('New issue', 'Issue');
    await user.type('Dent', 'Red');
    // The form must hold unsaved input before the session ends, or its return would prove nothing
    // about what the user typed.
    expect(callScripts('__hasPyxClientFxJsUnsavedInput')).toBe(true);
    // Settling for the account's whole session length makes the sign-in expire while the form is
    // open.
    await host.settle(visitor.sessionLength);
    await user.press(host.dialogs.topmost!.buttons[0].text);
    await user.signIn(visitor);
    await user.press('Done');
    await user.see('Dent');
    // The tests that follow go on with the first account, not with the one whose session runs out.
    await signIn(host, ada);
  });

  test('a form lists the files that the user attaches, and no longer those that they delete', async () => {
    await showModel(host);
    // The file is named after the source that the scripts ask for, so the name seen later tells
    // which one it was: `gallery.jpg` on iOS, `files.jpg` on the others that can attach.
    host.formMedia.pick = async (source) => [{ name: `${source}.jpg`, content: new Blob(), thumbnail: 'data:,' }];
    await user.select(RED);
    await user.open('Issues', 'New issue');
    await user.press('New issue', 'Pump inspection');
    // Scrolls the form down to its findings. The point is the middle of the 1280 by 1000 window
    // that `startTravel` opens.
    host.input.wheel({ x: 640, y: 500 }, 0, 2000);
    await host.settle();
    // The scripts have no way to ask a Universal Windows host for files.
    if (platform === 'universal-windows') expect(names()).not.toContain('Findings (0)');
    else {
      await user.press('Findings (0)', 'Add');
      if (platform === 'ios') await user.press('Choose from Gallery');
      await user.see(platform === 'ios' ? 'gallery.jpg' : 'files.jpg');
      // The count in the heading goes from 0 to 1 with the attached file, and has to be back at 0
      // after its deletion.
      await user.press('Done', 'Findings (1)', 'Delete', 'Done');
      expect(names()).toContain('Findings (0)');
    }
    await user.press('Cancel');
  });

  test("a rule's value can be picked", async () => {
    await showModel(host);
    await createClashJob(user);
    await user.press('Edit the rules that suppress clashes', 'New rule', 'Ignore a category');
    // The rule's text may go on after these words, so its full name is looked up by its beginning
    // and then passed to `find`.
    host.input.tap(find(names().find((name) => name.startsWith('Ignore all clashes'))!));
    await host.settle(1000);
    expect(names()).toContain('Text Pattern');
  });

  test('a walk begins, and a drag beside its controls changes the view', async () => {
    await showModel(host);
    await user.press('Walk through the model');
    await host.settle(2000);
    expect(host.viewing.tools.active?.id).toMatch(/Walk/);
    // The camera is turned into a string, so the earlier state stays as it was even if the camera
    // object itself changes.
    const getCamera = () => JSON.stringify(host.viewing.viewports.requireView().camera);
    const before = getCamera();
    host.input.down({ x: 700, y: 300 });
    host.input.move({ x: 510, y: 300 });
    // The pointer stays down, 190 to the left of where it began, while time passes, so that the
    // drag can act before it ends.
    await host.settle(500);
    host.input.up();
    expect(getCamera()).not.toBe(before);
    await user.press('Back to the previous screen');
  });

  test('the host has every class that the scripts have asked for', () => {
    const missing = [...host.portable.ownClasses.missing].filter((name) => !NOT_NEEDED.test(name));
    expect(missing).toEqual([]);
  });
}
