import type { Button } from '../../controls/buttons/Button';
import type { PackedColor } from '../../core/colors';
import { defaultContainer } from '../../core/contexts/defaultContainer';
import { isDesktopDevice } from '../../core/contexts/isDesktopDevice';
import { Corners, PresentForContextPosition } from '../../core/enums';
import { uiContext } from '../../core/shared';
import type { IconView } from '../../images/IconView';
import { CreateResourceIconView } from '../../images/iconUtils';
import type { Path } from '../../images/paths/Path';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { ContainerView } from '../../views/ContainerView';
import { describeAs } from '../../views/helpers/describeAs';
import { keepInsideParent } from '../../views/helpers/keepInsideParent';
import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';
import { View } from '../../views/View';
import type { ViewDescription } from '../../views/ViewDescription';
import { PopupContainerView } from '../PopupContainerView';
import { ContextMenuContentView } from './ContextMenuContentView';
import { MenuMark } from './MenuMark';

/** One row of a menu. Callers may keep members of their own in it. */
export interface ContextMenuItem {
  Title?: string | null;
  /** Shown before the title, instead of a mark. */
  Icon?: Path | null;
  MenuMark?: MenuMark | null;
  /** True makes the row a separator line; the item's other members are then ignored. */
  Separator?: boolean | null;
  /** Defaults to true. */
  Enabled?: boolean | null;
}

/** The position of a menu's arrow relative to the target point, and of the menu relative to the arrow. */
interface ArrowPlacement {
  icon: string;
  size: [width: number, height: number];
  /** From the point to the arrow's top left corner. */
  offset: [x: number, y: number];
  alignMenu(menu: View, arrow: View): void;
}

/** Titles get more room than they measure. */
const TITLE_WIDTH_FACTOR = 1.25;
const GLOW_RADIUS = 10;
const OPAQUE_BLACK: PackedColor = 0x000000ff;
const TRANSPARENT: PackedColor = 0x00000000;

const MARK_ICONS = new Map<MenuMark, string>([
  [MenuMark.ToggleIn, 'checkbox_on.png'],
  [MenuMark.ToggleOut, 'checkbox_off.png'],
]);

const ARROWS = new Map<PresentForContextPosition, ArrowPlacement>([
  [
    PresentForContextPosition.Right,
    {
      icon: 'left_arrow.png',
      size: [8, 16],
      offset: [0, -8],
      alignMenu: (menu, arrow) => menu.LeftEdgeMidpoint().Align(arrow.RightEdgeMidpoint()),
    },
  ],
  [
    PresentForContextPosition.Left,
    {
      icon: 'right_arrow.png',
      size: [8, 16],
      offset: [-8, -8],
      alignMenu: (menu, arrow) => menu.RightEdgeMidpoint().Align(arrow.LeftEdgeMidpoint()),
    },
  ],
  [
    PresentForContextPosition.Bottom,
    {
      icon: 'up_arrow.png',
      size: [16, 8],
      offset: [-8, 0],
      alignMenu: (menu, arrow) => menu.TopEdgeMidpoint().Align(arrow.BottomEdgeMidpoint()),
    },
  ],
  [
    PresentForContextPosition.Top,
    {
      icon: 'down_arrow.png',
      size: [16, 8],
      offset: [-8, -8],
      alignMenu: (menu, arrow) => menu.BottomEdgeMidpoint().Align(arrow.TopEdgeMidpoint()),
    },
  ],
]);

/**
 * A popup with one row for each item. A pick calls the choice function and leaves the menu open. The caller dismisses
 * the menu, which destroys it, so each opening needs a new menu.
 */
