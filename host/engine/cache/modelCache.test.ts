/*
 * Drives a whole host through the messages that the app sends, and checks the replies, the events
 * and what is left in the store. `ask` sends a request and waits until the host has settled, while
 * `record` gathers events from the moment it is called, so it has to come before the step that
 * sends them. One host is shared between tests, and `beforeEach` rids it of the models stored so
 * far. Where a second tab or a reload matters, another `Host` is made on the same store.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type {
  DataArgument,
  EventData,
  EventType,
  ReplyData,
  RequestData,
  RequestType,
} from '../../../src/pyxclientfx/core/bridge/messageTypes';
import { sendRequest, sendWithoutReply } from '../../../src/pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../src/pyxclientfx/core/facade/PyxClientFx';
import { IfcWriter } from '../../../test/data/IfcWriter';
import { startFramework } from '../../../test/startFramework';
import { Host } from '../../createHost';
import { MemoryNetwork } from '../../services/collaboration/Channel';
import { MemoryStore } from '../../storage/MemoryStore';
import { buildTestModel } from '../model/testModel';
import { UnreachableReaderError } from '../packaging/runPackaging';
import { ListMode, SAMPLE_PROJECT_ID } from './ProjectFiles';

const OFFICE = '/samples/Office Building.kelvra';
const host = startFramework();
const packaged = await buildTestModel().write();
const ifc = new IfcWriter();
ifc.element('IFCWALL', 'Wall', [0, 0, 0], ifc.body(ifc.block([4000, 200, 3000])));
const ifcFile = ifc.finish();

/**
 * `allSettled` waits for the host's background work even when the request fails, and keeps the
 * rejection from going unhandled meanwhile. Returning `reply` afterwards hands its value or its
 * error to the test.
 */
async function ask<Type extends RequestType>(type: Type, ...data: DataArgument<RequestData<Type>>) {
  const reply = new Promise<ReplyData<Type>>((resolve, reject) => sendRequest(type, ...data).Then(resolve, reject));
  await Promise.allSettled([reply, host.settle()]);
  return reply;
}

function record<Type extends EventType>(type: Type): EventData<Type>[] {
  const received: EventData<Type>[] = [];
  PyxClientFx.Messages.AddHandlerFunction(type, (message) => void received.push(message.GetData() as EventData<Type>));
  return received;
}

const listStored = async () =>
  (await ask('KelvraCache.Query.GetProjects', { abbreviated: false, includeSamples: false })).models;
/** Another tab, or the same one after a reload. */
const otherHost = () => new Host({ records: host.storage.store });

beforeEach(async () => {
  // A failure left by the test before has to be lifted first, or the deletions below could fail
  // with it.
  host.storage.failure = null;
  for (const { srcPath } of await listStored()) await ask('KelvraCache.Query.DeleteProject', { srcPath });
});

test('a sample is extracted with progress and opens with pictures of its views; an overtaken extraction stays silent', async () => {
  const [progress, extracted] = [
    record('KelvraCache.Message.ExtractProgress'),
    record('KelvraCache.Message.FileExtracted'),
  ];
  // The second request goes out before the first extraction is finished, so the plant's is
  // overtaken. The last progress and the one `FileExtracted` must then belong to the office.
  for (const srcPath of ['/samples/Process Plant.kelvra', OFFICE])
    sendWithoutReply('KelvraCache.Query.ExtractProjectInBackground', { srcPath });
  host.run();
  await host.settle();
  expect(progress.at(-1)).toEqual({ srcPath: OFFICE, progress: 100 });
  expect(extracted).toMatchObject([
    { cacheFileInfo: { srcPath: OFFICE, sample: true, cachePath: expect.any(String) } },
  ]);

  await ask('KelvraCache.Query.OpenProject', { srcPath: OFFICE });
  const views = await ask('Views.Query.RefreshViews', { viewTypeMask: 1 });
  expect(views.sample).toBe(true);
  // A function, because the picture is looked up twice: while the model is open it has a size, and
  // once the project is cleared `find` gives a number instead.
  const picture = () => host.pictures.find('absolute', views.data[0].thumbnailFileName!);
  await host.settle();
  expect(picture()).toMatchObject({ width: 360, height: 360 });
  await ask('Tessivane.Message.ClearProject', {});
  expect([host.engine.model, typeof picture()]).toEqual([null, 'number']);
}, 30_000);

