/*
 * Puts the app's and the library's buttons on a simulated host and checks their colours, widths,
 * back navigation, links and label presses. The tests share the one `host` from `startKit`, show a
 * new view through `show`, and then change its state directly or send it input. Where a result
 * comes only after layout or loaded strings, `host.run` or `host.settle` has to come before the
 * expectation. Platform differences are produced by replacing answers of `uiContext()`, and the
 * back button meets a faked manager.
 */
import { expect, test, vi } from 'vitest';
import type { PortableUiEditTextView } from '../../../../host/views/text/PortableUiEditTextView';
import { show, startKit } from '../../../../test/startKit';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import type { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { ButtonState } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { IconToolButton as LibraryIconToolButton } from '../../../yarrowui/buttons/IconToolButton';
import { OpenBackstageButton as LibraryBackstageButton } from '../../../yarrowui/buttons/OpenBackstageButton';
import { TessivaneBasicTextButton } from '../../../yarrowui/buttons/TessivaneBasicTextButton';
import { TextToolButton as LibraryTextToolButton } from '../../../yarrowui/buttons/TextToolButton';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { LabeledTextField } from '../../../yarrowui/fields/LabeledTextField';
import { UrlLinkButton } from '../../../yarrowui/fields/UrlLinkButton';
import { Theme } from '../theme/Theme';
import { BasicIconButton } from './BasicIconButton';
import { BasicTextButton } from './BasicTextButton';
import { FrontstageBackButton } from './FrontstageBackButton';
import { IconButton } from './IconButton';
import { IconToolButton } from './IconToolButton';
import { OpenBackstageButton } from './OpenBackstageButton';
import { TessivaneIconButton } from './TessivaneIconButton';
import { TessivaneTextToolButton } from './TessivaneTextToolButton';
import { TextToolButton } from './TextToolButton';

const host = startKit();

const { foregroundColor: black, activeForegroundColor: blue, disabledForegroundColor: grey } = Theme;
const { BasicTextButtonBackground: fill, BasicTextButtonHover: hover, DialogButtonDisabled } = ColorScheme.Current;
const red = 0xff0000ff;
const ICON = 'cancel.png';

/**
 * The `!` makes a wrong pairing in the table fail loudly: reading the icon colour of a button
 * without an icon view throws instead of returning a value to compare.
 */
const icon = (button: Button) => button.GetIconView()!.GetColor();
const text = (button: Button) => button.GetLabelView()!.GetTextColor();
const background = (button: Button) => button.GetBackgroundColor();

// A row gives the name, a factory, the reader of the colour in question, the colours at rest,
// under the mouse and disabled, and the opacity once disabled. The factories delay construction
// until the test body runs. For example, the dimming icon goes back to black when disabled and
// drops to 0.4, while the greying icon turns grey and stays at 1.
test.for<[string, () => Button, typeof icon, colors: number[], disabledOpacity: number]>([
  ['library text', () => new LibraryTextToolButton(null, 'A'), text, [blue, black, blue], 1],
  ['library icon', () => new LibraryIconToolButton(null, ICON, null, red), icon, [red, red, red], 1],
  ['library backstage', () => new LibraryBackstageButton(), icon, [black, black, black], 1],
  ['backstage', () => new OpenBackstageButton(), icon, [black, blue, grey], 1],
  ['secondary text', () => new TextToolButton(null, 'A', null, true), text, [black, blue, grey], 1],
  ['primary icon', () => new IconToolButton(null, ICON), icon, [blue, black, blue], 0.4],
  ['dimming icon', () => new IconButton(null, ICON, null, null, red), icon, [black, red, black], 0.4],
  ['greying icon', () => new TessivaneIconButton(null, ICON, null, red), icon, [red, red, grey], 1],
  ['basic icon', () => new BasicIconButton(null, ICON, 10, 20, 0, red), icon, [black, red, black], 1],
  ['basic text', () => new BasicTextButton(), background, [fill, hover, DialogButtonDisabled], 1],
  ['global basic text', () => new TessivaneBasicTextButton(), background, [fill, hover, fill], 1],
])('the %s button has its colours at rest, under the mouse and disabled', ([, create, read, colors, opacity]) => {
  const button = show(create());
  // One button passes through the three states in turn. The mouse-over state is taken away before
  // each step, so the disabled colour is read without a hover. `Disabled` has to be last, because
  // nothing removes it again.
  const seen = [ButtonState.Normal, ButtonState.MouseOver, ButtonState.Disabled].map((state) => {
    button._RemoveState(ButtonState.MouseOver);
    button._AddState(state);
    return read(button);
  });
  expect(seen).toEqual(colors);
  // The button is still disabled here, so this is the opacity of the disabled state and not that
  // of the button at rest.
  expect(button.m_opacity).toBe(opacity);
});

test('a text button with a namespace is blank until its strings arrive', async () => {
  // With a namespace the next two arguments are string keys: the first one ends up as the label,
  // 'Done', and the second one as the tooltip, 'Cancel'.
  const button = show(new BasicTextButton(null, 'Tessivane', 'Text_Done', 'Text_Cancel'));
  // This has to be read before the first `await`, since the strings may have arrived after it.
  expect(button.GetLabelView()!.GetText()).toBe('');
  await host.settle();
  expect([button.GetLabelView()!.GetText(), button.m_tooltip]).toEqual(['Done', 'Cancel']);
});

test.for([true, false])('a button of the title bar has a fixed width on Android: %s', async (isAndroid) => {
  // The answer is replaced before the button is built, so its constructor and `FixWidthOnAndroid`
  // see the same platform.
  vi.spyOn(uiContext(), 'IsAndroidPlatform').mockReturnValue(isAndroid);
  const button = show(new TessivaneTextToolButton(null, 'A'));
  button.FixWidthOnAndroid();
  await host.settle();
  // Off Android the call must leave the button as wide as its label, so the expected width is read
  // from the label and not written as a number.
  expect(button.GetWidth()).toBe(isAndroid ? 120 : button.GetLabelView()!.GetWidth());
});

// The last row leaves out `canGoBack`, and the resulting `undefined` stands for a manager without
// a frontstage.
test.for([
  { stage: 'a browser with earlier pages', canGoBack: true, opensBackstage: false },
  { stage: 'a browser on its first page', canGoBack: false, opensBackstage: true },
  { stage: 'no frontstage', opensBackstage: true },
])('with $stage the back button opens the backstage: $opensBackstage', ({ canGoBack, opensBackstage }) => {
  // The fake stage knows a single control, 'browser'. Its `GoBack` tells whether there was an
  // earlier page to return to; any other id gives `undefined`.
  const stage = { GetControl: (id: string) => (id === 'browser' ? { GoBack: () => canGoBack } : undefined) };
  const button = show(new FrontstageBackButton());
  vi.spyOn(getManager(), 'Frontstage').mockReturnValue(canGoBack === undefined ? null : (stage as never));
  const open = vi.fn();
  vi.spyOn(getManager(), 'Backstage').mockReturnValue({ Open: open } as never);
  host.input.tap(button);
  // `Number` turns the flag into a call count, 1 or 0, so the rows also prove that the backstage
  // stays closed when the browser could go back.
  expect(open).toHaveBeenCalledTimes(Number(opensBackstage));
});

test('the back button fits the name of its page, also on a host that cannot measure text', async () => {
  // A measured width of -1 plays the host that cannot measure text. The button must then take its
  // width from the laid out text view.
  vi.spyOn(TextView.prototype, 'MeasureText').mockReturnValue(-1);
  const button = show(new FrontstageBackButton('Open'));
  await host.settle(1);
  // The width is 44 plus that of the text view: a text view of 60 would give a button of 104.
  expect([button.m_textView!.GetTextSize(), button.GetWidth()]).toEqual([24, 44 + button.m_textView!.GetWidth()]);
});

test('a link follows its text and opens its address once for a tap or for Enter', () => {
  const openUrl = vi.spyOn(host, 'openUrl');
  const link = show(new UrlLinkButton());
  link.Configure({ height: 30, text: { text: 'Register', color: red } });
  // `Configure` sets only a height. The width is left to the text, and it is known only after the
  // `host.run` that follows.
  link.GetWidthFromPlatformTarget();
  host.run();
  expect(link.GetWidth()).toBe(link.m_textView.GetWidth());
  expect(link.m_underline.GetBackgroundColor()).toBe(red);

  host.input.tap(link);
  // Without an address a tap does nothing, so the two calls expected at the end both come from the
  // input after `SetUrl`.
  expect(openUrl).not.toHaveBeenCalled();
  link.SetUrl('https://example.com/');
  host.input.tap(link);
  // A key press goes to the focused view, so the link needs the focus before Enter can reach it.
  link.SetFocus();
  host.keyboard.press('Enter');
  // The whole list of calls is compared, one for the tap and one for Enter. An input that opened
  // the address twice would add a third entry.
  expect(openUrl.mock.calls).toEqual([['https://example.com/'], ['https://example.com/']]);
});

test('on the desktop host a link regains its colour after a hover and a click', () => {
  vi.spyOn(uiContext(), 'IsWpfPlatform').mockReturnValue(true);
  const link = show(new UrlLinkButton(), 100, 30);
  link.Configure({ text: { text: 'Register', color: red } });
  // After the click the mouse is still over the link, so the hover colour and the underline must
  // remain until `leave`.
  host.input.click(link);
  expect([link.m_textView.GetTextColor(), link.m_underline.IsVisible()]).toEqual([hover, true]);
  host.input.leave();
  expect([link.m_textView.GetTextColor(), link.m_underline.IsVisible()]).toEqual([red, false]);
});

// A touch has to bring up the on-screen keyboard once, while a mouse click moves the focus without
// opening it.
test.for([
  ['tap', 1],
  ['click', 0],
] as const)('a %s on the label of a text field focuses the field, and opens %i keyboards', ([press, keyboards]) => {
  const field = show(new LabeledTextField());
  field.Configure({ label: { text: { text: 'E-mail' } } });
  const native = host.nativeOf(field.GetTextField()) as PortableUiEditTextView;
  const openKeyboard = vi.spyOn(native, 'View_RequestKeyboardOpen');
  // The press lands on the label and not on the field itself, so the focus can arrive only if the
  // label passes it on.
  host.input[press](field.GetLabelView());
  host.run();
  // The focus is checked on both sides: the host's keyboard must point at this very native view,
  // and the field must know that it is focused.
  expect([host.keyboard.focused === native, field.m_isFocused]).toEqual([true, true]);
  expect(openKeyboard).toHaveBeenCalledTimes(keyboards);
});
