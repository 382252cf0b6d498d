import type { IssuePayload } from '../../../src/app/issues/messages';
import type { Issue, IssueAttachment, IssueFilter, IssueKey, IssueSettings } from '../../../src/app/issues/records';
import type { DataRecord } from '../../../src/forms/definitions';
import type { IssueComment } from '../../../src/yarrowui/issues/records';
import type { Engine } from '../../engine/Engine';
import { ElementUris } from '../../engine/model/ElementUris';
import { createGuid } from '../../engine/model/ids';
import { Signal } from '../../engine/Signal';
import type { Dialogs } from '../../platform/dialogs';
import type { Collection, Storage } from '../../storage/Storage';
import type { FormService } from '../forms/FormService';
import type { PreparedForm } from '../forms/PreparedForm';
import { withRowIds } from '../forms/rowIds';
import type { Account } from '../identity/accounts';
import type { LocalCloud } from '../LocalCloud';
import type { FormMedia } from '../media/FormMedia';
import type { Attachments } from '../pictures/Attachments';
import { chooseForm, USERS_CHOICE } from './formChoice';
import { type IssueOrigin, IssueStore, type ListedIssue } from './IssueStore';
import { isSame } from './joinChange';
import { addSampleIssues } from './sampleIssues';
import { issueTexts } from './strings';

const ISSUE_CLASS = 'Site:Issue';
const SETTINGS_KEY = 'device';

const DEFAULT_SETTINGS: IssueSettings = {
  'AppSettings.Issues.Filter': 'active',
  'AppSettings.Issues.HideClosedItems': false,
  'AppSettings.Issues.SyncOnStartup': false,
};

export interface IssuesHost {
  readonly storage: Storage;
  readonly engine: Engine;
  readonly forms: FormService;
  readonly formMedia: FormMedia;
  readonly attachments: Attachments;
  readonly cloud: LocalCloud;
  readonly dialogs: Dialogs;
}

interface Scope {
  projectId: string;
  fileName: string;
}

/** A form that a user is filling in. Nothing of it is stored until it is saved. */
interface OpenForm {
  form: PreparedForm;
  id: string;
  /** Missing for a new issue. */
  issue?: ListedIssue;
  /** The data as the user found them. A new issue begins without any. */
  before: DataRecord;
  /** Takes the place of the form id that the scripts send. */
  chosenFormId?: string;
}

/** Keeps the issues of the projects, and works on those of the open model's project. */
export class IssueService {
  /** The user has changed or uploaded issues, or works on those of another project. */
  readonly changed = new Signal();
  readonly #settings: Collection<IssueSettings>;
  #scope: Scope | null = null;
  /**
   * One for each user and model. It waits there until that user works on that model again, also if the sign-in expires
   * and somebody else begins another one.
   */
  readonly #openForms = new Map<string, OpenForm>();
  #uris: ElementUris | null = null;

  constructor(readonly host: IssuesHost) {
    this.#settings = host.storage.collection('issueSettings');
    host.engine.onOpen(() => () => {
      this.#scope = null;
      this.#uris = null;
    });
  }

  get uris(): ElementUris {
    this.#uris ??= new ElementUris(this.host.engine.requireModel());
    return this.#uris;
  }

  setScope(scope: Scope): void {
    this.#scope = scope;
    this.changed.emit();
  }

