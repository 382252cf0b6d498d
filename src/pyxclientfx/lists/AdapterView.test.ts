/*
 * Checks how an `AdapterView` counts its items and maintains its selection. Each test starts with
 * a new view whose selection hooks write to `calls`, so the order and the arguments of the
 * notifications can be compared. The selection itself is read through `identifiers`, latest first.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { startWidgets } from '../../../test/startWidgets';
import { View } from '../views/View';
import { AdapterView } from './AdapterView';

startWidgets();

let view: AdapterView;
/** The calls of the selection hooks, as strings. */
let calls: string[];

beforeEach(() => {
  view = new AdapterView();
  calls = [];
  const hooks = [
    'OnRangeSelectionStart',
    'OnRangeSelectionEnd',
    'OnItemSelected',
    'OnItemDeselected',
    'OnSelectionRejected',
    'OnSelectionReset',
  ] as const;
  for (const hook of hooks) {
    // Cuts off `On`, so `OnItemSelected(1, 0, false)` is recorded as `ItemSelected 1 0 false`.
    view[hook] = (...args: unknown[]) => void calls.push(`${hook.slice(2)} ${args.join(' ')}`);
  }
});

function identifiers(): string[] {
  return view.GetSelectedItems().map(({ sectionIndex, index }) => `${sectionIndex}:${index}`);
}

describe('counts', () => {
  it('counts items by section, also in sections that do not exist yet', () => {
    view.SetItemCount(2);
    // Section 3 lies beyond the section count of 1, yet its 5 items enter the total: 2 + 5 = 7.
    view.SetItemCount(5, 3);
    expect([view.GetSectionCount(), view.m_totalItemCount, view.GetItemCount(3), view.GetItemCount(2)]).toEqual([
      1, 7, 5, 0,
    ]);
    // Setting the count drops what is stored for later sections, even though the count was 1
    // before.
    view.SetSectionCount(1);
    expect([view.m_totalItemCount, view.GetItemCount(3)]).toEqual([2, 0]);
  });

  it('releases the resources of its cells once it is empty', () => {
    const cell = new View();
    let releases = 0;
    cell._ReleaseResources = () => void releases++;
    view._PushView(cell);
    view.SetItemCount(1);
    expect(releases).toBe(0);
    // With true as the third argument, the cells are kept until `Update` runs.
    view.SetItemCount(0, 0, true);
    expect(releases).toBe(0);
    view.Update();
    expect(releases).toBe(1);
  });
});

describe('selection', () => {
  it('respects its limit, and changes nothing for an item that is already selected', () => {
    view.SelectItem(1);
    view.SelectItem(2);
    // Item 1 is still selected, so this returns before the reset and records nothing.
    view.SelectItem(1, 0, true);
    // The reset comes before the limit check, which makes room for item 2 under the default limit
    // of 1.
    view._SelectItem(2, 0, true, true);
    expect(calls).toEqual([
      'ItemSelected 1 0 false',
      'SelectionRejected 2 0',
      'SelectionReset true true',
      'ItemSelected 2 0 true',
    ]);
    view.SelectionLimit = null;
    view.SelectRange(3, 5);
    // A lower limit removes nothing: the four selected items stay, and item 9 is refused because 4
    // >= 2.
    view.SelectionLimit = 2;
    view.SelectItem(9);
    expect(identifiers()).toEqual(['0:5', '0:4', '0:3', '0:2']);
  });

  it('returns the last selected item, whichever items were deselected', () => {
    view.SelectionLimit = null;
    expect(view.GetLastSelectedItem()).toEqual({ index: -1, sectionIndex: -1 });
    for (const index of [7, 8, 9]) view.SelectItem(index, 2);
    expect(identifiers()).toEqual(['2:9', '2:8', '2:7']);
    view.DeselectItem(9, 2);
    expect(view.GetLastSelectedItem()).toEqual({ index: 8, sectionIndex: 2 });
    // Deselecting item 7 and selecting it again makes it the latest, ahead of item 8.
    view.ToggleItemSelection(7, 2);
    view.ToggleItemSelection(7, 2);
    expect(identifiers()).toEqual(['2:7', '2:8']);
  });

  it('reports batches', () => {
    view.SelectionLimit = null;
    view.SetSectionCount(2);
    view.SetItemCount(1, 0);
    view.SetItemCount(1, 1);
    view.SelectAllItems();
    // Just index 0 is selected in section 1, so indexes 1 to 5 cause no call.
    view.DeselectRange(0, 5, 1);
    // Index 4 is accepted although the section has one item, as the selection isn't checked
    // against the counts.
    view.SetSelectedItems([{ index: 4, sectionIndex: 1 }]);
    expect(calls).toEqual([
      'RangeSelectionStart true',
      'ItemSelected 0 0 false',
      'ItemSelected 0 1 false',
      'RangeSelectionEnd false',
      'RangeSelectionStart false',
      'ItemDeselected 0 1 false',
      'RangeSelectionEnd false',
      'SelectionReset true false',
      'RangeSelectionStart true',
      'ItemSelected 4 1 false',
      'RangeSelectionEnd false',
    ]);
  });

  it('remaps items that moved, and keeps their order', () => {
    view.SelectionLimit = null;
    view.SelectRange(1, 3);
    calls = [];
    // Items 1 and 3 become 11 and 13. Item 2 becomes 12 and gets false, so its changed descriptor
    // is discarded and it stays 2.
    view._RemapSelectedItems((item) => {
      item.index += 10;
      return item.index !== 12;
    });
    expect(identifiers()).toEqual(['0:13', '0:2', '0:11']);
    expect(calls).toEqual([]);
  });
});
