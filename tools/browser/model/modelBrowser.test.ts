import { IfcWriter } from '../../../test/data/IfcWriter';
import { chooseFile, signIn } from '../ownFiles';
import { viewOf } from '../restingPicture';
import { expect, road } from '../road';

road('the model browser follows picks and hiding in an imported file', async ({ app }) => {
  const ifc = new IfcWriter();
  ifc.element('IFCWALL', 'Garden Wall', [0, 0, 0], ifc.body(ifc.block([4000, 4000, 3000])));
  const selectedRows = () => app.page.getByRole('treeitem', { selected: true }).allInnerTexts();
  const isChecked = (name: string) => app.page.getByRole('checkbox', { name, exact: true }).isChecked();
  await signIn(app);
  await app.press('Done');
  await app.press('Browse');
  await chooseFile(app, 'House.ifc', ifc.finish());
  await app.press(/Entire Model/, 'listitem');

  await app.press('Model browser', 'tab');
  await app.press('Component Tree', 'combobox');
  await app.text('Locations').click();
  await app.see('Project');
  await viewOf(app).click();
  await expect.poll(selectedRows).toEqual(['Garden Wall']);
  await app.picture('model-browser');

  await app.page.getByRole('treeitem').getByText('Level 1').click();
  await app.page.keyboard.press('Space');
  await expect.poll(() => isChecked('Garden Wall')).toBe(false);
  await viewOf(app).click();
  await expect.poll(selectedRows).toEqual([]);

  await app.press('Hidden, isolated and recoloured items');
  await app.press(/^Undo/);
  await app.page.keyboard.press('Escape');
  await expect.poll(() => isChecked('Garden Wall')).toBe(true);
});
