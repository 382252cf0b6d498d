/*
 * Lists the issues of the open model in a side panel and keeps the list in step with
 * synchronization, the selection and the user's edits. IssueSync and WidgetAuthoring receive the
 * widget and do the work of synchronizing and writing; the widget passes events on to them and
 * offers callbacks for their results. m_unfilteredList holds the full set, while
 * m_SelectedElementURI tells whether the list shows all of it or the part of one element. Texts
 * that take the place of the list travel as a message, which the widget handles itself.
 */
import { Analytics } from '../../../larkspur/Analytics';
import { WidgetState, ZoneState } from '../../../pyxclientfx/configurableui/enums';
import type { FrontstageImpl } from '../../../pyxclientfx/configurableui/stages/FrontstageImpl';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { startTool } from '../../../pyxclientfx/core/facade/startTool';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGI } from '../../../pyxclientfx/core/log';
import type { SelectionChangeEvent } from '../../../pyxclientfx/presentation/selection/SelectionChangeEvent';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { SearchPanel } from '../../../yarrowui/collections/SearchPanel';
import { DismissKeyboard } from '../../../yarrowui/helpers/device';
import { FullHeightWidget } from '../../kit/bars/FullHeightWidget';
import { Toolbar } from '../../kit/bars/Toolbar';
import { arrangeWidget, createWidgetTitle, fitWidgetTitle, showSearch } from '../../kit/bars/widgetFrame';
import { IconToolButton } from '../../kit/buttons/IconToolButton';
import type { ElementId } from '../../selection/messages';
import type { AuthoredList } from '../AuthoringBase';
import type { PunchListFormBase } from '../form/PunchListFormBase';
import { IssueSync, readSyncError, type SyncedView } from '../IssueSync';
import type { PunchListController } from '../PunchListController';
import { type Issue, isSameIssue } from '../records';
import { OnElementInfo, OnUniqueElementSelected, selectedElement } from '../selectedElement';
import { openIssueSettings } from '../settings/openIssueSettings';
import { issueStrings, PunchlistUi } from '../strings';
import { trackIssueFeature } from '../usage';
import { IssuesList } from './IssuesList';
import type { IssuesListViewItem } from './IssuesListViewItem';
import { UnavailablePane } from './UnavailablePane';
import { WidgetAuthoring } from './WidgetAuthoring';

/** The source of the selections that the user makes in the 3D view. */
const VIEW_SOURCE = 'PyxView';
const STATUS_PADDING = 6;

/** Lists the issues of the open model, or only those of the element that the user picks in the 3D view. */
export class IssuesWidget extends FullHeightWidget implements SyncedView, AuthoredList {
  /** The issues of the last synchronization, and those created since. */
  m_unfilteredList: Issue[] = [];
  /** The element to whose issues the list has been narrowed. Null while it shows all. */
  private m_SelectedElementURI: string | null = null;
  /**
   * False until a synchronization starts, and again while the sign-in message is shown. Changes of
   * the selection are ignored then.
   */
  private m_allowIssueFiltering = false;
  m_issuesList: IssuesList;
  private m_issuesListContainer: ContainerView;
  private m_punchListUnavailablePane: UnavailablePane;
  private m_messageArea: ContainerView;
  private m_searchButton: IconToolButton;
  private m_newIssueButton: IconToolButton;
  private syncButton: IconToolButton;
  private m_toolbar: Toolbar;
  /**
   * Null until the first search; afterwards it keeps the panel of the last one.
   */
  private m_searchPanel: SearchPanel<Issue, IssuesListViewItem> | null = null;
  /** No need to call it: all issue lists share what is known about the selection, and it is kept current. */
  public readonly OnUniqueElementSelected = OnUniqueElementSelected;
  /** No need to call it: all issue lists share what is known about the selection, and it is kept current. */
  public readonly OnElementInfo = OnElementInfo;
  private m_statusLine: TextView;
  private m_sync: IssueSync;
  private m_authoring: WidgetAuthoring;
  /** The queries that follow from the last change of the selection. */
  private readonly m_filtering = new LatestRequest(this.Lifetime);

