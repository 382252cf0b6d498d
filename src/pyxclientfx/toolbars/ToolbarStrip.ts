import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { Utils } from '../core/Utils';
import { PlatformResourcePath } from '../images/paths/PlatformResourcePath';
import { LayoutScheme } from '../theming/LayoutScheme';
import { PlatformColors } from '../theming/PlatformColors';
import { ContainerView } from '../views/ContainerView';
import type { View } from '../views/View';
import { ToolbarItemType } from './enums';
import type { IToolbarItem } from './items/IToolbarItem';
import { ToolbarGroupItem } from './items/ToolbarGroupItem';
import type { Toolbar } from './Toolbar';

/** A group whose items are shown on the strip in its place. */
interface InlineGroupRecord {
  group: ToolbarGroupItem;
  /** Null for the root, which holds the whole strip. */
  itemsCount: number | null;
  position: number;
}

/** The items that a toolbar shows, their buttons, and the steps by which they make room. */
export class ToolbarStrip {
  /** The items on the strip, and their views in the same order. */
  m_items: IToolbarItem[] = [];
  m_itemViews: View[] = [];
  /** The root and the inline groups, in strip order. */
  m_inlineGroupRecords: InlineGroupRecord[] = [];
  m_overflowGroupItems: IToolbarItem[] = [];
  m_overflowGroupView: View | null = null;
  readonly m_overflowGroup = createOverflowGroup();
  readonly m_itemViewContainer = createContainer();

  constructor(private readonly m_toolbar: Toolbar) {}

  /** The items' views, and the overflow button if it is shown. */
  GetViews(): View[] {
    return this.m_overflowGroupView ? [...this.m_itemViews, this.m_overflowGroupView] : this.m_itemViews;
  }

  /** Destroys everything in the container, history trays included. */
  Clear(): void {
    this.m_itemViewContainer.RemoveAllViews();
    this.m_items = [];
    this.m_itemViews = [];
    this.m_inlineGroupRecords = [];
    this.m_overflowGroupItems = [];
    this.m_overflowGroupView = null;
  }

  /** An item that creates no view is left out. */
  Append(item: IToolbarItem): void {
    this._InsertItem(this.m_items.length, item);
  }

  CanShorten(): boolean {
    return this.m_inlineGroupRecords.length > 0;
  }

  /** Takes one step. Groups fold from the end, so the positions in the remaining records stay valid. */
  Shorten(): void {
    const records = this.m_inlineGroupRecords;
    if (records.length === 1 && this.m_items.length > 1) this._MoveLastItemToOverflow();
    else this._FoldGroup(records.pop()!);
  }

  private _MoveLastItemToOverflow(): void {
    this.m_overflowGroupView ??= this._AddView(this.m_overflowGroup);
    const [item] = this._RemoveItems(this.m_items.length - 1, 1);
    this.m_overflowGroupItems.unshift(...this.m_toolbar.GetAllDescendants(item));
  }

  /** Replaces a group's items by its button. The root's button replaces the overflow button too. */
  private _FoldGroup({ group, itemsCount, position }: InlineGroupRecord): void {
    if (this.m_overflowGroupView) this.m_itemViewContainer.RemoveView(this.m_overflowGroupView);
    this.m_overflowGroupView = null;
    this.m_overflowGroupItems = [];
    this._RemoveItems(position, itemsCount ?? this.m_items.length);
    this._InsertItem(position, group);
  }

  private _InsertItem(position: number, item: IToolbarItem): void {
    const view = this._AddView(item);
    if (!view) return;
    this.m_items.splice(position, 0, item);
    this.m_itemViews.splice(position, 0, view);
  }

  private _RemoveItems(position: number, count: number): IToolbarItem[] {
    for (const view of this.m_itemViews.splice(position, count)) this.m_itemViewContainer.RemoveView(view);
    return this.m_items.splice(position, count);
  }

  private _AddView(item: IToolbarItem): View | null {
    const view = item.CreateItemView(ToolbarItemType.Toolbar, this.m_toolbar);
    return view && this.m_itemViewContainer.AddView(view);
  }
}

/** The container's background shows between the buttons, as their dividers. */
function createContainer(): ContainerView {
  const container = new ContainerView();
  container.SetBackgroundColor(PlatformColors.Background._4);
  container.SetBorderColor(PlatformColors.Background._5);
  container.SetBorderWidth(LayoutScheme.Current.Toolbar.BorderWidth);
  container.SetCornerRadius(LayoutScheme.Current.Toolbar.CornerRadius);
  // History trays lie outside it.
  PlatformViewProxy.SetClipChildren(container, false);
  return container;
}

function createOverflowGroup(): ToolbarGroupItem {
  const group = new ToolbarGroupItem();
  group.collapsible = false;
  group.desktopIconPath = new PlatformResourcePath('toolbar/more_16.png');
  group.touchIconPath = new PlatformResourcePath('toolbar/more_24.png');
  Utils.QueryString('pyxClientControls_msg', 'LABEL_More').Then((text) => {
    group.label = text;
    group.tooltip = text;
  });
  return group;
}
