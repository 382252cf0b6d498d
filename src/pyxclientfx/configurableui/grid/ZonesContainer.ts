import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import { ContainerView } from '../../views/ContainerView';
import { freeEdges } from '../../views/helpers/edges';
import type { View } from '../../views/View';
import { areaOf } from '../room/ScreenRoom';
import type { Area } from '../room/shareRoom';
import type { ZoneCell } from './ZoneCell';

/** A placeholder for a cell without a zone. */
class EmptyZone extends ContainerView {
  GetColumnIndex(): null {
    return null;
  }
  GetRowIndex(): null {
    return null;
  }
  GetLocation(): null {
    return null;
  }
  GetContainer(): null {
    return null;
  }
  GetRowSpan(): null {
    return null;
  }
  GetColumnSpan(): null {
    return null;
  }
  AllowsMerging(): boolean {
    return false;
  }
}

type ParentHandler = (parent: View) => void;
type Column = 'Left' | 'Center' | 'Right';
type Row = 'Top' | 'Center' | 'Bottom';

/** The cells that have names, by column and row. */
const LOCATIONS = new Map<string, [Column, Row]>([
  ['topLeft', ['Left', 'Top']],
  ['topCenter', ['Center', 'Top']],
  ['topRight', ['Right', 'Top']],
  ['centerLeft', ['Left', 'Center']],
  ['centerRight', ['Right', 'Center']],
  ['bottomLeft', ['Left', 'Bottom']],
  ['bottomCenter', ['Center', 'Bottom']],
  ['bottomRight', ['Right', 'Bottom']],
]);

/**
 * A grid of equal cells, each of which holds a zone or nothing. External panels are placed outside the four edges of
 * its parent.
 */
export class ZonesContainer extends ContainerView {
  /** The side of the square at the top left that popups leave free on narrow screens. */
  ToolsCorner: number;
  /** By row, then by column. */
  private m_zones: (ZoneCell | EmptyZone)[][];
  private m_rowCount: number;
  private m_columnCount: number;
  private m_leftPanel: View | null;
  private m_rightPanel: View | null;
  private m_topPanel: View | null;
  private m_bottomPanel: View | null;
  private m_onSetParentHandlers: ParentHandler[];
  /** By column: how far above the others its last cell ends. */
  private m_cuts: number[];

  override _InitFields(): void {
    super._InitFields();
    this.m_zones = [];
    this.ToolsCorner = 0;
    this.m_onSetParentHandlers = [];
    this.m_cuts = [];
    this._ForgetPanels();
  }

  constructor(columnCount = 3, rowCount = 3) {
    super();
    this.m_columnCount = columnCount;
    this.m_rowCount = rowCount;
    for (let row = 0; row < rowCount; row++) {
      this.m_zones.push([]);
      for (let column = 0; column < columnCount; column++) this._PutIntoCell(new EmptyZone(), column, row);
    }
    PlatformViewProxy.SetClipChildren(this, false);
  }

  override OnSetParent(): void {
    super.OnSetParent();
    const handlers = this.m_onSetParentHandlers;
    this.m_onSetParentHandlers = [];
    for (const handler of handlers) handler(this.GetParent()!);
  }

  override _OnDestroy(): void {
    this.m_zones = [];
    this._ForgetPanels();
    super._OnDestroy();
  }

  private _ForgetPanels(): void {
    this.m_leftPanel = null;
    this.m_rightPanel = null;
    this.m_topPanel = null;
    this.m_bottomPanel = null;
  }

  // Cells

  /** Puts a zone into its cell and destroys the previous occupant. */
  AddZone(zone: ZoneCell): void {
    if (zone.GetParent() === this) return;
    const column = zone.GetColumnIndex();
    const row = zone.GetRowIndex();
    const former = this.m_zones[row]?.[column];
    if (!former) return;
    this.RemoveView(former);
    this._PutIntoCell(zone, column, row);
    // The surrounding cells were bound to the replaced view.
    this.ReAlignZones();
  }

  private _PutIntoCell(cell: ZoneCell | EmptyZone, column: number, row: number): void {
    cell.SetPlatformTargetId(`Zone_${row}_${column}`);
    this.m_zones[row][column] = cell;
    this._AlignCell(column, row);
    this.AddView(cell);
  }

