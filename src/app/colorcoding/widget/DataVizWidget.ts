/*
 * Lists the visualizations of the open model and colours the model with the one whose row is
 * selected. A selection fetches the file with the rules, sends the visualization to the host and
 * asks for a legend; the host's reply brings the element counts for that legend. Replies are
 * compared with `activeDataVizId`, so that a late one does not act for a visualization that is no
 * longer active. The creation of visualizations and the busy indicators are left to
 * `DataVizCreator` and `BusyIndicators`, and other code reaches the widget through
 * `DataVizUi.DataViz`.
 */
import { Analytics } from '../../../larkspur/Analytics';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { recordsIn } from '../../../pyxclientfx/core/bridge/recordsIn';
import { sendRequest, sendToUiThread, sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { startTool } from '../../../pyxclientfx/core/facade/startTool';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGE, LOGI } from '../../../pyxclientfx/core/log';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { SearchPanel } from '../../../yarrowui/collections/SearchPanel';
import { DismissKeyboard } from '../../../yarrowui/helpers/device';
import { FullHeightWidget } from '../../kit/bars/FullHeightWidget';
import type { Toolbar } from '../../kit/bars/Toolbar';
import { showSearch } from '../../kit/bars/widgetFrame';
import { switchSharing } from '../../kit/switchSharing';
import { catchUpWithOpenModel } from '../../shell/catchUpWithOpenModel';
import { getLabelForStandardValue, setNameAndCategory } from '../creation/buildRules';
import { addUiProperties, addUserDataViz, DataVizCreator, storeUserDataViz } from '../creation/DataVizCreator';
import { type DataVizData, type DataVizFile, fromHeader, withFile } from '../data/DataVizData';
import { type DataVizController, type DataVizLegend, DataVizUi } from '../data/DataVizUi';
import { convertOlderRules, rulesOf } from '../data/rules';
import type { Dialog } from '../kit/Dialog';
import type { ClassEntry, DistinctValues, PropertyRequest, ShowReply, ShowRequest } from '../messages';
import { DataVizL10n } from '../strings';
import { BusyIndicators } from './BusyIndicators';
import { ItemView } from './ItemView';
import { addFrame, createList, type DataVizList, forgetSelection, showItemMenu } from './widgetContent';

/** A longer list of headers is not shown at all. */
const MAX_ITEMS = 1000;
/** The list has one section. */
const SECTION = 0;

type Widget = DataVizController | null;

/**
 * What the model shows, with the legend's switches. It outlives the widget, which is built anew after a visit to
 * another page while the host keeps the colours.
 */
let lastShown: ShowRequest | null = null;

/**
 * Lists the visualizations of the open model. The selected row is the active one, whose colours the model shows. The
 * operations that take a widget ignore it, because there is only this one.
 */
export class DataVizWidget extends FullHeightWidget implements DataVizController {
  /**
   * The items as the host listed them. Row positions do not index this array but the result of
   * `GetFilteredItems`.
   */
  items: DataVizData[] = [];
  activeDataVizId = '';
  /** The item whose menu was opened last. */
  public contextDataVizId = '';
  /**
   * Keeps the last value that the host stated, and disables the sharing entry in the menu of a
   * row.
   */
  private isSampleProject = false;
  /** True while the host colours the model. */
  private currentlyApplyingDataViz = false;
  /** True from the selection of a row until its visualization is sent to the host. */
  private activateDataVizView = false;
  /**
   * Recorded by the latest `DeselectItem`. While it is true, `_OnFileLoaded` asks a registered
   * legend whether to display the background elements.
   */
  private switchingFromOneActiveDataVizToAnother = false;
  private dataVizLegendDialog: DataVizLegend | null = null;
  /** Counts that wait for the legend's popup to open. */
  private dataVizCounts: number[] | null = null;
  gridListView: DataVizList;
  private m_listContainer: ContainerView;
  /** The active visualization, once its activation has begun. */
  private m_selectedId = '';
  private readonly m_showing = new LatestRequest(this.Lifetime);
  private readonly m_busy = new BusyIndicators(this.Lifetime);
  private readonly m_creator = new DataVizCreator(this.Lifetime);

