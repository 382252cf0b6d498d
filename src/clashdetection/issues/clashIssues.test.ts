/*
 * Exercises the clash form and the synchronization from end to end against one test host that the
 * tests share. Before each test a model with results is shown, the review is started and the form
 * of the clash 'Pump' is opened; afterwards injected failures and spies are removed and an open
 * form is cancelled. The tests act through the user helper, raw taps or messages, and then compare
 * the store, the visible texts and the current form, also for interrupted, refused and repeated
 * actions.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { appUser } from '../../../test/appUser';
import { hilitedElements, showModelWithResults, startReview } from '../../../test/data/clashResults';
import { askerOf } from '../../../test/features/askEngine';
import { GREEN, RED } from '../../../test/features/openViewport';
import { showModel } from '../../../test/features/showModel';
import { signIn } from '../../../test/features/signIn';
import { startClashes } from '../../../test/startClashes';
import { visibleTexts } from '../../../test/visibleTexts';
import { PunchlistUi } from '../../app/issues/strings';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { hasUnsavedInput } from '../../pyxclientfx/views/helpers/unsavedInput';
import { OpenTwoHalvesHorizontalLayout } from '../core/reviewLayouts';
import type { ClashJobsWidget } from '../jobs/ClashJobsWidget';
import { JOBS_WIDGET_ID } from '../jobs/showProcessedJob';
import type { ResultRecord } from '../results/rows/ResultRecord';
import type { ClashResultsPane } from '../results/table/ClashResultsPane';
import { SyncManager } from './SyncManager';

const host = await startClashes({ width: 1280, height: 900 });
const user = appUser(host);
/**
 * A singleton, so its form and callbacks carry over from one test to the next unless they are
 * cleared.
 */
const manager = SyncManager.GetManager();
const EDIT = 'Edit clash result';
const BACK = 'Back to the previous screen';
const PHOTO = { name: 'Leak', picture: { url: 'data:image/png;base64,AAAA', width: 40, height: 30 } };

/**
 * Read afresh on each call, because the form is replaced and becomes null after it closes.
 */
const form = () => manager.clashIssuesController.clashForm;
/**
 * One object with the fields of result C-1, the texts of the comments and the file names of the
 * attachments. The last two lists are not filtered by result, so they cover the whole store.
 */
const stored = () =>
  host.clashes.use(({ store }) => {
    const [result] = store.list('Result', { IdNumber: 'C-1' });
    const comments = store.list('Comment').map(({ Text }) => Text);
    return { ...result, comments, attachments: store.list('Attachment').map(({ FileName }) => FileName) };
  });

async function comment(text: string): Promise<void> {
  host.type(form()!.commentsPanel.newCommentTextbox, text);
  await user.press('Add');
}

beforeEach(async () => {
  await showModelWithResults(host);
  await startReview(host);
  OpenTwoHalvesHorizontalLayout();
  await host.settle(1000);
  sendToUiThread('ClashDetection.Message.RefreshDataAndReloadTable');
  await host.settle(1000);
  // Leaves the form open, so tests that need the bare list begin with Cancel.
  await user.press('Pump', EDIT);
});

afterEach(async () => {
  // Reset first, so that the injected failure cannot affect the cancelling below.
  host.storage.failure = null;
  vi.restoreAllMocks();
  if (form()) await user.press('Cancel');
});

test('stores the fields and comments of a clash, and shows them in the list and in the next form', async () => {
  const subject = user.fields().find(({ text }) => text === 'Pump');
  host.input.tap(subject!);
  // The text goes in front of the present one: 'Moved ' and 'Pump' give 'Moved Pump'.
  host.type(subject!.id, 'Moved ');
  await user.press('Open', 'Resolved', 'Comments');
  await comment('First');
  await comment('Second');
  await user.press('Done');

  expect(await stored()).toMatchObject({ Name: 'Moved Pump', ResultStatus: 3, comments: ['First', 'Second'] });
  // The panel with the clashing elements has the subject as its title.
  expect(visibleTexts(host)).not.toContain('Pump');
  await user.press('Moved Pump');
  await user.press(EDIT, 'Comments');
  // The list shows the newest first, the reverse of the order in the store.
  expect(form()!.commentsPanel.commentsListItems.map(({ Text }) => Text)).toEqual(['Second', 'First']);
});

test('a job whose clashes have been edited is deleted only after a confirmation', async () => {
  await user.press('Comments');
  await comment('First');
  await user.press('Done');
  // The first job holds the clash that was commented on; the second was left alone.
  const [edited, other] = await host.clashes.use(({ store }) => store.list('Job').map((job) => job.QxInstanceId));
  const asks = (jobId: number) => askerOf(host)('ClashDetection.Message.IsClashjobSynced', { jobIds: [jobId] });
  expect([await asks(edited), await asks(other)]).toEqual([true, false]);
});

