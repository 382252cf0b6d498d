import { IfcWriter } from '../../test/data/IfcWriter';
import { chooseFile, chooseFiles, signIn } from './ownFiles';
import { restingPicture } from './restingPicture';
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

road("in a private window of Safari, a user's file can be chosen, and survives a reload", async ({ app }) => {
  await app.page.addInitScript(() => {
    Object.defineProperty(navigator, 'vendor', { value: 'Apple Computer, Inc.' });
    // Only a press and the timers that it has started may open a file chooser.
    let isPressed = false;
    const setPressed = (value: boolean) => () => {
      isPressed = value;
    };
    addEventListener('click', setPressed(true), true);
    addEventListener('click', setPressed(false));
    const startTimer = window.setTimeout;
    Object.assign(window, {
      setTimeout(run: () => void, delay?: number) {
        const counts = isPressed;
        return startTimer(() => {
          isPressed = counts;
          run();
          isPressed = false;
        }, delay);
      },
    });
    const { click } = HTMLInputElement.prototype;
    HTMLInputElement.prototype.click = function () {
      if (isPressed) click.call(this);
    };
    const { put } = IDBObjectStore.prototype;
    IDBObjectStore.prototype.put = function (value, key) {
      if (value instanceof Blob) throw new DOMException('', 'UnknownError');
      return put.call(this, value, key);
    };
  });
  await app.page.reload();
  await signIn(app);
  await app.press('Done');
  await app.press('Browse');
  await chooseFile(app, 'House.ifc', houseFiles()['House_Architecture.ifc']);
  await app.see('3 Views');
  await app.page.reload();
  await app.press('On Device');
  await app.press(/House/, 'listitem');
  await app.see('3 Views');
});

/** Two disciplines of one house. The conduit goes through the wall, and the lamp hangs free. */
function houseFiles() {
  const architecture = new IfcWriter('IFC4', 'mm');
  const addBlock = (ifc: IfcWriter, type: string, name: string, at: number[], size: number[]) =>
    ifc.element(type, name, at, ifc.body(ifc.block(size)));
  addBlock(architecture, 'IFCWALL', 'Garden Wall', [0, 2000, 0], [6000, 300, 3000]);
  addBlock(architecture, 'IFCSLAB', 'Ground Slab', [0, 0, -300], [6000, 4000, 300]);
  const electrical = new IfcWriter('IFC2X3', 'ft');
  addBlock(electrical, 'IFCFLOWSEGMENT', 'Conduit', [9, 1, 7], [1, 11, 1]);
  addBlock(electrical, 'IFCFLOWTERMINAL', 'Lamp', [3, 2, 7], [1, 1, 1]);
  return { 'House_Architecture.ifc': architecture.finish(), 'House_Electrical.ifc': electrical.finish() };
}

road(
  'the files of two disciplines open as one model, whose parts are hidden, searched and clashed',
  async ({ app }) => {
    await signIn(app);
    await app.press('Done');
    await app.press('Browse');
    await chooseFiles(app, houseFiles());
    await app.see('House');
    await app.press(/Entire Model/, 'listitem');
    const whole = await restingPicture(app);

    const switchArchitecture = async () => {
      await app.press('Select models');
      await app.press('House_Architecture', 'checkbox');
      await app.page.keyboard.press('Escape');
    };
    await switchArchitecture();
    const electrical = await restingPicture(app, whole);
    await switchArchitecture();
    await restingPicture(app, electrical);

    await app.press('Search for elements');
    await app.press('Property', 'combobox');
    await app.text('(Element Label)').click();
    await app.press('Value', 'textbox');
    await app.page.keyboard.type('Conduit');
    await app.press('Search');
    await app.see(/^1 element found/);
    await app.press('Clear the search');

    await app.press('Find and review clashes');
    await app.press('Create a clash job');
    for (const [model, set] of [
      ['House_Architecture', 'Set A'],
      ['House_Electrical', 'Set B'],
    ]) {
      await app.press('Add models to a set');
      await app.press(model, 'checkbox');
      await app.press(`Add to ${set}`);
      await app.press('Close');
    }
    await app.press('Back to the previous screen');
    await app.press('Process');
    await app.press(/^C-0001 Garden Wall .* Conduit /, 'row');
    await app.see(/^Open: 1\s/);
    await app.picture('own-disciplines');
  },
);
