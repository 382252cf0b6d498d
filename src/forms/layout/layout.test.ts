/*
 * Builds real forms on a test host and compares the frames that its native views end up with. Most
 * cases go through `flow`, which wraps the children in one flow panel and gives them predictable
 * ids. The expected numbers rest on a window of 400 by 600 and on a padding and spacing of 10.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { startForms } from '../../../test/startForms';
import { pretendPlatform } from '../../../test/startLibrary';
import { Borders, FontWeight } from '../../pyxclientfx/core/enums';
import { uiContext } from '../../yarrowui/core/uiContext';
import type { Button } from '../controls/Button';
import type { Label } from '../controls/Label';
import type { TextField } from '../controls/text/TextField';
import type { ElementDefinition, FormRecord } from '../definitions';

const { host, showForm } = startForms({ width: 400, height: 600 });

afterEach(() => {
  vi.restoreAllMocks();
  // One test widens the window, and the others count on this size.
  host.resize(400, 600);
});

/** Builds children of one type into a flow panel, with the ids "0", "1" and so on. */
async function flow(type: string, children: ElementDefinition[], more?: FormRecord, StyleGroup?: string) {
  // The child is spread last, so an id of its own replaces the numbered one.
  const Children = { [type]: children.map((child, i) => ({ ElementId: String(i), ...child })) };
  const { builder } = await showForm({
    Form: { Controls: { Panel: { LayoutType: 1, StyleGroup, Children } }, ...more },
  });
  // A frame reads left, top, width, height. Rounding turns a width of 201.5 into 202.
  const frameOf = (id: string) => Object.values(host.nativeOf(builder.GetElement(id)!).frame).map(Math.round);
  return { builder, frameOf, frames: () => children.map((_, i) => frameOf(String(i))) };
}

describe('the flow layout', () => {
  const box = (Width: number | string, Height = 40) => ({ Width, Height });
  const half = { ...box(50), IsPercent: true };

  // In the first case the third box leaves 400 - 10 - 180 - (10 + 170) - (10 + 180) = -160, so it
  // wraps and the second is stretched to the right padding, from 200 to 390. A width of 201 leaves
  // -1, which is still tolerated, but 201.5 leaves -1.5 and wraps. The two halves leave exactly 0,
  // so the second one is aligned to the panel's edge at 400. In the last case the lower box starts
  // at 10 + 40 - 20 = 30.
  test.each([
    [
      'wraps, and stretches the last element of a full row',
      [box(180), box('170'), box(180)],
      [
        [10, 10, 180, 40],
        [200, 10, 190, 40],
        [10, 60, 180, 40],
      ],
    ],
    [
      'keeps an element that is too wide by 1',
      [box(180), box(201)],
      [
        [10, 10, 180, 40],
        [200, 10, 201, 40],
      ],
    ],
    [
      'wraps one that is wider still',
      [box(180), box(201.5)],
      [
        [10, 10, 380, 40],
        [10, 60, 202, 40],
      ],
    ],
    [
      'shares a row by percentages',
      [half, half],
      [
        [10, 10, 190, 40],
        [210, 10, 190, 40],
      ],
    ],
    [
      'lines up the bottoms of a row',
      [box(100), box(100, 20)],
      [
        [10, 10, 100, 40],
        [120, 30, 100, 20],
      ],
    ],
  ])('%s', async (_, children, expected) => {
    expect((await flow('Label', children)).frames()).toEqual(expected);
  });

  test('keeps its rows when the window changes, until it is told to flow again', async () => {
    const { builder, frames } = await flow('Label', [box(180), box(180), box(180)]);
    host.resize(800, 600);
    // Longer than both reflow delays together, so a reflow started by the resize would have shown
    // by now.
    await host.settle(50);
    expect(frames()[2][1]).toBe(60);
    builder.ResetFlow();
    expect(frames()[2][1]).toBe(10);
  });

  test('places what is nested relative to its parent', async () => {
    const inner = { ElementId: 'inner', LeftPosition: 8, TopPosition: 4, Height: 30 };
    const fixed = { ElementId: 'fixed', LeftPosition: 5, TopPosition: 50, ...box(60) };
    const { builder, frameOf } = await flow('Panel', [{ ...box(200, 100), Children: { Panel: [inner, fixed] } }]);
    // The outer panel lies at 10, 10. Without a width, `inner` keeps its left distance of 8 on
    // both sides: 200 - 2 * 8 = 184.
    expect([frameOf('inner'), frameOf('fixed')]).toEqual([
      [18, 14, 184, 30],
      [15, 60, 60, 40],
    ]);
    expect(builder.GetElement('inner')?.absoluteWidth).toBe(184);
  });

  test('adds the allowances of each host without changing the definition', async () => {
    const { builder, frames } = await flow('LabeledControl', [box(100)]);
    const definition = box(100);
    builder.BuildLabeledControl(definition, builder.GetRootPanel()!);
    expect([frames()[0][3], definition.Height]).toEqual([45, 40]);
    pretendPlatform('Wpf');
    expect((await flow('Checkbox', [box(100)])).frames()[0].slice(2)).toEqual([60, 30]);
    const tall = await flow('Label', Array(20).fill({ ...box(100), IsPercent: true }));
    // Twenty full rows are estimated at 15 + 20 * 40 = 815, more than the form's height, so room
    // for the scroll bar is kept: 400 - 10 - (10 + 10) = 370.
    expect(tall.frames()[0]).toEqual([10, 10, 370, 46]);
  });
});

