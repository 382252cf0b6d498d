/*
 * Runs the app on Universal Windows and tests a password field and image attachments there before
 * the tests shared with other platforms. All of them use the one host from `startTravel`.
 * `takeMainRoads` is called last, since its closing test looks back on the classes asked for in
 * the whole run.
 */
import { expect, test, vi } from 'vitest';
import { callScripts } from '../../host/bridge/scripts';
import { testModelScreenRoom } from '../app/modelScreenRoom';
import { appUser } from '../appUser';
import { RED } from '../features/openViewport';
import { showModel } from '../features/showModel';
import { editClash } from '../hostile/mainRoads';
import { startTravel, takeMainRoads } from './takeMainRoads';

const travel = await startTravel('universal-windows');
const { host, user } = travel;

test('a password is masked, and stays on its line', async () => {
  await showModel(host);
  await user.press('Open the menu', 'Open', 'Browse', 'Connect Server');
  const isPassword = ({ id }: { id: number }) => callScripts('__describePyxClientFxJsView', id)?.name === 'Password';
  const field = appUser(host).fields().find(isPassword)!;
  // The typed line break must not end up in the text, which shows that the field keeps to one
  // line.
  field.type('Secret\n');
  expect([field.text, field.isSecure, field.isSingleLine]).toEqual(['Secret', true, true]);
  await user.press('Cancel');
});

async function startIssue(): Promise<void> {
  await user.select(RED);
  await user.open('Issues', 'New issue');
  await user.press('New issue', 'Issue');
}

test.each([
  ['an issue', startIssue],
  ['a clash', () => editClash(user)],
])('an image file can be attached to %s', async (_, openForm) => {
  await showModel(host);
  await openForm();
  const picture = { url: 'data:image/png;base64,AAAA', width: 40, height: 30 };
  // The picker is replaced by one that answers at once, and its name `Leak` is traced into what
  // the attachments keep.
  host.redlining.pickPhoto = async () => ({ name: 'Leak', picture });
  const keep = vi.spyOn(host.attachments, 'keep');
  await user.press('Attachments', 'Add an attachment', 'Add Image', 'Attach this picture', 'Done');
  expect(keep.mock.lastCall).toEqual([[expect.stringContaining('Leak')]]);
});

testModelScreenRoom(host, [[1000, 700]]);
takeMainRoads(travel);
