/*
 * Checks how a button turns pointer and key events into presses, which of its states it shows, and
 * how it places and sizes its label, icon or picture. One app, started when the module loads,
 * serves all the tests, so those that replace the root view's pointer handler or register a theme
 * undo that at their end. Before each test the root view is emptied and gets a new button with a
 * fresh mock as its press handler. Input comes from the app's simulated devices, or from direct
 * calls of the button's underscore methods where the exact order of events matters.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { frameOf, rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { ButtonState, Cursor } from '../../core/enums';
import { shared } from '../../core/shared';
import type { FileView } from '../../images/FileView';
import { AbsolutePath } from '../../images/paths/AbsolutePath';
import { Path } from '../../images/paths/Path';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { Theme } from '../../theming/themes/Theme';
import type { ThemeConfiguration } from '../../theming/themes/themeConfiguration';
import type { View } from '../../views/View';
import { Button } from './Button';

const app = startWidgets({ strings: { texts: { SAVE: 'Save', HINT: '  Saves the view ' } } });
const icon = new PlatformResourcePath('ok.png');

let button: Button;
let pressed: ReturnType<typeof vi.fn<(button: Button, isTouch: boolean) => void>>;

beforeEach(() => {
  // This removes only the child views. A handler set on the root view itself stays until a test
  // resets it.
  rootView().RemoveAllViews();
  button = addButton(new Button());
  pressed = vi.fn();
  button.OnPressed(pressed);
});

/** Adds the button at (100, 100), sized 80 by 40. */
function addButton<T extends Button>(added: T): T {
  added.SetLeftPosition(100);
  added.SetTopPosition(100);
  added.SetDimensions(80, 40);
  rootView().AddView(added);
  app.run();
  return added;
}

