/*
 * Sends texts full of special characters through the features that store, search, format or
 * transmit them, and expects them back unchanged. `reopen` builds the model anew and shows it, so
 * what is seen after a second call has come from the storage. `see` waits until a text is visible.
 * The host is signed in once and shared by the tests, and a second host joins over the same
 * in-memory network for the chat.
 */
import { expect, test, vi } from 'vitest';
import { buildTestModel } from '../../host/engine/model/testModel';
import { MemoryNetwork } from '../../host/services/collaboration/Channel';
import { accounts } from '../../host/services/identity/accounts';
import { cloudProjects } from '../../host/services/projects/catalog';
import { PyxClientFxUiRichTextBoxView } from '../../host/views/text/PyxClientFxUiRichTextBoxView';
import { answerInvitation, settleAll, startColleague } from '../features/colleagues';
import { namedThings } from '../features/namedThings';
import { RED } from '../features/openViewport';
import { showModel } from '../features/showModel';
import { signIn } from '../features/signIn';
import { Traveller } from '../hostile/Traveller';
import { runApp } from '../startApp';
import { visibleTexts } from '../visibleTexts';

vi.setConfig({ testTimeout: 60_000 });

/** Markup, formats, patterns, escapes, SQL, and a character of several code units. */
const TEXT = `O'Neil's "pump" <b>&amp;</b> %s %d $& $1 \\n {0} [a] '; DROP TABLE element; -- 🏗️`;
/** Names can become file names, so these have nothing that a file name cannot hold. */
const NAMES = ["O'Neil's %s %d $& $1 &amp {0} -- 🏗️", '__proto__'];
/**
 * Serves as a file name and a project number, and adds characters with a meaning in web addresses:
 * `%20`, `#`, `?` and `=`.
 */
const FILE = `O'Neil's "pump" <b> %s %20 $& #1 ?a=b [1] 🏗️`;
const JONAS = accounts[1];
const BACK = 'Back to the previous screen';
const REVIEW_CLASHES = 'Find and review clashes';
const EDIT_CLASH = 'Edit clash result';
const EDIT_RULES = 'Edit the rules that suppress clashes';

/**
 * Both sides of the chat have to connect to this one network, or no message would pass between
 * them.
 */
const network = new MemoryNetwork();
const host = await runApp({ width: 1280, height: 1000, channel: network.connect() });
const user = new Traveller(host);
const { press, open, type, select, tapOutside } = user;
await signIn(host);

/** A thumbnail is made outside the host's clock. */
const see = (text: string) =>
  vi.waitFor(async () => {
    // `waitFor` repeats the whole callback until the expectation holds, so the host gets to move
    // on before each look at the screen.
    await host.settle();
    expect(visibleTexts(host)).toContain(text);
  });

/**
 * Reads everything from the storage again, as after a reload. The red cube has the odd text as its label, category and
 * note.
 */
async function reopen(srcPath = '/odd.kelvra'): Promise<void> {
  const builder = buildTestModel();
  const note = builder.property({ group: 'Design', label: 'Note', type: 'string', unit: '' });
  const category = builder.category(TEXT);
  // The property and the category are made first, as the cube refers to what the builder returns
  // for them. `values` is replaced as a whole, which leaves the note as the cube's only property
  // value.
  Object.assign(builder.elements[RED], { label: TEXT, category, values: new Map([[note, TEXT]]) });
  await showModel(host, builder, srcPath);
}

/** Presses the first underlined value of a clash rule. */
async function pressRuleValue(): Promise<void> {
  // Takes the first rich text box among the host's views and presses Enter in it. One must be on
  // the screen, otherwise the next line throws.
  const box = [...host.views.values()].find((view) => view instanceof PyxClientFxUiRichTextBoxView);
  box!.keyPressed('Enter');
  await host.settle(1000);
}

test.each(Object.entries(namedThings(user)))(
  '%s keep odd names, also after a reload',
  async (_, { show, add, leave }) => {
    await reopen();
    // The second name, `__proto__`, is a special key: assigning a text to it on a plain object
    // stores nothing, so a list kept that way would lose the name.
    for (const name of NAMES) {
      await show();
      await add(name);
      await see(name);
      // Not every kind of thing has a screen to leave, hence the optional call.
      await leave?.();
    }
    await reopen();
    await show();
    for (const name of NAMES) await see(name);
    await leave?.();
  },
);

test('a search for an odd text finds that text, and says so', async () => {
  await reopen();
  await press('Search for elements', 'Property', '(Element Label)');
  await type(TEXT);
  await press('Search');
  // Only the red cube bears the text, so the count is 1, and the message must repeat the text
  // without filling in its `%s` or `{0}`.
  await see(`1 element found for\nAll Classes.(Element Label) = ${TEXT}`);
  await press('Clear the search');
});

