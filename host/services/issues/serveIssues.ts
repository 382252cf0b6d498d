/*
 * Connects the messages of the scripts to one `IssueService`, whose answers go back over the
 * bridge. An upload can start from the issue page or from the side menu. Both go through `upload`,
 * which turns success and failure alike into a message, and then each reports it in its own way.
 * The element handlers translate between element ids, the URIs that issues store, and the indices
 * that the selection uses.
 */
import { sprintf } from 'sprintf-js';
import type { IssueSettings } from '../../../src/app/issues/records';
import { alertOnFailure } from '../../bridge/alertOnFailure';
import type { Bridge } from '../../bridge/Bridge';
import type { ModelNews } from '../../engine/cache/ModelNews';
import { Priority } from '../../engine/status/MessageLog';
import type { Status } from '../../engine/status/Status';
import type { Viewing } from '../../engine/Viewing';
import { asSentence, joinSentences } from '../../language/sentences';
import type { Stores } from '../../platform/Stores';
import { followUploads } from './followUploads';
import { listFormDefinitions } from './formChoice';
import { IssueService, type IssuesHost } from './IssueService';
import { issueTexts } from './strings';

/**
 * Both codes must stay nonzero, because the callers of `upload` tell a failure by a truthy
 * `error`.
 */
const SIGN_IN_ERROR = 1;
const OTHER_ERROR = 2;
const CHANGES_ARE_KEPT = issueTexts.changesAreKept;

/**
 * `cloud`, `dialogs` and `engine`, which are also used below, come from `IssuesHost`.
 */
interface ServingHost extends IssuesHost {
  readonly bridge: Bridge;
  readonly news: ModelNews;
  readonly viewing: Viewing;
  readonly status: Status;
  readonly stores: Stores;
}

export function serveIssues(host: ServingHost): void {
  const { bridge } = host;
  // The handlers share this one service, so the scope set by one message holds for the requests
  // that follow.
  const issues = new IssueService(host);
  bridge.onWork('Issues.Message.SetScope', ({ ProjectId, KelvraFileName }) =>
    issues.setScope({ projectId: ProjectId, fileName: KelvraFileName }),
  );
  // The forms come with the app, so they need no network.
  bridge.onSameTypeRequest('Issues.Message.RetrieveFormDefinitions', () => ({}));
  bridge.onSameTypeRequest('Issues.Message.GetFormDefinitions', () => ({ formDefinitions: listFormDefinitions() }));
  bridge.onSameTypeRequest('Issues.Message.SyncIssues', () => synchronize(host, issues));
  followUploads(host, issues);
  bridge.onSameTypeRequest('Issues.Message.GetIssues', async () => ({ issues: await issues.list() }));
  bridge.onSameTypeRequest('Issues.Message.ReadyForm', ({ definition, data }) => issues.prepareForm(definition, data));
  bridge.onWork('Issues.Message.ResumeForm', () => issues.resumeForm());
  bridge.onSameTypeRequest('Issues.Message.CreateIssue', (payload) => issues.create(payload));
  bridge.onSameTypeRequest('Issues.Message.ModifyIssue', (payload) => issues.modify(payload));
  bridge.onSameTypeRequest('Issues.Message.GetIssueComments', async ({ issueId }) => ({
    comments: await issues.commentsOf(issueId),
  }));
  bridge.onSameTypeRequest('Issues.Message.GetIssueAttachments', async ({ issueId }) => ({
    attachments: await issues.attachmentsOf(issueId),
  }));
  bridge.onWork('Yarrow.ServicesSyncManager.Sync', () => synchronizeFromMenu(host, issues));
  serveSettings(bridge, issues);
  serveElements(host, issues);
}

/** Reports a failure as an error message but still answers, so that the issues on the device are listed. */
async function synchronize(host: ServingHost, issues: IssueService): Promise<void> {
  // Goes out before `upload` checks anything, so even an offline attempt sends this first and
  // `OnError` after it.
  host.bridge.send('Issues.Message.OnMessage', { message: issueTexts.uploadingIssues, is_progress: true });
  const { error, message } = await upload(host, issues);
  if (error) host.bridge.send('Issues.Message.OnError', { error, message });
  else host.bridge.send('Issues.Message.OnMessage', { message, is_progress: false });
}