  private ReAlignZones(): void {
    for (const [row, cells] of this.m_zones.entries()) {
      for (const [column, cell] of cells.entries()) {
        freeEdges(cell);
        this._AlignCell(column, row);
      }
    }
  }

  /** The first cell takes its share of the grid; each other begins at a corner of an earlier one and is as large. */
  private _AlignCell(column: number, row: number): void {
    const cell = this.m_zones[row][column];
    const isFirst = row === 0 && column === 0;
    const width = isFirst ? 100 / this.m_columnCount : 100;
    const height = isFirst ? 100 / this.m_rowCount : 100;
    cell.LeftTopCorner().Align(this._GetReferenceCorner(column, row));
    cell.RightBottomCorner().Align(this._GetReferenceCorner(column, row), -width, true, -height, true);
    const cut = row === this.GetBottomRowIndex() ? this.m_cuts[column] : 0;
    if (cut) cell.AlignBottomToBottom(this._GetGridArea(), cut);
  }

  /** Lets the last cells of some columns end above the others. Returns whether that is new. */
  protected _CutColumns(cuts: number[]): boolean {
    if (cuts.every((cut, column) => cut === (this.m_cuts[column] ?? 0))) return false;
    this.m_cuts = cuts;
    this.ReAlignZones();
    return true;
  }

  /** How far above the grid's end the shortest column ends. */
  GetLongestCut(): number {
    return Math.max(0, ...this.m_cuts);
  }

  /** The cells fill this view, which lies at the top left. */
  protected _GetGridArea(): View {
    return this;
  }

  private _GetReferenceCorner(column: number, row: number): View {
    if (row === 0 && column === 0) return this._GetGridArea().LeftTopCorner();
    if (row === 0) return this.m_zones[0][column - 1].RightTopCorner();
    if (column === 0) return this.m_zones[row - 1][0].LeftBottomCorner();
    return this.m_zones[row - 1][column - 1].RightBottomCorner();
  }

  /** Returns the zone in a cell, or null when the cell is empty. A plain grid has no merges to ignore. */
  GetZone(column: number, row: number, _ignoreMerge?: boolean): ZoneCell | null {
    const cell = this.m_zones[row]?.[column];
    return !cell || cell.__destroyed || cell instanceof EmptyZone ? null : cell;
  }

  GetLeftTopZone(): ZoneCell | null {
    return this.GetZone(this.GetLeftColumnIndex(), this.GetTopRowIndex());
  }
  public GetCenterTopZone(): ZoneCell | null {
    return this.GetZone(this.GetCenterColumnIndex(), this.GetTopRowIndex());
  }
  GetRightTopZone(): ZoneCell | null {
    return this.GetZone(this.GetRightColumnIndex(), this.GetTopRowIndex());
  }
  GetLeftCenterZone(): ZoneCell | null {
    return this.GetZone(this.GetLeftColumnIndex(), this.GetCenterRowIndex());
  }
  public GetCenterCenterZone(): ZoneCell | null {
    return this.GetZone(this.GetCenterColumnIndex(), this.GetCenterRowIndex());
  }
  GetRightCenterZone(): ZoneCell | null {
    return this.GetZone(this.GetRightColumnIndex(), this.GetCenterRowIndex());
  }
  GetLeftBottomZone(): ZoneCell | null {
    return this.GetZone(this.GetLeftColumnIndex(), this.GetBottomRowIndex());
  }
  public GetCenterBottomZone(): ZoneCell | null {
    return this.GetZone(this.GetCenterColumnIndex(), this.GetBottomRowIndex());
  }
  GetRightBottomZone(): ZoneCell | null {
    return this.GetZone(this.GetRightColumnIndex(), this.GetBottomRowIndex());
  }

  /** Returns the part of the screen that the cells share. */
  GetArea(): Area {
    return areaOf(this._GetGridArea());
  }

  GetColumnHeight(column: number): number {
    return this.m_zones.reduce((height, row) => height + row[column].GetHeight(), 0);
  }

  GetRowCount(): number {
    return this.m_rowCount;
  }
  GetColumnCount(): number {
    return this.m_columnCount;
  }
  GetLeftColumnIndex(): number {
    return 0;
  }
  GetCenterColumnIndex(): number {
    return Math.floor(this.m_columnCount / 2);
  }
  GetRightColumnIndex(): number {
    return this.m_columnCount - 1;
  }
  GetTopRowIndex(): number {
    return 0;
  }
  GetCenterRowIndex(): number {
    return Math.floor(this.m_rowCount / 2);
  }
  GetBottomRowIndex(): number {
    return this.m_rowCount - 1;
  }

