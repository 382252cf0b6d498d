/*
 * Drives the model picker through a simulated host: tests hold, answer or refuse its requests,
 * send events and tap texts, then check the visible texts, the dialogs and the messages sent. All
 * tests share one host and one root view, so the hooks around each test reset the sign-in state,
 * the views and the records. A held request stays open until the test replies or refuses, which
 * lets a test act in between or answer out of order. `host.settle()` lets pending work finish
 * before results are read.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { rootView } from '../../../test/screen';
import { startLibrary } from '../../../test/startLibrary';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { BackstagePlaceholder } from '../../pyxclientfx/configurableui/manager/BackstagePlaceholder';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { ThumbnailTileMode } from '../core/enums';
import { DeletedSamples } from './DeletedSamples';
import type { ModelInfo } from './messages';
import { ProjectPickerSortBy } from './modelSorting';
import { YarrowUiProjectPicker } from './YarrowUiProjectPicker';

// The first use of a sample builds its model file.
vi.setConfig({ testTimeout: 30_000 });

const host = startLibrary({ width: 1000, height: 900 });
const updateBackstage = vi.fn();
// The real backstage is replaced for the whole run, so tests can count how often the picker asks
// for an update.
vi.spyOn(getManager(), 'Backstage').mockReturnValue(new BackstagePlaceholder(updateBackstage));

const DAY = 86_400_000;
/**
 * Months count from 0, so 2 is March. Noon UTC keeps the local date on the 5th for offsets from
 * -12 to just under +12 hours.
 */
const MARCH_5 = Date.UTC(2021, 2, 5, 12);

/**
 * The path follows from the name, so two calls with the same name describe the same model. `more`
 * is spread last and can override any default, even with undefined.
 */
const model = (name: string, more?: Partial<ModelInfo>): ModelInfo => ({
  name,
  srcPath: `/${name}.kelvra`,
  creationDate: 0,
  ...more,
});
/**
 * Filters anew on each call, oldest first, so index 0 is the first such message since the last
 * cleanup.
 */
const sent = (type: string) => host.sent.filter((message) => message.type === type);
const names = (picker: YarrowUiProjectPicker) => picker.GetItemsBy()?.map(({ name }) => name);
/**
 * Covers only dialogs that still wait for an answer: after a pressed "No" or "Yes", the conversion
 * test finds just the error that followed.
 */
const alerts = () => host.dialogs.shown.map(({ title, message }) => `${title}: ${message}`);
/** Busy views and their modal layers lie beside the picker. */
const isCovered = () =>
  rootView()
    .GetViews()
    .some((view) => !(view instanceof YarrowUiProjectPicker));

/**
 * Doesn't fetch anything yet, so a test can still configure the picker or hold requests before
 * `start`.
 */
function create(mode: ThumbnailTileMode = ThumbnailTileMode.List) {
  const picker = new YarrowUiProjectPicker(null, mode);
  picker.OnProjectOpened = vi.fn();
  picker.FitInView(rootView());
  return picker;
}

async function start(picker = create()) {
  picker.Refresh();
  await host.settle();
  return picker;
}

/**
 * The handler returns the same array for each request, so a test can push a model into it and have
 * the picker fetch again.
 */
function list(models: ModelInfo[], picker = create()) {
  host.bridge.onWork('KelvraCache.Query.GetProjects', () => ({ models }));
  return start(picker);
}

beforeEach(() => host.stores.setState('VantrelWeftline_SignedIn', true));

// Views go first, so that messages sent while they are destroyed are dropped too. `LastSettings`
// is static and would carry one test's sorting into the next. Setting `length` empties the arrays
// in place, since the host keeps using them.
afterEach(() => {
  rootView().RemoveAllViews();
  YarrowUiProjectPicker.LastSettings.clear();
  host.dialogs.shown.length = 0;
  host.sent.length = 0;
  updateBackstage.mockClear();
});

