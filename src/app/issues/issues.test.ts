/*
 * Runs the issues feature in a started app: the tests press, type and tap as a user would, then
 * check the lists, the texts on screen and the messages sent to the host. One host and one
 * signed-in user serve the whole run, so issues that a test creates are still there for later
 * ones, and the order of the tests matters. Before each test the model is shown, the widget is
 * opened and the record of sent messages is emptied.
 */
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { uiConfiguration } from '../../../host/assets/ui/uiConfiguration';
import { findFocusable } from '../../../host/input/focusSearch';
import { GREEN, issueUser, RED } from '../../../test/features/issueScreens';
import { showModel } from '../../../test/features/showModel';
import { signIn } from '../../../test/features/signIn';
import { type AppHost, rootView, startApp } from '../../../test/startApp';
import { pretendPlatform } from '../../../test/startLibrary';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { CommentsTab } from '../../yarrowui/issues/CommentsTab';
import { PunchListController } from './PunchListController';
import type { IssueFilter } from './records';
import { IssuesScopeField } from './scope/IssuesScopeField';
import { PunchListSettingsPane } from './settings/PunchListSettingsPane';
import type { IssuesWidget } from './widget/IssuesWidget';

vi.setConfig({ testTimeout: 30_000 });

let host: AppHost;
let user: ReturnType<typeof issueUser>;

/**
 * The argument is the id of a control on the '3dModel' frontstage, so 'SecondWidget' finds the
 * extra widget that `beforeAll` adds.
 */
const widget = (id = 'IssuesWidget') => getManager().Frontstage('3dModel')!.GetControl(id) as IssuesWidget;
const subjects = (id?: string) => widget(id).m_unfilteredList.map(({ Subject }) => Subject);

async function openWidget(): Promise<void> {
  // The button is pressed only while the settings button is missing, so the call can be repeated
  // when the widget is already open.
  if (!user.offers('Issue settings')) await user.press('Issues');
}

beforeAll(async () => {
  // The configuration is copied because the `push` below would otherwise change the imported
  // object. The second widget shares the `classId` of the first and differs in id and labels. It
  // has to be added before `startApp` reads the configuration.
  const configuration = structuredClone(uiConfiguration);
  const { widgets = [] } = configuration.stages.find(({ id }) => id === '3dModel')!;
  const first = widgets.find(({ classId }) => classId === 'IssuesWidget')!;
  widgets.push({ ...first, id: 'SecondWidget', label: 'More', toolTip: 'More' });
  host = startApp({ width: 1300, height: 1100, configuration });
  user = issueUser(host);
  await signIn(host);
});

beforeEach(async () => {
  await showModel(host);
  await openWidget();
  // Emptying comes last, so messages from the preparation do not count in a test. Setting the
  // length keeps the same array, which the host goes on filling.
  host.sent.length = 0;
});

it('creates an issue once, although two widgets receive the messages of its form', async () => {
  await user.select(RED);
  await user.press('New issue', 'Issue', 'Done');

  expect(user.sent('Issues.Message.ReadyForm')).toHaveLength(1);
  expect(user.sent('Issues.Message.CreateIssue')).toHaveLength(1);
  // The new issue belongs to one widget: the first lists 'Red' and the second stays empty.
  expect([subjects(), subjects('SecondWidget')]).toEqual([['Red'], []]);
});

it('keeps keys from the buttons beneath an open search', async () => {
  const button = user.find('New issue');
  // The focusable views are searched anew at each call, while the button is looked up once, before
  // the search covers it.
  const takesKeys = () => findFocusable(host.defaultScreen!.container).includes(button);
  await user.press('Search');
  expect(takesKeys()).toBe(false);
  await user.press('Close');
  expect(takesKeys()).toBe(true);
});

it.each([undefined, 'Wpf'] as const)(
  'asks before Escape closes a form into which the user has entered something (platform: %s)',
  async (platform) => {
    // The platform has to change before the form opens, because the form's constructor decides
    // then whether to listen for Escape.
    if (platform) pretendPlatform(platform);
    await user.select(RED);
    await user.press('New issue', 'Issue');
    host.keyboard.press('Escape');
    await host.settle();
    // Nothing was entered, so this first form closes without a question.
    expect(user.offers('Done')).toBe(false);

    await user.press('New issue', 'Issue');
    await user.retype('Red', 'Dent');
    // 'Cancel' keeps the form open, so the second Escape asks again, and 'OK' then closes it. No
    // issue is created either way.
    for (const [answer, isOpen] of [
      ['Cancel', true],
      ['OK', false],
    ] as const) {
      host.keyboard.press('Escape');
      await host.settle();
      await user.press(answer);
      expect(user.offers('Done')).toBe(isOpen);
    }
    expect(user.sent('Issues.Message.CreateIssue')).toEqual([]);
    vi.restoreAllMocks();
  },
);

it('on the desktop host, keeps a form on Escape while a window lies over it', async () => {
  const isFormOpen = () => user.texts().includes('New Issue');
  await user.select(RED);
  pretendPlatform('Wpf');
  await user.press('New issue', 'Pump inspection');
  // The point (650, 550) is the middle of the 1300 by 1100 screen. The wheel moves the form's
  // content there by 5000.
  host.input.wheel({ x: 650, y: 550 }, 0, 5000);
  await host.settle(1000);
  await user.press('Findings (0)');
  // The first Escape meets the window on top, so the form stays. The second finds the form topmost
  // and closes it.
  for (const staysOpen of [true, false]) {
    host.keyboard.press('Escape');
    await host.settle();
    expect(isFormOpen()).toBe(staysOpen);
  }
  vi.restoreAllMocks();
});

