/*
 * Runs whole hosts and asserts on what leaves them: an alert sent over the bridge in one test, a
 * status icon in the other. `sendWork` puts a message in as the scripts would, and the outcome is
 * checked only once the hosts have settled.
 */
import { expect, test, vi } from 'vitest';
import { signIn } from '../../../test/features/signIn';
import { Host } from '../../createHost';
import { readTestModel } from '../../engine/model/testModel';
import { MemoryStore } from '../../storage/MemoryStore';
import { MemoryNetwork } from '../collaboration/Channel';
import { accounts } from '../identity/accounts';
import { UPLOADS_FIELD } from './followUploads';

const sendWork = (host: Host, type: string, data = {}) =>
  host.bridge.receiveWork(type, JSON.stringify({ __pyxclientfx_message_id: null, __pyxclientfx_message_data: data }));

test.each(['Issues', 'ClashIssues'] as const)(
  'the user learns that a setting of the %s was not stored',
  async (family) => {
    const host = new Host({});
    const send = vi.spyOn(host.bridge, 'send');
    host.storage.failure = new DOMException('', 'QuotaExceededError');
    sendWork(host, `${family}.Message.Settings.SetHideClosedItems`);
    await host.settle();
    const alert = { title: 'The setting was not saved', body: expect.stringContaining('is full') };
    expect(send).toHaveBeenCalledWith('Tessivane.Message.AlertDialog', alert);
  },
);

test('all tabs of a user count the issues to upload, and hear when one of them has uploaded these', async () => {
  const records = new MemoryStore();
  const network = new MemoryNetwork();
  // Both hosts use the same records and network but have a channel each, which makes them two tabs
  // of one user.
  const tabs = [1, 2].map(() => new Host({ records, channel: network.connect() }));
  const settle = async () => {
    // Goes round twice, because what a later tab does can give an already settled one new work.
    for (const host of [...tabs, ...tabs]) await host.settle();
  };
  const shown = () => tabs.map(({ status }) => status.iconOf(UPLOADS_FIELD)?.info);
  // Puts one edit straight into the account's collection before sign-in, so each tab should count
  // 1.
  await tabs[0].storage.collection(`issueEdits:project:${accounts[0].id}`).put('a', {
    origin: { id: 'a', formId: 'issue' },
    modified: '',
    comments: [],
    attachments: [],
  });
  for (const host of tabs) {
    await signIn(host);
    host.engine.open(await readTestModel());
    sendWork(host, 'Issues.Message.SetScope', { ProjectId: 'project', KelvraFileName: 'test.kelvra' });
  }
  await settle();
  expect(shown()).toEqual(['Issues to upload: 1', 'Issues to upload: 1']);
  sendWork(tabs[0], 'Issues.Message.SyncIssues');
  await settle();
  // Only the first tab was told to synchronize, so the second must have heard of it.
  expect(shown()).toEqual(['', '']);
});