export class ContextMenu extends PopupContainerView {
  private m_itemInset: number;
  /** Null in a menu without items. */
  private m_contextMenuContent: ContextMenuContentView | null;
  override m_contextArrow: IconView | null;
  private m_showContextArrow: boolean;
  /** The width of the widest row. */
  m_maxButtonWidth: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_itemInset = LayoutScheme.Current.SmallMargin;
    this.m_contextMenuContent = null;
    this.m_contextArrow = null;
    this.m_showContextArrow = false;
    this.m_maxButtonWidth = 0;
  }

  constructor(items: readonly ContextMenuItem[]) {
    super();
    if (items.length === 0) return;
    const content = new ContextMenuContentView();
    content.SetIconSize(LayoutScheme.Current.ContextMenuIconSize);
    this.m_contextMenuContent = content;
    this.buildContextMenu(content, items);
    this._StyleFrame(content);
    this._PlaceContent(content);
    keepInsideParent(this);
  }

  private _StyleFrame(content: ContextMenuContentView): void {
    const { ContextMenuBorder } = ColorScheme.Current;
    this.SetBorderWidth(LayoutScheme.Current.ContextMenuBorderWidth);
    this.SetBorderColor(ContextMenuBorder);
    this.SetCornerRadius(content.GetCornerRadius(), Corners.All);
    if (isDesktopDevice()) this.SetGlowEffect(GLOW_RADIUS, ContextMenuBorder);
  }

  private _PlaceContent(content: ContextMenuContentView): void {
    const border = LayoutScheme.Current.ContextMenuBorderWidth;
    this.SetDimensions(this.m_maxButtonWidth + 2 * border, content.GetButtonHeights() + 2 * border);
    this._FillFrame(content);
    this.AddView(content);
  }

  private _FillFrame(view: View): void {
    const border = LayoutScheme.Current.ContextMenuBorderWidth;
    view.LeftTopCorner().Align(this.LeftTopCorner(), border, false, border, false);
    view.RightBottomCorner().Align(this.RightBottomCorner(), border, false, border, false);
  }

  /** The inset of a title without an icon or mark. Rows read it when they are created. */
  public get ItemInset(): number {
    return this.m_itemInset;
  }
  public set ItemInset(inset: number) {
    this.m_itemInset = inset;
  }

  /** Whether a menu that is shown at a point points at it with an arrow. */
  SetShowContextArrow(show: boolean): void {
    this.m_showContextArrow = show;
  }

  /** The view with the menu's rows. Null in a menu without items. */
  GetMenuContext(): ContextMenuContentView | null {
    return this.m_contextMenuContent;
  }

  GetMaxButtonWidth(): number {
    return this.m_maxButtonWidth;
  }

  /** The function receives the index of the picked item, counting separators. It replaces the previous function. */
  SetChoicePickedFunction(onChoicePicked: (index: number) => void): void {
    if (this.m_contextMenuContent) this.m_contextMenuContent.OnChoicePicked = (index) => onChoicePicked(index);
  }

  // Rows

  private buildContextMenu(content: ContextMenuContentView, items: readonly ContextMenuItem[]): void {
    content.SetNumChoices(items.length);
    const widths = items.map((item, index) =>
      item.Separator ? this._BuildSeparator(content, index) : this._BuildRow(content, index, item),
    );
    this.m_maxButtonWidth = Math.max(0, ...widths);
  }

  private _BuildSeparator(content: ContextMenuContentView, index: number): number {
    const { ContextMenuSeparatorHeight, ContextMenuSeparatorInset } = LayoutScheme.Current;
    const button = content.GetButton(index)!;
    describeAs(button, { role: 'separator' });
    button.SetEnabled(false);
    button.SetHeight(ContextMenuSeparatorHeight);
    const line = new View();
    line.SetHeight(1);
    line.SetBackgroundColor(ColorScheme.Current.ContextMenuSeparator);
    line.SetDisablePointerEvents();
    line.LeftEdgeMidpoint().Align(button.LeftEdgeMidpoint(), ContextMenuSeparatorInset);
    line.RightEdgeMidpoint().Align(button.RightEdgeMidpoint(), ContextMenuSeparatorInset);
    button.AddView(line);
    return 0;
  }

  /** Returns the width that the row needs. */
  private _BuildRow(content: ContextMenuContentView, index: number, item: ContextMenuItem): number {
    const { ContextMenuItemHeight, ContextMenuIconSize, SmallMargin } = LayoutScheme.Current;
    const button = content.GetButton(index)!;
    const hasMark = Boolean(item.Icon || item.MenuMark);
    button.SetHeight(ContextMenuItemHeight);
    let width = 0;
    if (item.Title) {
      content.SetTitleAt(index, item.Title);
      width += this._FitTitle(button, item.Title);
    }
    if (hasMark) {
      width += ContextMenuIconSize + SmallMargin;
    }
    const icon = item.Icon ?? findMarkIcon(item.MenuMark);
    if (icon) content.SetIconAt(index, icon);
    else this._InsetTitle(button, hasMark);
    button.SetEnabled(item.Enabled ?? true);
    return width;
  }

  private _FitTitle(button: Button, title: string): number {
    const { ContextMenuButtonTextSize, SmallMargin } = LayoutScheme.Current;
    const label = button.GetLabelView()!;
    label.SetTextSize(ContextMenuButtonTextSize);
    return label.MeasureText(title, TITLE_WIDTH_FACTOR * ContextMenuButtonTextSize) + SmallMargin + this.m_itemInset;
  }

  /** A mark without a picture still takes up space, so that the title lines up with those of marked rows. */
  private _InsetTitle(button: Button, hasMark: boolean): void {
    const { ContextMenuIconSize, VerySmallMargin } = LayoutScheme.Current;
    const roomForMark = hasMark ? ContextMenuIconSize + VerySmallMargin : 0;
    button.GetLabelView()?.AlignLeftToLeft(button, this.m_itemInset + roomForMark);
  }

  // On the screen

  override PrepareForPresentation(
    container: ContainerView,
    ...options: [
      isModal?: boolean,
      backingColor?: PackedColor | null,
      dismissWhenTouchedOutside?: boolean,
      hideModalBackingView?: boolean,
    ]
  ): void {
    super.PrepareForPresentation(container, ...options);
    this._ScrollIfHigherThan(container.GetHeight());
    this._DismissWhenWidthChanges(container);
  }

  /** What the menu belongs to then moves. A change of the height alone comes from the on-screen keyboard. */
  private _DismissWhenWidthChanges(container: ContainerView): void {
    const width = container.GetWidth();
    if (this.__destroyed || width <= 0) return;
    this.Lifetime.Listen(uiContext().GetDefaultViewContext(), 'VLC', () => {
      if (container.GetWidth() !== width) this.Dismiss();
    });
  }

  /** A container that has not been laid out yet has a height of 0. */
  private _ScrollIfHigherThan(room: number): void {
    const content = this.m_contextMenuContent;
    if (!content || this.__destroyed || room <= 0 || this.m_height <= room) return;
    const scroller = new VerticalScrollView();
    this._FillFrame(scroller);
    this.AddView(scroller);
    this.SetHeight(room);
    content.ChangeParent(scroller);
    content._UnsetBottomDependency();
    content.AlignLeftToLeft(scroller);
    content.AlignTopToTop(scroller);
    content.AlignRightToRight(scroller);
    content.SetHeight(content.GetButtonHeights());
  }

  /** Shows the menu, modal, at a point of the screen. Without the arrow the point is always its top left corner. */
  ShowAt(x: number, y: number, position: PresentForContextPosition): void {
    this.PresentForContextAtXY(x, y, position, OPAQUE_BLACK, true);
  }

  override PresentForContextAtXY(
    x: number,
    y: number,
    position: PresentForContextPosition,
    arrowColor: PackedColor,
    isModal: boolean,
  ): void {
    const container = defaultContainer();
    if (!container || this.__destroyed) return;
    this.PrepareForPresentation(container, isModal, TRANSPARENT);
    const arrow = this.m_showContextArrow ? ARROWS.get(position) : undefined;
    if (arrow) this._AddArrow(container, x, y, arrow, arrowColor);
    else if (!this.m_showContextArrow || position === PresentForContextPosition.BottomRight) {
      placeAt(this, container, x, y);
    }
    container.AddView(this);
    this.BringToFront();
  }

  private _AddArrow(
    container: ContainerView,
    x: number,
    y: number,
    { icon, size, offset, alignMenu }: ArrowPlacement,
    color: PackedColor,
  ): void {
    const arrow = CreateResourceIconView(icon, color, ...size);
    placeAt(arrow, container, x + offset[0], y + offset[1]);
    alignMenu(this, arrow);
    container.AddView(arrow);
    this.m_contextArrow = arrow;
  }

  /** Removes the arrow. Code that replaces this hook on a menu with an arrow must remove the arrow itself. */
  override OnDismiss(): void {
    this.m_contextArrow?._RemoveFromParent();
    this.m_contextArrow = null;
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'menu' };
  }
}

function findMarkIcon(mark: MenuMark | null | undefined): Path | null {
  const icon = mark ? MARK_ICONS.get(mark) : undefined;
  return icon ? new PlatformResourcePath(icon) : null;
}

function placeAt(view: View, container: ContainerView, x: number, y: number): void {
  view.AlignLeftToLeft(container, x);
  view.AlignTopToTop(container, y);
}
