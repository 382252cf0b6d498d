import { Analytics } from '../../../larkspur/Analytics';
import type { Callbacks } from '../../../larkspur/BaseHandler';
import type { ServiceError } from '../../../larkspur/envelope';
import { Messenger } from '../../../larkspur/Messenger';
import type { ProjectRecord } from '../../../larkspur/projects/records';
import type { RepositoryShortcutHandler } from '../../../larkspur/repositories/RepositoryShortcutHandler';
import type { RepositoryRecord } from '../../../larkspur/repositories/records';
import { DropDownControl } from '../../../pyxclientfx/controls/dropdown/DropDownControl';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { DismissKeyboard } from '../../../yarrowui/helpers/device';
import { TessivaneTextToolButton } from '../../kit/buttons/TessivaneTextToolButton';
import { TessivaneToolbarDialog } from '../../kit/dialogs/TessivaneToolbarDialog';
import { connectionStrings } from '../strings';
import { ConnectionForm } from './ConnectionForm';
import { confirmUntrustedServer } from './confirmUntrustedServer';
import { FormatServerUrl } from './FormatServerUrl';
import { DisableInputView } from './formFields';
import { RepositoryItemView } from './RepositoryItemView';

const FORM = { width: 500, height: 455 };
const FACADE_CORNER_RADIUS = 2;
const texts = connectionStrings.Texts;

/** The page that opens the dialog lends it its loading view and its service handler. */
interface ConnectionPage {
  readonly m_repositoryShortcutHandler: RepositoryShortcutHandler;
  readonly m_projectInfo?: ProjectRecord;
  SetLoading(loading: boolean, message?: string): void;
}

/** Connects the project to a repository of a document server or, given a record, edits that connection. */
export class RepositoryConnectionDialog extends TessivaneToolbarDialog {
  static readonly l10n = texts;
  public static readonly RepositoryItemView = RepositoryItemView;
  public readonly FormatServerUrl = FormatServerUrl;

  readonly m_editMode: boolean;
  /** The address that the options came from; empty while there are none. */
  private m_serverUrl = '';
  /** The options of the picker or, in edit mode, the edited record alone. */
  m_remoteRepositories: RepositoryRecord[] = [];
  /** The position of the picked option; -1 for none. */
  private m_iSelectedRemoteRepository = -1;
  private readonly m_cancelButton = new TessivaneTextToolButton(() => this.OnCancel(), texts.Text_Cancel);
  readonly m_doneButton = new TessivaneTextToolButton(() => this.OnSubmit(), texts.Text_Done);
  readonly m_contentView: ConnectionForm;
  /** Missing in edit mode. */
  readonly m_repositoryPicker?: DropDownControl;
  /** The address whose query, or whose certificate warning, is still open. */
  private m_askedUrl = '';
  private m_isSaving = false;
  private m_isClosing = false;

  constructor(
    private readonly m_parentPage: ConnectionPage,
    repository?: RepositoryRecord | null,
    private readonly m_doneCallback?: (() => void) | null,
  ) {
    super();
    this.m_editMode = !!repository;
    if (repository) {
      this.m_contentView = new ConnectionForm(this, this.CreateRepositoryPickerFacade(repository));
      this.PopulateFromRepository(repository);
    } else {
      this.m_repositoryPicker = this.CreateRepositoryPicker();
      this.m_contentView = new ConnectionForm(this, this.m_repositoryPicker);
      this.SetCredentials();
    }
    this.m_contentView.SetDimensions(FORM.width, FORM.height);
    const title = repository ? texts.LABEL_EditRepositoryConnection : texts.LABEL_ConnectToRepository;
    this._SetUp(title, this.m_contentView, [this.m_cancelButton], [this.m_doneButton]);
  }

  /** The picked or edited record. The dialog writes into it. */
  private get m_repository(): RepositoryRecord | null {
    return this.m_remoteRepositories[this.m_iSelectedRemoteRepository] ?? null;
  }

  private CreateRepositoryPicker(): DropDownControl {
    const picker = new DropDownControl();
    picker.SetOptionHeight(RepositoryItemView.Height);
    picker.SetPlatformTargetId('RepositoryPicker');
    picker.OnCreateOptionView = () => new RepositoryItemView();
    picker.OnConfigureOptionView = (view, position) => {
      const repository = this.m_remoteRepositories[position];
      if (repository && view instanceof RepositoryItemView) view.Update(repository);
    };
    picker.OnOptionSelected = (index) => this._Pick(index);
    return picker;
  }

