/*
 * Checks expanding, header notification, selection, scrolling and focus of `ExpandableListView` by
 * driving a real list with taps and method calls. Each test gets a fresh list, fills it, and reads
 * back row texts, selection state or the recorded header calls. Changes that await layout show up
 * after `host.run()`, so the order of calls, runs and reads matters.
 */
import { beforeEach, expect, it } from 'vitest';
import { rootView } from '../../../test/screen';
import { startWidgets } from '../../../test/startWidgets';
import { TextView } from '../text/TextView';
import { View } from '../views/View';
import { ExpandableListView } from './ExpandableListView';

const host = startWidgets();

let list: ExpandableListView;
/** The calls of the header hooks: "+1" for section 1 expanded, "-1" for collapsed, "!" if the header is wrong. */
let headerCalls: string[];

beforeEach(() => {
  rootView().RemoveAllViews();
  headerCalls = [];
  list = new ExpandableListView();
  // Hooks can be replaced after construction because the inner list's callbacks look them up on
  // the outer list at call time.
  list.CreateItemView = () => new TextView();
  list.CreateSectionHeaderView = () => new TextView();
  list.ConfigureItemView = (view, position, section, isSelected) =>
    (view as TextView).SetText(`${section}:${position}${isSelected ? '*' : ''}`);
  list.ConfigureSectionHeaderView = (header, section) => (header as TextView).SetText(`${section}`);
  // The header's text is set before it is notified, so a text that differs from the section number
  // means the wrong header was passed.
  const note = (header: View, sign: string, section: number) =>
    headerCalls.push(`${sign}${section}${(header as TextView).GetText() === `${section}` ? '' : '!'}`);
  list.OnSectionExpanded = (header, section) => void note(header, '+', section);
  list.OnSectionCollapsed = (header, section) => void note(header, '-', section);
  list.SetDimensions(200, 400);
  // With 30 for the header, an expanded section 0 has its header at y 0 to 30, row 0 at 30 to 70
  // and row 1 at 70 to 110. The taps rely on this.
  list.SetRowHeight(40);
  list.SetSectionHeaderHeight(30);
  rootView().AddView(list);
});

function fill(...counts: number[]): void {
  // Platform updates are held back until the single `Update`, once every section has its count.
  list.SetSectionCount(counts.length, true);
  for (const [section, count] of counts.entries()) list.SetItemCount(count, section, true);
  list.Update();
  host.run();
}

/**
 * Empties the record too, so each call returns only what happened since the previous one.
 */
function takeLooks(): string {
  const taken = headerCalls.join(' ');
  headerCalls = [];
  return taken;
}

it('expands and collapses a section when its header is pressed', () => {
  fill(2, 3);
  expect(takeLooks()).toBe('-0 -1');
  expect([list.GetItemView(0, 0), list.GetItemCount(0)]).toEqual([null, 2]);
  host.input.tap({ x: 50, y: 15 });
  expect(takeLooks()).toBe('+0');
  host.run();
  expect((list.GetItemView(1, 0) as TextView).GetText()).toBe('0:1');
  // The changed item count makes the list configure its headers again, which repeats the
  // notifications.
  expect(takeLooks()).toBe('+0 -1');
  host.input.tap({ x: 50, y: 15 });
  host.run();
  expect([list.GetItemView(0, 0), list.GetSelectedItemCount()]).toEqual([null, 0]);
});

it('shows nothing before it has sections', () => {
  host.run();
  expect([list.GetSectionCount(), takeLooks()]).toEqual([0, '']);
});

it('shows the selection also in rows that scroll back into view', () => {
  fill(30);
  list.ExpandSection(0);
  list.SelectItem(0, 0);
  list.ScrollToBottom();
  host.run();
  expect(list.GetItemView(0, 0)).toBeNull();
  list.ScrollToTop();
  host.run();
  expect([0, 1].map((index) => (list.GetItemView(index, 0) as TextView).GetText())).toEqual(['0:0*', '0:1']);
});

it('delays notifying a header until the header exists', () => {
  fill(1, 1);
  takeLooks();
  // Section 0 is already collapsed, so this returns early and records nothing.
  list.CollapseSection(0);
  list.SetSectionCount(3, true);
  list.ExpandSection(2, true);
  expect(takeLooks()).toBe('');
  list.Update();
  host.run();
  expect(takeLooks()).toBe('-0 -1 +2');
  // Shrinking drops the state of section 2, so it returns collapsed and empty.
  list.SetSectionCount(2, true);
  list.SetSectionCount(3, true);
  expect([list.IsSectionExpanded(2), list.GetItemCount(2)]).toEqual([false, 0]);
});

it('does not notify a header that has been reused for another section', () => {
  fill(...Array.from({ length: 100 }, () => 1));
  list.ScrollToBottom();
  host.run();
  takeLooks();
  for (let section = 0; section < 5; section++) list.ExpandSection(section, true);
  expect(takeLooks()).not.toContain('!');
  list.ScrollToTop();
  host.run();
  expect(takeLooks()).toContain('+0 +1 +2');
});

it('selects items by press, one at a time, and expands their section if configured to', () => {
  fill(2, 200);
  list.ExpandSection(0);
  host.run();
  host.input.tap({ x: 50, y: 50 });
  // The first item stays selected, since a press does not deselect the previous selection.
  host.input.tap({ x: 50, y: 90 });
  expect(list.GetSelectedItems()).toEqual([{ index: 0, sectionIndex: 0 }]);
  host.input.tap({ x: 50, y: 50 });
  expect(list.GetSelectedItemCount()).toBe(0);

  list.SelectAllItems();
  expect(list.GetSelectedItemCount()).toBe(0);
  // Zero lifts the limit, so 2 + 200 items get selected although section 1 is collapsed.
  list.SetSelectionLimit(0);
  list.SelectAllItems();
  expect([list.GetSelectedItemCount(), list.IsSectionExpanded(1)]).toEqual([202, false]);
  list.ResetSelection();
  list.ExpandSectionOnViewSelection(true);
  list.SelectItem(0, 1);
  expect(list.IsSectionExpanded(1)).toBe(true);
});

it('expands the section of an item that is scrolled into view', () => {
  fill(20, 200);
  list.ScrollItemIntoView(-1, 1);
  expect(list.IsSectionExpanded(1)).toBe(false);
  list.ScrollItemIntoView(150, 1);
  host.run();
  expect((list.GetItemView(150, 1) as TextView).GetText()).toBe('1:150');
});

it('ignores header presses if configured to, and reports the focus of the inner list as its own', () => {
  // Must precede `fill`, because a header gets its press handler when it is created.
  list.SuppressToggleSectionOnHeaderPressGesture();
  fill(2);
  host.input.tap({ x: 50, y: 15 });
  expect(list.IsSectionExpanded(0)).toBe(false);
  list.SetFocusable(true);
  expect(list.SetFocus()).toBe(true);
  host.run();
  expect(View.GetFocusedView()).toBe(list);
  rootView().RemoveView(list);
  host.run();
  expect(list.m_listView.__destroyed).toBe(true);
});
