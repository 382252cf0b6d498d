/*
 * Checks that a page which closes during a save leaves either the old or the new state.
 * `interrupt` repeats a save on fresh records and lets one more write through each time, until the
 * save ends. After each round a new page reads what was kept. The first state found is thus the
 * one before the save and the last the one after it, and those between are compared with these
 * two. A clash run differs: its states in between have to say that it was aborted.
 */
import { expect, test } from 'vitest';
import { signIn } from '../../test/features/signIn';
import { itemForms } from '../assets/forms/formDefinitions';
import { Host } from '../createHost';
import { saveRun } from '../engine/clash/runs/saveRun';
import { ClashType, RunStatus } from '../engine/clash/store/schema';
import { buildTestModel, readTestModel } from '../engine/model/testModel';
import { IssueService } from '../services/issues/IssueService';
import { MemoryStore } from './MemoryStore';
import type { Change, RecordStore } from './RecordStore';

const OWN_FILE = 'Own.kelvra';
const PICTURE = 'data:image/png;base64,AAAA';
const PHOTOS = { auid: 'form', elementId: 'Photos', isSingleImage: false };
/**
 * Indexes of elements in the test model. They serve to look up `ids` and to name clash pairs, and
 * the results show them as `Red`, `Green` and `Blue`.
 */
const [RED, GREEN, BLUE] = [2, 3, 4];

/** The storage of a page that is closed after some writes: the next one never ends, and changes nothing. */
class ClosingStore implements RecordStore {
  /**
   * Stays unlimited until `interrupt` sets it.
   */
  writesLeft = Infinity;

  /**
   * Outlives the page, so the next page can be opened on it directly.
   */
  constructor(readonly kept: RecordStore) {}

  get(collection: string, key: string): Promise<unknown> {
    return this.kept.get(collection, key);
  }

  entries(collection: string): Promise<[string, unknown][]> {
    return this.kept.entries(collection);
  }

  write(changes: Change[]): Promise<void> {
    // With 2 writes left, two pass and the third gets a promise that never settles, so code that
    // awaits it stops there. The count goes on below zero, which holds back later writes as well.
    return this.writesLeft-- > 0 ? this.kept.write(changes) : new Promise(() => {});
  }
}

/**
 * Opens the same model under the same path each time, so that a later page looks for its records
 * in the same place.
 */
async function openPage(records: RecordStore): Promise<Host> {
  const host = new Host({ records });
  await signIn(host);
  host.engine.open(await readTestModel(), { srcPath: '/test.kelvra', isSample: false });
  await host.models.records.load();
  await host.settle();
  return host;
}

/**
 * Each call makes a new service, so the scope has to be set again.
 */
function issuesOf(host: Host): IssueService {
  const issues = new IssueService(host);
  issues.setScope({ projectId: 'project', fileName: 'test.kelvra' });
  return issues;
}

/**
 * Creates the issue if none is stored, and otherwise modifies the first one. `Text` becomes both
 * subject and comment, so a half-made change would show `New` in one and `Changed` in the other.
 */
async function fillInIssue(host: Host, issues: IssueService, Text: string) {
  const [{ id, definition }] = itemForms;
  const [stored] = await issues.list();
  await issues.prepareForm(JSON.stringify(definition), stored ?? { $QxClassKey: '', Subject: 'Leak' });
  // The payload below has no subject, so it is set in the form, which has to be prepared first.
  host.forms.prepared!.data.Subject = Text;
  await host.formMedia.add(PHOTOS, [{ name: `${Text}.jpg`, content: new Blob(), thumbnail: PICTURE }]);
  const attachments = [{ FileName: host.attachments.add(`${Text}.png`, PICTURE) }];
  const payload = { comments: [{ Text }], attachments, FormDefinitionID: id, ElementId: host.engine.model!.ids[RED] };
  return stored ? issues.modify(payload) : issues.create(payload);
}

/**
 * Reduces the issues to plain values that can be compared between rounds. Ids are left out, as
 * each round creates its issues anew. Pictures are read from the stored files, so one that is
 * missing shows as a difference.
 */
async function readIssues(host: Host) {
  const issues = issuesOf(host);
  const listed = await issues.list();
  const photos = await host.formMedia.list(PHOTOS);
  const details = listed.map(async (issue) => ({
    subject: issue.Subject,
    isUploaded: !issue.LocalEdit,
    comments: (await issues.commentsOf(issue)).map(({ Text }) => Text),
    pictures: await Promise.all(
      (await issues.attachmentsOf(issue)).map(({ FileName }) => host.files.readStored(FileName)),
    ),
  }));
  return { issues: await Promise.all(details), photoCount: photos.length };
}

