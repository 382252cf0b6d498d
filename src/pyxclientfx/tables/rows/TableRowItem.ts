import type { ColumnDescription } from '../columns/ColumnDescription';
import { type CellItem, type ItemColors, valueOfCell } from './cells';

/** One row of a table. */
export class TableRowItem {
  isSelected = false;
  isDisabled = false;
  /** One cell for each column description, in the same order: sorting, filtering and editing find them by position. */
  cells: CellItem[] | null = null;
  /** Identifies the row for the feature that built it. Tables don't read it. */
  key: unknown = null;
  /** What the feature built the row from. Tables don't read it. */
  data?: unknown;
  colors?: ItemColors | null;

  public get CellCount(): number {
    return this.cells?.length ?? 0;
  }

  GetCell(index: number): CellItem | null {
    return this.cells?.[index] ?? null;
  }

  /** For a property column, returns the value of the cell's record. */
  GetValueFromCell(index: number, column: ColumnDescription): unknown {
    return valueOfCell(this.GetCell(index), column);
  }
}
