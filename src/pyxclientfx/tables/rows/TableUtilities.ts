export class TableUtilities {
  /** Returns the row's cell with the key, or null. The index is only a hint where to look first. */
  static GetCellFromRowWithKey<Cell extends { key?: string }>(
    rowItem: { cells?: readonly Cell[] | null } | null | undefined,
    currentIndex: number,
    columnKey: string,
  ): Cell | null {
    const hinted = rowItem?.cells?.[currentIndex];
    if (hinted?.key === columnKey) return hinted;
    return rowItem?.cells?.find((cell) => cell?.key === columnKey) ?? null;
  }
}
