import { sprintf } from 'sprintf-js';
import { WeftlineSignInHandler } from '../../larkspur/account/WeftlineSignInHandler';
import { Messenger } from '../../larkspur/Messenger';
import { TESSIVANE_UI_SAMPLE_PROJECT_ID, TESSIVANE_UI_TESTDRIVE_PROJECT_ID } from '../../larkspur/vocabulary/projects';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { leaveTemporaryStage } from '../../pyxclientfx/configurableui/leaveTemporaryStage';
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { Promise } from '../../pyxclientfx/core/Promise';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { TaskManager } from '../../pyxclientfx/taskmanager/TaskManager';
import { ViewGroupBrowser } from '../../pyxclientfx/viewport/content/ViewGroupBrowser';
import { PyxViewportControl } from '../../pyxclientfx/viewport/PyxViewportControl';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../../yarrowui/core/uiContext';
import type { ModelInfo } from '../../yarrowui/modelpicker/messages';
import type { PyxClientFxUiSpinnerView } from '../../yarrowui/native/PyxClientFxUiSpinnerView';
import { YarrowUi } from '../../yarrowui/YarrowUi';
import { IsMobile } from '../kit/IsMobile';
import type { InputPrompt } from '../kit/prompt/InputPrompt';
import { type InputPromptListener, promptSlot } from '../kit/prompt/InputPromptListener';
import { MODEL_STAGE } from '../kit/stageIds';
import { getAppVersion } from './appVersion';
import type { LoadingPane } from './LoadingPane';
import { trackLanguage } from './languageTracking';
import type { ClassCriteria } from './messages';
import { Spinner } from './Spinner';
import { compareByLabel, orderClasses, orderCriteria, outdateCriteria, requestCriteria } from './searchCriteria';
import { openSectionRenameDialog } from './sectionRename';
import type { SearchRequests, ShownProperties } from './slots';
import { hubStrings } from './strings';
import { TokenAlerts } from './TokenAlerts';

const FOCUS_SUPPRESSION_MS = 2000;
/** Location failures that follow each other more closely than this show one alert. */
const LOCATION_ALERT_GAP_MS = 1000;
const FIRST_TOKEN_WARNING_HOURS = 7 * 24;

/**
 * The app's hub: the constants and operations that many screens share, and the slots through which features find each
 * other. It imports no feature, not even a type: `slots.ts` has the interfaces of the objects in the slots. Whoever
 * fills a slot owns the object in it, and readers test a slot before they use it.
 */
export class TessivaneUi {
  static readonly SampleProjectId = TESSIVANE_UI_SAMPLE_PROJECT_ID;
  static readonly TestDriveProjectId = TESSIVANE_UI_TESTDRIVE_PROJECT_ID;
  static readonly l10n = hubStrings.Texts;
  public static readonly l10nNames = Object.keys(hubStrings.Texts);
  static readonly Spinner = Spinner;

  // Singletons, which their features' installers create.

  static SelectionSetManager: object | null = null;
  static CollabManager: object | null = null;
  static SearchRequestManager: SearchRequests | null = null;
  static DisplayObjectListener: { OnRefresh(): void } | null = null;
  static DisplayObjectClone: object | null = null;
  static InputPromptListener: InputPromptListener | null = null;

  // Panes and dialogs, for as long as they are open.

  static PropertySettingsDialog: ContainerView | null = null;
  static FavoritePropertyDialog: View | null = null;
  static PropertiesPane: ShownProperties | null = null;
  static SearchResultsPane: View | null = null;
  static CollabDialogUi: View | null = null;
  static CollabDialog: View | null = null;
  static AdvancedSearch: View | null = null;
  static AdvancedSearchDialog: View | null = null;
  static TemplateSearchDialog: View | null = null;
  static AddTemplateDialog: View | null = null;
  static DisplayObjectsPane: View | null = null;
  static SearchBusyView: View | null = null;

  public static get InputPrompt(): InputPrompt | null {
    return promptSlot.prompt;
  }

  // Created by the start-up.

  static loadingPane: LoadingPane | null = null;
  static viewUpdateSpinner: PyxClientFxUiSpinnerView | null = null;

  /** True in the structural edition of the app. */
  static isBwView = false;
  /** The model that was opened last. The panes that follow the open model write it. */
  static ModelInfo: ModelInfo | null = null;
  /** Where the image that is being marked up came from. */
  static markupMode?: 'Screenshot' | 'Camera' | 'Gallery';
  /** The classes and properties of the open model, once they have been loaded. */
  static SearchCriteria: ClassCriteria[] | null = null;
  private static LastLocationStatusTimestamp: number | null = null;
  private static ignoreSetFocus = false;
  private static ignoreCallbackId: number | null = null;
  public static weftlineSignInHandler?: WeftlineSignInHandler;
  static weftlineSignTokenAlertPresented = false;
  static weftlineSignTokenAlertTime = FIRST_TOKEN_WARNING_HOURS;

  static readonly IsMobile = IsMobile;
  static readonly GetAppVersion = getAppVersion;
  public static readonly SortClassProperty = compareByLabel;
  public static readonly OrderClasses = orderClasses;
  static readonly TrackFeatureLanguage = trackLanguage;

  public static IsDesktop(): boolean {
    return uiContext().IsWpfPlatform();
  }

  /** Returns the model frontstage's viewport, or null before that frontstage has opened. */
  static GetPyxViewport(): PyxViewportControl | null {
    const control = getManager().Frontstage(MODEL_STAGE)?.GetControl('PyxViewport');
    return control instanceof PyxViewportControl ? control : null;
  }

