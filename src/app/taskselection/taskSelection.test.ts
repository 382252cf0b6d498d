/*
 * Drives the task page as a user would, in one running app: opening it from the backstage,
 * pressing tasks, and checking what the menus then offer. `openPage` leads there from the model
 * and returns the loaded page, whose internal button list some tests read directly. The list
 * updates are tested with made-up tasks, which `offerTasks` puts in place of the real ones.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { ComparisonState } from '../../../host/engine/comparison/ComparisonTool';
import { appUser } from '../../../test/appUser';
import { showModel } from '../../../test/features/showModel';
import { runApp } from '../../../test/startApp';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { TaskManager } from '../../pyxclientfx/taskmanager/TaskManager';
import { TaskManagerTask } from '../../pyxclientfx/taskmanager/TaskManagerTask';
import type { ViewGroupBrowser } from '../../pyxclientfx/viewport/content/ViewGroupBrowser';
import { PageButtonControl } from './PageButtonControl';
import type { SelectTaskPageViewGroup } from './SelectTaskPageViewGroup';

const host = await runApp();
const { press, offers, names } = appUser(host);

// The spy on `GetTasks` sits on the prototype and would otherwise feed made-up tasks to the tests
// that follow.
afterEach(() => vi.restoreAllMocks());

async function openPage(): Promise<SelectTaskPageViewGroup> {
  await showModel(host);
  getManager().Backstage().Open();
  await host.settle(1000);
  await press('Tasks');
  const browser = getManager().Frontstage()!.GetContentControls()[0] as ViewGroupBrowser;
  return browser.GetLoadedViewGroup() as SelectTaskPageViewGroup;
}

/** Lower-case ids stand for hidden tasks. */
function offerTasks(ids: string): void {
  vi.spyOn(TaskManager.prototype, 'GetTasks').mockImplementation(function (this: TaskManager) {
    // Each character becomes one task with an upper-case id, so a task keeps its identity when it
    // is hidden. For example, 'abcD' gives A, B, C and D, of which only D is visible.
    return [...ids].map((id) => {
      const task = new TaskManagerTask(this, { id: id.toUpperCase(), label: id, type: 'Task' });
      return Object.assign(task, { IsVisible: () => id === id.toUpperCase() });
    });
  });
}

test('a press returns to the model and starts the task, unless it has been disabled', async () => {
  const task = (await openPage())._taskControls[0]._task!;
  const start = vi.spyOn(task, 'Start');
  // Replaced after the page was built, so the button itself is still enabled, and it is the check
  // at the time of the press that stops the task.
  const isEnabled = vi.spyOn(task, 'IsEnabled').mockReturnValue(false);
  await press('Review');
  expect(start).not.toHaveBeenCalled();
  isEnabled.mockRestore();
  await press('Review');
  expect(getManager().Frontstage()).toBe(getManager().Frontstage('3dModel'));
  expect(start).toHaveBeenCalledOnce();
});

test('updates keep the buttons in the order of the visible tasks, also after an empty list', async () => {
  const page = await openPage();
  // Each row starts from the buttons of the row before: C is inserted before D, then C gives way
  // to A, then all buttons go, and the last row builds the list from nothing.
  for (const [ids, shown] of [
    ['abcD', 'D'],
    ['abCD', 'CD'],
    ['AbcD', 'AD'],
    ['', ''],
    ['ABD', 'ABD'],
  ]) {
    const onCompleted = vi.fn();
    offerTasks(ids);
    page._UpdateTasks(onCompleted);
    await host.settle();
    expect(onCompleted).toHaveBeenCalledOnce();
    expect(page._taskControls.map(({ _task }) => _task?.id).join('')).toBe(shown);
    const tops = page._taskControls.map((button) => host.nativeOf(button).frame.top);
    // Neighbors are 72 apart, the button height of 64 plus a gap of 8. Only distances from the
    // first button are compared, so the inset at the top does not matter.
    expect(tops.map((top) => top - tops[0])).toEqual([...shown].map((_, position) => position * 72));
  }
});

test('what is on when the user changes to a task can be switched off there', async () => {
  await openPage();
  await press('Site Visit');
  const [comparison, mouse] = [/comparison with another version/, /virtual mouse/i];
  // Reads the names afresh at each call, so the same check serves before and after the switches.
  const offered = () => [comparison, mouse].map((name) => names().some((shown) => name.test(shown)));
  expect(offered()).toEqual([false, false]);
  host.stores.setState(ComparisonState.IsActive, true);
  host.viewing.tools.start('TessivaneTools', 'ToggleVirtualMouse');
  await host.settle();
  expect(offered()).toEqual([true, true]);
  expect(names()).toContain('Split the view');
  host.stores.setState(ComparisonState.IsActive, false);
  // The tool toggles, so starting it a second time switches the mouse off again for the tests that
  // follow.
  host.viewing.tools.start('TessivaneTools', 'ToggleVirtualMouse');
  await openPage();
  await press('Review');
});

test('the menu offers the page only over the model, whose task manager it reads', async () => {
  await openPage();
  getManager().Backstage().Open();
  await host.settle(1000);
  await press('Help', 'Open the backstage');
  expect([offers('Model'), offers('Tasks')]).toEqual([true, false]);
});

test('the host has the icon of a page button with a chevron', async () => {
  const page = await openPage();
  // Without an icon path the chevron is the only image that this button requests, so a complaint
  // about an icon in the host's log would point to it.
  page.GetContainerView().AddView(new PageButtonControl(null, false, 'Label', 'Second line', true));
  await host.settle();
  expect(host.log.filter(({ message }) => message.includes('icon'))).toEqual([]);
});
