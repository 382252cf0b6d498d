/*
 * Exercises the horizontal and vertical pickers through a running widget host: how they divide
 * their size, keep or recreate buttons, report choices, paint states and widen for long titles.
 * Most tests put a picker on the shared root view with `addPicker`, change it, and call
 * `app.run()` so that layout happens before positions are read. The helpers read the buttons back
 * through `GetButton`, so expectations follow the order of the choices.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { Corners } from '../../core/enums';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { HorizontalButtonPickerView } from './HorizontalButtonPickerView';
import { VerticalButtonPickerView } from './VerticalButtonPickerView';

const app = startWidgets();

const INACTIVE = 0x111111ff;
const ACTIVE = 0x222222ff;
const HOVERED = 0x333333ff;
const PRESSED = 0x444444ff;
/** A colour with the sign bit set, which reaches the host as a negative number. */
const BORDER = 0xff000044;

// The root view is shared by the tests, so pickers left by an earlier one are removed first.
beforeEach(() => rootView().RemoveAllViews());

/** Adds the picker at (100, 100). */
function addPicker<T extends HorizontalButtonPickerView>(picker: T, width: number, height: number): T {
  picker.SetLeftPosition(100);
  picker.SetTopPosition(100);
  picker.SetDimensions(width, height);
  rootView().AddView(picker);
  // Lays the picker out while it is still empty, or with the choices it was given beforehand.
  app.run();
  return picker;
}

const buttonsOf = (picker: HorizontalButtonPickerView) =>
  Array.from({ length: picker.GetNumChoices() ?? 0 }, (_, index) => picker.GetButton(index)!);
const activeOf = (picker: HorizontalButtonPickerView) => buttonsOf(picker).map((button) => button.IsActive());
const titlesOf = (picker: HorizontalButtonPickerView) => buttonsOf(picker).map((_, index) => picker.GetTitleAt(index));
/** Where each button begins and ends on an axis. */
const columnsOf = (picker: HorizontalButtonPickerView) =>
  buttonsOf(picker).map((button) => [button.GetLeftPosition(), button.GetRightPosition()]);
const rowsOf = (picker: HorizontalButtonPickerView) =>
  buttonsOf(picker).map((button) => [button.GetTopPosition(), button.GetBottomPosition()]);