describe('styles', () => {
  const StyleGroups = [
    { StyleGroup: { Name: 'Page', BackgroundColor: '#112233', FontColor: '0x44556680', IsBold: true, BorderWidth: 2 } },
    { StyleGroup: { Name: 'Small', FontSize: 9, IsBold: false, BorderSide: 5 } },
  ];

  test('are inherited, merged, and applied to the label of a button', async () => {
    const { builder } = await flow(
      'Button',
      [{ StyleGroup: 'Small' }, { StyleGroup: 'Unknown' }],
      { StyleGroups },
      'Page',
    );
    const [small, plain] = ['0', '1'].map((id) => builder.GetElement(id) as Button);
    // The width of 2 and the background come from "Page", the sides from "Small".
    expect([small.GetBackgroundColor(), small.GetBorderWidth(), small.m_borderWidthMask]).toEqual([0x112233ff, 2, 5]);
    const label = small.GetLabelView() as Label;
    expect([label.GetTextColor(), label.GetTextSize(), label.GetTextWeight()]).toEqual([
      0x44556680,
      9,
      FontWeight.Normal,
    ]);
    // The unknown group leaves the button with the whole style of its parent.
    expect([plain.m_borderWidthMask, plain.GetLabelView()?.GetTextWeight()]).toEqual([Borders.All, FontWeight.Bold]);
    expect(host.log.map(({ message }) => message)).toContain("Control asked for Unknown but it isn't defined");
  });
});

// Each box takes a row of its own, so "4" starts at 10 + 4 * 90 = 370 and ends at 450. The
// keyboard counts as 300 high and leaves 300 of the screen, hence an offset of 150. Box "0" ends
// at 90 and needs no scrolling.
test.each([
  ['stays for an input above the keyboard', '0', 0],
  ['scrolls to an input beneath the keyboard, and back', '4', 150],
])('the form %s', async (_, id, offset) => {
  const { builder } = await flow('TextBox', Array(10).fill({ Width: 300, Height: 80 }));
  builder.m_selectedInput = builder.GetElement(id)!;
  // A keyboard is never taken to be higher than it is wide.
  uiContext()._OnShowKeyboardIos(300, 500);
  // The scroller waits this long before it measures the input.
  await host.settle(5);
  expect(builder.GetRootPanel()?.GetScrollOffset()).toBe(offset);
  uiContext()._OnHideKeyboardIos(0, 0);
  expect(builder.GetRootPanel()?.GetScrollOffset()).toBe(0);
});

test('the form scrolls back when a date pop-up closes that followed the keyboard', async () => {
  const { builder } = await flow('TextBox', Array(10).fill({ Width: 300, Height: 80 }));
  builder.m_selectedInput = builder.GetElement('4')!;
  uiContext()._OnShowKeyboardIos(300, 500);
  await host.settle(5);
  const date = builder.GetElement('5') as TextField;
  builder.m_selectedInput = null;
  date.DisplayDatePicker();
  // Hiding the keyboard must not scroll back while the pop-up is open. The former offset has to be
  // kept until the pop-up closes.
  uiContext()._OnHideKeyboardIos(0, 0);
  expect(builder.GetRootPanel()?.GetScrollOffset()).toBe(150);
  date.HideDatePicker();
  expect(builder.GetRootPanel()?.GetScrollOffset()).toBe(0);
});
