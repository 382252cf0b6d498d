/*
 * Exercises the drop-down through simulated taps, drags and key presses on one running app, whose
 * screen is 1024 by 768. Before each test the screen is emptied and a new control added, and its
 * hooks append to `calls`, so expectations can check the order of events as well as the final
 * state. Input handlers take effect at once, but frames are read after `app.run()` has done the
 * layout. Tests that change shared state, such as the screen size, must put it back.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { frameOf, rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { shared } from '../../core/shared';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { View } from '../../views/View';
import { DropDownControl } from './DropDownControl';
import type { DropDownControlOptionView } from './DropDownControlOptionView';

const app = startWidgets();
/**
 * Five options exceed the three rows visible by default, so the list can scroll.
 */
const OPTIONS = ['Pump', 'Valve', 'Tank', 'Column', 'Flare'];
const ROW = 44;

let dropDown: DropDownControl;
let calls: string[];

beforeEach(() => {
  rootView().RemoveAllViews();
  calls = [];
  dropDown = addDropDown();
});

/** Adds a drop-down with five options at (100, 300), 200 wide. */
function addDropDown(): DropDownControl {
  const added = new DropDownControl();
  added.OnCreateOptionView = () => new TextView();
  added.OnConfigureOptionView = (view, position) => (view as TextView).SetText(OPTIONS[position] ?? '');
  added.OnOptionSelected = (index) => calls.push(`selected ${index}`);
  added.OnOpened = () => calls.push('opened');
  added.OnClosed = () => calls.push('closed');
  added.SetLeftPosition(100);
  added.SetTopPosition(300);
  added.SetWidth(200);
  added.SetOptionCount(OPTIONS.length);
  rootView().AddView(added);
  app.run();
  return added;
}

function open(): void {
  dropDown.OpenOptions();
  app.run();
}

/**
 * The assertions hold until the control is destroyed, which sets its view fields to null.
 */
const listFrame = () => frameOf(dropDown.GetOptionsContainer()!);
const rowOf = (index: number) => dropDown.m_optionsListView!.GetItemView(index) as DropDownControlOptionView;
/**
 * The face holds at most one view, because showing another removes the previous one. The result is
 * undefined once the face has been cleared.
 */
const shownText = () => (dropDown.m_currentOptionView!.GetViews()[0] as TextView | undefined)?.GetText();

