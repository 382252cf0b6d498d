import type { Region } from '../../../../src/pyxclientfx/portableui/objectModel';
import type { ItemsView } from '../../../views/lists/ItemsView';
import type { NativeView } from '../../../views/NativeView';
import { NativeRegion } from '../NativeRegion';

/** The codes of the messages in which a native list asks its script view for its rows. */
const Ask = { ItemCount: -1, Item: -2, ItemType: -12 } as const;

/** The scripts' types of rows. */
export const RowType = { Header: 0, Item: 1, Footer: 2 } as const;

/** A native list's number for its usual rows, by which it estimates the height of those that it has not shown yet. */
const USUAL_TYPE = 0;

export interface Row {
  type: number;
  /** Undefined if the item view determines its own height. */
  height?: number;
  /** What the scripts get to configure the row, before the row's region. */
  place: number[];
}

/** A list whose rows the scripts create as regions. The native list shows, scrolls and recycles them. */
export abstract class CollectionRegion<Native extends ItemsView> extends NativeRegion<Native> {
  ObtainCollectionItemRegion: ((this: Region, type: number) => NativeRegion) | null = null;
  ConfigureCollectionItemRegion: ((this: Region, ...placeAndRegion: unknown[]) => void) | null = null;

  protected rowHeight: number | undefined;

  protected abstract readonly rowCount: number;
  protected abstract rowAt(position: number): Row;

  /** Has the rows configured again. */
  InvalidateCollection(): void {
    this.native.update();
  }

  SetRowHeight(height: number): void {
    this.rowHeight = height;
    this.InvalidateCollection();
  }

  ScrollToBottom(): void {
    this.native.scrollToward(() => this.native.largestOffset);
  }

  // Additions of this host

  ScrollToTop(): void {
    this.native.scrollToward(() => 0);
  }

  ScrollToVerticalOffset(offset: number): void {
    this.native.scrollToward(() => offset);
  }

  GetScrollOffset(): number {
    return this.native.offset;
  }

  /** The browser's scroll bars need no hint: they are always there. */
  flashScrollIndicators(): void {}

  /** The rows leave the border free. */
  override borderChanged(thickness: number): void {
    this.native.setPadding(thickness, thickness, thickness, thickness);
  }

  static isQuestion(message: number): boolean {
    return message === Ask.ItemCount || message === Ask.Item || message === Ask.ItemType;
  }

  /** Answers a question of the native list. `spareId` names the item view that it offers for reuse. */
  answer(question: number, position: number, spareId: number): unknown {
    if (question === Ask.ItemCount) return this.rowCount;
    const row = this.rowAt(position);
    if (question === Ask.Item) return this.#show(row, this.owner.regions.get(spareId));
    return row.type === RowType.Item ? USUAL_TYPE : row.type + 1;
  }

  /** Lets a subclass size a row's native view. */
  protected size(native: NativeView, { height }: Row): void {
    if (height !== undefined) native.View_LayoutSetFixedHeight(height);
  }

  #show(row: Row, spare?: NativeRegion): NativeView | null {
    const region = spare ?? this.ObtainCollectionItemRegion?.(row.type);
    if (!region) return null;
    this.ConfigureCollectionItemRegion?.(...row.place, region);
    this.size(region.native, row);
    return region.native;
  }
}
