/*
 * Drives the issues widget through the screen: one started app serves the whole run, and a user
 * helper presses buttons, types and reads what is shown. Before each test the default user signs
 * in, a project with a new id becomes active, and the model opens with the widget showing.
 * Afterwards the storage failure and the spies are undone. The app itself lives on from test to
 * test, so a test that resizes the screen or sets a shared state puts it back at its end.
 */
import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { findFocusable } from '../../../../host/input/focusSearch';
import { accounts } from '../../../../host/services/identity/accounts';
import type { PickedMedia } from '../../../../host/services/media/FormMedia';
import type { NativeView } from '../../../../host/views/NativeView';
import { BLUE, GREEN, issueUser, RED } from '../../../../test/features/issueScreens';
import { showModel } from '../../../../test/features/showModel';
import { signIn } from '../../../../test/features/signIn';
import { findViews } from '../../../../test/screen';
import { type AppHost, startApp } from '../../../../test/startApp';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { hasUnsavedInput } from '../../../pyxclientfx/views/helpers/unsavedInput';
import { PunchlistUi } from '../strings';
import type { IssuesWidget } from './IssuesWidget';
import { PunchListForm } from './PunchListForm';

// Vitest allows 5 seconds by default, which is little for tests that walk through several screens.
vi.setConfig({ testTimeout: 30_000 });

const { l10n } = PunchlistUi;

let host: AppHost;
let user: ReturnType<typeof issueUser>;
let projectCount = 0;

/**
 * A function, because the app does not exist yet when this line runs; it starts in beforeAll.
 */
const widget = () => getManager().Frontstage('3dModel')!.GetControl('IssuesWidget') as IssuesWidget;
/**
 * Undefined while no dialog is open, which some tests check for.
 */
const alertText = () => host.dialogs.topmost?.message;

async function openWidget(): Promise<void> {
  // The settings button is never among those that the widget hides, so it tells whether the widget
  // is open, even for a signed-out user.
  if (!user.offers('Issue settings')) await user.press('Issues');
}

async function createIssue(element: number): Promise<void> {
  await user.select(element);
  await user.press('New issue', 'Issue', 'Done');
  // Clearing the selection makes the list show all issues again instead of those of this one
  // element.
  await user.select();
}

async function addComment(text: string): Promise<void> {
  await user.press('Comments');
  // The first argument is the text that the field holds now; the field for a new comment is the
  // empty one.
  await user.retype('', text);
  await user.press('Add');
}

async function addPhoto(name: string): Promise<void> {
  const picture = { url: 'data:image/png;base64,AAAA', width: 40, height: 30 };
  // The picker answers with this picture at once, without asking anyone. The form lists the result
  // under the name with .svg added, so "Leak" is found as "Leak.svg".
  vi.spyOn(host.redlining, 'pickPhoto').mockResolvedValue({ name, picture });
  await user.press('Attachments', 'Add an attachment', 'Choose from Gallery', 'Attach this picture');
}

async function openStage(id: string): Promise<void> {
  getManager().Frontstage(id)!.Open();
  await host.settle(2000);
}

async function changeUser(account: (typeof accounts)[number]): Promise<void> {
  await signIn(host, account);
  // Signing in alone does not tell the app; this message does, and the wait leaves time for the
  // synchronization that follows.
  host.send('Tessivane.FrontStage.Message.OnSignedIn', {});
  await host.settle(1000);
}

beforeAll(() => {
  host = startApp({ width: 1300, height: 1100 });
  user = issueUser(host);
});

beforeEach(async () => {
  await signIn(host);
  // Each test has a project of its own, so that its numbers start at 1.
  const project = { Id: 'P', $RemoteId: `project-${++projectCount}`, Name: 'Project', Number: '1' };
  vi.spyOn(host.cloud.projects, 'active').mockResolvedValue(project);
  await showModel(host);
  await openWidget();
  // Forgets what the setup has sent, so that sent(...)[0] is the first message of the test itself.
  host.sent.length = 0;
});

afterEach(() => {
  // Also needed when a test fails halfway, or the storage would go on refusing in the tests after
  // it.
  host.storage.failure = null;
  vi.restoreAllMocks();
});

