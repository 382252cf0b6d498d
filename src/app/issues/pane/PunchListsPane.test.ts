/*
 * Runs the drawer pane inside one started app that the tests share, and drives it by pressing
 * named controls and sending host messages. Before each test a user signs in, a project is made
 * active and a model is shown; a spy catches the pane that belongs to it. The cases cover the
 * order and editing of rows, filtering, pictures, the switch to the clashes and the end of
 * loading.
 */
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { GREEN, issueUser, RED, withDrawerPane } from '../../../../test/features/issueScreens';
import { showModel } from '../../../../test/features/showModel';
import { signIn } from '../../../../test/features/signIn';
import { type AppHost, startApp } from '../../../../test/startApp';
import { RedlineControlPane } from '../pictures/RedlineControlPane';
import { PunchlistUi } from '../strings';
import { PunchListsPane } from './PunchListsPane';
import { SortingForm } from './SortingForm';

const CREATE = 'Create an issue';
const SYNC = 'Synchronize issues';

let host: AppHost;
let user: ReturnType<typeof issueUser>;
let pane: PunchListsPane;
let projectCount = 0;

const subjects = () => pane.table.GetItems().map(({ Subject }) => Subject);

/**
 * The subject is left as the form proposes it, which is why the tests expect rows called 'Red' and
 * 'Green'.
 */
async function createIssue(element: number): Promise<void> {
  await user.select(element);
  await user.press(CREATE, 'Issue', 'Done');
}

beforeAll(async () => {
  host = startApp({ width: 1300, height: 1100, configuration: withDrawerPane() });
  user = issueUser(host);
  await host.settle();
});

beforeEach(async () => {
  await signIn(host);
  // The host outlives each test, so a new remote id keeps the issues of one test out of the next,
  // and 'ISS-001' can again be the first issue.
  const project = { Id: 'P', $RemoteId: `project-${++projectCount}`, Name: 'Project', Number: '1' };
  vi.spyOn(host.cloud.projects, 'active').mockResolvedValue(project);
  // The spy must be in place before the model is shown. It still calls the real method and records
  // its `this`, so the last context is the current pane.
  const onModelOpened = vi.spyOn(PunchListsPane.prototype, 'OnModelOpened');
  await showModel(host);
  pane = onModelOpened.mock.contexts.at(-1) as PunchListsPane;
  if (!user.offers(CREATE)) await user.press('Issues');
  // Emptied in place, so that index 0 of the sent messages belongs to the test itself and not to
  // this setup.
  host.sent.length = 0;
});

afterEach(() => {
  vi.restoreAllMocks();
});

it('lists changed issues first, and edits the row that the host has confirmed', async () => {
  await createIssue(RED);
  await createIssue(GREEN);
  await user.press(SYNC);
  // The number decides here, highest first: Green is ISS-002 and Red is ISS-001.
  expect(subjects()).toEqual(['Green', 'Red']);
  // The synchronization has hidden the edit button, and no row has been confirmed since, so the
  // press must fail.
  await expect(user.press('Edit issue')).rejects.toThrow();

  await user.press('ISS-001', 'Edit issue');
  expect([...host.viewing.requireScene().selection.elements]).toEqual([RED]);
  expect(user.texts()).not.toContain('Attributes');
  await user.retype('Red', 'Rusty');
  // Selecting another row while the form is open must not redirect the edit: Done still changes
  // the red issue, whose row keeps its place.
  pane.table.SelectItemAt(0);
  await user.press('Done');
  expect(subjects()).toEqual(['Green', 'Rusty']);

  host.send('Tessivane.Message.PunchListSettingChanged', {});
  vi.spyOn(host.cloud, 'isOnline').mockReturnValue(false);
  await host.settle(1000);
  // By number, Green (2) would come before Rusty (1). The reverse order shows that a local edit
  // outranks the number.
  expect(subjects()).toEqual(['Rusty', 'Green']);
});

it('tells the user if the active project cannot be read', async () => {
  vi.spyOn(host.cloud.projects, 'active').mockRejectedValue(new Error('No such project'));
  pane.OnModelOpened();
  await host.settle(1000);
  expect(host.dialogs.topmost?.message).toContain('No such project');
  await user.press('OK');
});

it('hides an issue that has just been closed, if closed issues are hidden', async () => {
  for (const element of [RED, GREEN]) await createIssue(element);
  pane.punchListController.SetHideClosedItems(true);
  await user.press('ISS-001', 'Edit issue', 'Closed', 'Done');
  // Removing the row also hides the edit button, which would otherwise refer to an issue that is
  // no longer listed.
  expect([subjects(), user.offers('Edit issue')]).toEqual([['Green'], false]);
  pane.punchListController.SetHideClosedItems(false);
});

