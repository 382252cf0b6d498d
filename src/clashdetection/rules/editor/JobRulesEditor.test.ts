/*
 * Runs the rules editor against a started host with an open test model, pressing and typing as a
 * user would, and then compares both the screen and the stored rows. A test adds rules to a fresh
 * job, opens the editor and lets the host settle, so that pending replies arrive before the
 * expectations. The host and the user are shared by the whole file, while the variables for the
 * job and the editor are set anew. Refusals by the host are provoked through the storage failure,
 * which the setup clears again.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { callScripts } from '../../../../host/bridge/scripts';
import { readTestModel } from '../../../../host/engine/model/testModel';
import { PyxClientFxUiRichTextBoxView } from '../../../../host/views/text/PyxClientFxUiRichTextBoxView';
import { appUser } from '../../../../test/appUser';
import { startClashes } from '../../../../test/startClashes';
import { visibleTexts } from '../../../../test/visibleTexts';
import { Promise as FrameworkPromise } from '../../../pyxclientfx/core/Promise';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { l10n } from '../../core/l10n';
import { Utilities } from '../../core/Utilities';
import { isPickerOpen } from '../pickers/pickerDialog';
import { RuleReplacementPicker } from '../pickers/RuleReplacementPicker';
import { RuleParameterDefinitions } from '../RuleParameterDefinitions';
import { type EditedSets, JobRulesEditor } from './JobRulesEditor';

const host = await startClashes();
host.engine.open(await readTestModel());
const user = appUser(host);
let editor: JobRulesEditor;
let jobId: number;

/**
 * Reads the store itself, so that the expectations see what was written and not what the editor
 * shows.
 */
const storedRules = () => host.clashes.use(({ store }) => store.list('Rule', { JobId: jobId }));
const storedJob = () => host.clashes.use(({ store }) => store.require('Job', jobId));
const listedNames = () => editor.rulesScrollView.rules.map(({ summary }) => summary);
/**
 * The last field belongs to the topmost dialog: the tolerance while the editor is alone, the
 * rule's name once a rule dialog is open. The result is undefined if no field is shown, which the
 * read-only test relies on.
 */
const field = () => user.fields().at(-1)!;
const richText = () => user.visibleViews().find((view) => view instanceof PyxClientFxUiRichTextBoxView)!;
const boxOf = (rule: string) => user.controls().find(({ name }) => name === rule)!.view;
const isChecked = (rule: string) => callScripts('__describePyxClientFxJsView', boxOf(rule).id)?.isChecked;

async function pressBox(rule: string): Promise<void> {
  host.input.tap(boxOf(rule));
  await host.settle();
}

/**
 * The rules differ in their names only. The parameter value "Old" is what a later edit has to
 * replace.
 */
async function addRules(...names: string[]): Promise<void> {
  await host.clashes.use(async ({ store }) => {
    const rule = { JobId: jobId, isActive: true, definition: 'AnyModel', parameters: '{"first":{"value":"Old"}}' };
    for (const summary of names) await store.add('Rule', { ...rule, summary });
  });
}

/**
 * Keeps the order that the editor asks for: the job, then the touching settings, and only then the
 * presentation.
 */
async function open(sets?: EditedSets): Promise<void> {
  editor = new JobRulesEditor(sets);
  editor
    .SetSelectedJob(jobId)
    .Then(() => editor.InitializeTouchingTolerance())
    .Then(() => editor.PresentCentered(null, 160, true));
  await host.settle();
}

/**
 * Replaces the whole text and waits. Tests that need entries in quick succession call View_SetText
 * themselves and settle later.
 */
async function enter(text: string): Promise<void> {
  field().View_SetText(text);
  await host.settle();
}

async function pressFirstLink(): Promise<void> {
  richText().pressLink(String(richText().runs[0].transforms[0].uri));
  await host.settle();
}

