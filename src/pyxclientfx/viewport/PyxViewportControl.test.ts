/*
 * Runs viewport controls against a simulated host, with two of them side by side on one
 * frontstage. Before each test the stage is left and opened again and the left control opens a
 * view, so the variables left and right hold the controls of the current stage. The first group
 * checks background, activation, view sharing and a control that has no viewport. The second
 * replaces the pointer hooks of the left control with recorders and compares the order and
 * arguments of what they hear.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { readTestModel } from '../../../host/engine/model/testModel';
import { ConfiguredUi } from '../../../host/ui/ConfiguredUi';
import { frameOf } from '../../../test/screen';
import { startFramework } from '../../../test/startFramework';
import { openStageOf } from '../../../test/widgets/zonedStage';
import { IConfigurableCreateInfo } from '../configurableui/items/IConfigurable';
import { PyxViewportControl } from './PyxViewportControl';

const host = startFramework({ width: 1000, height: 600, density: 2 });
const backgroundColor = { Red: 1, Green: 2, Blue: 3, Alpha: 255 };
const ui = new ConfiguredUi(host, {
  layouts: [
    { id: 'Halves', rootSplit: { splitType: 'Vertical', defaultPercentage: 0.5, leftIndex: 0, rightIndex: 1 } },
  ],
  stages: [
    { id: 'Empty' },
    {
      id: 'Model',
      activeContent: 'Left',
      rightPressToolbarEnabled: false,
      contents: [
        { id: 'Left', classId: 'PyxViewport', defaultLayoutIndex: 0, backgroundColor },
        { id: 'Right', classId: 'PyxViewport', defaultLayoutIndex: 1 },
      ],
    },
  ],
});
ui.start();

let left: PyxViewportControl;
let right: PyxViewportControl;

async function openModelStage(): Promise<void> {
  const stage = await openStageOf(host, ui, 'Model');
  [left, right] = ['Left', 'Right'].map((id) => stage.GetControl(id) as PyxViewportControl);
}

beforeEach(async () => {
  // Going through the empty stage makes the next opening of Model a real change of stage, not a
  // repeat of the current one.
  await openStageOf(host, ui, 'Empty');
  host.engine.open(await readTestModel());
  await openModelStage();
  // The right control gets no such call; that it shows the same view is something a test below
  // checks.
  left.OpenView('Front');
  await host.settle();
});

describe('a viewport control', () => {
  it('is filled by a viewport in its background colour, if it has one', () => {
    expect(frameOf(right.m_vp!)).toEqual(frameOf(right));
    // The components 1, 2, 3 and 255 are packed as red, green, blue and alpha, one byte each,
    // which gives 0x010203ff.
    expect([left, right].map(({ m_vp }) => host.nativeOf(m_vp!).background)).toEqual([0x010203ff, null]);
  });

  it('becomes the active content, with a frame, when its viewport is pressed', async () => {
    const frames = () => [left, right].map((control) => host.nativeOf(control.m_selectedViewportFrame!).border.size);
    // Left is the configured active content, so right is tapped first; that way both taps have to
    // move the frame. The widths are listed left, then right.
    for (const [control, expected] of [
      [right, [0, 2]],
      [left, [2, 0]],
    ] as const) {
      host.input.tap(control);
      await host.settle();
      expect(frames()).toEqual(expected);
      expect(host.viewing.viewports.active?.handle).toBe(control.GetViewportHandle());
    }
  });

  it('shows the open view in the second viewport too, and again when the frontstage returns', async () => {
    const names = () => host.viewing.viewports.all.map(({ view }) => view?.state.name);
    expect([right.IsOpen(), names()]).toEqual([true, ['Front', 'Front']]);
    await openStageOf(host, ui, 'Empty');
    await openModelStage();
    expect([left.IsOpen(), names()]).toEqual([true, ['Front', 'Front']]);
  });

  it('does nothing without a viewport', async () => {
    // Built directly and not initialised, so its viewport is still null: the handle falls back to
    // 0 and opening a view is rejected.
    const control = new PyxViewportControl(new IConfigurableCreateInfo('PyxViewport', 'u', 'id', null), {
      defaultLayoutIndex: 0,
    });
    let isRejected = false;
    control.Fit();
    control.OpenView().Catch(() => {
      isRejected = true;
    });
    await host.settle();
    expect([control.IsOpen(), control.GetViewportHandle(), isRejected]).toEqual([false, 0, true]);
    // Destruction has to work with neither a viewport nor a frame to remove.
    control._OnDestroy();
  });
});

describe('pointers in a viewport', () => {
  let heard: string[];
  const blocks = () => host.sent.filter(({ type }) => type.endsWith('BlockViewportPointerUp')).length;

  beforeEach(() => {
    heard = [];
    host.sent.length = 0;
    for (const hook of ['OnPointerDown', 'OnPointerMove', 'OnPointerUp'] as const) {
      // An entry reads like "Down 150 75 0 true": the hook's suffix, x, y, pointer id and whether
      // it was a touch. The push returns the new length, at least 1, so the hook returns true.
      left[hook] = (...event) => heard.push([hook.slice('OnPointer'.length), ...event].join(' ')) > 0;
    }
    left.OnLongPressGesture = () => heard.push('LongPress');
  });

  it('reach their own control once, in layout units', async () => {
    // This tap belongs to the other control, so nothing of it may appear in the list.
    host.input.tap(right);
    host.input.tap({ x: 150, y: 75 });
    host.input.click({ x: 30, y: 40 });
    // Waits beyond the 500 of the long press delay, so a timer that survived the click would add a
    // LongPress entry.
    await host.settle(1000);
    expect(heard).toEqual([
      ...['Down 150 75 0 true', 'Up 150 75 0 true'],
      ...['Move 30 40 -1 false', 'Down 30 40 0 false', 'Up 30 40 0 false', 'Move 30 40 -1 false'],
    ]);
  });

  it.each([
    ['mouse', 1],
    [0, 0],
  ] as const)('make a long press when held (%s), which selects nothing', async (pointer, blockCount) => {
    host.input.down(left, pointer);
    // Exactly the delay after which a held mouse button counts as a long press.
    await host.settle(500);
    host.input.up(undefined, pointer);
    await host.settle();
    // What follows the release is left out of the comparison, since a mouse can add a move there.
    expect(heard.slice(0, 3).map((event) => event.split(' ')[0])).toEqual(['Down', 'LongPress', 'Up']);
    // The message that blocks the pointer-up is sent from the mouse timer alone, hence 1 for the
    // mouse and 0 for touch.
    expect([blocks(), host.viewing.scene?.selection.ids]).toEqual([blockCount, []]);
  });

  it('make no long press after a move, a second down or the destruction of the control', async () => {
    const report = { viewHandle: left.GetViewportHandle(), xPosition: 1, yPosition: 1, pointerId: 3 };
    host.send('PyxClientFx.Messages.Hub.OnViewportDown', report);
    // The move below cancels the latest timer alone, so the first one stays quiet only if this
    // second press has cancelled it.
    host.send('PyxClientFx.Messages.Hub.OnViewportDown', report);
    host.send('PyxClientFx.Messages.Hub.OnViewportMove', report);
    // Without data the report matches no viewport, so no Up is heard.
    host.send('PyxClientFx.Messages.Hub.OnViewportUp');
    await host.settle(1000);
    host.send('PyxClientFx.Messages.Hub.OnViewportDown', report);
    await host.settle();
    // The press has been delivered but its delay is still running when the control goes.
    left._RemoveFromParent();
    await host.settle(1000);
    expect(heard).toEqual(['Down 1 1 3 false', 'Down 1 1 3 false', 'Move 1 1 3 false', 'Down 1 1 3 false']);
    expect(blocks()).toBe(0);
  });
});