  /** Returns the column of a location such as "topLeft", or -1 for an unknown name. */
  GetColumnIndex(location: string): number {
    const column = LOCATIONS.get(location)?.[0];
    return column ? this[`Get${column}ColumnIndex`]() : -1;
  }
  /** Returns the row of a location such as "topLeft", or -1 for an unknown name. */
  GetRowIndex(location: string): number {
    const row = LOCATIONS.get(location)?.[1];
    return row ? this[`Get${row}RowIndex`]() : -1;
  }

  // External panels: they begin just outside the grid's parent, and slide in by themselves

  AttachLeftExternalPanel(panel: View, _inset = 0, _calculateInset = false): void {
    this.OnParentSet((parent) => {
      panel.AlignRightToLeft(parent);
      alignTopAndBottom(panel, parent);
    });
    this.m_leftPanel = panel;
    this.OnAttachLeftExternalPanel();
  }
  AttachRightExternalPanel(panel: View, _inset = 0, _calculateInset = false): void {
    this.OnParentSet((parent) => {
      panel.AlignLeftToRight(parent);
      alignTopAndBottom(panel, parent);
    });
    this.m_rightPanel = panel;
    this.OnAttachRightExternalPanel();
  }
  AttachTopExternalPanel(panel: View, _inset = 0, _calculateInset = false): void {
    this.OnParentSet((parent) => {
      panel.AlignBottomToTop(parent);
      alignLeftAndRight(panel, parent);
    });
    this.m_topPanel = panel;
    this.OnAttachTopExternalPanel();
  }
  AttachBottomExternalPanel(panel: View, _inset = 0, _calculateInset = false): void {
    this.OnParentSet((parent) => {
      panel.AlignTopToBottom(parent);
      alignLeftAndRight(panel, parent);
    });
    this.m_bottomPanel = panel;
    this.OnAttachBottomExternalPanel();
  }

  /** Forgets the panel, which stays where it is; the grid's own edge is free again. */
  DetachLeftExternalPanel(): void {
    this._UnsetLeftDependency();
    this.UnsetLeftInset();
    this.m_leftPanel = null;
    this.OnDetachLeftExternalPanel();
  }
  public DetachRightExternalPanel(): void {
    this._UnsetRightDependency();
    this.UnsetRightInset();
    this.m_rightPanel = null;
    this.OnDetachRightExternalPanel();
  }
  public DetachTopExternalPanel(): void {
    this._UnsetTopDependency();
    this.UnsetTopInset();
    this.m_topPanel = null;
    this.OnDetachTopExternalPanel();
  }
  public DetachBottomExternalPanel(): void {
    this._UnsetBottomDependency();
    this.UnsetBottomInset();
    this.m_bottomPanel = null;
    this.OnDetachBottomExternalPanel();
  }

  GetLeftExternalPanel(): View | null {
    return this.m_leftPanel;
  }
  GetRightExternalPanel(): View | null {
    return this.m_rightPanel;
  }
  public GetTopExternalPanel(): View | null {
    return this.m_topPanel;
  }
  public GetBottomExternalPanel(): View | null {
    return this.m_bottomPanel;
  }

  protected OnAttachLeftExternalPanel(): void {}
  protected OnDetachLeftExternalPanel(): void {}
  protected OnAttachRightExternalPanel(): void {}
  protected OnDetachRightExternalPanel(): void {}
  protected OnAttachTopExternalPanel(): void {}
  protected OnDetachTopExternalPanel(): void {}
  protected OnAttachBottomExternalPanel(): void {}
  protected OnDetachBottomExternalPanel(): void {}

  /** Runs a function with the grid's parent: now, or as soon as there is one. */
  private OnParentSet(handler: ParentHandler): void {
    const parent = this.GetParent();
    if (parent) handler(parent);
    else this.m_onSetParentHandlers.push(handler);
  }
}

function alignTopAndBottom(panel: View, parent: View): void {
  panel.AlignTopToTop(parent);
  panel.AlignBottomToBottom(parent);
}

function alignLeftAndRight(panel: View, parent: View): void {
  panel.AlignLeftToLeft(parent);
  panel.AlignRightToRight(parent);
}
