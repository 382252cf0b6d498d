/*
 * Drives the task manager through a started framework and host: taps on buttons, requests to the
 * engine, pages in the stage's overlay, and the layout and main button in the corner. One host,
 * configured UI and model are set up at module level and shared by the tests, while the setup
 * before each test reopens the stage and makes the first task active. Most actions go out to the
 * host and take effect when its answer comes back, so the tests await `settle` between an action
 * and its check. A few tests call hooks or broadcast the host's messages on the task manager
 * directly, and these take effect at once.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { layouts } from '../../../host/assets/ui/layouts';
import { viewport } from '../../../host/assets/ui/parts';
import { modelTasks } from '../../../host/assets/ui/tasks/modelTasks';
import {
  layoutPicker,
  navigation,
  perspective,
  standardViews,
  virtualMouse,
  walk,
} from '../../../host/assets/ui/tasks/tools';
import { readTestModel } from '../../../host/engine/model/testModel';
import { ConfiguredUi } from '../../../host/ui/ConfiguredUi';
import type { StageConfiguration } from '../../../host/ui/configuration';
import type { TaskManagerConfiguration } from '../../../host/ui/tasks/configuration';
import { frameOf } from '../../../test/screen';
import { startFramework } from '../../../test/startFramework';
import { openStageOf, SizedWidget } from '../../../test/widgets/zonedStage';
import { ZoneState } from '../configurableui/enums';
import { getManager } from '../configurableui/getManager';
import type { FrontstageImpl } from '../configurableui/stages/FrontstageImpl';
import { untypedMessageType } from '../core/bridge/messageTypes';
import type { Toolbar } from '../toolbars/Toolbar';
import type { ContentLayoutPickerControl } from '../viewport/layoutpicker/ContentLayoutPickerControl';
import type { PyxViewportControl } from '../viewport/PyxViewportControl';
import { View } from '../views/View';
import { ViewGroup } from '../views/ViewGroup';
import { TaskManager } from './TaskManager';
import { TaskManagerItem } from './TaskManagerItem';

/**
 * The name must equal the id of the "Notes" item: the task manager finds the item of a loaded view
 * group by name, and compares the two to see whether the page is already shown.
 */
class NotesPage extends ViewGroup {
  static loads = 0;
  override GetName(): string {
    return 'Notes';
  }
  override OnLoad(): void {
    NotesPage.loads++;
    // The note covers 400 to 600 in both directions, so a press at (500, 500) lands on it and one
    // at (700, 700) goes beside it. The page tests depend on these numbers.
    const note = new View();
    note.SetDimensions(200, 200);
    note.AlignLeftToLeft(this.GetContainerView(), 400);
    note.AlignTopToTop(this.GetContainerView(), 400);
    this.GetContainerView().AddView(note);
  }
}

const named = (id: string) => ({ id, label: id, tooltip: id, iconPath: 'ok.png' });
/** The app's task manager with a fixed set of tools, so that all of them have a button on this screen. */
const reviewTasks: TaskManagerConfiguration = {
  ...modelTasks,
  tasks: [
    { ...modelTasks.tasks[0], items: [navigation, standardViews, walk, perspective, virtualMouse, layoutPicker] },
  ],
};
/**
 * The second task has no common items, one page, and one button that stays hidden until the state
 * "Test.CanSend" is set. Starting it therefore replaces the whole content of both toolbars.
 */
const left: TaskManagerConfiguration = {
  ...reviewTasks,
  tasks: [
    ...reviewTasks.tasks,
    {
      ...named('Writing'),
      commonItems: [],
      items: [
        { ...named('Notes'), isPage: true },
        { ...named('Send'), message: 'Test.Send', visibleWhen: { state: 'Test.CanSend' } },
      ],
    },
  ],
};
/**
 * Without a corner item this task manager has neither a main button nor a navigation cube, which
 * shows that its toolbars keep the corner free even when nothing fills it.
 */
const right: TaskManagerConfiguration = { ...reviewTasks, id: 'right', position: 'topRight', cornerItem: undefined };
/**
 * Both top zones hold a task manager, so two of them share the stage's overlay. The card in the
 * third zone shows whether a drag of the main button has minimized the zones.
 */
const model: StageConfiguration = {
  id: 'model',
  rightPressToolbarEnabled: true,
  contents: [viewport('first', 0), viewport('second', 1)],
  zones: (['topLeft', 'topRight', 'bottomLeft'] as const).map((location) => ({ location, defaultState: 'open' })),
  widgets: [left, right, { id: 'card', classId: 'SizedWidget', position: 'bottomLeft' }],
};