/** Stands in for the pattern editor, and applies this pattern. */
function pickPattern(value: string) {
  // The value is applied at once, within the press on the link. The spy lasts until
  // restoreAllMocks runs after the test.
  return vi
    .spyOn(RuleParameterDefinitions.LikeExpression, 'editValue')
    .mockImplementation((_old, _parent, set) => set({ value }));
}

/**
 * The last expectation also proves that no second alert was waiting behind the first.
 */
async function expectAlert(message: string): Promise<void> {
  expect(host.dialogs.topmost?.message).toBe(message);
  await user.press('OK');
  expect(host.dialogs.topmost).toBeUndefined();
}

beforeEach(async () => {
  // A failure left over from the test before would also hit the adding of the job below.
  host.storage.failure = null;
  // The tolerance has more digits than the field shows, so writing the shown text back would
  // change it noticeably.
  const job = { Name: 'Job', SuppressTouching: true, TouchingTolerance: 0.0123456789 };
  jobId = await host.clashes.use(({ store }) => store.add('Job', job));
});

afterEach(async () => {
  editor.Dismiss();
  // Work still under way has to end before the spies are removed, or it would run on into the next
  // test.
  await host.settle();
  vi.restoreAllMocks();
});

describe('the list', () => {
  test('is sorted by name, and leaves out rules without a definition', async () => {
    await addRules('beta', 'alpha 2', 'Alpha');
    // Plain objects inherit a member called "toString", so a careless lookup by name would take it
    // for a definition.
    await host.clashes.use(({ store }) =>
      store.add('Rule', { JobId: jobId, definition: 'toString', parameters: '{}' }),
    );
    await open();
    expect(listedNames()).toEqual(['Alpha', 'alpha 2', 'beta']);
  });

  test('shows the empty text if a rule cannot be read', async () => {
    await addRules('Good');
    // A lone brace is not JSON. One such rule makes the whole read fail, which is why "Good" is
    // not listed either.
    await host.clashes.use(({ store }) => store.add('Rule', { JobId: jobId, definition: 'AnyModel', parameters: '{' }));
    await open();
    expect(visibleTexts(host, editor)).toContain(l10n.TEXT_NoItemsFound);
  });

  test('deletes the selected rule, even after its row was reused for another', async () => {
    // The names run from R10 to R49, enough rows for scrolling to reuse them.
    await addRules(...Array.from({ length: 40 }, (_, index) => `R${index + 10}`));
    await open();
    // The second press on the same row takes the selection back, and the buttons that need one
    // disappear.
    await user.press('R11', 'R11');
    expect(editor.deleteRuleButton.IsVisible()).toBe(false);
    await user.press('R11', 'R12');
    editor.rulesScrollView.ScrollToBottom();
    await user.press('Delete rule');
    expect([listedNames().length, listedNames().includes('R12')]).toEqual([39, false]);
    expect(editor.editRuleButton.IsVisible()).toBe(false);
  });

  test('drops a deleted rule at once, and has it again if the host refuses', async () => {
    await addRules('One');
    await open();
    await user.press('One');
    host.storage.failure = new Error('full');
    host.input.tap(user.find('Delete rule'));
    host.run();
    // The host has not settled yet, so the rule is gone from the list before the refusal is known.
    expect(listedNames()).toEqual([]);
    await host.settle();
    await expectAlert(l10n.ALERT_ClashRuleErrorDeletingRule);
    expect(listedNames()).toEqual(['One']);
  });

  test('switches a rule only if the host has stored that', async () => {
    await addRules('One');
    await open();
    await pressBox('One');
    expect(await storedRules()).toMatchObject([{ isActive: false, summary: 'One' }]);
    host.storage.failure = new Error('full');
    // This press asks for true and is refused, so the box has to stay at the stored false.
    await pressBox('One');
    await expectAlert(l10n.TEXT_ErrorUpdatingJob);
    expect(isChecked('One')).toBe(false);
  });

  test('switches a rule at each press, also while the list is read again', async () => {
    await addRules('One');
    await open();
    let answer = () => {};
    const read = Utilities.ExecuteQxSql;
    vi.spyOn(Utilities, 'ExecuteQxSql').mockImplementationOnce((...statement) => {
      const reply = read(...statement);
      // The statement is run right away, so its reply carries the flag from before the press. It
      // is held back until the test calls answer.
      return new FrameworkPromise((resolve) => {
        answer = () => resolve(reply);
      });
    });
    editor.Reload();
    // The write has to wait for the held read. The late list still says true, and the write that
    // follows it must have the last word.
    await pressBox('One');
    answer();
    await host.settle();
    expect([isChecked('One'), await storedRules()]).toMatchObject([false, [{ isActive: false }]]);
    // A press that was never cleared from the editor's record would show up here, as this one must
    // lead back to true.
    await pressBox('One');
    expect([isChecked('One'), await storedRules()]).toMatchObject([true, [{ isActive: true }]]);
  });
});

