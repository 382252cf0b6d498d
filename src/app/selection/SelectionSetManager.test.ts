import { expect, test } from 'vitest';
import { SelectionSetManager as Manager } from './SelectionSetManager';

test('the list keeps duplicates and tells a number from a text', () => {
  for (const id of [7, 7, '8']) Manager.AddElementToSelection(id);
  expect([Manager.RemoveElementFromSelection(7), Manager.RemoveElementFromSelection(8)]).toEqual([true, false]);
  expect(Manager.GetSelectedElementIds()).toEqual([7, '8']);
  Manager.ClearSelection();
  expect(Manager.GetSelectedElementId()).toBeUndefined();
});
