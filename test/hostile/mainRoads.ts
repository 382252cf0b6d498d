/*
 * Scripts walks through the app as sequences of presses, selections, typed texts and expected
 * texts, all carried out by the Traveller that is handed in. The exported record maps a title to a
 * walk, and the tests make one case from each entry, so a new entry is tested without further
 * wiring. Longer beginnings that several walks share are functions of their own, which take the
 * same Traveller. The walks run repeatedly on one host, so each has to cope with what an earlier
 * run left open, and has to put back what the next run relies on.
 */
import { accounts } from '../../host/services/identity/accounts';
import { RED } from '../features/openViewport';
import type { Traveller } from './Traveller';

/**
 * The user is a parameter because a test may pass a variant: the overlap test replaces `press` to
 * count steps and to stop at one of them. Presses made inside `open` still go to the original user
 * and are not counted.
 */
type Road = (user: Traveller) => Promise<void>;

const BACK = 'Back to the previous screen';
const COLLABORATE = 'Work with a colleague';
const COMPARE = 'Start or end a comparison with another version';

/** Only the mobile hosts list the models on the device; a desktop's user picks a file. */
async function openOwnModel(user: Traveller): Promise<void> {
  await user.press('Browse');
  // `press` has let the host settle, so the check sees what Browse brought up. If neither choice
  // is there while the user is lost, this picks 'Computer', which `press` then skips.
  await user.press(...(user.sees('On Device') ? ['On Device', 'Earlier'] : ['Computer']));
  await user.press('Front');
}

/** The Windows desktop asks for the job's name first. */
export async function createClashJob(user: Traveller): Promise<void> {
  await user.press('Find and review clashes');
  await user.press(user.sees('Create') ? 'Create' : 'Create a clash job');
}

/** Runs a new job, and opens the form of its first clash. */
export async function editClash(user: Traveller): Promise<void> {
  await createClashJob(user);
  await user.press('Add categories to a set', 'Cubes', 'Add to Set A', 'Close', 'Set A: Self check');
  // The name is needed because `type` otherwise takes the topmost field. The old text is replaced,
  // not extended.
  await user.type('250 cm', 'Set A: Clearance');
  await user.press(BACK, 'Process', 'Next clash', 'Edit clash result');
}

/** Leads to the screen on which the user frames the view for an issue. */
export async function startScreenshot({ open, press, select }: Traveller): Promise<void> {
  // Replaces whatever an earlier road left selected. The functions can be taken out of the user
  // like this because they are arrow functions in fields, which keep their `this`; a method such
  // as `findsWayOut` would lose it.
  await select(RED);
  // The list may still be up from an earlier road; then 'Issues' is not pressed.
  await open('Issues', 'New issue');
  await press('New issue', 'Issue', 'Attachments', 'Add an attachment');
  // The Windows desktop has only this kind of picture, and asks for no choice.
  await open('Add Screenshot', 'Take a screenshot of this view');
}

