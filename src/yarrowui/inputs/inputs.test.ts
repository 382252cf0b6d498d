/*
 * Drives the inputs through a simulated host that types, presses keys, clicks, taps and moves the
 * clock. The local `create` functions build a control in the root view and collect its reports in
 * an array, so tests can check their order and number as well as their content. All tests share
 * one host, and the cleanup after each test keeps them apart.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { PortableUiEditTextView } from '../../../host/views/text/PortableUiEditTextView';
import { rootView } from '../../../test/screen';
import { startLibrary } from '../../../test/startLibrary';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { ColorScheme } from '../core/ColorScheme';
import { uiContext } from '../core/uiContext';
import { RenameDialog } from './RenameDialog';
import { YarrowUiFilterDropDown } from './YarrowUiFilterDropDown';
import { YarrowUiSearchBox } from './YarrowUiSearchBox';

const host = startLibrary({ width: 800, height: 600 });

afterEach(() => {
  // Views left behind would show up in the next test's `visibleTexts`, and a mocked platform would
  // change its behaviour.
  rootView().RemoveAllViews();
  vi.restoreAllMocks();
});

describe('the search box', () => {
  function create() {
    // The parameters are static and outlive a test, so each box starts from freshly set ones.
    YarrowUiSearchBox.Initialize('Find', 'search.png', 'cancel.png');
    const box = rootView().AddView(new YarrowUiSearchBox())!;
    const reports: unknown[][] = [];
    box.OnSearchValueChange = (...report) => reports.push(report);
    return { box, reports };
  }

  it('reports a burst of typing once, the return key at once, and nothing after its destruction', () => {
    const { box, reports } = create();
    // The letters come at 0, 100 and 200 ms, so the pause of 250 would end at 450. Enter comes at
    // 300, ahead of it.
    for (const letter of 'abc') {
      host.type(box.m_box, letter);
      host.advance(100);
    }
    host.keyboard.press('Enter');
    expect(reports).toEqual([['abc', false, true, false]]);
    // Reaches 450 ms, when the typing report still arrives, after that of the return key.
    host.advance(150);
    expect(reports.slice(1)).toEqual([['abc', false, false, false]]);

    // Starts a new pause, which the removal of the box cuts short.
    host.type(box.m_box, 'd');
    rootView().RemoveView(box);
    host.advance(250);
    expect(reports).toHaveLength(2);
  });

  // The point 3 below the top lies within the margin of 8, so the press meets the margin button
  // and not the field.
  it.each([
    ['the field', (box: YarrowUiSearchBox) => box.m_box],
    ['the margin', (box: YarrowUiSearchBox) => ({ x: box.GetLeftPosition() + 20, y: box.GetTopPosition() + 3 })],
    ['the icon', (box: YarrowUiSearchBox) => box.m_icon],
  ])('a tap on %s opens the keyboard, a mouse click only focuses the field', (_place, placeOf) => {
    const { box } = create();
    const open = vi.spyOn(host.nativeOf(box.m_box) as PortableUiEditTextView, 'View_RequestKeyboardOpen');
    host.input.click(placeOf(box));
    host.run();
    expect([open.mock.calls.length, box.m_isFocused]).toEqual([0, true]);
    // A focused box ignores requests for the keyboard, so the tap needs the focus gone first.
    host.keyboard.moveFocus(null);
    host.run();
    host.input.tap(placeOf(box));
    expect(open).toHaveBeenCalledOnce();
  });

  it('takes no text while it is disabled', () => {
    const { box, reports } = create();
    box.SetEnabled(false);
    host.input.tap(box.m_box);
    host.type(box.m_box, 'a');
    box.SetEnabled(true);
    host.type(box.m_box, 'b');
    host.advance(250);
    // The text is 'b' and not 'ab': nothing of the first attempt was kept.
    expect(reports).toEqual([['b', false, false, false]]);
  });

  it('keeps its search icon after another box was given a cross', () => {
    const { box } = create();
    const crossed = rootView().AddView(YarrowUiSearchBox.CreateWithIcon('Find', 'cancel.png', ColorScheme.Light))!;
    const icons = [box, crossed].map((each) => {
      const setIcon = vi.spyOn(each.m_icon, 'SetIcon');
      // Setting an empty text makes each box draw its icon for the empty state again, now under
      // the spy.
      each.SetSearchValue('');
      return setIcon.mock.lastCall?.[0];
    });
    expect(icons).toEqual([new ResourcePath('search.png'), new ResourcePath('cancel.png')]);
  });

  it('clears by its button, which focuses the field when there is nothing to clear', () => {
    const { box, reports } = create();
    box.SetSearchValue('pump');
    expect(visibleTexts(host)).toEqual(['pump']);
    // The field had no focus before this tap, so clearing by touch doesn't give it any. The next
    // tap finds no text and asks for the keyboard instead, without a report.
    host.input.tap(box.m_icon);
    expect([visibleTexts(host), box.m_isFocused]).toEqual([['Find'], false]);
    host.input.tap(box.m_icon);
    host.run();
    expect(box.m_isFocused).toBe(true);
    expect(reports).toEqual([
      ['pump', false, false, true],
      ['', true, false, true],
    ]);
  });

  it('goes on taking text after a press on the cross, before or after which the page takes the focus away', () => {
    const { box } = create();
    const loseFocus = () => host.keyboard.moveFocus(null);
    // The first round loses the focus before a mouse click, which focuses the field in any case.
    // The second loses it after a tap, which asks for the keyboard because the field was focused
    // when the tap came.
    for (const steps of [
      [loseFocus, () => host.input.click(box.m_icon)],
      [() => host.input.tap(box.m_icon), loseFocus],
    ]) {
      host.type(box.m_box, 'pump');
      for (const step of steps) step();
      host.run();
      expect([visibleTexts(host), box.m_isFocused]).toEqual([['Find'], true]);
    }
  });

  it('reports how much the iOS keyboard covers, only while it has the focus', () => {
    const { box } = create();
    vi.spyOn(uiContext(), 'IsIosPlatform').mockReturnValue(true);
    box.OnAdjustForKeyboard = vi.fn();
    // The box spans 400 to 448. On a screen 600 high, a keyboard of 200 begins at 400 and covers
    // all 48 of it.
    box.AlignTopToTop(rootView(), 400);
    // Typing nothing serves to focus the field, which starts the watch.
    host.type(box.m_box, '');
    uiContext()._OnShowKeyboardIos(800, 200);
    box.RequestKeyboardClose();
    host.run();
    uiContext()._OnShowKeyboardIos(800, 300);
    expect(box.OnAdjustForKeyboard).toHaveBeenCalledExactlyOnceWith(48);
  });
});

describe('the filter drop-down', () => {
  function create(...labels: string[]) {
    const dropDown = rootView().AddView(new YarrowUiFilterDropDown(40, 300))!;
    dropDown.options = labels.map((DisplayLabel) => ({ DisplayLabel, Sublabel: `about ${DisplayLabel}` }));
    dropDown.Filter();
    // Recorded only from here on, so the -1 reports of the constructor and of the `Filter` call
    // above are left out.
    const picks: number[] = [];
    dropDown.OnFilterOptionSelected = (index) => {
      picks.push(index);
      // Does the owner's part: it writes the chosen label into the input. At -1 the typed text
      // stays.
      if (index >= 0) dropDown.SetOptionText(labels[index]);
    };
    const type = (text: string) => {
      host.type(dropDown.m_textInput, text);
      host.advance(2000);
    };
    return { dropDown, picks, type };
  }

  // 'WALL' is contained in three labels but equals only the first, so position 0 is chosen. 'door'
  // equals two labels, which is no single match and selects nothing.
  it.each([
    ['WALL', ['Wall', 'Wall Type', 'Curtain wall'], 0],
    ['door', ['Door', 'Door'], -1],
    ['roof', [], -1],
  ])('narrows to the labels that contain "%s" and reports the outcome once', (text, offered, pick) => {
    const { dropDown, picks, type } = create('Wall', 'Door', 'Wall Type', 'Curtain wall', 'Door');
    type(text);
    expect(dropDown.filteredOptions.map(({ DisplayLabel }) => DisplayLabel)).toEqual(offered);
    // The list stays closed even with two matches, because the host counts as Android, where
    // typing alone doesn't open it.
    expect([picks, dropDown.IsOpen()]).toEqual([[pick], false]);
    // Typing has switched the validity check on, so a missing selection shows the highlighted
    // border of 3.
    expect([dropDown.IsSelectionValid(), dropDown.GetBorderWidth()]).toEqual(pick < 0 ? [false, 3] : [true, 0]);
  });

  it.each([[[]], [['Wall']]])('takes the focus for a press on its arrow only if it has options: %j', (labels) => {
    const { dropDown } = create(...labels);
    host.input.click(dropDown.m_arrowImageView!);
    host.run();
    expect([dropDown.IsOpen(), host.keyboard.focused !== null]).toEqual([labels.length > 0, labels.length > 0]);
  });

  it('typing replaces the label of the chosen option', () => {
    const { dropDown, picks, type } = create('Wall', 'Door');
    type('wall');
    // The next focus selects the whole label 'Wall', so 'door' replaces it and isn't appended.
    host.keyboard.moveFocus(null);
    host.run();
    type('door');
    expect([dropDown.m_textInput.GetText(), picks]).toEqual(['Door', [0, 1]]);
  });

  it('offers all options again on a press, also after a text that none of them contains', () => {
    const { dropDown, type } = create('Wall', 'Door');
    type('roof');
    host.input.tap(dropDown.m_arrowImageView!);
    expect([dropDown.IsOpen(), dropDown.filteredOptions.length]).toEqual([true, 2]);
  });

  it('opens the matches on return, and reports a choice by its position in the full list', () => {
    const { dropDown, picks, type } = create('Door', 'Wall', 'Wall Type', 'Wall Top');
    type('wall t\n');
    expect(visibleTexts(host)).toEqual(['wall t', 'Wall Type', 'Wall Top']);
    // The first Down enters the list at 'Wall Type', the second moves to 'Wall Top', and Enter
    // chooses it. It is at 1 among the matches but at 3 in the full list, and 3 is reported.
    for (const key of ['Down', 'Down', 'Enter']) host.keyboard.press(key);
    // Gives a delayed search time to run; a further report would show that the written label had
    // been taken for filter text.
    host.advance(250);
    expect([picks, visibleTexts(host), dropDown.IsSelectionValid()]).toEqual([[-1, 3], ['Wall Top'], true]);
  });

  it('lets Tab continue to the next control after the return key has closed the keyboard', () => {
    const [, current, next] = [create('A'), create('B'), create('C')];
    // 'b' equals the only match, so return selects it and opens no list that could hold the focus.
    current.type('b\n');
    host.keyboard.press('Tab');
    host.run();
    expect(next.dropDown.m_isFocused).toBe(true);
  });

  it('opens all options on a tap and leaves the focus in the input', () => {
    const { dropDown, picks } = create('A', 'B', 'C');
    dropDown.Configure({ addOptionsBorder: true, showSublabel: true });
    // With two visible rows, the third option 'C' is missing from the texts below.
    dropDown.SetMaxVisibleOptions(2);
    host.input.tap(dropDown.m_textInput);
    expect([visibleTexts(host), dropDown.m_isFocused]).toEqual([['A', 'about A', 'B', 'about B'], true]);
    tapText(host, 'B');
    // Only the last pick counts, because opening without a selection has already reported -1.
    expect([picks.at(-1), dropDown.IsOpen()]).toEqual([1, false]);
  });

  it('opens while the user goes on typing on hosts other than Android, unless there is only one match', () => {
    vi.spyOn(uiContext(), 'IsAndroidPlatform').mockReturnValue(false);
    const { dropDown, type } = create('Wall', 'Door');
    // 'wa' leaves one option but doesn't equal it, so the list opens. With 'll' added the text
    // equals that option, which is chosen, and there is nothing left to offer.
    type('wa');
    expect([dropDown.IsOpen(), dropDown.m_isFocused]).toEqual([true, true]);
    type('ll');
    expect(dropDown.IsOpen()).toBe(false);
  });
});

describe('the rename dialog', () => {
  it('refuses a blank name, and saves trimmed texts', () => {
    const onSave = vi.fn();
    // A null title takes the default one, and the name of two blanks is empty once trimmed.
    const dialog = new RenameDialog(onSave, null, '  ');
    dialog.ShowAsModalCentered();
    tapText(host, 'Save');
    expect([host.dialogs.topmost?.message, onSave.mock.calls]).toEqual(['Name is required', []]);
    host.dialogs.topmost?.press('OK');

    // The return key in the name input moves the focus on to the description, and the blank before
    // it is trimmed on saving.
    host.type(dialog.m_inputName, 'Roof \n');
    host.run();
    expect(host.keyboard.focused).toBe(host.nativeOf(dialog.m_inputDesc));
    host.type(dialog.m_inputDesc, ' north');
    tapText(host, 'Save');
    expect(onSave).toHaveBeenCalledExactlyOnceWith('Roof', 'north');
    // An empty root view shows that saving has also closed the dialog.
    expect(rootView().GetViews()).toEqual([]);
  });
});
