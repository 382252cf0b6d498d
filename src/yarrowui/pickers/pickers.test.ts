/*
 * Runs the pickers on a test host and checks them through frames, colours, visible texts and
 * callbacks. The cases share one host and one root view, which is emptied after each case. Most
 * input goes through the host as taps or key presses, so the path from a press to the callback is
 * covered too.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { frameOf, rootView } from '../../../test/screen';
import { startLibrary } from '../../../test/startLibrary';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { Corners, FontWeight } from '../../pyxclientfx/core/enums';
import type { View } from '../../pyxclientfx/views/View';
import { PyxClientFxUiHorizontalPicker } from './PyxClientFxUiHorizontalPicker';
import { PyxClientFxUiVerticalPicker } from './PyxClientFxUiVerticalPicker';
import { YarrowUiLanguagePicker } from './YarrowUiLanguagePicker';
import { YarrowUiSegmentedButton } from './YarrowUiSegmentedButton';

const host = startLibrary();
const ACTIVE = 0x008be1ff;
const INACTIVE = 0xf9f9f9ff;

/**
 * Gives the control a fixed size before it joins the root view, so the expected frames can be
 * worked out from these numbers.
 */
function place<Control extends View>(control: Control, width: number, height: number): Control {
  control.SetDimensions(width, height);
  return rootView().AddView(control)!;
}

const backgrounds = (control: View) => control.m_views.map((view) => view.GetBackgroundColor());

afterEach(() => rootView().RemoveAllViews());

describe('the horizontal and vertical pickers', () => {
  it('lay their buttons out with overlapping borders', () => {
    const row = place(new PyxClientFxUiHorizontalPicker(), 255, 30);
    const column = place(new PyxClientFxUiVerticalPicker(), 80, 100);
    row.SetTitles('a', 'b', 'c');
    column.SetTitles('a', 'b', 'c', 'd');
    host.run();
    // A third of 255 is 85. Each later button starts one unit before the previous one ends, at 84
    // and 168, and the last takes what is left: 255 - 168 = 87.
    expect(row.m_views.map(frameOf)).toEqual([
      [0, 0, 85, 30],
      [84, 0, 85, 30],
      [168, 0, 87, 30],
    ]);
    // The third button ends at 50 + 26 = 76, one unit past the start of the fourth, which ends at
    // the full height of 100.
    expect(column.m_views.map(frameOf).slice(2)).toEqual([
      [0, 50, 80, 26],
      [0, 75, 80, 25],
    ]);
    expect(column.m_views[3].GetCornerRadiusMask()).toBe(Corners.Bottom);
  });

  it('mark the choice that is picked by pointer or keyboard, in directly assigned colours too', () => {
    const picker = place(new PyxClientFxUiHorizontalPicker(), 300, 30);
    picker.OnChoicePicked = vi.fn();
    picker.SetTitles('a', 'b', 'c');
    tapText(host, 'b');
    expect(backgrounds(picker)).toEqual([INACTIVE, ACTIVE, INACTIVE]);
    // The active button goes without a border.
    expect(picker.m_views.map((button) => button.GetBorderWidth())).toEqual([1, 0, 1]);

    // The colour is assigned before the next pick and is expected on button 1, which loses the
    // selection by that pick.
    picker.inactiveBackgroundColor = 0x111111ff;
    picker.m_views[2].SetFocus();
    host.run();
    host.keyboard.press('Enter');
    expect(backgrounds(picker).slice(1)).toEqual([0x111111ff, ACTIVE]);
    expect(vi.mocked(picker.OnChoicePicked).mock.calls).toEqual([[1], [2]]);
  });

  it('select the first choice when choices go, down to none', () => {
    const picker = place(new PyxClientFxUiHorizontalPicker(), 300, 30);
    picker.SetTitles('a', 'b', 'c');
    picker.SelectChoice(2);
    picker.SetTitles('x', 'y');
    // Choice 2 no longer exists among two titles, so the selection falls back to 0. The second
    // button is now the last one and has to get the round right corners.
    expect([visibleTexts(host), picker.selectedChoice, picker.m_views[1].GetCornerRadiusMask()]).toEqual([
      ['x', 'y'],
      0,
      Corners.Right,
    ]);
    picker.SetTitles();
    expect(picker.m_views).toEqual([]);
  });

  // Each row gives the symmetry setting, the title and the expected text size. The short title
  // stays at 14, and the long one goes down to 8 in both layouts.
  it.each([
    [true, 'Short', 14],
    [true, 'A title that is far too long for its button', 8],
    [false, 'A title that is far too long for its button', 8],
  ])('shrink only titles that clip, within limits (symmetric: %s, "%s")', (isSymmetric, title, textSize) => {
    const picker = new PyxClientFxUiHorizontalPicker();
    picker.ShouldCheckForClipping = () => true;
    picker.KeepSymmetric = () => isSymmetric;
    picker.SetIcons('list_24.png', 'list_24.png');
    picker.SetTitleAt(0, title);
    place(picker, 120, 30);
    host.run();
    expect([picker.IsClipping(), picker.GetButton(0)?.GetLabelView()?.GetTextSize()]).toEqual([false, textSize]);
    expect(picker.m_views[1].GetWidth()).toBeGreaterThan(picker.iconSize);
  });
});

describe('the language picker', () => {
  it('calls back for picks, but not for a stored choice', () => {
    const onSelected = vi.fn();
    const picker = place(new YarrowUiLanguagePicker(['fr', 'de'], onSelected), 200, 48);
    // This language is not among the offered ones, so the picker shows the automatic choice.
    picker.SelectLanguage('zh-TW');
    expect(visibleTexts(host)).toEqual(['Automatic']);
    picker.SelectLanguage('de');
    expect(visibleTexts(host)).toEqual(['Deutsch', 'German']);
    for (const option of ['Français', 'Automatic']) {
      host.input.tap(picker);
      tapText(host, option);
    }
    // The two calls to `SelectLanguage` leave no trace here. The automatic choice is reported as
    // an empty code.
    expect(onSelected.mock.calls).toEqual([['fr'], ['']]);
  });
});

describe('the segmented button', () => {
  it('moves its one selection and reports only changes', () => {
    const control = rootView().AddView(new YarrowUiSegmentedButton(['a', 'b', 'c'], 100))!;
    control.SetSegmentHeight(30);
    expect([control.GetSelectedSegment(), ...control._buttons.map((button) => button.GetLeftPosition())]).toEqual([
      -1, 0, 99, 198,
    ]);
    tapText(host, 'b');
    // The callback is replaced after the tap on 'b', so it can only see the taps on 'c'. The
    // second of those changes nothing and must stay silent.
    control.OnItemSelected = vi.fn();
    tapText(host, 'c');
    tapText(host, 'c');
    expect(control.OnItemSelected).toHaveBeenCalledExactlyOnceWith(2);
    expect(backgrounds(control)).toEqual([0, 0, ACTIVE]);
    // The segment that lost the selection must lose its bold text as well.
    expect(control._buttons[1].GetLabelView()?.GetTextWeight()).toBe(FontWeight.Normal);
  });
});
