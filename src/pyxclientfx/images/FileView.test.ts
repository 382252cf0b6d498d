/*
 * These tests drive image views, icon views, path objects, load options and the image object cache
 * against one shared app whose files and log are held in memory. A typical test sets a path on a
 * view, calls `app.run()` so that the pending load finishes, then compares the reported results,
 * the native view's picture and the logged errors. What is checked before `app.run()` must have
 * happened synchronously. The caches and the icon prefix outlive a test, so the tests that set
 * them also remove or reset them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { PortableUiIconView } from '../../../host/views/media/PortableUiIconView';
import type { PortableUiImageView } from '../../../host/views/media/PortableUiImageView';
import { takeMissing } from '../../../test/missing';
import { rootView } from '../../../test/screen';
import { startWidgets } from '../../../test/startWidgets';
import type { FileInfo, FileView } from './FileView';
import { IconView } from './IconView';
import { ImageLoadOptions } from './ImageLoadOptions';
import { _ImageObjectCache } from './ImageObjectCache';
import { ImageView } from './ImageView';
import { AbsolutePath } from './paths/AbsolutePath';
import { AssetPath } from './paths/AssetPath';
import { GetIconResourcePath } from './paths/GetIconResourcePath';
import type { Path } from './paths/Path';
import { PlatformAssetPath } from './paths/PlatformAssetPath';
import { PlatformResourcePath } from './paths/PlatformResourcePath';
import { ResourcePath } from './paths/ResourcePath';
import { URL } from './paths/URL';

const app = startWidgets();

// Restores the pump picture with time stamp 5, because the caching test replaces it with a newer
// one. The log array is emptied in place, so whoever holds a reference to it keeps writing to the
// same array.
beforeEach(() => {
  app.log.length = 0;
  app.files.set('/photos/pump.png', { url: 'data:pump', width: 640, height: 480, lastModified: 5 });
});

/**
 * Only entries of level `error` count, so a test that expects an empty list may still have caused
 * warnings.
 */
function errors(): string[] {
  return app.log.filter((line) => line.level === 'error').map((line) => line.message);
}

function nativeImage(view: ImageView): PortableUiImageView {
  return view.GetPlatformTarget() as PortableUiImageView;
}

function nativeIcon(view: IconView): PortableUiIconView {
  return view.GetPlatformTarget() as PortableUiIconView;
}

/** Collects a view's load results: the file info for a success, the id for a failure. */
function recordLoads(view: FileView): (FileInfo | number)[] {
  const reports: (FileInfo | number)[] = [];
  // The copy freezes the info as it was reported. `_CacheSystemImageObject` sets
  // `isLoadedFromCache` to true on the object it is given, which could otherwise change a result
  // already collected here.
  view.OnPathSetSuccess = (info) => reports.push({ ...info });
  // `push` returns the new length, which is at least 1, so the handler returns true and the
  // failure stays out of the log.
  view.OnPathSetFailure = ({ id }) => reports.push(id) > 0;
  return reports;
}

/**
 * Passing true ignores the view's dimensions, so the key says ORIGINAL for both and views of
 * different sizes share one entry for the same file.
 */
function cached(cacheId: string, cacheIndex: number): ImageLoadOptions {
  const options = new ImageLoadOptions(true);
  options.SetCacheSystemImageObject(true, cacheId, cacheIndex);
  return options;
}

// Resource locations are lower-cased and each slash becomes two underscores, while a backslash
// stays as it is. The platform variants add a prefix to resources but not to assets. Asset,
// absolute and URL locations keep their case.
test.each([
  [new ResourcePath('Zones/Left/Zone_Icon.png'), 'resource', 'zones__left__zone_icon.png'],
  [new ResourcePath('zones\\Pin.png'), 'resource', 'zones\\pin.png'],
  [new PlatformResourcePath('SpinnerStrip_Light_96.png'), 'resource', 'pyxclientfx__spinnerstrip_light_96.png'],
  [GetIconResourcePath('Lock.png'), 'resource', 'lock.png'],
  [GetIconResourcePath('Lock.png', true), 'resource', 'pyxclientfx__lock.png'],
  [new AssetPath('Help/Start.png'), 'relative', 'Help/Start.png'],
  [new PlatformAssetPath('Help/Start.png'), 'relative', 'Help/Start.png'],
  [new AbsolutePath('/Photos/A.png'), 'absolute', '/Photos/A.png'],
  [new URL('https://plant.example/A.png'), 'URL', 'https://plant.example/A.png'],
])('a path stores its location in the form that the host expects: %o', (path: Path, typeName, location) => {
  expect([path.m_pathTypeName, path.GetPath()]).toEqual([typeName, location]);
});