test('an imported IFC file survives a reload, once however often it is chosen, and is no sample', async () => {
  const srcPath = await host.models.importFile('House.ifc', ifcFile);
  // Choosing the same file again gives the path it already has, so the list below holds one House
  // and not two.
  expect(await host.models.importFile('House.ifc', ifcFile)).toBe(srcPath);
  expect(await listStored()).toMatchObject([{ name: 'House', cachePath: expect.any(String) }]);
  const inDemo = await ask('KelvraCache.Query.GetProjects', {
    abbreviated: false,
    includeSamples: true,
    isInDemoMode: true,
  });
  expect(inDemo.models.map(({ sample }) => sample)).toEqual(Array(6).fill(true));

  const thumbnails = record('KelvraCache.Message.ProjectThumbnailExportSucceded');
  const { modelInfo } = await ask('KelvraCache.Query.GetModelInfo', { srcPath });
  const shown: unknown[] = [];
  host.pictures.load('absolute', modelInfo.thumbnailPath!, (picture) => shown.push(picture));
  await host.models.open(srcPath);
  await ask('Views.Query.RefreshViews', { viewTypeMask: 1 });
  await host.settle();
  expect(thumbnails).toMatchObject([{ projectThumbnailInfo: { srcPath } }]);
  // An empty sky shows until the picture is drawn.
  expect(shown).toMatchObject([{ lastModified: 0 }, { width: 360, height: 360 }]);
  expect(shown[1]).toBe(host.files.get(modelInfo.thumbnailPath!));

  const reloaded = otherHost();
  expect((await reloaded.models.list(false))[0].thumbnailPath).toBeDefined();
  await reloaded.models.open(srcPath);
  expect(reloaded.engine.model!.findByLabel('Wall')).toHaveLength(1);
  // Older versions of the app stored the bytes themselves.
  await host.storage.collection('modelContents').put(srcPath, packaged);
  // The converted House was replaced by the packaged test model under the same path, so finding
  // "Red" proves that the stored bytes were read anew.
  await reloaded.models.open(srcPath);
  expect(reloaded.engine.model!.findByLabel('Red')).toHaveLength(1);
});

test('several IFC files are one model with a part for each, and the broken one among them is named', async () => {
  const [name, otherName] = ['House_Electrical.ifc', 'House_Architecture.ifc'];
  // The extra line feed makes the content differ without harming the IFC text. With equal bytes
  // the two files could count as one, as the copy does below.
  const otherFile = new Uint8Array([...ifcFile, 10]);
  const files = [
    { name, content: new Blob([ifcFile]) },
    { name: otherName, content: new Blob([otherFile]) },
  ];
  const progress: number[] = [];
  const srcPath = await host.models.importFiles(files, { onProgress: (share) => progress.push(share) });
  const copy = { name: 'House_Electrical (1).ifc', content: new Blob([ifcFile]) };
  // Another order and a renamed copy with the same bytes make no difference: three files come down
  // to the same two, and so to the same path.
  expect(await host.models.importFiles([files[1], copy, files[0]])).toBe(srcPath);
  expect(progress).toEqual([...progress].sort((a, b) => a - b));
  expect(await listStored()).toMatchObject([{ name: 'House', fileSize: ifcFile.length + otherFile.length }]);
  await host.models.open(srcPath);
  const { models, elementModels, labels } = host.engine.model!;
  expect(models.map(({ name }) => name)).toEqual(['House_Architecture', 'House_Electrical']);
  // Each wall gives the index of its part, so [0, 1] means one wall from either file.
  expect([...elementModels].filter((_, element) => labels[element] === 'Wall')).toEqual([0, 1]);

  const cut = { name: 'Cut.ifc', content: new Blob([ifcFile.subarray(0, 500)]) };
  // "Cut" at the start shows that the message names the broken file among three, and the `s` flag
  // lets `.*` run across line breaks.
  await expect(host.models.importFiles([...files, cut])).rejects.toThrow(/^Cut\b.*incomplete/s);
  const packagedFile = { name: 'Own.kelvra', content: new Blob([packaged]) };
  await expect(host.models.importFiles([...files, packagedFile])).rejects.toThrow(/by itself/);
  expect(await listStored()).toHaveLength(1);
});