describe('press', () => {
  test('is reported for touch and mouse', () => {
    app.input.tap(button);
    app.input.click(button);
    expect(pressed.mock.calls).toEqual([
      [button, true],
      [button, false],
    ]);
  });

  // The pointers use root coordinates, while the button covers x from 100 to 180. The tolerance is
  // exclusive: a move of 15.9 counts, one of exactly 16 doesn't. The bounds are inclusive: x = 180
  // is 80 in the button, equal to its width, and counts; 181 doesn't, although the pointer moved
  // only 6.
  test.each([
    ['a little', { x: 120, y: 120 }, { x: 135.9, y: 120 }, 1],
    ['too far', { x: 120, y: 120 }, { x: 136, y: 120 }, 0],
    ['to the very edge', { x: 175, y: 120 }, { x: 180, y: 120 }, 1],
    ['over the edge', { x: 175, y: 120 }, { x: 181, y: 120 }, 0],
  ])('is reported or not after the pointer moves %s', (_name, from, to, count) => {
    app.input.down(from);
    app.input.up(to);
    expect(pressed).toHaveBeenCalledTimes(count);
  });

  // Both switches are needed, because the bounds and the distance are checked separately, and a
  // release at (300, 300) fails both.
  test('may end anywhere when the checks are off', () => {
    button.SetCheckPointerMoveTolerance(false);
    button.SetAllowPressReleaseOutsideBounds(true);
    app.input.down(button);
    app.input.up({ x: 300, y: 300 });
    expect(pressed).toHaveBeenCalledTimes(1);
  });

  // Down and up are at the same point inside the button, so neither the bounds nor the tolerance
  // can reject the press. What does is that leaving clears the stored down position, and entering
  // doesn't restore it.
  test('is cancelled once the pointer has left, even if it comes back', () => {
    button._OnPointerDown(10, 10, 0, false, false);
    button._OnPointerLeave(90, 10, 0, false, false);
    button._OnPointerEnter(10, 10, 0, false, false);
    button._OnPointerUp(10, 10, 0, false, false);
    expect(pressed).not.toHaveBeenCalled();
  });

  test('is cancelled for good by the host, which may still report the release', () => {
    button._OnPointerDown(10, 10, 0, false, true);
    button._OnPointerCancel(10, 10, 0, false, true);
    button._OnPointerUp(10, 10, 0, false, true);
    expect(pressed).not.toHaveBeenCalled();
  });

  test('is not reported after a long press', () => {
    const longPressed = vi.fn();
    button.OnLongPressed(longPressed);
    app.input.longPress(button);
    expect(longPressed.mock.calls).toEqual([[button, true]]);
    // A disabled button still notes the gesture but doesn't call the handler, so the count stays
    // at 1.
    button.SetEnabled(false);
    app.input.longPress(button);
    expect(longPressed).toHaveBeenCalledTimes(1);
    expect(pressed).not.toHaveBeenCalled();
  });

  test('may destroy the button', () => {
    // The handler runs in the middle of the button's own release handling, which must be able to
    // finish after the button was removed.
    button.OnPressed(() => rootView().RemoveView(button));
    app.input.tap(button);
    app.run();
    expect(button.__destroyed).toBe(true);
  });

  test.each(['Enter', 'Space'])('comes from the key %s, once the button has the focus', (key) => {
    button.SetFocus();
    app.run();
    app.keyboard.down(key);
    expect(button.GetCurrentState()).toBe(ButtonState.Pressed);
    app.keyboard.up(key);
    expect(pressed.mock.calls).toEqual([[button, false]]);
    // The first release cleared the pressed state, so a second one without a key down isn't
    // handled as a press.
    expect(app.keyboard.up(key)).toBe(false);
  });

  // Releasing the key tests the pressed bit, not the state that is shown. A button that shows
  // Active while the key is down therefore still reports the press.
  test.each([
    ['a disabled button', () => new Button(), 0],
    ['an active button that ranks this state first', () => new ActiveFirstButton(), 1],
  ])('by key does not mark %s as pressed', (_name, create, count) => {
    const other = addButton(create());
    other.OnPressed(pressed);
    other.SetActive(true);
    // The expected count also selects the case: 0 stands for the disabled button.
    if (count === 0) other.SetEnabled(false);
    other.SetFocus();
    app.run();
    app.keyboard.press('Enter');
    expect(other.IsPressed()).toBe(false);
    expect(pressed).toHaveBeenCalledTimes(count);
  });

  test('is consumed by the button unless it lets events pass', () => {
    const below = vi.fn(() => true);
    rootView().OnPointerDown = below;
    app.input.tap(button);
    expect(below).not.toHaveBeenCalled();
    button.SetConsumePointerEvents(false);
    app.input.tap(button);
    expect(below).toHaveBeenCalledTimes(1);
    // The root view outlives the test, so a handler that consumes events must not stay on it.
    rootView().OnPointerDown = () => false;
  });
});

class ActiveFirstButton extends Button {
  override _GetButtonStatesPriorityList(): number[] {
    // Active is now in the list twice, which does no harm because the search stops at the first
    // state that is set.
    return [ButtonState.Active, ...super._GetButtonStatesPriorityList()];
  }
}

describe('state', () => {
  test('shows the set state with the highest priority, and restyles on each change', () => {
    const states: number[] = [];
    // push returns the new length, which is at least 1, so the callback asks for the default style
    // each time. The cursor and opacity checked below depend on that.
    button.OnApplyStyle((state) => states.push(state) > 0);
    button.SetActive(true);
    // Setting a state that is already set returns early, so Active is recorded once.
    button.SetActive(true);
    // From here each step sets a state that ranks above the previous ones. In another order, the
    // callback would get the same shown state twice.
    app.input.move(button, 'mouse');
    button.SetFocus();
    app.run();
    app.input.down(button, 'mouse');
    button.SetEnabled(false);
    const { Normal, Active, MouseOver, Focused, Pressed, Disabled } = ButtonState;
    expect(states).toEqual([Normal, Active, MouseOver, Focused, Pressed, Disabled]);
    expect([button.GetCursor(), button.m_opacity]).toEqual([Cursor.Default, 0.4]);
    // The mouse is shared by the tests, so release it and move it off the button.
    app.input.up(undefined, 'mouse');
    app.input.leave();
  });

  test('skips the default style unless the callback asks for it', () => {
    button.OnApplyStyle(() => false);
    button.SetEnabled(false);
    // These are the values from construction, when the default style was applied before there was
    // a callback.
    expect([button.GetCursor(), button.m_opacity]).toEqual([Cursor.Pointer, 1]);
  });

  test('clears the pressed state on losing focus, unless a pointer is down', () => {
    button.SetFocus();
    app.run();
    app.keyboard.down('Enter');
    // The key is never released here. Without this clearing, the button would stay pressed after
    // the focus has gone.
    button._OnFocusLost();
    expect(button.IsPressed()).toBe(false);
    button._OnFocusGained();
    app.input.down(button);
    button._OnFocusLost();
    expect(button.IsPressed()).toBe(true);
    app.input.cancel();
    expect(button.IsPressed()).toBe(false);
  });
});