test('a load is reported after the call that sets the path, and the last of two paths wins', () => {
  app.files.set('/photos/valve.png', { url: 'data:valve', width: 10, height: 20 });
  const view = new ImageView();
  const reports = recordLoads(view);
  view.SetPath(new AbsolutePath('/photos/pump.png'));
  view.SetPath(new AbsolutePath('/photos/valve.png'));
  // Still empty, since the host reports only while the app runs. Afterwards there is a single
  // report, for the valve, because the second `SetPath` cancels the pump's load before it starts
  // its own.
  expect(reports).toEqual([]);
  app.run();
  expect(reports).toEqual([{ width: 10, height: 20, isLoadedFromCache: false }]);
  expect(nativeImage(view).picture?.url).toBe('data:valve');
});

test('a view without a path shows nothing and logs nothing', () => {
  const image = new ImageView();
  const icon = new IconView();
  image.SetPath(new AbsolutePath('/photos/pump.png'));
  icon.SetPath(new PlatformResourcePath('ok.png'));
  app.run();
  for (const view of [image, icon]) {
    view.SetPath();
    app.run();
    expect(view.GetPathObject()).toBeNull();
    // The cast only satisfies the helper's type for the icon; both native views have a `picture`.
    expect(nativeImage(view as ImageView).picture).toBeNull();
  }
  expect(errors()).toEqual([]);
});

test('a cached picture is shown synchronously and is not loaded again', () => {
  ImageView.CreateImageObjectCache('photos', 3);
  const path = new AbsolutePath('/photos/pump.png');
  const first = new ImageView();
  const firstReports = recordLoads(first);
  first.SetPath(path, cached('photos', 0));
  app.run();
  // The cache is still empty at this point, so the first view loads from the host, and its picture
  // is stored for the second view.
  expect(firstReports).toMatchObject([{ isLoadedFromCache: false, lastModified: 5 }]);

  const second = new ImageView();
  const reports = recordLoads(second);
  second.SetPath(path, cached('photos', 0));
  // There is no `app.run()` between `SetPath` and this check: a cache hit calls `OnPathSetSuccess`
  // before `SetPath` returns.
  expect(reports).toMatchObject([{ width: 640, isLoadedFromCache: true }]);
  expect(nativeImage(second).picture?.url).toBe('data:pump');

  // The stamp moves from 5 to 6, so the cached record counts as outdated. The next `SetPath`
  // therefore reports nothing at once, and the count stays at 1 until the app runs and the new
  // file is loaded.
  app.files.set('/photos/pump.png', { url: 'data:new pump', width: 640, height: 480, lastModified: 6 });
  second.SetPath(path, cached('photos', 0));
  expect(reports).toHaveLength(1);
  app.run();
  expect(reports[1]).toMatchObject({ isLoadedFromCache: false, lastModified: 6 });
  expect(nativeImage(second).picture?.url).toBe('data:new pump');
  // The pool of caches is static. Creating a cache under an id that exists keeps the old content,
  // so a leftover here would reach any later test using the same id.
  ImageView.DeleteImageObjectCache('photos');
});

test('a picture is still loaded if its cache is missing, and the problem is logged', () => {
  const view = new ImageView();
  const reports = recordLoads(view);
  view.SetPath(new AbsolutePath('/photos/pump.png'), cached('nowhere', 0));
  app.run();
  expect(reports).toHaveLength(1);
  // The message comes twice because the descriptor is requested twice: when looking for a cached
  // picture before the load, and when trying to store the picture after it.
  expect(errors()).toEqual(Array(2).fill("Cache with id 'nowhere' does not exist"));
});

test('an icon is shown even if a cache holds its file', () => {
  ImageView.CreateImageObjectCache('icons');
  const path = new PlatformResourcePath('ok.png');
  new ImageView().SetPath(path, cached('icons', 0));
  app.run();
  const icon = new IconView();
  // The same path and options would be a hit in an image view. `IconView` overrides
  // `_ShowCachedImage` to return false, so the icon goes through the normal load.
  icon.SetPath(path, cached('icons', 0));
  app.run();
  expect(nativeIcon(icon).picture).not.toBeNull();
  ImageView.DeleteImageObjectCache('icons');
});

