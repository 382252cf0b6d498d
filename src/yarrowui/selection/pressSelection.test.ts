/*
 * Checks which rows stay selected after presses in each selection mode, and which hooks are told
 * about it. The press handling is installed once, before any list is created. The tests call
 * OnItemPressed directly with a fresh view, and createList records the hook calls as phrases such
 * as 'select 2'.
 */
import { expect, test } from 'vitest';
import { startWidgets } from '../../../test/startWidgets';
import { SectionListView } from '../../pyxclientfx/lists/SectionListView';
import { View } from '../../pyxclientfx/views/View';
import { GridListSelectionType } from '../core/enums';
import { installPressSelection, setSelectionHooks } from './pressSelection';

startWidgets();
installPressSelection();

const { SingleSelection, SingleSelectionWithDeselect, MultiSelection } = GridListSelectionType;

function createList(type?: number) {
  const list = new SectionListView();
  const calls: string[] = [];
  setSelectionHooks(list, {
    SelectItem: (_view, position) => calls.push(`select ${position}`),
    // The last argument tells a row that gives way to another from one that is deselected for
    // itself.
    DeselectItem: (_view, position, _section, isSelectingOther) =>
      calls.push(`${isSelectingOther ? 'replace' : 'deselect'} ${position}`),
  });
  if (type !== undefined) list.SetSelectionType(type);
  return { list, calls };
}

// The second press on 5 separates the modes: plain single selection ignores it, the other two
// deselect 5. Without a type, presses do nothing.
test.for([
  { type: SingleSelection, told: 'select 2, replace 2, select 5', selected: [5], cleared: ['deselect 5'] },
  { type: SingleSelectionWithDeselect, told: 'select 2, replace 2, select 5, deselect 5', selected: [], cleared: [] },
  { type: MultiSelection, told: 'select 2, select 5, deselect 5', selected: [2], cleared: [] },
  { type: undefined, told: '', selected: [], cleared: [] },
])('pressing 2, 5 and 5 in mode $type selects $selected', ({ type, told, selected, cleared }) => {
  const { list, calls } = createList(type);
  const selection = () => [2, 5].filter((position) => list.IsSelected(position));
  for (const position of [2, 5, 5]) list.OnItemPressed(new View(), position);
  // Taking the calls out with splice leaves the array empty, so the check after DeselectAll sees
  // only what that call reports.
  expect(calls.splice(0).join(', ')).toBe(told);
  expect(selection()).toEqual(selected);

  list.DeselectAll();
  expect([calls, selection()]).toEqual([cleared, []]);
});

test('a multi-selection keeps the same position in several sections', () => {
  const { list } = createList(MultiSelection);
  for (const section of [0, 1]) list.OnItemPressed(new View(), 3, section);
  // Section 2 was never pressed, and leaving the section out does not match a row selected within
  // one.
  expect([0, 1, 2, undefined].map((section) => list.IsSelected(3, section))).toEqual([true, true, false, false]);
});
