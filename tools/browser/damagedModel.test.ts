import { IfcWriter } from '../../test/data/IfcWriter';
import { enterDemo, openEntirePlant } from './demo';
import { chooseFile, signIn } from './ownFiles';
import { restingPicture } from './restingPicture';
import { expect, road } from './road';

road('a stored model that has turned bad says so when it is opened, and can be deleted', async ({ app }) => {
  const { page, errors } = app;
  const ifc = new IfcWriter();
  ifc.element('IFCWALL', 'Wall', [0, 0, 0], ifc.body(ifc.block([4000, 200, 3000])));
  await signIn(app);
  await app.press('Done');
  await app.press('Browse');
  await chooseFile(app, 'Wall.ifc', ifc.finish());
  await app.see('3 Views');
  await page.evaluate(async () => {
    const finish = (request: IDBRequest) =>
      new Promise((resolve) => {
        request.onsuccess = resolve;
      });
    const opening = indexedDB.open('tessivane');
    await finish(opening);
    const records = opening.result.transaction('records', 'readwrite').objectStore('records');
    const keys = records.getAllKeys();
    await finish(keys);
    const key = (keys.result as string[][]).find(([collection]) => collection === 'modelContents');
    await finish(records.put(new Blob(['not a model']), key));
    opening.result.close();
  });

  await page.reload();
  await app.press('On Device');
  await app.press(/^Wall/, 'listitem');
  await app.see(/“Wall” cannot be opened, because its file on this device is damaged/);
  expect(errors.splice(0).join()).toContain('onOpenProjectError');
  await app.press('OK');
  const wall = page.getByRole('button', { name: 'Wall (unreadable)', exact: true }).first();
  await wall.click({ button: 'right' });
  await app.picture('unreadable-model');
  await app.press('Delete');
  await wall.waitFor({ state: 'hidden' });
});

road('a picture that cannot be drawn says so, and the next one is drawn', async ({ app }) => {
  await enterDemo(app);
  const { page } = app;
  await page.evaluate(() => {
    const { prototype } = WebGL2RenderingContext;
    const draw = prototype.drawElements;
    prototype.drawElements = () => {
      throw new Error('No memory');
    };
    addEventListener('enough memory', () => {
      prototype.drawElements = draw;
    });
  });
  await openEntirePlant(app);
  await app.see(/cannot be shown because drawing it has failed/);
  expect(app.errors.splice(0).join()).toContain('No memory');
  await app.press('Open the menu');
  await app.press('Open');
  await page.evaluate(() => dispatchEvent(new Event('enough memory')));
  await openEntirePlant(app);
  await restingPicture(app);
  expect(await app.text(/cannot be shown/).count()).toBe(0);
});