// The views are created by functions so that each is made when its test runs, not when the table
// is built. The last two rows differ because an icon logs only failures 1 and 2, and a path that
// was not set is failure 3.
test.each([
  ['missing image', () => new ImageView(), new AbsolutePath('/no.png'), ['Image: "/no.png" - not found!']],
  ['missing icon', () => new IconView(), new AbsolutePath('/no.png'), ['Icon: "/no.png" - not found!']],
  ['image of a wrong kind', () => new ImageView(), new AbsolutePath('a'), ['Specified path "a" is not absolute.']],
  ['icon of a wrong kind', () => new IconView(), new AbsolutePath('a'), ['Specified path "a" is not absolute.']],
  ['image without a name', () => new ImageView(), new AssetPath(''), ['Image: "" - not set!']],
  ['icon without a name', () => new IconView(), new AssetPath(''), []],
])('%s: logged, unless the owner handles the failure', (_name, create, path, messages) => {
  const view = create();
  view.SetPath(path);
  app.run();
  expect(errors()).toEqual(messages);
  app.log.length = 0;
  // From here the owner's handler returns true, so the same failing path must leave the log empty.
  recordLoads(view);
  view.SetPath(path);
  app.run();
  expect(errors()).toEqual([]);
});

test("an image is loaded at the requested size, or else at its view's size, or else at its own", () => {
  const view = new ImageView();
  const reports = recordLoads(view);
  const path = new AbsolutePath('/photos/pump.png');
  view.SetPath(path);
  app.run();
  view.SetDimensions(64, 48);
  view.SetPath(path);
  app.run();
  view.SetPath(path, new ImageLoadOptions(false, 32, 24));
  app.run();
  // The view has no size at first, so the file's own 640 applies; then the view's 64 by 48 does;
  // finally the preferred 32 by 24 takes precedence over the view's size.
  expect(reports.map((info) => (info as FileInfo).width)).toEqual([640, 64, 32]);
});

test('load options contain only what was set', () => {
  expect(JSON.stringify(new ImageLoadOptions())).toBe('{"simpleLoad":false}');
  // A preferred width without a height is dropped, so 100 does not appear. `simpleLoad` is present
  // in each case because the constructor sets it to false.
  expect({ ...new ImageLoadOptions(true, 100) }).toEqual({ ignoreViewDimensions: true, simpleLoad: false });
  expect({ ...new ImageLoadOptions(false, 10, 20) }).toEqual({ width: 10, height: 20, simpleLoad: false });
});

test('a released image view is empty until a path is set again', () => {
  const view = rootView().AddView(new ImageView())!;
  view.SetPath(new AbsolutePath('/photos/pump.png'));
  app.run();
  view.SetPath(new AbsolutePath('/photos/pump.png'));
  // The second load is still pending here. If releasing did not stop it, `app.run()` would put the
  // picture back into the emptied view.
  view._ReleaseResources();
  app.run();
  expect(nativeImage(view).picture).toBeNull();
  view.SetPath(new AbsolutePath('/photos/pump.png'));
  app.run();
  expect(nativeImage(view).picture?.url).toBe('data:pump');
});

test('a tint reaches the host as ARGB and is kept when the icon changes', () => {
  const view = new IconView();
  expect(nativeIcon(view).tint).toBeNull();
  // Packed colours have alpha in the lowest byte, the host wants it in the highest: opaque black
  // changes from 0x000000ff to 0xff000000. With three components alpha becomes 255, so red is
  // 0xff0000ff here and 0xffff0000 at the host.
  view.SetIconColor(0x000000ff);
  expect(nativeIcon(view).tint).toBe(0xff000000);
  view.SetIconColor(255, 0, 0);
  expect([view.GetColor(), nativeIcon(view).tint]).toEqual([0xff0000ff, 0xffff0000]);
  view.SetPath(new PlatformResourcePath('ok.png'));
  app.run();
  expect(nativeIcon(view).tint).toBe(0xffff0000);
  view.SetIconColor();
  expect(nativeIcon(view).tint).toBe(0);
});

test('an icon set by a string gets the prefix only if it is a bare name, and keeps its size and colour', () => {
  IconView.SetIconPathPrefix('icons/');
  // `ok.png` names no folder and so gets the prefix. The width of 24 is also used as the height,
  // which was left out.
  const view = new IconView('ok.png', 0x112233ff, 24);
  expect([view.GetPath(), view.GetColor(), view.GetWidth(), view.GetHeight()]).toEqual([
    'icons/ok.png',
    0x112233ff,
    24,
    24,
  ]);
  view.SetIcon('file:///photos/ok.png');
  expect([view.GetPath(), view.GetColor(), view.GetWidth()]).toEqual(['/photos/ok.png', 0x112233ff, 24]);
  IconView.SetIconPathPrefix('');
  app.run();
  // An icon set by a string has no `Path` object, so the message takes its location from the
  // stored string.
  expect(errors()).toEqual([...takeMissing(), 'Icon: "/photos/ok.png" - not found!']);
});

