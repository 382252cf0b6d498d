/*
 * Tests the group dialogs on a widget host without the rest of the app. Some tests show the dialog
 * and work it by taps and typing, letting the host settle before they look at the rows. Others
 * call the dialog's methods directly and check its lists, its button states and what the callbacks
 * receive.
 */
import { expect, it, vi } from 'vitest';
import { startWidgets } from '../../../../test/startWidgets';
import { visibleTexts } from '../../../../test/visibleTexts';
import type { GroupingProperty } from '../messages';
import { CustomGeneratedGroupDialog } from './CustomGeneratedGroupDialog';
import { CustomGroupCreationDialog } from './CustomGroupCreationDialog';
import { showModal } from './dialogParts';
import { OrderingDialog } from './OrderingDialog';
import { PropertyDialog } from './PropertyDialog';

const host = startWidgets();

/**
 * The label doubles as the class name and the display label as the name, and PropertyDialog tells
 * properties apart by that pair.
 */
function property(label: string, displayLabel: string, priority = 0): GroupingProperty {
  return { label, className: label, name: displayLabel, displayLabel, priority };
}

it('offers the properties not chosen yet, filtered by class and by search text together', async () => {
  const onPicked = vi.fn();
  const dialog = new PropertyDialog(onPicked);
  const offer = [
    property('pump', 'Power'),
    property('Pipe', 'Size'),
    property('Pipe', 'Service'),
    property('Pipeline', 'Size'),
  ];
  // Only the Size of Pipe is left out. The Size of Pipeline has the same name but another class,
  // so it stays on offer.
  dialog.SetProperties(offer, [property('Pipe', 'Size')]);
  showModal(dialog);
  const rows = async () => {
    await host.settle();
    return visibleTexts(host, dialog.m_itemList);
  };
  // The sort goes by character codes, so "pump" in lower case comes after both capitalised labels.
  expect(dialog.GetClassNames()).toEqual(['All Classes', 'Pipe', 'Pipeline', 'pump']);
  expect(await rows()).toEqual(['Power', 'Service', 'Size']);
  dialog.selectIndex(0);
  // Option 1 is Pipe, and its text is also contained in "Pipeline", so the rows of both classes
  // stay. The selection made before the filter is gone, hence the disabled OK button.
  dialog.SetFilterOption(1);
  expect(dialog.m_okButton.IsEnabled()).toBe(false);
  expect(await rows()).toEqual(['Service', 'Size']);
  // The capitals show that the search ignores case: "iz" is found in "Size" but not in "Service".
  host.type(dialog.m_searchBar!, 'IZ');
  expect(await rows()).toEqual(['Size']);
  // The options are numbered 0 to 3, so 4 is the first index out of range.
  expect(() => dialog.SetFilterOption(4)).toThrow(RangeError);

  dialog.selectIndex(0);
  await host.settle();
  host.input.tap(host.nativeOf(dialog.m_okButton));
  await host.settle();
  // Row 0 of the filtered list is the Size of Pipeline, the last entry of the whole offer. The
  // index must be applied to the filtered list to find it.
  expect(onPicked).toHaveBeenCalledExactlyOnceWith(offer[3]);
  expect(dialog.Lifetime.IsEnded).toBe(true);
  // The class names went into a copy of the configuration, so the next dialog starts from the
  // plain one.
  expect(PropertyDialog.Configuration.dropDownFilterOptions).toEqual(['All Classes']);
});

it('edits a generated group only after its name and properties have arrived', () => {
  const calls: unknown[] = [];
  const dialog = new CustomGeneratedGroupDialog(
    (list) => calls.push(list),
    (name) => calls.push(name),
  );
  const enabled = () => [dialog.m_okButton.IsEnabled(), dialog.m_addButton.IsEnabled()];
  dialog.SetName('Sizes');
  expect(enabled()).toEqual([false, false]);
  // Sorted by priority these read A, B, C, D.
  dialog.SetProperties([property('X', 'C', 9), property('X', 'A', 2), property('X', 'B', 5), property('X', 'D', 11)]);
  expect(enabled()).toEqual([true, true]);

  dialog.selectIndex(0);
  // Row 0 cannot move up, so this changes nothing; the next call swaps A with B.
  dialog.OnOrderUpButtonClicked();
  dialog.OnOrderDownButtonClicked();
  expect(dialog.GetPropertyStrings()).toEqual(['B', 'A', 'C', 'D']);
  dialog.selectIndex(2);
  dialog.OnDeleteButtonClicked();
  // C was deleted at 2, and D has moved up into its place. Deleting D next leaves no row 2, so the
  // selection ends.
  expect(dialog.m_selectedIndex).toBe(2);
  dialog.OnDeleteButtonClicked();
  expect([dialog.m_selectedIndex, dialog.m_deleteButton.IsVisible()]).toEqual([-1, false]);
  dialog.HandleOk();
  // The name is reported before the list, and the two remaining properties are numbered 0 and 1.
  expect(calls).toEqual(['Sizes', [property('X', 'B', 0), property('X', 'A', 1)]]);
});

it('keeps each priority at its position while groups are moved', () => {
  const groups = [3, 10, 7].map((priority) => ({ id: priority, label: `was ${priority}`, priority }));
  const dialog = new OrderingDialog(() => {});
  dialog.SetValues(groups);
  dialog.selectIndex(0);
  // The group with id 10 starts on top and reaches the bottom after two steps; the third has
  // nowhere to go and must change nothing.
  for (let i = 0; i < 3; i++) dialog.OnOrderDownButtonClicked();
  // Reads the array given to SetValues, which the dialog sorts and swaps in place. The ids have
  // moved, while the priorities still run 10, 7, 3 from the top.
  expect(groups.map(({ id, priority }) => [id, priority])).toEqual([
    [7, 10],
    [3, 7],
    [10, 3],
  ]);
});

it('creates a group only with both a name and a type', async () => {
  const dialog = new CustomGroupCreationDialog(() => {});
  showModal(dialog);
  host.type(dialog.m_textInput, 'Pumps');
  await host.settle();
  // HandleOk is called directly to show that it refuses by itself, whatever the button allows.
  expect([dialog.m_okButton.IsEnabled(), dialog.HandleOk()]).toEqual([false, false]);
  host.input.tap(host.nativeOf(dialog.m_typeButtons[1]));
  await host.settle();
  expect([dialog.m_okButton.IsEnabled(), dialog.m_selectedType]).toEqual([true, 'generatedUDG']);
});