/** The side menu opens on every page, and only a dialog shows the outcome on all of them. */
async function synchronizeFromMenu(host: ServingHost, issues: IssueService): Promise<void> {
  const { error, message } = await upload(host, issues);
  // The log entry and the dialog carry the same message; only the priority and the title depend on
  // the outcome.
  host.status.messages.add(error ? Priority.Error : Priority.Information, message);
  host.dialogs.notify(error ? issueTexts.couldNotSynchronize : issueTexts.synchronized, message);
  // Sent after a failure too, and without the outcome, which the dialog has already told.
  host.bridge.send('Tessivane.Message.SyncIssues');
}

/**
 * Returns its failures instead of throwing them, so neither caller needs a catch. The session is
 * checked before the connection: a user who is both signed out and offline is told to be signed
 * out. In both cases `issues.upload` is not called.
 */
async function upload({ cloud }: ServingHost, issues: IssueService): Promise<{ error?: number; message: string }> {
  const failure = (error: number, reason: string) => ({ error, message: joinSentences(reason, CHANGES_ARE_KEPT) });
  if (!cloud.session.user) return failure(SIGN_IN_ERROR, issueTexts.youAreNotSignedIn);
  if (!cloud.isOnline()) return failure(OTHER_ERROR, issueTexts.youAreOffline);
  try {
    const count = await issues.upload();
    if (count === 0) return { message: issueTexts.issuesAreUpToDate };
    // A count of 1 has its own text, and 3 gives "Uploaded 3 issues." in English.
    return { message: count === 1 ? issueTexts.uploadedOneIssue : sprintf(issueTexts.uploadedIssues, count) };
  } catch (error) {
    // The error's text fills the template first, then `failure` adds that the changes stay on the
    // device.
    return failure(OTHER_ERROR, sprintf(issueTexts.uploadFailed, asSentence((error as Error).message)));
  }
}

function serveSettings(bridge: Bridge, issues: IssueService): void {
  // The payload is itself the partial settings, so one function serves all three setters. If
  // storing fails, the user gets an alert with this title.
  const change = (settings: Partial<IssueSettings>) =>
    alertOnFailure(bridge, issueTexts.settingWasNotSaved, issues.changeSettings(settings));
  bridge.onWork('Issues.Message.Settings.Load', () => issues.readSettings());
  bridge.onWork('Issues.Message.Settings.GetSyncOnStartup', () => issues.readSettings());
  bridge.onSameTypeRequest('Issues.Message.Settings.SetFilter', change);
  bridge.onSameTypeRequest('Issues.Message.Settings.SetHideClosedItems', change);
  bridge.onSameTypeRequest('Issues.Message.Settings.SetSyncOnStartup', change);
}

function serveElements({ bridge, engine, viewing }: ServingHost, issues: IssueService): void {
  bridge.onWork('Tessivane.Query.ElementURIFromId', ({ ElementId }) => ({
    ElementURI: issues.uris.uriOf(engine.requireModel().requireElement(ElementId)),
  }));
  bridge.onWork('Tessivane.Query.ElementIdFromURI', ({ ElementURI }) => {
    const model = engine.requireModel();
    // An index, not an id. 0 is a valid element and a negative number means none, so test the sign
    // and not the truthiness.
    const element = issues.uris.find(ElementURI);
    if (element < 0) throw new Error('The model has no element with this URI.');
    // `detailsOf` takes an id, so the index is first looked up in `model.ids`.
    const { id, classId, label } = model.detailsOf(model.ids[element])!;
    return { QxClassId: classId, QxInstanceId: id, QxInstanceLabel: label, ElementId: id };
  });
  // The issue counts as selected even if its element is in another model, so that it can be edited.
  bridge.onWork('Tessivane.Command.SelectPunchListItem', ({ Indicator, $QxInstanceId }) => {
    const element = issues.uris.find(Indicator);
    if (element >= 0) {
      // The scene is required only once an element is found, so an unknown URI skips the selection
      // and still reaches the message below.
      viewing.requireScene().selection.change('replace', [element]);
      // Without an active view, the element is selected but nothing zooms.
      viewing.viewports.activeView?.zoomToElements([element]);
    }
    bridge.send('Tessivane.Message.SelectPunchListItem', $QxInstanceId);
  });
}
