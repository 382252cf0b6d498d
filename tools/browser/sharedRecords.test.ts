import { IfcWriter } from '../../test/data/IfcWriter';
import { chooseFile, signIn } from './ownFiles';
import { type App, expect, road } from './road';
import { signInAs } from './signInAs';

async function saveView({ page, press }: App, name: string): Promise<void> {
  await press('Save the current view');
  await page.getByRole('textbox', { name: 'Name' }).fill(name);
  await page.keyboard.press('Enter');
  await page.getByRole('listitem', { name }).waitFor();
}

road('a colleague in another tab sees a view once it is shared', async ({ app: ada }) => {
  const ifc = new IfcWriter();
  ifc.element('IFCWALL', 'Wall', [0, 0, 0], ifc.body(ifc.paint(ifc.block([4000, 200, 3000]), [1, 0, 0])));
  await signIn(ada);
  await ada.press('Done');
  await ada.press('Browse');
  await chooseFile(ada, 'Garden Wall.ifc', ifc.finish());
  await ada.press(/Entire Model/, 'listitem');
  await ada.press('Open the drawer');
  await saveView(ada, 'Draft');
  await saveView(ada, 'Final');
  await ada.press('Close the drawer');

  const mei = await ada.openTab();
  await mei.press('Open the backstage');
  await mei.press(/^Profile/);
  await mei.press('Sign Out');
  await signInAs(mei, /Mei/);
  await mei.press('OK');
  await mei.press('On Device');
  await mei.press(/Garden Wall/, 'listitem');
  await mei.press(/Entire Model/, 'listitem');
  await mei.press('Open the drawer');
  await mei.see('Top');
  expect(await mei.text(/Draft|Final/).count()).toBe(0);

  // The drawer has a button of this name too, which comes after that of the status bar.
  await ada.page.getByRole('button', { name: 'Saved views' }).first().click();
  await ada.page.getByRole('button', { name: 'More actions' }).last().click();
  await ada.press('Share');
  await mei.see('Final');
  expect(await mei.text('Draft').count()).toBe(0);
  await mei.picture('shared-view');
});
