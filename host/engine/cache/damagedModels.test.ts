/*
 * Spoils what is stored for imported models, mostly by writing straight to the storage
 * collections, and checks how listing, opening and importing cope with it. A second host over the
 * same store stands for the app after a reload: it has nothing in memory, so what it does rests on
 * the stored data. The last tests store records and paths as older versions did, which must still
 * be found and used.
 */
import { beforeEach, expect, test } from 'vitest';
import { Host } from '../../createHost';
import { buildTestModel } from '../model/testModel';
import { crc32 } from '../thumbnails/png';
import { ListMode } from './ProjectFiles';

const packaged = await buildTestModel().write();
let host: Host;

beforeEach(() => {
  host = new Host({});
});

const contents = () => host.storage.collection<Blob>('modelContents');
const names = async () => (await host.models.list(false)).map(({ name }) => name);

// The first two contents can be read but no longer fit the hash in the file's record, so they need
// the whole check. The missing one is refused before that.
test.each<[string, (srcPath: string) => Promise<void>]>([
  ['is cut off', (path) => contents().put(path, new Blob([packaged.slice(0, 20_000)]))],
  ['holds other bytes', (path) => contents().put(path, new Blob([packaged.slice().fill(9, 20_000, 60_000)]))],
  ['is gone', (path) => contents().delete(path)],
])('a stored model whose content %s is marked, says so when it is opened, and can be replaced', async (_, spoil) => {
  const srcPath = await host.models.importFile('Bad.kelvra', packaged);
  await host.models.importFile('Good.kelvra', packaged);
  await spoil(srcPath);
  const afterReload = new Host({ records: host.storage.store });
  // The second attempt meets a file that is already marked, and must end in the same message.
  for (let attempt = 0; attempt < 2; attempt++) {
    await expect(afterReload.models.open(srcPath)).rejects.toThrow(/“Bad” cannot be opened.*damaged/);
    expect((await names()).sort()).toEqual(['Bad (unreadable)', 'Good']);
  }
  // The path comes from the name and the content's hash, so the same bytes land where the spoilt
  // ones are.
  expect(await afterReload.models.importFile('Bad.kelvra', packaged)).toBe(srcPath);
  await afterReload.models.open(srcPath);
  expect((await names()).sort()).toEqual(['Bad', 'Good']);
});

test('a picture that is spoilt hides no model', async () => {
  const srcPath = await host.models.importFile('Bad.kelvra', packaged);
  await host.models.library.change(srcPath, { thumbnail: Uint8Array.of(1, 2) });
  expect(await names()).toEqual(['Bad']);
});

test('the pictures of the views are drawn again if the stored ones are spoilt or missing', async () => {
  const srcPath = await host.models.importFile('Bad.kelvra', packaged);
  await host.models.open(srcPath);
  const drawn = await host.models.viewPictures();
  const pictures = host.storage.collection<unknown>('modelPictures');
  // One list holds bytes that are no PNG, the other is a picture short of the saved views.
  for (const spoilt of [[drawn[0], Uint8Array.of(1, 2)], drawn.slice(1)]) {
    await pictures.put(srcPath, spoilt);
    const afterReload = new Host({ records: host.storage.store });
    await afterReload.models.open(srcPath);
    expect(await afterReload.models.viewPictures()).toEqual(drawn);
    expect(await pictures.get(srcPath)).toEqual(drawn);
  }
});

// Each case breaks another rule of withoutFaults: no name, a date that is not finite, a key that
// is not in SAMPLES.
test.each<[string, (file: object) => unknown]>([
  ['is no record', () => 'nonsense'],
  ['has no date', (file) => ({ ...file, creationDate: undefined })],
  ['names a sample that does not exist', (file) => ({ ...file, generatedFrom: 'castle' })],
])(
  'a model whose record %s hides no other one, opens if its content is sound, and can be deleted',
  async (_, spoil) => {
    const srcPath = await host.models.importFile('Bad.kelvra', packaged);
    await host.models.importFile('Good.kelvra', packaged);
    // The list keeps just the path, so the spoilt record is read when the recent models are looked
    // up.
    await host.projectFiles.addRecent('harbour', host.models.describe(await host.models.library.require(srcPath)));
    const recent = async () => (await host.projectFiles.models('harbour', ListMode.Recent)).map(({ name }) => name);
    await host.storage.collection<object>('modelFiles').update(srcPath, (file) => spoil(file!) as object);
    expect([(await names()).sort(), await recent()]).toEqual([['Bad (unreadable)', 'Good'], ['Bad (unreadable)']]);
    // The substitute record has no contentHash, so the content is checked whole. As it is sound, a
    // complete record is written with isDamaged set to false.
    await host.models.open(srcPath);
    expect([(await names()).sort(), await recent()]).toEqual([['Bad', 'Good'], ['Bad']]);
    await host.models.delete(srcPath);
    expect(await names()).toEqual(['Good']);
  },
);

test('a model without content is no version of another one, and does not keep users from comparing', async () => {
  const srcPath = await host.models.importFile('Bad.kelvra', packaged);
  await host.models.library.change(srcPath, { idSummary: undefined });
  await contents().delete(srcPath);
  expect(await host.models.elementIdsOf(await host.models.library.require(srcPath))).toBeNull();
});

test('the ids of a model are summarized anew if an older version did it with another hash', async () => {
  const srcPath = await host.models.importFile('Old.kelvra', packaged);
  const { idSummary, ...file } = await host.models.library.require(srcPath);
  // The put below replaces the whole record, so no idSummary is left and the ids have to come from
  // the content.
  const older = { ...file, elementIds: { count: 1, hashes: [1] } };
  await host.storage.collection('modelFiles').put(srcPath, older);
  expect(await host.models.elementIdsOf(older)).toEqual(idSummary);
});

test('a model that an older version stored unchecked is checked once, and then opens', async () => {
  const srcPath = await host.models.importFile('Old.kelvra', packaged);
  // Without a stored hash the comparison fails, which leads to the whole check and then to a new
  // hash in the record.
  await host.models.library.change(srcPath, { contentHash: undefined });
  const afterUpdate = new Host({ records: host.storage.store });
  await afterUpdate.models.open(srcPath);
  expect((await host.models.library.require(srcPath)).contentHash).toMatch(/^[0-9a-f]{64}$/);
});

test('a file that an older version stored is found again, and so is what was made for it, even after its deletion', async () => {
  // Built as in formerHashOf: the CRC in hexadecimal, a hyphen and the length in bytes.
  const formerPath = `/documents/${crc32(packaged).toString(16)}-${packaged.length}/Old.kelvra`;
  await host.models.library.save(
    { srcPath: formerPath, name: 'Old', creationDate: 1, fileSize: 1, isReady: true },
    new Blob([packaged]),
  );
  expect(await host.models.importFile('Old.kelvra', packaged)).toBe(formerPath);
  await host.models.open(formerPath);
  // Once the file is deleted, this record still shows that the former path is in use, so the next
  // import goes there and not to the path of the new hash.
  await host.models.records.put('note', 'a', 1);
  await host.models.delete(formerPath);
  await host.models.open(await host.models.importFile('Old.kelvra', packaged));
  expect(host.models.records.list('note')).toEqual([1]);
});