  override _Initialize(): void {
    super._Initialize();
    // The controls come first, because the two helpers below receive the widget and their
    // callbacks touch them. The buttons reach the helpers only when pressed, so they can be made
    // earlier.
    this.SetupControls();
    this.m_sync = new IssueSync(this);
    // Needs the synchronization object, so it has to follow it.
    this.m_authoring = new WidgetAuthoring(this, this.m_sync);
    const lifetime = this.Lifetime;
    lifetime.OnMessage('Tessivane.Message.SelectPunchListItem', () => this.OnSelectPunchListItem());
    lifetime.OnMessage('Tessivane.Message.SyncIssues', () => this.SyncButtonPress());
    lifetime.OnWholeMessage('Tessivane.IssuesWidget.Message.ShowUnavailablePane', (message) =>
      this.ShowUnavailablePane(message),
    );
    PyxClientFx.Selection.AddListener(this);
    // The selection outlives the widget, and would otherwise go on calling it after its end.
    lifetime.Add(() => PyxClientFx.Selection.RemoveListener(this));
  }

  public GetPunchListController(): PunchListController | undefined {
    // Undefined before _Initialize has run.
    return this.m_sync?.Controller;
  }

  private OnSettingsButtonPress(): void {
    openIssueSettings();
  }

  public OnSelectPunchListItem(): void {
    trackIssueFeature();
    this.UncoverContent();
  }

  OnDrawerItemSelected(): void {
    DismissKeyboard();
    Analytics.log('ISSUES_TAB');
  }

  // Construction

  private SetupControls(): void {
    const { l10n } = PunchlistUi;
    const button = (icon: string, tooltip: string, press: () => void) => new IconToolButton(press, icon, tooltip, true);
    this.syncButton = button('sync.png', l10n.TOOLTIP_SyncPunchListItems, () => this.SyncButtonPress());
    this.m_searchButton = button('magnifier_dark.png', l10n.TOOLTIP_Search, () => this.OnSearchSectionsButtonPress());
    this.m_newIssueButton = button('add.png', l10n.TOOL_TOOLTIP_Issues, () => this.m_authoring.OnNewIssueButtonPress());
    const settingsButton = button('settings.png', l10n.TOOLTIP_PunchListSettings, () => this.OnSettingsButtonPress());
    const buttons = [this.syncButton, this.m_searchButton, this.m_newIssueButton];
    const title = createWidgetTitle('TOOLTIP_Punchlist', issueStrings.Namespace);
    this.m_toolbar = new Toolbar(null, [title], [...buttons, settingsButton]);
    const container = arrangeWidget(this, this.m_toolbar);
    // These wait until a synchronization has shown whether the user is signed in. The settings
    // button is not in the list and stays.
    for (const hidden of buttons) hidden.Hide();
    // The buttons decide how much room is left for the title, so each later change of them is
    // followed by this call too.
    fitWidgetTitle(this.m_toolbar);

    // The status line has to exist before the container can end at its top.
    this._AddStatusLine();
    container.AlignBottomToTop(this.m_statusLine);
    this.m_issuesListContainer = container;
    this.m_issuesList = new IssuesList((row) => this.OnEditIssueButtonPress(row, row.position));
    this.m_issuesList.FitInView(container);
    this.m_punchListUnavailablePane = new UnavailablePane();
    // The pane has an area of its own, so that a search can hide the messages without changing
    // whether the pane itself is shown.
    this.m_messageArea = new ContainerView();
    this.m_messageArea.FitInView(container);
    this.m_punchListUnavailablePane.FitInView(this.m_messageArea);
  }

  private _AddStatusLine(): void {
    const inset = LayoutScheme.Current.WidgetBorderSize + 1;
    const line = new TextView();
    const padding = [STATUS_PADDING, STATUS_PADDING, STATUS_PADDING, STATUS_PADDING] as const;
    line.SetIsMultiline(true);
    // An empty line takes up no room: it starts with a height of 0, and _ShowStatus lets the text
    // set the height only while there is one.
    line.Configure({
      height: 0,
      background: ColorScheme.Current.ToolbarBackgroundColor,
      text: { style: PlatformTextStyles.Current.Caption, color: ColorScheme.Current.ToolbarForegroundColor, padding },
    });
    this.FillV([line], inset, null, inset, inset);
    this.m_statusLine = line;
    this._ShowStatus('');
  }

