/*
 * Checks the help slides and links against a started app: the paging and clean-up of the popup,
 * the limits of the slide show, and the way a link leaves the app. One host serves all the tests,
 * so what a test registers or sends is still there for the next one. Loading and storing finish
 * asynchronously, which is why the tests let the host settle before they read results.
 */
import { expect, test, vi } from 'vitest';
import { rootView, startApp } from '../../../test/startApp';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { uiContext } from '../../yarrowui/core/uiContext';
import { openLink } from './links';
import {
  type NavigatePageEvents,
  type PyxClientFxUiQuickStartGuide,
  PyxClientFxUiRegisterQuickStartGuide,
} from './PyxClientFxUiQuickStartGuide';
import type { QsgPopupViewGroup } from './QsgPopupViewGroup';
import { APP_SLIDES, SLIDE_NAMESPACE } from './slides';

const host = startApp();

/**
 * The type is asserted, not checked, so the caller must name the class that is registered under
 * this name.
 */
async function load<Group>(container: ContainerView, name: string): Promise<Group> {
  container.LoadViewGroupByName(name);
  await host.settle();
  return container.GetLoadedViewGroup() as Group;
}

test('the popup pages up to its final slide, and closing it stores the version and releases everything', async () => {
  // Counted before the popup and its container exist, so a view that either leaves behind would
  // break the last comparison.
  const viewCount = host.views.size;
  const popup = await load<QsgPopupViewGroup>(new ContainerView(), 'QsgPopup');
  popup.OnPreviousButtonPressed();
  expect([popup.index, popup.contentContainer.GetPlatformTargetId()]).toEqual([0, 'ContentSlide']);
  // Five presses lead from index 0 to 5; the two extra ones show that paging stops there.
  for (let press = 0; press < 7; press++) popup.OnNextButtonPressed();
  expect([popup.index, popup.contentContainer.GetPlatformTargetId()]).toEqual([5, 'FinalSlide']);
  popup.slideView.Dismiss();
  await host.settle();
  // The request is started here but awaited only after the host has settled, so that the answer
  // can come in.
  const stored = PyxClientFx.LocalState.GetValue('Vantrel.Tessivane', 'QSG.LastShownVersion');
  await host.settle();
  expect(await stored).toBe(611);
  expect(host.views.size).toBe(viewCount);
});

test("the slide show turns within its pages, and keeps its dots and the caller's buttons in step", async () => {
  const enabled = { next: false, previous: false };
  const events: NavigatePageEvents = {
    Next: null,
    Previous: null,
    ToggleNextButtonState: (isEnabled) => Object.assign(enabled, { next: isEnabled }),
    TogglePreviousButtonState: (isEnabled) => Object.assign(enabled, { previous: isEnabled }),
  };
  PyxClientFxUiRegisterQuickStartGuide({ l10nNameSpace: SLIDE_NAMESPACE, slideData: APP_SLIDES }, null, events);
  const container = rootView().AddView(new ContainerView())!;
  const guide = await load<PyxClientFxUiQuickStartGuide>(container, 'PyxClientFxUiQuickStartGuide');
  guide.OnPageBack();
  expect(enabled).toEqual({ next: true, previous: false });
  // Four presses reach the last page, 4, and the other two must change nothing. Next starts as
  // null and is filled in by the code under test.
  for (let press = 0; press < 6; press++) {
    events.Next!();
    await host.settle(500);
  }
  expect([guide.pageIndicator.GetCurrentPage(), enabled]).toEqual([4, { next: false, previous: true }]);
  for (const [reported, shown] of [
    [1.4, 1],
    [5.6, 1],
    [-0.3, 0],
  ]) {
    // A position of 1.4 counts as page 1, 5.6 lies beyond the last page and leaves the dots at 1,
    // and -0.3 counts as page 0.
    guide.slideShow.OnPageChanged(reported);
    expect(guide.pageIndicator.GetCurrentPage()).toBe(shown);
  }
});

test('the Universal Windows host opens links by a message, the others directly', () => {
  const openUrl = vi.spyOn(host, 'openUrl');
  openLink('first');
  // The mock answers a single call, so just the second link takes the message route.
  vi.spyOn(uiContext(), 'IsUniversalWindowsPlatform').mockReturnValueOnce(true);
  openLink('second');
  expect(openUrl.mock.calls).toEqual([['first']]);
  expect(host.sent.at(-1)).toMatchObject({
    type: 'Tessivane.Method.OpenURLLink',
    data: { pyxLink: { Url: 'second' } },
  });
});
