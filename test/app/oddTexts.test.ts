import { expect, test, vi } from 'vitest';
import { buildTestModel } from '../../host/engine/model/testModel';
import { MemoryNetwork } from '../../host/services/collaboration/Channel';
import { accounts } from '../../host/services/identity/accounts';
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
const FILE = `O'Neil's "pump" <b> %s $& [1] 🏗️`;
const JONAS = accounts[1];

const network = new MemoryNetwork();
const host = await runApp({ width: 1280, height: 1000, channel: network.connect() });
const user = new Traveller(host);
const { press, open, type, select, tapOutside } = user;
await signIn(host);

/** A thumbnail is made outside the host's clock. */
const see = (text: string) =>
  vi.waitFor(async () => {
    await host.settle();
    expect(visibleTexts(host)).toContain(text);
  });

/** Reads everything from the storage again, as after a reload. The red cube has the odd text as its label and note. */
async function reopen(): Promise<void> {
  const builder = buildTestModel();
  const note = builder.property({ group: 'Design', label: 'Note', type: 'string', unit: '' });
  Object.assign(builder.elements[RED], { label: TEXT, values: new Map([[note, TEXT]]) });
  await showModel(host, builder, '/odd.kelvra');
}

test.each(Object.entries(namedThings(user)))(
  '%s keep odd names, also after a reload',
  async (_, { show, add, leave }) => {
    await reopen();
    for (const name of NAMES) {
      await show();
      await add(name);
      await see(name);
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
  await press('User Name');
  await see('https://%s $& "b" <i>/ws');
  await press('OK', 'Cancel');
});

test('a line of the chat arrives as it was typed', async () => {
  await reopen();
  const jonas = await startColleague(JONAS, network.connect());
  const settle = () => settleAll(host, jonas.host);
  await settle();
  await press('Work with a colleague (needs a sign-in)');
  await type('jonas\n');
  await settle();
  await press(JONAS.name, 'Start Session');
  await settle();
  answerInvitation(jonas, true);
  await settle();
  await type(`${TEXT}\n`);
  await settle();
  await see(TEXT);
  expect(jonas.take('RecvdMsg').map((line) => JSON.parse(String(line)).message)).toEqual([TEXT]);
});