const runClashes = (host: Host, pairs: [number, number][]) =>
  host.clashes.use(async (workspace) => {
    // A second run finds the job of the first and belongs to it. Only the first run has to add
    // one.
    const [job] = workspace.store.list('Job');
    const jobId = job?.QxInstanceId ?? (await workspace.store.add('Job', { Name: 'Job' }));
    const clashes = pairs.map(([first, second]) => {
      return { first, second, type: ClashType.Collision, status: 0, setLabels: [1, 2] as [number, number] };
    });
    const user = { id: '', name: '', displayName: '' };
    await saveRun(workspace, { jobId, user, startedAt: new Date(), status: RunStatus.Success, clashes }, () => true);
  });

const importOwn = async (host: Host) => host.models.importFile(OWN_FILE, await buildTestModel().write());

/**
 * `prepare` runs on a page of its own whose writes all succeed, `save` on the page that closes,
 * and `read` on the one opened after it.
 */
interface Save {
  prepare?(host: Host): Promise<unknown>;
  save(host: Host): Promise<unknown>;
  read(host: Host): Promise<unknown>;
}

const saves: Record<string, Save> = {
  'a new issue with a comment, a picture and a photo': {
    save: (host) => fillInIssue(host, issuesOf(host), 'New'),
    read: readIssues,
  },
  'a changed issue': {
    prepare: (host) => fillInIssue(host, issuesOf(host), 'New'),
    save: (host) => fillInIssue(host, issuesOf(host), 'Changed'),
    read: readIssues,
  },
  'the upload of the issues': {
    prepare: (host) => fillInIssue(host, issuesOf(host), 'New'),
    save: (host) => issuesOf(host).upload(),
    read: readIssues,
  },
  'a record of the model': {
    // Both numbers differ from those saved later, so a mixture of the two records would equal
    // neither state.
    prepare: (host) => host.models.records.put('section', 'a', { top: 1, bottom: 0 }),
    save: (host) => host.models.records.put('section', 'a', { top: 5, bottom: 4 }),
    read: async (host) => host.models.records.list('section'),
  },
  'an imported file': {
    save: importOwn,
    // Opens each listed file as well, since a name in the list doesn't prove that the content was
    // kept.
    read: async (host) => {
      const files = await host.models.library.stored();
      return Promise.all(files.map(async ({ name, srcPath }) => [name, (await host.models.read(srcPath)).facts.name]));
    },
  },
  'the deletion of a favourite file': {
    // The import has to end first, because the favourite needs the path that it returns.
    prepare: async (host) => host.projectFiles.setFavorite('p', { srcPath: await importOwn(host) } as never, true),
    save: async (host) => host.models.delete((await host.models.library.stored())[0].srcPath),
    read: async (host) => (await host.projectFiles.models('p', 0)).map(({ name }) => name),
  },
};

/** Closes the page before each write of the save in turn, and returns what the next page finds. */
async function interrupt({ prepare, save, read }: Save): Promise<unknown[]> {
  const found: unknown[] = [];
  // A save that needs 3 writes takes four rounds, with 0, 1, 2 and 3 writes let through. Only the
  // last one sets `isDone`.
  for (let writes = 0, isDone = false; !isDone; writes++) {
    // Each round starts from nothing, so that no round builds on what an interrupted one left.
    const records = new MemoryStore();
    await prepare?.(await openPage(records));
    const closing = new ClosingStore(records);
    const page = await openPage(closing);
    // Set once the page is open, so that writes during its start don't count.
    closing.writesLeft = writes;
    // Not awaited, because an interrupted save never resolves and would hold up the test.
    void save(page).then(() => {
      isDone = true;
    });
    await page.settle(1000);
    // Opens on the kept records and not on `closing`, so the next page can write freely if it has
    // to tidy up.
    found.push(await read(await openPage(records)));
  }
  return found;
}

test.each(Object.entries(saves))('%s: a reload during the save leaves the old or the new state', async (_, save) => {
  const found = await interrupt(save);
  const [before, after] = [found[0], found.at(-1)];
  // Without this, a save that changes nothing would pass the loop below.
  expect(after).not.toEqual(before);
  for (const state of found) expect([before, after]).toContainEqual(state);
});

test('a clash run that a reload interrupts keeps whole results, and says that it was aborted', async () => {
  const found = (await interrupt({
    prepare: (host) => runClashes(host, [[RED, GREEN]]),
    save: (host) => runClashes(host, [[GREEN, BLUE]]),
    read: (host) =>
      host.clashes.use(({ store }) => ({
        status: store.list('Report')[0].Status,
        results: store.list('Result').map((row) => [row.ElementDisplayLabel1, row.ElementDisplayLabel2].join()),
      })),
  })) as { status: number; results: string[] }[];
  expect(found[0]).toEqual({ status: RunStatus.Success, results: ['Red,Green'] });
  expect(found.at(-1)).toEqual({ status: RunStatus.Success, results: ['Green,Blue'] });
  // Leaves out the first and last states, which are checked above. Once a single write has got
  // through, the next page may no longer call the run a success until all have.
  for (const { status } of found.slice(1, -1)) expect(status).toBe(RunStatus.Aborted);
});
