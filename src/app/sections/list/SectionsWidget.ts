/*
 * Keeps a list of sections in step with the host and lets the user activate, search, create, edit,
 * share and delete them. `Refresh` only sends a query; the records arrive later in a
 * SectionsUpdated message and go to the list, which sorts and filters them by name. The id of the
 * active section is the central state: pressing a row sets it and then loads and shows the
 * section, while saving a section sets it first and lets the row apply it once it is configured.
 * Ids are kept across updates rather than positions, since a new list can move a row.
 */
import { Analytics } from '../../../larkspur/Analytics';
import { ConfigurableUiEvent } from '../../../pyxclientfx/configurableui/enums';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../../pyxclientfx/configurableui/stages/FrontstageImpl';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { sendRequest, sendToUiThread, sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { SingleOpening } from '../../../pyxclientfx/core/lifetime/SingleOpening';
import { LOGE } from '../../../pyxclientfx/core/log';
import type { Promise } from '../../../pyxclientfx/core/Promise';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { View } from '../../../pyxclientfx/views/View';
import { SearchPanel } from '../../../yarrowui/collections/SearchPanel';
import { YarrowUiGridListView } from '../../../yarrowui/collections/YarrowUiGridListView';
import { GridListSelectionType, ThumbnailTileMode } from '../../../yarrowui/core/enums';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { FullHeightWidget } from '../../kit/bars/FullHeightWidget';
import { Toolbar } from '../../kit/bars/Toolbar';
import { arrangeWidget, createWidgetTitle, showSearch } from '../../kit/bars/widgetFrame';
import { IconToolButton } from '../../kit/buttons/IconToolButton';
import { presentOverStage } from '../../kit/dialogs/presentOverStage';
import { findNumberedName } from '../../kit/freeNames';
import { MODEL_STAGE } from '../../kit/stageIds';
import { switchSharing } from '../../kit/switchSharing';
import { TessivaneUi } from '../../shell/TessivaneUi';
import type { SectionRecord } from '../messages';
import { SectionCreateForm } from '../SectionCreateForm';
import { labelOfType, SECTION_KINDS, SectionsUi } from '../SectionsUi';
import { openSectionFrontstage, setToolSection } from '../sectionTools';
import { SectionsListViewItem } from './SectionsListViewItem';
import { alertDuplicateName, MenuOptions, showSectionMenu } from './sectionPopups';

const LIST_ID = 'SectionsGridListView';
/** The list has one group of rows, which it calls a section too. */
const ROW_GROUP = 0;
const ROW_HEIGHT = 48;
const GRID_SPACING = 10;
const CREATE_FORM_TOP = 140;

/** Lists the saved sections of the open model. The selected row is the active section, which cuts the view. */
export class SectionsWidget extends FullHeightWidget {
  public static readonly MenuOptions = MenuOptions;

  /**
   * Empty when no section is active. It can name a section that has no selected row, for instance
   * just after a save or while the row is out of sight.
   */
  m_activeSectionId = '';
  /** The section whose menu was opened last. */
  private m_contextSectionId = '';
  /**
   * Keeps its last value when an update leaves `sample` out. The row menu depends on it.
   */
  private m_isSampleProject = false;
  private m_toolBar: Toolbar;
  m_title: TextView;
  private m_searchButton: IconToolButton;
  private m_addButton: IconToolButton;
  private m_sectionsContainer: ContainerView;
  m_gridListView: YarrowUiGridListView<SectionRecord, SectionsListViewItem>;
  private m_searchPanel: SearchPanel<SectionRecord, SectionsListViewItem> | null = null;
  /** Includes the sections that a search hides. */
  private m_sections: SectionRecord[] = [];
  /** The section that was edited or saved last. */
  private m_lastChangedId = '';
  private m_createForm: SectionCreateForm | null = null;
  /**
   * Runs the loading of a section that is to be edited. Creating or deleting a section cancels it.
   */
  private readonly m_editing = new SingleOpening(this.Lifetime);