  async readSettings(): Promise<IssueSettings> {
    return { ...DEFAULT_SETTINGS, ...(await this.#settings.get(SETTINGS_KEY)) };
  }

  changeSettings(change: Partial<IssueSettings>): Promise<void> {
    return this.#settings.update(SETTINGS_KEY, (settings = DEFAULT_SETTINGS) => ({ ...settings, ...change }));
  }

  /** The issues that the settings let through. There are none before the scope is set. */
  async list(): Promise<Issue[]> {
    if (!this.#scope) return [];
    const { store, user, scope } = this.#context();
    // The user's own issues are listed even if the storage has no room for the samples.
    await addSampleIssues(store, this.host.engine, scope.fileName, this.uris).catch(() => {});
    const settings = await this.readSettings();
    const issues = (await store.list()).filter((issue) =>
      passes(issue, settings['AppSettings.Issues.Filter'], user, scope),
    );
    const hidesClosed = settings['AppSettings.Issues.HideClosedItems'];
    return issues.filter(({ fields }) => !(hidesClosed && fields.Closed)).map((issue) => this.#describe(issue));
  }

  /** How many issues of the open model's project have changes that are only on this device. */
  async countEdited(): Promise<number> {
    if (!this.#scope || !this.host.cloud.session.user) return 0;
    return this.#context().store.countEdited();
  }

  /** Returns the number of issues whose changes were uploaded. */
  async upload(): Promise<number> {
    if (!this.#scope) return 0;
    const count = await this.#context().store.upload();
    this.changed.emit();
    return count;
  }

  async commentsOf({ $QxInstanceId }: IssueKey): Promise<IssueComment[]> {
    return (await this.#context().store.find($QxInstanceId))?.comments ?? [];
  }

  async attachmentsOf({ $QxInstanceId }: IssueKey): Promise<IssueAttachment[]> {
    return (await this.#context().store.find($QxInstanceId))?.attachments ?? [];
  }

  /** Prepares the form of a stored issue, or that of a new one if the data has no id. */
  async prepareForm(definition: string, { $QxInstanceId, Subject }: Issue): Promise<void> {
    const { store } = this.#context();
    const key = this.#formKey();
    this.#openForms.delete(key);
    const issue = await store.find($QxInstanceId);
    if ($QxInstanceId && !issue) throw new Error(issueTexts.issueNoLongerExists);
    const chosen = definition === USERS_CHOICE.Definition ? await chooseForm(this.host.dialogs) : undefined;
    const id = $QxInstanceId ?? createGuid();
    const form = this.host.forms.prepare(chosen?.Definition ?? definition, issue?.fields ?? { Subject }, id);
    if (!issue) form.setInitialValues();
    const before = issue ? withRowIds(form.data) : {};
    this.#openForms.set(key, { id, issue, before, form, chosenFormId: chosen?.$RemoteId });
  }

  /** Has the builder's requests refer to the user's form again, after others have been open. */
  resumeForm(): void {
    this.host.forms.resume(this.#requireForm().form);
  }

  async create(payload: IssuePayload): Promise<Issue> {
    const { store, user, scope } = this.#context();
    const open = this.#requireValidForm();
    const model = this.host.engine.requireModel();
    if (open.issue || !payload.FormDefinitionID) throw new Error(issueTexts.noFormForNewIssue);
    const element = model.requireElement(payload.ElementId);
    return this.#save(store, open, payload, {
      id: open.id,
      formId: open.chosenFormId ?? payload.FormDefinitionID,
      elementUri: this.uris.uriOf(element),
      fileName: scope.fileName,
      modelName: model.facts.name,
      creator: { id: user.id, name: user.name },
      created: new Date().toISOString(),
      number: await store.takeNumber(),
    });
  }

  async modify(payload: IssuePayload): Promise<Issue> {
    const { store } = this.#context();
    const open = this.#requireValidForm();
    if (!open.issue) throw new Error(issueTexts.noFormForStoredIssue);
    return this.#save(store, open, payload, open.issue.origin);
  }

  /** After a failure the form stays open, so that the user can try again. */
  async #save(store: IssueStore, open: OpenForm, payload: IssuePayload, origin: IssueOrigin): Promise<Issue> {
    const { comments, attachments } = payload;
    await this.host.attachments.keep(attachments.map(({ FileName }) => FileName));
    const change = { before: open.before, after: withRowIds(open.form.data) };
    const edit = store.editOf({
      origin,
      modified: new Date().toISOString(),
      changes: [change],
      // The form sends its comments newest first.
      comments: [...comments].reverse().map(withId),
      attachments: attachments.map(withId),
    });
    const isEdited = !isSame(change.before, change.after) || open.form.media.size > 0;
    const hasNews = !open.issue || isEdited || comments.length + attachments.length > 0;
    await this.host.formMedia.save(...(hasNews ? [edit] : []));
    this.changed.emit();
    for (const [key, other] of this.#openForms) if (other === open) this.#openForms.delete(key);
    return this.#describe((await store.find(origin.id))!);
  }

  #formKey(): string {
    return JSON.stringify([this.host.cloud.session.requireUser().id, this.host.engine.requireSrcPath()]);
  }

  #requireForm(): OpenForm {
    const open = this.#openForms.get(this.#formKey());
    if (!open) throw new Error(issueTexts.noOpenForm);
    return open;
  }

  #requireValidForm(): OpenForm {
    const open = this.#requireForm();
    open.form.requireValid();
    return open;
  }

  #context(): { store: IssueStore; user: Account; scope: Scope } {
    const { user } = this.host.cloud.session;
    const scope = this.#scope;
    if (!user) throw new Error(issueTexts.youAreNotSignedIn);
    if (!scope) throw new Error(issueTexts.noModelIsOpen);
    return { store: new IssueStore(this.host.storage, scope.projectId, user.id), user, scope };
  }

  #describe({ origin, fields, modified, hasLocalEdits }: ListedIssue): Issue {
    // In a newer version of the file, the element has another URI.
    const element = origin.fileName === this.#scope?.fileName ? this.uris.find(origin.elementUri) : -1;
    return {
      $QxClassKey: ISSUE_CLASS,
      $QxInstanceId: origin.id,
      IdNumber: `ISS-${String(origin.number).padStart(3, '0')}`,
      Subject: String(fields.Subject ?? ''),
      Closed: fields.Closed === true,
      Indicator: element < 0 ? origin.elementUri : this.uris.uriOf(element),
      FormDefinitionId: origin.formId,
      ModelName: origin.modelName,
      CreatedByDisplayName: origin.creator.name,
      DateCreated: origin.created,
      DateModified: modified,
      LocalEdit: hasLocalEdits || undefined,
      // The table shows its "not uploaded" icon where this is set.
      Synced: hasLocalEdits,
    };
  }
}

function passes({ origin, fields }: ListedIssue, filter: IssueFilter, user: Account, scope: Scope): boolean {
  if (filter === 'allopen') return fields.Closed !== true;
  if (filter === 'byme') return origin.creator.id === user.id;
  if (filter === 'tome') return fields.AssignedTo === user.name;
  return filter === 'all' || origin.fileName === scope.fileName;
}

function withId<Item extends object>(item: Item): Item {
  return { ...item, $QxInstanceId: createGuid() };
}