describe('a picker', () => {
  test('shares its width among the buttons, whose borders meet', () => {
    const picker = addPicker(new HorizontalButtonPickerView(), 300, 40);
    picker.SetTitles('One', 'Two', 'Three');
    app.run();
    // Each button gets floor((300 - 3 + 1) / 3) = 99, and each later one starts 1 to the left of
    // its neighbour's end, so that the borders overlap. The last is also tied to the right edge
    // and takes the remainder, here 104.
    expect(columnsOf(picker)).toEqual([
      [100, 199],
      [198, 297],
      [296, 400],
    ]);
    picker.SetWidth(200);
    app.run();
    // Now the width is floor(198 / 3) = 66, so the third button starts at 100 + 2 * 65 = 230.
    expect(columnsOf(picker).at(-1)).toEqual([230, 300]);
  });

  test('shares its height when it is vertical', () => {
    const picker = addPicker(new VerticalButtonPickerView(), 80, 160);
    picker.SetTitles('One', 'Two', 'Three', 'Four');
    app.run();
    // The height is floor((160 + 5 * 1) / 4) = 41 for all but the last button, which fills the 40
    // that are left.
    expect(rowsOf(picker)).toEqual([
      [100, 141],
      [140, 181],
      [180, 221],
      [220, 260],
    ]);
  });

  test.each([
    ['horizontal', () => new HorizontalButtonPickerView(), columnsOf],
    ['vertical', () => new VerticalButtonPickerView(), rowsOf],
  ])('keeps its buttons when it grows, if it is %s', (_name, create, extentsOf) => {
    const picker = addPicker(create(), 100, 100);
    picker.SetTitles('One', 'Two');
    app.run();
    const before = buttonsOf(picker);
    // The picker's size stays the same, so `UpdateLayout` has to reset the stored width; otherwise
    // the layout pass would be skipped and the third button never placed.
    picker.SetNumChoices(3);
    app.run();
    expect(buttonsOf(picker).slice(0, 2)).toEqual(before);
    expect(titlesOf(picker)).toEqual(['One', 'Two', '']);
    const [, second, third] = extentsOf(picker);
    // The second button was the last and reached the far edge. It must give up that alignment and
    // shrink to 32 when horizontal or 34 when vertical.
    expect(second[1] - second[0]).toBeLessThan(40);
    expect(third).toEqual([second[1] - 1, 200]);
  });

  test('reports the first choice when it shrinks, and may be refilled from that callback', () => {
    const picker = addPicker(new HorizontalButtonPickerView(), 300, 40);
    picker.SetTitles('One', 'Two', 'Three', 'Four');
    picker.SelectChoice(3);
    const first = picker.GetButton(0);
    // The refill asks for two choices when the count is already stored as 2, so it does not count
    // as shrinking and the callback is not entered again.
    const picked = vi.fn(() => picker.SetTitles('A', 'B'));
    picker.OnChoicePicked = picked;
    picker.SetNumChoices(2);
    expect(picked.mock.calls).toEqual([[0]]);
    // Four buttons are cut down to one and the second is created anew to get its outer corners, so
    // only the first is the same object.
    expect([titlesOf(picker), activeOf(picker), picker.GetButton(0)]).toEqual([['A', 'B'], [true, false], first]);
    // Shrinking to 0 also reports choice 0. The old callback would refill the picker with two
    // buttons.
    picker.OnChoicePicked = () => {};
    picker.SetNumChoices(0);
    expect(picker.GetViews()).toHaveLength(0);
  });

  test('rounds the corners that buttons share with it', () => {
    const picker = new HorizontalButtonPickerView();
    // The radius is read when a button is created, so it has to be set before the choices.
    picker.SetCornerRadius(4);
    picker.SetNumChoices(1);
    expect(picker.GetButton(0)!.GetCornerRadiusMask()).toBe(Corners.All);
    const column = new VerticalButtonPickerView();
    column.SetCornerRadius(4);
    column.SetNumChoices(3);
    expect(buttonsOf(column).map((button) => [button.GetCornerRadius(), button.GetCornerRadiusMask()])).toEqual([
      [4, Corners.Top],
      [0, Corners.None],
      [4, Corners.Bottom],
    ]);
    // These pickers were never added to the root view, so clearing that view does not destroy
    // them.
    picker._OnDestroy();
    column._OnDestroy();
  });
});

describe('the choice', () => {
  test.each([
    ['horizontal', () => new HorizontalButtonPickerView()],
    ['vertical', () => new VerticalButtonPickerView()],
  ])('is made by a press and survives a resize, if the picker is %s', (_name, create) => {
    const picker = addPicker(create(), 300, 300);
    picker.SetTitles('One', 'Two', 'Three');
    app.run();
    expect(activeOf(picker)).toEqual([true, false, false]);
    const picked = vi.fn();
    picker.OnChoicePicked = picked;
    app.input.tap(picker.GetButton(2)!);
    picker.SetDimensions(200, 200);
    app.run();
    // Each layout pass marks the buttons again from the stored choice. It does so without
    // reporting, hence the single call below.
    expect([activeOf(picker), picker.GetLastSelectedIndex()]).toEqual([[false, false, true], 2]);
    expect(picked.mock.calls).toEqual([[2]]);
  });

  test('without a button marks none', () => {
    const picker = addPicker(new HorizontalButtonPickerView(), 300, 40);
    picker.SetNumChoices(3);
    const picked = vi.fn();
    picker.OnChoicePicked = picked;
    picker.SelectChoice(7);
    // The index is stored and reported even though no button has it; only the marking is skipped.
    expect([activeOf(picker), picker.GetLastSelectedIndex(), picked.mock.calls]).toEqual([
      [false, false, false],
      7,
      [[7]],
    ]);
  });

  test('is not marked at first in a picker that ignores the first one', () => {
    const picker = new HorizontalButtonPickerView();
    picker.IgnoreFirstChoiceAsActiveChoice();
    picker.SetNumChoices(2);
    addPicker(picker, 300, 40);
    expect(activeOf(picker)).toEqual([false, false]);
  });

  test('cannot be changed by the user while the picker is disabled', () => {
    const picker = addPicker(new HorizontalButtonPickerView(), 300, 40);
    picker.SetNumChoices(2);
    app.run();
    picker.SetEnabled(false);
    app.input.tap(picker.GetButton(1)!);
    expect(picker.GetLastSelectedIndex()).toBe(0);
  });
});