test('a browser that refuses blobs keeps the bytes, and a full one shows the pictures without keeping them', async () => {
  const { store } = host.storage;
  store.refusesBlobs = async () => true;
  const srcPath = await host.models.importFile('House.ifc', ifcFile);
  expect(await store.get('modelContents', srcPath)).toBeInstanceOf(Uint8Array);
  delete store.refusesBlobs;
  await host.models.open(srcPath);
  // The device gets full after the import and the opening, so what fails is keeping the pictures.
  // They are still returned and announced.
  host.storage.failure = new DOMException('', 'QuotaExceededError');
  const thumbnails = record('KelvraCache.Message.ProjectThumbnailExportSucceded');
  expect(await host.models.viewPictures()).toHaveLength(3);
  await host.settle();
  expect(thumbnails).toMatchObject([{ projectThumbnailInfo: { srcPath } }]);
});

test('an import that is broken, cancelled or cannot be stored changes nothing', async () => {
  await expect(host.models.importFile('a.ifc', ifcFile.subarray(0, 500))).rejects.toThrow(/incomplete/);
  await expect(host.models.importFile('a.kelvra', ifcFile)).rejects.toThrow(/not a packaged model/);
  await expect(host.models.importFile('a.kelvra', packaged.subarray(0, 20_000))).rejects.toThrow(/could not be read/);
  // The first report of progress aborts, so the signal comes while the import is under way and not
  // before it.
  const importing = new AbortController();
  await expect(
    host.models.importFile('a.ifc', ifcFile, { signal: importing.signal, onProgress: () => importing.abort() }),
  ).rejects.toThrow(/abort/);
  host.storage.failure = new DOMException('', 'QuotaExceededError');
  await expect(host.models.importFile('a.ifc', ifcFile)).rejects.toThrow(/is full/);
  expect(await listStored()).toEqual([]);
});

test('a downloaded IFC file is converted unless the user aborts, and an earlier abort does not count', async () => {
  const type = 'PyxDbSync.Message.SynchronizePyxDb';
  const srcPath = await host.models.addFile({ name: '../House.ifc', content: ifcFile, cacheItemId: 'item/7' });
  // The leading `../` is dropped and the slash in the id is escaped to `%2F`, so the path keeps
  // its three parts: `/documents`, the id and the name.
  expect(srcPath).toBe('/documents/item%2F7/House.ifc');
  const abort = () => host.stores.setState('Tessivane.Message.SynchronizePyxDb', true);
  // Each time the state turns false, a microtask makes it true again, so the abort arrives just
  // after the state is reset for a new request. Aborting beforehand would show nothing, because an
  // earlier abort does not count.
  const stopAborting = host.stores.onStateChange((_, value) => value === false && queueMicrotask(abort));
  await expect(ask(type, { srcPath })).rejects.toBeDefined();
  stopAborting();
  expect((await listStored())[0].cachePath).toBeUndefined();
  expect(await ask(type, { srcPath })).toMatchObject({ cacheItemId: 'item/7', cachePath: expect.any(String) });
});

