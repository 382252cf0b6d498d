import { FullHeightWidget } from '../../app/kit/bars/FullHeightWidget';
import type { IConfigurableCreateInfo } from '../../pyxclientfx/configurableui/items/IConfigurable';
import type { WidgetOptions } from '../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { FontWeight } from '../../pyxclientfx/core/enums';
import { Promise } from '../../pyxclientfx/core/Promise';
import { ListView } from '../../pyxclientfx/lists/ListView';
import type { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { alignEdges } from '../../pyxclientfx/views/helpers/edges';
import { setAccessibleName } from '../../pyxclientfx/views/helpers/setAccessibleName';
import { View } from '../../pyxclientfx/views/View';
import { UserSwitch } from '../../yarrowui/fields/UserSwitch';
import { AsyncManager } from '../core/AsyncManager';
import { ElementSet } from '../core/ElementSet';
import { l10n } from '../core/l10n';
import type { InstanceId } from '../core/messages';
import { JobManager, type JobSetCriteria } from '../jobs/JobManager';
import { createEmptyView } from '../kit/createEmptyView';
import { addLabel, showEmptyView, widgetBorder } from '../kit/formViews';
import { ClearanceField, type ClearanceValue } from './ClearanceField';
import { CriteriaRow } from './CriteriaRow';
import { type CriteriaItem, criteriaOf, type GroupType, type JobSetData, type SearchItem } from './criteria';
import type { JobEditor } from './JobEditor';
import { lookOfSet } from './lookOfSet';
import { reportWrite } from './storedJob';

const SETS = new Map([
  ['ElementSetA', ElementSet.SetA],
  ['ElementSetB', ElementSet.SetB],
]);
const SWATCH_SIZE = 32;
const TITLE_SIZE = 18;
const ROW_HEIGHT = 32;
/** What the switch and the clearance below it, with its unit, take up to the widget's edge. */
const FIELD_ROOM = 116;

/** What the widget knows of the job that it shows. A write keeps it, because the widget may move on to another job. */
interface ShownJob {
  readonly id: InstanceId;
  readonly isUnreadable: boolean;
  /** Stored ids that have no row because their list could not be fetched. They are written back as they are. */
  readonly unresolved: Record<GroupType, InstanceId[]>;
  /** What the widget returns to after a failed write. */
  storedItems: CriteriaItem[];
  storedSelfCheck: boolean;
}

/** Shows one element set of the edited job. Every change is written at once, and undone if that fails. */
export class JobSetWidget extends FullHeightWidget {
  readonly elementSet: ElementSet;
  private editFrontstageManager?: JobEditor;
  asyncManager: AsyncManager;
  private criteriaData: CriteriaItem[];

  private m_job: ShownJob | null = null;
  // Only the newest write is undone when it fails: a later write decides what is stored.
  private m_criteriaWriteCount = 0;
  private m_selfCheckWriteCount = 0;
  private m_selfCheckLabel: TextView;
  private m_selfCheck: UserSwitch;
  private m_clearance: ClearanceField;
  private m_list: ListView;
  private m_emptyView: View;

  constructor(createInfo: IConfigurableCreateInfo, options: WidgetOptions) {
    const set = SETS.get(createInfo.id);
    if (!set) throw new TypeError("UIConfig ID should contain 'ElementSetA', or 'ElementSetB'");
    super(createInfo, options);
    this.elementSet = set;
  }

  get clearanceValue(): ClearanceValue {
    return this.m_clearance.clearanceValue;
  }

  override _Initialize(): void {
    super._Initialize();
    this.asyncManager = new AsyncManager('JobSetWidget');
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    const selfCheckLabel = this._AddSelfCheck(this._AddTitle());
    const clearanceLabel = this._AddRowLabel(l10n.TEXT_Clearance, selfCheckLabel);
    this.m_clearance = new ClearanceField(this, clearanceLabel, this.m_selfCheck, () => this.m_job?.id ?? null);
    this._AddCriteriaArea(clearanceLabel);
    this._ShowItems([]);
    this.RequestLayoutChangedCallback();
  }

  /** On a narrow phone, a long label would push the fields off the widget. */
  override OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super.OnLayoutChanged(left, top, width, height);
    const { MediumMargin } = LayoutScheme.Current;
    const label = this.m_selfCheckLabel;
    const free = width - MediumMargin - label.MeasureText(label.GetText(), label.GetTextSize()) - FIELD_ROOM;
    this.m_selfCheck.AlignLeftToRight(label, Math.max(0, Math.min(3 * MediumMargin, free)));
  }

  /** Starts an edit. The frontstage keeps its widgets, so this one may still show the job of an earlier edit. */
  SetEditFrontstageManager(manager: JobEditor): void {
    this.editFrontstageManager = manager;
    this._Empty();
  }

  /** Adds to what the list holds of the same job. Stored ids that the model no longer has are dropped. */
  PopulateJobSetData({ criteria, isUnreadable = false, selfCheck, clearance }: JobSetData): void {
    const manager = this.editFrontstageManager;
    if (manager?.jobId == null) return;
    if (manager.jobId !== this.m_job?.id) this._Empty();
    const { categoryIds = [], modelIds = [], search, searchMetaData = '' } = criteria ?? {};
    const storedItems = [
      ...this.criteriaData,
      ...findItems(manager, 'category', categoryIds),
      ...findItems(manager, 'model', modelIds),
      ...(search ? [{ type: 'search', query: search, data: searchMetaData } as const] : []),
    ];
    const unresolved = {
      category: manager.HasList('category') ? [] : categoryIds,
      model: manager.HasList('model') ? [] : modelIds,
    };
    this.m_job = { id: manager.jobId, isUnreadable, unresolved, storedItems, storedSelfCheck: selfCheck };
    this._ShowItems([...storedItems]);
    if (clearance !== null) this.m_clearance.Load(clearance);
    this.m_selfCheck.SetState(selfCheck);
  }

  /** Shows what another tab has stored in the set that is shown. Returns whether it selects other elements now. */
  Follow(stored: JobSetData): boolean {
    if (!this.m_job) return false;
    const former = JSON.stringify(this.GetJobSetCriteria());
    this.criteriaData = [];
    this.PopulateJobSetData({ ...stored, clearance: null });
    this.m_clearance.Follow(stored.clearance ?? 0);
    return JSON.stringify(this.GetJobSetCriteria()) !== former;
  }

  /** Returns the widget's own list. */
  GetCriteriaItems(): CriteriaItem[] {
    return this.criteriaData;
  }

  public GetJobSetCriteria(): JobSetCriteria {
    const criteria = criteriaOf(this.criteriaData);
    criteria.categoryIds.push(...(this.m_job?.unresolved.category ?? []));
    criteria.modelIds.push(...(this.m_job?.unresolved.model ?? []));
    return criteria;
  }

  /** With `overwrite` the item replaces all others of its type. Call `SaveCriteria` to store the list. */
  AddCriteriaItem(item: CriteriaItem, overwrite = false): Promise<void> {
    const kept = overwrite ? this.criteriaData.filter(({ type }) => type !== item.type) : this.criteriaData;
    kept.push(item);
    this._ShowItems(kept);
    return Promise.Resolve();
  }

  private _RemoveCriteriaItem(index: number): Promise<void> {
    this.criteriaData.splice(index, 1);
    this._ShowItems(this.criteriaData);
    return Promise.Resolve();
  }

  /** Stores the list and colours the model anew. Resolves with false, after telling the user, if that has failed. */
  SaveCriteria(): Promise<boolean> {
    const job = this.m_job;
    const items = [...this.criteriaData];
    const turn = ++this.m_criteriaWriteCount;
    return this._WriteCriteria(job, this.GetJobSetCriteria()).Then((isStored) => {
      if (job && isStored) job.storedItems = items;
      const isLatest = turn === this.m_criteriaWriteCount;
      if (!isStored && isLatest && this._IsShowing(job)) this._ShowItems([...(job?.storedItems ?? [])]);
      return isStored;
    });
  }

  /** Makes a search that is being prepared the set's search. It goes to the job shown now, whenever it arrives. */
  SaveSearch(pending: Promise<SearchItem>): Promise<boolean> {
    const job = this.m_job;
    const criteria = this.GetJobSetCriteria();
    return pending.Then((search) => {
      if (this._IsShowing(job)) return this.AddCriteriaItem(search, true).Then(() => this.SaveCriteria());
      return this._WriteCriteria(job, { ...criteria, search: search.query, searchMetaData: search.data });
    });
  }

  /** A set that could not be read is not written, or the few items in the list would replace all that it holds. */
  private _WriteCriteria(job: ShownJob | null, criteria: JobSetCriteria): Promise<boolean> {
    const isWritable = job && !job.isUnreadable;
    const write = isWritable ? JobManager.UpdateJobSetCriteria(job.id, this.elementSet, criteria) : Promise.Reject();
    return this._Report(write).Then((isStored) => {
      if (isStored) this.editFrontstageManager?.RefreshCurrentJobHilite();
      return isStored;
    });
  }

  private _OnSelfCheckSwitched(isOn: boolean): void {
    const job = this.m_job;
    const turn = ++this.m_selfCheckWriteCount;
    const write = job ? JobManager.UpdateJobSetSelfCheck(job.id, this.elementSet, isOn) : Promise.Reject();
    this._Report(write).Then((isStored) => {
      if (job && isStored) job.storedSelfCheck = isOn;
      if (!isStored && turn === this.m_selfCheckWriteCount && this._IsShowing(job))
        this.m_selfCheck.SetState(job?.storedSelfCheck ?? false);
    });
  }

  private _Report(write: Promise<unknown>): Promise<boolean> {
    const outcome = reportWrite(write);
    return this.asyncManager.Run(() => outcome);
  }

  private _IsShowing(job: ShownJob | null): boolean {
    return job?.id === this.m_job?.id && !this.Lifetime.IsEnded;
  }

  private _Empty(): void {
    if (!this.m_job) return;
    this.m_job = null;
    this._ShowItems([]);
    this.m_selfCheck.SetState(false);
    this.m_clearance.Load(0);
  }

  private _ShowItems(items: CriteriaItem[]): void {
    this.criteriaData = items;
    this.m_list.SetItemCount(items.length);
    showEmptyView(this.m_list, this.m_emptyView, items.length === 0);
  }

  private _RemoveAndSave(position: number): void {
    this._RemoveCriteriaItem(position);
    this.SaveCriteria();
  }

  private _EditSearch(search: SearchItem): void {
    if (!this.editFrontstageManager) return;
    const searchCriteria = { ...search, set: this.elementSet };
    sendToUiThread('ClashDetection.Message.AddAdvancedCriteria', { searchCriteria });
  }

  // Construction

  private _AddTitle(): View {
    const { MediumMargin } = LayoutScheme.Current;
    const { title: text, swatchColor } = lookOfSet(this.elementSet);
    const swatch = new View();
    swatch.Configure({ width: SWATCH_SIZE, height: SWATCH_SIZE, background: swatchColor, border: widgetBorder() });
    swatch.AlignLeftToLeft(this, MediumMargin);
    swatch.AlignTopToTop(this, MediumMargin);
    this.AddView(swatch);
    const title = addLabel(this, text, SWATCH_SIZE);
    title.Configure({ text: { size: TITLE_SIZE, weight: FontWeight.Bold } });
    title.AlignLeftToRight(swatch, MediumMargin);
    title.AlignTopToTop(swatch);
    return swatch;
  }

  private _AddRowLabel(text: string, above: View): TextView {
    const label = addLabel(this, text);
    label.AlignLeftToLeft(above);
    label.AlignTopToBottom(above, LayoutScheme.Current.SmallMargin);
    return label;
  }

  private _AddSelfCheck(above: View): View {
    const label = this._AddRowLabel(l10n.TEXT_SelfCheck, above);
    const toggle = new UserSwitch((isOn) => this._OnSelfCheckSwitched(isOn));
    toggle.AlignLeftToRight(label, 3 * LayoutScheme.Current.MediumMargin);
    toggle.VerticalAxisCenterline().Align(label.VerticalAxisCenterline());
    setAccessibleName(toggle, `${lookOfSet(this.elementSet).title}: ${l10n.TEXT_SelfCheck}`);
    this.AddView(toggle);
    this.m_selfCheckLabel = label;
    this.m_selfCheck = toggle;
    return label;
  }

  private _AddCriteriaArea(above: View): void {
    const { MediumMargin } = LayoutScheme.Current;
    const list = new ListView();
    list.SetRowHeight(ROW_HEIGHT);
    list.FitInView(this, MediumMargin, 0, MediumMargin, MediumMargin);
    list.AlignTopToBottom(above, MediumMargin);
    list.CreateItemView = () =>
      new CriteriaRow(
        (position) => this._RemoveAndSave(position),
        (search) => this._EditSearch(search),
      );
    list.ConfigureItemView = (row: CriteriaRow, position) => row.ShowItem(this.criteriaData[position], position);
    this.m_list = list;
    this.m_emptyView = createEmptyView(l10n.TEXT_NoElements, l10n.TEXT_AddElementsBeforeProcessing).view;
    alignEdges(this.m_emptyView, list);
    this.AddView(this.m_emptyView);
  }
}

function findItems(manager: JobEditor, type: GroupType, ids: readonly InstanceId[]): CriteriaItem[] {
  const records = type === 'category' ? manager.GetCategories() : manager.GetModels();
  return ids.flatMap((id) => records.filter((record) => record.id === id).map((record) => ({ ...record, type })));
}