  override _Initialize(): void {
    super._Initialize();
    // The list has to exist before the handlers below are registered, because a model that is
    // already open leads to a refresh of it.
    this._AddContent();
    const lifetime = this.Lifetime;
    lifetime.OnWholeMessage('DataViz.Message.ReturnDataVizHeaders', (message) => this.OnReturnDataVizHeaders(message));
    lifetime.OnWholeMessage('DataViz.Message.SetProgress', (message) => this.OnSetProgress(message));
    lifetime.OnMessage('Tessivane.FrontStage.Message.ModelOpened', () => this.OnModelOpened());
    catchUpWithOpenModel(lifetime, () => this.Refresh());
    DataVizUi.DataViz = this;
    // The model may have changed while there was no widget to notice it.
    DataVizUi.SearchCriteria = null;
    lifetime.Add(() => {
      // Another widget may have registered itself before this one goes. Its registration and its
      // legend must then stay.
      if (DataVizUi.DataViz !== this) return;
      DataVizUi.DataViz = null;
      // `lastShown` is left alone here, so that the next widget can resume what the model still
      // shows.
      if (this.activeDataVizId) this.CloseDataVizLegendDialog();
    });
  }

  private _AddContent(): void {
    const onSearch = (toolbar: Toolbar) => this.OnSearchDataVizButtonPress(toolbar);
    this.m_listContainer = addFrame(this, onSearch, () => this.OnDataVizButtonPress());
    this.gridListView = createList(this);
    this.gridListView.FitInView(this.m_listContainer);
  }

  // The list

  OnModelOpened(): void {
    // Dropped here as well, because `ClearActiveDataViz` returns at once when nothing is active
    // and would leave the request of the former model in place.
    lastShown = null;
    this.ClearActiveDataViz(this, null, false);
    this.currentlyApplyingDataViz = false;
    DataVizUi.SearchCriteria = null;
    this.gridListView.DeselectAll();
    this.Refresh();
  }

  Refresh(): void {
    this.gridListView.ShowItems();
  }

  /**
   * Clears the active visualization without telling the host, which keeps its colours; the reply
   * names the active one again. In a newly built widget nothing is active yet, so
   * `ClearActiveDataViz` returns early and `lastShown` survives for `SelectItem` to resume.
   */
  FetchItems(): void {
    this.ClearActiveDataViz(this);
    this.items = [];
    sendWithoutReply('DataViz.Message.GetDataVizHeaders', {});
  }

  private OnReturnDataVizHeaders(message: Message<'DataViz.Message.ReturnDataVizHeaders'>): void {
    const { active, sample, data } = message.GetData() ?? {};
    if (active === '') lastShown = null;
    // The host's word counts if it shows another visualization than this widget assumes. The old
    // state goes without a request to remove colours, since those in the model belong to the new
    // one.
    if (active && active !== this.activeDataVizId) {
      this.ClearActiveDataViz(this);
      // Otherwise `SelectItem` would refuse the press at the end of this method.
      this.currentlyApplyingDataViz = false;
      this.activeDataVizId = active;
    }
    this.isSampleProject = sample ?? this.isSampleProject;
    const headers = recordsIn(data, 'ObjectId', 'Name');
    // As when another tab has deleted the active one.
    const isListed = headers.some(({ ObjectId }) => ObjectId === this.activeDataVizId);
    // If the reply names no active visualization and the list lacks ours, it is gone, and its
    // colours are removed. One that the host names stays active even when it is not listed.
    if (!active && !isListed) this.ClearActiveDataViz(this, null, false);
    if (headers.length <= MAX_ITEMS) LOGI(`DataVizs count: ${headers.length}`);
    // With 1000 headers the list is filled; with 1001 it stays empty.
    this.items = headers.length <= MAX_ITEMS ? headers.map(fromHeader) : [];
    LOGI(`Item Count: ${this.items.length}`);

    const list = this.gridListView;
    // The list remembers a position, which may now hold another item.
    forgetSelection(list);
    list.SetItems(this.items);
    list.UpdateFilteredItems();
    const position = this.GetPositionByItemId(this.activeDataVizId);
    // The position is -1 if nothing is active or the current filter leaves the active item out.
    if (position < 0 || list.IsSelected(position, SECTION)) return;
    // A row that is out of sight, or in a closed panel, is never configured.
    if (!this.m_selectedId) list.ScrollItemIntoView(position, SECTION);
    list.OnItemPressed(list.GetItemView(position, SECTION) as ItemView, position, SECTION);
  }

  public GetFilteredItems(): DataVizData[] {
    return this.gridListView.GetItemsBy() ?? [];
  }

  public GetPositionByItemId(id: string): number {
    return id ? this.GetFilteredItems().findIndex(({ Header }) => Header.ObjectId === id) : -1;
  }

  CreateItemView(): ItemView {
    return new ItemView();
  }