it('uploads the issues from the side menu, and says so', async () => {
  await user.select(RED);
  await user.press('New issue', 'Issue', 'Done', 'Open the menu', 'Synchronize');
  expect(host.dialogs.topmost).toMatchObject({ message: expect.stringMatching(/^Uploaded \d/) });
  await user.press('OK');
  expect(user.numbers()).toEqual([expect.stringMatching(/^ISS-\d+$/)]);
});

describe('the settings page', () => {
  async function visitSettings(change: (page: PunchListSettingsPane) => unknown): Promise<void> {
    // The spy still runs the real method. It is there to catch the page, which is the `this` of
    // the latest `LoadSettings` call.
    const load = vi.spyOn(PunchListSettingsPane.prototype, 'LoadSettings');
    await openWidget();
    await user.press('Issue settings');
    await change(load.mock.contexts.at(-1) as PunchListSettingsPane);
    await host.settle();
    // Going back to the model, with time to settle, lets the list take in the changed settings
    // before a test reads it.
    getManager().Frontstage('3dModel')!.Open();
    await host.settle(2000);
  }

  it('changes nothing by being opened, and reports no change for the start-up switch', async () => {
    await visitSettings((page) => {
      expect(user.texts()).toContain('Of the open model');
      host.input.tap(host.nativeOf(page.syncOnStartupSwitch));
    });

    const setters = host.sent.filter(({ type }) => type.includes('Settings.Set') || type.includes('SettingChanged'));
    // Tapping the switch sends one setter and no `SettingChanged` message. A setter sent by merely
    // opening the page would add an entry here.
    expect(setters.map(({ data }) => data)).toEqual([{ 'AppSettings.Issues.SyncOnStartup': true }]);
  });

  it('filters the list', async () => {
    await user.select(GREEN);
    await user.press('New issue', 'Issue', 'Closed', 'Done');
    expect(subjects()).toEqual(['Green']);

    await visitSettings((page) => page.filterDropDown.SelectOption(0));
    // The two 'Red' issues come from earlier tests, the first one and the upload. Option 0 shows
    // them next to 'Green', hiding closed items then removes 'Green', and option 4 leaves nothing.
    // These three changes account for the three messages counted at the end.
    expect(subjects().sort()).toEqual(['Green', 'Red', 'Red']);
    await visitSettings((page) => host.input.tap(host.nativeOf(page.hideClosedSwitch)));
    expect(subjects()).toEqual(['Red', 'Red']);
    await visitSettings((page) => page.filterDropDown.SelectOption(4));
    expect(subjects()).toEqual([]);
    expect(user.sent('Tessivane.Message.PunchListSettingChanged')).toHaveLength(3);
  });

  it('keeps what the user chooses before the stored settings have arrived', async () => {
    await visitSettings(async (page) => {
      page.LoadSettings();
      // The choice follows `LoadSettings` in the same turn, with no wait between them, so the
      // stored values arrive after it and must not replace it.
      page.filterDropDown.SelectOption(2);
      await host.settle();
      expect(user.texts()).toContain('Created by me');
    });
  });

  it('replaces a stored filter that it does not offer', async () => {
    vi.spyOn(PunchListController.prototype, 'LoadSettings').mockImplementationOnce((show) =>
      show({ 'AppSettings.Issues.Filter': 'older' as IssueFilter }),
    );
    await visitSettings(() => expect(user.texts()).toContain('All issues'));
    // The page does more than show 'All issues': it also stores 'all' in place of the unknown
    // filter.
    expect(user.sent('Issues.Message.Settings.SetFilter')[0].data).toEqual({ 'AppSettings.Issues.Filter': 'all' });
    vi.restoreAllMocks();
  });
});

it('keeps the chosen scope in its status field when the layout changes', async () => {
  const field = new IssuesScopeField();
  field.OnLoad({ fieldId: 'scope' });
  field.SetHeight(40);
  field.PresentCentered();
  field.OnStatusBarLayoutChanged();
  await host.settle();
  host.input.tap(host.nativeOf(field.m_SelectionModePicker));
  await host.settle();
  await user.press('Assembly');
  // This second layout change comes after 'Assembly' was chosen. The field must still hold value 1
  // and be 252 wide.
  field.OnStatusBarLayoutChanged();

  expect([field.m_SelectionModePicker.m_selectedValue?.value, field.GetWidth()]).toEqual([1, 252]);
  field.Dismiss();
});

it('names the author of a comment that was added before the name arrived', async () => {
  const tab = new CommentsTab();
  rootView().AddView(tab);
  tab.OnAddCommentButtonTap();
  tab.newCommentTextbox.SetText('Early');
  tab.OnAddCommentButtonTap();
  // The stored comments are set before the host settles, so 'Early' was added while the name was
  // still on its way. Only 'Early' counts as new; 'Stored' must not appear in the result.
  tab.SetComments([{ $QxInstanceId: '', Text: 'Stored' }]);
  await host.settle();

  expect(tab.GetNewComments()).toMatchObject([{ Text: 'Early', Author: 'Ada Okafor' }]);
  tab.Dismiss();
});