describe('content', () => {
  test('is an icon at the left and a label in the rest, or an icon in the middle', () => {
    button.SetIcon(icon, 0x000000ff, 16);
    app.run();
    // The icon is centred: 100 + (80 - 16) / 2 = 132 and 100 + (40 - 16) / 2 = 112.
    expect(frameOf(button.GetIconView()!)).toEqual([132, 112, 16, 16]);
    button.SetLabel('OK');
    app.run();
    // Adding the label aligns the icon again, now at the inset: 100 + 8 = 108. The label starts
    // after the icon and the gap, at 108 + 16 + 4 = 128, and reaches the right edge: 180 - 128 =
    // 52.
    expect(frameOf(button.GetIconView()!)).toEqual([108, 112, 16, 16]);
    expect(frameOf(button.GetLabelView()!)).toEqual([128, 100, 52, 40]);
  });

  test('leaves all pointer events to the button', () => {
    button.SetIcon(icon, 0x000000ff, 40);
    button.SetLabel('OK');
    app.run();
    // The icon spans x from 108 to 148 and the label starts at 152, so the two points lie on
    // different content views.
    expect(app.input.findViewAt(110, 120)?.id).toBe(button.GetId());
    expect(app.input.findViewAt(170, 120)?.id).toBe(button.GetId());
  });

  test('is an icon or a picture, never both', () => {
    button.SetImage(new AbsolutePath('/a.png'), 30);
    const image = button.GetImageView()!;
    // The second picture reuses the view, and its 99 is ignored because only a new view is given a
    // size.
    button.SetImage(new AbsolutePath('/b.png'), 99);
    expect([button.GetImageView(), image.GetWidth(), image.GetHeight()]).toEqual([image, 30, 30]);
    button.SetIcon(icon, 0x000000ff, 16);
    expect([image.__destroyed, button.GetImageView()]).toEqual([true, null]);
    button.SetImage(new AbsolutePath('/a.png'), 30);
    expect([button.GetIconView(), button.GetViews()]).toEqual([null, [button.GetImageView()]]);
  });

  test('gives the button its size when the button asks for that', async () => {
    const fitting = new Button();
    fitting.GetWidthFromPlatformTarget();
    fitting.GetHeightFromPlatformTarget();
    fitting.SetLabel('Measured');
    rootView().AddView(fitting);
    await app.settle();
    const { width, height } = fitting.GetLabelView()!.Measure(0, 0);
    expect([fitting.GetWidth(), fitting.GetHeight()]).toEqual([width, height]);
    fitting.SetLabel('Measured again');
    await app.settle();
    expect(fitting.GetWidth()).toBeGreaterThan(width);

    const iconButton = new Button();
    iconButton.GetWidthFromPlatformTarget();
    iconButton.GetHeightFromPlatformTarget();
    // No width is passed, so the size can only come from the loaded picture.
    iconButton.SetIcon(new PlatformResourcePath('widget_pin_16.png'), 0x000000ff);
    rootView().AddView(iconButton);
    await app.settle();
    expect([iconButton.GetWidth(), iconButton.GetHeight()]).toEqual([16, 16]);
  });

  test('has room for a label and the icon beside it, whichever comes first', async () => {
    const label = (fitting: Button) => fitting.SetLabel('Reviewed');
    const mark = (fitting: Button) => fitting.SetIcon(icon, 0x000000ff, 30);
    // The app settles after each step, so the second content joins a button already laid out for
    // the first. Offsets left over from the first layout would show up here.
    for (const steps of [
      [label, mark],
      [mark, label],
    ]) {
      const fitting = new Button();
      fitting.GetWidthFromPlatformTarget();
      fitting.GetHeightFromPlatformTarget();
      rootView().AddView(fitting);
      for (const step of steps) {
        step(fitting);
        await app.settle();
      }
      const { width } = fitting.GetLabelView()!.Measure(0, 0);
      // The width is the inset, the icon, the gap and the measured text. The height is the larger
      // of the text's and the icon's, here the icon's 30.
      expect([fitting.GetWidth(), fitting.GetHeight()]).toEqual([8 + 30 + 4 + width, 30]);
      const middleOf = (view: View) => view.GetTopPosition() + view.GetHeight() / 2;
      expect(middleOf(fitting.GetLabelView()!)).toBe(middleOf(fitting.GetIconView()!));
    }
  });

  test('gives the button its size even when the host loads it synchronously', () => {
    class LoadedPath extends Path {
      override _SetPath(view: FileView): void {
        // Reports success from within SetPath, before the new view has been added to the button.
        view._OnPathSetSuccess('{"width":20,"height":10}');
      }
    }
    for (const show of [
      (fitting: Button) => fitting.SetIcon(new LoadedPath('')),
      (fitting: Button) => fitting.SetImage(new LoadedPath('')),
    ]) {
      const fitting = new Button();
      fitting.GetWidthFromPlatformTarget();
      fitting.GetHeightFromPlatformTarget();
      show(fitting);
      const content = fitting.GetIconView() ?? fitting.GetImageView();
      expect([fitting.GetWidth(), fitting.GetHeight()]).toEqual([20, 10]);
      // This fails if the button stores the new view only after loading it: the button would still
      // take its size from the report, but the content would not be found and would keep its old
      // size.
      expect([content?.GetWidth(), content?.GetHeight()]).toEqual([20, 10]);
    }
  });

  test('and the tooltip may come from the string tables', async () => {
    const arrived = vi.fn();
    button.SetLocalizedLabel('SAVE', 'texts', arrived);
    button.SetLocalizedTooltip('HINT', 'texts', arrived);
    const gone = new Button();
    gone.SetLocalizedLabel('SAVE', 'texts', arrived);
    // The button is destroyed before its text arrives, so it must get no label and its callback
    // must not run. That leaves the two calls for the other button.
    gone._OnDestroy();
    await app.settle();
    expect([button.GetLabelView()!.GetText(), button.m_tooltip]).toEqual(['Save', 'Saves the view']);
    expect([arrived.mock.calls.length, gone.GetLabelView()]).toEqual([2, null]);
    // A missing text leaves the tooltip alone, whereas a blank one removes it.
    button.SetTooltip();
    expect(button.m_tooltip).toBe('Saves the view');
    button.SetTooltip('  ');
    expect(button.m_tooltip).toBeNull();
  });

  test('keeps the label that a theme made while the button was created', () => {
    class LabelTheme extends Theme {
      override GetConfiguration(): ThemeConfiguration {
        return {};
      }
      override OnCreated(view: View): void {
        if (view instanceof Button) view.SetLabel('');
      }
    }
    const theme = new LabelTheme();
    Button.AddTheme(theme);
    const themed = new Button();
    themed.SetLabel('One');
    // If construction reset the label field after the theme had run, SetLabel would add a second
    // label and two views would be listed.
    expect(themed.GetViews()).toEqual([themed.GetLabelView()]);
    // The theme list is shared by all buttons, so a theme left in it would also label the buttons
    // of later tests.
    Button.RemoveTheme(theme);
    expect(shared.s_buttonThemes).toEqual([]);
  });
});
