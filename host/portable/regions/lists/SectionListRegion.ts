import { PortableUiListView } from '../../../views/lists/PortableUiListView';
import type { RegionHost } from '../../RegionHost';
import { CollectionRegion, type Row, RowType } from './CollectionRegion';

/** The place of a header or footer among the items of its section. */
const NO_INDEX = -1;

/** Rows in sections. A section has a header or a footer if these have been given a height. */
export class SectionListRegion extends CollectionRegion<PortableUiListView> {
  #itemCounts: number[] = [];
  #headerHeight = 0;
  #footerHeight = 0;
  /** By the position among all rows. */
  #customHeights = new Map<number, number>();

  constructor(owner: RegionHost) {
    super(owner, PortableUiListView);
    this.native.hasDividers = owner.platform === 'ios';
  }

  /** Like `SetItemCount`, this returns whether the rows are being configured again. */
  SetSectionCount(count: number): boolean {
    if (count === this.#itemCounts.length) return false;
    this.#itemCounts = Array.from({ length: count }, (_, section) => this.#itemCounts[section] ?? 0);
    this.InvalidateCollection();
    return true;
  }

  SetItemCount(section: number, count: number): boolean {
    if (count === this.#itemCounts[section]) return false;
    this.#itemCounts[section] = count;
    this.InvalidateCollection();
    return true;
  }

  SetSectionHeaderHeight(height: number): void {
    this.#headerHeight = height;
    this.InvalidateCollection();
  }

  SetSectionFooterHeight(height: number): void {
    this.#footerHeight = height;
    this.InvalidateCollection();
  }

  SetCustomHeight(position: number, height: number): void {
    this.#customHeights.set(position, height);
    this.InvalidateCollection();
  }

  ClearCustomHeights(): void {
    this.#customHeights.clear();
    this.InvalidateCollection();
  }

  /** An addition of this host. The position is among all rows. */
  ScrollToPosition(position: number): void {
    this.native.View_ScrollToPosition(position);
  }

  protected override get rowCount(): number {
    return this.#itemCounts.reduce((total, items) => total + items + this.#extraRows, 0);
  }

  protected override rowAt(position: number): Row {
    let section = 0;
    let first = 0;
    while (position >= first + this.#itemCounts[section] + this.#extraRows) {
      first += this.#itemCounts[section++] + this.#extraRows;
    }
    const index = position - first - (this.#headerHeight > 0 ? 1 : 0);
    if (index < 0) return makeRow(RowType.Header, this.#headerHeight);
    if (index >= this.#itemCounts[section]) return makeRow(RowType.Footer, this.#footerHeight);
    return makeRow(RowType.Item, this.#customHeights.get(position) ?? this.rowHeight, index);

    function makeRow(type: number, height: number | undefined, indexInSection = NO_INDEX): Row {
      return { type, height, place: [position, type, indexInSection, section] };
    }
  }

  get #extraRows(): number {
    return Number(this.#headerHeight > 0) + Number(this.#footerHeight > 0);
  }
}