  static GetCheckResourcePath(on: boolean): ResourcePath {
    return new ResourcePath(on ? 'checkbox_on.png' : 'checkbox_off.png');
  }

  /** Keeps the next sign-in from going straight to an organisation's single sign-on. */
  static ClearAutomaticSingleSignOn(): void {
    PyxClientFx.AbstractUiState.SetValue('Tessivane.State.AutoSsoOrganization', '');
  }

  static ShouldIgnoreSetFocus(): boolean {
    return TessivaneUi.ignoreSetFocus;
  }

  /** Asks panes not to move the focus for the next two seconds. */
  static TempIgnoreSetFocus(): void {
    TessivaneUi.ignoreSetFocus = true;
    if (TessivaneUi.ignoreCallbackId !== null) uiContext().CancelDelayedCallback(TessivaneUi.ignoreCallbackId);
    TessivaneUi.ignoreCallbackId = uiContext().RequestDelayedCallback(() => {
      TessivaneUi.ignoreSetFocus = false;
      TessivaneUi.ignoreCallbackId = null;
    }, FOCUS_SUPPRESSION_MS);
  }

  /** Sorts criteria whose first entry stands for all classes, and caches them. */
  public static FormatSearchCriteria(criteria: ClassCriteria[]): void {
    orderCriteria(criteria);
    TessivaneUi.SearchCriteria = criteria;
  }

  /** Returns the criteria of the open model, from the cache if possible. */
  static GetClassPropertyCriteria(): Promise<ClassCriteria[]> {
    if (TessivaneUi.SearchCriteria) return Promise.Resolve(TessivaneUi.SearchCriteria);
    return requestCriteria().Then((criteria) => {
      // An empty list is not kept, so that the next caller asks the host again.
      if (criteria.length > 0) TessivaneUi.FormatSearchCriteria(criteria);
      return criteria;
    });
  }

  /** Empties the cache when another model opens. */
  static ForgetSearchCriteria(): void {
    TessivaneUi.SearchCriteria = null;
    outdateCriteria();
  }

  static OpenSectionEditDialog(): boolean {
    openSectionRenameDialog();
    return true;
  }

  /** Has the host refresh the items of the active task. */
  public static UpdateActiveTask(): void {
    const taskManager = getManager().Frontstage()?.GetControl('taskManager');
    if (taskManager instanceof TaskManager) taskManager.GetActiveTask()?.Update();
  }

  static OnLocationStatus(message: Message<'Tessivane.Message.LocationStatus'>): boolean {
    const { failure, failureReason } = message.GetData() ?? {};
    if (!failure) return true;
    const now = Date.now();
    const last = TessivaneUi.LastLocationStatusTimestamp;
    if (last === null || now - last > LOCATION_ALERT_GAP_MS) {
      const { ALERT_LocationError_MessageFormat, ALERT_LocationError_Title } = TessivaneUi.l10n;
      Dialog.Alert(sprintf(ALERT_LocationError_MessageFormat, failureReason ?? ''), null, ALERT_LocationError_Title);
    }
    TessivaneUi.LastLocationStatusTimestamp = now;
    return true;
  }

  static OnSelectionSetChanged(message: Message<'Tessivane.Message.SelectionChanged'>): boolean {
    const hasSelection = Boolean(message.GetData()?.elementIds?.length);
    PyxClientFx.AbstractUiState.SetValue('Tessivane.State.ActiveSelectionSet', hasSelection);
    TessivaneUi.UpdateActiveTask();
    return false;
  }

  /** The back button goes back one page, or else toggles the backstage. It never leaves the app. */
  static ToggleBackStage(): boolean {
    if (!getManager().Frontstage('weftline')?.IsOpen() && !goBackOnePage()) toggleBackstage();
    YarrowUi.DismissKeyboard();
    return true;
  }

  /** Closes the backstage, or else goes back one page or leaves a temporary stage. Returns false if it did nothing. */
  static CloseBackstageOrPage(): boolean {
    const backstage = getManager().Backstage();
    if (!backstage.IsOpenOrOpening()) return goBackInAnyBrowser() || leaveTemporaryStage();
    backstage.Close();
    return true;
  }

  /** Installs the alerts about an expiring sign-in, and has the host check the token at once. */
  static RegisterWeftlineTokenHandlers(): void {
    const alerts = new TokenAlerts(TessivaneUi);
    const handler = new WeftlineSignInHandler(Messenger.global);
    TessivaneUi.weftlineSignInHandler = handler;
    handler.SetTokenExpiredHandler(() => alerts.OnTokenExpired());
    handler.SetTokenRenewFailedHandler((message) => {
      const hoursLeft = message.GetData()?.Hours;
      if (typeof hoursLeft === 'number') alerts.OnRenewFailed(hoursLeft);
    });
  }
}

function goBackOnePage(): boolean {
  const browser = getManager().Frontstage()?.GetControl('browser');
  return browser instanceof ViewGroupBrowser && browser.GoBack();
}

function goBackInAnyBrowser(): boolean {
  const contents = getManager().Frontstage()?.GetContentControls() ?? [];
  return contents.some((content) => content instanceof ViewGroupBrowser && content.GoBack());
}

function toggleBackstage(): void {
  const backstage = getManager().Backstage();
  if (backstage.IsOpen()) backstage.Close();
  else backstage.Open();
}
