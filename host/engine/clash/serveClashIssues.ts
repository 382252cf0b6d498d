/*
 * Answers the messages of the issue form for a clash result. Preparing a form stores it with the
 * result row and field values of that moment, and resuming or saving needs such an entry. A save
 * finds the row again, works out what the user edited, and writes those columns together with new
 * comments and attachments. Rows saved this way carry a mark that synchronizing clears. The
 * settings live in a collection of their own, apart from the clash store.
 */
import { sprintf } from 'sprintf-js';
import type { Issue, IssueAdditions, IssueKey } from '../../../src/app/issues/records';
import type { ClashIssueSettings } from '../../../src/clashdetection/issues/messages';
import type { DataRecord } from '../../../src/forms/definitions';
import { CLASH_STATUSES, clashForm } from '../../assets/forms/clashForm';
import { alertOnFailure } from '../../bridge/alertOnFailure';
import type { FormService } from '../../services/forms/FormService';
import type { PreparedForm } from '../../services/forms/PreparedForm';
import type { Clashes } from './Clashes';
import type { ClashHost } from './ClashHost';
import type { ClashStore, RowChange } from './store/ClashStore';
import { type Fields, ResultStatus, type Row } from './store/schema';
import { clashTexts } from './strings';

/** A form that a user is filling in. */
interface OpenForm {
  form: PreparedForm;
  /** The clash as it was then. */
  result: Row<'Result'>;
  /** The fields as the user found them. */
  before: DataRecord;
}

interface ClashIssuesHost extends ClashHost {
  readonly clashes: Clashes;
  readonly forms: FormService;
}

const SIGN_IN_REQUIRED = 1;
/**
 * Marks a row from the time it is saved until `synchronize` sets the column back to null.
 */
const LOCALLY_CHANGED = 1;
/**
 * These names serve both as form fields and as columns, so values are copied under the same name
 * in both directions. Status is handled apart, because the form holds its text and the row its
 * code.
 */
const TEXT_FIELDS = ['Name', 'Description', 'Priority', 'AssignedTo', 'ResponsibleParty'] as const;
const DEFAULT_SETTINGS: ClashIssueSettings = {
  'AppSettings.ClashIssues.Filter': 'all',
  'AppSettings.ClashIssues.HideClosedItems': false,
  'AppSettings.ClashIssues.SyncOnStartup': false,
};

