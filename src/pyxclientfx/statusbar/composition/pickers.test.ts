/*
 * Runs the field and its pickers in a started framework with a test host, and checks mainly what
 * becomes of the host's view and of the open dialogs. The host and its model are shared by the
 * tests, while the stage, the field and the viewport are set up anew before each one. Input takes
 * effect only after host.settle(), so a test that needs a reply still pending acts before that
 * call.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { readTestModel } from '../../../../host/engine/model/testModel';
import { BLUE, FLOOR, RED } from '../../../../test/features/openViewport';
import { findViews } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { tapText, visibleTexts } from '../../../../test/visibleTexts';
import { serveStatusBarStage } from '../../../../test/widgets/statusBar';
import { getManager } from '../../configurableui/getManager';
import { CheckBoxState } from '../../core/enums';
import { TreeNodeView } from '../../trees/rows/TreeNodeView';
import { PyxView } from '../../viewport/PyxView';
import type { PyxViewportControl } from '../../viewport/PyxViewportControl';
import type { View } from '../../views/View';
import { StatusFieldDialog } from '../StatusFieldDialog';
import { DisplayStylePickerDialog } from './DisplayStylePickerDialog';
import { ModelPickerDialog } from './ModelPickerDialog';
import { RenderModePicker } from './RenderModePicker';
import { StyleCheckBoxControl } from './StyleCheckBoxControl';
import { ViewCompositionField } from './ViewCompositionField';

const host = startFramework({ width: 800, height: 500 });
const { open } = serveStatusBarStage(host);
host.engine.open(await readTestModel());
/**
 * A function, because each openField opens the view again and a stored view could be outdated.
 */
const view = () => host.viewing.viewports.requireView();

let field: ViewCompositionField;
let viewport: PyxViewportControl;

async function openField(): Promise<void> {
  // Some tests leave their dialog open, and it would be counted by later tests that search for
  // dialogs.
  for (const dialog of findViews(StatusFieldDialog)) dialog.Dismiss();
  const bar = await open({ fields: ['ViewComposition'] });
  [field] = findViews(ViewCompositionField, bar);
  viewport = bar.CurrentStage!.GetActiveContent() as PyxViewportControl;
  viewport.OpenView('Front');
  await host.settle();
}
beforeEach(openField);

async function press(button: View): Promise<void> {
  host.input.tap(button);
  await host.settle();
}

test('the field names the active view, and has a categories button only once there is a picker for it', () => {
  // The buttons show icons without text, so the name is the only text in the field.
  expect([visibleTexts(host, field), field.GetWidth()]).toEqual([['Front'], 134]);
});

test('a picker is offered only if the host can switch what it lists', async () => {
  vi.spyOn(PyxView.prototype, 'Offers').mockImplementation((command) => command !== 'SetCategoryDisplay');
  // The field from beforeEach decided on its buttons before the mock was in place, so it has to be
  // opened again.
  await openField();
  const { m_openModelsPopupButton: models, m_openCategoriesPopupButton: categories } = field;
  expect([models.IsVisible(), categories.IsVisible()]).toEqual([true, false]);
  // The mock sits on the prototype and would otherwise affect the tests that follow.
  vi.restoreAllMocks();
});

test('the check boxes of categories and sub-categories switch them in the view', async () => {
  const row = (label: string) => findViews(TreeNodeView).find((one) => one.GetNodeData()?.displayLabel === label)!;
  // Returns the category's mark, then whether the red and the blue element are visible.
  const toggle = async (label: string) => {
    row(label).GetParentTreeView()._OnCheckBoxPressed(row(label));
    await host.settle();
    return [row('Cubes').GetCheckBoxState(), view().isVisible(RED), view().isVisible(BLUE)];
  };
  await press(field.m_openCategoriesPopupButton);
  expect(visibleTexts(host)).toContain('Manage');
  // The rows of the sub-categories are looked up by label below, so the category has to be
  // expanded first.
  row('Cubes').GetParentTreeView().ExpandNode(row('Cubes'));
  await host.settle();
  // Loose governs the blue element and Mounted the red one. The first box to go off turns the full
  // mark partial.
  expect(await toggle('Loose')).toEqual([CheckBoxState.Partial, true, false]);
  expect(await toggle('Mounted')).toEqual([CheckBoxState.Off, false, false]);
  // Blue returns although the mark was Off, which shows that a mark derived from the children does
  // not switch the category itself.
  expect(await toggle('Loose')).toEqual([CheckBoxState.Partial, false, true]);
  expect(await toggle('Mounted')).toEqual([CheckBoxState.On, true, true]);
  // A press on the category's own box hides both elements with one command.
  expect(await toggle('Cubes')).toEqual([CheckBoxState.Off, false, false]);
  expect(await toggle('Cubes')).toEqual([CheckBoxState.On, true, true]);
  findViews(StatusFieldDialog)[0].Dismiss();
});

