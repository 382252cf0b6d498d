import type { FilterableColumn } from './FilterableColumn';

/** A table's columns: which are shown, and in what order. */
export class ColumnSet<Column extends FilterableColumn> {
  /** Every column from left to right. A hidden one keeps its place between its neighbours. */
  readonly All: Column[];
  /** In the order of the descriptions, until a hidden column is shown again. */
  Shown: Column[];
  private m_displayed: Column[];

  constructor(readonly ByColumnIndex: readonly Column[]) {
    this.All = [...ByColumnIndex];
    this.Shown = [...ByColumnIndex];
    this._Renumber();
  }

  /** The shown columns from left to right. */
  get Displayed(): readonly Column[] {
    return this.m_displayed;
  }

  ToggleVisibility(column: Column): void {
    if (column.m_visible) column.m_lastVisibleIndex = column.m_displayIndex;
    column.m_visible = !column.m_visible;
    this._Renumber();
    this.Shown = column.m_visible ? [...this.m_displayed] : this.Shown.filter((other) => other !== column);
  }

  /** Moves a column from one display index to another. Returns false if either doesn't exist. */
  Move(from: number, to: number): boolean {
    const column = this.m_displayed[from];
    const place = this.All.indexOf(this.m_displayed[to]);
    if (!column || place < 0) return false;
    this.All.splice(this.All.indexOf(column), 1);
    this.All.splice(place, 0, column);
    this._Renumber();
    return true;
  }

  private _Renumber(): void {
    this.m_displayed = this.All.filter((column) => column.m_visible);
    for (const [index, column] of this.m_displayed.entries()) column.m_displayIndex = index;
  }
}