  OnSearchSectionsButtonPress(): void {
    const panel = new SearchPanel(this.m_issuesList, this.m_issuesListContainer, '$QxInstanceId');
    this.m_searchPanel = panel;
    showSearch(panel, this, this.m_toolbar);
    // Messages about the selected element wait until the search is closed, because they would cover the results.
    const messages = this.m_messageArea;
    messages.Hide();
    // The panel may end together with the whole widget, and then the area must not be touched.
    panel.Lifetime.Add(() => messages.Lifetime.IsEnded || messages.Show());
  }

  // Synchronization

  public SyncButtonPress(): void {
    this.m_sync.SyncButtonPress();
  }
  Sync(): void {
    this.m_sync.Sync();
  }
  OnSignedIn(): void {
    this.Sync();
  }
  OnSignedOut(): void {
    // A synchronization also notices that nobody is signed in, which ends in OnSyncFoundSignedOut.
    this.Sync();
  }
  OnSettingChanged(): void {
    this.Sync();
  }

  OnModelOpened(): void {
    this.m_sync.SyncWithOpenModel();
    // The search was made among the rows of the model before.
    this.m_searchPanel?.OnClose();
  }

  OnProjectKnown(): void {
    // A sample project has nothing to synchronize. For another project the button is left as it is
    // while a synchronization is running.
    if (this.m_sync.IsSampleProject) this._SetSyncShown(false);
    else if (!this.m_sync.Controller.IsSyncInAction()) this._SetSyncShown(true);
  }

  OnSyncFoundSignedOut(): void {
    // The message only covers the list, whose rows a keyboard or a screen reader would still reach.
    this.OnSyncIssues([]);
    // This also stops the filtering; otherwise a selection would bring the buttons back through
    // _ShowList.
    this.ShowWEFTLINESignInForPunchListMessage(true);
    this._SetActionsShown(false);
    this._SetSyncShown(false);
  }

  OnSyncStarted(): void {
    // Only the rows go. m_unfilteredList keeps the previous issues until new ones arrive, and
    // OnError takes the empty list as the sign that none have.
    this.m_issuesList.SetItems([]);
    this.ShowWEFTLINESignInForPunchListMessage(false);
    this._SetActionsShown(true);
    this._SetSyncShown(!this.m_sync.IsSampleProject);
    this._ShowStatus('');
  }

  OnSyncIssues(issues: Issue[]): void {
    // A copy, because OnIssueCreated appends to this array and the sender's must not grow with it.
    this.m_unfilteredList = [...issues];
    this._ShowAll();
  }

  OnSyncDone(succeeded: boolean): void {
    // A failed synchronization ends in the same state as a missing sign-in: message shown,
    // filtering off.
    if (!succeeded) this.ShowWEFTLINESignInForPunchListMessage(true);
  }

  OnMessage(progress: Message<'Issues.Message.OnMessage'>): void {
    const { message, is_progress } = progress.GetData();
    // Steps on the way are left out, so the line shows results such as "Uploaded 1 issue."
    if (!is_progress) this._ShowStatus(message);
  }

  OnError(message: Message<'Issues.Message.OnError'>): void {
    this._ShowStatus(readSyncError(message));
    // The new issues may never arrive, so the list gets the previous ones back.
    if (this.m_issuesList.Issues.length === 0) this._ShowAll();
  }

  private ShowWEFTLINESignInForPunchListMessage(show: boolean): void {
    const { ALERT_PunchListUnavailable_Title, ALERT_PunchListUnavailable_Message } = PunchlistUi.l10n;
    this.m_allowIssueFiltering = !show;
    if (show) {
      announceUnavailable(ALERT_PunchListUnavailable_Title, ALERT_PunchListUnavailable_Message);
      // An open search would hide the message.
      this.m_searchPanel?.OnClose();
    }
    // The text goes to the pane by message; this line sets only whether the pane is visible, and
    // also takes it away when show is false.
    setShown(this.m_punchListUnavailablePane, show);
  }

  ShowUnavailablePane(message: Message<'Tessivane.IssuesWidget.Message.ShowUnavailablePane'>): void {
    const { Title, Body } = message.GetData();
    // There are no rows to search under a message. The button for a new issue stays, because an
    // element without issues can still get its first one. _ShowList brings the search back.
    this.m_searchButton.Hide();
    fitWidgetTitle(this.m_toolbar);
    this.m_punchListUnavailablePane.ShowMessage(Title, Body);
  }