// These come first: the later tests replace the host's handlers.
describe("over the host's model cache", () => {
  it('shows only samples while signed out, and extracts and opens one', async () => {
    await host.models.addFile({ name: 'Mine.kelvra', content: { sample: 'building' }, cacheItemId: 'mine' });
    host.stores.setState('VantrelWeftline_SignedIn', false);
    const picker = await start();
    expect(names(picker)).not.toContain('Mine');
    // Skips the list, which doesn't offer this model: the picker itself must refuse a model
    // without `sample` while signed out.
    picker.OnProjectSelected(model('Mine'));
    expect(alerts()).toEqual(['Error: You may only open sample models in demo mode.']);

    tapText(host, 'Office Building');
    // Read before settling, so the progress must show as soon as the model is tapped.
    expect(visibleTexts(host)).toContain('Extracting...');
    await host.settle();
    expect(host.engine.source?.srcPath).toBe('/samples/Office Building.kelvra');
    expect(picker.OnProjectOpened).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ name: 'Office Building' }),
    );
    expect([isCovered(), updateBackstage.mock.calls.length]).toEqual([false, 1]);
  });

  it('says why a damaged file cannot be opened, and deletes it', async () => {
    await host.models.addFile({ name: 'Broken.kelvra', content: new Uint8Array(8), cacheItemId: 'broken' });
    const picker = create();
    picker.SetDeleteEnabled(true);
    await start(picker);
    tapText(host, 'Broken');
    await host.settle();
    expect([alerts(), isCovered()]).toEqual([['Error: Unable to open file'], false]);

    // The permission to delete given above doesn't extend to samples, which have a switch of their
    // own.
    expect(picker._GetViewByModelId('/samples/Office Building.kelvra')?.ShowDeleteUI(true)).toBe(false);
    picker.GetItemView(0)?.ShowDeleteUI(true);
    tapText(host, 'Delete');
    await host.settle();
    expect(names(picker)).not.toContain('Broken');
    expect(sent('Yarrow.Message.DeleteProjectSucceeded')[0].data.name).toBe('Broken');
  });
});

