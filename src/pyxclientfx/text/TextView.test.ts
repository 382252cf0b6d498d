/*
 * Runs labels against a simulated host and compares what the label remembers with what its native
 * counterpart received. One host serves the whole run, while a fresh label is attached to the
 * default container before each test, so settings don't leak from one label to the next. Setters
 * reach the native view at once, but localized strings and layout callbacks arrive later, which is
 * why some tests wait for `host.settle()` or call `host.run()` before they look. The expected
 * widths rest on the host's letter width of half the font size.
 */
import { beforeAll, beforeEach, describe, expect, it } from 'vitest';
import type { Host } from '../../../host/createHost';
import type { PortableUiTextView } from '../../../host/views/text/PortableUiTextView';
import { takeMissing } from '../../../test/missing';
import { startWidgets } from '../../../test/startWidgets';
import {
  FontStyle,
  FontWeight,
  HorizontalAlignment,
  LineBreakMode,
  TextTransform,
  VerticalAlignment,
} from '../core/enums';
import { shared } from '../core/shared';
import { ColorScheme } from '../theming/ColorScheme';
import { PlatformTextStyles } from '../theming/platformStyles';
import { shrinkWhereCut } from './shrinkWhereCut';
import { TextView } from './TextView';

let host: Host;
let label: TextView;

// With a density of 2, padding is sent to the native view in doubled pixels, yet the tests expect
// it back in layout units.
beforeAll(() => {
  host = startWidgets({ density: 2, strings: { Common: { Ok: 'Fine' } } });
});

beforeEach(() => {
  label = new TextView();
  shared.s_context!.GetDefaultViewContext()!.GetContainerView()!.AddView(label);
});

/**
 * The default is evaluated at each call, so it picks up the label of the current test.
 */
function native(view = label): PortableUiTextView {
  return host.nativeOf<PortableUiTextView>(view);
}

it('starts as a single line of black text, centred vertically', () => {
  expect(native()).toMatchObject({
    isSingleLine: true,
    color: 0xff000000,
    horizontalAlignment: 'left',
    verticalAlignment: 'center',
  });
  // The colour counts as set because the constructor itself calls `SetTextColor`; it sets no text,
  // size or padding.
  expect([label.IsTextSet(), label.IsTextColorSet(), label.IsTextSizeSet(), label.IsTextPaddingSet()]).toEqual([
    false,
    true,
    false,
    false,
  ]);
});

it('passes its settings on to the native view', () => {
  label.SetText('Pump 4');
  // A packed colour has its alpha in the last byte, and the host wants it first: 0x11223380
  // becomes 0x80112233.
  label.SetTextColor(0x11223380);
  label.SetStyle(PlatformTextStyles.Mobile.BodyDisabled);
  label.SetTextAlignment(HorizontalAlignment.Right);
  label.SetTextVerticalAlignment(VerticalAlignment.Bottom);
  label.SetTextPadding(1, 2, 3, 4);
  label.SetTextLineBreakMode(LineBreakMode.TruncateHead);
  expect(native()).toMatchObject({
    text: 'Pump 4',
    color: 0x80112233,
    size: 14,
    weight: FontWeight.Light,
    isItalic: true,
    horizontalAlignment: 'right',
    verticalAlignment: 'bottom',
    padding: { left: 1, top: 2, right: 3, bottom: 4 },
    breakMode: LineBreakMode.TruncateHead,
  });
  expect(label.GetTextStyle()).toBe(FontStyle.Italic);
  label.SetText(null);
  expect([label.GetText(), native().text]).toEqual(['', '']);
});

it('stays upper case when it becomes multiline', () => {
  label.SetText('valve');
  label.SetTextTransform(TextTransform.Uppercase);
  // Changing this setting makes the native view lose its transformation, so the label has to send
  // it again.
  label.SetIsMultiline(true);
  expect(native().shownText).toBe('VALVE');
  expect(label.GetText()).toBe('valve');
  // This transform has no native code, so the label passes null, which removes the upper case.
  label.SetTextTransform(TextTransform.NoAutoCapitalization);
  expect(native().shownText).toBe('valve');
});

it('aligns justified text to the left, and logs that', () => {
  label.SetTextAlignment(HorizontalAlignment.Justify);
  expect(native().horizontalAlignment).toBe('left');
  expect(host.log.at(-1)).toMatchObject({
    level: 'info',
    namespace: 'Portable UI',
    message: expect.stringMatching(/^Justified text/),
  });
});

it('takes the colour of the scheme when it is disabled and enabled', () => {
  // The red is not remembered: refreshing the style overwrites it with a colour of the scheme.
  label.SetTextColor(255, 0, 0);
  label.SetEnabled(false);
  expect(label.GetTextColor()).toBe(ColorScheme.Current.DisabledForegroundColor);
  label.SetEnabled(true);
  expect(label.GetTextColor()).toBe(ColorScheme.Current.ForegroundColor);
});

it.each([
  [LineBreakMode.TruncateTail, 'abcdef...'],
  [LineBreakMode.TruncateHead, '...lmnopq'],
  [LineBreakMode.TruncateMiddle, 'abc...opq'],
  [LineBreakMode.Clip, 'abcdefghijklmnopq'],
])('truncates a line that is too long according to break mode %d', (mode, shown) => {
  label.SetTextSize(10);
  label.SetText('abcdefghijklmnopq');
  // Letters are 5 wide at size 10, so nine characters (45) fit and ten (50) don't; each ellipsis
  // counts as three of the nine.
  label.SetWidth(49);
  label.SetTextLineBreakMode(mode);
  expect(native().fittingText).toBe(shown);
});