  private _SetSyncShown(isShown: boolean): void {
    setShown(this.syncButton, isShown);
    fitWidgetTitle(this.m_toolbar);
  }

  private _SetActionsShown(areShown: boolean): void {
    setShown(this.m_searchButton, areShown);
    setShown(this.m_newIssueButton, areShown);
    fitWidgetTitle(this.m_toolbar);
  }

  private _ShowStatus(text: string): void {
    const line = this.m_statusLine;
    line.SetText(text);
    if (text) line.GetHeightFromPlatformTarget();
    else line.UnsetGetHeightFromPlatformTarget();
  }

  // Writing issues

  StartNewIssue(): void {
    this.m_authoring.StartNewIssue(this.m_selectedElementInstanceLabel);
  }
  public OnEditIssueButtonPress(row: IssuesListViewItem | null, position: number): void {
    // Without a row there is no issue, so null is passed on instead of whatever is at the
    // position.
    this.m_authoring.OnEditIssueButtonPress(row && this.m_issuesList.GetItem(position));
  }
  public get m_punchListForm(): PunchListFormBase | null {
    return this.m_authoring.punchListForm;
  }
  SetPunchListform(form: PunchListFormBase): void {
    this.m_authoring.SetPunchListform(form);
  }
  CreateIssue(message: Message<'Tessivane.IssuesWidget.Message.CreateIssue'>): void {
    this._ReopenZone();
    this.m_authoring.CreateIssue(message.GetData());
    startTool('PyxClientFxTools', 'Select');
  }
  ModifyIssue(message: Message<'Tessivane.IssuesWidget.Message.ModifyIssue'>): void {
    this._ReopenZone();
    this.m_authoring.ModifyIssue(message.GetData());
    startTool('PyxClientFxTools', 'Select');
  }
  HideModalView(): void {
    this.m_authoring.HideModalView();
  }
  PunchListFormDismissed(): void {
    this.HideModalView();
  }
  OnSelectImageForRedlineCompleted(message: Message<'Tessivane.Ui.Message.SelectImageForRedline.Completed'>): void {
    this.m_authoring.OnSelectImageForRedlineCompleted(message.GetData());
  }
  OnSaveRedline(message: Message<'Tessivane.Method.SaveRedline'>): void {
    this.m_authoring.OnSaveRedline(message.GetData());
  }
  FrontstageOpened(stage: FrontstageImpl): void {
    this.m_authoring.FrontstageOpened(stage);
  }
  FrontstageClosed(stage: FrontstageImpl): void {
    this.m_authoring.FrontstageClosed(stage);
  }

  OnIssueCreated(issue: Issue): void {
    // Takes away the message that the element has no issues, which is no longer true.
    this._ShowList();
    this._ShowStatus('');
    // For an element without issues, the list has kept its former rows below the message that says so.
    const listed =
      this.m_SelectedElementURI === null ? this.m_unfilteredList : this._FindIssues(this.m_SelectedElementURI);
    // The row is added before the issue joins m_unfilteredList, because listed may be that very
    // array or be filtered from it. With issues 1 and 2, adding 3 gives 1, 2, 3; the other order
    // would show 3 twice.
    this.m_issuesList.ShowIssues([...listed, issue]);
    this.m_unfilteredList.push(issue);
  }

  OnIssueModified(issue: Issue): void {
    const update = (listed: Issue) => (isSameIssue(listed, issue) ? issue : listed);
    this._ShowStatus('');
    this.m_unfilteredList = this.m_unfilteredList.map(update);
    // Works on the rows the list holds, not on the full set, so a narrowed list stays narrowed. If
    // it holds 3 and 1 of five issues, it still does after 1 has changed.
    this.m_issuesList.ShowIssues(this.m_issuesList.Issues.map(update));
  }

  RemoveIssue(issue: Issue): void {
    const without = (issues: readonly Issue[]) => issues.filter((listed) => !isSameIssue(listed, issue));
    this.m_unfilteredList = without(this.m_unfilteredList);
    // Removed from both lists separately, for the same reason as in OnIssueModified.
    this.m_issuesList.ShowIssues(without(this.m_issuesList.Issues));
  }