describe('the rule dialogs', () => {
  test('a new rule needs a template, a name and its parameters, and is inserted once', async () => {
    await addRules('Rule 001', 'rule 002', 'Rule 003');
    await open();
    await user.press('New rule', 'OK');
    await expectAlert(l10n.ALERT_ClashRuleInvalidTemplateSelection);
    // "Rule 001" and "Rule 003" are taken. "rule 002" differs in case and does not count, so 002
    // is offered.
    expect(field().text).toBe('Rule 002');
    // Now the name and the parameters are both missing, and the name is the one to be reported
    // first.
    await enter('');
    await user.press('Ignore a category', 'OK');
    await expectAlert(l10n.ALERT_ClashRuleInvalidRuleName);
    await enter('Cubes');
    await user.press('OK');
    await expectAlert(l10n.ALERT_ClashRuleInvalidRuleParameters);

    pickPattern('Cu%');
    await pressFirstLink();
    // Going to another template and back must keep the pattern that was picked for the first.
    await user.press('Ignore a class of elements', 'Ignore a category');
    expect(richText().text).toContain('named like Cu%.');
    host.storage.failure = new Error('full');
    await user.press('OK');
    await expectAlert(l10n.TEXT_ErrorUpdatingJob);
    host.storage.failure = null;
    // This save is not awaited, so the press on OK comes while it is under way. Two requests
    // overlap, and one row must result.
    editor.AddNewRule();
    await user.press('OK');
    const rule = {
      definition: 'AnyCategory',
      isActive: true,
      summary: 'Cubes',
      parameters: '{"first":{"value":"Cu%"}}',
    };
    // The first three rows are those added at the start. The match also fails if more than one new
    // row follows them.
    expect((await storedRules()).slice(3)).toMatchObject([rule]);
    expect([listedNames()[0], editor.addRuleDialog]).toEqual(['Cubes', undefined]);
  });

  test('the default name does not replace what the user has typed', async () => {
    await open();
    // Called directly and without settling, so that the typed name is there before the default one
    // can arrive.
    editor._OnNewButtonPress();
    await enter('Mine');
    expect(field().text).toBe('Mine');
  });

  test('the prompt is as wide as the list, so that a long translation takes a second line', async () => {
    await open();
    await user.press('New rule');
    const list = host.nativeOf(editor.addRuleDialog!.templatesScrollView);
    expect(user.find(l10n.TEXT_ClashRuleParameterPrompt).frame.width).toBe(list.frame.width);
  });

  test('an edit changes nothing before OK', async () => {
    await addRules('One');
    await open();
    const picker = pickPattern('New');
    await user.press('One', 'Edit rule');
    await pressFirstLink();
    // Cancel throws away the copy that holds "New". The picker must therefore be given "Old" again
    // when the dialog is opened a second time.
    await user.press('Cancel', 'Edit rule');
    await pressFirstLink();
    expect(picker.mock.calls.map(([value]) => value)).toEqual([{ value: 'Old' }, { value: 'Old' }]);
    await enter('Two');
    await user.press('OK');
    expect(await storedRules()).toMatchObject([
      { summary: 'Two', isActive: true, parameters: '{"first":{"value":"New"}}' },
    ]);
    expect(listedNames()).toEqual(['Two']);
  });

  // Constructing the picker is enough to show it. Its parent is the new-rule dialog, which
  // therefore has to be open.
  function openPicker(): RuleReplacementPicker {
    const content = new ContainerView();
    content.SetDimensions(200, 100);
    return new RuleReplacementPicker('Picker', editor.addRuleDialog, content);
  }

  test.each([false, true])('Escape closes one dialog at a time (desktop host: %s)', async (isDesktop) => {
    vi.spyOn(uiContext(), 'IsWpfPlatform').mockReturnValue(isDesktop);
    // This host lacks the desktop's spinner.
    vi.spyOn(JobRulesEditor.prototype, 'PresentLoadingView').mockImplementation(() => {});
    await open();
    await user.press('New rule');
    openPicker();
    // Three dialogs are open: the picker, the new-rule dialog and the editor. Each Escape may
    // close one of them, which leaves two, then one, then none.
    for (const expected of [2, 1, 0]) {
      await host.settle();
      host.keyboard.press('Escape');
      expect([isPickerOpen(), editor.addRuleDialog, !editor.Lifetime.IsEnded].filter(Boolean)).toHaveLength(expected);
    }
  });

  test('closing the editor takes its dialogs and their loading views along', async () => {
    // Counted without an editor, so that any cover or loading view left behind makes the numbers
    // differ at the end.
    const before = user.visibleViews().length;
    await open();
    editor.OnDestroyed = vi.fn();
    await user.press('New rule');
    openPicker().PresentLoadingView();
    // The read is still under way when the editor closes, so its reply arrives after the end of
    // the editor's lifetime.
    editor.Reload();
    editor.Dismiss();
    await host.settle(1000);
    expect([user.visibleViews().length, isPickerOpen()]).toEqual([before, false]);
    expect(editor.OnDestroyed).toHaveBeenCalledOnce();
  });
});