  ConfigureItemView(view: ItemView, position: number): void {
    const items = this.GetFilteredItems();
    // With three items the last position is 3 - 1 = 2, so a request for 3 leaves the row
    // untouched.
    if (position >= items.length) {
      LOGI(`Request(${position}) beyond bounds(${items.length})!`);
      return;
    }
    const press = () => this.gridListView.OnItemPressed(view, position, SECTION);
    const isActive = items[position].Header.ObjectId === this.activeDataVizId;
    view.SetDataViz(items[position]);
    view.SetSelectedLook(isActive);
    view.OnPressGesture = press;
    view.m_menuButton.OnPressed(() => this.MenuHandler(view, position));
    // The active item may get its row only now, long after its activation. The press ticks the
    // row, and `SelectItem` ignores an id whose activation has already begun.
    if (isActive && !this.gridListView.IsSelected(position, SECTION)) press();
  }

  private OnSearchDataVizButtonPress(toolbar: Toolbar): void {
    const panel = new SearchPanel(this.gridListView, this.m_listContainer, 'Header.ObjectId');
    // A result without a visible row can be pressed too, because `SelectItem` goes by the position
    // and does not use the view.
    panel.allowItemPressedOnInvisibleView = true;
    showSearch(panel, this, toolbar);
  }

  // Activation

  SelectItem(_view: ItemView | null, position: number): void {
    const guid = this.GetFilteredItems()[position]?.Header.ObjectId;
    if (this.currentlyApplyingDataViz || !guid || guid === this.m_selectedId) return;
    Analytics.trackFeature('DATAVIZ');
    Analytics.log('DATAVIZ_APPLY');
    this.activeDataVizId = guid;
    this.m_selectedId = guid;
    this.activateDataVizView = true;
    // Both ids have to be set before this. The refreshed rows compare themselves with
    // `activeDataVizId`, and a press that comes from there must end at the check of `m_selectedId`
    // above instead of starting a second activation.
    this.gridListView.Refresh();
    // The model still has these colours from the time of a former widget, so the remembered
    // request is used and no file is fetched.
    if (lastShown?.DataViz.Header.ObjectId === guid) {
      this._Resume(lastShown);
      return;
    }
    this.SetLoading(true, DataVizL10n.LABEL_RetrievingVisualization);
    this.Lifetime.Send('DataViz.Query.GetDataVizFile', { guid }).Then(
      (reply) => this._OnFileLoaded(guid, reply?.fileData),
      () => this._OnFileLoaded(guid, null),
    );
  }

  /** Unlike an activation, this keeps the selected elements and the legend's switches. */
  private _Resume({ DataViz, DisplayBackgroundElements }: ShowRequest): void {
    DataVizUi.DisplayBackgroundElements = DisplayBackgroundElements;
    this.ActivateOrUpdateDataViz(this, DataViz, true, DisplayBackgroundElements);
  }

  private _OnFileLoaded(guid: string, file: DataVizFile | null): void {
    this.SetLoading(false);
    // Another row may have been chosen, or the model changed, while the file was on its way.
    if (guid !== this.activeDataVizId) return;
    const item = this.items.find(({ Header }) => Header.ObjectId === guid);
    // A failed request arrives here as a null file and ends like a file without rules or an item
    // that has left the list.
    if (!item || !file?.Rules) {
      LOGE('Error loading DataViz file');
      this._Deactivate();
      return;
    }
    const legend = this.switchingFromOneActiveDataVizToAnother ? this.dataVizLegendDialog : null;
    this.ActivateDataViz(this, withFile(item, file), legend?.ShouldDisplayBackgroundElements() ?? true);
  }

  private ActivateDataViz(widget: Widget, dataViz: DataVizData, displayBackgroundElements: boolean): void {
    startTool('TessivaneTools', 'ClearSelection');
    // The rules are switched on before the next call, because that passes the same object to the
    // host and to the legend.
    this.SetAllDataVizRulesDisplay(dataViz, true);
    this.ActivateOrUpdateDataViz(widget, dataViz, true, displayBackgroundElements);
  }

  /**
   * Sends changed rules of the active visualization and ignores a call for any other. In contrast
   * to an activation, it opens no legend, and a refusal leaves the visualization active unless
   * `onRefused` does otherwise.
   */
  UpdateDataViz(widget: Widget, dataViz: DataVizData, displayBackgroundElements: boolean, onRefused = () => {}): void {
    if (dataViz.Header.ObjectId !== this.activeDataVizId) return;
    this.ActivateOrUpdateDataViz(widget, dataViz, false, displayBackgroundElements, onRefused);
  }