test('a form gets its comments although the synchronization fails meanwhile', async () => {
  await user.press('Comments');
  await comment('First');
  await user.press('Done');
  // A bare tap, so that the error below is sent while the form is still loading.
  host.input.tap(user.find(EDIT));
  host.bridge.send('ClashIssues.Message.OnError', { error: 2, message: 'Offline' });
  await host.settle(2000);
  expect(form()!.commentsPanel.commentsListItems).toMatchObject([{ Text: 'First' }]);
});

test('a save leaves the list restricted to the chosen jobs, also while jobs are searched', async () => {
  await user.press('Cancel', 'Clash jobs', 'Access');
  const jobsWidget = getManager().Frontstage()!.GetControl(JOBS_WIDGET_ID) as ClashJobsWidget;
  // Opens the search of the jobs list, so that the save happens while it is up.
  jobsWidget.listView.OnSearchButtonPressed();
  await user.press(EDIT, 'Done');
  expect(visibleTexts(host)).toContain('Pump');
  // 'Door' would show up if the save had lifted the restriction to the chosen job.
  expect(visibleTexts(host)).not.toContain('Door');
});

test('a form that the host could not prepare cannot be saved, and says so', async () => {
  await user.press('Cancel');
  vi.spyOn(host.forms, 'prepare').mockImplementation(() => {
    throw new Error('Broken');
  });
  // OK closes the alert about the failed preparation, and Done then tries to save.
  await user.press(EDIT, 'OK', 'Done');
  expect(host.dialogs.topmost?.message).toContain(PunchlistUi.l10n.ALERT_IssueNotSaved_Message);
  await user.press('OK');
  expect(visibleTexts(host, form()!)).toContain('C-1');
});

test('names the field that cannot be saved, and leads to it', async () => {
  const subject = user.fields().find(({ text }) => text === 'Pump')!;
  // 200 characters in front of 'Pump' make 204, four over the limit.
  host.type(subject.id, 'x'.repeat(200));
  // Moves to another page first, so the focus checked at the end shows that the form led back to
  // the field.
  await user.press('Comments', 'Done');
  expect(host.dialogs.topmost?.message).toContain('Subject: The text has more than 200 characters.');
  await user.press('OK');
  expect(host.keyboard.focused).toBe(subject);
});

test('keeps the form and its entries when the save is refused, and saves them once', async () => {
  await user.press('Comments');
  await comment('Keep me');
  host.storage.failure = new Error('The disk is gone.');
  await user.press('Done');
  expect(host.dialogs.topmost?.message).toContain('The disk is gone.');
  await user.press('OK');

  host.storage.failure = null;
  form()!.OnSaveButtonPress();
  // The second call comes while the first save is under way. If it sent a second save, 'Keep me'
  // could be stored twice.
  form()!.OnSaveButtonPress();
  await host.settle(1000);
  expect([form(), (await stored()).comments]).toEqual([null, ['Keep me']]);
});

test('returns to the form from a photo that was attached, dropped or never picked', async () => {
  const pick = vi.spyOn(host.redlining, 'pickPhoto').mockResolvedValue(PHOTO);
  const addPhoto = (...then: string[]) => user.press('Add an attachment', 'Choose from Gallery', ...then);
  await user.press('Attachments');
  // Three ways back: attach the photo, leave its page, and pick nothing. One of them adds a
  // picture, hence one attachment below.
  await addPhoto('Attach this picture');
  await addPhoto(BACK);
  pick.mockResolvedValue(null);
  await addPhoto();
  expect(host.ui.topStageId).toBe('clashReview');
  await user.press('Done');

  expect((await stored()).attachments).toEqual([expect.stringContaining('Leak')]);
  expect(visibleTexts(host)).toContain('Valve');
});

test('the form waits while another page is open, also if the model has to be opened again', async () => {
  await user.press('Comments');
  await comment('Added');
  // Left in the box without pressing Add. Done still stores it, which gives 'Added' and 'Typed'.
  host.type(form()!.commentsPanel.newCommentTextbox, 'Typed');
  const srcPath = host.engine.requireSrcPath();
  host.ui.openStage('help');
  await host.settle(1000);
  expect([form()!.IsVisible(), hasUnsavedInput()]).toEqual([false, true]);

  await showModel(host, undefined, srcPath);
  expect(form()!.IsVisible()).toBe(false);
  await startReview(host);
  await user.press('Done');
  expect([form(), (await stored()).comments]).toEqual([null, ['Added', 'Typed']]);
});

test("a form that waits outlasts another user's form of the same clash, and saves only its own changes", async () => {
  // This status change stays unsaved in the waiting form while the second user renames the clash.
  await user.press('Open', 'Resolved');
  host.ui.openStage('help');
  await host.settle(1000);
  await signIn(host);
  await startReview(host);
  await user.press('Pump', EDIT);
  const subject = user.fields().find(({ text }) => text === 'Pump')!;
  host.input.tap(subject);
  host.type(subject.id, 'Moved ');
  await user.press('Done');

  host.ui.openStage('help');
  await host.cloud.session.signOut();
  await startReview(host);
  await user.press('Comments');
  await comment('Mine');
  await user.press('Done');
  // The name comes from the other user's save, status and comment from the waiting form. Had that
  // form written its whole content, the name would be 'Pump' again.
  expect(await stored()).toMatchObject({ Name: 'Moved Pump', ResultStatus: 3, comments: ['Mine'] });
});

