/*
 * Checks `findRole` on the views of the running app. The whole file shares one app with a model
 * shown: each case presses an opener, looks up a control by its name and compares the roles on the
 * path down to it. Because the app is shared, a case ends by closing the topmost thing and waiting
 * for the host to settle.
 */
import { expect, test } from 'vitest';
import { appUser } from '../../../test/appUser';
import { showModel } from '../../../test/features/showModel';
import { runApp } from '../../../test/startApp';
import { callScripts } from '../../bridge/scripts';
import type { Describe } from '../../input/tabs';
import type { NativeView } from '../../views/NativeView';
import { findName } from './findName';
import { findRole } from './findRole';

const describe: Describe = ({ id }) => callScripts('__describePyxClientFxJsView', id) ?? {};

const host = await runApp({ width: 1280, height: 1000 });
const user = appUser(host);
await user.press('Demo', 'Done');
await showModel(host);

/** Lists the roles from the outermost to a control, without those of groups that say nothing. */
function rolesAround(name: string): string[] {
  const isMeant = (view: NativeView) => describe(view).role && findName(view, '', describe) === name;
  // Of several visible views that match, the last one counts.
  const control = user.visibleViews().reverse().find(isMeant);
  const roles: (string | null)[] = [];
  // Climbs from the control and puts each role in front, so the outermost comes first. Without a
  // match the list stays empty.
  for (let view: NativeView | null = control ?? null; view; view = view.parent) roles.unshift(findRole(view, describe));
  return roles.filter((role) => role !== null);
}

test.each([
  ['Model browser', 'Cube', ['tabpanel', 'tree', 'treeitem', 'checkbox']],
  ['Model browser', 'Sections', ['tablist', 'tab']],
  ['Categories and models', 'Cubes', ['tabpanel', 'list', 'listitem', 'checkbox']],
  ['Select models', 'Equipment', ['dialog', 'list', 'listitem', 'checkbox']],
  ['Search for elements', 'Manage templates', ['dialog', 'button']],
])('after a press on "%s", "%s" is within the groups that screen readers expect', async (opener, control, roles) => {
  await user.press(opener);
  expect(rolesAround(control)).toEqual(roles);
  host.keyboard.closeTopmost();
  await host.settle();
});