/** Serves the form of a clash, with its comments and pictures. Every result of the clash store is such an issue. */
export function serveClashIssues(host: ClashIssuesHost): void {
  const { bridge, clashes, attachments, forms } = host;
  // One for each user and model. It waits there until that user works on that model again.
  const openForms = new Map<string, OpenForm>();
  const formKey = () => JSON.stringify([clashes.user.id, host.engine.requireSrcPath()]);
  const requireForm = () => {
    const open = openForms.get(formKey());
    if (!open) throw new Error(clashTexts.formIsClosed);
    return open;
  };

  // The store of the open model is the scope.
  bridge.acknowledge(['ClashIssues.Message.SetScope']);
  bridge.onWork('ClashIssues.Message.LoadFormDataForResult', ({ selectedResultId }) =>
    clashes.use(({ store }) => ({ formData: formDataOf(store.require('Result', selectedResultId)) })),
  );
  bridge.onSameTypeRequest('ClashIssues.Message.ReadyForm', ({ data, definition }) =>
    clashes.use(({ store }) => {
      // Dropped first, so that if the lookup or the preparation fails, no earlier form is left to
      // be resumed or saved in place of the requested one.
      openForms.delete(formKey());
      const result = resultOf(store, data);
      const form = forms.prepare(definition ?? clashForm, { ...data });
      // `before` is a second copy, so that edits to the form's data do not reach the values that
      // `changedFields` compares them with.
      openForms.set(formKey(), { form, result, before: { ...data } });
    }),
  );
  bridge.onWork('ClashIssues.Message.ResumeForm', () => forms.resume(requireForm().form));

  const save = (additions: IssueAdditions) =>
    clashes.use(async ({ store }) => {
      const open = requireForm();
      const { form } = open;
      form.requireValid();
      // Comes after validation and before the write, so a failure here leaves no attachment rows
      // behind.
      await attachments.keep(additions.attachments.map(({ FileName }) => FileName));
      const result = findAgain(store, open.result);
      const { QxInstanceId: id, ...former } = result;
      const fields = changedFields(result, open, clashes.user.displayName);
      const added = await addedRows(store, id, additions);
      const isChanged = form.isChanged || added.length > 0;
      // `findAgain` may return a row that is no longer stored. If result 7 was deleted and its
      // pair has no new row, it is added again as 7 with its former columns, so that the `IssueId`
      // of the added rows has a result to point to.
      const change: RowChange = store.get('Result', id)
        ? { kind: 'update', table: 'Result', id, fields }
        : { kind: 'add', table: 'Result', id, fields: { ...former, ...fields } };
      // `fields` holds a date and the change mark even if nothing was edited, so without this
      // check an untouched form would count as a local change.
      if (isChanged) await store.write([change, ...added]);
      return formDataOf(store.get('Result', id) ?? result);
    });
  bridge.onWork('ClashIssues.Message.SaveFormData', save);
  bridge.onSameTypeRequest('ClashIssues.Message.ModifyIssue', save);

  bridge.onSameTypeRequest('ClashIssues.Message.GetIssueComments', ({ issueId }) =>
    clashes.use(({ store }) => ({
      comments: store.list('Comment', { IssueId: resultOf(store, issueId).QxInstanceId }).map((row) => ({
        $QxInstanceId: String(row.QxInstanceId),
        Author: row.Author ?? '',
        DateModified: row.DateModified ?? '',
        Text: row.Text ?? '',
      })),
    })),
  );
  bridge.onSameTypeRequest('ClashIssues.Message.GetIssueAttachments', ({ issueId }) =>
    clashes.use(({ store }) => {
      const rows = store.list('Attachment', { IssueId: resultOf(store, issueId).QxInstanceId });
      return {
        attachments: rows.map((row) => ({ $QxInstanceId: String(row.QxInstanceId), FileName: row.FileName ?? '' })),
      };
    }),
  );
  bridge.onSameTypeRequest('ClashIssues.Message.SyncIssues', () => synchronize(host));
  serveSettings(host);
}

function resultOf(store: ClashStore, { $QxInstanceId = '' }: IssueKey): Row<'Result'> {
  return store.require('Result', $QxInstanceId);
}

/**
 * Returns the clash of a form, also if a run has deleted it while the user filled in the form: the row that a later run has
 * added for it, or else its former one, which is then gone as if the user had saved the form before.
 */
function findAgain(store: ClashStore, result: Row<'Result'>): Row<'Result'> {
  const { QxInstanceId, ReportId, ElementUri1, ElementUri2 } = result;
  const stored = store.get('Result', QxInstanceId);
  if (stored) return stored;
  // Without its report, a result that is added back would belong to nothing, so the save ends
  // here.
  store.require('Report', ReportId ?? 0);
  // A later run may have swapped the sets, and with them the two elements, so both orders are
  // searched.
  const [added] = [
    ...store.list('Result', { ReportId, ElementUri1, ElementUri2 }),
    ...store.list('Result', { ReportId, ElementUri1: ElementUri2, ElementUri2: ElementUri1 }),
  ];
  // `IsGone` keeps the restored row out of the synchronized count, and `saveRun` resets it when a
  // run finds the pair again.
  return added ?? { ...result, IsGone: true };
}

function formDataOf(result: Row<'Result'>): Issue {
  return {
    $QxClassKey: 'Clash:Result',
    $QxInstanceId: String(result.QxInstanceId),
    IdNumber: result.IdNumber ?? '',
    ...Object.fromEntries(TEXT_FIELDS.map((name) => [name, result[name]])),
    ...{ Status: CLASH_STATUSES[result.ResultStatus ?? ResultStatus.Open] },
  };
}

/**
 * What the user has changed in the form, and who changed the status or the assignment when. Other users may have changed
 * the remaining fields meanwhile.
 */
