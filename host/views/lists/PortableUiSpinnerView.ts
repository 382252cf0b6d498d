import { NativeControl } from '../controls/NativeControl';
import { NativeView, type PointerMoment } from '../NativeView';
import { PortableUiListView } from './PortableUiListView';

const ITEM_COUNT = -1;
const ITEM = -2;

const NO_VIEW = -1;
const WHITE = 0xffffffff;
const GREY = 0xa0a0a0ff;
const BORDER = 1;

/** Shows the chosen item, and all items in a list below it while it is open. */
export class PortableUiSpinnerView extends NativeControl {
  #selected = 0;
  #count = 0;
  #row: NativeView | null = null;
  #backdrop: Backdrop | null = null;

  /** Asks the scripts for the items again. */
  update(): void {
    this.later(() => {
      this.#count = Number(this.message(ITEM_COUNT) ?? 0);
      this.#select(Math.min(this.#selected, Math.max(0, this.#count - 1)));
    });
  }

  setSelection(position: number): void {
    this.later(() => this.#select(position));
  }

  override pointed(moment: PointerMoment): void {
    if (moment === 'tap' && this.#count > 0) this.open();
  }

  /** The arrow keys pick without opening the list. */
  override keyPressed(key: string): boolean {
    const step = { Up: -1, Down: 1 }[key];
    if (step === undefined || !this.isUsable) return false;
    const position = this.#selected + step;
    if (position >= 0 && position < this.#count) this.pick(position);
    return true;
  }

  get isOpen(): boolean {
    return Boolean(this.#backdrop?.parent);
  }

  open(): void {
    const root = this.host.defaultScreen?.container;
    if (!root || this.isOpen) return;
    // The backdrop is kept between openings, so that its list can reuse its rows.
    this.#backdrop ??= new Backdrop(this);
    this.#backdrop.show(root, this.#count * (this.#row?.frame.height ?? 0) + 2 * BORDER);
    this.looksChanged();
  }

  close(): void {
    if (this.isOpen) this.#backdrop!.parent!.removeChild(this.#backdrop!);
    this.looksChanged();
  }

  /** The user chose an item. */
  pick(position: number): void {
    this.close();
    if (position >= this.#count) return;
    this.#select(position);
    this.tell('_PickerControlViewProxy_OnItemSelected', position);
  }

  override View_OnDestroy(): void {
    this.close();
    this.#backdrop?.View_OnDestroy();
    super.View_OnDestroy();
  }

  #select(position: number): void {
    if (position < 0 || position >= this.#count) return;
    this.#selected = position;
    const row = this.message(ITEM, position, this.#row?.id ?? 0) as NativeView | null;
    if (row && row !== this.#row) this.addChild(row);
    this.#row = row;
  }
}

/** Lies over the whole window while a spinner is open: a press beside the list closes it. */
class Backdrop extends NativeView {
  readonly #list: DropDown;

  constructor(readonly spinner: PortableUiSpinnerView) {
    super(spinner.host, NO_VIEW);
    this.#list = new DropDown(spinner);
    this.addChild(this.#list);
  }

  show(root: NativeView, wantedHeight: number): void {
    root.addChild(this);
    this.#placeList(wantedHeight);
    this.#list.update();
  }

  override get takesPointers(): boolean {
    return true;
  }

  override pointed(moment: PointerMoment): void {
    if (moment === 'down') this.later(() => this.spinner.close());
  }

  override dismiss(): boolean {
    this.spinner.close();
    return true;
  }

  override View_OnDestroy(): void {
    super.View_OnDestroy();
    this.#list.View_OnDestroy();
  }

  /** Below the spinner, or above it where there is more room. */
  #placeList(wantedHeight: number): void {
    const { x, y } = this.spinner.windowPosition;
    const { width, height } = this.spinner.frame;
    const roomBelow = this.host.screen.height - y - height;
    const isBelow = wantedHeight <= roomBelow || roomBelow >= y;
    const listHeight = Math.min(wantedHeight, isBelow ? roomBelow : y);
    this.#list.View_LayoutSetFixedLeftPosition(x);
    this.#list.View_LayoutSetFixedTopPosition(isBelow ? y + height : y - listHeight);
    this.#list.View_LayoutSetFixedWidth(width);
    this.#list.View_LayoutSetFixedHeight(listHeight);
  }
}

/** The list of an open spinner, with rows of the spinner's script view. */
class DropDown extends PortableUiListView {
  constructor(readonly spinner: PortableUiSpinnerView) {
    super(spinner.host, NO_VIEW);
    this.View_SetBackgroundColor(WHITE);
    this.View_SetBorder(BORDER, GREY, 15);
    const padding = BORDER * this.host.screen.density;
    this.setPadding(padding, padding, padding, padding);
  }

  override message(type: number, messageId?: number, content?: number, group?: number): unknown {
    return this.spinner.message(type, messageId, content, group);
  }

  override tell(method: string, ...args: (string | number)[]): void {
    this.spinner.tell(method, ...args);
  }

  override pointed(moment: PointerMoment, _x: number, y: number): void {
    if (moment === 'tap') this.spinner.pick(this.positionAt(y));
  }
}
