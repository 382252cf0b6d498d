/*
 * Runs the app at phone size, compares a shown model with an earlier file, and checks how the
 * legend, the model and the panels share the small screen. The steps use one session, so each
 * starts from what the one before left on screen.
 */
import { expect, test } from 'vitest';
import { buildTestModel } from '../../../host/engine/model/testModel';
import { appUser } from '../../../test/appUser';
import { showModel } from '../../../test/features/showModel';
import { runApp } from '../../../test/startApp';
import { visibleTexts } from '../../../test/visibleTexts';

const RED = 2;
const HEIGHT = 812;
const host = await runApp({ width: 375, height: HEIGHT, idiom: 1 });
const { press, find } = appUser(host);

test('on a phone, the legend leaves the upper half to the model, and the tabs of panels can be pressed', async () => {
  const earlier = buildTestModel();
  earlier.facts.creationDate = -1;
  await host.models.importFile('Earlier.kelvra', await earlier.write());
  const view = await showModel(host);
  const { camera } = view;
  await press('Start or end a comparison with another version', 'Earlier');
  // Window positions grow downwards, so a y above 406 lies in the lower half of the 812 high
  // screen.
  expect(find('No Change').windowPosition.y).toBeGreaterThan(HEIGHT / 2);
  // A model that was all in sight moves above the legend.
  expect(view.project([0, 0, 0])!.y).toBeLessThan(HEIGHT / 2);

  view.scene.selection.change('replace', [RED]);
  await host.settle(1000);
  // Selecting alone shows no properties. The text appears once the tab has been pressed while the
  // legend is up.
  expect(visibleTexts(host)).not.toContain('Red');
  await press('Properties');
  expect(visibleTexts(host)).toContain('Red');

  await press('Close the drawer', 'Start or end a comparison with another version');
  expect(view.camera).toEqual(camera);
});
