/*
 * Checks that the progress bar and the busy indicators pass their state on to the host's views.
 * The bar and the plain indicator are compared with their platform targets, while the desktop
 * spinner is stepped by the clock of `app`, so its frames depend on the time advanced and not on
 * real time.
 */
import { expect, test } from 'vitest';
import type {
  PortableUiActivityIndicatorView,
  PortableUiProgressBarView,
} from '../../../../host/views/controls/progress';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { ActivityIndicatorViewStyle } from '../../core/enums';
import { ActivityIndicatorView } from './ActivityIndicatorView';
import { ActivityIndicatorViewWpf } from './ActivityIndicatorViewWpf';
import { ProgressBarView } from './ProgressBarView';

const app = startWidgets();

test('a progress bar shows whole percentages within its range', () => {
  const bar = new ProgressBarView();
  const native = bar.GetPlatformTarget() as PortableUiProgressBarView;
  expect([bar.GetProgress(), bar.GetMinimumProgress(), bar.GetMaximumProgress()]).toEqual([0, 0, 100]);
  bar.SetProgress(45.4);
  // The getter keeps the fraction while the host gets 45. Below, 120 is likewise kept as given,
  // but the host's value stops at the maximum of 100.
  expect([bar.GetProgress(), native.progress]).toEqual([45.4, 45]);
  bar.SetProgress(120);
  expect([bar.GetProgress(), native.progress]).toEqual([120, 100]);
});

test('a busy indicator spins between start and stop, sized by the style that was set when it was created', () => {
  const indicator = new ActivityIndicatorView();
  ActivityIndicatorView.SetStyle(ActivityIndicatorViewStyle.Small);
  const small = new ActivityIndicatorView();
  // The style is static, so changing it now must leave `small` as it was created.
  ActivityIndicatorView.SetStyle(ActivityIndicatorViewStyle.Large);
  rootView().AddView(indicator);
  rootView().AddView(small);
  expect(small.GetWidth()).toBeGreaterThan(0);
  expect(small.GetWidth()).toBeLessThan(indicator.GetWidth());

  const native = indicator.GetPlatformTarget() as PortableUiActivityIndicatorView;
  indicator.StartAnimating();
  expect(native.isAnimating).toBe(true);
  indicator.StopAnimating();
  expect(native.isAnimating).toBe(false);
});

test('the spinner of the desktop host resumes where it stopped, one frame per step', () => {
  const spinner = new ActivityIndicatorViewWpf();
  const frames = spinner.m_framesView!;
  spinner.StopAnimating();
  spinner.StartAnimating();
  // A second start must not add a second timer. Two timers would take 24 steps in 1500 ms and also
  // end on frame 11, but the next 125 ms would then show frame 1 instead of frame 0.
  spinner.StartAnimating();
  app.advance(12 * 125);
  expect(frames.GetXTranslation()).toBe(-11 * 96);
  app.advance(125);
  // `toBe` tells -0 from 0, and frame 0 times a negative width gives -0.
  expect(frames.GetXTranslation()).toBe(-0);
  spinner.StopAnimating();
  app.advance(1000);
  spinner.StartAnimating();
  app.advance(125);
  expect(frames.GetXTranslation()).toBe(-96);
  spinner._OnDestroy();
  // No step may follow destruction, so the frame stays at 1.
  app.advance(125);
  expect(spinner.m_activeFrame).toBe(1);
});