  private ActivateOrUpdateDataViz(
    _widget: Widget,
    dataViz: DataVizData,
    activate: boolean,
    showsBackground: boolean,
    onRefused = () => this._Deactivate(),
  ): void {
    // Works on the object itself, so the request and the legend below both get the converted
    // rules.
    convertOlderRules(dataViz);
    // `SelectItem` sets the flag and the first pass resets it, so one selection sends one
    // activation. An update passes without the flag.
    if (!activate || this.activateDataVizView) {
      this.currentlyApplyingDataViz = true;
      this.activateDataVizView = false;
      this.CreateProgressBar(DataVizL10n.LABEL_ApplyingVisualization);
      const request = { ActivateRequest: activate, DisplayBackgroundElements: showsBackground, DataViz: dataViz };
      LOGI(`Showing DataViz with ${rulesOf(dataViz).length} rules`);
      const formerShown = lastShown;
      lastShown = request;
      this._SendShowRequest(request, () => {
        // Put back before `onRefused` runs, because the default handler `_Deactivate` clears it
        // again, whereas after a refused update it has to match the colours that the model kept.
        lastShown = formerShown;
        onRefused();
      });
    }
    if (activate) this.CreateDataVizLegendDialog(dataViz, showsBackground);
  }

  private _SendShowRequest(request: Partial<ShowRequest>, onRefused?: () => void): void {
    // Evaluated when the reply arrives, not when the request is sent. The empty request that
    // removes colours has an undefined id, which equals no string, so its reply counts as null and
    // its refusal is not reported.
    const isStillActive = () => request.DataViz?.Header.ObjectId === this.activeDataVizId;
    this.m_showing.Send('DataViz.Query.ShowDataViz', request).Then(
      (reply) => this.OnShowDataViz(isStillActive() ? reply : null),
      () => {
        // The busy state ends first, because `onRefused` may send the next request.
        this.OnShowDataViz(null);
        if (isStillActive()) onRefused?.();
      },
    );
  }

  private OnShowDataViz(reply: ShowReply | null): void {
    if (reply?.ObjectCounts) {
      // Stored before the legend is asked for. If none is registered yet, the counts wait until
      // one is passed to `SetDataVizLegendDialog`.
      this.dataVizCounts = reply.ObjectCounts;
      this.SetDataVizLegendDialog(this.dataVizLegendDialog);
    }
    this.SetLoading(false);
    this.HideProgressBar();
    this.currentlyApplyingDataViz = false;
  }

  DeselectItem(view: ItemView | null, _position?: number, _section?: number, isSelectingOther = false): void {
    Analytics.trackFeature('DATAVIZ');
    // When another row is being selected, no request to remove the colours goes out, because the
    // next activation replaces them.
    this.ClearActiveDataViz(this, view, isSelectingOther);
    this.switchingFromOneActiveDataVizToAnother = isSelectingOther;
    this.gridListView.Refresh();
    // Lets the selection of the next row through, which `SelectItem` refuses while this is true.
    this.currentlyApplyingDataViz = false;
  }

  /** Removes the colours from the model only if `isSelectingOther` is given and false. */
  private ClearActiveDataViz(_widget: Widget, _view?: ItemView | null, isSelectingOther?: boolean): void {
    // Makes a second call harmless. `_Deactivate` relies on this, since unticking the row may
    // already have led here through `DeselectItem`.
    if (!this.activeDataVizId) return;
    this.activeDataVizId = '';
    this.m_selectedId = '';
    this.activateDataVizView = false;
    this.dataVizCounts = null;
    lastShown = null;
    if (isSelectingOther === false) this._SendShowRequest({});
    this.CloseDataVizLegendDialog();
  }

  /** Unticks the row, removes the colours and withdraws the legend. */
  private _Deactivate(): void {
    this.gridListView.DeselectAll();
    // An active item that the list does not show has no selected row.
    this.ClearActiveDataViz(this, null, false);
  }

  // The legend

  SetAllDataVizRulesDisplay(dataViz: DataVizData, isDisplayed: boolean): void {
    for (const rule of rulesOf(dataViz)) rule.IsDisplayed = isDisplayed;
  }

  /**
   * The legend and its counts may arrive in either order, and whichever comes second causes the
   * delivery. The counts are then forgotten, so a later legend does not get old ones.
   */
  SetDataVizLegendDialog(dialog: DataVizLegend | null): void {
    this.dataVizLegendDialog = dialog;
    if (!dialog || !this.dataVizCounts) return;
    dialog.SetDataVizCount(this.dataVizCounts);
    this.dataVizCounts = null;
  }

