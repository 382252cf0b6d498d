import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { LOGI, LOGW, VaAssert } from '../../../pyxclientfx/core/log';
import type { ViewedItem } from '../messages';
import { type DisplayItem, HiddenObjects, LegendMode } from './DisplayItem';
import { LegendData, type Report } from './LegendData';

const LOAD_FAILED = 'TessivaneDisplayObjectsPane: Failed to load list';

/** The legend data of the whole run. It tells the legend field when there is something to show. */
export class DisplayObjectClone extends LegendData {
  /** The length of the hidden list when the legend field was last told. */
  private hiddenDisplayedItemCount = 0;
  /** A model's opening causes two refreshes. The answers to both would list everything twice. */
  private readonly m_refresh = new LatestRequest(new Lifetime());
  private m_modelPath?: string;

  /** Appearance rows outlast another view of the same model, but their ids mean nothing in another model. */
  OnModelOpened(message?: Message<'Tessivane.FrontStage.Message.ModelOpened'>): void {
    const path = message?.GetData()?.modelInfo?.srcPath;
    if (this.m_modelPath !== undefined && path !== this.m_modelPath) super.OnClearAppearance();
    this.m_modelPath = path;
    this.OnRefresh();
  }

  OnRefresh(): void {
    this.hiddenItems = [];
    this.isolatedItems = [];
    this._Query();
  }

  OnRefreshAfterViewOpened(): void {
    this.hiddenItems = this.hiddenItems.filter(({ type }) => type === HiddenObjects.Element);
    this._Query();
  }

  override OnItemsDisplayChanged(message: Report<'OnItemsDisplayChanged'>): void {
    const hasNoEffect = message.GetData().onOff && this.hiddenItems.length === 0;
    super.OnItemsDisplayChanged(message);
    if (!hasNoEffect) this.UpdateIfHiddenItemCountChanged();
  }

  UpdateIfHiddenItemCountChanged(): void {
    if (this.hiddenDisplayedItemCount !== this.hiddenItems.length) {
      this.hiddenDisplayedItemCount = this.hiddenItems.length;
      sendToUiThread('ItemDisplay.Messages.ShowLegend', null);
    }
    if (!this.HaveItems()) sendToUiThread('ItemDisplay.Messages.HideLegend', null);
  }

  private _Query(): void {
    const refresh = this.m_refresh.Begin();
    this.categories.clear();
    this.models.clear();
    refresh
      .Send('CnM.Message.GetViewedCategories', { sort: true })
      .Then((reply) => this._OnCategories(reply?.categoryList), reportFailure);
    // The first answer says which models exist, and the second which of them are displayed.
    refresh.Send('CnM.Message.GetViewedModels', {}).Then((reply) => {
      if (!reply?.modelList) return;
      keepRecords(this.models, reply.modelList, HiddenObjects.Model);
      refresh
        .Send('CnM.Message.GetViewedModels', {})
        .Then((second) => this._OnDisplayedModels(second?.modelList), reportFailure);
    }, reportFailure);
  }

  private _OnCategories(list?: ViewedItem[]): void {
    keepRecords(this.categories, list ?? [], HiddenObjects.Category);
    this._AddHidden([...this.categories.values()].filter(({ isDisplayed }) => isDisplayed !== true));
  }

  private _OnDisplayedModels(list?: ViewedItem[]): void {
    const displayed = new Set(list?.filter(({ isDisplayed }) => isDisplayed === true).map(({ id }) => String(id)));
    this._AddHidden(list ? [...this.models.values()].filter(({ id }) => !displayed.has(String(id))) : []);
  }

  /** A report that arrived between the two model answers has listed its models already. */
  private _AddHidden(records: DisplayItem[]): void {
    const listed = new Set(this.hiddenItems);
    this.hiddenItems.push(...records.filter((record) => !listed.has(record)));
    this._Notify(LegendMode.Hidden);
    this.UpdateIfHiddenItemCountChanged();
  }
}

function keepRecords(records: Map<string, DisplayItem>, list: ViewedItem[], type: HiddenObjects): void {
  const kind = type === HiddenObjects.Category ? 'category' : 'model';
  for (const record of list) {
    if (record.id == null) LOGI(`${kind} with no ID: ${JSON.stringify(record)}`);
    else records.set(String(record.id), { ...record, type });
  }
}

function reportFailure(): void {
  VaAssert(false, LOAD_FAILED);
  LOGW(LOAD_FAILED);
}
