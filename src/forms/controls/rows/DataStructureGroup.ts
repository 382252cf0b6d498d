import { LOGE } from '../../../pyxclientfx/core/log';
import { Promise } from '../../../pyxclientfx/core/Promise';
import { ListView } from '../../../pyxclientfx/lists/ListView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import type { GroupDefinition, HeaderDefinition, ItemTemplateDefinition, WrappedElement } from '../../definitions';
import type { FormBuilderApi } from '../../FormBuilderApi';
import { calculateMaxHeight } from '../../layout/calculateMaxHeight';
import type { CellPath } from '../../messages';
import { isRecord, memberOf } from '../../values';
import { formControlClass } from '../controlClasses';
import { type FormControl, isFormControl } from '../FormControl';
import { ItemTemplate } from './ItemTemplate';
import { buildStrip, footerElementsOf } from './strips';

/** The rows of a data structure. It holds the records, and tells the host when the user adds or deletes one. */
export class DataStructureGroup extends formControlClass(ListView, 'DataStructureGroup') {
  private readonly m_styleName?: string;
  private readonly m_itemDefinition: ItemTemplateDefinition;
  private readonly m_headerDefinition?: HeaderDefinition;
  private readonly m_footerDefinition?: WrappedElement;
  /** The array of the builder's form data if it has one, so that both stay in step. */
  private m_data: unknown[] = [];
  /** Undefined until the records have arrived. */
  private m_containerBinding?: string;
  private m_inSelectionMode = false;
  m_isReadOnly: boolean;
  columnTitles: readonly string[] = [];
  public m_changesFrozen = true;
  /** The first row while its height is applied, which makes the Windows desktop host ask for a row again. */
  private m_tempItemView: ItemTemplate | null = null;
  /** The background that the template's style gives a row. */
  private m_rowBackground = 0;

  constructor(builder: FormBuilderApi, definition: GroupDefinition, isReadOnly = false) {
    super();
    this.m_builder = builder;
    this.m_styleName = definition.StyleGroup;
    this.m_itemDefinition = definition.ItemTemplate?.ItemTemplate ?? {};
    this.m_headerDefinition = definition.Header?.Header;
    this.m_footerDefinition = definition.Footer;
    this.m_isReadOnly = isReadOnly;
  }

  SetAbsoluteWidth(width: number | undefined): void {
    this.absoluteWidth = width;
  }

  SetData(binding: string, records: unknown): void {
    const builder = this.m_builder;
    if (!builder) return;
    builder.ApplyStyle(this, this.m_styleName, this._GetContainer()?.Style);
    if (!Array.isArray(records)) {
      LOGE('DataStructureContainer supplied with nonarray data');
      return;
    }
    const stored = [
      builder.GetBoundValue(binding, this._GetContainer()?.id),
      memberOf(builder.m_fullData, binding.slice(binding.lastIndexOf('.') + 1)),
    ];
    this.m_data = stored.find(Array.isArray) ?? records;
    this.m_containerBinding = binding;
    this.SetItemCount(records.length);
  }

  /** Marks the cells whose values the host has refused before. */
  MarkRefused(cells: readonly CellPath[]): void {
    for (const path of cells) {
      const row = path.slice(0, -1).reduce<unknown>((data, key) => memberOf(data, String(key)), this.m_data);
      if (isRecord(row)) this.m_builder?.m_refusedCells.Set(row, String(path.at(-1)), true);
    }
  }

  /** Applies to the rows that are created from now on. */
  override SetReadOnly(readOnly?: unknown): void {
    if (readOnly != null) this.m_isReadOnly = Boolean(readOnly);
  }

  override FreezeChanges(): void {
    this.m_changesFrozen = true;
  }

  override UnfreezeChanges(): void {
    this.m_changesFrozen = false;
  }

  // Adding and deleting. The list changes at once, and changes back if the host refuses: otherwise later requests
  // would name the wrong rows.

  /** Does nothing before the records have arrived, since the new row's index is not known. */
  AddRow(): void {
    const { m_builder: builder, m_containerBinding: binding, m_data: records } = this;
    if (!builder || !binding) return;
    const record = {};
    records.push(record);
    this._ShowRecords();
    if (this.GetHeight() < records.length * this.GetRowHeight()) this.ScrollToBottom();

    this.Lifetime.Guard(builder.SendAddRowRequest(binding, this._GetContainer()?.id)).Then((isAccepted) => {
      if (isAccepted || !records.includes(record)) return;
      records.splice(records.indexOf(record), 1);
      this._ShowRecords();
    });
  }