const host = startFramework({ width: 1500, height: 2100 });
const { tools } = host.viewing;
const overlays = TaskManager.s_viewgroupContainersManager;
getManager().RegisterControl('SizedWidget', SizedWidget);
ViewGroup.RegisterViewGroupConstructor(NotesPage, 'Notes');
/**
 * The temporary stage repeats the widgets of "model" under the same ids, so that opening it moves
 * the existing task manager there.
 */
const stages = [{ id: 'empty' }, model, { ...model, id: 'aside', type: 'temporary' as const }];
const ui = new ConfiguredUi(host, { layouts, stages });
ui.start();
host.engine.open(await readTestModel());

let stage: FrontstageImpl;
let manager: TaskManager;

// Going through the empty stage means that "model" is really opened again, even if the previous
// test ended in it. The first task is started explicitly because some tests switch to "Writing".
beforeEach(async () => {
  await openStageOf(host, ui, 'empty');
  stage = await openStageOf(host, ui, 'model');
  manager = stage.GetControl('taskManager') as TaskManager;
  (stage.GetControl('first') as PyxViewportControl).OpenView();
  await startTask(0);
});

/**
 * The toolbars are rebuilt when the host reports the item as started, not by `Start` itself, so
 * the buttons of the new task can be looked up after the wait.
 */
async function startTask(index: number): Promise<void> {
  manager.GetTasks()![index].Start();
  await host.settle();
}

/**
 * The lookup covers the two strips but not their panels, so the item needs a visible button of its
 * own in the active task.
 */
async function press(itemId: string): Promise<void> {
  host.input.tap(manager.LocateToolbarButton(itemId)!);
  await host.settle();
}

/**
 * Looks up the button on each call, since a refresh of the toolbars may have replaced the one
 * found earlier.
 */
const isActive = (itemId: string) => manager.LocateToolbarButton(itemId)!.IsActive();

