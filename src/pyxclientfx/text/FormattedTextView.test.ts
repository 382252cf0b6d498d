import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import type { Host } from '../../../host/createHost';
import type { PortableUiTextView } from '../../../host/views/text/PortableUiTextView';
import { startWidgets } from '../../../test/startWidgets';
import { toArgb } from '../core/colors';
import { LineBreakMode } from '../core/enums';
import { ColorScheme } from '../theming/ColorScheme';
import { ClickableTextView } from './ClickableTextView';
import { FormattedTextView } from './FormattedTextView';
import { Hyperlink } from './Hyperlink';
import { escapeTaggedText } from './taggedText';

let host: Host;
let view: FormattedTextView;

beforeAll(() => {
  host = startWidgets();
});

beforeEach(() => {
  host.log.length = 0;
  view = new FormattedTextView();
});

function native(of: FormattedTextView = view): PortableUiTextView {
  return host.nativeOf<PortableUiTextView>(of);
}

it.each([
  [undefined, '', []],
  ['plain', 'plain', []],
  ['Hello <b>bold</b>', 'Hello bold', [[6, 10, { type: 'bold' }]]],
  [
    '<I>a</i><b>b</B>',
    'ab',
    [
      [0, 1, { type: 'italic' }],
      [1, 2, { type: 'bold' }],
    ],
  ],
  [
    '<b>a<i>b</b>c</i>',
    'abc',
    [
      [0, 2, { type: 'bold' }],
      [1, 3, { type: 'italic' }],
    ],
  ],
  [
    '<b>a<b>b</b>c</b>',
    'abc',
    [
      [0, 3, { type: 'bold' }],
      [1, 2, { type: 'bold' }],
    ],
  ],
  ['1 < 2 <b>x</b> > 0 <', '1 < 2 x > 0 <', [[6, 7, { type: 'bold' }]]],
  ['\u{1F527}<b>x</b></i>', '\u{1F527}x', [[2, 3, { type: 'bold' }]]],
  ['<fg=#00FF00>a</fg>', 'a', [[0, 1, { type: 'color', value: '#FF00FF00' }]]],
  ['<bg="ff000080">a</bg>', 'a', [[0, 1, { type: 'bgcolor', value: '#80FF0000' }]]],
  ['<uri="http://a/?b=c">a</uri>', 'a', [[0, 1, { type: 'hyperlink', uri: 'http://a/?b=c' }]]],
  ['<u>a</u>', 'a', [[0, 1, {}]]],
])('parses %s', (markup, text, runs) => {
  view.SetTaggedText(markup);
  expect(native().text).toBe(text);
  expect(native().runs).toEqual(
    runs.map(([startpos, endpos, transform]) => ({ startpos, endpos, transforms: [transform] })),
  );
  expect(host.log).toEqual([]);
});

it('serialises the runs compactly, with their fields in a fixed order', () => {
  expect(view.BuildJsonFormat('<fg=ABCDEF>a</fg>').displayFormat).toBe(
    '{"indices":[{"startpos":0,"endpos":1,"transforms":[{"type":"color","value":"#FFABCDEF"}]}]}',
  );
});

it('drops and logs unclosed tags and invalid colours', () => {
  view.SetTaggedText('<FG=#00FF00>a</FG><i>b</i><fg=green>c</fg>');
  expect(native().text).toBe('abc');
  expect(native().runs).toEqual([
    { startpos: 1, endpos: 2, transforms: [{ type: 'italic' }] },
    { startpos: 2, endpos: 3, transforms: [] },
  ]);
  expect(host.log.map(({ level, message }) => [level, message])).toEqual([
    ['error', 'Bad formatting tag FG starting at position=0'],
    ['error', 'Bad color in a formatting tag'],
  ]);
});

it('shows escaped text literally', () => {
  const foreign = 'a <uri="http://evil">link</uri> <b> <<i>';
  view.SetTaggedText(`<b>${escapeTaggedText(foreign)}</b>`);
  expect(native().text).toBe(foreign);
  expect(native().runs).toEqual([{ startpos: 0, endpos: foreign.length, transforms: [{ type: 'bold' }] }]);
  expect(host.log).toEqual([]);
});

it('starts in the colour of the scheme, and reports the links that are pressed', () => {
  expect(native().color).toBe(toArgb(ColorScheme.Current.ForegroundColor) >>> 0);
  const onPressed = vi.fn();
  view.OnHyperlinkPressed = onPressed;
  native().pressLink('help:7');
  host.run();
  expect(onPressed).toHaveBeenCalledExactlyOnceWith('help:7');
  expect(view._onHyperlinkPressed('')).toBe(true);
});

it('passes the line break mode to the host, but its subclasses do not', () => {
  const clickable = new ClickableTextView();
  for (const text of [view, clickable]) text.SetTextLineBreakMode(LineBreakMode.Clip);
  expect([native().breakMode, native(clickable).breakMode]).toEqual([LineBreakMode.Clip, LineBreakMode.TruncateTail]);
});

it('makes a whole text clickable', () => {
  const clickable = new ClickableTextView();
  clickable.SetText('Details');
  clickable.SetFormattedText('other', '{"indices":[]}');
  expect(native(clickable).text).toBe('Details');
  const onClicked = vi.fn();
  clickable.OnTextClicked = onClicked;
  native(clickable).pressLink('Details');
  host.run();
  expect(onClicked).toHaveBeenCalledTimes(1);
  clickable.SetText(null);
  expect(native(clickable).text).toBe('');
});

it('links to an address, and refuses an empty one', () => {
  const link = new Hyperlink();
  link.SetURI('https://example.org');
  link.SetText('other');
  link.SetURI('');
  expect(native(link).text).toBe('https://example.org');
  expect(host.log).toEqual([{ level: 'error', namespace: 'Portable UI', message: 'Empty URI is not valid' }]);
});