  EnterSelectMode(): void {
    this.m_builder?.BlurInputs();
    this.m_inSelectionMode = true;
    this.SelectionLimit = null;
    this.Update();
  }

  DeleteSelection(): void {
    const { m_builder: builder, m_containerBinding: binding, m_data: records } = this;
    this.m_inSelectionMode = false;
    if (builder && binding) {
      // From the last row to the first, so that each index is valid when the host gets it.
      const indexes = this.GetSelectedItems()
        .map(({ index }) => index)
        .sort((a, b) => b - a);
      const removals = indexes.map((index) => {
        const request = builder.SendDeleteRowRequest(binding, index, this._GetContainer()?.id);
        const [record] = records.splice(index, 1);
        return request.Then((isAccepted) => ({ index, record, isAccepted }));
      });
      this.Lifetime.Guard(Promise.All(removals)).Then((outcomes) => this._RestoreRefused(records, outcomes.reverse()));
    }
    this._ShowRecords();
  }

  // The list's hooks

  override CreateItemView(): ItemTemplate {
    if (this.m_tempItemView) return this.m_tempItemView;
    const builder = this.m_builder!;
    const row = new ItemTemplate(builder, this.m_itemDefinition);
    row.SetAbsoluteWidth(this.absoluteWidth);
    row.NameCells(this.columnTitles);
    builder.ApplyStyle(row, this.m_itemDefinition.StyleGroup, this.Style);
    this.m_rowBackground = row.GetBackgroundColor();
    row.SetReadOnly(this.m_isReadOnly);
    if (this.GetRowHeight() === 0) {
      this.m_tempItemView = row;
      this.SetRowHeight(calculateMaxHeight(row));
      this.m_tempItemView = null;
    }
    return row;
  }

  override ConfigureItemView(row: ItemTemplate, position: number, section: number, isSelected = false): void {
    this._AlternateColor(row, position);
    row.FreezeChanges();
    row.ClearValues();
    if (this.m_inSelectionMode) row.ShowCover(position, isSelected, () => this.ToggleItemSelection(position, section));
    else row.m_cover.Hide();
    row.FillSoon(() => row.SetData(this._GetRowBinding(position), this.m_data[position], position));
  }

  /** Returns null if the definition has no section header. Only lists with sections ask for one. */
  override CreateSectionHeaderView(): View {
    return this._CreateSectionView(this.m_headerDefinition?.Columns) as View;
  }

  /** Returns null if the definition has no section footer. */
  override CreateSectionFooterView(): View {
    return this._CreateSectionView(footerElementsOf(this.m_footerDefinition)) as View;
  }

  override OnDestroy(): void {
    super.OnDestroy();
    this.m_data = [];
    this.m_containerBinding = undefined;
  }

  /** If the data structure itself lies in a row, that row's binding comes first. */
  private _GetRowBinding(position: number): string {
    const binding = `${this.m_containerBinding}[arrayPosition=${position}]`;
    const outerRow = this._GetContainer()?.containerBinding;
    return outerRow ? `${outerRow};${binding}` : binding;
  }

  private _GetContainer(): FormControl | undefined {
    const parent = this.GetParent();
    return isFormControl(parent) ? parent : undefined;
  }

  /** The selection consists of indexes, which mean other records once the array has changed. */
  private _ShowRecords(): void {
    this.ResetSelection();
    this.SetItemCount(this.m_data.length);
  }

  /** Takes the outcomes in ascending order of their former indexes. */
  private _RestoreRefused(records: unknown[], outcomes: { index: number; record: unknown; isAccepted: boolean }[]) {
    let removedCount = 0;
    for (const { index, record, isAccepted } of outcomes) {
      if (isAccepted) removedCount++;
      else records.splice(index - removedCount, 0, record);
    }
    if (removedCount < outcomes.length) this._ShowRecords();
  }

  private _AlternateColor(row: ItemTemplate, position: number): void {
    const listColor = this.Style?.BackgroundColor;
    const rowColor = row.Style?.BackgroundColor;
    if (listColor === undefined || rowColor === undefined || listColor === rowColor) return;
    row.SetBackgroundColor(position % 2 === 0 ? this.m_rowBackground : this.GetBackgroundColor());
  }

  private _CreateSectionView(elements: WrappedElement[] | undefined): View | null {
    if (!elements || !this.m_builder) return null;
    const view = new ContainerView();
    buildStrip(this.m_builder, elements, view, this.absoluteWidth);
    return view;
  }
}
