import { enterDemo, openEntirePlant } from '../demo';
import { restingPicture } from '../restingPicture';
import { road } from '../road';

road('a group in a folder shows its tree, whose rows select elements in the picture', async ({ app }) => {
  await enterDemo(app);
  await openEntirePlant(app);
  await app.press('Groups', 'tab');
  await app.press('Maintenance', 'treeitem');
  await app.press(/Inspection Round/, 'treeitem');
  await app.page.getByRole('treeitem', { name: 'Gauges' }).waitFor();
  const unselected = await restingPicture(app);
  await app.press('Tanks', 'treeitem');
  await restingPicture(app, unselected);
  await app.page.keyboard.press('ArrowRight');
  await app.page.getByRole('treeitem', { name: 'Storage Tank T-101' }).waitFor();
  await app.picture('groups');
});
