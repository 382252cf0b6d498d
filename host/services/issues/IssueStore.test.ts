/*
 * Runs `IssueStore` against an in-memory store and checks what it lists after uploads and edits,
 * including records in the layouts of earlier versions. Those layouts are put straight into the
 * collections `issues:project` and `issueEdits:project:ada`, so these names must match the ones
 * that the store's constructor builds.
 */
import { expect, test } from 'vitest';
import { MemoryStore } from '../../storage/MemoryStore';
import { Storage } from '../../storage/Storage';
import { IssueStore } from './IssueStore';

const origin = {
  id: 'a',
  number: 1,
  formId: 'form',
  elementUri: 'element',
  fileName: 'House.kelvra',
  modelName: 'House',
  creator: { id: 'ada', name: 'Ada' },
  created: '2026-01-01',
};
/**
 * The text doubles as the row id, so comments in one test need different texts.
 */
const commentedOn = (Text: string) => ({
  origin,
  modified: '2026-01-02',
  comments: [{ $QxInstanceId: Text, Author: 'Ada', DateModified: '2026-01-02', Text }],
  attachments: [],
});

test('a comment is uploaded once, and none is lost, when two tabs of a user upload and save at the same time', async () => {
  const records = new MemoryStore();
  const [tab, other] = [1, 2].map(() => new IssueStore(new Storage(records), 'project', 'ada'));
  const comments = async () => (await tab.find('a'))?.comments.map(({ Text }) => Text);
  await tab.storage.write(tab.editOf(commentedOn('First')));

  // Both uploads start before either is awaited, so both may list the same edit. The write that
  // comes second finds that edit gone and leaves the cloud issue as it is, hence a sum of 1.
  const uploads = [tab.upload(), other.upload()];
  const saving = other.storage.write(other.editOf(commentedOn('Second')));
  const [uploadedHere, uploadedThere] = await Promise.all(uploads);
  await saving;
  expect(uploadedHere + uploadedThere).toBe(1);
  expect(await comments()).toEqual(['First', 'Second']);
});

test('an edit of an earlier version keeps what its user has done, and rows that others have added since', async () => {
  const storage = new Storage(new MemoryStore());
  const store = new IssueStore(storage, 'project', 'ada');
  // A and B have no ids, so they get their positions, 0 and 1. The edit's only row also gets 0: it
  // turns A into B, and the old row 1 counts as deleted. The id `f3a0` is no position, so that row
  // stays.
  const rows = [{ Point: 'A', Value: 1 }, { Point: 'B' }, { Point: 'New', $QxInstanceId: 'f3a0' }];
  const stored = { origin, modified: '2026-01-02', comments: [], attachments: [] };
  await storage.collection('issues:project').put('a', {
    ...stored,
    fields: { Subject: 'Pump', Description: 'Leaks', Place: { Area: 'North', Level: 3 }, Readings: rows },
  });
  // A null at the top level clears the field. The one inside `Place` has no earlier value to
  // differ from, so it reads as untouched and `Level` stays 3.
  const edited = { Description: null, Place: { Area: 'South', Level: null }, Readings: [{ Point: 'B' }] };
  await storage.collection('issueEdits:project:ada').put('a', { ...stored, fields: edited });

  const [{ fields }] = await store.list();
  expect(fields).toEqual({
    Subject: 'Pump',
    Description: null,
    Place: { Area: 'South', Level: 3 },
    Readings: [{ Point: 'B', $QxInstanceId: '0' }, rows[2]],
  });
});

test('changes that a tab of an earlier version has uploaded are made once', async () => {
  const storage = new Storage(new MemoryStore());
  const store = new IssueStore(storage, 'project', 'ada');
  const low = { Subject: 'Valve', Priority: 'Low' };
  const high = { ...low, Priority: 'High' };
  const raised = [{ before: low, after: high }];
  const uploaded = {
    created: { changes: [{ before: {}, after: low }] },
    changed: { fields: low, changes: raised },
    'changed after its creation': { fields: {}, changes: raised },
    'changed after a colleague had cleared a field': { fields: { ...low, Subject: null }, changes: raised },
    'without fields': {},
  };
  const own = (id: string) => ({ ...commentedOn('Leaks'), origin: { ...origin, id } });
  for (const [id, record] of Object.entries(uploaded))
    await storage.collection('issues:project').put(id, { ...own(id), ...record });
  const list = async () => Object.fromEntries((await store.list()).map(({ origin: { id }, fields }) => [id, fields]));
  const listed = {
    created: low,
    changed: high,
    'changed after its creation': high,
    'changed after a colleague had cleared a field': { ...high, Subject: null },
    'without fields': {},
  };
  expect(await list()).toEqual(listed);

  // An upload stores the joined fields without the old changes. If these stayed, Low to High would
  // be made again on the next listing and undo this edit.
  await storage.write(store.editOf({ ...own('changed'), changes: [{ before: high, after: low }] }));
  await store.upload();
  expect(await list()).toEqual({ ...listed, changed: low });
});