test('a press on a row switches its model off and on in the view', async () => {
  await press(field.m_openModelsPopupButton);
  tapText(host, 'Equipment');
  await host.settle();
  // The floor is not part of the pressed model, so it shows that the other models stay as they
  // were.
  expect([view().isVisible(RED), view().isVisible(FLOOR)]).toEqual([false, true]);
  tapText(host, 'Equipment');
  await host.settle();
  expect(view().isVisible(RED)).toBe(true);
});

test('Manage closes the model picker and opens the model manager', async () => {
  await press(field.m_openModelsPopupButton);
  tapText(host, 'Manage');
  await host.settle();
  expect([findViews(ModelPickerDialog), getManager().Frontstage()?.GetFrontstageId()]).toEqual([[], 'modelManager']);
});

test('a long list of models ends just below the top of the screen', async () => {
  // More than the limit of 20 visible rows: the content is as high as 20 rows plus 2 for the
  // Manage area, and the other 5 models are reached by scrolling.
  const models = Array.from({ length: 25 }, (_, index) => ({ id: `${index}`, name: `M${index}`, isDisplayed: true }));
  const dialog = new ModelPickerDialog('Models', viewport, models);
  dialog.ShowAboveField(field);
  await host.settle();
  expect(dialog.GetTopPosition()).toBeCloseTo(4);
});

test('each control of the display style picker changes the view, and opening it changes nothing', async () => {
  const before = view().state.style;
  await press(field.m_openDisplayStylePopupButton);
  // Compares identity, so even an equal copy of the style would fail. It holds because filling the
  // controls sends nothing to the host.
  expect(view().state.style).toBe(before);

  // Another mode is chosen first, so that Hidden line is a real change even if the view began with
  // it; choosing the selected entry sends nothing.
  tapText(host, 'Smooth shading');
  await host.settle();
  tapText(host, 'Hidden line');
  await host.settle();
  for (const checkBox of findViews(StyleCheckBoxControl)) checkBox._OnCheckBoxPressed();
  await host.settle();
  // Each box is pressed once, so each flag must be inverted, and 3 is the value of the Hidden line
  // entry.
  const flipped = Object.entries(before).map(([name, value]) => [name, name === 'renderMode' ? 3 : !value]);
  expect(view().state.style).toEqual(Object.fromEntries(flipped));
});

// Each line adds 18 to a base of 32: 3 lines give 86. A spatial view has 6 boxes and a render mode
// that counts as 2 lines, so 8 lines give 176, and the sky and ground boxes of a camera view bring
// it to 10 lines and 212.
test.each([
  [{}, 3, 86],
  [{ isSpatialView: true }, 6, 176],
  [{ isSpatialView: true, isCameraView: true }, 8, 212],
])('the style record %j gives %i check boxes', (style, count, height) => {
  const dialog = new DisplayStylePickerDialog('Styles', viewport, style);
  expect([findViews(StyleCheckBoxControl, dialog).length, dialog.m_contentView?.GetHeight()]).toEqual([count, height]);
});

test('an unknown render mode selects nothing, so wireframe can be chosen', async () => {
  // No entry has the value 9. If the first entry were selected instead, choosing wireframe would
  // count as no change and would not be sent.
  const dialog = new DisplayStylePickerDialog('Styles', viewport, { isSpatialView: true, flags: { renderMode: 9 } });
  const [picker] = findViews(RenderModePicker, dialog);
  expect(picker.GetSelectedOptionIndex()).toBe(-1);
  picker.SelectOption(0);
  await host.settle();
  expect(view().state.style.renderMode).toBe(0);
});

test('a double press opens one picker', async () => {
  // Not settled, so the second press comes while the first request still waits for its reply.
  host.input.tap(field.m_openModelsPopupButton);
  await press(field.m_openModelsPopupButton);
  expect(findViews(StatusFieldDialog)).toHaveLength(1);
});

test('no picker opens if the viewport is destroyed before the reply', async () => {
  field.m_openModelsPopupButton._OnPressed(field.m_openModelsPopupButton, false);
  // Ends the viewport between the press and the reply, which arrives during settle and must then
  // be dropped.
  viewport.Lifetime.End();
  await host.settle();
  expect(findViews(StatusFieldDialog)).toEqual([]);
});

test('an open picker shrinks and grows with the screen', async () => {
  await press(field.m_openDisplayStylePopupButton);
  const [dialog] = findViews(DisplayStylePickerDialog);
  // Taken at full size, because the dialog must return to exactly this height after the screen has
  // gone from 500 to 200 and back.
  const height = dialog.GetHeight();
  host.resize(800, 200);
  await host.settle();
  expect([dialog.GetHeight() < 160, dialog.GetYPosition() >= 0]).toEqual([true, true]);
  host.resize(800, 500);
  await host.settle();
  expect(dialog.GetHeight()).toBe(height);
});
