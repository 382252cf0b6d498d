import { openEntirePlant } from './demo';
import { restingPicture } from './restingPicture';
import { expect, road } from './road';
import { signInAs } from './signInAs';

road(
  'the user writes an issue with a comment, a marked-up screenshot and a photo, and finds it again after a reload',
  async ({ app }) => {
    const { page } = app;
    const openIssues = async () => {
      await openEntirePlant(app);
      const picture = await restingPicture(app);
      await app.press('Issues', 'tab');
      return picture;
    };
    await signInAs(app, /Ada/);
    await app.press('Done');
    await openIssues();
    await app.see('Cable gland missing');

    await page.mouse.click(300, 340);
    await app.see(/^The selected element has no issues/);
    await app.press('New issue');
    await app.see('Choose a Form');
    for (const key of ['Tab', 'Enter']) await page.keyboard.press(key);
    await app.see('Estimated cost');
    await page.getByRole('textbox', { name: 'Subject' }).fill('Dent in the shell');
    await app.press('Comments', 'tab');
    await page.getByPlaceholder('Comment').fill('About 40 mm deep');
    await app.press('Add');
    await app.press('Attachments', 'tab');
    await app.press('Add an attachment');
    await app.press('Add Screenshot');
    await app.press('Take a screenshot of this view');
    await page.getByRole('button', { name: 'Attach this picture' }).waitFor();
    await app.drag({ x: 260, y: 300 }, 80, 80);
    await app.press('Attach this picture');
    await app.press('Add an attachment');
    const choosing = page.waitForEvent('filechooser');
    await app.press('Choose from Gallery');
    await (await choosing).setFiles({ name: 'photo.png', mimeType: 'image/png', buffer: await page.screenshot() });
    await app.press('Attach this picture');
    await app.press('Done');
    await app.see('ISS-005 ▲');

    await app.press('Open the menu');
    await app.press('Synchronize');
    await app.see('The issues are up to date.');
    await app.see('ISS-005');

    await page.reload();
    const entirePlant = await openIssues();
    await app.text('Dent in the shell').click();
    expect(await restingPicture(app)).not.toEqual(entirePlant);
    await app.press('Edit issue');
    await app.press('Comments', 'tab');
    await app.see('About 40 mm deep');
    await app.press('Attachments', 'tab');
    await page.getByRole('button', { name: /^Screenshot/ }).waitFor();
    await app.picture('issue-attachments');
  },
);

road(
  'a form that is open when the sign-in expires is there again, and a reload asks before it is lost',
  async ({ app }) => {
    const { page } = app;
    await page.clock.install();
    await page.reload();
    await signInAs(app, /Mei/);
    await app.press('Done');
    await openEntirePlant(app);
    await app.press('Issues', 'tab');
    await app.text('Cable gland missing').click();
    await app.press('Edit issue');
    const subject = page.getByRole('textbox', { name: 'Subject' });
    await expect.poll(() => subject.inputValue()).toBe('Cable gland missing');
    await subject.fill('Cable gland loose');

    const question = page.waitForEvent('dialog');
    // `page.reload` would wait for the new page until it times out.
    const reloading = page.evaluate(() => location.reload());
    expect((await question).type()).toBe('beforeunload');
    await (await question).dismiss();
    await page.clock.fastForward('05:00');
    await reloading;
    await app.press('OK');
    await signInAs(app, /Mei/);
    await expect.poll(() => subject.inputValue()).toBe('Cable gland loose');
    await app.press('Done');
    await app.see('Cable gland loose');
  },
);
