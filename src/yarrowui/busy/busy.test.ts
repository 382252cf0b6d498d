/*
 * Drives both busy boxes through one started host that all the tests share. A test presents a box,
 * moves the host on so that measuring callbacks and delays run, then reads visibility and frames.
 */
import { afterEach, describe, expect, it } from 'vitest';
import { frameOf, rootView } from '../../../test/screen';
import { startLibrary } from '../../../test/startLibrary';
import { LoadingView } from './LoadingView';
import { ProgressView } from './ProgressView';

const host = startLibrary();

// The root outlives each test, and the counts of its children need it empty at the start.
afterEach(() => rootView().RemoveAllViews());

describe('LoadingView', () => {
  it('shows with its layer 500 ms after the last start, and hides with it', () => {
    const view = new LoadingView();
    view.PresentCentered();
    const shown = () => rootView().m_views.filter((child) => child.IsVisible()).length;
    view.StartAnimating();
    host.advance(300);
    view.StartAnimating();
    // The second start at 300 ms cancels the first, so nothing shows at 799 ms and the box appears
    // at 800.
    host.advance(499);
    expect(shown()).toBe(0);
    host.advance(1);
    // The two are the box and its modal layer.
    expect(shown()).toBe(2);
    view.StopAnimating();
    expect(shown()).toBe(0);

    view.StartAnimating();
    view.StopAnimating();
    host.advance(500);
    expect(shown()).toBe(0);
  });

  it('fits itself to the spinner and the message', () => {
    const [plain, labelled] = [new LoadingView({ message: null }), new LoadingView({ message: 'Opening the model' })];
    for (const view of [plain, labelled]) view.PresentCentered();
    host.run();
    const [, , width, height] = frameOf(labelled.label!);
    // 84 is the 64 spinner plus 10 of padding on both sides; a label adds its height and 10 more.
    expect(frameOf(plain).slice(2)).toEqual([84, 84]);
    expect(frameOf(labelled).slice(2)).toEqual([width + 20, height + 94]);
  });

  it('goes away and tells the host when the user aborts', async () => {
    const view = new LoadingView({ message: 'Converting', AbortButton: true });
    view.PresentCentered();
    view.StartAnimating(0);
    host.run();
    expect(view.label?.GetText()).toBe('Processing...');
    host.input.tap(view.cancelButton!);
    await host.settle();
    expect(rootView().GetViews()).toHaveLength(0);
    expect(host.stores.abstractState['Tessivane.Message.SynchronizePyxDb']).toBe(true);
  });
});

describe('ProgressView', () => {
  it('shows once its label is measured, even if that is later than the bar', () => {
    const view = new ProgressView(false, 'Downloading');
    // A width of 0 counts as unmeasured, so FixLayout returns early although the bar has its size.
    view.label?.UnsetGetWidthFromPlatformTarget();
    view.label?.SetWidth(0);
    view.PresentCentered();
    host.run();
    expect(view.IsVisible()).toBe(false);
    view.label?.GetWidthFromPlatformTarget();
    host.run();
    expect(view.IsVisible()).toBe(true);
    // With a margin of 8, the width is 300 + 16 and the height 3 * 8 + 32 plus the label.
    expect(frameOf(view).slice(2)).toEqual([316, 56 + view.label!.GetHeight()]);
  });
});

it.each([
  ['loading', (message: string) => new LoadingView({ message })],
  ['progress', (message: string) => new ProgressView(false, message)],
])('keeps a %s box with a long message narrower than the screen', (_kind, create) => {
  const view = create('A very long message. '.repeat(20));
  view.PresentCentered();
  host.advance(10);
  // The flag is set before the delayed resize, so the width is checked as well.
  expect(view.sizeFixed).toBe(true);
  expect(view.GetWidth()).toBeLessThan(rootView().GetWidth());
});