test('an issue keeps an odd subject and comment, and a search finds it', async () => {
  await reopen();
  await select(RED);
  await open('Issues', 'New issue');
  await press('New issue', 'Issue', 'Comments');
  await type(TEXT);
  await press('Add', 'Done');
  // Everything from here on is read from the storage, first through the search and then in the
  // comments of the issue.
  await reopen();
  await open('Issues', 'New issue');
  await press('Search');
  await type(TEXT);
  await see(TEXT);
  await press('Edit issue', 'Comments');
  await see(TEXT);
  await press('Cancel');
});

test('a visualization colours the elements that have an odd text', async () => {
  await reopen();
  await open('Colour coding', 'Create a visualization');
  await press('Create a visualization', 'Note', 'Create Visualization', 'Colour legend');
  // The legend adds the number of elements to the value, and one cube has this note.
  await see(`${TEXT} (1)`);
  await tapOutside();
});

test('a file keeps an odd name, and an odd server address is shown as it was typed', async () => {
  await host.models.importFile(`${FILE}.kelvra`, await buildTestModel().write());
  await reopen();
  await press('Open the menu', 'Open', 'Browse', 'On Device');
  await see(FILE);
  await press('Repositories', 'Connect Server');
  await type('%s $& "b" <i>', 'Server Address');
  // Pressing another field takes the focus from the address. The app then puts a scheme before it
  // and a path after it, but must leave the typed part as it is, without escapes.
  await press('User Name');
  await see('https://%s $& "b" <i>/ws');
  await press('OK', 'Cancel');
});

test('projects and files of the cloud are shown and opened under odd names', async () => {
  // Changes the shared catalogue in place, before the menu reads it. The project's number also
  // begins the names of its files, so the odd text turns up there as well.
  Object.assign(cloudProjects[1], { Name: TEXT, Number: FILE });
  await reopen();
  await press('Open the menu', 'Open', 'Change Project');
  await see(FILE);
  await press(TEXT);
  await see(TEXT);
  await press('Browse');
  await see(`Files of ${TEXT}`);
  await press('Project Share', 'Models', `${FILE} Building.kelvra`);
  await see(`${FILE} Building`);
});

test('a clash rule finds a category with an odd name, and clashes and rules keep odd texts', async () => {
  await reopen('/clashes.kelvra');
  // Both categories go into one set that is checked against itself, so the odd cube could clash
  // with the others if no rule held it back.
  await press(REVIEW_CLASHES, 'Create a clash job', 'Add categories to a set', 'Cubes', TEXT, 'Add to Set A', 'Close');
  await press('Set A: Self check');
  await type('250 cm', 'Set A: Clearance');
  await press(EDIT_RULES, 'New rule', 'Ignore a category');
  await type(TEXT, 'Name:');
  await pressRuleValue();
  // The rule takes a pattern in which `%` stands for any text. That includes a `%` itself, so the
  // odd text still matches the category of the same name.
  await type(TEXT);
  // Leaves the nested screens from the inside out. The job is processed last, so that it runs with
  // the new rule.
  await press('Apply', 'OK', 'Close', BACK, 'Process');
  // Without the rule, the odd cube would clash with the green one too.
  await see('Open: 1  Resolved: 0  Accepted: 0');
  await press('Next clash', EDIT_CLASH);
  // The field is found by the name that the clash has so far, and gets the odd text as its new
  // name. The search after the reload relies on that.
  await type(TEXT, 'Green / Blue');
  await press('Comments');
  await type(TEXT);
  await press('Add', 'Done');

  await reopen('/clashes.kelvra');
  await press(REVIEW_CLASHES);
  await type(TEXT, 'Search');
  await press(TEXT, EDIT_CLASH, 'Comments');
  await see(TEXT);
  await press('Cancel', 'Clash jobs', 'Job menu', 'Edit', EDIT_RULES, TEXT, 'Edit rule');
  await see(`Ignore all clashes of elements in a category named like ${TEXT}.\n\nIn a pattern, % stands for any text.`);
  // The app offers to process the job again.
  await press('Cancel', 'Close', BACK, 'Cancel');
});

test('a line of the chat arrives as it was typed', async () => {
  await reopen();
  const jonas = await startColleague(JONAS, network.connect());
  // A message leaves one host and arrives at the other, so both have to settle after each step of
  // the invitation.
  const settle = () => settleAll(host, jonas.host);
  await settle();
  await press('Work with a colleague');
  await type('jonas\n');
  await settle();
  await press(JONAS.name, 'Start Session');
  await settle();
  answerInvitation(jonas, true);
  await settle();
  await type(`${TEXT}\n`);
  await settle();
  await see(TEXT);
  // Comparing the whole list shows that exactly one message arrived, and that the text survived
  // being packed into JSON.
  expect(jonas.take('RecvdMsg').map((line) => JSON.parse(String(line)).message)).toEqual([TEXT]);
});
