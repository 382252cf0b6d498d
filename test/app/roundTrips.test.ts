/*
 * Runs one app for all tests and sends a user on trips through it, comparing a census taken after
 * the first trip with one taken after two more. Controls are pressed by their visible names, and
 * `press` throws when a name cannot be reached, so a trip also proves that its path works. Host,
 * signed-in user and open model are shared state that passes from test to test, hence the order of
 * the tests matters. The last test checks what remains on the screen after the sign-in expires.
 */
import { expect, test, vi } from 'vitest';
import { accounts } from '../../host/services/identity/accounts';
import { getManager } from '../../src/pyxclientfx/configurableui/getManager';
import { ConfigurableUiControl } from '../../src/pyxclientfx/configurableui/items/ConfigurableUiControl';
import { IConfigurableCreateInfo } from '../../src/pyxclientfx/configurableui/items/IConfigurable';
import { uiContext } from '../../src/pyxclientfx/core/shared';
import { appUser } from '../appUser';
import { runApp } from '../startApp';
import { visibleTexts } from '../visibleTexts';
import { expectSameCensus, LONGEST_WAIT_MS, takeCensus } from './census';

// The first use of a sample builds its model file.
vi.setConfig({ testTimeout: 60_000 });

const host = await runApp({ width: 1200, height: 900 });
const { press, signIn } = appUser(host);
/**
 * The first and the third account; `mei` serves as the different user in the last test.
 */
const [ada, , mei] = accounts;
const PAGE_MENU = 'Open the backstage';
const MODEL_MENU = 'Open the menu';
const BACK = 'Back to the previous screen';
/**
 * Pairs of a button that opens a dialog and the 'Close' that shuts it, so that the next button is
 * uncovered again.
 */
const EDITOR_DIALOGS = [
  'Add categories to a set',
  'Close',
  'Add a search to a set',
  'Close',
  'Edit the rules that suppress clashes',
  'Close',
];
const DELETE_JOB = ['Rename or delete the job', 'Delete'];
const VIRTUAL_MOUSE = 'Show or hide the virtual mouse';

/** The first trip may create what is kept for the whole run; later ones must leave nothing behind. */
async function expectNoLeak(trip: () => Promise<void>): Promise<void> {
  await trip();
  // Both censuses follow the same wait, so that work which a trip has left pending is not counted
  // in one and absent from the other.
  await host.settle(LONGEST_WAIT_MS);
  const census = takeCensus(host);
  await trip();
  await trip();
  await host.settle(LONGEST_WAIT_MS);
  expectSameCensus(host, census);
}

async function openAndTapOutside(...buttons: string[]): Promise<void> {
  for (const button of buttons) {
    await press(button);
    // Halfway across the 1200 wide window and near its top. The tap has to miss the popup and
    // thereby close it, as `press` can only find the next button while nothing covers it.
    host.input.tap({ x: 600, y: 200 });
    await host.settle();
  }
}

test('a control that its stage discards for one that it has kept leaves nothing behind', () =>
  expectNoLeak(async () => {
    for (const [classId, controlClass] of getManager()['m_registeredControls']) {
      // One of the classes accepts only the ids of its two widgets.
      const info = new IConfigurableCreateInfo(classId, '1', 'ElementSetA', uiContext().GetDefaultViewContext());
      // The `prototype` test picks subclasses and passes over `ConfigurableUiControl` itself. Each
      // control is destroyed right after its constructor, without having been shown, so whatever
      // the constructor registers has to be released by `_OnDestroy` alone.
      if (controlClass.prototype instanceof ConfigurableUiControl) new controlClass(info, {} as never)._OnDestroy();
    }
    await host.settle();
  }));

// The other tests follow one user through the app, so each begins where the one before has ended.

test('signing in and out leaks nothing', async () => {
  // Done once, outside the trip: it leads to the sign-in page. `signIn` needs a visible web page,
  // so the trip has to end on that page again, which is what 'Sign Out' is for.
  await press('Demo', 'Done', PAGE_MENU, 'Sign In');
  await expectNoLeak(async () => {
    await signIn(ada);
    await press(PAGE_MENU, 'Profile', 'Sign Out');
  });
  // The tests below need a signed-in user.
  await signIn(ada);
});

// A row is pressed three times in succession, so its last press must lead to a place where its
// first name can be found. The project chooser, for example, goes to another project and then back
// to 'Sample Project'.
test.each([
  ['the help pages', [PAGE_MENU, 'Help', PAGE_MENU, 'Quick Start Guide', 'Next', PAGE_MENU, 'Open']],
  ['the project chooser', ['Change Project', 'Northgate Process Plant', 'Change Project', 'Sample Project']],
  ['the repositories', ['Browse', 'Connect Server', 'Cancel', 'Personal Share', 'Repositories', 'Open']],
  ['a model', ['Office Building', 'Building', MODEL_MENU, 'Views and Documents', 'Hall', MODEL_MENU, 'Open']],
])('a visit to %s leaks nothing', (_place, presses) => expectNoLeak(() => press(...presses)));

