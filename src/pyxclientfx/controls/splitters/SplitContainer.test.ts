/*
 * Exercises the split container through simulated pointer input and reads the sizes that result.
 * One widget host serves the tests, so each test starts by emptying the root view and restoring
 * the desktop idiom. A helper builds a 400 by 400 container and runs the host before anything is
 * measured. The shared suite runs once per orientation and compares positions along the split axis
 * only, so the same expected numbers hold for both. The remaining tests cover fixed and hidden
 * containers, cancelled drags and the splitter itself.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { Cursor, DeviceIdiom } from '../../core/enums';
import { IconView } from '../../images/IconView';
import { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';
import { SplitContainer } from './SplitContainer';
import { SplitterControl } from './SplitterControl';
import { SplitterOrientation } from './SplitterOrientation';

const host = startWidgets({ idiom: DeviceIdiom.Desktop });
const { Horizontal, Vertical } = SplitterOrientation;

beforeEach(() => {
  rootView().RemoveAllViews();
  // The thickness test switches to a tablet; without this reset later splitters would be 16 thick
  // and the expected sizes would be off.
  host.screen.idiom = DeviceIdiom.Desktop;
});

/** A container of 400 by 400 with two panes. */
function split(orientation: SplitterOrientation, share: number, isResizable = true): SplitContainer {
  const container = new SplitContainer(new ContainerView(), new ContainerView(), orientation, share, isResizable);
  container.SetLeftPosition(0);
  container.SetTopPosition(0);
  container.SetDimensions(400, 400);
  rootView().AddView(container);
  host.run();
  return container;
}

/** Where each view begins along the axis, and its size. */
function spans(container: SplitContainer): number[][] {
  // A fixed container has no splitter, so the null is dropped and two entries remain instead of
  // three.
  const views = [container.m_contentA, container.GetSplitter(), container.m_contentB].filter((v): v is View => !!v);
  return views.map((view) =>
    container.m_orientation === Vertical
      ? [view.GetLeftPosition(), view.GetWidth()]
      : [view.GetTopPosition(), view.GetHeight()],
  );
}

/**
 * Turns a distance along the split axis into an x and y offset, so that one test body can drag
 * either kind of splitter.
 */
const axes = [
  { orientation: Vertical, toPoint: (distance: number) => [distance, 0] },
  { orientation: Horizontal, toPoint: (distance: number) => [0, distance] },
];

describe.each(axes)('a split container with orientation $orientation', ({ orientation, toPoint }) => {
  const drag = (container: SplitContainer, distance: number) => {
    const [x, y] = toPoint(distance);
    host.input.drag(container.GetSplitter()!, x, y, 'mouse');
    host.run();
  };

  it('gives the first pane and the splitter their share, and the second pane the rest', () => {
    const container = split(orientation, 0.5);
    // The share includes the splitter: 400 * 0.5 - 6 = 194 for the first pane, the bar fills 194
    // to 200, and the second pane gets the remaining 200.
    expect(spans(container)).toEqual([
      [0, 194],
      [194, 6],
      [200, 200],
    ]);
    const [x, y] = orientation === Vertical ? [100, 300] : [300, 100];
    expect(host.nativeOf(container.m_contentA).frame).toMatchObject(
      orientation === Vertical ? { width: 194, height: 400 } : { width: 400, height: 194 },
    );
    // The point lies 100 along the axis, inside the first pane, and 300 across it. A splitter laid
    // out along the wrong axis could cover it.
    expect(host.input.findViewAt(x, y)?.id).not.toBe(container.GetSplitter()!.GetId());
  });

  it('follows its splitter, and keeps the new share when its size changes', () => {
    const container = split(orientation, 0.5);
    drag(container, 10);
    // The far edge moves from 200 to 210, and 210 / 400 = 0.525.
    expect(container.m_splitPercentage).toBeCloseTo(0.525);
    expect(spans(container)).toEqual([
      [0, 204],
      [204, 6],
      [210, 190],
    ]);
    container.SetDimensions(800, 800);
    host.run();
    // The stored share is applied to the new size: 800 * 0.525 - 6 = 414.
    expect(spans(container)[0]).toEqual([0, 414]);
  });

  it('never gives a pane a negative size', () => {
    const container = split(orientation, 0.5);
    // The far edge goes from 200 to 10, then 6, then 3. The first pane shrinks to 4 and 0, and the
    // last step would give 3 - 6 = -3 without the clamp.
    drag(container, -190);
    drag(container, -4);
    drag(container, -3);
    expect(spans(container)[0][1]).toBe(0);
    expect(spans(split(orientation, 0))[0]).toEqual([0, 0]);
  });
});

describe('a split container', () => {
  // Without a splitter, a layout change resizes the first pane whether or not the container is
  // visible: 201 * 0.25 = 50.25, rounded to 50.
  it('may be fixed, and then follows its size also while it is hidden', () => {
    const container = split(Vertical, 0.25, false);
    expect(container.GetSplitter()).toBeNull();
    container.Hide();
    container.SetWidth(201);
    host.run();
    expect(container.m_contentA.GetWidth()).toBe(50);
    expect(container.m_contentB.GetLeftPosition()).toBe(50);
  });

  it('catches up with its size when it is shown again', () => {
    const container = split(Vertical, 0.5);
    container.Hide();
    container.SetWidth(200);
    host.run();
    // The resizable container skipped the layout change while hidden. Showing it recomputes the
    // pane at once, 200 * 0.5 - 6 = 94, so no further run of the host is needed.
    container.Show();
    expect(container.m_contentA.GetWidth()).toBe(94);
  });

  it('stops dragging the splitter when the pointer leaves it', () => {
    const container = split(Vertical, 0.5);
    host.input.down(container.GetSplitter()!);
    host.input.move({ x: 247, y: 200 });
    // The leave is raised on a pane, yet the container must end the drag. The pane keeps the 244
    // from the first move (250 - 6), and the move to 300 changes nothing.
    container.m_contentB._OnPointerLeave(0, 0, -1, false, false);
    host.input.move({ x: 300, y: 200 });
    expect(container.GetSplitter()!.IsDragging()).toBe(false);
    expect(container.m_contentA.GetWidth()).toBe(244);
  });
});

describe('a splitter', () => {
  it('is thicker for fingers', () => {
    expect(new SplitterControl(Vertical).GetWidth()).toBe(6);
    // The thickness is read in the constructor, so the idiom has to change before the splitter is
    // created.
    host.screen.idiom = DeviceIdiom.Tablet;
    expect(new SplitterControl(Horizontal).GetHeight()).toBe(16);
  });

  it('shows along which axis it moves, and a grip', () => {
    const splitter = split(Horizontal, 0.5).GetSplitter()!;
    host.input.move(splitter, 'mouse');
    expect(splitter.GetCursor()).toBe(Cursor.SizeNS);
    host.input.move({ x: 10, y: 10 }, 'mouse');
    expect(splitter.GetCursor()).toBe(Cursor.Pointer);

    splitter.SetDrawMiddleLine(1, 0x000000ff, 12);
    host.run();
    const [grip] = splitter.GetViews() as IconView[];
    expect(grip).toBeInstanceOf(IconView);
    expect(grip.GetPathObject()?.GetPath()).toContain('splitter_horizontal');
    // The bar spans the container's 400, so a centred icon of 12 starts at (400 - 12) / 2 = 194.
    // The line width of 1 has no influence.
    expect(grip.GetLeftPosition()).toBe(194);
  });
});
