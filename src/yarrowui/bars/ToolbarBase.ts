import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { describeAs } from '../../pyxclientfx/views/helpers/describeAs';
import { type EdgeInset, isView } from '../../pyxclientfx/views/helpers/stackViews';
import type { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../core/uiContext';
import { DragBar } from '../dragging/DragBar';
import { DeviceIsPhone, DismissKeyboard } from '../helpers/device';

const TEXT_ITEM_MARGIN = 12;

/** Views, texts and gaps from left to right. The toolbar replaces each text in the list by the label it makes for it. */
export type ToolbarItems = (View | string | number)[];

export type ToolbarArguments = [
  title?: string | null,
  leftItems?: ToolbarItems | null,
  rightItems?: ToolbarItems | null,
  /** On iOS a top toolbar also covers the status bar. */
  isTopToolbar?: boolean | null,
  /** The height of a free band below the title row. */
  extraHeight?: number | null,
];

/** What tells the toolbars of the widget kits apart. */
export interface ToolbarLook {
  background: PackedColor;
  foreground: PackedColor;
  /** The height of the title row, and the size of items that have none. */
  size: number;
  itemTextSize: number;
  styleTitle(title: TextView): void;
  /** An empty text among the items is skipped instead of becoming a label. */
  skipsEmptyTexts?: boolean;
}

/** A title bar with a row of items at each end. It can drag the dialog that it heads. */
export class ToolbarBase extends DragBar {
  readonly titleLabel: TextView;
  readonly extraHeight: number;
  leftItemsPane?: ContainerView;
  rightItemsPane?: ContainerView;
  private readonly m_look: ToolbarLook;

  constructor(look: ToolbarLook, ...[title, leftItems, rightItems, isTopToolbar, extraHeight]: ToolbarArguments) {
    super();
    this.m_look = look;
    this.extraHeight = extraHeight ?? 0;
    this.SetBackgroundColor(look.background);
    const coversStatusBar = isTopToolbar && uiContext().IsIosPlatform();
    const statusBarHeight = coversStatusBar ? uiContext().GetApplicationStatusBarHeightIos() : 0;
    this.SetHeight(look.size + this.extraHeight + statusBarHeight);
    this.titleLabel = this._AddTitle(title);
    if (DeviceIsPhone()) this._AddKeyboardDismissButton();
    this.leftItemsPane = this._CreatePane(leftItems, 0, null);
    this.rightItemsPane = this._CreatePane(rightItems, null, 0);
  }

  SetTitle(title?: string | null): void {
    this.titleLabel.SetText(title);
  }

  /** Replaces the left row and destroys its views. The inset applies twice: to the row, and to its outermost view. */
  SetLeftItems(leftItems?: ToolbarItems | null, leftInset = 0): void {
    if (this.leftItemsPane) this.RemoveView(this.leftItemsPane);
    this.leftItemsPane = this._CreatePane(leftItems, leftInset, null);
  }

  /** The mirror image of `SetLeftItems`. */
  SetRightItems(rightItems?: ToolbarItems | null, rightInset = 0): void {
    if (this.rightItemsPane) this.RemoveView(this.rightItemsPane);
    this.rightItemsPane = this._CreatePane(rightItems, null, rightInset);
  }

  private GetToolButtonSize(): number {
    return this.m_look.size;
  }

  /** Lays out one row. It hangs on the side whose inset is not null. */
  private _SetItems(items: ToolbarItems, itemsPane: ContainerView, left: EdgeInset, right: EdgeInset): void {
    const size = this.GetToolButtonSize();
    itemsPane.SetHeight(size);
    this.FillH([itemsPane], left, null, right, this.extraHeight);
    for (const [index, item] of items.entries()) {
      if (typeof item === 'string' && (item || !this.m_look.skipsEmptyTexts)) items[index] = this._CreateTextItem(item);
    }
    for (const view of items.filter(isView)) {
      if (!view.IsHeightFixed()) view.SetHeight(size);
      if (!view.IsWidthFixed()) view.SetWidth(size);
    }
    const row = items.filter((item) => typeof item !== 'string');
    itemsPane.FillH(row, left, null, right, null);
  }

  private _CreatePane(items: ToolbarItems | null | undefined, left: EdgeInset, right: EdgeInset) {
    if (!items) return undefined;
    const pane = new ContainerView();
    this._SetItems(items, pane, left, right);
    return pane;
  }

  private _CreateTextItem(text: string): TextView {
    const label = new TextView();
    label.Configure({
      margin: [TEXT_ITEM_MARGIN, 0, TEXT_ITEM_MARGIN, 0],
      text: { text, size: this.m_look.itemTextSize, color: this.m_look.foreground },
    });
    label.GetWidthFromPlatformTarget();
    label.GetHeightFromPlatformTarget();
    describeAs(label, { role: 'heading' });
    return label;
  }

  private _AddTitle(title?: string | null): TextView {
    const label = new TextView();
    label.Configure({
      height: this.m_look.size,
      text: {
        text: title ?? '',
        color: this.m_look.foreground,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    this.m_look.styleTitle(label);
    describeAs(label, { role: 'heading' });
    this.FillH([label], 0, null, 0, this.extraHeight);
    return label;
  }

  private _AddKeyboardDismissButton(): void {
    const button = new Button();
    button.SetFocusable(false);
    button._Describe = () => ({});
    // The button covers the whole bar, which needs the same events for its drag.
    button.SetConsumePointerEvents(false);
    button.OnPressed(() => DismissKeyboard());
    button.FitInView(this);
  }
}