describe('the touching settings', () => {
  test('are not written back when they are shown', async () => {
    await open();
    // The comparison is to two decimals, and parseFloat ignores a unit behind the number.
    expect(Number.parseFloat(field().text)).toBeCloseTo(0.012);
    // All the digits are still there, so the rounded text of the field was not saved.
    expect(await storedJob()).toMatchObject({ SuppressTouching: true, TouchingTolerance: 0.0123456789 });
  });

  test('are written as they change, the last entry last', async () => {
    await open();
    await user.press(l10n.TEXT_ClashRuleSuppressTouchingLabel);
    await enter('0.02');
    expect(await storedJob()).toMatchObject({ SuppressTouching: false, TouchingTolerance: 0.02 });
    // No pause follows, so the empty entry overtakes this one. It counts as zero, and zero must be
    // what remains stored.
    field().View_SetText('0.03');
    await enter('');
    expect((await storedJob()).TouchingTolerance).toBe(0);
    // One alert for the whole entry, not for each of its letters.
    for (const text of ['1000', '10000']) field().View_SetText(text);
    await host.settle(2000);
    // Passing the alert its own message leaves the wording open, and checks that there is exactly
    // one alert.
    await expectAlert(host.dialogs.topmost!.message);
  });

  test.each([
    [' -2', /negative/],
    ['wide', /not a valid distance/],
    ['1000', /at most [\d.]+ m/],
  ])('the entry %j is refused once and replaced by the last accepted one', async (text, message) => {
    await open();
    // This accepted entry is what the refused one has to fall back to, in the field and in the
    // job.
    await enter('0.02');
    await enter(text);
    await host.settle(2000);
    expect(host.dialogs.topmost?.message).toMatch(message);
    await expectAlert(host.dialogs.topmost!.message);
    expect([field().text, (await storedJob()).TouchingTolerance]).toEqual(['0.02', 0.02]);
  });

  test('take a length in millimetres, although it begins as one in metres that is too large', async () => {
    await open();
    // "3" and "3 m" are three metres and too much, while "3 mm" is 0.003 m. As typing goes on, the
    // first ones must not raise an alert.
    for (const text of ['3', '3 ', '3 m', '3 mm']) await enter(text);
    await host.settle(2000);
    expect([host.dialogs.topmost, (await storedJob()).TouchingTolerance]).toEqual([undefined, 0.003]);
    // Leaving the field ends the entry, so this "3" is refused without a long pause. The text
    // comes back as it was typed, "3 mm".
    host.keyboard.moveFocus(field());
    await enter('3');
    host.keyboard.press('Tab');
    await host.settle();
    await expectAlert(host.dialogs.topmost!.message);
    expect(field().text).toBe('3 mm');
  });

  test.each([
    ['1000', 'after'],
    ['1000', 'before'],
    ['wide', 'before'],
  ])('the entry %j is refused too if the dialog closes %s the host has read it', async (text, time) => {
    await open();
    field().View_SetText(text);
    // With "after" the host has read the entry before the dialog closes. With "before" the closing
    // comes first, and the refusal must be reported nonetheless.
    if (time === 'after') await host.settle();
    await user.press(l10n.Text_Close);
    await expectAlert(host.dialogs.topmost!.message);
    expect((await storedJob()).TouchingTolerance).toBe(0.0123456789);
  });

  test.each([1, 0])('a number that can mean two things is refused, and the job keeps its own', async (pauses) => {
    await open();
    const shown = field().text;
    host.keyboard.moveFocus(field());
    // These are valid steps on the way, yet the refusal below must lead back beyond them, to the
    // value from before the field had the focus.
    for (const text of ['0', '0.0', '0.01']) await enter(text);
    for (const text of ['9', '9,1', '9,12', '9,123']) field().View_SetText(text);
    if (pauses) await host.settle(2000);
    else await user.press(l10n.Text_Close);
    // "9,123" is 9123 if the comma groups thousands, and 9.123 if it marks the decimals.
    await expectAlert('Enter 9123 or 9.123');
    if (pauses) expect(field().text).toBe(shown);
    expect((await storedJob()).TouchingTolerance).toBe(0.0123456789);
  });

  test('a refused entry gives back what another tab has stored before it', async () => {
    await open();
    // Changes the job behind the editor's back, so the value first shown is out of date and must
    // not be the one restored.
    await host.clashes.use(({ store }) => store.update('Job', jobId, { TouchingTolerance: 0.05 }));
    host.keyboard.moveFocus(field());
    field().select(0, field().text.length);
    // Typed letter by letter, the entry passes through "0", which is valid by itself, before it
    // becomes the refused "0.5".
    for (const letter of '0.5') field().insert(letter);
    await host.settle(2000);
    await expectAlert(host.dialogs.topmost!.message);
    expect([Number(field().text), (await storedJob()).TouchingTolerance]).toEqual([0.05, 0.05]);
  });

  test('a failed write is reported and undone', async () => {
    await open();
    const shown = field().text;
    host.storage.failure = new Error('full');
    await enter('0.02');
    await expectAlert(l10n.TEXT_ErrorUpdatingJob);
    expect(field().text).toBe(shown);
  });

  test('are read-only while a set has a clearance', async () => {
    // One set with a clearance above zero is enough, here the second.
    await open({ setAWidget: { clearanceValue: { value: 0 } }, setBWidget: { clearanceValue: { value: 0.1 } } });
    expect(field()).toBeUndefined();
    // The job stores true for the suppression, but the read-only strip shows it as off while there
    // is a clearance.
    expect(visibleTexts(host, editor)).toEqual(
      expect.arrayContaining([l10n.TEXT_False, expect.stringMatching(/^0.01\d* m$/)]),
    );
  });
});
