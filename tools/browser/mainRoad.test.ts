import { type App, expect, frameOf, road } from './road';

/** A picture of the empty background compresses to far less than this. */
const LEAST_BYTES_OF_A_MODEL = 8000;
const PATIENCE = { timeout: 20_000 };

const viewOf = ({ page }: App) => page.getByRole('img', { name: '3D view' });

/** Returns the middle of the 3D view once it shows the model at rest, and differs from an earlier picture. */
async function restingPicture(app: App, earlier?: Buffer): Promise<Buffer> {
  const { x, y, width, height } = await frameOf(viewOf(app));
  const clip = { x: x + width / 4, y: y + height / 3, width: width / 2, height: height / 3 };
  let picture = await app.page.screenshot({ clip });
  const isAtRest = async () => {
    const previous = picture;
    picture = await app.page.screenshot({ clip });
    return picture.equals(previous) && picture.length > LEAST_BYTES_OF_A_MODEL && !earlier?.equals(picture);
  };
  await expect.poll(isAtRest, PATIENCE).toBe(true);
  return picture;
}

road.for([
  { device: 'desktop', width: 1180, height: 820 },
  { device: 'phone', width: 390, height: 780 },
])(
  'on a $device, a visitor opens a sample, looks around and goes on to another',
  { timeout: 120_000 },
  async ({ device, width, height }, { app }) => {
    // The host decides at its start whether the device is a phone.
    await app.page.setViewportSize({ width, height });
    await app.page.reload();
    await app.press(/Demo/);
    await app.press('Done');

    await app.press(/Office Building/, 'listitem');
    await app.see(/\d+ Views/);
    await app.page.getByRole('listitem').first().click();
    let picture = await restingPicture(app);
    const expectPictureToChange = async (action: () => Promise<void>) => {
      await action();
      picture = await restingPicture(app, picture);
    };
    const middle = { x: width / 2, y: height / 2 };
    await expectPictureToChange(() => app.drag(middle, 60, 15));
    await expectPictureToChange(() => app.press('Fit the model to the view'));
    await expectPictureToChange(() => app.page.mouse.click(middle.x, middle.y));
    await app.press('Clear the selection');
    await app.press('Standard views');
    await expectPictureToChange(() => app.press(/Front/i));
    await app.picture(`main-road-${device}`);
    await app.press('Walk through the model');
    await app.page.getByRole('meter', { name: 'Elevation' }).waitFor();
    picture = await restingPicture(app);
    await expectPictureToChange(() => app.drag(middle, 20, -30));
    await app.press('Back to the previous screen');

    await app.press('Open the menu');
    await app.press('Open');
    await app.press('Recent');
    await app.see('Office Building');
    await app.press('Favorites');
    await app.press(/^Process Plant(?!,)/, 'listitem');
    await app.press(/Entire Plant/, 'listitem');
    await restingPicture(app);
    await app.press('Open the menu');
    await app.press('Views and Documents');
    await app.see('Tank Farm');
  },
);
