import { readFileSync } from 'node:fs';
import { openEntirePlant } from './demo';
import { restingPicture } from './restingPicture';
import { type App, expect, road } from './road';
import { signInAs } from './signInAs';

async function openPlant(app: App): Promise<Buffer> {
  await openEntirePlant(app);
  return restingPicture(app);
}

road('two users in two tabs chat, share a view and pass a file', async ({ app: ada }) => {
  await signInAs(ada, /Ada/);
  await ada.press('Done');
  const jonas = await ada.openTab();
  await jonas.press('Open the backstage');
  await jonas.press(/^Profile/);
  await jonas.press('Sign Out');
  await signInAs(jonas, /Jonas/);
  await jonas.press('OK');
  await jonas.press('Accept');
  const before = await openPlant(jonas);
  // The first tab is still Ada's, although Jonas signed in last.
  await ada.page.reload();
  await openPlant(ada);

  await ada.press(/colleague/);
  await ada.page.getByRole('textbox').fill('jonas');
  await ada.press('Jonas Lindqvist, Available', 'option');
  await ada.press('Start Session');
  await jonas.see('Ada Okafor would like to work with you.');
  await jonas.press('Accept');
  await ada.see('Your request was accepted.');
  await ada.press('Type a message', 'textbox');
  for (const line of ['Look at <b>this</b>', 'The pump']) {
    await ada.page.keyboard.type(`${line}\n`);
    await jonas.see(line);
  }

  await ada.press('Share your view');
  await jonas.press('OK');
  await ada.see('Your view is being followed.');
  await ada.drag({ x: 400, y: 300 }, 200, 40);
  await restingPicture(jonas, before);

  const choosing = ada.page.waitForEvent('filechooser');
  await ada.press('Send a file');
  await (await choosing).setFiles({ name: 'notes.txt', mimeType: 'text/plain', buffer: Buffer.from('Hello') });
  const downloading = jonas.page.waitForEvent('download');
  await jonas.press('Accept');
  expect(readFileSync(await (await downloading).path(), 'utf8')).toBe('Hello');
  await ada.see('The file was sent.');
  await jonas.picture('collaboration');

  await jonas.page.close();
  await ada.see('The connection to Jonas Lindqvist has ended.');
});
