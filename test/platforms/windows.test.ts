/*
 * Runs the app on the Windows desktop and checks that no text field has the focus once a model is
 * open, before `takeMainRoads` adds the shared tests, whose last one looks back on the whole run.
 */
import { expect, test } from 'vitest';
import { PortableUiEditTextView } from '../../host/views/text/PortableUiEditTextView';
import { testModelScreenRoom } from '../app/modelScreenRoom';
import { showModel } from '../features/showModel';
import { startTravel, takeMainRoads } from './takeMainRoads';

const travel = await startTravel('windows');

test('the search of the closed drawer does not take the focus when a model opens', async () => {
  await showModel(travel.host);
  expect(travel.host.keyboard.focused).not.toBeInstanceOf(PortableUiEditTextView);
});

testModelScreenRoom(travel.host, [[1000, 700]]);
takeMainRoads(travel);