  override _Initialize(): void {
    super._Initialize();
    // The content comes before the listeners because their handlers use the list without checking
    // that it exists.
    this.SetupContent();
    const lifetime = this.Lifetime;
    lifetime.OnWholeMessage('Sections.Message.SectionsUpdated', (message) => this.OnSectionsUpdated(message));
    lifetime.OnWholeMessage('Tessivane.Message.Clip.Save', (message) => this.Refresh(message));
    lifetime.OnWholeMessage('Tessivane.Message.DuplicateSectionName', (message) => this.DuplicateSectionName(message));
    lifetime.OnMessage('Tessivane.Message.ClearActiveSection', () => this.ClearActiveSection());
    lifetime.OnMessage('Tessivane.FrontStage.Message.ModelOpened', () => this.OnModelOpened());
    lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageOpened, (stage) => this.OnOpenFrontstage(stage));
  }

  // Construction

  SetupContent(): void {
    this.m_title = createWidgetTitle('Label_Sections');
    this.m_searchButton = this.CreateSearchButton();
    this.m_addButton = this.CreateAddSectionButton();
    this.m_toolBar = new Toolbar(null, [this.m_title], [this.m_searchButton, this.m_addButton]);
    this.m_sectionsContainer = arrangeWidget(this, this.m_toolBar);
    this._AddList();
    this.Refresh();
  }

  private CreateSearchButton(): IconToolButton {
    const onPressed = () => this.OnSearchSectionsButtonPress();
    return new IconToolButton(onPressed, 'magnifier_dark.png', SectionsUi.l10n.TOOLTIP_Search, true);
  }

  private CreateAddSectionButton(): IconToolButton {
    const onPressed = () => this.OnCreateSectionButtonPress();
    return new IconToolButton(onPressed, 'add.png', SectionsUi.l10n.TOOLTIP_CreateSection, true);
  }

  private _AddList(): void {
    const list: typeof this.m_gridListView = new YarrowUiGridListView(LIST_ID, ThumbnailTileMode.List, 0);
    list.Configure({ id: LIST_ID, background: ColorScheme.Current.WidgetBackground });
    list.SetSortByField('name');
    list.SetFilterByField('name');
    list.SetEmptyTitle(SectionsUi.l10n.TITLE_NoSections);
    // A phone halves the minimum width: 285 becomes 142.5 on Android, and 330 becomes 165
    // elsewhere.
    list.SetMinColumnWidth(SectionsUi.COLUMN_WIDTH / (DeviceIsPhone() ? 2 : 1));
    list.SetListRowHeight(ROW_HEIGHT);
    list.SetMinimumHorizontalSpacing(GRID_SPACING);
    list.SetVerticalSpacing(GRID_SPACING);
    list.SetSelectionType(GridListSelectionType.SingleSelectionWithDeselect);
    // The list gets nothing back from this call. Its items follow through `OnSectionsUpdated`.
    list.FetchItems = () => this.Refresh();
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (view, position) => this.ConfigureItemView(view, position);
    list.SelectItem = (view, position) => this.SelectItem(view, position);
    list.DeselectItem = (...item) => this.DeselectItem(...item);
    list.FitInView(this.m_sectionsContainer);
    this.m_gridListView = list;
  }

  // The list

  /** Asks the host for the list. The section that a message names becomes the active one, which its row applies. */
  Refresh(event?: Message<'Tessivane.Message.Clip.Save'>): void {
    // The saved section may not be in the list yet, so only its id is noted here.
    // `ConfigureItemView` selects the row when it turns up with that id.
    if (event) {
      this.m_activeSectionId = event.GetData().guid;
      this.m_lastChangedId = this.m_activeSectionId;
      this._ForgetSelection();
    }
    sendWithoutReply('Sections.Query.RefreshSections', {});
  }

  private OnSectionsUpdated(message: Message<'Sections.Message.SectionsUpdated'>): void {
    const { data, sample } = message.GetData();
    const list = this.m_gridListView;
    this.m_isSampleProject = sample ?? this.m_isSampleProject;
    this.m_sections = [...(data ?? [])];
    list.SetItems(this.m_sections);
    list.UpdateFilteredItems();
    // The position counts the filtered rows and is -1 when no section is active or its row is not
    // among them. If the active section moves from row 2 to row 4, row 4 is not selected yet, so
    // the old selection is dropped and the row is selected again when it is configured.
    const position = this._GetActivePosition();
    if (!list.IsSelected(position, ROW_GROUP)) this._ForgetSelection();
    if (position >= 0) list.ScrollItemIntoView(position, ROW_GROUP);
    // The section that was saved last may have been missing in the list when the form opened.
    if (this.m_createForm?.Lifetime.IsEnded === false) this.m_createForm.ProposeName(this.FindNextDefaultSectionName());
  }

  /** The list remembers a position, at which another section may stand now. Setting the type forgets it silently. */
  private _ForgetSelection(): void {
    this.m_gridListView.SetSelectionType(GridListSelectionType.SingleSelectionWithDeselect);
  }

  OnModelOpened(): void {
    this.m_gridListView.DeselectAll();
    this.m_gridListView.ShowItems();
  }

  /**
   * Returning to the model stage brings back the button of the active section, provided that the
   * section is among the filtered rows.
   */
  public OnOpenFrontstage(frontstage: FrontstageImpl): boolean {
    if (frontstage.GetFrontstageId() !== MODEL_STAGE) return false;
    // A widget that is created on the way back from another page gets no message that the model has opened.
    if (!this.m_gridListView.m_shownOnce) this.m_gridListView.ShowItems();
    const section = this._FindListed(this.m_activeSectionId);
    if (section) sendToUiThread('Section.Messages.ShowActiveSectionButton', section);
    return false;
  }

  /** The sections in the order of their rows; undefined until the list has been filled. */
  GetFilteredItems(): SectionRecord[] | undefined {
    return this.m_gridListView.GetItemsBy(this.m_gridListView.GetSortByField());
  }

  /**
   * An empty id or an unfilled list gives -1, the same as an unknown id. `_FindListed` relies on
   * this, as index -1 of an array yields undefined.
   */
  public GetPositionByItemId(sections: readonly SectionRecord[] | undefined, id: string | undefined): number {
    return id && sections ? sections.findIndex(({ guid }) => guid === id) : -1;
  }

  private _GetActivePosition(): number {
    return this.GetPositionByItemId(this.GetFilteredItems(), this.m_activeSectionId);
  }

  private _FindListed(id: string | undefined): SectionRecord | undefined {
    const sections = this.GetFilteredItems();
    return sections?.[this.GetPositionByItemId(sections, id)];
  }

  CreateItemView(): SectionsListViewItem {
    return new SectionsListViewItem();
  }

  ConfigureItemView(view: SectionsListViewItem, position: number): void {
    const section = this.GetFilteredItems()?.[position];
    if (!section) return;
    // Fills in the description on the record itself, and only where it is null or undefined, so a
    // text from the host stays.
    section.description ??= labelOfType(section.type);
    view.SetSection(section);
    const isActive = section.guid === this.m_activeSectionId;
    view.SetSelectedLook(isActive);
    // This is how a section that became active without a press gets applied. The check for a
    // selected row is needed because this selection type lets a press deselect, and because
    // `SelectItem` refreshes the list, which can configure the row again.
    if (isActive && !this.m_gridListView.IsSelected(position, ROW_GROUP)) this.SelectViewHandler(view, position);
    // Views are reused for other rows, so the handlers are set anew with the current position each
    // time.
    view.OnPressGesture = () => this.SelectViewHandler(view, position);
    view.m_menuButton.OnPressed(() => this.MenuHandler(view, position));
  }

  // The active section

  SelectViewHandler(view: SectionsListViewItem, position: number): void {
    this.m_gridListView.OnItemPressed(view, position, ROW_GROUP);
  }

  /**
   * The id is set before the section has loaded, which lets the refreshed rows show the new
   * selection at once.
   */
  SelectItem(view: SectionsListViewItem, position: number): void {
    const guid = this.GetFilteredItems()?.[position]?.guid;
    if (!guid) return;
    Analytics.trackFeature('SECTION');
    Analytics.log('SECTION_APPLY');
    this.m_activeSectionId = guid;
    // The row that the list deselected may have been reused since, and another one may show the former section.
    this.m_gridListView.Refresh();
    view.SetSelectedLook(true);
    this._LoadSection(guid, 'SelectItem').Then((section) => {
      // If the user presses A and then B before the data of A arrives, the active id is already B
      // and the reply for A is dropped. Without this the view could end up cut by A while B is
      // selected.
      if (guid !== this.m_activeSectionId) return;
      if (section) showSection(section);
      else this.ClearActiveSection();
    });
  }

  /**
   * `view` is null when the active section has no selected row. The button is hidden in either
   * case, and `showSection` brings it back if another section loads.
   */
  DeselectItem(view: SectionsListViewItem | null, _position?: number, _group?: number, isSelectingOther = false): void {
    this.ClearSection(view, isSelectingOther);
    sendToUiThread('Section.Messages.HideActiveSectionButton', {});
  }

  private ClearSection(view: SectionsListViewItem | null, isSelectingOther: boolean): void {
    // Once the id is empty there is nothing to clear, so a repeated call sends no second message
    // to the host.
    if (!this.m_activeSectionId) return;
    if (view && !view.Lifetime.IsEnded) view.SetSelectedLook(false);
    this.m_activeSectionId = '';
    // When the selection moves to another row, `SelectItem` refreshes the list and shows the new
    // section, so the cut is not removed in between.
    if (isSelectingOther) return;
    this.m_gridListView.Refresh();
    sendWithoutReply('Tessivane.Method.ShowSection', null);
  }

  ClearActiveSection(): void {
    this.m_gridListView.DeselectAll();
    // A section that became active while its row was out of sight has no selected row.
    if (this.m_activeSectionId) this.DeselectItem(null);
  }

  /** Resolves with null after a failure, which is logged. */
  private _LoadSection(guid: string, operation: string): Promise<SectionRecord | null> {
    // `Catch` stands before `Then`, so that a failed request and a reply without data end in the
    // same log entry and the same null.
    return this.Lifetime.Send('Sections.Query.FullSectionData', { guid })
      .Catch(() => null)
      .Then((reply) => {
        if (!reply?.data) LOGE('Tessivane', `${operation}: Failed to load section file`);
        return reply?.data ?? null;
      });
  }

  // The title bar

  /** Returns the name with the lowest free number. */
  FindNextDefaultSectionName(): string {
    // Takes the names from the unfiltered list, so a name that a search hides still counts as
    // taken.
    const names = new Set(this.m_sections.map(({ name }) => name));
    return findNumberedName(SectionsUi.l10n.Label_SectionNamePrefix, (name) => names.has(name));
  }

  private OnCreateSectionButtonPress(): void {
    // An edit that is still loading must not open its frontstage over the new form.
    this.m_editing.Cancel();
    Analytics.trackFeature('SECTION');
    Analytics.log('SECTION_CREATE');
    const form = this.Lifetime.Own(new SectionCreateForm(this.FindNextDefaultSectionName()));
    this.m_createForm = form;
    const top = DeviceIsPhone() ? uiContext().GetApplicationStatusBarHeightIos() : CREATE_FORM_TOP;
    presentOverStage(form, top, ColorScheme.Transparent, true);
    View.SetFocusedView(form.m_inputName);
  }

  public OnSearchSectionsButtonPress(): void {
    // While a search panel is still alive, another press does nothing, not even clear the active
    // section.
    if (this.m_searchPanel?.Lifetime.IsEnded === false) return;
    this.ClearActiveSection();
    this.m_searchPanel = new SearchPanel(this.m_gridListView, this.m_sectionsContainer, 'guid');
    showSearch(this.m_searchPanel, this, this.m_toolBar);
  }

  // The menu of a row

  public MenuHandler(view: SectionsListViewItem, position: number): void {
    const section = this.GetFilteredItems()?.[position];
    if (!section) return;
    this.m_contextSectionId = section.guid;
    const onPicked = (index: MenuOptions) => {
      // Another tab may have shared the section meanwhile, and the host would take that back.
      const isDone = index === MenuOptions.Share && this._FindListed(section.guid)?.isShared !== section.isShared;
      if (!isDone) this.OnValueSelected(index);
    };
    this.Lifetime.Own(showSectionMenu(view, section, !this.m_isSampleProject, onPicked));
  }

  OnValueSelected(index: MenuOptions): void {
    // Looks the section up again by id, as the list may have been replaced while the menu was
    // open. A section that is gone or hidden by a search is ignored.
    const section = this._FindListed(this.m_contextSectionId);
    if (!section) return;
    if (index === MenuOptions.EditSection) this.EditActiveSection(section, false);
    else if (index === MenuOptions.Delete) this.DeleteSection(this, section);
    else if (index === MenuOptions.Share) this.ShareSection(section);
  }

  private EditActiveSection({ guid }: SectionRecord, openRenameDialog: boolean): void {
    const load = () => this._LoadSection(guid, 'EditActiveSection');
    this.m_editing.Run(load).Then((section) => {
      // A failed load or a type without a known frontstage ends the edit before any state changes.
      if (!section || !(section.type in SECTION_KINDS)) return;
      this.m_lastChangedId = guid;
      // The tool state must hold the section before the frontstage opens, because the tool
      // settings read their values from there.
      setToolSection(section);
      // Opening the frontstage may yield nothing to wait for, and then the rename dialog is not
      // opened either.
      openSectionFrontstage(section.type)?.Then(() => openRenameDialog && TessivaneUi.OpenSectionEditDialog());
    });
  }

  DeleteSection(widget: SectionsWidget, item: SectionRecord): void {
    widget.m_editing.Cancel();
    // The active section stops cutting the view before its deletion is requested. Deleting another
    // section leaves the active one alone.
    if (item.guid === widget.m_activeSectionId) widget.ClearActiveSection();
    const deletion = sendRequest('Sections.Query.DeleteSection', { id: item.guid });
    widget.m_gridListView.Deletions.Add(({ guid }) => guid === item.guid, deletion);
  }

  ShareSection(item: SectionRecord): void {
    switchSharing(item, () => {
      Analytics.trackFeature('SECTIONS_SHARE');
      return sendRequest('Sections.Query.ShareSection', { id: item.guid });
    });
  }

  DuplicateSectionName(message: Message<'Tessivane.Message.DuplicateSectionName'>): void {
    const { name, guid } = message.GetData().newSection;
    const rename = () => {
      // If the guid in the message is not among the rows, the section that was edited or saved
      // last is taken instead. The lookup happens only when `rename` runs, so it uses the list of
      // that moment.
      const section = this._FindListed(guid) ?? this._FindListed(this.m_lastChangedId);
      if (section) this.EditActiveSection(section, true);
    };
    alertDuplicateName(name, this.Lifetime.Bind(rename));
  }
}

/**
 * Expects the full record that `_LoadSection` returns. `ClearSection` and `DeselectItem` send the
 * two counterparts, a null section and the message that hides the button.
 */
function showSection(section: SectionRecord): void {
  sendWithoutReply('Tessivane.Method.ShowSection', section);
  sendToUiThread('Section.Messages.ShowActiveSectionButton', section);
}