describe('the list', () => {
  it('hides an issue that has just been closed, if closed issues are hidden', async () => {
    for (const element of [RED, GREEN]) await createIssue(element);
    const controller = widget().GetPunchListController()!;
    controller.SetHideClosedItems(true);
    // Red has number 1 and green number 2, so closing red leaves only ISS-002.
    await user.press('Red', 'Edit issue', 'Closed', 'Done');
    expect(user.numbers()).toEqual(['ISS-002 ▲']);
    // The tests that follow expect closed issues to be shown.
    controller.SetHideClosedItems(false);
  });

  it('narrows to the element that is picked in the view, and explains an empty list', async () => {
    // Numbers 1 and 3 belong to red and 2 to green, so narrowing to red has to skip a row in the
    // middle.
    for (const element of [RED, GREEN, RED]) await createIssue(element);
    expect(user.numbers()).toEqual(['ISS-003 ▲', 'ISS-002 ▲', 'ISS-001 ▲']);

    await user.select(RED);
    expect(user.numbers()).toEqual(['ISS-003 ▲', 'ISS-001 ▲']);
    await user.select(BLUE);
    expect(user.texts()).toContain(l10n.ISSUES_NoResultsFoundDescriptiveText);
    // The rows of red are still in the list, but the message covers them, so no row's button is
    // within reach.
    expect(user.offers('Edit issue')).toBe(false);
    // Saving a first issue for blue must replace the covered rows of red, which leaves ISS-004
    // alone.
    await user.press('New issue', 'Issue', 'Done');
    expect(user.numbers()).toEqual(['ISS-004 ▲']);
    await user.select(RED, GREEN);
    expect(user.texts()).toContain(l10n.ISSUES_MultipleElementsSelectedText);
  });

  it("selects a pressed issue's element and zooms to it", async () => {
    await createIssue(BLUE);
    // The subject of a new issue is the label of its element, so this presses the row. createIssue
    // has cleared the selection, so what is selected afterwards comes from the press.
    await user.press('Blue');

    expect([...host.viewing.requireScene().selection.elements]).toEqual([BLUE]);
    await host.settle(2000);
    // The element lies in the middle of what the panel leaves free.
    const { x } = host.viewing.viewports.requireView().project([3, 0, 0])!;
    // The free part reaches from 0 to the left edge of the panel. With that edge at 900, the
    // element would have to be at 450.
    expect(x).toBeCloseTo(widget().GetLeftPositionRelativeToScreen() / 2);
  });

  it('goes out of the way of the element of a pressed issue where it covers the model', async () => {
    await createIssue(BLUE);
    host.resize(390, 844);
    await host.settle(1000);
    await user.press('Issues', 'Blue');
    // No numbers are on the screen because the widget has given way to the model, not because the
    // issue is gone.
    expect(user.numbers()).toEqual([]);
    host.resize(1300, 1100);
    await host.settle(1000);
  });

  it('shows what was saved where a picture for the form has closed the list', async () => {
    await user.select(BLUE);
    host.resize(600, 844);
    await host.settle(1000);
    await user.press('Issues', 'New issue', 'Issue');
    // At this width the panel closes while the picture is chosen, and saving has to open it again
    // before the list can be read.
    await addPhoto('dent.png');
    await user.press('Done');
    expect(user.numbers()).toEqual(['ISS-001 ▲']);
    host.resize(1300, 1100);
    await host.settle(1000);
  });

  it('keeps the issues that a search hides when a found one is edited', async () => {
    for (const element of [RED, GREEN]) await createIssue(element);
    widget().OnSearchSectionsButtonPress();
    await host.settle();
    await user.retype('', 'red');
    // The search hides ISS-002, which must not get lost when the found issue is saved.
    expect(user.numbers()).toEqual(['ISS-001 ▲']);

    await user.press('Edit issue');
    await user.retype('Red', 'Red and rusty');
    await user.press('Done', 'Red and rusty');
    expect(user.numbers()).toEqual(['ISS-002 ▲', 'ISS-001 ▲']);
    // With the highest number first, ISS-002 is at position 0 and the pressed ISS-001 at position
    // 1 of section 0.
    expect(widget().m_issuesList.IsSelected(1, 0)).toBe(true);
  });

  it('says that the selected element has no issues only after the search is closed', async () => {
    await createIssue(RED);
    widget().OnSearchSectionsButtonPress();
    await host.settle();
    await user.retype('', 'red');
    await user.select(BLUE);
    // An open search hides the area for messages, so the one about blue is not to be seen yet.
    expect(user.texts()).not.toContain(l10n.ISSUES_NoResultsFoundDescriptiveText);
    await user.press('Red', 'Edit issue', 'Cancel');

    widget().OnSearchSectionsButtonPress();
    await user.select(BLUE);
    // Closing the search shows that area again, with the message that has come in meanwhile.
    await user.press('Close');
    expect(user.texts()).toContain(l10n.ISSUES_NoResultsFoundDescriptiveText);
  });

  it.each([false, true])('offers nothing while the user is signed out (search open: %s)', async (isOpen) => {
    await createIssue(RED);
    // Both cases must end the same, although an open search hides the message at first.
    if (isOpen) widget().OnSearchSectionsButtonPress();
    await host.settle();
    await host.cloud.session.signOut();
    host.send('Tessivane.FrontStage.Message.OnSignedOut', {});
    // A selection would normally bring back the list and its buttons; while signed out it must be
    // ignored.
    await user.select(RED);

    expect(user.numbers()).toEqual([]);
    expect(user.texts()).toContain(l10n.ALERT_PunchListUnavailable_Message);
    await expect(user.press('New issue')).rejects.toThrow();
  });

  it('knows the issues and the selection after a visit to another page', async () => {
    await createIssue(RED);
    await user.select(GREEN);
    for (const stage of ['help', '3dModel']) await openStage(stage);
    await openWidget();
    // Nothing is selected after the return, so the issue for green proves that the earlier
    // selection is still known.
    await user.press('New issue', 'Issue', 'Done');
    expect(widget().m_unfilteredList.map(({ Subject }) => Subject)).toEqual(['Red', 'Green']);
  });
});