test('the review is as it was after a picture, and is reset when it is left later', async () => {
  // A snapshot of stage, form visibility, selected rows and highlighted elements, compared after
  // each detour.
  const review = () => {
    const { tableView } = form()!.pane as ClashResultsPane;
    const selected = tableView.GetSelectedItems().map(({ data }) => (data as ResultRecord).name);
    return [host.ui.topStageId, form()!.IsVisible(), selected, hilitedElements(host)];
  };
  const before = review();
  expect(before).toEqual(['clashReview', true, ['Pump'], [RED, GREEN]]);
  // The first pick gives a photo and later ones give none, in step with the two gallery entries of
  // the loop.
  vi.spyOn(host.redlining, 'pickPhoto').mockResolvedValueOnce(PHOTO).mockResolvedValue(null);
  await user.press('Attachments');
  for (const steps of [
    ['Add Screenshot', BACK],
    ['Choose from Gallery', 'Attach this picture'],
    ['Choose from Gallery'],
  ]) {
    await user.press('Add an attachment', ...steps);
    expect(review(), steps.join()).toEqual(before);
  }

  await user.press('Cancel', BACK);
  expect([host.ui.topStageId, hilitedElements(host)]).toEqual(['3dModel', []]);
});

test('the pair is still in view when the screenshot gives the picture another shape', async () => {
  await user.press('Attachments', 'Add an attachment', 'Add Screenshot');
  const view = host.viewing.viewports.requireView();
  const { min, max } = view.scene.model.boxOf([RED, GREEN])!;
  // The horizontal position of each box corner as a share of the view's width: in a view 1000
  // wide, x = 600 gives 0.6. It is measured before the user goes back, while the screenshot stage
  // is open.
  const shares = [min, max].map((corner) => view.project(corner)!.x / view.size.width);
  await user.press(BACK);
  expect(Math.min(...shares)).toBeGreaterThan(0);
  expect(Math.max(...shares)).toBeLessThan(0.75);
});

test('a synchronization ends once, also after an error, and clears the marks of changed results', async () => {
  await user.press('Cancel');
  const events: string[] = [];
  const releases = [
    manager.RegisterOnSyncEndedCallback('test', () => events.push('ended')),
    manager.RegisterClashIssuesControllerErrorCallback('test', (error) => events.push(`${error.GetData().error}`)),
  ];
  const changed = () => host.clashes.use(({ store }) => store.list('Result', { ChangeStatus: 1 }).length);
  manager.Sync();
  await host.settle(1000);
  // Without a sign-in the host reports error 1 and the synchronization ends; the one changed
  // result keeps its mark.
  expect([events, manager.IsSyncActive(), await changed()]).toEqual([['1', 'ended'], false, 1]);

  await signIn(host);
  manager.Sync();
  // The second call must not lead to a second end: 'ended' is added once.
  manager.Sync();
  await host.settle(1000);
  expect([events, manager.IsSyncActive(), await changed()]).toEqual([['1', 'ended', 'ended'], false, 0]);
  for (const release of releases) release();
});

test('a synchronization goes on after an error message, until the host answers', async () => {
  await user.press('Cancel');
  // Holds back the answer, so that the error message arrives while the request is open.
  host.bridge.hold('ClashIssues.Message.SyncIssues');
  manager.Sync();
  await host.settle();
  host.bridge.send('ClashIssues.Message.OnError', { error: 2, message: 'Offline' });
  await host.settle();
  expect(manager.IsSyncActive()).toBe(true);
  host.bridge.send('ClashIssues.Message.SyncIssues' as never);
  await host.settle();
  expect(manager.IsSyncActive()).toBe(false);
});

test('no form opens over the screen to which the user has gone on', async () => {
  await user.press('Cancel');
  host.input.tap(user.find(EDIT));
  // Changes the stage before the data has arrived, so DisplayForm finds another frontstage and
  // gives up.
  host.ui.openStage('3dModel');
  await host.settle(1000);
  expect([host.ui.topStageId, form()]).toEqual(['3dModel', null]);
});

test('an owner that is not a view can open the form', async () => {
  // Taken before Cancel, after which form() is null.
  const selectedResultId = form()!.issueId.$QxInstanceId!;
  await user.press('Cancel');
  // Has no Lifetime, uiManager or Reload, and its two getters never call back.
  const owner = { clashIssuesForm: null, GetIssueComments() {}, GetIssueAttachments() {}, UpdateClashIssue: vi.fn() };
  manager.DisplayClashIssuesForm(owner, { selectedResultId });
  await host.settle(1000);
  expect(visibleTexts(host, form()!)).toContain('C-1');
  // A form is open, but its owner has no Lifetime, so this is false.
  expect(manager.IsFormOpenOverResults()).toBe(false);
});
