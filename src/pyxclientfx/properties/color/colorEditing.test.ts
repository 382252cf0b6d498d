/*
 * Exercises colour entry on three levels: a single hex field, the picker with its component fields
 * and sliders, and the property editor that opens the picker in a popup. One host serves all the
 * tests, which type, tap and drag through it and then read back texts, colours and commits. Views
 * are found by class and position, so the order of the fields in the picker matters: the
 * components of the current mode come first and the hex field last.
 */
import { describe, expect, test } from 'vitest';
import { findViews, frameOf, rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { tapText, visibleTexts } from '../../../../test/visibleTexts';
import { EditorStand, leaveField, retype } from '../../../../test/widgets/propertyEditors';
import { SliderControl } from '../../controls/native/SliderControl';
import { ColorModeChoices } from '../../core/enums';
import { PopupContainerView } from '../../popups/PopupContainerView';
import { TextInputView } from '../../text/TextInputView';
import type { PropertyRecord } from '../PropertyRecord';
import { ColorInputView } from './ColorInputView';
import { ColorPickerControl } from './ColorPickerControl';

const host = startFramework();
/**
 * Searches again on each call, since switching the mode changes which fields there are. In RGB
 * mode, positions 0 to 2 are the components and 3 is the hex field.
 */
const fields = () => findViews(TextInputView);
const fieldTexts = () => fields().map((field) => field.GetText());

/**
 * Clears the root view first, so that the positions in `fields()` count from the new picker and
 * not from one that an earlier test left behind.
 */
function addPicker(...options: ConstructorParameters<typeof ColorPickerControl>): ColorPickerControl {
  rootView().RemoveAllViews();
  return rootView().AddView(new ColorPickerControl(...options))!;
}

// Short input is filled up with zeros on the left and gets the alpha FF, and a ninth digit is cut
// off. The G is refused: the field then writes out the value that "#12" had given.
test.each([
  ['#', '#', '000000FF'],
  ['#12', '#12', '000012FF'],
  ['123456789', '12345678', '12345678'],
  ['#12G', '000012FF', '000012FF'],
])('typing "%s" into a hex field shows "%s", which stands for %s', (typed, shown, value) => {
  const field = rootView().AddView(new ColorInputView())!;
  host.type(field, typed);
  expect([field.GetText(), field.GetInternalValue()]).toEqual([shown, value]);
});

describe('the picker', () => {
  // In 33669980 the alpha is 80, which no component shows. The saturation is (153 - 51) / 153,
  // shown as 67. Converted back, 67 % would give a red of about 50 instead of 51, so a field that
  // was not edited must not write its rounded value into the colour.
  test.each([
    ['RGB', ['51', '102', '153']],
    ['HSV', ['210', '67', '60']],
    ['HLS', ['210', '40', '50']],
    ['CMYK', ['67', '33', '0', '40']],
  ] as const)('shows the colour as %s, and visiting the rounded fields does not shift it', (mode, components) => {
    const picker = addPicker('33669980');
    picker.SetEntryContainer(ColorModeChoices[mode]);
    for (const field of fields()) host.type(field, '\n');
    expect(fieldTexts()).toEqual([...components, '33669980']);
  });

  test('a component keeps the alpha and refuses what is out of range; hidden panels catch up', () => {
    const picker = addPicker('00000080');
    picker.SetEntryContainer(ColorModeChoices.HSV);
    // The HSV panel has now been shown once and is hidden again, so it must pick up the change
    // made below.
    picker.SetEntryContainer(ColorModeChoices.RGB);
    // 2 and 25 are accepted on the way, but 256 exceeds 255. Red stays at 25, which is 19 in the
    // hex value and 10 % as the HSV value.
    retype(host, fields()[0], '256');
    picker.SetEntryContainer(ColorModeChoices.HSV);
    expect(fieldTexts()).toEqual(['0', '100', '10', '19000080']);
  });

  // Six digits make the colour opaque, and the text stays as typed. Seven digits are refused,
  // which restores both the colour and the text.
  test.each([
    ['#00FF00', '00FF00FF', ['0', '255', '0', '#00FF00']],
    ['1234567', 'A0B0C080', ['160', '176', '192', 'A0B0C080']],
  ])('leaving the hex field with "%s" gives %s', (typed, hex, texts) => {
    const picker = addPicker('A0B0C080');
    retype(host, fields()[3], typed);
    leaveField(host);
    expect([picker.GetColorManager().GetHex(), fieldTexts()]).toEqual([hex, texts]);
  });

  test('a drag is previewed, and changes the colour on release', () => {
    const color = addPicker().GetColorManager();
    // The second slider is green. Moving to the left edge takes it from 255 to 0.
    host.input.down(findViews(SliderControl)[1]);
    host.input.move({ x: 0, y: 0 });
    expect([color.GetHex(), fieldTexts()]).toEqual(['FFFFFFFF', ['255', '0', '255', 'FF00FFFF']]);
    expect(visibleTexts(host)).toContain('RGB: 255, 0, 255');
    host.input.up();
    expect(color.GetHex()).toBe('FF00FFFF');
  });

  test('a drag includes what was typed into a field that still has the focus', () => {
    addPicker();
    // No Enter follows, so the value is still being edited when the drag starts. Red 16 must end
    // up as 10 in the hex value.
    retype(host, fields()[0], '16');
    host.input.down(findViews(SliderControl)[1]);
    host.input.move({ x: 0, y: 0 });
    host.input.up();
    expect(fieldTexts()).toEqual(['16', '0', '255', '1000FFFF']);
  });

  test('without its optional parts it centres the swatch', async () => {
    const picker = addPicker(0xff0000ff, false, false, false, false, false);
    await host.settle();
    expect(visibleTexts(host).map((text) => text.trim())).toEqual(['R', '255', 'G', '0', 'B', '0']);
    const [, top, , height] = frameOf(picker.GetBackgroundSwatch().GetParent()!);
    // A precision of 0 accepts a difference below 0.5.
    expect(top + height / 2).toBeCloseTo(100, 0);
  });
});

describe('the colour editor', () => {
  async function open(record: PropertyRecord): Promise<EditorStand> {
    const stand = new EditorStand('hexadecimal:colorpicker', record);
    tapText(host, ' ...');
    await host.settle();
    return stand;
  }

  // Missing parts are filled in both ways, between `Value` and the components. A "#" makes a
  // record's value unreadable, so black is shown and nothing is added.
  test.each([
    [{ Red: 0, Green: 128, Blue: 255 }, '#0080FFFF', { Value: '0080FFFF' }],
    [{ Value: 'ff000080' }, '#FF000080', { Red: 255, Green: 0, Blue: 0, Alpha: 128 }],
    [{ Value: 0x00ff00ff }, '#00FF00FF', { Red: 0, Green: 255, Blue: 0, Alpha: 255 }],
    [{ Value: '#FF0000' }, '#000000FF', {}],
    [{}, '#000000FF', {}],
  ])('shows %o as %s and completes the record only from a readable colour', (given, shown, added) => {
    // The editor writes into the record it gets, so it works on a copy and `given` stays usable
    // for the comparison.
    const record = { ...given };
    new EditorStand('hexadecimal:colorpicker', record);
    expect([visibleTexts(host)[0], record]).toEqual([shown, { ...given, ...added }]);
  });

  test.each([false, true])('OK commits a value that is still being typed (the host closes it: %s)', async (closes) => {
    const stand = await open({ Value: 'FF0000' });
    stand.closesOnCommit = closes;
    retype(host, fields()[2], '16');
    tapText(host, 'OK');
    expect([stand.commits, stand.popupEditor]).toEqual([['FF0010FF'], null]);
    expect([visibleTexts(host), rootView().GetViews().length]).toEqual(closes ? [[], 0] : [['#FF0010FF', ' ...'], 1]);
  });

  test('Cancel discards the edit, and the next opening starts from the record', async () => {
    const stand = await open({ Value: 'FF0000' });
    // Enter changes the picker's colour but not the record, so reopening shows 255 again.
    retype(host, fields()[0], '1\n');
    tapText(host, 'Cancel');
    tapText(host, ' ...');
    expect([stand.commits, fieldTexts()]).toEqual([[], ['255', '0', '0', 'FF0000FF']]);
  });

  test('the popup opens above an editor at the bottom, and stays on the screen', () => {
    const { editor } = new EditorStand('hexadecimal:colorpicker', { Value: 'FF0000' });
    editor.SetLeftPosition(0);
    editor.SetTopPosition(700);
    tapText(host, ' ...');
    // The popup's bottom edge, 500 + 200, meets the editor's top at 700.
    expect(frameOf(findViews(PopupContainerView)[0])).toEqual([0, 500, 350, 200]);
  });
});
