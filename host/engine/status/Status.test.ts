/*
 * Opens models with and without unreadable geometry, and checks the newest message that the
 * scripts then get from the message log. One host serves all the openings, so its log keeps
 * growing, and asking for a single message picks out the latest.
 */
import { expect, test } from 'vitest';
import { sendRequest } from '../../../src/pyxclientfx/core/bridge/send';
import { startFramework } from '../../../test/startFramework';
import { GEOMETRY_LOST, PROBLEM } from '../ifc/lostGeometry';
import { buildTestModel, readTestModel } from '../model/testModel';
import { Priority } from './MessageLog';

const host = startFramework({ width: 1000, height: 600 });

/** Opens the test model, with some elements whose geometry could not be read. */
async function messagesFor(lost: string[]) {
  const builder = buildTestModel();
  const problem = builder.property(PROBLEM);
  const { classId, model, category } = builder.elements[0];
  // Each label becomes an element without parts, marked as lost by the value of its problem
  // property.
  for (const label of lost)
    builder.add({ classId, model, category, label, values: new Map([[problem, GEOMETRY_LOST]]) });
  host.engine.open(await readTestModel(builder));
  const reply = sendRequest('ClientNotificationsManager.Messages.QueryMessageDetails', { maxMessages: 1 });
  await host.settle();
  return reply;
}

test('opening a model names the elements whose geometry could not be read, if there are any', async () => {
  // With nothing lost, the message about the opening is the last one. Otherwise the warning comes
  // after it.
  expect(await messagesFor([])).toMatchObject([{ briefMsg: 'Opened "Test Model"' }]);
  const one = { priority: Priority.Warning, briefMsg: 'The geometry of 1 element could not be read' };
  // The details are shown as markup, so the "<" of the name is followed by an empty tag that keeps
  // "<b>" from making text bold.
  expect(await messagesFor(['Wall <b>'])).toEqual([{ ...one, detailedMsg: 'Wall <</>b>' }]);
  const [many] = (await messagesFor(Array.from({ length: 1200 }, (_, i) => `Wall ${i}`))) as { detailedMsg: string }[];
  expect(many).toMatchObject({ briefMsg: 'The geometry of 1,200 elements could not be read' });
  // The details name the first 50 elements, Wall 0 to Wall 49, and count the rest: 1200 - 50 =
  // 1150.
  expect(many.detailedMsg.split('\n').slice(-2)).toEqual(['Wall 49', 'And 1,150 more']);
});