describe('listing', () => {
  it('shows date, size and expiry, and copes with missing values', async () => {
    // Far enough ahead to count as unexpired whenever the test runs, while `MARCH_5` is always
    // past.
    const year2999 = Date.UTC(2999, 0, 2, 12);
    const picker = await list([
      model('A', { creationDate: MARCH_5, fileSize: 1536, expirationDate: year2999 }),
      model('B', { creationDate: undefined, expirationDate: MARCH_5 }),
    ]);
    // The expected dates come from the picker's own formatter, so the test holds in any locale.
    const [march, future] = [MARCH_5, year2999].map((time) => picker._LocalizedDateString(new Date(time)));
    // 1536 / 1024 gives the 1.5 KB.
    expect(visibleTexts(host, picker.GetItemView(0)!)).toEqual(['A', march, '1.5 KB', `Expires ${future}`]);
    // Sorted because only the set of texts matters here. The missing creation date must leave no
    // text, not an invalid date.
    expect(visibleTexts(host, picker.GetItemView(1)!).sort()).toEqual(['? MB', 'B', `Expired ${march}`]);

    picker.SetSortBy(ProjectPickerSortBy.Size);
    picker.SetMode(ThumbnailTileMode.Tile);
    host.run();
    // A is now second, since B has no size. A tile has one line for date or size, and sorting by
    // size selects the size.
    expect(visibleTexts(host, picker.GetItemView(1)!)).toEqual(['A', '1.5 KB', `Expires ${future}`]);
  });

  it('sorts expiring models first, soonest first, and the others by creation', async () => {
    const picker = await list([
      model('new', { creationDate: 2 * DAY }),
      model('late', { expirationDate: 9 * DAY }),
      model('old', { creationDate: DAY }),
      model('soon', { expirationDate: 8 * DAY }),
    ]);
    // Both expiring models precede the rest: 8 days before 9. The others compare by creation, 1
    // day before 2, so "old" precedes "new".
    picker.SetSortByField('expirationDate');
    expect([names(picker), picker.GetSortBy()]).toEqual([
      ['soon', 'late', 'old', 'new'],
      ProjectPickerSortBy.ExpirationDate,
    ]);
  });

  it('says that the models could not be listed, and removes the loading view also when it is destroyed', async () => {
    host.bridge.hold('KelvraCache.Query.GetProjects');
    const picker = create();
    picker.SetEmptyTitle('No models');
    // Nothing is loading yet; this early call must not keep the later loading view from showing.
    picker.DismissLoadingView();
    await start(picker);
    await host.settle(500);
    // The empty title must wait for the outcome: an unanswered request doesn't mean that there are
    // no models.
    expect(visibleTexts(host)).toEqual(['Loading...']);
    host.bridge.refuse(sent('KelvraCache.Query.GetProjects')[0]);
    await host.settle();
    expect([visibleTexts(host), isCovered()]).toEqual([['No models'], false]);
    expect(alerts()).toEqual(['Error: The models could not be listed.']);

    // Starts another held request. Its loading view lies beside the picker in the root view, so
    // the picker must remove it when destroyed.
    picker.ShowItems();
    rootView().RemoveView(picker);
    expect(isCovered()).toBe(false);
  });

  it('keeps the newest list when an older request is answered or refused later', async () => {
    host.bridge.hold('KelvraCache.Query.GetProjects');
    const picker = await start();
    picker.ShowItems();
    picker.ShowItems();
    await host.settle();
    // `start` sent the first request and the two `ShowItems` calls the others.
    const [refused, answered, newest] = sent('KelvraCache.Query.GetProjects');
    host.bridge.reply(newest, { models: [model('A')] });
    // Arriving after the newest reply, this must not bring "Deleted" back, and the refusal below
    // must not raise an alert.
    host.bridge.reply(answered, { models: [model('A'), model('Deleted')] });
    host.bridge.refuse(refused);
    await host.settle();
    expect([names(picker), alerts(), isCovered()]).toEqual([['A'], [], false]);
  });

  it('opens no model that is being deleted, and says if it could not be deleted', async () => {
    host.bridge.hold('KelvraCache.Query.DeleteProject');
    const picker = await list([model('A')]);
    const onSelected = vi.spyOn(picker, 'OnProjectSelected');
    picker._OnDeletePressed(model('A'));
    await host.settle();
    // The deletion is still unanswered, so the tile is there to be tapped but must not select its
    // model.
    tapText(host, 'A');
    expect(onSelected).not.toHaveBeenCalled();
    host.bridge.refuse(sent('KelvraCache.Query.DeleteProject')[0]);
    await host.settle();
    expect([names(picker), alerts()]).toEqual([['A'], ['Error: The model could not be deleted.']]);
  });

  it('does not fetch for a picker that is destroyed before it knows the sign-in state', async () => {
    const picker = create();
    picker.Refresh();
    // Comes before anything has settled, so the picker is gone by the time the sign-in state
    // arrives.
    rootView().RemoveView(picker);
    await host.settle();
    expect(sent('KelvraCache.Query.GetProjects')).toEqual([]);
  });

  it('merges a deleted sample with those that are stored or deleted in another picker', async () => {
    PyxClientFx.LocalState.SaveValue('YarrowUiProjectPicker', 'DeletedSamples', '{"Stored":true}');
    // A new object replaces the static one, so the value saved above is read instead of what
    // earlier tests left in memory.
    YarrowUiProjectPicker.s_deletedSamples = new DeletedSamples();
    const samples = ['Stored', 'First', 'Second', 'Kept'].map((name) => model(name, { sample: true }));
    const pickers = [create(), create()];
    host.bridge.onWork('KelvraCache.Query.GetProjects', () => ({ models: samples }));
    for (const [index, picker] of pickers.entries()) {
      picker.SetSampleDeleteEnabled(true);
      // The first picker deletes "First" and the second "Second", both before either has settled.
      // "Stored" at index 0 is already deleted.
      picker._OnDeletePressed(samples[index + 1]);
    }
    await host.settle();
    expect(names(pickers[0])).toEqual(['Kept']);
    // The last save must hold all three names; if each picker saved only its own, one deletion
    // would overwrite another.
    const saved = JSON.parse(sent('PyxClientFx.Message.LocalState.SaveValue').at(-1)?.data.value);
    expect(saved).toEqual({ Stored: true, First: true, Second: true });
  });

  it('completes an abbreviated model once, wherever it is shown by then', async () => {
    host.bridge.hold('KelvraCache.Query.GetModelInfo');
    const picker = await list([model('A', { abbreviated: true }), model('B')]);
    // Moves A from first to second place while its details are pending, so the reply must find the
    // model by path, not by position.
    picker.SetSortDescending(true);
    picker.Refresh();
    // Still marked abbreviated, so the flag alone would cause another request; the picker must
    // remember that it has asked.
    const modelInfo = model('A', { abbreviated: true, fileSizeString: 'huge' });
    host.bridge.reply(sent('KelvraCache.Query.GetModelInfo')[0], { modelInfo });
    await host.settle();
    expect(visibleTexts(host)).toEqual(['B', '? MB', 'A', 'huge']);
    expect(sent('KelvraCache.Query.GetModelInfo')).toHaveLength(1);
  });

  it('takes thumbnails of listed models at once, and of others when the directory brings them', async () => {
    const models = [model('A')];
    const picker = await list(models);
    for (const name of ['A', 'B']) {
      // The image must exist on the host for the thumbnail to load and become visible.
      host.files.set(`/${name}.png`, { url: name, width: 8, height: 8 });
      const projectThumbnailInfo = { srcPath: `/${name}.kelvra`, thumbnailPath: `/${name}.png` };
      host.send('KelvraCache.Message.ProjectThumbnailExportSucceded', { projectThumbnailInfo });
    }
    await host.settle();
    expect(picker.GetItemView(0)?.m_images.m_thumbnail.IsVisible()).toBe(true);
    models.push(model('B'));
    host.send('KelvraCache.Message.DocsDirChanged', {});
    await host.settle();
    // `model('B')` carries no thumbnail, so this path can only come from the event sent before B
    // was listed.
    expect(picker.GetItem(1)?.thumbnailPath).toBe('/B.png');
  });

  it('keeps change-set errors for later tiles until a count replaces them', async () => {
    const picker = create();
    picker.SetChangeSetsEnabled(true);
    picker.OnChangeSetsTrigger = vi.fn();
    const signOn = vi.fn();
    // No tile shows this model yet, hence null, but the error and the sign-on callback must be
    // kept by path until one does.
    expect(picker.SetChangeSetsError('/A.kelvra', { Message: 'Signed out', MessageTitle: 'Error' }, true)).toBeNull();
    picker.SetChangeSetsOnSignOn('/A.kelvra', signOn);
    await list([model('A')], picker);
    tapText(host, 'Sign In');
    expect(signOn).toHaveBeenCalledOnce();
    picker.SetChangeSetsCount('/A.kelvra', 7);
    tapText(host, '7');
    expect(picker.OnChangeSetsTrigger).toHaveBeenCalledWith(picker.GetItem(0));
  });
});

