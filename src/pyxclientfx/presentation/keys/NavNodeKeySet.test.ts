/*
 * Pins down which keys a set treats as one entry, in what order it keeps them, and how instance
 * keys are parsed, printed and compared. Each row of the first table gives two keys and the size
 * of a set filled with both: 1 if they identify the same thing, 2 if not.
 */
import { expect, it } from 'vitest';
import type { NavNodeKey } from './NavNodeKey';
import { NavNodeKeySet } from './NavNodeKeySet';
import { NavNodeKeysHelper } from './NavNodeKeysHelper';
import { QxInstanceKey } from './QxInstanceKey';

function setOf(...keys: NavNodeKey[]): NavNodeKeySet {
  const set = new NavNodeKeySet();
  set.InitFromArray(keys);
  return set;
}

/**
 * The extra fields are spread last, so a row can add a NodeId or Label that must make no
 * difference for an element.
 */
const element = (QxClassId: number | string, QxInstanceId: number | string, more = {}): NavNodeKey => ({
  ...NavNodeKeysHelper.CreateQxInstanceNodeKey(new QxInstanceKey(QxClassId, QxInstanceId)),
  ...more,
});

const ranged = { Type: 'QxPropertyGroupingNode', NodeId: 1, QxClassId: 2, PropertyName: 'Size', RangeIndex: 0 };

it.each<[string, NavNodeKey, NavNodeKey, number]>([
  ['an element with ids as numbers and as texts', element(12, 3), element('12', '3', { Label: 'Pump' }), 1],
  ['an element in two trees', element(12, 3, { NodeId: 1 }), element(12, 3, { NodeId: 2 }), 1],
  ['two elements', element(12, 3), element(12, 4), 2],
  ['two ranges of a property', ranged, { ...ranged, RangeIndex: 1 }, 2],
  ['two grouped records', { ...ranged, GroupingValue: { x: 1 } }, { ...ranged, GroupingValue: { x: 2 } }, 2],
  [
    'a class under two nodes',
    { Type: 'QxClassGroupingNode', NodeId: 1 },
    { Type: 'QxClassGroupingNode', NodeId: 2 },
    2,
  ],
  ['two labels', { Type: 'SearchNode', NodeId: 1, DisplayLabel: 'a' }, { Type: 'SearchNode', NodeId: 1 }, 2],
  ['other keys of one label', { NodeId: 1, DisplayLabel: 'a', QxClassId: 1 }, { NodeId: 1, DisplayLabel: 'a' }, 1],
])('distinguishes keys by what they identify: %s', (_, first, second, size) => {
  const set = setOf(first, second);
  expect(set.Size).toBe(size);
  // Compares by reference: when both keys are one entry, the first object must have stayed.
  expect(set.AsArray()[0]).toBe(first);
});

it('keeps the order in which keys were added', () => {
  const [a, b] = [element(1, 1), element(1, 2)];
  const set = setOf(a, b);
  set.Remove(a);
  // The key is already gone, so this must change nothing.
  set.Remove(a);
  expect([set.Contains(a), set.Size]).toEqual([false, 1]);
  set.Add(a);
  // The set is its own source here. This works because AsArray copies the keys before
  // InitFromArray clears the map.
  set.InitFromSet(set);
  expect(set.AsArray()).toEqual([b, a]);
  set.Clear();
  expect(set.IsEmpty).toBe(true);
});

it.each([
  ['12;34', ['12', '34']],
  [';', ['', '']],
  ['12', null],
  ['1;2;3', null],
])('reads the instance key "%s"', (text, ids) => {
  const key = QxInstanceKey.ParseKeyFromString(text);
  // A null key passes through the && and is compared with the null of its row.
  expect(key && [key.QxClassId, key.QxInstanceId]).toEqual(ids);
  if (key) expect(QxInstanceKey.PrintKeyToString(key)).toBe(text);
});

it('compares instance keys by type and value', () => {
  const key = new QxInstanceKey(12, 3);
  expect(QxInstanceKey.Equals(key, new QxInstanceKey(12, 3))).toBe(true);
  expect(QxInstanceKey.Equals(key, new QxInstanceKey('12', 3))).toBe(false);
});
