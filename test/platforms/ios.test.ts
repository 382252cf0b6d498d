import { expect, test } from 'vitest';
import { testModelScreenRoom } from '../app/modelScreenRoom';
import { appUser } from '../appUser';
import { RED } from '../features/openViewport';
import { showModel } from '../features/showModel';
import { startTravel, takeMainRoads } from './takeMainRoads';

const travel = await startTravel('ios');
const { host, user } = travel;

// On the Windows desktop, the host's own date picker lies over the field. On Universal Windows, dates are read-only.
test('a date of a form can be changed', async () => {
  const { names } = appUser(host);
  await showModel(host);
  await user.select(RED);
  await user.open('Issues', 'New issue');
  await user.press('New issue', 'Punch list item');
  const due = names()[names().indexOf('Due') + 1];
  await user.press(due, 'Clear');
  expect(names()).not.toContain(due);
  await user.press('Done');
});

testModelScreenRoom(host, [[1000, 700]]);
takeMainRoads(travel);