describe('tools', () => {
  test('a button starts its tool, and the active button follows the engine', async () => {
    await press('Tool.VIEW_Pan');
    expect([tools.active?.id, isActive('Tool.VIEW_Pan')]).toEqual(['VIEW_Pan', true]);
    // The host's list also holds requests from before this press, so the last start is the one to
    // check. Its path leads from the task through the group to the tool.
    expect(host.sent.filter(({ data }) => data?.itemRequestId === 'start').at(-1)?.data).toMatchObject({
      path: ['Task.Review', 'Group.Navigation', 'Tool.VIEW_Pan'],
      startedByTouch: false,
      abortUpdate: true,
    });
    // Ending the tool leaves the engine with its selection tool, and the buttons must follow
    // although nobody pressed "Tool.Select".
    (manager.GetItem('Tool.VIEW_Pan') as TaskManagerItem).End();
    await host.settle();
    expect([isActive('Tool.VIEW_Pan'), isActive('Tool.Select')]).toEqual([false, true]);
  });

  test('every configured tool exists in the engine', () => {
    // Searches the app's full configuration, not the reduced one used on this screen. The pattern
    // needs `ns` directly followed by `id`; the minimum count below keeps the test from passing
    // when the pattern matches nothing.
    const configured = JSON.stringify(modelTasks).matchAll(/"tool":\{"ns":"(\w+)","id":"(\w+)"/g);
    const found = [...configured].map(([, ns, id]) => [id, tools.has(ns, id)] as const);
    expect(found.length).toBeGreaterThan(10);
    expect(found.filter(([, exists]) => !exists)).toEqual([]);
  });

  test('buttons show whether there is a selection and whether the view has perspective', async () => {
    const { selection } = host.viewing.requireScene();
    const canClear = () => manager.LocateToolbarButton('Tool.ClearSelection')!.IsEnabled();
    expect(canClear()).toBe(false);
    selection.change('replace', [0]);
    await host.settle();
    await press('Tool.ClearSelection');
    expect([selection.elements.size, canClear()]).toEqual([0, false]);
    // Read beforehand so that the test depends on the change and not on the projection in which
    // the view happens to open.
    const wasPerspective = isActive('Tool.VIEW_TogglePerspective');
    await press('Tool.VIEW_TogglePerspective');
    expect(isActive('Tool.VIEW_TogglePerspective')).toBe(!wasPerspective);
  });

  test('the layout picker marks the active layout, opens another, and closes on a press in the new viewport', async () => {
    await press('PyxClientFx.Group.Picklayout');
    // A toolbar's target id is made of its task manager's id and its direction, so this is the
    // strip with the task's own items.
    const toolbar = manager.GetViews().find((view) => view.GetPlatformTargetId() === 'taskManager_VerticalToolbar');
    const panel = (toolbar as Toolbar).GetGroupPanel()!;
    const picker = panel.m_itemViewGrid.GetViews()[0] as ContentLayoutPickerControl;
    expect([frameOf(picker).slice(2), picker.m_grid.IsItemSelected(0)]).toEqual([[285, 50], true]);
    host.input.tap(picker.m_grid.GetItemView(1)!);
    await host.settle();
    // The second layout halves the screen: 1500 / 2 = 750, and 750 / 50 = 15. Rounding to steps of
    // 50 tolerates small gaps between the viewports.
    expect(stage.GetContentControls().map((content) => Math.round(content.GetWidth() / 50))).toEqual([15, 15]);
    // With the screen split at about x = 750, this point lies in the second viewport, which did
    // not exist when the panel opened.
    host.input.tap({ x: 1000, y: 700 });
    await host.settle();
    expect(panel.IsVisible()).toBe(false);
  });
});

describe('tasks and pages', () => {
  test('another task brings its own items, of which the hidden ones are left out', async () => {
    await startTask(1);
    // "Tool.Select" is gone because this task has no common items, and "Send" is missing because
    // its state is not set yet.
    expect([manager.LocateToolbarButton('Tool.Select'), manager.LocateToolbarButton('Send')]).toEqual([null, null]);
    host.stores.setState('Test.CanSend', true);
    await host.settle();
    const received = vi.fn();
    manager.Lifetime.OnMessage(untypedMessageType('Test.Send'), received);
    await press('Send');
    expect(received).toHaveBeenCalledOnce();
  });

  test.each<[way: string, close: () => unknown]>([
    ['a tap beside it', () => host.input.tap({ x: 700, y: 700 })],
    ['Escape or Back', () => host.keyboard.closeTopmost()],
    ['a request for the stage beneath it', () => stage.Open()],
  ])('a page loads once, and %s closes it', async (_, close) => {
    await startTask(1);
    // The counter is static and runs on across the three cases, so each starts from zero.
    NotesPage.loads = 0;
    await press('Notes');
    // Neither gesture may close the page. The drag ends at y = 700, below the note's edge at 600,
    // but the overlay judges a press by where it began.
    host.input.tap({ x: 500, y: 500 });
    host.input.drag({ x: 500, y: 500 }, 0, 200);
    await host.settle();
    const overlay = overlays.GetContainer(manager)!;
    // One load is expected although the loaded page starts its item again: the task manager
    // ignores a start for the view group that is already shown.
    expect([NotesPage.loads, overlay.IsVisible(), isActive('Notes')]).toEqual([1, true, true]);
    close();
    await host.settle();
    // Unloading the page hides the overlay and ends the item, so the button is released even when
    // the page was not closed through it.
    expect([overlay.GetLoadedViewGroup(), overlay.IsVisible(), isActive('Notes')]).toEqual([null, false, false]);
  });

  test('the overlay lives until both task managers are hidden, however often one of them is', () => {
    const overlay = overlays.GetContainer(manager)!;
    // Reports the same task manager as hidden twice. Users are kept in a set, so the count falls
    // from 2 to 1 and the second report changes nothing.
    manager.Hide();
    manager.CallOnHide();
    expect(overlay.__destroyed).toBeFalsy();
    stage.GetControl('right')!.Hide();
    // The last user's leaving destroys the overlay, whose lifetime then removes the entry. Passing
    // false matters here, as the lookup would otherwise create a new overlay.
    expect([overlay.__destroyed, overlays.GetContainerInfoForFrontstage(stage, false)]).toEqual([true, null]);
  });

  test('a change is ignored while updates are suspended', () => {
    manager.BroadcastMessage('suspended', [true]);
    // A change that arrives during suspension is dropped, not queued. Resuming refreshes the task
    // that is still active, so the message has to be sent again below to switch to "Writing".
    manager.BroadcastMessage('itemChanged', ['Writing']);
    expect(manager.GetActiveTask()?.id).toBe('Task.Review');
    manager.BroadcastMessage('suspended', [false]);
    manager.BroadcastMessage('itemChanged', ['Writing']);
    expect(manager.LocateToolbarButton('Notes')).not.toBeNull();
  });

  test("the host's data cannot replace an item's methods or its path", () => {
    // `JSON.parse` makes "__proto__" an ordinary own property, whereas an object literal would set
    // the prototype. The data thus holds keys that could replace the item's class, method and path
    // if copied blindly.
    const data = JSON.parse('{"id":"y","commandName":"x","Start":1,"path":"p","__proto__":{},"extra":2}');
    const item = new TaskManagerItem(manager, data);
    expect(item).toBeInstanceOf(TaskManagerItem);
    expect(item).toMatchObject({ path: [], extra: 2 });
    // The command name takes precedence over the id: "x" is returned, not "y".
    expect([item.GetItemId(), typeof item.Start]).toEqual(['x', 'function']);
  });
});

describe('the corner', () => {
  test('the layout on the right mirrors that on the left, and leaves the corner free', () => {
    const mirrored = stage.GetControl('right') as TaskManager;
    // Measures from the outer top corner of either widget, so that a mirrored layout gives equal
    // numbers. On the right this means comparing right edges.
    const fromCorner = (widget: TaskManager, id: string) => {
      const button = widget.LocateToolbarButton(id)!;
      const x =
        widget === mirrored
          ? widget.GetRightPosition() - button.GetRightPosition()
          : button.GetLeftPosition() - widget.GetLeftPosition();
      return [x, button.GetTopPosition() - widget.GetTopPosition()];
    };
    // Next to the corner, at a distance of 104, the row has "Tool.Select" on the left but
    // "Tool.VIEW_Fit" on the right. The columns start 104 below the corner on both sides.
    expect([fromCorner(manager, 'Tool.Select'), fromCorner(mirrored, 'Tool.VIEW_Fit')]).toEqual([
      [104, 0],
      [104, 0],
    ]);
    expect([fromCorner(manager, 'Tool.VIEW_Rotate'), fromCorner(mirrored, 'Tool.VIEW_Rotate')]).toEqual([
      [0, 104],
      [0, 104],
    ]);
    // Called directly because only a task manager with a navigation cube requests this callback.
    // No external panel has slid in, so the offset is 0 and x is the bare inset of 42.
    mirrored.OnLayoutChanged();
    expect(host.sent.at(-1)?.data).toMatchObject({
      requestId: 'UpdateNavigationCubeLocation',
      edge: 'right',
      x: 42,
      y: 42,
    });
  });

  test('the main button opens the backstage, or leads back from a temporary stage', async () => {
    const backstage = vi.spyOn(getManager(), 'Backstage');
    host.input.tap(manager._GetMainButton()!);
    expect(backstage).toHaveBeenCalledOnce();
    const aside = await openStageOf(host, ui, 'aside');
    // The same task manager now belongs to the temporary stage, and the former stage's overlay is
    // gone because its users have left.
    expect([aside.GetControl('taskManager'), overlays.GetContainerInfoForFrontstage(stage, false)]).toEqual([
      manager,
      null,
    ]);
    host.input.tap(manager._GetMainButton()!);
    await host.settle();
    // The backstage count is still 1, so the second press led back to "model" without opening the
    // backstage.
    expect([getManager().Frontstage()?.GetFrontstageId(), backstage.mock.calls.length]).toEqual(['model', 1]);
  });

  test.each([
    ['a cancelled drag', -40, 'cancel', ZoneState.Open],
    ['a drag to the right', 40, 'up', ZoneState.Open],
    ['a short drag', -24, 'up', ZoneState.Open],
    ['a long drag', -40, 'up', ZoneState.Minimized],
  ] as const)('%s of the main button fades the zones only while it lasts', async (_, distance, end, cardState) => {
    const button = manager._GetMainButton()!;
    const zones = host.nativeOf(stage.GetZones()!);
    host.input.down({ x: 80, y: 60 });
    // Moves in two steps, for a distance of -40 from 80 to 60 and then to 40.
    for (const part of [0.5, 1]) host.input.move({ x: 80 + distance * part, y: 60 });
    // The button follows to the left but not to the right. The zones fade over 48: -24 gives an
    // opacity of 0.5, -40 about 0.17, and +40 is capped at 1.
    expect(button.GetXTranslation()).toBe(Math.min(0, distance));
    expect(zones.opacity).toBeCloseTo(Math.min(1, 1 + distance / 48));
    host.input[end]();
    await host.settle();
    // Translation and opacity return to rest however the drag ends. The card's zone is minimized
    // after a release at -40, but not at -24 or after a cancelled drag.
    expect([button.GetXTranslation(), zones.opacity, stage.GetZone('bottomLeft')!.GetCurrentState()]).toEqual([
      0,
      1,
      cardState,
    ]);
    // Minimizing the zones must leave the task manager on screen, even after the long drag.
    expect(manager.IsVisible()).toBe(true);
  });
});
