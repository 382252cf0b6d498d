/*
 * Builds a button for each drawer item whenever `ShowItems` runs, and sizes the pane to fit them.
 * The buttons share one `TabDrag` with the rest of the tab, which tells drags from presses;
 * pointer and keyboard presses both end in `m_onItemPressed`. That callback can lead to another
 * `ShowItems`, so code that runs after it must not rely on the button that was pressed.
 */
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { ColorScheme } from '../../core/ColorScheme';
import { uiContext } from '../../core/uiContext';
import { pressByKeyboard } from '../../helpers/pressByKeyboard';
import { CreateResourceIconView } from '../../helpers/views';
import type { DrawerItem } from '../DrawerItem';
import { centreAlong, type Edge, setSizeAlong, tie } from '../edges';
import { PyxClientFxUiDrawerButton } from './PyxClientFxUiDrawerButton';
import type { TabDrag } from './TabDrag';
import { getTabSettings, TabSize } from './tabLook';

const { buttonSize, itemSpacing } = TabSize;
const NO_ICON_COLOR = 0x808080ff;

export type ItemPressAction = (item: DrawerItem, hasClosedDrawer: boolean) => void;

/** The row or column of a drawer's tab that has a button for each pane. */
export class SelectorPane extends ContainerView {
  /**
   * Null while no shown item is selected.
   */
  private m_selectedButton: PyxClientFxUiDrawerButton | null = null;

  constructor(
    private readonly m_edge: Edge,
    private readonly m_drag: TabDrag,
    private readonly m_onItemPressed: ItemPressAction,
  ) {
    super();
    this.Configure({ id: 'SelectorPane', width: buttonSize, height: buttonSize });
  }

  /** Replaces all buttons; there are only a few. */
  ShowItems(items: readonly DrawerItem[], selected: DrawerItem | null): void {
    this.RemoveAllViews();
    this.m_selectedButton = null;
    const { DrawerSelectedIcon, DrawerUnselectedIcon } = ColorScheme.current;
    for (const [index, item] of items.entries()) {
      const button = this._CreateButton(item, item === selected ? DrawerSelectedIcon : DrawerUnselectedIcon);
      // With buttons of 48 and gaps of 8, the first three start at 8, 64 and 120.
      tie(button, this.m_edge.start, this, this.m_edge.start, itemSpacing + index * (buttonSize + itemSpacing));
      tie(button, this.m_edge.inner, this);
      // The highlight is added before its button, so that it lies behind the icon.
      if (item === selected) this._MarkAsSelected(button);
      this.AddView(button);
    }
    // Counts a gap at both ends: three items take 3 * 56 + 8 = 176, and an empty list leaves 8.
    setSizeAlong(this.m_edge, this, items.length * (buttonSize + itemSpacing) + itemSpacing);
  }

  private _CreateButton(item: DrawerItem, color: PackedColor): PyxClientFxUiDrawerButton {
    const button = new PyxClientFxUiDrawerButton();
    // An icon set on the item itself takes precedence over the one that it can supply.
    const icon = item.m_drawerIcon ?? item.GetDrawerIconPath?.();
    if (icon) {
      button.SetIconPath(icon, color);
      button.SetPlatformTargetId(`Button_${icon}`);
    } else {
      button.SetBackgroundColor(NO_ICON_COLOR);
    }
    if (item.m_drawerTooltip) button.SetTooltip(item.m_drawerTooltip);
    this.m_drag.AddPart(button, (hasClosedDrawer) => this.m_onItemPressed(item, hasClosedDrawer));
    // A key press involves no drag, so it can't have closed the drawer beforehand.
    pressByKeyboard(button, () => {
      this.m_onItemPressed(item, false);
      // The press has replaced all buttons.
      this.m_selectedButton?.SetFocus();
    });
    // Must follow `AddPart`, which assigns its own enter and leave handlers and would overwrite
    // these.
    tintOnHover(button, color);
    return button;
  }

  private _MarkAsSelected(button: PyxClientFxUiDrawerButton): void {
    this.m_selectedButton = button;
    button.isCurrent = true;
    const settings = getTabSettings(this.m_edge);
    // Measures 64 along the tab, so it reaches 8 beyond the button at both ends and fills the gaps
    // there.
    const highlight = CreateResourceIconView(
      settings.selectedBackgroundImage,
      ColorScheme.current.DrawerHandleSelected,
      settings.selectedBackgroundWidth,
      settings.selectedBackgroundHeight,
    );
    centreAlong(this.m_edge, highlight, button);
    tie(highlight, this.m_edge.inner, button);
    this.AddView(highlight);
  }
}

/** Only the Windows desktop host shows where the mouse is. */
export function tintOnHover(button: PyxClientFxUiDrawerButton, restingColor: PackedColor): void {
  if (!uiContext().IsWpfPlatform()) return;
  const tint = (color: PackedColor, isTouch: boolean) => {
    // Looks up the icon view at the time of the event, since `SetIconPath` may have replaced it; a
    // button without an icon stays as it is.
    if (!isTouch) button.imageView?.SetIconColor(color);
    return true;
  };
  button.OnPointerEnter = (_x, _y, _pointerId, isTouch) => tint(ColorScheme.current.DrawerMouseOverIcon, isTouch);
  button.OnPointerLeave = (_x, _y, _pointerId, isTouch) => tint(restingColor, isTouch);
}
