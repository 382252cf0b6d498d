/*
 * Drives the hub through one started app: messages from the host go in, and the resulting alerts,
 * views and sent requests are checked. The tests share the host, so open alerts are closed and the
 * record of sent messages is emptied before each of them. Alerts are read by closing them, which
 * also runs the action of their first button. A test that replaces the clock or spies on the hub
 * restores it itself.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { rootView, startApp } from '../../../test/startApp';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { destroyView } from '../../pyxclientfx/views/helpers/destroyView';
import { presentLoadingView } from '../../yarrowui/busy/presentLoadingView';
import { RenameDialog } from '../../yarrowui/inputs/RenameDialog';
import { LoadingPane } from './LoadingPane';
import { TessivaneUi } from './TessivaneUi';

const host = startApp();
const sentOfType = (type: string) => host.sent.filter((sent) => sent.type === type).map((sent) => sent.data);

/** Closes the open alerts and returns their messages. */
async function closeAlerts(): Promise<string[]> {
  const messages: string[] = [];
  await host.settle();
  // Closing one alert can bring up the next, so the topmost one is read again after each wait
  // until none is left.
  for (let alert = host.dialogs.topmost; alert; alert = host.dialogs.topmost) {
    messages.push(alert.message);
    alert.press(alert.buttons[0].text);
    await host.settle();
  }
  return messages;
}

beforeEach(async () => {
  await closeAlerts();
  host.sent.length = 0;
});

test('focus suppression ends two seconds after the last request', async () => {
  TessivaneUi.TempIgnoreSetFocus();
  await host.settle(1500);
  TessivaneUi.TempIgnoreSetFocus();
  // This is 3499 ms after the first request but only 1999 after the second, so suppression that
  // still holds shows that the second request restarted the two seconds.
  await host.settle(1999);
  expect(TessivaneUi.ShouldIgnoreSetFocus()).toBe(true);
  await host.settle(1);
  expect(TessivaneUi.ShouldIgnoreSetFocus()).toBe(false);
});

test('criteria are sorted with the all-classes entry first, and a reply for the previous model is not cached', async () => {
  const entry = (DisplayLabel: string) => ({
    DisplayLabel,
    Properties: [{ DisplayLabel: 'b' }, { DisplayLabel: 'A' }],
  });
  // The first reply is for the model that is forgotten while the request is under way; it is
  // dropped, and the repeated request takes the second.
  const replies = [[entry('Old')], ['Zulu', 'beta', 'Alpha'].map(entry)];
  host.onWork('Tessivane.Query.LoadSearchCriteria', () => ({ SearchCriteria: replies.shift() }));
  const asked = TessivaneUi.GetClassPropertyCriteria();
  TessivaneUi.ForgetSearchCriteria();
  await host.settle();
  const criteria = await asked;
  // "Zulu" came first in the reply, so it stands for all classes and stays in front, while "beta"
  // and "Alpha" change places.
  expect(criteria.map((each) => each.DisplayLabel)).toEqual(['Zulu', 'Alpha', 'beta']);
  expect(criteria.map((each) => each.Properties[0].DisplayLabel)).toEqual(['A', 'A', 'A']);
  // `toBe` asks for the very same array, which shows that the second call was answered from the
  // cache.
  expect(await TessivaneUi.GetClassPropertyCriteria()).toBe(criteria);
});

test('a burst of location failures shows one alert, and a message without data shows none', async () => {
  const now = vi.spyOn(Date, 'now');
  host.send('Tessivane.Message.LocationStatus', null);
  // The failures at 600 and 1600 must stay silent, and the one at 3000 must show again. The `%s`
  // checks that a reason reaches the alert unchanged.
  for (const time of [0, 600, 1600, 3000]) {
    now.mockReturnValue(time);
    host.send('Tessivane.Message.LocationStatus', { failure: true, failureReason: `%s at ${time}` });
    await host.settle();
  }
  now.mockRestore();
  // Only the reason after the colon is compared, and sorting makes the order in which the alerts
  // close irrelevant.
  expect((await closeAlerts()).map((message) => message.split(': ')[1]).sort()).toEqual(['%s at 0', '%s at 3000']);
});