test('buttons are painted by their state', () => {
  const picker = new HorizontalButtonPickerView();
  // Colours come before the icons, because creating a button reads the border colour and setting
  // an icon reads the foreground colour and size. The border is passed in signed form, -16777148,
  // and must read back as `BORDER`.
  picker.ConfigureColors({
    inactiveBackgroundColor: INACTIVE,
    activeBackgroundColor: ACTIVE,
    activeForegroundColor: 0xaaaaaaff,
    inactiveMouseOverBackgroundColor: HOVERED,
    pressedColor: PRESSED,
    borderColor: BORDER | 0,
  });
  picker.SetIconSize(16);
  picker.SetIcons(new PlatformResourcePath('ok.png'), new PlatformResourcePath('info.png'));
  addPicker(picker, 300, 40);
  const [first, second] = buttonsOf(picker);
  expect([first.GetBackgroundColor(), first.GetIconView()!.GetColor()]).toEqual([ACTIVE, 0xaaaaaaff]);
  expect([second.GetBackgroundColor(), second.GetBorderColor(), second.GetBorderWidth()]).toEqual([
    INACTIVE,
    BORDER,
    1,
  ]);
  expect(second.GetIconView()!.GetWidth()).toBe(16);

  app.input.move(second, 'mouse');
  expect(second.GetBackgroundColor()).toBe(HOVERED);
  app.input.down(second, 'mouse');
  expect(second.GetBackgroundColor()).toBe(PRESSED);
  app.input.up(undefined, 'mouse');
  app.input.leave();
  // The release chose the second button, so the two have swapped colours.
  expect([first.GetBackgroundColor(), second.GetBackgroundColor()]).toEqual([INACTIVE, ACTIVE]);

  // The active background now equals the border colour, which removes the border of a marked
  // button. The two were given in unsigned and signed form, so the strict comparison relies on
  // both having been packed. Nothing is repainted until `SelectChoice` changes the button's state.
  picker.ConfigureColors({ activeBackgroundColor: BORDER });
  picker.SelectChoice(0);
  expect([first.GetBackgroundColor(), first.GetBorderWidth(), first.GetBorderColor()]).toEqual([BORDER, 0, BORDER]);
  second.SetEnabled(false);
  // A disabled button is painted like a normal one and is not faded.
  expect([second.GetBackgroundColor(), second.m_opacity]).toEqual([INACTIVE, 1]);
});

test('a picker that checks for clipping widens until its titles fit', () => {
  class WideningPicker extends HorizontalButtonPickerView {
    override ShouldCheckForClipping(): boolean {
      return true;
    }
  }
  const picker = addPicker(new WideningPicker(), 60, 40);
  picker.SetTitles('In service', 'Decommissioned and removed');
  // `SetTitles` lays the buttons out before they have labels, and setting a title starts no new
  // pass. The changed width brings one that sees the titles.
  picker.SetWidth(61);
  app.run();
  // The widening sets the picker's width in the middle of a layout pass, so a second run lets the
  // new width settle.
  app.run();
  expect(picker.IsClipping()).toBe(false);
  // Buttons stay equally wide here, so the short title's button grows along with that of the long
  // one.
  expect(picker.GetWidth()).toBeGreaterThan(300);
});