describe('the list', () => {
  test('opens below the control on a press, and closes on the next one', () => {
    app.input.tap(dropDown);
    app.run();
    // The list overlaps the control by 2, so its top is 300 + 44 - 2 = 342, and three rows make it
    // 132 high.
    expect([dropDown.IsOpen(), listFrame()]).toEqual([true, [100, 300 + ROW - 2, 200, 3 * ROW]]);
    // The open list's blocker covers the screen, so this tap reaches the blocker instead of the
    // control. Closing hides the blocker and keeps it for the next opening.
    app.input.tap(dropDown);
    expect([dropDown.IsOpen(), dropDown.m_modalBlocker!.m_visible]).toEqual([false, false]);
    expect(calls).toEqual(['opened', 'closed']);
  });

  test('can open above the control, shifted and narrowed', () => {
    dropDown.SetOpenUpwards(true);
    dropDown.SetOptionsContainerLeftInset(10);
    dropDown.SetOptionsContainerRightInset(20);
    open();
    // The left inset moves the list from 100 to 110 without narrowing it; the right inset alone
    // reduces the width, from 200 to 180. The top is 300 - 132 + 1 = 169.
    expect(listFrame()).toEqual([110, 300 - 3 * ROW + 1, 180, 3 * ROW]);
    dropDown.SetOptionCount(2);
    app.run();
    // Shrinking an open list aligns it again. The top moves from 169 to 213, and the lower edge
    // stays at 301.
    expect(listFrame()).toEqual([110, 300 - 2 * ROW + 1, 180, 2 * ROW]);
  });

  test('does not open once the pointer has left the control', () => {
    // Moving 300 to the right leaves a control that is 200 wide, so the release is out of bounds.
    app.input.drag(dropDown, 300, 0);
    expect(dropDown.IsOpen()).toBe(false);
  });

  test('selects the option that is pressed', () => {
    open();
    app.input.tap(rowOf(1));
    app.run();
    expect(calls).toEqual(['opened', 'selected 1', 'closed']);
    expect([dropDown.GetSelectedOptionIndex(), shownText()]).toEqual([1, 'Valve']);
  });

  test.each([
    { fit: 'more options than fit', count: 5 },
    { fit: 'two options, which need no scrolling', count: 2 },
  ])('stays open after a swipe at the end of $fit, and selects nothing', ({ count }) => {
    dropDown.SetOptionCount(count);
    open();
    dropDown.m_optionsListView!.ScrollToBottom();
    app.run();
    // At the end of the list nothing can scroll, so the row itself receives the release. The
    // movement of 30 exceeds its tolerance of 10, which marks a swipe.
    app.input.drag(rowOf(count - 1), 0, -30);
    app.run();
    expect([dropDown.IsOpen(), calls]).toEqual([true, ['opened']]);
    app.input.tap(rowOf(count - 1));
    expect(dropDown.GetSelectedOptionIndex()).toBe(count - 1);
  });

  test.each<[string, () => void]>([
    ['a press outside', () => app.input.tap({ x: 900, y: 700 })],
    ['the Escape key', () => app.keyboard.press('Escape')],
    ['the back button, which other listeners also get', () => expect(app.lifecycle('back')).toBe(0)],
  ])('closes on %s', (_name, close) => {
    open();
    close();
    // `CloseOptions` does its work synchronously, so no `app.run()` is needed here.
    expect([dropDown.IsOpen(), calls]).toEqual([false, ['opened', 'closed']]);
  });

  test('can be opened, navigated and selected from with the keyboard', () => {
    const press = (key: string) => {
      app.keyboard.press(key);
      app.run();
    };
    dropDown.SetFocus();
    app.run();
    // The first Enter opens the list and moves the focus there. The second finds no highlighted
    // option and is swallowed. Two Downs highlight options 0 and 1, and Space selects 1.
    for (const key of ['Enter', 'Enter', 'Down', 'Down', 'Space']) press(key);
    expect(calls).toEqual(['opened', 'selected 1', 'closed']);
    expect(View.GetFocusedView()).toBe(dropDown);
    dropDown.SetEnabled(false);
    press('Enter');
    expect(dropDown.IsOpen()).toBe(false);
  });

  test('follows the control when the screen changes', () => {
    // The left edge must be released first, or it would compete with the alignment to the right.
    dropDown.UnsetLeftPosition();
    dropDown.AlignRightToRight(rootView(), 100);
    app.run();
    open();
    // The right edge lies 100 from the screen's edge and the control is 200 wide, hence 300.
    expect(listFrame()[0]).toBe(1024 - 300);
    app.resize(800, 600);
    app.run();
    expect(listFrame()[0]).toBe(800 - 300);
    // The app is shared, and later tests count on the original size.
    app.resize(1024, 768);
    app.run();
  });

  test('lies below the header in its box', () => {
    const header = new TextView();
    header.SetHeight(20);
    dropDown.AddHeaderContainer(header);
    open();
    expect(dropDown.m_optionsListView!.GetTopPosition()).toBe(header.GetBottomPosition());
  });
});

describe('the visible rows', () => {
  const rows = () => dropDown.GetOptionsContainer()!.GetHeight() / dropDown.m_rowHeight;

  test('shrink with the option count, and grow again when the options are reloaded', () => {
    dropDown.SetOptionCount(2);
    dropDown.SetOptionCount(5);
    // Raising the count does not enlarge a list that still has rows. Reloading restores the three
    // rows the owner asked for.
    expect(rows()).toBe(2);
    dropDown.ReloadOptions();
    expect(rows()).toBe(3);
    dropDown.SetOptionCount(2);
    dropDown.SetVisibleOptionRowsCount(5);
    expect(rows()).toBe(5);
    dropDown.SetOptionHeight(30);
    expect([rows(), dropDown.GetHeight(), dropDown.m_optionsListView!.GetRowHeight()]).toEqual([5, 30, 30]);
  });

  test('come back when an empty list, which no press opens, gets options again', () => {
    dropDown.SetOptionCount(0);
    expect(rows()).toBe(0);
    const openOptions = vi.spyOn(dropDown, 'OpenOptions');
    app.input.tap(dropDown);
    // The spy proves that the press arrived, so the list stays closed because its box has no
    // height.
    expect([openOptions.mock.calls.length > 0, dropDown.IsOpen()]).toEqual([true, false]);
    dropDown.SetOptionCount(2);
    expect(rows()).toBe(2);
  });
});