test('the tools and the popups around the model leak nothing', async () => {
  // The last visit above ended on a page of the menu; this returns to the model.
  await press(PAGE_MENU, 'Model');
  await expectNoLeak(async () => {
    await press('Rotate the view', 'Select elements', 'Standard views', 'Front');
    await press('Split the view', 'Two views side by side', 'One view', 'Split the view');
    await press(VIRTUAL_MOUSE, 'Enter exact values', VIRTUAL_MOUSE);
    await press('Walk through the model', 'Back to the previous screen', 'Messages', 'Close');
    await openAndTapOutside('Snaps', 'Locks', 'Select models', 'Select a display style');
  });
});

// Rows undo what they make, or the census would grow with the data: the new section is deleted,
// and the clash job goes through `DELETE_JOB` before `BACK`.
test.each([
  ['the panels', ['Model browser', 'Categories and models', 'Sections', 'Groups', 'Groups']],
  ['a new section', ['Sections', 'Create a section', 'Box Section', 'Delete the section', 'OK', 'Sections']],
  ['the search editor', ['Search for elements', 'Cancel']],
  ['the clash review', ['Find and review clashes', 'Standard views', 'Front', 'Back to the previous screen']],
  ['the clash job editor', ['Find and review clashes', 'Create a clash job', ...EDITOR_DIALOGS, ...DELETE_JOB, BACK]],
  ['colour coding', ['Colour coding', 'Colour coding']],
  ['the search for a colleague', ['Work with a colleague', 'Cancel']],
  [
    'the pages of the menu',
    [MODEL_MENU, 'Settings', 'Issues', PAGE_MENU, 'About', PAGE_MENU, 'News', PAGE_MENU, 'Model'],
  ],
  ['the drawer of saved views', ['Open the drawer', 'Save the current view', 'Cancel', 'Close the drawer']],
])('%s: leaks nothing', (_what, presses) => expectNoLeak(() => press(...presses)));

test('selecting, hiding and measuring leak nothing', async () => {
  // The height of 450 is the middle of the window. The second of waiting lets the selection and
  // its toolbar arrive before the next press.
  const tapModel = async (x: number) => {
    host.input.tap({ x, y: 450 });
    await host.settle(1000);
  };
  await press('Fit the model to the view');
  await expectNoLeak(async () => {
    await tapModel(600);
    await press('Property settings', 'Cancel');
    host.viewing.tools.start('TessivaneTools', 'Hide');
    await host.settle();
    await openAndTapOutside('Hidden, isolated and recoloured items', 'Select categories', 'Clip the front of the view');
    // Brings back what 'Hide' took away, so that the next trip finds an element under its first
    // tap again.
    host.viewing.tools.start('TessivaneTools', 'ShowHidden');
    host.viewing.tools.start('Tools', 'MeasureDistanceTool');
    // Two taps 80 apart give the distance tool its start and its end.
    await tapModel(560);
    await tapModel(640);
    // Ends the measuring tool; otherwise the first tap of the next trip would measure instead of
    // select.
    await press('Select elements');
  });
});

test('an issue that is started and cancelled leaks nothing', async () => {
  // The selection is made before the first trip and is therefore part of both censuses.
  host.viewing.requireScene().selection.change('replace', [1]);
  await host.settle(1000);
  await press('Issues');
  await expectNoLeak(async () => {
    await press('New issue', 'Issue', 'Comments', 'Attachments', 'Add an attachment', 'Add Screenshot', BACK);
    await press('Cancel');
  });
});

test('an expired sign-in closes popups and dialogs, and keeps the model for the same user only', async () => {
  // The session ends before the scripts hear of the expired token. After 'OK', the visible texts
  // must be exactly the two of the start screen, so a popup or dialog that stayed open shows up as
  // an extra text.
  const expire = async () => {
    await host.cloud.session.signOut();
    host.send('QM.WeftlineSignInHandler.TokenExpired');
    await host.settle();
    await press('OK');
    expect(visibleTexts(host).sort()).toEqual(['Demo', 'Vantrel Tessivane']);
  };
  await press('Messages', 'Snaps');
  // What a pass opens is closed by the `expire` of the next pass, or by the one after the loop.
  // That 'Model' can be pressed after `signIn(ada)` proves that the model was kept for her.
  for (const openers of [['Search for elements', 'Manage templates'], ['Property settings']]) {
    await expire();
    await signIn(ada);
    await press(PAGE_MENU, 'Model');
    host.viewing.requireScene().selection.change('replace', [1]);
    await host.settle(1000);
    await press(...openers);
  }
  await expire();
  await signIn(ada);

  await press(PAGE_MENU, 'Model', 'Messages', 'Details');
  await expire();
  await signIn(mei);
  // `press` throws without a button 'OK', so the other user must first meet a dialog; after that
  // the menu must not offer the model.
  await press('OK', PAGE_MENU);
  expect(visibleTexts(host)).not.toContain('Model');
});