  private CreateRepositoryPickerFacade(repository: RepositoryRecord): RepositoryItemView {
    const facade = new RepositoryItemView();
    facade.Update(repository);
    facade.Configure({ height: RepositoryItemView.Height, corner: { radius: FACADE_CORNER_RADIUS } });
    DisableInputView(facade);
    return facade;
  }

  /** The stored password is never shown: the user types it again. */
  private PopulateFromRepository(repository: RepositoryRecord): void {
    const { m_serverInput: server, m_usernameInput: username } = this.m_contentView;
    server.SetText(repository.ServerUrl);
    username.SetText(repository.Username);
    DisableInputView(server);
    DisableInputView(username);
    this.m_remoteRepositories = [repository];
    this._Pick(0);
  }

  // The server and its repositories

  /** Normalises the address and, if it is a new one, asks that server for its repositories. */
  OnBlurServerUrl(): void {
    if (this.m_editMode || this.m_isClosing || this.Lifetime.IsEnded) return;
    const input = this.m_contentView.m_serverInput;
    const url = this._GetTypedUrl();
    if (url !== input.GetText()) input.SetText(url);
    const isNew = url !== this.m_serverUrl && url !== this.m_askedUrl;
    // Credentials that are typed for this server must not be stored for a repository of the previous one.
    if (url !== this.m_serverUrl) this.ClearRepositoryList();
    if (url && isNew) this._AskServer(url, true);
    DismissKeyboard();
  }

  private ClearRepositoryList(): void {
    this.m_iSelectedRemoteRepository = -1;
    this._SetOptions('', []);
  }

  // Credentials

  OnRemoveOlvikUser(): void {
    if (this.m_repository) this.m_repository.UseOlvikUser = false;
    this.SetCredentials();
  }

  SetCredentials(): void {
    this.m_contentView.ShowCredentials(!!this.m_repository?.UseOlvikUser);
    this.SetDoneButtonEnableState();
  }

  // Finishing

  SetDoneButtonEnableState(): void {
    this.m_doneButton.SetEnabled(this._IsComplete());
  }

  public OnCancel(): void {
    // Closing the keyboard takes the focus from the address, which must not start a query now.
    this.m_isClosing = true;
    DismissKeyboard();
    this.Dismiss();
  }

  override OnEscape(): void {
    this.OnCancel();
  }

  OnSubmit(): void {
    if (this.m_editMode) this.OnDoneEdit();
    else this.OnDoneCreate();
  }

  private OnDoneCreate(): void {
    const repository = this._GetRecordToSave();
    if (!repository) return;
    Analytics.trackFeature('REPOS_CONNECT');
    repository.Username = this.m_contentView.m_usernameInput.GetText().trim();
    const callbacks = this._BeginSaving(repository, texts.LABEL_CreatingRepositoryConnection);
    const { m_repositoryShortcutHandler: handler, m_projectInfo: project } = this.m_parentPage;
    handler.CreateRepository(project?.Id ?? '', repository, ...callbacks);
  }

  private OnDoneEdit(): void {
    const repository = this._GetRecordToSave();
    if (!repository) return;
    const callbacks = this._BeginSaving(repository, texts.LABEL_UpdatingRepositoryConnection);
    this.m_parentPage.m_repositoryShortcutHandler.UpdateRepository(repository, ...callbacks);
  }

  private _GetTypedUrl(): string {
    const text = this.m_contentView.m_serverInput.GetText().trim();
    return text && FormatServerUrl(text);
  }

  private _AskServer(url: string, validatesCertificate: boolean): void {
    /** Returns false if the user has left the address or the dialog meanwhile. */
    const finish = () => {
      if (url !== this.m_askedUrl) return false;
      this.m_askedUrl = '';
      this.m_parentPage.SetLoading(false);
      return !this.Lifetime.IsEnded && url === this._GetTypedUrl();
    };
    this.m_askedUrl = url;
    this.m_parentPage.SetLoading(true, texts.LABEL_RetrievingRepositoryInfo);
    this.m_parentPage.m_repositoryShortcutHandler.GetRemoteRepositories(
      url,
      validatesCertificate,
      (repositories) => {
        if (!finish() || !repositories?.length) return;
        // Later requests follow the user's choice, whatever the server has put into its records.
        for (const repository of repositories) repository.DoValidateCertificate = validatesCertificate;
        this._SetOptions(url, repositories);
        this.m_repositoryPicker?.OpenOptions();
      },
      (error) => {
        if (!finish()) return;
        if (error.IsCertificateError && validatesCertificate) this._OfferToSkipCheck(url);
        else Messenger.global.DefaultErrorHandler(error);
      },
    );
  }

