import type { Host } from '../createHost';
import { Signal } from '../engine/Signal';
import { isShown } from '../views/isShown';
import type { NativeView } from '../views/NativeView';
import { PortableUiEditTextView } from '../views/text/PortableUiEditTextView';

/** The id that the scripts give to what the zones of a stage share. */
const ZONES_AREA = 'ZonesArea';

/** The part of the screen that the zones of the open stage have: all of it, or what an open drawer leaves beside it. */
export class ZonesRoom {
  readonly widthChanged = new Signal();
  /** The columns have got another height, or another stage shows its own. */
  readonly heightChanged = new Signal();
  readonly #host: Host;
  /** One for each stage. The scripts hide those of closed stages. */
  readonly #areas = new Set<NativeView>();
  #drawerWidth = 0;
  #columnHeight = Number.POSITIVE_INFINITY;
  /** The area that has this height. Each stage has its own panels in it. */
  #measured: NativeView | undefined;

  constructor(host: Host) {
    this.#host = host;
    host.screenWidthChanged.subscribe(() => this.widthChanged.emit());
    host.laidOut.subscribe((moved) => {
      for (const view of moved) if (view.nativeId === ZONES_AREA) this.#areas.add(view);
      this.#measure();
    });
  }

  get width(): number {
    return this.#host.screen.width - this.#drawerWidth;
  }

  get height(): number {
    return this.#host.screen.height;
  }

  /** The height that the zones of a column share, above any drawer. */
  get columnHeight(): number {
    return this.#columnHeight;
  }

  get isBesideDrawer(): boolean {
    return this.#drawerWidth > 0;
  }

  /** Whether the user types into a field of this widget. */
  isTypedInto(widgetId: string): boolean {
    const { focused } = this.#host.keyboard;
    let view: NativeView | null = focused instanceof PortableUiEditTextView ? focused : null;
    // The scripts put a sign before an id that begins with a digit.
    while (view && !view.nativeId.endsWith(widgetId)) view = view.parent;
    return view !== null;
  }

  /** A stage opens without its drawers. */
  forgetDrawers(): void {
    this.#drawerWidth = 0;
  }

  #measure(): void {
    for (const area of this.#areas) if (area.isDestroyed) this.#areas.delete(area);
    const area = [...this.#areas].find(isShown);
    const columnHeight = area?.frame.height;
    if (columnHeight && (area !== this.#measured || columnHeight !== this.#columnHeight)) {
      this.#measured = area;
      this.#columnHeight = columnHeight;
      this.heightChanged.emit();
    }
    const drawerWidth = area?.parent ? area.parent.frame.width - area.frame.width : 0;
    if (drawerWidth === this.#drawerWidth) return;
    this.#drawerWidth = drawerWidth;
    this.widthChanged.emit();
  }
}