test('a renamed section keeps its name as typed, and the host gets it without reserved characters', async () => {
  host.bridge.acknowledge(['Tessivane.Method.SetSectionName', 'Tessivane.Method.SetSectionDescription']);
  // The host has been asked twice, and its second message finds the dialog open.
  for (let times = 0; times < 2; times++) {
    host.send('Tessivane.Message.RenameSection');
    await host.settle();
  }
  const dialogs = rootView()
    .GetViews()
    .filter((view) => view instanceof RenameDialog);
  expect(dialogs).toHaveLength(1);
  const [dialog] = dialogs;
  dialog.m_onSaveCallback('A:B/C', 'East');
  dialog.Dismiss();
  expect(await PyxClientFx.AbstractUiState.GetValue('SectionTools.SectionName')).toBe('A:B/C');
  // The colon and the slash each become a space for the host, while the UI state above keeps
  // "A:B/C".
  expect(sentOfType('Tessivane.Method.SetSectionName')).toEqual([{ name: 'A B C' }]);
});

test('a container shows one activity cover however many spinners are made, until it is destroyed', async () => {
  const container = rootView().AddView(new ContainerView())!;
  new TessivaneUi.Spinner(container);
  const spinner = new TessivaneUi.Spinner(container);
  host.send('Tessivane.Message.ActivityStart', { Modal: true });
  await host.settle();
  // Two spinners that each added their own views would leave four here.
  expect(container.GetViews()).toEqual([spinner.spinnerBase, spinner.spinnerView]);
  expect(spinner.spinnerBase.IsVisible()).toBe(true);
  host.send('Tessivane.Message.ActivityEnd');
  await host.settle();
  expect(spinner.spinnerBase.IsVisible()).toBe(false);
  destroyView(container);
  expect(spinner.__destroyed).toBe(true);
});

describe('sign-in expiry', () => {
  const renewFails = (Hours: number) => host.send('QM.WeftlineSignInHandler.TokenRenewFailed', { Hours });

  test('warnings come about once a day, and a last time in the final hour', async () => {
    TessivaneUi.RegisterWeftlineTokenHandlers();
    const shown: string[] = [];
    // 167 hours are 6 days and 23 hours. A drop of 24 hours since the last warning is still
    // silent, as at 143 and 25, while the drop of 25 from 49 to 24 warns again. Of the last three
    // values only one does.
    for (const hours of [200, 167, 143, 49, 25, 24, 23, 1, 0, 0]) {
      renewFails(hours);
      // The opening words are cut off because the "in " at the end of "sign-in " would otherwise
      // match first. The pattern then takes the text up to the first full stop.
      shown.push(
        ...(await closeAlerts()).map((message) => /in (.*?)\./.exec(message.slice('Your sign-in '.length))![1]),
      );
    }
    expect(shown).toEqual(['6 days and 23 hours', '2 days and 1 hour', '1 day and 0 hours', 'less than an hour']);
  });

  test('an expiry during a warning is shown after it, and leads to the sign-in page', async () => {
    // The test before has already brought the last warning, so this value is set again to let a
    // reading of 2 hours warn.
    TessivaneUi.weftlineSignTokenAlertTime = 10;
    renewFails(2);
    // Arrives while the warning is still open, so its alert has to wait until `closeAlerts` has
    // closed the first.
    host.send('QM.WeftlineSignInHandler.TokenExpired');
    expect(await closeAlerts()).toEqual([expect.stringContaining('2 hours'), TessivaneUi.l10n.ALERT_TokenExpired]);
    expect(getManager().Frontstage()?.GetFrontstageId()).toBe('weftline');
  });
});

test.each([
  ['a loading view', () => presentLoadingView({}, {}, 0)],
  [
    'the cover of an opening view',
    () => {
      const pane = new LoadingPane(rootView());
      pane.Cover();
      return () => destroyView(pane);
    },
  ],
])('the back button does not lead away beneath %s', async (_, cover) => {
  const toggle = vi.spyOn(TessivaneUi, 'ToggleBackStage');
  // Each case returns the function that takes its cover away, so the same steps serve both.
  const uncover = cover();
  await host.settle();
  expect([host.keyboard.closeTopmost(), host.lifecycle('back')]).toEqual([true, 1]);
  expect(toggle).not.toHaveBeenCalled();
  uncover();
  // The same press now gets through, which shows that it was the cover that held it back before.
  host.lifecycle('back');
  expect(toggle).toHaveBeenCalledOnce();
  toggle.mockRestore();
});