  /** On a small screen the zone has closed if the user left the form for a picture. The list will show what is saved. */
  private _ReopenZone(): void {
    const zone = this.GetZone();
    // Does nothing if there is no zone, or if it is not minimized.
    if (zone?.GetCurrentState() !== ZoneState.Minimized) return;
    // The zone may hold several widgets, so this one is made the active one before the zone opens.
    zone.GetWidgetStack()?.ChangeActiveWidget(this);
    zone.ChangeZoneState(ZoneState.Open);
  }

  // The selected element

  private get m_uniqueSelectedElementId(): ElementId | null {
    return selectedElement.id;
  }

  private get m_multipleElementsSelected(): boolean {
    return selectedElement.isOneOfSeveral;
  }

  private get m_selectedElementInstanceLabel(): string | undefined {
    return selectedElement.label;
  }

  _OnSelectionChanged({ Source }: SelectionChangeEvent): void {
    if (!this.m_allowIssueFiltering) return;
    // A late answer about the former element must not narrow the list, even if the new selection
    // asks nothing itself.
    this.m_filtering.Cancel();
    const isFromView = Source === VIEW_SOURCE;
    // Several elements are explained by a message, and the rows beneath it stay as they were.
    if (isFromView && this.m_multipleElementsSelected) {
      this._OnSeveralSelected();
      return;
    }
    // Takes away the message of the former selection before the new one is dealt with.
    this._ShowList();
    const elementId = this.m_uniqueSelectedElementId;
    // No element means all issues. An element that was selected elsewhere, such as by a press on a
    // row, leaves the rows alone, and so does one picked while the widget is not open.
    if (elementId === null) this._ShowAll();
    else if (isFromView && this.GetCurrentState() === WidgetState.Open) this._FilterByElement(elementId);
  }

  private FilterListBasedOnElementURI(uri: string): void {
    // Kept even if no issue matches, so that OnIssueCreated lists a first issue for this element
    // alone. In that case the rows are not replaced, only covered by the message.
    this.m_SelectedElementURI = uri;
    const issues = this._FindIssues(uri);
    const { ISSUES_Text_NoIssues, ISSUES_NoResultsFoundDescriptiveText } = PunchlistUi.l10n;
    if (issues.length > 0) this.m_issuesList.ShowIssues(issues);
    else announceUnavailable(ISSUES_Text_NoIssues, ISSUES_NoResultsFoundDescriptiveText);
  }

  private _FindIssues(uri: string): Issue[] {
    return this.m_unfilteredList.filter(({ Indicator }) => Indicator === uri);
  }

  private _ShowAll(): void {
    // Without this, the next new issue would be listed among those of the former element only.
    this.m_SelectedElementURI = null;
    this.m_issuesList.ShowIssues(this.m_unfilteredList);
  }

  private _ShowList(): void {
    this._SetActionsShown(true);
    this.m_punchListUnavailablePane.Hide();
  }

  private _OnSeveralSelected(): void {
    const { ISSUES_MultipleElementsSelectedTitle: title, ISSUES_MultipleElementsSelectedText: body } = PunchlistUi.l10n;
    // The state can suppress the message. It is taken as false if nobody has set it, so the
    // message appears.
    const isQuiet = PyxClientFx.AbstractUiState.GetValue('IssuesWidget.State.DorvModelZoomSettings', false);
    // Tracked like the queries, so that the next change of the selection can cancel it.
    this.m_filtering.Track(isQuiet).Then((quiet) => quiet || announceUnavailable(title, body));
  }

  private _FilterByElement(ElementId: ElementId): void {
    // The view knows elements by id, whereas an issue names its element by URI in Indicator, so
    // the id has to be translated first. If that fails, the rows stay as they are.
    this.m_filtering.Send('Tessivane.Query.ElementURIFromId', { ElementId }).Then(
      ({ ElementURI }) => {
        this.FilterListBasedOnElementURI(ElementURI);
        Analytics.log('ISSUES_SELECT');
      },
      () => LOGI('The selected element has no URI'),
    );
  }
}

function announceUnavailable(Title: string, Body: string): void {
  // The handler registered in _Initialize receives this and calls ShowUnavailablePane, which also
  // hides the search button.
  sendToUiThread('Tessivane.IssuesWidget.Message.ShowUnavailablePane', { Title, Body });
}