describe('the closed control', () => {
  test('shows the placeholder while nothing is selected', () => {
    dropDown.SetPlaceholderText('Choose');
    expect(shownText()).toBe('Choose');
    dropDown.SelectOption(4);
    dropDown.SetPlaceholderText('Choose a part');
    // With an option selected, the new placeholder is stored but not shown. It appears below, once
    // reloading clears index 4, which is out of range for three options.
    expect(shownText()).toBe('Flare');
    dropDown.SetOptionCount(3);
    dropDown.ReloadOptions(true);
    expect([dropDown.GetSelectedOptionIndex(), shownText()]).toEqual([4, 'Flare']);
    dropDown.ReloadOptions();
    expect([dropDown.GetSelectedOptionIndex(), shownText()]).toEqual([-1, 'Choose a part']);
    dropDown.ClearCurrentOptionView();
    expect(shownText()).toBeUndefined();
  });

  test('refreshes the selected option when the options are reloaded', () => {
    dropDown.SelectOption(0);
    dropDown.OnConfigureOptionView = (view) => (view as TextView).SetText('Pump, new');
    dropDown.ReloadOptions();
    // Reloading fills a new view for the selected option without reporting another selection.
    expect([shownText(), calls]).toEqual(['Pump, new', ['selected 0']]);
  });

  test('is dimmed and ignores presses while disabled', () => {
    dropDown.SetEnabled(false);
    app.input.tap(dropDown);
    expect([dropDown.IsOpen(), dropDown.m_arrowImageView!.GetColor()]).toEqual([
      false,
      ColorScheme.Current.DisabledForegroundColor,
    ]);
    dropDown.SetEnabled(true);
    app.input.tap(dropDown);
    expect(dropDown.IsOpen()).toBe(true);
  });

  test('has the default arrow, a custom one or none', () => {
    const arrow = dropDown.m_arrowImageView!;
    dropDown.SetArrowImage('');
    expect(arrow.m_visible).toBe(false);
    dropDown.SetArrowImage('down.png');
    expect([arrow.m_visible, arrow.GetPathObject()!.GetPath()]).toEqual([true, 'down.png']);
  });
});

describe('destroying the control', () => {
  test.each([
    ['never opened', () => {}],
    ['open', open],
  ])('leaves nothing behind when it was %s', (_name, prepare) => {
    rootView().RemoveAllViews();
    const before = shared.s_views!.size;
    dropDown = addDropDown();
    prepare();
    // Drops the 'opened' entry, so that a hook called during destruction would show up.
    calls.length = 0;
    rootView().RemoveView(dropDown);
    app.run();
    // The blocker is a child of the screen, so an empty root proves that it went with the control.
    expect([shared.s_views!.size, rootView().GetViews().length, calls]).toEqual([before, 0, []]);
    expect(DropDownControl.s_dropDownControlEventsProxy!.m_messageListeners).toEqual([]);
  });

  test('is allowed while an option is being selected', () => {
    dropDown.OnOptionSelected = () => rootView().RemoveView(dropDown);
    open();
    app.input.tap(rowOf(0));
    app.run();
    // The hook destroys the control in the middle of `SelectOption`. It then counts as closed, so
    // 'closed' is not reported.
    expect([dropDown.__destroyed, calls]).toEqual([true, ['opened']]);
    dropDown.SelectOption(1);
    dropDown.OpenOptions();
    expect(dropDown.IsOpen()).toBe(false);
  });
});

test('an owner that creates no option views gets an error', () => {
  expect(() => new DropDownControl().SelectOption(0)).toThrow('UnimplementedPureVirtualFunction');
});

// At top 720 the control ends at 764, leaving 4 below for a list of 132, so it goes above, at 589.
// At top 10 the roomier side is below. At left 900 the list would end at 1100, so it moves to 1024
// - 200 = 824.
test.each([
  ['stays below the control where it fits', 100, 300, false, [100, 300 + ROW - 2]],
  ['opens upwards at the bottom edge', 100, 720, false, [100, 720 - 3 * ROW + 1]],
  ['opens downwards at the top edge', 100, 10, true, [100, 10 + ROW - 2]],
  ['moves left at the right edge', 900, 300, false, [824, 300 + ROW - 2]],
])('the list stays on the screen: it %s', (_, left, top, opensUpwards, position) => {
  dropDown.SetLeftPosition(left);
  dropDown.SetTopPosition(top);
  dropDown.SetOpenUpwards(opensUpwards);
  app.run();
  open();
  const box = dropDown.GetOptionsContainer()!;
  expect([box.GetXPosition(), box.GetYPosition()]).toEqual(position);
});

test('a pressed row loses its highlight when the list starts to scroll', () => {
  open();
  const row = dropDown.m_optionsListView!.GetItemView(1, 0)!;
  const unmarked = row.GetBackgroundColor();
  // Here the list can scroll, so the row's press is cancelled and no release selects an option.
  app.input.drag(row, 0, -40);
  app.run();
  expect([row.GetBackgroundColor(), dropDown.IsOpen()]).toEqual([unmarked, true]);
});
