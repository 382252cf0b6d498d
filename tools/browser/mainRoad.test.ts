import { restingPicture } from './restingPicture';
import { road } from './road';

road.for([
  { device: 'desktop', width: 1180, height: 820 },
  { device: 'phone', width: 390, height: 780 },
])(
  'on a $device, a visitor opens a sample, looks around and goes on to another',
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
    await expectPictureToChange(() => app.press(/^(Front|Look from the front)$/));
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
    await app.press('Tasks');
    await app.press(/^Review/);
    await restingPicture(app);
    await app.press('Open the menu');
    await app.press('Views and Documents');
    await app.see('Tank Farm');
  },
);
