import { enterDemo } from './demo';
import { expect, frameOf, road } from './road';

road('the first screen needs few requests, and none of the large libraries', async ({ app }) => {
  await app.page.getByRole('button', { name: 'Demo' }).waitFor();
  const requests = await app.page.evaluate(() => {
    const [{ startTime: shownAt }] = performance.getEntriesByName('first screen');
    const resources = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    // Nothing waits for the page's icon, which the browser fetches by itself.
    const awaited = resources.filter(({ initiatorType }) => initiatorType !== 'other');
    return awaited.filter(({ startTime }) => startTime < shownAt).map(({ name }) => name);
  });
  expect(requests.length).toBeLessThan(6);
  expect(requests.length).toBeGreaterThan(0);
  expect(requests.join()).not.toMatch(/Renderer|sql|ifc|Sample/i);
});

road('a start that fails says why, and can be tried again', async ({ app }) => {
  const { page } = app;
  const failures = [
    { script: { status: 404 }, reason: /could not start.*\.js could not be loaded/s },
    {
      script: { contentType: 'text/javascript', body: 'throw new Error("No room")' },
      reason: /could not start.*No room/s,
    },
  ];
  for (const { script, reason } of failures) {
    await page.route('**/*.js', (route) => route.fulfill(script));
    await page.reload();
    await expect.poll(() => page.getByRole('alert').textContent()).toMatch(reason);
    await page.unrouteAll();
  }
  await app.picture('failed-start');
  app.errors.length = 0;
  await app.press('Try again');
  await page.getByRole('button', { name: 'Demo' }).waitFor();
});

road("a script that reaches the page from outside doesn't run", async ({ app }) => {
  const { page, errors } = app;
  const violation = page.evaluate(
    () =>
      new Promise((resolve) =>
        addEventListener('securitypolicyviolation', (event) => resolve(event.effectiveDirective)),
      ),
  );
  await page.evaluate(() => {
    const holder = document.createElement('p');
    holder.innerHTML = '<img src="data:," onerror="stolen = true">';
    document.body.append(holder);
  });
  expect(await violation).toMatch(/^script-src/);
  expect(await page.evaluate('typeof stolen')).toBe('undefined');
  errors.length = 0;
});

road("Escape only closes; the browser's Back also opens the backstage, and finally leaves the app", async ({ app }) => {
  const { page } = app;
  const address = page.url();
  const backstage = page.getByRole('button', { name: 'Quick Start Guide' });
  const sortOptions = page.getByRole('dialog', { name: 'Sort Order' });
  /** The page returns to its own history entry a moment after each Back that it has used. */
  const goBack = async () => {
    await page.goBack();
    await expect.poll(() => page.evaluate('history.state')).toBeTruthy();
  };
  await enterDemo(app);

  for (const close of [() => page.keyboard.press('Escape'), goBack]) {
    await app.press('Sort');
    await sortOptions.waitFor();
    await close();
    await sortOptions.waitFor({ state: 'hidden' });
    await app.press('Open the backstage');
    await backstage.waitFor();
    await close();
    await backstage.waitFor({ state: 'hidden' });
  }
  await page.keyboard.press('Escape');
  await app.press('Grid View');
  expect(await backstage.count()).toBe(0);

  await goBack();
  await backstage.waitFor();
  await goBack();
  await backstage.waitFor({ state: 'hidden' });
  await page.evaluate('history.back()');
  await expect.poll(() => page.url()).not.toBe(address);
});

road('the model stage names its buttons, shows tooltips and menus, and follows the window', async ({ app }) => {
  const { page } = app;
  const picture = page.getByRole('img', { name: '3D view' });
  await enterDemo(app);
  await app.press('Process Plant');
  await app.press('Entire Plant');
  await picture.waitFor();

  await page.getByRole('button', { name: 'Fit the model to the view' }).hover();
  await page.getByRole('tooltip', { name: 'Fit the model to the view' }).waitFor();
  expect(await page.getByRole('button', { name: /^$/ }).count()).toBe(0);

  const menuItem = page.getByRole('button', { name: 'Select Elements', exact: true });
  await picture.click({ button: 'right' });
  await menuItem.waitFor();
  await page.keyboard.press('Escape');
  await menuItem.waitFor({ state: 'hidden' });

  for (const size of [
    { width: 390, height: 844 },
    { width: 844, height: 390 },
  ]) {
    await page.setViewportSize(size);
    await expect.poll(async () => (await frameOf(picture)).width).toBe(size.width);
  }
});
