import { restingPicture } from './restingPicture';
import { road } from './road';
import { signInAs } from './signInAs';

road.for([
  { platform: 'ios', guide: 'Done' },
  { platform: 'windows', guide: 'Close' },
  { platform: 'universal-windows', guide: 'Close' },
])(
  'on the host for $platform, a user signs in, opens a sample and hides elements from the model browser',
  async ({ platform, guide }, { app }) => {
    const { page, press, see } = app;
    await page.goto(`${page.url()}?platform=${platform}`);
    await signInAs(app, /Ada/);
    if (platform !== 'ios') await press('Quick Start Guide');
    await see('Welcome to Tessivane');
    await press(guide);
    if (platform !== 'ios') {
      await press('Open the backstage');
      await press('Open');
    }
    await press(/^Process Plant(?!,)/, 'listitem');
    await press(/^Entire Plant/, 'listitem');
    const picture = await restingPicture(app);
    await press('Model browser', 'tab');
    await press('Building', 'checkbox');
    await restingPicture(app, picture);
    await app.picture(`platform-${platform}`);
  },
);