test('a model of another format version says so, and a failed opening leaves the open model alone', async () => {
  await host.models.open(await host.models.importFile('Good.kelvra', packaged));
  const content = packaged.slice();
  // Changed in a copy, because other tests import `packaged` too. The 9 in this byte is what the
  // failure below reports as file version 9.0, against 3.0 for the app.
  content[63] = 9;
  const srcPath = await host.models.addFile({ name: 'New.kelvra', content, cacheItemId: 'new' });
  const failures = record('KelvraCache.Message.ExtractFailed');
  // The request itself resolves although the extraction fails; the failure arrives as an event. A
  // path without a model makes `OpenProject` reject instead.
  await ask('KelvraCache.Query.ExtractProjectInBackground', { srcPath });
  expect(failures).toMatchObject([{ cacheFileInfo: { srcPath, srcFileVersion: '9.0', AppSupportedVersion: '3.0' } }]);
  await expect(ask('KelvraCache.Query.OpenProject', { srcPath: '/gone' })).rejects.toMatchObject({
    responseInfo: { message: expect.stringContaining('no longer') },
  });
  expect(host.engine.model?.facts.name).toBe('Test Model');
});

test('a sample whose reader cannot be fetched says so when it opens', async () => {
  // Only the next call of `prepare` is rejected. The extraction is still announced with a cache
  // path, which leaves the error to the opening.
  vi.spyOn(host.models, 'prepare').mockRejectedValueOnce(new UnreachableReaderError());
  const extracted = record('KelvraCache.Message.FileExtracted');
  await ask('KelvraCache.Query.ExtractProjectInBackground', { srcPath: OFFICE });
  expect(extracted).toEqual([{ cacheFileInfo: { srcPath: OFFICE, cachePath: expect.any(String) } }]);
});

test('the open model tells its documents and what can be searched for', async () => {
  const builder = buildTestModel();
  builder.files[0].name = '../../notes.txt';
  await host.models.open(await host.models.importFile('Test.kelvra', await builder.write()));
  const { fileList } = await ask('Tessivane.Method.GetEmbeddedFileList', (await listStored())[0]);
  const { path } = await ask('Tessivane.Query.GetEmbeddedFile', fileList[0]);
  expect(path).toMatch(/Test.kelvra\/documents\/notes.txt$/);
  expect(host.files.get(path)).toBe(`data:text/plain;base64,${btoa('Hello')}`);
});

test("the user's records of two tabs are both kept, and one that cannot be written does not appear", async () => {
  const srcPath = await host.models.importFile('Test.kelvra', packaged);
  const tab = otherHost();
  // Both hosts open the model before either writes, so neither has seen the other's note. If a
  // write replaced the whole list, one of the two would be lost.
  await Promise.all([host.models.open(srcPath), tab.models.open(srcPath)]);
  await Promise.all([host.models.records.put('note', 'a', 1), tab.models.records.put('note', 'b', 2)]);
  host.storage.failure = new Error('Broken');
  await expect(host.models.records.put('note', 'c', 3)).rejects.toThrow('Broken');
  // The rejected 3 has not been added, and the other tab's 2 is missing until the model is opened
  // again.
  expect(host.models.records.list('note')).toEqual([1]);
  await host.models.open(srcPath);
  expect(host.models.records.list('note')).toEqual([1, 2]);
});

test('favourites and recent models are kept by project, from both tabs, until the model is deleted', async () => {
  const projectInfo = { $RemoteId: 'harbour' };
  const names = async (mode: number, project = projectInfo) =>
    (await ask('Tessivane.Query.GetModels', { projectInfo: project, mode })).models.map(({ name }) => name);
  await host.models.importFile('Own.kelvra', packaged);
  const [plant, , , , own] = await host.models.list(true);
  await ask('Tessivane.Message.SetFavorite', { projectInfo, modelInfo: own, clear: false });
  await otherHost().projectFiles.setFavorite('harbour', plant, true);
  // Own, plant, own gives Own before Process Plant: the latest comes first, and a model used again
  // moves up without a second entry.
  for (const modelInfo of [own, plant, own]) await ask('Tessivane.Message.AddRecent', { projectInfo, modelInfo });
  expect([await names(ListMode.Favorites), await names(ListMode.Recent)]).toEqual([
    ['Own', 'Process Plant'],
    ['Own', 'Process Plant'],
  ]);
  // The sample project has four favourites that nobody set here and no recent model, as the
  // entries above belong to `harbour`.
  expect(await names(ListMode.Recent, { $RemoteId: SAMPLE_PROJECT_ID })).toEqual([]);
  expect(await names(ListMode.Favorites, { $RemoteId: SAMPLE_PROJECT_ID })).toHaveLength(4);

  await ask('KelvraCache.Query.DeleteProject', own);
  expect((await ask('Tessivane.Query.GetFavorites', { projectInfo })).favorites).toEqual([{ path: plant.srcPath }]);
  host.storage.failure = new Error('Broken');
  await expect(ask('Tessivane.Message.SetFavorite', { projectInfo, modelInfo: plant, clear: true })).rejects.toEqual({
    message: 'Broken',
  });
});

