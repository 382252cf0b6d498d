import { IfcWriter } from '../../test/data/IfcWriter';
import { signIn } from './ownFiles';
import { restingPicture } from './restingPicture';
import { type App, expect, road } from './road';

function wallFile(name: string): Uint8Array {
  const ifc = new IfcWriter();
  ifc.element('IFCWALL', name, [0, 0, 0], ifc.body(ifc.paint(ifc.block([4000, 200, 3000]), [1, 0, 0])));
  return ifc.finish();
}

/** Drops files in the middle of the page, over whatever is there. */
function drop({ page }: App, files: Record<string, Uint8Array>): Promise<void> {
  const contents = Object.entries(files).map(([name, content]) => ({ name, bytes: [...content] }));
  return page.evaluate((dropped) => {
    const dataTransfer = new DataTransfer();
    for (const { name, bytes } of dropped) dataTransfer.items.add(new File([new Uint8Array(bytes)], name));
    for (const type of ['dragenter', 'dragover', 'drop']) {
      const target = document.elementFromPoint(innerWidth / 2, innerHeight / 2);
      target?.dispatchEvent(new DragEvent(type, { dataTransfer, bubbles: true, cancelable: true }));
    }
  }, contents);
}

road(
  'files that are dropped onto the page open: together, after the sign-in, and over an open model',
  async ({ app }) => {
    await drop(app, { 'House_Walls.ifc': wallFile('Garden Wall'), 'House_Rooms.ifc': wallFile('Kitchen Wall') });
    await app.see(/^Sign in first/);
    await app.press('OK');
    await signIn(app);
    await app.press('Done');
    await app.see('House');
    await app.press(/Entire Model/, 'listitem');
    await restingPicture(app);

    await drop(app, { 'Broken.ifc': wallFile('Wall').subarray(0, 500) });
    await app.see(/its end is missing/);
    await app.press('OK');
    await restingPicture(app);
    await drop(app, { 'Shed.ifc': wallFile('Shed Wall') });
    await app.see('Shed');
    await app.see('3 Views');
  },
);

road('a file can be imported and opened once the device is offline', async ({ app }) => {
  const context = app.page.context();
  const lastFetched = context.waitForEvent('requestfinished', (request) => /web-ifc.*wasm$/.test(request.url()));
  await signIn(app);
  await app.press('Done');
  await lastFetched;
  await context.setOffline(true);
  await drop(app, { 'House.ifc': wallFile('Garden Wall') });
  await app.press(/Entire Model/, 'listitem');
  await restingPicture(app);
});

road('the app can be installed, and opens the files that the system hands it', async ({ app }) => {
  const { page } = app;
  const session = await page.context().newCDPSession(page);
  const { installabilityErrors } = await session.send('Page.getInstallabilityErrors');
  expect(installabilityErrors.map(({ errorId }) => errorId).filter((id) => id !== 'in-incognito')).toEqual([]);

  // The system itself cannot be part of this test.
  await page.addInitScript(() => {
    const launchQueue = { setConsumer: (consume: unknown) => Object.assign(window, { consume }) };
    Object.defineProperty(window, 'launchQueue', { value: launchQueue });
  });
  await page.reload();
  await signIn(app);
  await app.press('Done');
  await app.see('Process Plant');
  await page.evaluate(
    (bytes) => {
      const file = new File([new Uint8Array(bytes)], 'Shed.ifc');
      Object(window).consume({ files: [{ getFile: async () => file }] });
    },
    [...wallFile('Shed Wall')],
  );
  await app.see('Shed');
  await app.see('3 Views');
});

road('a sample that the address names opens in the demo', async ({ app }) => {
  await app.page.goto(`${app.page.url()}?open=Office Building`);
  await app.press('Demo');
  await app.press('Done');
  await app.see('Entrance');
});
