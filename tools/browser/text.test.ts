import { expect, road } from './road';

/** A name, a code that the scripts mask, a note of several lines, a quantity and a long text that is cut. */
const SHOW_FORM = `{
  const { ui } = vantrel.pyxclientfx;
  const root = vantrel.pyxclientfx.s_context.GetDefaultViewContext().GetContainerView();
  root.RemoveAllViews();
  form = {
    name: new ui.TextField(),
    code: new ui.TextInputView(),
    note: new ui.TextInputView(),
    count: new ui.IntInputView(),
    hint: new ui.TruncatedTextView(),
  };
  Object.values(form).forEach((view, i) => {
    view.SetLeftPosition(20);
    view.SetTopPosition(20 + 80 * i);
    view.SetWidth(240);
    view.SetHeight(60);
    root.AddView(view);
  });
  form.code.SetSecureTextEntry(true);
  form.note.SetIsMultiline(true);
  form.hint.SetText('Whoever finds a leak closes the valve before anything else');
}`;

road('fields follow what is typed, selected and deleted, and a long text opens whole', async ({ app }) => {
  const { page } = app;
  const { keyboard } = page;
  const typed = (field: string) => page.evaluate(`form.${field}.GetUserInputText()`);
  const enter = async (row: number) => page.mouse.click(100, 50 + 80 * row);
  await page.evaluate(SHOW_FORM);
  await page.locator('textarea').waitFor();

  await enter(0);
  await keyboard.type('Pump');
  await keyboard.press('Enter');
  expect(await typed('name')).toBe('Pump');

  await keyboard.press('Tab');
  await keyboard.type('secret');
  await keyboard.press('ArrowLeft');
  await keyboard.press('Backspace');
  await keyboard.press('Shift+ArrowLeft');
  await keyboard.type('XY');
  expect([await typed('code'), await page.evaluate('form.code.GetText()')]).toEqual(['secXYt', '●●●●●●']);

  await enter(2);
  await keyboard.type('one');
  await keyboard.press('Enter');
  await keyboard.type('two');
  expect(await typed('note')).toBe('one\ntwo');

  await enter(3);
  await keyboard.type('-');
  await keyboard.press('Tab');
  await expect.poll(() => typed('count')).toBe('0');

  await page.mouse.click(252, 50 + 80 * 4);
  await expect.poll(() => page.getByText('before anything else').count()).toBe(1);
  await app.picture('form');
});
