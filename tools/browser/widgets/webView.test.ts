import { sceneTest } from '../road';

sceneTest('webPage', 'a web page reaches neither the app nor its storage, but can send JSON', async (app) => {
  await app.see('{"reached":[]}');
  await app.page.frameLocator('iframe').getByRole('link').click();
  await app.see('"followed"');
});
