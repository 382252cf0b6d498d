import { CheckBoxState } from '../../core/enums';
import type { Path } from '../../images/paths/Path';
import type { ColumnDescription } from '../../tables/columns/ColumnDescription';
import { type CellItem, valueOfCell } from '../../tables/rows/cells';
import { TableUtilities } from '../../tables/rows/TableUtilities';

/** What a provider stores with its nodes. A provider adds its members with `declare module`. */
// biome-ignore lint/suspicious/noEmptyInterface: providers merge their members into it
export interface TreeNodePayload {}

let s_id = 0;

/** One node of a tree. The provider, the display list, the rows and the clients all share the same object. */
export class TreeNodeItem {
  private m_parentNode: TreeNodeItem | null = null;
  private readonly m_applicationData: Record<string, unknown>[] = [];
  /** Unique among the nodes of all trees. */
  id = ++s_id;
  isSelected = false;
  /** 1 for a root. */
  nodeLevel = 1;
  /** A node without a row keeps this mark, so that expanding its parent restores the deeper levels. */
  expanded = false;
  displayLabel = '';
  hasChildren = false;
  isLoading = false;
  childNodesSelected = false;
  nodeQxData: TreeNodePayload | null = null;
  /** Also shown while expanded, if there is no expanded icon. */
  iconPathCollapsed: Path | null = null;
  iconPathExpanded: Path | null = null;
  /** 0 or null stands for the tree's foreground colour. */
  labelForeColor: number | null = 0;
  /** 0 or null is transparent. */
  labelBackColor: number | null = 0;
  labelBold = false;
  labelItalic = false;
  displayCheckBox = false;
  checkBoxState: CheckBoxState = CheckBoxState.Off;
  /** The row's tooltip. */
  description = '';
  isCheckBoxEnabled = false;
  isDisabled = false;
  autoExpand = false;
  /** Whether the label can be edited in a tree that allows editing. */
  isEditable = false;
  key: unknown = null;
  /** The values of the columns after the first. */
  cells?: CellItem[];

  GetParentNode(): TreeNodeItem | null {
    return this.m_parentNode;
  }

  /** Links the node to a parent and puts it one level below. Null leaves the level as it is. */
  SetParentNode(parent: TreeNodeItem | null): void {
    this.m_parentNode = parent;
    if (parent) this.nodeLevel = parent.nodeLevel + 1;
  }

  /** The number of columns that the node has values for, its label included. */
  public get CellCount(): number {
    return (this.cells?.length ?? 0) + 1;
  }

  /** Returns the cell of a column index. Index 0 is the label, which has no cell. */
  public GetCell(index: number): CellItem | null {
    return this.cells?.[index - 1] ?? null;
  }

  /** Returns the cell at the column's index if it has the column's key, or else the first cell with that key. */
  FindCell(index: number, key: string): CellItem | undefined {
    return TableUtilities.GetCellFromRowWithKey(this, index - 1, key) ?? undefined;
  }

  /** Returns the value that column filters compare. */
  GetValueFromCell(index: number, column: ColumnDescription): unknown {
    if (index === 0) return this.displayLabel;
    const cell = this.FindCell(index, column.key);
    return cell ? valueOfCell(cell, column) : null;
  }

  /** Returns the member of the first application record that has one of that name, or null. */
  GetApplicationDataEntry(name: string): unknown {
    const record = this.m_applicationData.find((candidate) => Object.hasOwn(candidate, name));
    return record ? record[name] : null;
  }

  public GetApplicationData(): Record<string, unknown>[] {
    return this.m_applicationData;
  }

  /** Appends a record, and returns the number of records. */
  AddApplicationData(record: Record<string, unknown>): number {
    return this.m_applicationData.push(record);
  }
}
