import { expect, test, vi } from 'vitest';
import { runApp } from '../../../test/startApp';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { ElementInfo } from '../properties/messages';
import { SelectionSetManager as Manager } from './SelectionSetManager';

const host = await runApp();

test('the list keeps duplicates and tells a number from a text', () => {
  for (const id of [7, 7, '8']) Manager.AddElementToSelection(id);
  expect([Manager.RemoveElementFromSelection(7), Manager.RemoveElementFromSelection(8)]).toEqual([true, false]);
  expect(Manager.GetSelectedElementIds()).toEqual([7, '8']);
  Manager.ClearSelection();
  expect(Manager.GetSelectedElementId()).toBeUndefined();
});

test('element information reaches the properties pane, and is dropped silently where there is none', async () => {
  const info = { primaryInstanceLabel: 'Pump' } as ElementInfo;
  host.send('Tessivane.Method.ElementInfo', info);
  await host.settle();
  expect(host.log.filter(({ level }) => level === 'error')).toEqual([]);

  const SetElementInfo = vi.fn();
  const getControl = vi.fn().mockReturnValue({ propertiesPane: { SetElementInfo } });
  getManager().Frontstage()!.GetControl = getControl;
  host.send('Tessivane.Method.ElementInfo', info);
  await host.settle();
  expect(getControl).toHaveBeenCalledWith('PropertiesWidget');
  expect(SetElementInfo.mock.calls).toEqual([[info]]);
});
