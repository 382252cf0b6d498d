/*
 * Checks how a handler turns what a list reports into selection changes for the host. A small
 * subclass stands for a table; each gesture runs on a new handler, and the messages that reached
 * the host are compared with the expected ones. The last two tests take the other direction, where
 * changes from other sources are applied to the view and must not be echoed.
 */
import { beforeEach, expect, it } from 'vitest';
import { startFramework } from '../../../../test/startFramework';
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import type { NavNodeKey } from '../keys/NavNodeKey';
import type { NavNodeKeySet } from '../keys/NavNodeKeySet';
import { RangeSelectionHandler } from './RangeSelectionHandler';
import { type SelectionChangeEvent, SelectionChangeType } from './SelectionChangeEvent';

const host = startFramework();
const { Add, Remove, Replace, Clear } = SelectionChangeType;
const [a, b]: NavNodeKey[] = ['a', 'b'].map((DisplayLabel) => ({ DisplayLabel }));

/** Connects the unified selection to a table, whose rows are the sub-selection. */
class TableHandler extends RangeSelectionHandler {
  m_followed: [source: string, size: number][] = [];

  override _Select({ Source }: SelectionChangeEvent, keys: NavNodeKeySet): void {
    this.m_followed.push([Source, keys.Size]);
  }

  override _SupplySelectionExtendedData(): object {
    return { RulesetId: 'Items' };
  }

  override _SelectsOnSubSelection(): boolean {
    return true;
  }

  /**
   * Sets the flag that a list sets when a reset begins a new selection. The next addition then
   * goes out as Replace, and later ones as Add; a removal in between leaves the flag set.
   */
  reset(): void {
    this.IsInSelectionChange = true;
  }

  /**
   * The rows between start and end travel as one change. Without rows the outcome depends on the
   * gesture: Clear after a reset or when deselecting, and nothing when selecting without a reset.
   */
  range(isSelection: boolean, ...rows: NavNodeKey[]): void {
    this.OnRangeSelectionStart(isSelection);
    for (const row of rows) {
      if (isSelection) this.AddToSelection(true, [row]);
      else this.RemoveFromSelection(true, [row]);
    }
    this.OnRangeSelectionEnd();
  }
}

beforeEach(() => {
  host.sent.length = 0;
});

function sentChanges(): unknown[] {
  return host.sent.map(({ data }) => {
    expect(data).toMatchObject({ Source: 'table', IsSubSelection: true, ExtendedData: { RulesetId: 'Items' } });
    return [data.ChangeType, ...data.Keys];
  });
}

// In the last case dismissal drops both the collected row and the pending reset, so "b" is sent as
// Add and not as Replace.
it.each<[string, (table: TableHandler) => unknown, unknown[]]>([
  [
    'selects one row alone',
    (t) => [t.reset(), t.AddToSelection(true, [a]), t.AddToSelection(true, [b])],
    [
      [Replace, a],
      [Add, b],
    ],
  ],
  [
    'toggles a row after a reset',
    (t) => [t.reset(), t.RemoveFromSelection(true, [a]), t.AddToSelection(true, [b])],
    [
      [Remove, a],
      [Replace, b],
    ],
  ],
  [
    'selects a range alone',
    (t) => [t.reset(), t.range(true, a, b), t.AddToSelection(true, [a])],
    [
      [Replace, a, b],
      [Add, a],
    ],
  ],
  ['selects a range on top', (t) => t.range(true, a, b), [[Add, a, b]]],
  ['deselects a range', (t) => t.range(false, a, b), [[Remove, a, b]]],
  ['selects an empty set', (t) => [t.reset(), t.range(true)], [[Clear]]],
  ['selects all rows again', (t) => t.range(true), []],
  ['deselects rows that are not selected', (t) => t.range(false), [[Clear]]],
  ['ends a range that never began', (t) => t.OnRangeSelectionEnd(), []],
  [
    'selects on behalf of the program',
    (t) => [
      t.reset(),
      t.OnRangeSelectionStart(true),
      t.AddToSelection(true, [a]),
      t.DismissSelection(),
      t.AddToSelection(true, [b]),
    ],
    [[Add, b]],
  ],
])('a list that %s sends one change per gesture', (_, gesture, changes) => {
  const table = new TableHandler('table');
  gesture(table);
  table.OnDestroy();
  expect(sentChanges()).toEqual(changes);
});

it('applies changes from other sources until it is destroyed', () => {
  const table = new TableHandler('table');
  const { Selection } = PyxClientFx;
  Selection.ReplaceSelection('tree', false, [a, b]);
  Selection.ReplaceSelection('table', true, [a]);
  table.OnDestroy();
  Selection.ClearSelection('tree', false);
  // Only the first of the three changes counts: the second bears the handler's own source name,
  // and the third comes after its destruction.
  expect(table.m_followed).toEqual([['tree', 2]]);
});

it('does not send what its view reports while it applies a change, even when that causes further changes', () => {
  const table = new TableHandler('table');
  // The change from "tree" causes a nested one from "pane". After the inner one ends, the outer is
  // still being applied, so `ClearSelection` must stay silent there too.
  table._Select = ({ Source }) => {
    if (Source === 'tree') PyxClientFx.Selection.ClearSelection('pane', false);
    expect(table.ClearSelection(true)).toBeUndefined();
  };
  PyxClientFx.Selection.ClearSelection('tree', false);
  table._Select = () => {
    throw new Error('broken view');
  };
  expect(() => PyxClientFx.Selection.ClearSelection('tree', false)).toThrow('broken view');
  expect(host.sent.map(({ data }) => data.Source)).toEqual(['tree', 'pane', 'tree']);
  // Sending works again although the view threw, so a failure must not leave the handler muted.
  table.ClearSelection(true);
  expect(host.sent.at(-1)?.data.Source).toBe('table');
  table.OnDestroy();
});