it('keeps its search box off the other controls when the window becomes narrow', async () => {
  // A width of 390 gives the toolbar two rows. Going back to 1300 checks the single row again and
  // restores the width the app was started with.
  for (const width of [390, 1300]) {
    host.resize(width, 1100);
    await host.settle(1000);
    expect(user.names()).toEqual(expect.arrayContaining(['Clashes', 'Issue settings', CREATE]));
  }
});

it('filters by the search text and clears the selection', async () => {
  await createIssue(RED);
  await createIssue(GREEN);
  pane.searchBox.SetSearchValue('gre');
  await host.settle(1000);

  expect(user.numbers()).toEqual(['ISS-002']);
  // A search also starts the ClearSelection tool, so the selection in the scene must be empty too.
  expect(host.viewing.requireScene().selection.elements.size).toBe(0);
});

it('offers another photo when a redline is abandoned, and attaches a saved one', async () => {
  const picture = { url: 'data:image/png;base64,AAAA', width: 40, height: 30 };
  const pickPhoto = vi.spyOn(host.redlining, 'pickPhoto').mockResolvedValue({ name: 'Leak', picture });
  await user.select(RED);
  await user.press(CREATE, 'Issue', 'Attachments', 'Add an attachment', 'Take Photo', 'Back to the previous screen');
  // Leaving the redline runs the stored InitiatorAction, hence the second call.
  expect(pickPhoto).toHaveBeenCalledTimes(2);

  await user.press('Attach this picture', 'Done');
  // Saving clears InitiatorAction, so closing the redline this time does not open the picker and
  // the count stays at two.
  expect(pickPhoto).toHaveBeenCalledTimes(2);
  expect(RedlineControlPane.InitiatorAction).toBeNull();
  expect(user.sent('Issues.Message.CreateIssue')[0].data.attachments).toHaveLength(1);
});

it('attaches a picture after a visit to the clash review', async () => {
  const picture = { url: 'data:image/png;base64,AAAA', width: 40, height: 30 };
  vi.spyOn(host.redlining, 'pickPhoto').mockResolvedValue({ name: 'Leak', picture });
  await user.press('Find and review clashes', 'Back to the previous screen');
  if (!user.offers(CREATE)) await user.press('Issues');
  await user.select(RED);
  await user.press(CREATE, 'Issue', 'Attachments', 'Add an attachment', 'Take Photo', 'Attach this picture', 'Done');

  expect(user.sent('Issues.Message.CreateIssue')[0].data.attachments).toHaveLength(1);
});

it('has its form again, as it was, after a visit to another page', async () => {
  await user.select(RED);
  await user.press(CREATE, 'Issue');
  await user.retype('Red', 'Dent');
  for (const [id, isThere] of [
    ['help', false],
    ['3dModel', true],
  ] as const) {
    host.ui.openStage(id);
    await host.settle(2000);
    expect(user.texts().includes('New Issue')).toBe(isThere);
  }
  await user.press('Done');
  expect(subjects()).toEqual(['Dent']);
});

it('hands over to the clashes until the host brings the issues back', async () => {
  await user.press('Clashes');
  expect(user.sent('Tessivane.Message.ShowClashResultsPane')).toHaveLength(1);
  expect(pane.punchListContainer.IsVisible()).toBe(false);

  host.send('Tessivane.Message.ShowPunchListsPane');
  await host.settle();
  expect(pane.punchlistOrClashesPicker?.GetLastSelectedIndex()).toBe(0);
  expect(pane.punchListContainer.IsVisible()).toBe(true);
});

it('lets the user cancel the sorting form', async () => {
  const form = new SortingForm();
  form.PresentCentered();
  await host.settle();
  await user.press('A to Z', 'Cancel');
  expect(form.Lifetime.IsEnded).toBe(true);
});

// These leave a request unanswered, so they come last.
it.each([
  ['shows the error of a synchronization that the user started', () => user.press(SYNC), 32],
  ['closes the status line after the error of an automatic one', () => showModel(host), 0],
])('ends the loading state and %s', async (_name, start, lineHeight) => {
  // The held request keeps the pane loading, so that the error sent below is what ends it.
  host.bridge.hold('Issues.Message.GetIssues');
  await start();
  expect(pane.addIssueButton.IsVisible()).toBe(false);
  host.send('Issues.Message.OnError', { error: 1, message: '' });
  await host.settle();

  expect(pane.addIssueButton.IsVisible()).toBe(true);
  // Only the run started by the button counts as not automatic: its error keeps the status line
  // open at 32, while the other case closes it to 0.
  expect(pane.punchListDownloadStatus.GetHeight()).toBe(lineHeight);
  if (lineHeight) expect(user.texts()).toContain(PunchlistUi.l10n.ISSUES_MessageWeftlineRequired);
});
