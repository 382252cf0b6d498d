/*
 * Runs the app with a test model and checks what changed settings do to it: the length unit, the
 * element limit, smart transparency and the download cache. One host serves all the tests, so the
 * stored settings are emptied and the model is shown anew before each. Most settings are changed
 * through ask, as a request to the engine, and host.settle lets the work that follows a change
 * finish before the result is read.
 */
import { beforeEach, expect, test } from 'vitest';
import { askerOf } from '../../test/features/askEngine';
import { showModel } from '../../test/features/showModel';
import { runApp } from '../../test/startApp';
import { setFrontClip } from './display/frontClip';
import { NO_PREFERENCES } from './scene/ViewPreferences';
import type { ModelView } from './view/ModelView';

const host = await runApp();
const ask = askerOf(host);
const MEGABYTE = 2 ** 20;
/**
 * Code 2100 is the centimetre in the table of length units. The view preferences are read from
 * MasterUnits and ignore SubUnits.
 */
const CENTIMETRES = {
  'AppSettings.Message.OverrideUnitSystem': true,
  'AppSettings.Message.MasterUnits': 2100,
  'AppSettings.Message.SubUnits': 2125,
};
let view: ModelView;

beforeEach(async () => {
  host.stores.localState = {};
  // Also undoes the failing storage that one of the tests puts in its place.
  host.stores.persist = () => {};
  view = await showModel(host);
});

test('a new unit applies to the open model, and to the distance of its front clip', async () => {
  setFrontClip(host, view, 1.5);
  await ask('AppSettings.Message.OverrideUnitSystem', CENTIMETRES);
  // The view keeps 1.5 metres, and only the text for the scripts is converted: 1.5 / 0.01 = 150.
  expect(host.stores.abstractState['ClipFront.Distance']).toBe('150');
  expect(view.state.frontClip).toBe(1.5);
  expect(view.scene.lengthUnit.symbol).toBe('cm');
});

test('a setting that cannot be stored is refused and has no effect', async () => {
  host.stores.persist = () => {
    throw new Error('The storage is full');
  };
  // The write fails before the preferences are applied, so the scene still has no unit of its own.
  await expect(ask('AppSettings.Message.OverrideUnitSystem', CENTIMETRES)).rejects.toThrow('full');
  expect(view.scene.preferences.lengthUnit).toBeNull();
});

test('under an element limit, hiding one element makes room for another, and a selected one is always drawn', () => {
  // Elements without a box have no geometry to draw, so they would blur the count.
  const all = view.visibleElements().filter((element) => view.scene.model.boxOf([element]));
  const drawn = () => all.filter((element) => view.isDrawn(element));
  view.scene.setPreferences({ ...NO_PREFERENCES, elementLimit: 1 });
  const [largest, ...others] = drawn();
  expect(others).toEqual([]);
  // Hides the one element that the limit let through, which frees its place.
  view.scene.paints.set('colorCoding', { looks: new Map([[largest, { isHidden: true }]]) });
  expect(drawn()).toHaveLength(1);
  expect(drawn()).not.toContain(largest);
  // Left out by the limit and not hidden, so selecting it is the only thing that can bring it
  // back.
  const leftOut = all.find((element) => element !== largest && !view.isDrawn(element))!;
  view.scene.selection.change('replace', [leftOut]);
  expect(drawn()).toContain(leftOut);
});

test('in the structural edition, smart transparency fades what is not selected, while something is', async () => {
  const [selected, other] = view
    .visibleElements()
    .filter((element) => view.scene.model.boxOf([element]))
    .slice(-2);
  const opacities = () => [selected, other].map((element) => view.overrideOf(element).opacity);
  view.scene.selection.change('replace', [selected]);
  await host.settle();
  // Outside the structural edition a selection fades nothing.
  expect(opacities()).toEqual([undefined, undefined]);
  host.isStructuralEdition = true;
  view.scene.selection.change('replace', []);
  await host.settle();
  // In that edition nothing fades either while the selection is empty.
  expect(opacities()).toEqual([undefined, undefined]);
  view.scene.selection.change('replace', [selected]);
  await host.settle();
  // 0.65 is the opacity before the user has set a value.
  expect(opacities()).toEqual([undefined, 0.65]);
  // The value is a transparency in percent: 75 leaves an opacity of 1 - 0.75 = 0.25.
  await ask('BwView.Command.SetSmartTransparency', { value: 75 });
  expect(opacities()).toEqual([undefined, 0.25]);
  // What the user has made more translucent stays so.
  for (const opacity of [0.1, 0.9]) {
    view.scene.display.override([other], { opacity });
    // The lower opacity wins: 0.1 stays 0.1, and 0.9 becomes 0.25.
    expect(opacities()).toEqual([undefined, Math.min(opacity, 0.25)]);
  }
  view.scene.display.clearOverrides();
  await ask('BwView.Command.SetSmartTransparency', { value: 0 });
  // A transparency of 0 gives no override at all, rather than an opacity of 1.
  expect(opacities()).toEqual([undefined, undefined]);
  await ask('BwView.Command.SetSmartTransparency', { enabled: false });
  expect(opacities()).toEqual([undefined, undefined]);
});

test('the cache gives up its least recently used downloads, and never a file of the user', async () => {
  const { library, downloaded } = host.models;
  const file = (name: string) => ({ srcPath: `/${name}`, name, creationDate: 0, fileSize: 100 * MEGABYTE });
  const names = async () => (await library.stored()).map(({ name }) => name).sort();
  await library.save(file('own'));
  // The second save of "a" makes it more recent than "b" and "c". At the default cache size all of
  // them fit.
  for (const name of ['a', 'b', 'c', 'a']) {
    await library.save({ ...file(name), cacheItemId: name });
    downloaded.emit(`/${name}`);
    await host.settle();
  }
  await ask('AppSettings.Message.SetCacheSize', { CacheSize: 1 });
  // Size 1 allows 128 * 2 = 256 MB. Three downloads take 300, so "b", the least recently used,
  // goes. The user's own file has no cacheItemId and doesn't count, or another would have to go.
  expect(await names()).toEqual(['a', 'c', 'own']);

  await library.save({ ...file('d'), cacheItemId: 'd' });
  // No setting changes this time: the download alone makes the cache trim itself, and "c" is now
  // the oldest.
  downloaded.emit('/d');
  await host.settle();
  expect(await names()).toEqual(['a', 'd', 'own']);

  await ask('AppSettings.Message.ClearKelvraCache', {});
  expect(await names()).toEqual(['own']);
  // Clearing the downloads leaves the open model open.
  expect(host.engine.model).not.toBeNull();
});
