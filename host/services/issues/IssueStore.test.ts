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

  const uploads = [tab.upload(), other.upload()];
  const saving = other.storage.write(other.editOf(commentedOn('Second')));
  const [uploadedHere, uploadedThere] = await Promise.all(uploads);
  await saving;
  expect(uploadedHere + uploadedThere).toBe(1);
  expect(await comments()).toEqual(['First', 'Second']);
});
