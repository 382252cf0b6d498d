/*
 * Drives the prompt as the host does: a message opens or closes it, and the replies are read from
 * what was sent back. One listener serves all tests and keeps its prompt in `promptSlot`, so a
 * prompt may be reused from one request to the next. The tests cover mirroring, the two answers,
 * closing, Escape and the size on different screens.
 */
import { expect, test, vi } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startKit } from '../../../../test/startKit';
import { uiContext } from '../../../yarrowui/core/uiContext';
import type { PromptRequest } from '../messages';
import { InputPromptListener, promptSlot } from './InputPromptListener';

const host = startKit();
new InputPromptListener();

async function request(data: PromptRequest | null) {
  // Forgets earlier messages, so that `answers` reports only what follows this request.
  host.sent.length = 0;
  host.send('Yarrow.Message.PromptForString', data);
  await host.settle(1);
  // The slot is null after an explicit close, in spite of the assertion.
  return promptSlot.prompt!;
}

const answers = () => host.sent.filter(({ channel }) => channel === 'work').map(({ type, data }) => [type, data]);

test('typing is mirrored into the state, and Done sends the trimmed text', async () => {
  const prompt = await request({ open: true, key: 'Name', placeholder: 'Enter a name' });
  expect(prompt.m_promptPlaceholder.IsVisible()).toBe(true);
  expect(host.keyboard.focused).toBe(host.nativeOf(prompt.m_promptInput));

  // Trimming removes the outer spaces but keeps the line break inside the text.
  host.type(prompt.m_promptInput, ' Pump\nhouse ');
  expect(host.stores.abstractState.Name).toBe('Pump\nhouse');
  expect(prompt.m_promptPlaceholder.IsVisible()).toBe(false);

  host.input.tap(prompt.m_promptDoneButton);
  expect(answers()).toEqual([['Yarrow.Message.PromptForStringDone', { string: 'Pump\nhouse', key: 'Name' }]]);
  // Done also empties the input. That must not reach the state, which keeps the answer.
  expect(host.stores.abstractState.Name).toBe('Pump\nhouse');
  expect(host.input.findViewAt(512, 100)).toBeNull();
});

test('a second request writes to neither key, and Cancel empties the new one', async () => {
  host.type((await request({ open: true, key: 'First' })).m_promptInput, 'kept');
  const prompt = await request({ open: true, key: 'Second', value: 'preset', placeholder: 'Hint' });
  // A preset value is put into the input only. The state gets nothing for this key until the user
  // types or answers.
  expect(host.stores.abstractState.Second).toBeUndefined();
  expect([prompt.m_promptInput.GetText(), prompt.m_promptPlaceholder.IsVisible()]).toEqual(['preset', false]);

  host.input.tap(prompt.m_promptCancelButton);
  expect(answers()).toEqual([['Yarrow.Message.PromptForStringCancel', { key: 'Second' }]]);
  // The second request replaced the key, so Cancel clears "Second" and leaves "First" alone.
  expect(host.stores.abstractState).toMatchObject({ First: 'kept', Second: '' });
});

test('only an explicit close destroys the prompt, with all its views', async () => {
  const prompt = await request({ open: true, key: 'Name' });
  // A request without data hides the prompt but keeps the same object for the next one.
  expect(await request(null)).toBe(prompt);
  expect(prompt.m_promptDialog.IsVisible()).toBe(false);

  expect(await request({ open: false })).toBeNull();
  expect([rootView().GetViews(), answers()]).toEqual([[], []]);
});

test('on the desktop host Escape cancels a shown prompt, which stays usable', async () => {
  vi.spyOn(uiContext(), 'IsWpfPlatform').mockReturnValue(true);
  const prompt = await request({ open: true, key: 'Name' });
  host.keyboard.press('Escape');
  host.run();
  // The dialog is hidden by now, so the second Escape must not send another answer.
  host.keyboard.press('Escape');
  expect(answers()).toEqual([['Yarrow.Message.PromptForStringCancel', { key: 'Name' }]]);

  await request({ open: true, key: 'Name' });
  expect(prompt.m_promptInput.IsVisible()).toBe(true);
});

// The height is 200 less what the screen lacks to 410, but at least 100. A screen of 350 lacks 60,
// which gives 140; one of 300 lacks 110, and 90 is raised to 100; one of 768 lacks nothing.
test.for([
  [350, 140],
  [300, 100],
  [768, 200],
])('on a tablet screen %i high the content is %i high', async ([screenHeight, height]) => {
  host.resize(1024, screenHeight);
  expect((await request({ open: true, key: 'Name' })).m_prompt.GetHeight()).toBe(height);
});

test('in a narrow window, and after it was made narrower, both buttons can be pressed', async () => {
  host.resize(1024, 768);
  const prompt = await request({ open: true, key: 'Name' });
  // The prompt was opened 500 wide, so it has to shrink to the new screen width while it is shown.
  host.resize(400, 768);
  await host.settle();
  const { x } = host.nativeOf(prompt.m_promptCancelButton).windowPosition;
  expect([x >= 0, prompt.m_prompt.GetWidth()]).toEqual([true, 400]);
  host.input.tap(prompt.m_promptDoneButton);
  expect(answers()).toEqual([['Yarrow.Message.PromptForStringDone', { string: '', key: 'Name' }]]);
});