/** What users do most over the open test model. Each road begins and ends at the model's stage. */
export const mainRoads: Record<string, Road> = {
  async 'sign in and open a model'(user) {
    const { press, open, see, signIn } = user;
    await press('Open the menu');
    // After a failure, the user is still signed out.
    await open('Profile', 'Sign In');
    await open('Sign Out', 'Sign In');
    await open('Sign In', 'Vantrel Tessivane');
    await signIn(accounts[0]);
    // Signing in alone does not lead back to the stage, so the model is opened again.
    await openOwnModel(user);
    await see('Select an element');
  },
  async 'select and read properties'({ press, select, see }) {
    await select(RED);
    await see('97 kg');
    await press('Property settings', 'Cancel', 'Clear the selection');
  },
  async 'browse the model'({ open, press, see }) {
    await open('Model browser', 'Collapse all');
    await press('Expand Cube', 'Red');
    await see('97 kg');
    // The next run begins with 'Expand Cube', so the tree is left collapsed. The browser itself
    // may stay open, which `open` allows for.
    await press('Collapse all', 'Clear the selection');
  },
  async 'switch categories and models'({ open, press, see }) {
    await open('Categories and models', 'Invert');
    await press('Categories', 'Cubes', 'Invert', 'Show all', 'Models');
    await see('Equipment');
    // Ends on the tab where 'Invert' was pressed, the control by which `open` tells that the panel
    // is up.
    await press('Hide all', 'Show all', 'Categories');
  },
  async search({ press, see }) {
    await press('Search for elements', 'Add a condition', 'Condition', 'Delete the ticked conditions');
    await press('All Classes', 'Cube', 'Search');
    await see('4 elements found');
    await press('Clear the search');
  },
  async 'hide and isolate'({ press, select, see, tapOutside }) {
    await select(RED);
    await press('Hide, isolate and recolour', 'Hide');
    await press('Hidden, isolated and recoloured items');
    await see('Red');
    await press('Clear All');
    await tapOutside();
  },
  async 'save a view'({ open, press, see }) {
    await open('Open the drawer', 'Save the current view');
    await press('Save the current view');
    await press('OK');
    // A prefix is enough, so the name may go on with anything that tells this view from those of
    // earlier runs.
    await see('Saved View');
    await press('Close the drawer');
  },
  async section({ open, press, see }) {
    await open('Sections', 'Create a section');
    await press('Create a section', 'Box Section');
    await see('Top');
    await press('Delete the section', 'OK');
  },
  async 'saved section'({ open, press, see }) {
    await open('Sections', 'Create a section');
    await press('Create a section', 'Vertical Section', BACK);
    await press('Active section', 'Align', 'Clear');
    // The fixed name presumes that the new section is numbered 001. Deleting it must leave none,
    // which the next step checks.
    await press('Section 001', 'Section actions', 'Delete');
    await see('No Sections');
  },
  async measure({ press, see, tapModel }) {
    await press('Measure', 'Distance');
    // Each cube's point is projected to the screen and tapped there, so the taps depend on the
    // active view. Without one, nothing is tapped.
    await tapModel('red', 'green');
    await see('Cumulative');
    await press('Select elements');
  },
  async issue({ open, press, select, see, type }) {
    await select(RED);
    await open('Issues', 'New issue');
    await press('New issue', 'Issue', 'Comments');
    await type('Check this');
    await press('Add', 'Done');
    // Each run adds an issue, so only the part before its number is expected.
    await see('ISS-');
  },
  async 'screenshot for an issue'(user) {
    const { press, see } = user;
    await startScreenshot(user);
    // Goes back without taking the picture; the issue is still finished with 'Done'.
    await press(BACK, 'Done');
    await see('ISS-');
  },
  async 'clash run and review'(user) {
    const { press, see, type } = user;
    await editClash(user);
    await press('Comments');
    await type('Check this');
    await press('Add', 'Done');
    // The text becomes a pattern tied to the beginning only: 'Open: 2' matches 'Open: 2 of 5' and
    // also 'Open: 21'.
    await see('Open: 2');
    await press(BACK);
  },
  async 'edit and delete a clash job'(user) {
    const { press, open } = user;
    await createClashJob(user);
    await press(BACK, 'Cancel');
    await open('Clash jobs', 'Job menu');
    await press('Job menu', 'Edit', 'Rename or delete the job', 'Delete', BACK);
  },
  async 'clash rules'(user) {
    const { press, see } = user;
    await createClashJob(user);
    await press('Edit the rules that suppress clashes', 'New rule', 'Ignore a category');
    await see('Ignore all clashes');
    await press('Cancel', 'Close', BACK, 'Cancel', BACK);
  },
  async 'tools of a group'({ press, see, tapOutside }) {
    await press('Standard views', 'Look from the top', 'Standard views');
    await see('Left');
    await tapOutside();
  },
  async 'colour coding'({ open, press, see, tapOutside }) {
    await open('Colour coding', 'Create a visualization');
    await press('Create a visualization', 'Weight', 'Create Visualization', 'Colour legend', 'Isolate');
    await see('97 kg');
    await tapOutside();
    await press('Weight');
  },
  async comparison({ press, see }) {
    await press(COMPARE, 'Earlier');
    await see('kelvra Comparison');
    // The same button ends the comparison. Without this press, the road would not end at the plain
    // model.
    await press(COMPARE);
  },
  async 'change the project'(user) {
    const { press, see } = user;
    await press('Open the menu', 'Open', 'Change Project', 'Recent', 'Favorites', 'Northgate Process Plant');
    await see('Northgate Process Plant');
    await press('Project Share', 'Models', 'Site', 'Project Share');
    await see('Archive');
    await press('Open');
    // Changing the project has led away from the stage, so the model has to be opened again.
    await openOwnModel(user);
    await see('Select an element');
  },
  async 'choose a task and open its page'({ press, see }) {
    await press('Open the menu', 'Tasks', 'Site Visit', 'Choose another view of the open model, or read its documents');
    await press('Open the backstage', 'Model', 'Open the menu', 'Tasks', 'Review');
    await see('Select an element');
  },
  async 'open a file that the system hands over'({ host, press, see }) {
    await press('Open the menu', 'Open');
    const [file] = await host.models.library.stored();
    // The message below carries no path, so the state has to hold it before the message is sent.
    // The library must have a stored file, or reading `srcPath` throws.
    host.stores.setState('Tessivane.Task.OpenStartupFile', file.srcPath);
    host.send('Tessivane.Message.OpenStartupFile', {});
    // `send` does not wait as `press` does, so the host gets its second here.
    await host.settle(1000);
    await see('Earlier');
    await press('Front');
    await see('Select an element');
  },
  async settings({ press, see }) {
    await press('Open the menu', 'Settings');
    await see('Units of length');
    await press('Close');
  },
  async collaboration({ press, type, see }) {
    await press(COLLABORATE);
    await type('jonas\n');
    // The colleague is the second account, because the user signs in with the first.
    await see(accounts[1].name);
    await press('Cancel');
  },
  async 'pop a zone up'({ holdModel, open, press, see, closeTopmost }) {
    await holdModel();
    await press('Open Hub', 'Model');
    await open('Model browser', 'Collapse all');
    await see('Cube');
    await closeTopmost();
  },
  async 'merge zones'(user) {
    const { open, press, sees } = user;
    await open('Groups', 'Zone settings');
    await press('Zone settings');
    // Merges last, also those of an earlier run.
    if (sees('Separate the zones')) await press('Separate the zones');
    // Separates the zones again before leaving, so a run ends unmerged however it began.
    await press('Merge the zones', 'Merge the zones', 'Separate the zones', 'Back');
  },
};
