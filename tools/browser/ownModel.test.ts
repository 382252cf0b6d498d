import { IfcWriter } from '../../test/data/IfcWriter';
import { chooseFile, signIn } from './ownFiles';
import { expect, road } from './road';

road("a user's IFC file opens and survives a reload, and a broken one says what is wrong", async ({ app }) => {
  const ifc = new IfcWriter();
  ifc.element('IFCWALL', 'Wall', [0, 0, 0], ifc.body(ifc.paint(ifc.block([4000, 200, 3000]), [1, 0, 0])));
  const file = ifc.finish();
  await signIn(app);
  await app.press('Done');
  await app.press('Browse');

  await chooseFile(app, 'Cut.ifc', file.subarray(0, 500));
  await app.see(/its end is missing/);
  await app.press('OK');

  await chooseFile(app, 'Garden Wall.ifc', file);
  await app.press(/Entire Model/, 'listitem');
  await app.page.locator('canvas').first().waitFor();
  await app.picture('own-model');

  await app.page.reload();
  await app.press('On Device');
  await app.see('Garden Wall');
  expect(await app.text('Cut').count()).toBe(0);
  await app.press(/Garden Wall/, 'listitem');
  await app.see('3 Views');
});
