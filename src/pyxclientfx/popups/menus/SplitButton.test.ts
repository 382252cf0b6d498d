/*
 * Exercises the split button on a simulated screen: the sizes of its two parts, the menu and the
 * drop-down that the smaller part opens, the shared hover frame and the cleanup. Most tests place
 * a button of 120 by 24 at (100, 100), so its chevron part has its bottom left corner at (190,
 * 124), from which the popup positions follow. Input goes through the app's simulated pointer, and
 * a run of the app brings the layout up to date before frames are read.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { frameOf, rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import type { DropDownControlOptionView } from '../../controls/dropdown/DropDownControlOptionView';
import { Direction } from '../../core/enums';
import { shared } from '../../core/shared';
import type { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import type { ContextMenu } from './ContextMenu';
import { SplitButton } from './SplitButton';

const app = startWidgets();

beforeEach(() => rootView().RemoveAllViews());

/** Adds the split button at (100, 100). */
function addSplitButton(width: number, height: number, isVertical?: boolean): SplitButton {
  const split = new SplitButton(isVertical);
  split.SetLeftPosition(100);
  split.SetTopPosition(100);
  split.SetDimensions(width, height);
  rootView().AddView(split);
  app.run();
  return split;
}

// Side by side, the width of 120 splits into 90 and 30. Stacked, the height of 24 splits into 18
// and 6, so the second button starts at 118.
test.each([
  ['beside', false, [100, 100, 90, 24], [190, 100, 30, 24]],
  ['below', true, [100, 100, 120, 18], [100, 118, 120, 6]],
])('the chevron takes a quarter, %s the primary button', (_name, isVertical, primary, secondary) => {
  const split = addSplitButton(120, 24, isVertical);
  expect([frameOf(split.GetPrimaryButton()), frameOf(split.GetSecondaryButton())]).toEqual([primary, secondary]);
});

test('the split follows the layout', () => {
  const split = addSplitButton(120, 24);
  // Setting only the width bypasses the SetDimensions override, so the new sizes have to come from
  // the layout callback: 0.75 * 200 = 150.
  split.SetWidth(200);
  app.run();
  expect(split.GetPrimaryButton().GetWidth()).toBe(150);
});

describe('the menu', () => {
  test('opens below the chevron, reports the pick and closes', () => {
    const split = addSplitButton(120, 24);
    const calls: unknown[] = [];
    split.OnPrimaryButtonPressed((_button, isTouch) => calls.push(`primary ${isTouch}`));
    split.OnSecondaryButtonPressed((_button, isTouch) => calls.push(`secondary ${isTouch}`));
    split.OnMenuChoicePicked((index) => calls.push(index));
    split.SetMenuItems([{ Title: 'Level 1' }, { Title: 'Level 2' }]);
    // This look is meant to be lost: pressing the secondary button restores the downward chevron
    // with its default color and size, which the icon check below expects.
    split.SetChevronDirection(Direction.Right, 0xff0000ff, 20, 20);
    // A tap counts as touch and a click as mouse, which is why the handlers report true for the
    // first and false for the second.
    app.input.tap(split.GetPrimaryButton());
    app.input.click(split.GetSecondaryButton());
    app.run();
    const icon = split.GetSecondaryButton().GetIconView()!;
    expect([icon.GetPathObject()!.GetPath(), icon.GetColor(), icon.GetWidth()]).toEqual([
      'pyxclientfx__chevron_down.png',
      0x000000ff,
      10,
    ]);
    const menu = rootView().GetViews().at(-1) as ContextMenu;
    // The left edge is that of the chevron button, 100 + 90. The top is 2 below that button's
    // bottom edge at 124.
    expect(frameOf(menu).slice(0, 2)).toEqual([190, 126]);
    app.input.click(menu.GetMenuContext()!.GetButton(1)!);
    app.run();
    expect(calls).toEqual(['primary true', 'secondary false', 1]);
    // Only the split button is left, so the pick has also closed the menu.
    expect(rootView().GetViews()).toEqual([split]);
    expect(split.GetSecondaryButton().GetBorderWidth()).toBe(0);
  });

  test.each([[null], [[]]])('does not open without items', (items) => {
    const split = addSplitButton(120, 24);
    split.SetMenuItems(items);
    app.input.tap(split.GetSecondaryButton());
    expect(rootView().GetViews()).toHaveLength(1);
  });

  // Items that arrive late are still stored; ShowMenu itself stops at the destroyed view.
  test('does not open for a button that was destroyed before its items arrived', () => {
    const split = addSplitButton(120, 24);
    rootView().RemoveView(split);
    split.SetMenuItems([{ Title: 'Level 1' }]);
    split.ShowMenu();
    expect(rootView().GetViews()).toEqual([]);
  });
});

test('the list of options opens below the chevron', () => {
  const split = addSplitButton(120, 24);
  const selected = vi.fn();
  split.UseDropdown();
  split.CreateDropdown([], selected);
  // Replaces the empty list created just before. With 12 options the height is capped at 10 rows,
  // and the second option has no title, so its row shows an empty text.
  split.CreateDropdown([{ Title: 'Level 1' }, {}, ...Array.from({ length: 10 }, () => ({ Title: 'More' }))], selected);
  app.run();
  app.input.tap(split.GetSecondaryButton());
  app.run();
  const dropDown = split.GetDropdown();
  expect(frameOf(dropDown.GetOptionsContainer()!)).toEqual([190, 124, 120, 10 * dropDown.m_rowHeight]);
  const row = (index: number) => dropDown.m_optionsListView!.GetItemView(index) as DropDownControlOptionView;
  expect([0, 1].map((index) => (row(index).GetChildView() as TextView).GetText())).toEqual(['Level 1', '']);
  app.input.tap(row(1));
  expect([selected.mock.calls, dropDown.IsOpen()]).toEqual([[[1]], false]);
});

test('hovering one button frames both', () => {
  const split = addSplitButton(120, 24);
  const buttons = [split.GetPrimaryButton(), split.GetSecondaryButton()];
  const borders = () => buttons.map((button) => button.GetBorderWidth());
  app.input.move(buttons[0], 'mouse');
  // Both buttons get the border, but only the one under the pointer gets the hover background.
  expect([borders(), buttons[0].GetBackgroundColor()]).toEqual([[1, 1], ColorScheme.Current.PageButtonHoverBackground]);
  app.input.leave();
  expect(borders()).toEqual([0, 0]);
  buttons[0].SetEnabled(false);
  // The split button's style handler has no case for the disabled state, and the button stays
  // fully opaque.
  expect(buttons[0].m_opacity).toBe(1);
});

test('setting no direction removes the chevron', () => {
  const split = addSplitButton(120, 24);
  split.SetChevronDirection(Direction.None);
  expect(split.GetSecondaryButton().GetIconView()!.GetPathObject()).toBeNull();
});

// Covers both owners of a drop-down. In the first split button CreateDropdown has made it a child
// view; in the second it is still the initial one, which has no parent and is released through the
// Lifetime of the split button.
test('a destroyed split button leaves nothing behind', () => {
  const before = shared.s_views!.size;
  const split = addSplitButton(120, 24);
  split.CreateDropdown([{ Title: 'Level 1' }], () => {});
  rootView().RemoveView(split);
  rootView().RemoveView(addSplitButton(120, 24));
  expect(shared.s_views!.size).toBe(before);
});