it('ends a text of several lines in an ellipsis where its height has no room for the next line', () => {
  const text = new TextView(TextView.MultiTextViewType);
  shared.s_context!.GetDefaultViewContext()!.GetContainerView()!.AddView(text);
  text.SetIsMultiline(true);
  text.SetDimensions(80, 40);
  text.SetText('one two three four five six');
  expect(native(text).fittingText).toMatch(/^one two .*\.\.\.$/);
  text.SetHeight(100);
  expect(native(text).fittingText).toBe('one two three four five six');
});

it('shows no ellipsis for an empty label whose padding is wider than the label', () => {
  label.SetText('');
  // The padding takes 40 of the 38 units, so even an empty text has less than no room.
  label.SetWidth(38);
  label.SetTextPadding(20, 0, 20, 0);
  expect(native().fittingText).toBe('');
});

it('leaves the line breaks of multiline labels to the host', () => {
  const text = new TextView(TextView.MultiTextViewType);
  text.SetTextLineBreakMode(LineBreakMode.Clip);
  // The mode is stored for every label, but sent to the host only for the plain view type, so the
  // native view keeps its default.
  expect(text.m_lineBreakMode).toBe(LineBreakMode.Clip);
  expect(native(text).breakMode).toBe(LineBreakMode.TruncateTail);
});

describe('a localized text', () => {
  it('is shown once the host delivers it, and is empty if it is missing', async () => {
    const done: string[] = [];
    // The callback runs after the text has been set, so it already reads the new one.
    label.SetLocalizedText('Ok', 'Common', () => done.push(label.GetText()));
    expect(label.GetText()).toBe('');
    await host.settle();
    label.SetLocalizedText('Nothing', 'Common', () => done.push(label.GetText()));
    await host.settle();
    expect(done).toEqual(['Fine', '']);
    expect(takeMissing()).toEqual(['There is no string "Common/Nothing"']);
  });

  it('is dropped if the label has been destroyed', async () => {
    let isCalled = false;
    label.SetLocalizedText('Ok', 'Common', () => {
      isCalled = true;
    });
    // Destroys the label while its string is still on the way; neither the text nor the callback
    // may follow.
    label._RemoveFromParent();
    await host.settle();
    expect([isCalled, label.GetText()]).toEqual([false, '']);
  });
});

describe('measuring', () => {
  it('returns the single-line width of a text, and the size of its own text within limits', () => {
    label.SetTextSize(20);
    label.SetText('one two');
    expect(label.MeasureText('four', 10)).toBe(20);
    label.SetIsMultiline(true);
    label.SetTextPadding(5, 1, 5, 1);
    // Seven letters of 10 plus 10 of padding give 80. Within a width of 50 the words wrap: three
    // letters plus padding give 40, and two lines of 24 plus 2 give 50.
    expect(label.Measure(0, 0)).toEqual({ width: 80, height: 26 });
    expect(label.Measure(50, 0)).toEqual({ width: 40, height: 50 });
    label._RemoveFromParent();
    // Once the view is destroyed, the host returns no measurement, and the two methods fall back
    // to different values.
    expect([label.MeasureText('four', 10), label.Measure(0, 0)]).toEqual([-1, { width: 0, height: 0 }]);
  });

  it('shrinks the text until it fits, and restores its size when there is room again', () => {
    // With this host's average letter width, the text is ten times as wide as its font size.
    label.SetText('x'.repeat(20));
    // Leaves 200 after the reserve of 24. Size 20 would be exactly 200 wide, but a shrunk text
    // must be narrower than the room, so 19.75 (197.5) is chosen.
    label.SetWidth(224);
    label.SetAutoFontScaling(true);
    expect(native().adjustedSize).toBe(19.75);
    label.SetWidth(1000);
    // Delivers the layout callback that measures again; the starting size of 64 needs 640 and now
    // fits.
    host.run();
    expect(native().adjustedSize).toBeNull();
    label.SetWidth(224);
    // Setting even the same text fits it again at once, without waiting for a layout callback.
    label.SetText('x'.repeat(20));
    expect(native().adjustedSize).toBe(19.75);
    label.SetAutoFontScaling(false);
    expect(native().adjustedSize).toBeNull();
  });

  it('shrinks a text only where it would be cut off', () => {
    label.SetTextSize(20);
    label.SetText('x'.repeat(10));
    label.SetWidth(100);
    // Drops the reserve of 24 for this label, so a text of exactly 100 still fits a width of 100.
    shrinkWhereCut(label);
    expect(native().adjustedSize).toBeNull();
    label.SetWidth(99);
    host.run();
    expect(native().adjustedSize).toBeCloseTo(19.8, 1);
  });

  it('gives a view the size of its text', () => {
    label.SetTextSize(10);
    label.SetText('12345');
    label.UseSystemViewDimensions();
    expect([label.GetWidth(), label.GetHeight()]).toEqual([25, 12]);
    // The view keeps following its text without a second request: seven letters of 5 make 35.
    label.SetText('1234567');
    expect(label.GetWidth()).toBe(35);
  });
});