describe('the form', () => {
  it('hands its pages to scripts', async () => {
    await user.select(RED);
    await user.press('New issue', 'Issue');
    const [form] = findViews(PunchListForm);
    const pages = [form.GetDetailsPanel(), form.GetAttachmentPanel(), form.GetCommentsPanel()];
    // A form opens on its details; the two other pages exist already but stay hidden.
    expect(pages.map((page) => page.IsVisible())).toEqual([true, false, false]);
    await user.press('Cancel');
  });

  it.each([
    [[], l10n.ALERT_SelectElementForIssue_Message],
    [[RED, GREEN], l10n.ALERT_SelectedElementsForIssue_Message],
  ])('needs exactly one selected element (%j)', async (elements, message) => {
    // Without arguments this clears the selection, which is the case of no element at all.
    await user.select(...elements);
    await user.press('New issue');
    expect(alertText()).toBe(message);
    await user.press('OK');
  });

  it.each([
    ['Punch list item', 'Estimated cost'],
    ['Floor handover', 'Contractor'],
  ])('is the one that the user chose (%s), also when the issue is edited', async (name, label) => {
    await user.select(RED);
    // The label tells which form is open. Editing after Done checks that the choice was stored
    // with the issue.
    await user.press('New issue', name, 'Done', 'Edit issue');

    expect(user.texts()).toEqual(expect.arrayContaining(['ISS-001', label]));
    await user.press('Cancel');
  });

  it('closes when the user chooses none', async () => {
    await user.select(RED);
    await user.press('New issue', 'Cancel');

    // Choosing no form is not an error, so there is neither an alert nor a form in the way of the
    // button.
    expect(alertText()).toBeUndefined();
    expect(user.names()).toContain('New issue');
  });

  it('stores the fields, comments and pictures, and sends only the new ones the next time', async () => {
    await user.select(RED);
    await user.press('New issue', 'Issue');
    await addComment('First');
    await addComment('Second');
    await addPhoto('Leak');
    await user.press('Details');
    await user.retype('Red', 'Leaking');
    // Done stores two comments and one picture; the rest of the test works on the reopened issue.
    await user.press('Done', 'Edit issue');

    expect(user.fields().map(({ text }) => text)).toContain('Leaking');
    await addComment('Third');
    // The filter drops the other texts on the page, so what remains shows the order: the newest
    // comment first.
    expect(user.texts().filter((text) => /^(First|Second|Third)$/.test(text))).toEqual(['Third', 'Second', 'First']);
    await user.press('Attachments', 'Leak.svg');
    expect(user.sent('Tessivane.Message.PreviewFile')).toHaveLength(1);
    await user.press('Comments');
    // Text that is still in the field when the user presses Done is saved as a comment too.
    await user.retype('', 'Typed, not added');
    await user.press('Done');
    const comment = (Text: string) => ({ Text, Author: 'Ada Okafor', DateModified: expect.any(String) });
    // First, Second and the picture were stored with the first Done, so they must not be sent
    // again.
    expect(user.sent('Issues.Message.ModifyIssue')[0].data).toEqual({
      comments: [comment('Typed, not added'), comment('Third')],
      attachments: [],
    });
  });

  it('stays open with all that was entered when the host refuses to save', async () => {
    await user.select(RED);
    await user.press('New issue', 'Issue');
    // A form without a subject is refused, which gives the first of two failures that the entries
    // have to survive.
    await user.retype('Red', '');
    await addComment('Kept');
    await user.press('Done');
    expect(alertText()).toContain('Subject: A value is required');

    await user.press('OK', 'Details');
    // The refusal has left the subject empty, and it is the first field of the page.
    const [subject] = user.fields();
    host.input.tap(subject);
    subject.type('Dent');
    // From here on the form is valid and only the storage refuses.
    host.storage.failure = new Error('The disk is full.');
    await user.press('Done');
    expect(alertText()).toContain('The disk is full.');

    host.storage.failure = null;
    // The same form is saved at the second attempt, then opened again to read what was stored.
    await user.press('OK', 'Done', 'Edit issue', 'Comments');
    expect(user.texts()).toEqual(expect.arrayContaining(['Dent', 'Kept']));
    await user.press('Cancel');
  });

  it('names the field that cannot be saved, and leads to it from another page', async () => {
    await user.select(RED);
    await user.press('New issue', 'Floor handover', 'Room 2', 'Floor area (m²)');
    // The unit makes this entry something other than a number.
    host.type(host.keyboard.focused!.id, '30 m2');
    // Two moves lead away from the faulty field, to another room and to another page, so Done has
    // to find the way back.
    await user.press('Room 3', 'Comments', 'Done');
    expect(alertText()).toContain('Room 2, Floor area (m²): This is not a number.');
    await user.press('OK');
    expect(host.keyboard.focused).toMatchObject({ text: '30 m2' });
    await user.press('Cancel');
  });

  it.each(['Done', 'Cancel'])('gives the focus back to the button that has opened it after "%s"', async (end) => {
    for (const element of [RED, GREEN]) await createIssue(element);
    const { keyboard } = host;
    // Works a button by the keyboard alone: the focus moves to the view, then Enter presses it.
    const press = async (view: NativeView) => {
      keyboard.moveFocus(view);
      keyboard.showFocus(true);
      await host.settle();
      keyboard.press('Enter');
      await host.settle(1500);
    };
    const opener = user.find('Edit issue');
    await press(opener);
    // The keys go on at the end of the first field, which is the subject.
    expect(keyboard.focused).toMatchObject({ text: 'Red', selection: { start: 3, end: 3 } });
    // Enter goes to the view that has the focus, so the named button is looked up among the views
    // that can take it.
    const views = findFocusable(host.defaultScreen!.container);
    await press(views.find((view) => user.find(end).isWithin(view))!);
    // This compares the view itself, so the row must still be the same one after Done has
    // refreshed the list.
    expect(keyboard.focused).toBe(opener);
    keyboard.showFocus(false);
  });

  it('discards the changes and the new pictures on Cancel', async () => {
    await createIssue(RED);
    await user.press('Edit issue');
    await user.retype('Red', 'Changed');
    await addPhoto('Blurred');
    await user.press('Cancel', 'Edit issue');

    // Cancel names the new picture for removal, and its file has to be gone from the host
    // afterwards.
    const [{ FileName }] = user.sent('Tessivane.Method.RemoveTemporaryRedlineImages')[0].data.redlineImagePaths;
    expect(host.files.has(FileName)).toBe(false);
    // The reopened form shows the stored subject, not the discarded one.
    expect(user.fields().map(({ text }) => text)).toContain('Red');
    await user.press('Cancel');
  });

  it('stores the new pictures too when Cancel follows Done at once', async () => {
    await user.select(RED);
    await user.press('New issue', 'Issue');
    await addPhoto('Leak');
    // The buttons are looked up before the first tap, because both taps follow each other without
    // a wait.
    const buttons = user.controls();
    for (const name of ['Done', 'Cancel']) host.input.tap(buttons.find((button) => button.name === name)!.view);
    await host.settle(1000);

    await user.press('Edit issue', 'Attachments');
    // Cancel would remove new pictures, but by then they belong to the issue that Done is saving.
    expect(user.controls().map(({ name }) => name)).toContain('Leak.svg');
    await user.press('Cancel');
  });

  it('saves nothing before it is ready, and keeps a picture that comes before the stored ones', async () => {
    let finishPreparing!: () => void;
    // The promise runs its callback at once, so finishPreparing is assigned before anything can
    // call it.
    const prepared = new Promise<void>((resolve) => {
      finishPreparing = resolve;
    });
    const { get } = host.storage.store;
    // The issue is created before the spy is set, so that creating it does not use up the one
    // delayed read.
    await createIssue(RED);
    // Only the next read waits for finishPreparing; later ones go straight to the store. apply
    // keeps the store as "this" for the saved function.
    vi.spyOn(host.storage.store, 'get').mockImplementationOnce((...args) =>
      prepared.then(() => get.apply(host.storage.store, args)),
    );
    await user.press('Edit issue', 'Done');
    // Done was pressed while the form still waited for its read, so nothing may have been sent.
    expect(user.sent('Issues.Message.ModifyIssue')).toEqual([]);

    await addPhoto('Early');
    finishPreparing();
    await host.settle(1000);
    await user.press('Done');
    // The picture was added before the stored data arrived, which must not overwrite it.
    expect(user.sent('Issues.Message.ModifyIssue')[0].data.attachments).toHaveLength(1);
  });

  it('hides for a screenshot, and ignores the pictures of the clash review', async () => {
    await user.select(RED);
    await user.press('New issue', 'Issue', 'Attachments', 'Add an attachment', 'Add Screenshot');
    expect(user.texts()).not.toContain('New Issue');
    await user.press('Back to the previous screen');
    // While this state is set, a saved picture belongs to the clash review, and the open form must
    // leave it alone.
    PyxClientFx.AbstractUiState.SetValue('ClashDetection.IsClashContext', true);
    host.send('Tessivane.Method.SaveRedline', '/pictures/clash.svg');
    await host.settle();
    // The state is shared by the whole app, so later tests would otherwise lose their pictures.
    PyxClientFx.AbstractUiState.SetValue('ClashDetection.IsClashContext', false);

    await user.press('Done');
    expect(user.sent('Issues.Message.CreateIssue')[0].data.attachments).toEqual([]);
  });

  it('waits for the picture when Done follows Add Screenshot at once', async () => {
    await user.select(RED);
    await user.press('New issue', 'Issue', 'Attachments');
    // Looked up before the menu opens, so that both taps can follow at once.
    const done = user.find('Done');
    await user.press('Add an attachment');
    for (const button of [user.find('Add Screenshot'), done]) host.input.tap(button);
    await host.settle(1000);
    // The screenshot view is open, so the early Done has not ended the form.
    expect(user.names()).toContain('Take a screenshot of this view');
    await user.press('Back to the previous screen', 'Done');
    expect(user.numbers()).toEqual(['ISS-001 ▲']);
  });

  it('says so when the form of an issue is unknown', async () => {
    // Gives the widget an issue directly, without a synchronization, because its form id must
    // match no form.
    widget().OnSyncIssues([{ $QxInstanceId: '1', IdNumber: '1', FormDefinitionId: 'gone' }]);
    await host.settle();
    await user.press('Edit issue');
    expect(alertText()).toBe(l10n.ALERT_IssueFormMissing_Message);
    await user.press('OK');
  });

  it('counts as unsaved input from the first entry until it is saved or cancelled', async () => {
    const entries: (() => Promise<void>)[] = [
      () => user.retype('Red', 'Dent'),
      () => addPhoto('Leak'),
      () => user.press('Comments').then(() => user.retype('', 'Typed, not added')),
    ];
    await user.select(RED);
    for (const enter of entries) {
      await user.press('New issue', 'Issue');
      // Opening a form is no entry yet, even though the subject is already filled in.
      expect(hasUnsavedInput()).toBe(false);
      await enter();
      expect(hasUnsavedInput()).toBe(true);
      // The first entry ends with Done and the others with Cancel, so both ways of ending are
      // covered.
      await user.press(enter === entries[0] ? 'Done' : 'Cancel');
      expect(hasUnsavedInput()).toBe(false);
    }
  });

  it('waits while another user sees only what they may', async () => {
    await createIssue(RED);
    await user.select(RED);
    await user.press('New issue', 'Issue');
    // The form stays open while the user goes to another page, and must not appear for the account
    // that signs in there.
    await openStage('open');
    await signIn(host, accounts[2]);
    await openStage('3dModel');
    expect(user.numbers()).toEqual([]);
    expect(user.texts()).not.toContain('New Issue');
    await signIn(host);
  });

  it('is there again with all that was entered, after a visit to another page', async () => {
    await user.select(RED);
    await user.press('New issue', 'Issue');
    await user.retype('Red', 'Dent');
    await openStage('open');
    expect(user.texts()).not.toContain('New Issue');
    expect(user.names()).toContain('Change Project');

    await openStage('3dModel');
    // Done is pressed on the form that has come back, so the saved subject shows that its entries
    // were kept.
    await user.press('Done');
    expect(user.texts()).toContain('Dent');
  });
});