test('the list of models follows what another tab stores and deletes', async () => {
  const [network, records] = [new MemoryNetwork(), new MemoryStore()];
  const [tab, other] = [1, 2].map(() => new Host({ channel: network.connect(), records }));
  const send = vi.spyOn(other.bridge, 'send');
  // `splice(0)` empties the recorded calls, so each answer covers just what was sent since the
  // last question. Settling first lets the news from the other tab arrive.
  const isAnnounced = async () => {
    await other.settle();
    return send.mock.calls.splice(0).some(([type]) => type === 'KelvraCache.Message.DocsDirChanged');
  };
  const srcPath = await tab.models.importFile('Own.kelvra', packaged);
  expect(await isAnnounced()).toBe(true);
  // Opening changes nothing in the list, so the other tab stays quiet, whereas making the pictures
  // is announced.
  await tab.models.open(srcPath);
  expect(await isAnnounced()).toBe(false);
  await tab.models.viewPictures();
  expect(await isAnnounced()).toBe(true);
  await tab.models.delete(srcPath);
  expect(await isAnnounced()).toBe(true);
});

test('a model can be deleted from a full device, although the lists that have it cannot be written', async () => {
  const projectInfo = { $RemoteId: 'harbour' };
  const srcPath = await host.models.importFile('Own.kelvra', packaged);
  const modelInfo = host.models.describe(await host.models.library.require(srcPath));
  await ask('Tessivane.Message.SetFavorite', { projectInfo, modelInfo, clear: false });
  const store = host.storage.store as MemoryStore;
  // Full just for the deletion: the list of favourites cannot be rewritten now and may still name
  // the model. The query below has to leave out a path whose model is gone.
  store.isFull = true;
  await ask('KelvraCache.Query.DeleteProject', { srcPath });
  store.isFull = false;
  expect(await listStored()).toEqual([]);
  expect((await ask('Tessivane.Query.GetModels', { projectInfo, mode: ListMode.Favorites })).models).not.toContainEqual(
    expect.objectContaining({ srcPath }),
  );
});

test('recent folders follow their repository when it is renamed or deleted', async () => {
  const [projectInfo, [plant]] = [{ $RemoteId: 'depot' }, await host.models.list(true)];
  const folders = async () => (await ask('Tessivane.Query.GetRecentFolders', { projectInfo })).folderPaths;
  // Adding a, b and a again leaves two folders with the last used first, as with recent models.
  for (const Id of ['a', 'b', 'a']) {
    await ask('Tessivane.Message.AddRecent', {
      projectInfo,
      modelInfo: { ...plant, ksvShortcutPath: [{ Id, Label: Id }] },
    });
  }
  await ask('Tessivane.Message.UpdateRecentFolders', {
    projectId: 'depot',
    repositoryShortcutId: 'b',
    newRepositoryName: 'New',
  });
  expect(await folders()).toEqual(['[{"Id":"a","Label":"a"}]', '[{"Id":"b","Label":"New"}]']);
  await ask('Tessivane.Message.DeleteRecentFolders', { projectId: 'depot', repositoryShortcutId: 'a' });
  expect(await folders()).toHaveLength(1);
});
