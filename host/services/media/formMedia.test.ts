/*
 * Drives the attachments of forms through the static class calls that scripts make, and checks the
 * reported paths against the host's files. `request` makes a call and waits for its report, while
 * a deletion goes through `call` alone because it has no report. A second host on the same
 * `records` plays a reload or another tab: it sees what was saved, but not the first host's
 * drafts.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { createHost, type Host } from '../../createHost';
import { MemoryStore } from '../../storage/MemoryStore';

const REPLY_ID = 1234;
let records: MemoryStore;
let host: Host;

beforeEach(() => {
  records = new MemoryStore();
  host = createHost({ records });
});

/**
 * The signature `V` means void, so a call returns nothing and its report comes later through a
 * global function.
 */
function call(name: string, ...args: unknown[]): void {
  host.classes.callStatic({ className: 'com.vantrel.util.FormsCaptureMediaUtils', name, returnSignature: 'V' }, args);
}

/** Makes a request as the scripts do, and returns the paths of its one report. */
async function request(name: string, { auid = 'form', isSingle = false, picks = [] as string[] } = {}) {
  // A new mock for each request, so that "exactly once" counts this request's report alone.
  const answer = vi.fn();
  vi.stubGlobal('__getPyxClientFxJsStringObjectInterfaceValueString', answer);
  // Without `picks` this resolves with an empty list, which is how a cancelled choice looks.
  host.formMedia.pick = async () =>
    picks.map((name) => ({ name, content: new Blob([name], { type: 'image/jpeg' }), thumbnail: 'data:,' }));
  call(name, REPLY_ID, auid, 'Photos', isSingle);
  await vi.waitFor(() => {
    // The report is scheduled on the host's clock, so the host has to run again at each attempt
    // until it arrives.
    host.run();
    expect(answer).toHaveBeenCalledExactlyOnceWith(REPLY_ID, expect.any(String));
  });
  const report = JSON.parse(answer.mock.calls[0][1]);
  // The lists cross without their brackets: `"/a","/b"` becomes `["/a","/b"]`, and an empty text
  // becomes `[]`.
  const files: string[] = JSON.parse(`[${report.Files}]`);
  expect(report).toMatchObject({ ElementId: 'Photos', NumberOfImages: files.length });
  // Holds only if every reported thumbnail is among the host's files.
  expect(JSON.parse(`[${report.Thumbnails}]`).filter((path: string) => host.files.has(path))).toHaveLength(
    files.length,
  );
  return files;
}

it('keeps saved files per form over a reload, also files of the same name', async () => {
  // The quotes and the comma in the first name would split or break a list that was joined without
  // escaping.
  await request('displayFormsGallery', { picks: ['a "b", c.jpg', 'same.jpg'] });
  const files = await request('capturePhoto', { picks: ['same.jpg'] });
  // Two files are called `same.jpg`, but each path has a GUID folder, so all three differ.
  expect(new Set(files).size).toBe(3);
  await host.formMedia.save();

  host = createHost({ records });
  expect(await request('loadSelector')).toEqual(files);
  expect(await (await fetch(host.files.get(files[0]) as string)).text()).toBe('a "b", c.jpg');
  expect(await request('loadSelector', { auid: 'other form' })).toEqual([]);
});

it('keeps the bytes of a photo and its type where the browser refuses blobs', async () => {
  Object.assign(records, { refusesBlobs: async () => true });
  const [path] = await request('capturePhoto', { picks: ['1.jpg'] });
  await host.formMedia.save();
  const [stored] = records.collections.get('formMedia')!.values();
  // Bytes carry no media type, so it is stored beside them and put back when the blob is rebuilt.
  expect(stored).toMatchObject([{ content: new TextEncoder().encode('1.jpg') }]);

  host = createHost({ records });
  await request('loadSelector');
  const photo = await (await fetch(host.files.get(path) as string)).blob();
  expect([await photo.text(), photo.type]).toEqual(['1.jpg', 'image/jpeg']);
});

it('replaces the file of a single-image selector, and keeps it when the user cancels', async () => {
  const [old] = await request('capturePhoto', { isSingle: true, picks: ['old.jpg'] });
  const files = await request('captureVideo', { isSingle: true, picks: ['new.mp4'] });
  expect(files).toEqual([expect.stringMatching(/\/new\.mp4$/)]);
  // The old file leaves the host's files at once, before any save.
  expect(host.files.has(old)).toBe(false);
  expect(await request('capturePhoto', { isSingle: true })).toEqual(files);
});

it("keeps a waiting form's unsaved photos apart from those of a later form of the same item", async () => {
  const waiting = host.forms.prepare({});
  const files = await request('capturePhoto', { picks: ['waiting.jpg'] });
  host.forms.prepare({});
  expect(await request('loadSelector')).toEqual([]);
  const saved = await request('capturePhoto', { picks: ['saved.jpg'] });
  await host.formMedia.save();

  host.forms.resume(waiting);
  // Stored files come before a draft's additions, so the photo saved later is listed first.
  expect(await request('loadSelector')).toEqual([...saved, ...files]);
});

it('deletes attached files and no other', async () => {
  const [first, second] = await request('displayFormsGallery', { picks: ['1.jpg', '2.jpg'] });
  host.files.set('/models/plant.kelvra', 'model');
  // The model's path belongs to no selector, so `delete` ignores it. Neither call is awaited: the
  // queue of `FormMedia` runs them before the list below.
  for (const path of [first, '/models/plant.kelvra']) call('deleteFile', path);
  expect(await request('loadSelector')).toEqual([second]);
  expect([host.files.has(first), host.files.has('/models/plant.kelvra')]).toEqual([false, true]);
});

it('keeps the unsaved files after a failed save, and beside those that another tab has saved', async () => {
  const [own] = await request('capturePhoto', { picks: ['own.jpg'] });
  host.storage.failure = new Error('The disk is full');
  // The drafts are cleared only after a successful write, so `own.jpg` is still there for the next
  // save.
  await expect(host.formMedia.save()).rejects.toThrow('The disk is full');
  host.storage.failure = null;

  const firstTab = host;
  host = createHost({ records });
  const [other] = await request('capturePhoto', { picks: ['other.jpg'] });
  await host.formMedia.save();
  // Applies the first tab's draft to what is stored by now: `[other]` plus `own` gives `[other,
  // own]`.
  await firstTab.formMedia.save();
  expect(await request('loadSelector')).toEqual([other, own]);
});

it('tells the user when a file cannot be read, and does not report it as attached', async () => {
  vi.spyOn(host.formMedia, 'add').mockRejectedValue(new Error('The file is damaged'));
  // The rejected `add` is caught, so a report still comes, with an empty list.
  expect(await request('capturePhoto', { picks: ['1.jpg'] })).toEqual([]);
  expect(host.dialogs.topmost?.message).toBe('The file is damaged');
});