describe('synchronization', () => {
  it('shows an issue to others once it is uploaded, and merges the changes of two users', async () => {
    // The second account is skipped; mei is the third.
    const [ada, , mei] = accounts;
    await createIssue(RED);
    await changeUser(mei);
    // Ada's issue is still on her side only, because it has not been uploaded.
    expect(user.numbers()).toEqual([]);

    await changeUser(ada);
    await user.press('Synchronize issues');
    // The mark ▲ is gone from the number, since no local change is left.
    expect(user.texts()).toEqual(expect.arrayContaining(['ISS-001', 'Uploaded 1 issue.']));
    expect(user.offers('Issues to upload: 1')).toBe(false);
    await user.press('Edit issue');
    // Ada does not synchronize this comment, so Mei's change below starts from an issue without
    // it.
    await addComment('From Ada');
    await user.press('Done');

    await changeUser(mei);
    await user.press('Edit issue');
    await user.retype('Red', 'From Mei');
    await user.press('Done', 'Synchronize issues');
    // Signing in synchronizes, which brings Mei's subject to Ada while her own comment is still
    // waiting.
    await changeUser(ada);
    await user.press('Edit issue', 'Comments');
    expect(user.texts()).toEqual(expect.arrayContaining(['From Ada', 'From Mei']));
    await user.press('Cancel');
  });

  it.each([
    ['You are offline.', () => vi.spyOn(host.cloud, 'isOnline').mockReturnValue(false)],
    ['The disk is full.', () => Object.assign(host.storage, { failure: new Error('The disk is full.') })],
  ])('keeps the changes and says "%s"', async (reason, spoil) => {
    await createIssue(RED);
    expect(user.names()).toContain('Issues to upload: 1');
    // Comes after the issue has been created, which needs a working storage itself.
    spoil();
    await user.press('Synchronize issues');

    expect(user.numbers()).toEqual(['ISS-001 ▲']);
    // The reason may be part of a longer text, so the texts are searched as one string.
    expect(user.texts().join()).toContain(reason);
  });
});

