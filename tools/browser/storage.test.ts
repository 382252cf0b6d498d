import { enterDemo } from './demo';
import { expect, road } from './road';
import { signInAs } from './signInAs';

road('data that are deleted while two tabs are open are missed in both, and the app saves again', async ({ app }) => {
  const otherTab = await app.openTab();
  await app.page.evaluate(() => void indexedDB.deleteDatabase('tessivane'));
  for (const tab of [otherTab, app]) {
    await tab.see(/has been deleted/);
    await tab.picture('deleted-storage');
    await tab.press('OK');
  }
  await signInAs(app, /Ada/);
  await app.press('Done');
  const laterTab = await app.openTab();
  await laterTab.press('Browse');
});

road('a tab starts while another one holds up the repair of the storage, and saves afterwards', async ({ app }) => {
  const { page } = app;
  await page.goto(new URL('help/index.html', page.url()).href);
  // A connection that doesn't give way, as those of older versions of the app, to a database without its store.
  await page.evaluate(async () => {
    indexedDB.deleteDatabase('tessivane');
    const request = indexedDB.open('tessivane');
    await new Promise((resolve) => {
      request.onsuccess = resolve;
    });
    Object.assign(globalThis, { request });
  });
  const tab = await app.openTab();
  await tab.see(/another tab of the app holds up its repair/);
  await tab.picture('blocked-storage');
  await tab.press('OK');
  await page.close();
  await tab.see(/has been repaired/);
  await tab.press('OK');
  await tab.page.reload();
  await enterDemo(tab);
  expect(await tab.text(/storage/).count()).toBe(0);
});
