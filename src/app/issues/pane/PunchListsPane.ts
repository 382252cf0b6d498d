/*
 * Shows the issues in the bottom drawer and joins three helpers: IssueSync fetches them,
 * PaneAuthoring writes them and IssueTable lists them. Both IssueSync and PaneAuthoring are given
 * the pane and report through its On... methods, which update the table, the buttons and the
 * status line. A synchronization passes through OnSyncStarted, OnSyncIssues and OnSyncDone or
 * OnError, with SetLoading switching the controls at both ends. A tapped row goes to the host
 * first, and its answer decides whether editing is offered. The clashes share the drawer through a
 * picker, and choosing them hides this pane's container.
 */
import { Analytics } from '../../../larkspur/Analytics';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { sendToUiThread, sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { startTool } from '../../../pyxclientfx/core/facade/startTool';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { freeEdges } from '../../../pyxclientfx/views/helpers/edges';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { View } from '../../../pyxclientfx/views/View';
import { screenContainer } from '../../../yarrowui/core/uiContext';
import { isInClosedDrawer } from '../../../yarrowui/drawers/isInClosedDrawer';
import { DeviceIsPhone, DismissKeyboard } from '../../../yarrowui/helpers/device';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import type { IssueComment } from '../../../yarrowui/issues/records';
import { TessivaneToolbar } from '../../kit/bars/TessivaneToolbar';
import { SyncSlot } from '../../kit/busy/SyncSlot';
import { TessivaneIconToolButton } from '../../kit/buttons/TessivaneIconToolButton';
import { followScreenSize } from '../../kit/followScreenSize';
import { UnavailableNotice } from '../../kit/lists/UnavailableNotice';
import { Theme } from '../../kit/theme/Theme';
import type { ElementId } from '../../selection/messages';
import { TessivaneUi } from '../../shell/TessivaneUi';
import type { AuthoredList } from '../AuthoringBase';
import type { PunchListFormBase } from '../form/PunchListFormBase';
import { IssueSync, readSyncError, type SyncedView } from '../IssueSync';
import type { Issue, IssueAttachment } from '../records';
import { OnElementInfo, OnUniqueElementSelected, selectedElement } from '../selectedElement';
import { openIssueSettings } from '../settings/openIssueSettings';
import { PunchlistUi } from '../strings';
import { trackIssueFeature } from '../usage';
import { clashSlot } from './clashSlot';
import { IssueTable } from './IssueTable';
import { PaneAuthoring } from './PaneAuthoring';

const Choice = { PunchList: 0, Clashes: 1 } as const;

const SEARCH_BOX_WIDTH = 260;
/** From this width on, the centred search box is clear of the picker and the buttons beside it. */
const ONE_ROW_WIDTH = 960;
const SEARCH_BOX_INSET = 8;
const STATUS_LINE_HEIGHT = 32;

/** The issues as a table in the bottom drawer: the alternative to the issues widget. */
export class PunchListsPane extends ContainerView implements SyncedView, AuthoredList {
  /**
   * The handlers of these buttons refer to fields that are initialized further down. That works
   * because the arrow functions read them only when a button is pressed.
   */
  private readonly syncButton = createButton('sync.png', 'TOOLTIP_SyncPunchListItems', () =>
    this.m_sync.SyncButtonPress(),
  );
  private readonly SettingsButton = createButton('settings.png', 'TOOLTIP_PunchListSettings', () =>
    this.OnSettingsButtonPress(),
  );
  readonly addIssueButton = createButton('add.png', 'TOOLTIP_CreatePunchListItem', () =>
    this.m_authoring.StartNewIssue(this.selectedElementInstanceLabel),
  );
  private readonly editIssueButton = createButton('edit.png', 'TOOLTIP_EditPunchListItem', () =>
    this.m_authoring.OnEditIssueButtonPress(this.table.GetSelectedItem()),
  );
  private readonly syncButtonContainer = new SyncSlot(this.syncButton);
  private readonly syncButtonSpinner = this.syncButtonContainer.spinner;
  /**
   * Read once, while the pane is built: a pane created before the clash services exist stays
   * without a picker.
   */
  readonly punchlistOrClashesPicker = clashSlot.services?.CreatePunchlistOrClashesPicker();
  readonly searchBox = new YarrowUiSearchBox();
  readonly punchListDownloadStatus = new TextView();
  readonly table = new IssueTable();
  /** Holds everything, and is hidden while the clashes are chosen. */
  readonly punchListContainer = new ContainerView();
  private readonly PunchListUnavailablePane: UnavailableNotice;
  readonly ReportsUnknownProject = true;
  /** No need to call it: all issue lists share what is known about the selection, and it is kept current. */
  public readonly OnUniqueElementSelected = OnUniqueElementSelected;
  /** No need to call it: all issue lists share what is known about the selection, and it is kept current. */
  public readonly OnElementInfo = OnElementInfo;
  /**
   * The order of these fields matters: the controller is read from m_sync, and the authoring needs
   * m_sync in its constructor.
   */
  private readonly m_sync = new IssueSync(this);
  readonly punchListController = this.m_sync.Controller;
  private readonly m_authoring: PaneAuthoring = new PaneAuthoring(this, this.m_sync);
  private m_isLoading = false;
  /** The status line stays open after the synchronization. */
  private m_keepsStatus = false;

  constructor() {
    super();
    this.Configure({
      background: Theme.bottomDrawerPaneBackgroundColor,
      drawerIcon: 'punch_list.png',
      drawerTooltip: PunchlistUi.l10n.TOOLTIP_Punchlist,
    });
    const status = this.punchListDownloadStatus;
    // The status line starts closed; SetLoading opens it and closes it again.
    status.Configure({ height: 0, text: { size: 16, color: ColorScheme.Current.ForegroundColor } });
    this.table.OnRowTap = (issue) => this.OnRowTap(issue);
    const toolbars = this._CreateToolbars();
    this.punchListContainer.FillV([...toolbars, status, this.table]);
    this.punchListContainer.FitInView(this);
    // Placed after FillV, because the search row gives up the position it got there. The same
    // function runs again when the screen size changes, as the number of rows depends on the
    // width.
    this._PlaceSearchRow(toolbars);
    followScreenSize(this, () => this._PlaceSearchRow(toolbars));
    this.PunchListUnavailablePane = new UnavailableNotice(this.punchListContainer);
    this.PunchListUnavailablePane.title.SetText(PunchlistUi.l10n.ALERT_PunchListUnavailable_Title);
    this.PunchListUnavailablePane.message.SetText(PunchlistUi.l10n.ALERT_PunchListUnavailable_Message);
    this.Lifetime.OnWholeMessage('Tessivane.Message.SelectPunchListItem', (message) =>
      this.OnSelectPunchListItem(message),
    );
    this.Lifetime.OnMessage('Tessivane.Message.ShowPunchListsPane', () => this.OnShowPunchListsPane());
  }

  private OnSettingsButtonPress(): void {
    openIssueSettings();
  }

  // The drawer

  OnPageSelected(): void {
    // A pane in a closed drawer must not take the focus away from what the user is working with.
    if (!isInClosedDrawer(this)) View.SetFocusedView(this.punchListContainer);
    // Without a picker the index is undefined, which differs from Choice.Clashes, so no message is
    // sent.
    const areClashesChosen = this.punchlistOrClashesPicker?.GetLastSelectedIndex() === Choice.Clashes;
    if (areClashesChosen) sendToUiThread('Tessivane.Message.ShowClashResultsPane');
  }

  OnDrawerItemSelected(): void {
    DismissKeyboard();
    Analytics.log('ISSUES_TAB');
  }

  /**
   * The counterpart of choosing the clashes: the picker goes back to the issues, and the container
   * that OnChoicePicked has hidden is shown again.
   */
  private OnShowPunchListsPane(): void {
    this.punchlistOrClashesPicker?.SelectChoice(Choice.PunchList);
    this.punchListContainer.Show();
  }

  // The table

  private OnRowTap(issue: Issue): void {
    TessivaneUi.TempIgnoreSetFocus();
    this.table.SelectItem(issue);
    // The edit button is not touched here. The host answers with a message of its own, which
    // OnSelectPunchListItem handles.
    sendWithoutReply('Tessivane.Command.SelectPunchListItem', issue);
    Analytics.log('ISSUES_SELECT');
  }

  /** An issue can be edited once the host has confirmed its selection. */
  public OnSelectPunchListItem(message: Message<'Tessivane.Message.SelectPunchListItem'>): void {
    trackIssueFeature();
    // The message carries an instance id. If no listed issue has it, the edit button is hidden, so
    // a selection made elsewhere cannot leave it showing.
    const isListed = this.table.GetItems().some(({ $QxInstanceId }) => $QxInstanceId === message.GetData());
    setShown(this.editIssueButton, isListed);
  }

  OnSearch(value: string, wasCleared: boolean): void {
    startTool('TessivaneTools', 'ClearSelection');
    // A value of blanks alone counts as no search: '  ' clears the filter, while 'gre' is applied
    // as typed.
    if (wasCleared || !value.trim()) this.table.ClearFilter();
    else this.table.ApplyFilter(value);
    // The selection has just been cleared, so there is no confirmed issue left to edit.
    this.editIssueButton.Hide();
  }

  // Writing issues

  private get selectedElementInstanceLabel(): string | undefined {
    return selectedElement.primaryLabel;
  }

  public get punchListForm(): PunchListFormBase | null {
    return this.m_authoring.punchListForm;
  }

  CreateIssue(
    FormDefId: string | undefined,
    SelectedElementId: ElementId | undefined,
    NewComments: IssueComment[],
    NewAttachments: IssueAttachment[],
  ): void {
    // PaneForm calls this with separate values; they are packed into one object again for the
    // authoring, which holds the open form.
    this.m_authoring.CreateIssue({ FormDefId, SelectedElementId, NewComments, NewAttachments });
  }
  ModifyIssue(NewComments: IssueComment[], NewAttachments: IssueAttachment[]): void {
    this.m_authoring.ModifyIssue({ NewComments, NewAttachments });
  }
  OnSelectImageForRedlineCompleted(message: Message<'Tessivane.Ui.Message.SelectImageForRedline.Completed'>): void {
    this.m_authoring.OnSelectImageForRedlineCompleted(message.GetData());
  }
  OnSaveRedline(message: Message<'Tessivane.Method.SaveRedline'>): void {
    this.m_authoring.OnSaveRedline(message.GetData());
  }

  OnIssueCreated(issue: Issue): void {
    this.table.AddIssue(issue);
  }

  OnIssueModified(issue: Issue): void {
    this.table.ReplaceIssue(issue);
  }

  RemoveIssue(issue: Issue): void {
    // The table sorts again and drops its selection, so the edit button has to go as well.
    this.table.RemoveIssue(issue);
    this.editIssueButton.Hide();
  }

  // Synchronization

  Sync(): void {
    this.m_sync.Sync();
  }
  OnSignedIn(): void {
    this.Sync();
  }
  OnSignedOut(): void {
    this.Sync();
  }
  OnSettingChanged(): void {
    this.Sync();
  }

  OnModelOpened(): void {
    this.m_sync.SyncWithOpenModel();
    // A search typed for the previous model must not go on filtering the issues of the new one.
    this.searchBox.SetSearchValue('', true);
  }

  OnProjectKnown(): void {
    const { IsSampleProject, Controller } = this.m_sync;
    this.syncButtonContainer.SetCollapsed(IsSampleProject);
    // A sample project has no synchronization button. For another project the button is shown only
    // if no synchronization is running; otherwise SetLoading(false) brings it back at the end.
    if (IsSampleProject) this.syncButton.Hide();
    else if (!Controller.IsSyncInAction()) this.syncButton.Show();
  }

  OnSyncRequested(): void {
    this.table.DeselectSelectedItem();
  }

  OnSyncFoundSignedOut(): void {
    this.ShowWEFTLINESignInForPunchListMessage(true);
    // The synchronization button, the add button and the search box come back through SetLoading
    // when a later synchronization ends. The edit button waits for a confirmed selection.
    for (const view of [this.syncButton, this.addIssueButton, this.editIssueButton, this.searchBox]) view.Hide();
  }

  OnSyncStarted(): void {
    this.table.SetItems([]);
    this.ShowWEFTLINESignInForPunchListMessage(false);
    this.punchListDownloadStatus.SetText(PunchlistUi.l10n.ISSUES_LABEL_DownloadingIssues);
    // Forgets that an earlier run wanted its message kept; otherwise the line would stay open
    // after this run too.
    this.m_keepsStatus = false;
    this.SetLoading(true);
  }

  OnSyncIssues(issues: Issue[]): void {
    this.table.ShowIssues(issues);
  }

  OnSyncDone(succeeded: boolean): void {
    this.SetLoading(false);
    // After a failure the notice takes the place of the table, even if issues had already been
    // listed.
    if (!succeeded) this.ShowWEFTLINESignInForPunchListMessage(true);
  }

  OnMessage(progress: Message<'Issues.Message.OnMessage'>): void {
    const { message, is_progress } = progress.GetData();
    // An automatic run stays silent. In a run that the user started, a progress text gives way
    // when loading ends, while any other message keeps the line open.
    if (!this.m_sync.IsAutomatic) this._ShowStatus(message, !is_progress);
  }

  OnError(message: Message<'Issues.Message.OnError'>): void {
    const text = readSyncError(message);
    // This must come before SetLoading(false), which reads m_keepsStatus to choose the height: an
    // error of a user's own run leaves the line at 32, one of an automatic run closes it to 0.
    if (!this.m_sync.IsAutomatic) this._ShowStatus(text, true);
    this.SetLoading(false);
  }

  private ShowWEFTLINESignInForPunchListMessage(show: boolean): void {
    setShown(this.PunchListUnavailablePane, show);
    setShown(this.table, !show);
  }

  SetLoading(isLoading: boolean): void {
    // OnError and OnSyncDone can both end the same run; the second call changes nothing.
    if (isLoading === this.m_isLoading) return;
    this.m_isLoading = isLoading;
    setShown(this.syncButton, !isLoading && !this.m_sync.IsSampleProject);
    setShown(this.addIssueButton, !isLoading);
    setShown(this.searchBox, !isLoading);
    // Hidden at the start and at the end alike, since the rows are replaced in between and the
    // host has to confirm a new selection.
    this.editIssueButton.Hide();
    this.punchListDownloadStatus.SetHeight(isLoading || this.m_keepsStatus ? STATUS_LINE_HEIGHT : 0);
    if (isLoading) this.syncButtonSpinner.StartAnimating();
    else this.syncButtonSpinner.StopAnimating();
  }

  private _ShowStatus(text: string, stays: boolean): void {
    this.punchListDownloadStatus.SetText(text);
    // Once a message of this run is to stay, a later progress text cannot undo that; only
    // OnSyncStarted resets it.
    this.m_keepsStatus ||= stays;
  }

  // Construction

  /** Where the search box would cover the buttons, it goes into a second row. */
  private _CreateToolbars(): TessivaneToolbar[] {
    const { searchBox } = this;
    this.editIssueButton.Hide();
    searchBox.SetWidth(SEARCH_BOX_WIDTH);
    // OnSearch receives each change, including the clearing of the box, and decides there between
    // filtering and removing the filter.
    searchBox.OnSearchValueChange = (value, wasCleared) => this.OnSearch(value, wasCleared);
    const picker = this._SetUpPicker();
    const toolbar = new TessivaneToolbar(null, picker ? [picker] : [], [this.editIssueButton, this.addIssueButton]);
    const searchRow = new TessivaneToolbar(null, [this.syncButtonContainer, this.SettingsButton]);
    searchRow.AddView(searchBox);
    return [toolbar, searchRow];
  }

  /** Puts the search row between the picker and the buttons of the toolbar, or below the toolbar if it has no room. */
  private _PlaceSearchRow([toolbar, searchRow]: TessivaneToolbar[]): void {
    const { searchBox } = this;
    // The alignments of the previous layout have to go first, or those of one row and of two rows
    // would apply together after a change of size.
    for (const view of [searchRow, searchBox]) freeEdges(view);
    // A centred view keeps an offset of half its width.
    searchBox.SetLeftOffset(0);
    // A phone has two rows at any width. Elsewhere 959 still gives two rows and 960 gives one.
    const hasTwoRows = DeviceIsPhone() || screenContainer().GetWidth() < ONE_ROW_WIDTH;
    if (hasTwoRows) {
      searchRow.AlignLeftToLeft(toolbar);
      searchRow.AlignRightToRight(toolbar);
      searchRow.AlignTopToBottom(toolbar);
      searchBox.RightEdgeMidpoint().Align(searchRow.RightEdgeMidpoint(), SEARCH_BOX_INSET);
    } else {
      if (this.punchlistOrClashesPicker) searchRow.AlignLeftToRight(this.punchlistOrClashesPicker);
      else searchRow.AlignLeftToLeft(toolbar);
      searchRow.AlignRightToLeft(this.editIssueButton);
      searchRow.AlignTopToTop(toolbar);
      searchBox.Midpoint().Align(toolbar.Midpoint());
    }
    // The status line hangs below whichever bar is lowest, so it must move along when the number
    // of rows changes.
    this.punchListDownloadStatus.AlignTopToBottom(hasTwoRows ? searchRow : toolbar);
  }

  private _SetUpPicker(): View | undefined {
    const picker = this.punchlistOrClashesPicker;
    if (!picker) return undefined;
    picker.OnChoicePicked = (choice) => {
      // Returning here for the issues means that SelectChoice(Choice.PunchList) sends no message
      // and hides nothing, whether or not it calls this handler.
      if (choice !== Choice.Clashes) return;
      this.punchListContainer.Hide();
      sendToUiThread('Tessivane.Message.ShowClashResultsPane');
    };
    picker.SelectChoice(Choice.PunchList);
    return picker;
  }
}

/**
 * The tooltip is a key of the string table, so a misspelled key fails to compile. The text is
 * looked up once, when the button is made.
 */
function createButton(icon: string, tooltip: keyof typeof PunchlistUi.l10n, onPressed: () => void) {
  return new TessivaneIconToolButton(onPressed, icon, PunchlistUi.l10n[tooltip], true);
}