it("stores the files of a form's own image selector on Done, and not on Cancel", async () => {
  // Each stored value is a list of files, so the lists are joined before the names are read.
  const storedNames = async () =>
    (await host.storage.collection<PickedMedia[]>('formMedia').values()).flat().map(({ name }) => name);
  const openFindings = async (count: number) => {
    // The point is the middle of the 1300 by 1100 screen. The button with the findings lies
    // further down the form and has to be scrolled to.
    host.input.wheel({ x: 650, y: 550 }, 0, 5000);
    await host.settle(1000);
    // The button carries the number of findings, so pressing it also checks the count.
    await user.press(`Findings (${count})`);
  };
  const addFinding = async (name: string) => {
    host.formMedia.pick = async () => [{ name, content: new Blob(), thumbnail: 'data:,' }];
    await openFindings(0);
    // The window opens with the focus on its Add button.
    host.keyboard.press('Enter');
    await host.settle();
    await user.press('Choose from Gallery', 'Done');
  };
  await user.select(RED);
  // Both forms add a file of their own, and only the one from Done may be stored.
  for (const end of ['Cancel', 'Done']) {
    await user.press('New issue', 'Pump inspection');
    await addFinding(`${end}.jpg`);
    await user.press(end);
  }
  expect(await storedNames()).toEqual(['Done.jpg']);

  // Cancel has to come first: both rounds expect Done.jpg at their start, and the round with Done
  // replaces it.
  for (const [end, names] of [
    ['Cancel', ['Done.jpg']],
    ['Done', ['Second.jpg']],
  ] as const) {
    await user.press('Edit issue');
    await openFindings(1);
    expect(user.texts()).toContain('Done.jpg');
    // This Done closes only the window of the findings; the file may go from the storage when the
    // form itself is saved.
    await user.press('Delete', 'Done');
    await addFinding('Second.jpg');
    await user.press(end);
    expect(await storedNames()).toEqual(names);
  }
});
