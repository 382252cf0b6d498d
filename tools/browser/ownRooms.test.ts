import { IfcWriter } from '../../test/data/IfcWriter';
import { chooseFile, signIn } from './ownFiles';
import { viewOf } from './restingPicture';
import { type App, expect, middleOf, road } from './road';

/** A roof over many thin posts and a room, in millimetres. */
function pavilion(): Uint8Array {
  const ifc = new IfcWriter();
  const post = ifc.body(ifc.block([20, 20, 2900]));
  const gaps = Array.from({ length: 20 }, (_, i) => i * 200);
  for (const x of gaps) for (const y of gaps) ifc.element('IFCCOLUMN', 'Post', [x, y, 0], post);
  ifc.element('IFCSLAB', 'Roof', [-500, -500, 3000], ifc.body(ifc.block([5000, 5000, 200])));
  const space = ifc.product('IFCSPACE', 'Kitchen', [0, 0, 0], ifc.body(ifc.block([4000, 4000, 2900])));
  ifc.aggregate(ifc.storey, space);
  return ifc.finish();
}

/** The colours in the middle of the view once it rests, as texts such as "185,183,176". */
async function restingColors(app: App): Promise<string[]> {
  const { x, y } = await middleOf(viewOf(app));
  const clip = { x: x - 50, y: y - 50, width: 100, height: 100 };
  let colors = '';
  const isAtRest = async () => {
    const previous = colors;
    const picture = (await app.page.screenshot({ clip })).toString('base64');
    colors = (await app.page.evaluate(readColors, `data:image/png;base64,${picture}`)).join(' ');
    return colors === previous;
  };
  // A moving camera draws no edges, and the whole picture follows after a pause.
  await expect.poll(isAtRest, { interval: 1000 }).toBe(true);
  return colors.split(' ');
}

/** Runs in the page, whose policy forbids to fetch such an address. */
async function readColors(url: string): Promise<string[]> {
  const image = new Image();
  image.src = url;
  await image.decode();
  const context = new OffscreenCanvas(image.width, image.height).getContext('2d')!;
  context.drawImage(image, 0, 0);
  const { data } = context.getImageData(0, 0, image.width, image.height);
  const pixels = Array.from({ length: data.length / 4 }, (_, i) => data.slice(i * 4, i * 4 + 3).join());
  return [...new Set(pixels)];
}

road('a roof hides what is under it, until a room there is selected', async ({ app }) => {
  await signIn(app);
  await app.press('Done');
  await app.press('Browse');
  await chooseFile(app, 'Pavilion.ifc', pavilion());
  await app.press(/^Top/, 'listitem');
  await restingColors(app);
  // With perspective, the edges of the posts point at the eye.
  await app.press('Turn perspective on or off');
  const roof = await restingColors(app);
  expect(roof).toHaveLength(1);

  await app.press('Model browser', 'tab');
  await app.text('Space').click();
  expect(await restingColors(app)).not.toEqual(roof);
  await app.picture('own-rooms');
});

road('thin bars that leave the picture do not show through a roof', async ({ app }) => {
  const ifc = new IfcWriter();
  const bar = ifc.body(ifc.block([90_000, 1, 1]));
  for (let y = 0; y < 90_000; y += 300) ifc.element('IFCMEMBER', 'Bar', [0, y, 0], bar);
  ifc.element('IFCSLAB', 'Roof', [0, 0, 500], ifc.body(ifc.block([90_000, 90_000, 200])));
  await signIn(app);
  await app.press('Done');
  await app.press('Browse');
  await chooseFile(app, 'Bars.ifc', ifc.finish());
  await app.press(/^Entire Model/, 'listitem');
  const { x, y } = await middleOf(viewOf(app));
  await app.page.mouse.move(x, y);
  await app.page.mouse.wheel(0, -600);
  expect(await restingColors(app)).toHaveLength(1);
});

road('a room tints the floor under it evenly', async ({ app }) => {
  const ifc = new IfcWriter();
  ifc.element('IFCSLAB', 'Floor', [0, 0, -199.7], ifc.body(ifc.block([9000, 9000, 200])));
  const space = ifc.product('IFCSPACE', 'Hall', [700, 900, 0], ifc.body(ifc.block([7100, 6700, 300])));
  ifc.aggregate(ifc.storey, space);
  await signIn(app);
  await app.press('Done');
  await app.press('Browse');
  await chooseFile(app, 'Hall.ifc', ifc.finish());
  await app.press(/^Entire Model/, 'listitem');
  const floor = await restingColors(app);
  expect(floor).toHaveLength(1);

  await app.press('Model browser', 'tab');
  await app.press('Space', 'checkbox');
  const tinted = await restingColors(app);
  expect(tinted).toHaveLength(1);
  expect(tinted).not.toEqual(floor);
});