function changedFields(result: Row<'Result'>, { form, before }: OpenForm, userName: string): Fields<'Result'> {
  const now = new Date().toISOString();
  const { data } = form;
  // A missing field and null count as equal, but null and an empty string do not.
  const isEdited = (name: string) => (data[name] ?? null) !== (before[name] ?? null);
  // The position of the text in `CLASH_STATUSES` is the stored code, so that list must keep the
  // order of `ResultStatus`. An unedited status and an unknown text both give -1, which leaves the
  // column alone.
  const status = isEdited('Status') ? CLASH_STATUSES.indexOf(String(data.Status)) : -1;
  // Compares with the stored row rather than with the form's first values. If another user has
  // accepted the clash meanwhile, accepting it here keeps that user's name and date.
  const becomes = (code: number) => status === code && result.ResultStatus !== code;
  return {
    ...Object.fromEntries(TEXT_FIELDS.filter(isEdited).map((name) => [name, data[name] ?? null])),
    ...(status >= 0 && { ResultStatus: status, Closed: status === ResultStatus.Resolved }),
    ...(becomes(ResultStatus.Accepted) && { AcceptedBy: userName, AcceptedOn: now }),
    ...(becomes(ResultStatus.Resolved) && { ResolvedBy: userName, ResolvedOn: now }),
    ...(isEdited('AssignedTo') && { AssignedBy: userName, AssignedOn: now }),
    DateModified: now,
    ChangeStatus: LOCALLY_CHANGED,
  };
}

/** New comments arrive newest first, and are stored oldest first. */
async function addedRows(store: ClashStore, IssueId: number, additions: IssueAdditions): Promise<RowChange[]> {
  const { comments, attachments } = additions;
  if (comments.length + attachments.length === 0) return [];
  // Reserves one run of ids for both tables. With two comments, one attachment and a first id of
  // 20, the older comment gets 20, the newer 21 and the attachment 22.
  let id = await store.reserve(comments.length + attachments.length);
  const rows: RowChange[] = [];
  for (const { Author, DateModified, Text } of [...comments].reverse()) {
    rows.push({ kind: 'add', table: 'Comment', id: id++, fields: { IssueId, Author, DateModified, Text } });
  }
  for (const { FileName } of attachments) {
    rows.push({ kind: 'add', table: 'Attachment', id: id++, fields: { IssueId, FileName } });
  }
  return rows;
}

/** The local cloud shares this device's storage, so all that is left to do is to mark the changes as delivered. */
async function synchronize({ bridge, clashes }: ClashIssuesHost): Promise<void> {
  const report = (message: string, is_progress: boolean) =>
    bridge.send('ClashIssues.Message.OnMessage', { message, is_progress });
  const fail = (error: number, message: string): never => {
    bridge.send('ClashIssues.Message.OnError', { error, message });
    throw new Error(message);
  };
  // Stands outside the `try`, or the `catch` below would report the same failure a second time
  // with code 0.
  if (!clashes.user.id) fail(SIGN_IN_REQUIRED, clashTexts.signInToSynchronize);
  report(clashTexts.synchronizingClashes, true);
  try {
    const count = await clashes.use(async ({ store }) => {
      const changed = store.list('Result', { ChangeStatus: LOCALLY_CHANGED });
      const fields = { ChangeStatus: null };
      await store.write(changed.map(({ QxInstanceId: id }) => ({ kind: 'update', table: 'Result', id, fields })));
      // Results that are out of sight lose their mark too, but are left out of the number that the
      // user reads.
      return changed.filter(({ IsGone }) => !IsGone).length;
    });
    report(count === 1 ? clashTexts.oneClashSynchronized : sprintf(clashTexts.clashesSynchronized, count), false);
  } catch (error) {
    fail(0, sprintf(clashTexts.synchronizingFailed, (error as Error).message));
  }
}

function serveSettings({ bridge, storage }: ClashIssuesHost): void {
  const stored = storage.collection<Partial<ClashIssueSettings>>('settings');
  bridge.onWork('ClashIssues.Message.Settings.Load', async () => ({
    ...DEFAULT_SETTINGS,
    ...(await stored.get('clashIssues')),
  }));
  for (const name of ['Filter', 'HideClosedItems', 'SyncOnStartup'] as const) {
    bridge.onWork(`ClashIssues.Message.Settings.Set${name}`, (change) => {
      // Merges the one changed setting into the stored ones, so the others keep their values.
      const saved = stored.update('clashIssues', (settings) => ({ ...settings, ...change }));
      return alertOnFailure(bridge, clashTexts.settingWasNotSaved, saved);
    });
  }
}