test('bitmaps requested by a string are loaded once while they are cached', () => {
  const load = vi.spyOn(app.pictures, 'find');
  const bitmap = ImageView.CreateBitmapCached('/photos/pump.png');
  expect(bitmap).toMatchObject({ url: 'data:pump' });
  expect(ImageView.CreateBitmapCached('/photos/pump.png')).toBe(bitmap);
  expect(load).toHaveBeenCalledTimes(1);
  ImageView.DeleteCachedBitmapObject('/photos/pump.png');
  ImageView.CreateBitmapCached('/photos/pump.png');
  expect(load).toHaveBeenCalledTimes(2);
  load.mockRestore();
});

/** Stores pictures at these indexes in order, and returns the indexes that remain and those that were released. */
function storeAt(size: number, places: number[]): { left: number[]; released: number[] } {
  const cache = new _ImageObjectCache(size);
  const release = vi.spyOn(cache, '_ReleaseNativeOjbect');
  const records = places.map((place, i) => ({ imageObject: { i }, fileInfo: { width: i }, place }));
  records.forEach((record, i) => {
    const options = { cacheId: 'list', cacheIndex: record.place };
    // Each picture has its own path, hence its own key, so pictures stored at the same index do
    // not replace one another.
    cache.StoreObject(cache.CreateDescriptor(new AbsolutePath(`/${i}`), options, 0, 0), record);
  });
  // Released pictures are given by their position in the order of storing, whereas `left` holds
  // cache indexes, in the registry's order.
  const released = release.mock.calls.map(([record]) => (records as unknown[]).indexOf(record));
  return { left: cache.CacheRegistry.map((descriptor) => descriptor.index), released };
}

// In the first row, storing at 4 exceeds the size of 3; index 1 is 3 away, farther than 2 and 3,
// so the picture stored first goes. In the third row, 1 and 3 are equally far from 2, and the
// lower one goes. The last row stays below its size of 9 and shows that the registry is sorted by
// index.
test.each([
  ['far from the end', 3, [1, 2, 3, 4], [2, 3, 4], [0]],
  ['far from the start', 3, [2, 3, 4, 0], [0, 2, 3], [2]],
  ['in the middle, the lowest index', 2, [1, 3, 2], [2, 3], [0]],
  ['all at one index, the oldest', 2, [0, 0, 0], [0, 0], [0]],
  ['out of order', 9, [5, 1, 3, 3, 9, 0], [0, 1, 3, 3, 5, 9], []],
])('a full cache evicts the picture farthest from the index stored last: %s', (_name, size, places, left, released) => {
  expect(storeAt(size, places)).toEqual({ left, released });
});

test('a cache keys a picture by its file and the size at which it is loaded', () => {
  const cache = new _ImageObjectCache(0);
  const path = new AbsolutePath('/a');
  const idOf = (options: object) => cache.CreateDescriptor(path, { cacheIndex: '2', ...options }, 96, 37.5)?.id;
  // A requested size of 0 gives the default of 50 places.
  expect(cache.Size).toBe(50);
  // A width alone is ignored, so both numbers come from the view, 96 by 37.5. The index may be
  // numeric text such as '2', but text that is no number yields no id.
  expect(idOf({ width: 10 })).toBe('T=absolute_P=/a_W=96_H=37.5');
  expect(idOf({ width: 10, height: 20 })).toBe('T=absolute_P=/a_W=10_H=20');
  expect(idOf({ ignoreViewDimensions: true })).toBe('T=absolute_P=/a_W=ORIGINAL_H=ORIGINAL');
  expect(idOf({ cacheIndex: 'first' })).toBeUndefined();
});

test('storing under the same key releases the previous picture and keeps the order', () => {
  const cache = new _ImageObjectCache(5);
  const descriptor = cache.CreateDescriptor(new AbsolutePath('/a'), { cacheIndex: 1 }, 0, 0);
  const former = { imageObject: {}, fileInfo: {} };
  const latter = { imageObject: {}, fileInfo: {} };
  cache.StoreObject(descriptor, former);
  cache.StoreObject(descriptor, latter);
  // The replaced record itself is changed: its `imageObject` becomes null, so code still holding
  // that record no longer reaches the picture.
  expect(former.imageObject).toBeNull();
  expect(cache.GetObject(descriptor)).toBe(latter);
  expect(cache.CacheRegistry).toHaveLength(1);
});