  private CreateDataVizLegendDialog(DataViz: DataVizData, DisplayBackgroundElements: boolean): void {
    sendToUiThread('DataViz.Messages.CreateLegend', { DisplayBackgroundElements, DataViz });
  }

  private CloseDataVizLegendDialog(): void {
    this.dataVizLegendDialog = null;
    // The legend's field resets this too, but may have been destroyed with its frontstage.
    DataVizUi.DisplayBackgroundElements = true;
    sendToUiThread('DataViz.Messages.CloseLegend', { hide: true });
  }

  // The menu of a row

  MenuHandler(view: ItemView, position: number): void {
    const header = this.GetFilteredItems()[position]?.Header;
    const guid = header?.ObjectId;
    if (!guid) return;
    this.contextDataVizId = guid;
    // Looked up anew when an entry is chosen, because the list may have changed while the menu was
    // open. If the item is gone, this is undefined and nothing is deleted.
    const current = () => this.GetFilteredItems()[this.GetPositionByItemId(guid)]?.Header;
    const menu = showItemMenu(view, header, !this.isSampleProject, {
      onDelete: () => current() && this.DeleteDataViz(this, guid),
      // Another tab may have shared it meanwhile, and the host would take that back.
      onShare: () => current()?.IsShared === header.IsShared && this.ShareDataViz(guid),
    });
    this.Lifetime.Own(menu);
  }

  DeleteDataViz(_widget: Widget, guid: string): void {
    // Comes before the deletion, so that the model does not keep the colours of a visualization
    // that no longer exists.
    if (guid === this.activeDataVizId) this._Deactivate();
    const deletion = sendRequest('DataViz.Message.DeleteDataViz', { guid });
    this.gridListView.Deletions.Add(({ Header }) => Header.ObjectId === guid, deletion);
  }

  ShareDataViz(guid: string): void {
    const item = this.items.find(({ Header }) => Header.ObjectId === guid);
    if (!item) return;
    // The request is passed as a function, so it goes out when `switchSharing` calls it and not
    // before.
    switchSharing(item, () => {
      Analytics.trackFeature('DATAVIZ_SHARE');
      return sendRequest('DataViz.Message.ShareDataViz', { guid });
    });
  }

  // Busy indicators

  SetLoading(loading: boolean, message?: string): void {
    this.m_busy.SetLoading(loading, message);
  }
  public CreateProgressBar(message: string): void {
    this.m_busy.ShowProgress(message);
  }
  private HideProgressBar(): void {
    this.m_busy.HideProgress();
  }
  private OnSetProgress(message: Message<'DataViz.Message.SetProgress'>): void {
    const percentage = message.GetData();
    // Data that is not a number leaves the progress box as it is.
    if (typeof percentage === 'number') this.m_busy.SetProgress(percentage);
  }

  // Creation

  private OnDataVizButtonPress(): void {
    DismissKeyboard();
    if (this.currentlyApplyingDataViz) return;
    Analytics.trackFeature('DATAVIZ');
    this.m_creator.Start();
    Analytics.log('DATAVIZ_CREATE');
  }

  public ShowDataVizFromPropertyDialog(parentDialog?: Dialog, onCreateCallback?: () => void): void {
    this.m_creator.ShowPropertyDialog(parentDialog, onCreateCallback);
  }
  /** Offers the classes and properties in the open property dialog. */
  public OnLoadSearchCriteria(criteria?: ClassEntry[] | null): void {
    this.m_creator.OfferCriteria(criteria);
  }
  public OnVisualizeProperty(request: PropertyRequest): void {
    this.m_creator.VisualizeProperty(request);
  }
  OnGetDistinctValues(reply: DistinctValues): void {
    this.m_creator.CheckValueCount(reply);
  }
  public CreateUserDataViz(reply: DistinctValues): void {
    this.m_creator.CreateFromValues(reply);
  }
  /** `color` is 0xRRGGBB. */
  public OnVisualizeTempDataViz(color: number): void {
    this.m_creator.VisualizeSearchResults(color);
  }
  /**
   * These need no state of the widget. They are plain functions of the creation modules, offered
   * here as its members.
   */
  public readonly GetLabelForStandardValue = getLabelForStandardValue;
  public readonly SetDataVizNameAndCategoryFromPropertyLabel = setNameAndCategory;
  public readonly AddUserDataViz = addUserDataViz;
  public readonly AddCustomUiPropertiesToDataViz = addUiProperties;
  public readonly CacheUserDataViz = storeUserDataViz;
}