  private _OfferToSkipCheck(url: string): void {
    // The warning takes the focus from the address, which must not start a second query.
    this.m_askedUrl = url;
    const onAnswer = (isAgreed: boolean) => {
      this.m_askedUrl = '';
      if (isAgreed) this._AskServer(url, false);
    };
    confirmUntrustedServer(url, this.Lifetime.Bind(onAnswer));
  }

  private _SetOptions(serverUrl: string, repositories: RepositoryRecord[]): void {
    this.m_serverUrl = serverUrl;
    this.m_remoteRepositories = repositories;
    this.m_repositoryPicker?.SetOptionCount(repositories.length);
    this.m_repositoryPicker?.ReloadOptions();
    this.SetDoneButtonEnableState();
  }

  private _Pick(index: number): void {
    const repository = this.m_remoteRepositories[index];
    this.m_iSelectedRemoteRepository = index;
    this.m_contentView.m_nameInput.SetText(repository.Label);
    this.m_contentView.m_descriptionInput.SetText(repository.Description);
    if (!this.m_editMode || repository.UseOlvikUser === undefined) this._CheckAccess(repository);
    this.SetCredentials();
  }

  /** Asks whether the signed-in user can reach the repository without credentials of its own. */
  private _CheckAccess(repository: RepositoryRecord): void {
    repository.UseOlvikUser = false;
    // A failed attempt may have left these. In edit mode the user name is the stored one.
    if (!this.m_editMode) delete repository.Username;
    delete repository.Password;
    const form = this.m_contentView;
    if (form.IsEnteringCredentials()) uiContext().ClearFocus();
    this.m_parentPage.SetLoading(true, texts.LABEL_RetrievingRepositoryInfo);
    this.m_parentPage.m_repositoryShortcutHandler.VerifyOlvikUserAccess(
      repository,
      (hasAccess) => {
        this.m_parentPage.SetLoading(false);
        // Without its field, the rest of a password would go to the name, which is shown and stored.
        repository.UseOlvikUser = !!hasAccess && !form.IsEnteringCredentials();
        if (!this.Lifetime.IsEnded) this.SetCredentials();
      },
      (error) => this._ShowFailure(error),
    );
  }

  private _IsComplete(): boolean {
    const form = this.m_contentView;
    const url = this._GetTypedUrl();
    if (!this.m_repository || !url || (!this.m_editMode && url !== this.m_serverUrl)) return false;
    const hasCredentials = !!form.m_usernameInput.GetText().trim() && !!form.GetPasswordText();
    return (hasCredentials || !!this.m_repository.UseOlvikUser) && !!form.m_nameInput.GetText().trim();
  }

  /** Returns null while the form is incomplete or a save is pending. */
  private _GetRecordToSave(): RepositoryRecord | null {
    return this._IsComplete() && !this.m_isSaving ? this.m_repository : null;
  }

  /** Writes the form into the record, covers the page, and returns the callbacks for the host's reply. */
  private _BeginSaving(repository: RepositoryRecord, message: string): Callbacks<null> {
    const form = this.m_contentView;
    repository.Label = form.m_nameInput.GetText().trim();
    repository.Description = form.m_descriptionInput.GetText().trim();
    if (repository.UseOlvikUser) {
      delete repository.Username;
      delete repository.Password;
    } else {
      repository.Password = form.GetPasswordText();
    }
    // The loading view blocks a second press only after its delay.
    this.m_isSaving = true;
    this.m_parentPage.SetLoading(true, message);
    DismissKeyboard();
    const onSaved = () => {
      this.Dismiss();
      this.m_parentPage.SetLoading(false);
      if (typeof this.m_doneCallback === 'function') this.m_doneCallback();
    };
    const onFailed = (error: ServiceError) => {
      this.m_isSaving = false;
      this._ShowFailure(error);
    };
    return [onSaved, onFailed];
  }

  private _ShowFailure(error: ServiceError): void {
    this.m_parentPage.SetLoading(false);
    Messenger.global.DefaultErrorHandler(error);
  }
}