describe('opening', () => {
  const OPEN = 'KelvraCache.Query.OpenProject';
  const EXTRACT = 'KelvraCache.Query.ExtractProjectInBackground';
  const CONVERT = 'PyxDbSync.Message.SynchronizePyxDb';
  const cached = () => model('A', { cachePath: '/cache/A' });
  // With all three held, each test decides how and when a request ends.
  beforeEach(() => host.bridge.hold(OPEN, EXTRACT, CONVERT));

  it('opens once for a double tap, and removes the loading view even if the hook throws', async () => {
    const picker = create();
    picker.SetOpeningInReadWrite(true);
    // The error must not escape into the flow that removes the loading view and takes over the
    // export directory.
    picker.OnProjectOpened = () => {
      throw new Error('The page failed');
    };
    await list([cached()], picker);
    tapText(host, 'A');
    tapText(host, 'A');
    expect(sent(OPEN).map(({ data }) => data)).toEqual([
      { fileName: '/cache/A', srcPath: '/A.kelvra', readWrite: true },
    ]);
    host.bridge.reply(sent(OPEN)[0], { fileInfo: { projectInfoDir: '/export' } });
    await host.settle();
    expect([isCovered(), picker.GetItem(0)?.projectInfoDir]).toEqual([false, '/export']);
  });

  it('lets nobody leave the page until the host has answered, also before the loading view shows', async () => {
    await list([cached()]);
    tapText(host, 'A');
    const pressBack = () => host.lifecycle('back');
    // Nothing has settled since the tap: the page must be covered and the back press taken at
    // once.
    expect([isCovered(), pressBack()]).toEqual([true, 1]);
    host.bridge.reply(sent(OPEN)[0], {});
    await host.settle();
    expect(pressBack()).toBe(0);
  });

  // Without a status the text falls back to 0x0, and a caption replaces the title "Error". A host
  // message wins over the status. An expiry has its own alert, shown after the host's message if
  // there is one; the model in the reply, here B, then takes the place of the selected one.
  it.each([
    [undefined, /^Error: File not opened: unknown error \(0x0\)$/],
    [{ status: 0xbeef, caption: 'Engine' }, /^Engine: .*\(0xBEEF\)$/],
    [{ status: 0x0a00000a }, /^Error: This model was published in an old format/],
    [{ message: 'Locked', status: 1 }, /^Error: Locked$/],
    [{ expired: true }, /^Expired File: The model "A" expired on /],
    [
      { expired: true, message: 'Old', modelInfo: model('B', { expirationDate: MARCH_5 }) },
      /^Error: Old\|Expired File: The model "B" expired on .*21/,
    ],
  ])('reports the refusal %j', async (responseInfo, alert) => {
    create().OnProjectSelected(cached());
    host.bridge.refuse(sent(OPEN)[0], { responseInfo });
    await host.settle();
    expect(alerts().join('|')).toMatch(alert);
    expect(isCovered()).toBe(false);
    // Only an expiry updates the backstage; other refusals leave it alone.
    expect(updateBackstage).toHaveBeenCalledTimes(alerts().join().includes('Expired') ? 1 : 0);
  });

  it.each(['failure', 'refusal', 'unbinding', 'destruction'])(
    'shows no progress after the %s of an extraction',
    async (end) => {
      const picker = create();
      // The capital ending must still count as a model file, so it is extracted and not offered
      // for conversion.
      const srcPath = '/A.KELVRA';
      picker.OnProjectSelected(model('A', { srcPath }));
      // The end of another file's extraction must not end this one, so the view stays covered.
      host.send('KelvraCache.Message.FileExtracted', { cacheFileInfo: { srcPath: '/other', cachePath: '/c' } });
      await host.settle();
      expect(isCovered()).toBe(true);

      if (end === 'failure') host.send('KelvraCache.Message.ExtractFailed', { cacheFileInfo: { srcPath } });
      else if (end === 'refusal') host.bridge.refuse(sent(EXTRACT)[0]);
      else if (end === 'unbinding') picker.UnbindOnProjectExtracted();
      else rootView().RemoveView(picker);
      await host.settle();
      // Late progress must not bring the loading view back once the extraction has ended for the
      // picker.
      host.send('KelvraCache.Message.ExtractProgress', { srcPath, progress: 50 });
      await host.settle();
      expect([isCovered(), sent(OPEN)]).toEqual([false, []]);
    },
  );

  // Version 1.5 is the one that the earlier edition reads, so it brings an install button. In a
  // replacement string "$&" would stand for the matched text; here it must appear unchanged.
  it.each([
    ['1.5', ['Cancel', 'Install']],
    ['$&', ['OK']],
  ])('names the unsupported version %s', async (srcFileVersion, buttons) => {
    host.openUrl = vi.fn();
    create().OnProjectSelected(model('A'));
    // The version is named only if there is an error status and the file's version differs from
    // the supported one; otherwise a general message appears.
    const cacheFileInfo = {
      srcPath: '/A.kelvra',
      extractionErrorStatus: 1,
      srcFileVersion,
      AppSupportedVersion: '2.0',
    };
    host.send('KelvraCache.Message.ExtractFailed', { cacheFileInfo });
    await host.settle();
    expect(alerts()[0]).toContain(`format version ${srcFileVersion}, which this release of Tessivane can't open.`);
    expect(host.dialogs.topmost?.buttons.map(({ text }) => text)).toEqual(buttons);
    host.dialogs.topmost?.press(buttons.at(-1)!);
    // Two buttons mean that "Install" was pressed and one address opened; a lone "OK" opens none.
    expect(host.openUrl).toHaveBeenCalledTimes(buttons.length - 1);
  });

  it('converts another format only after a yes, and then opens the result or reports the failure', async () => {
    const picker = create();
    // Selecting a file with another ending asks first, and the answer goes to that topmost
    // question.
    const answer = (text: string) => {
      picker.OnProjectSelected(model('Site', { srcPath: '/Site.ifc' }));
      host.dialogs.topmost?.press(text);
    };
    answer('No');
    expect(sent(CONVERT)).toEqual([]);
    answer('Yes');
    tapText(host, 'Abort');
    // Refused after the abort, so the user must get exactly one alert and no lasting cover.
    host.bridge.refuse(sent(CONVERT)[0]);
    await host.settle();
    expect([alerts(), isCovered()]).toEqual([['Error: Unable to convert formats'], false]);
    answer('Yes');
    // Index 1, because the refused first conversion is still on record.
    host.bridge.reply(sent(CONVERT)[1], cached());
    await host.settle();
    // What opens is the model from the conversion's reply, not the selected "/Site.ifc".
    expect(sent(OPEN)[0].data.fileName).toBe('/cache/A');
  });
});
