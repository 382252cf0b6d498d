/*
 * Connects a group item to the toolbar's panel: a press opens the panel, closes it or moves an
 * open one to this group. The active flag marks the button whose panel is open, and drives its
 * look, its expanded state in the description and the choice made on the next press. On top of the
 * base button it adds a chevron, which takes the same state colours and moves with the label. A
 * history tray can be attached later and is collapsed when the panel opens.
 */
import { ButtonState } from '../../core/enums';
import type { KeyEvent } from '../../core/input/KeyEvent';
import { IconView } from '../../images/IconView';
import type { Path } from '../../images/paths/Path';
import type { ViewDescription } from '../../views/ViewDescription';
import type { ToolbarHistoryTray } from '../history/ToolbarHistoryTray';
import { TrayHover } from '../history/TrayHover';
import type { ToolbarGroupItem } from '../items/ToolbarGroupItem';
import type { Toolbar } from '../Toolbar';
import { AbstractToolbarButtonControl, iconPathOf } from './AbstractToolbarButtonControl';
import { rowLabelInset } from './decorations';
import type { ToolbarButtonStyle } from './ToolbarButtonStyle';

const GAP_BEFORE_CHEVRON = 4;

/** The button that shows a group in the toolbar's panel. It is active while the panel that it opened is open. */
export class ToolbarGroupItemButtonControl extends AbstractToolbarButtonControl {
  /**
   * Field initialisers run after `super` and before `Initialize`, so the chevron exists by the
   * time a state change or a label layout reaches the overrides below.
   */
  private readonly m_expandArrowIcon = new IconView();
  private readonly m_expandArrowIconShadow = new IconView();
  private m_trayHover: TrayHover | null = null;

  constructor(
    private readonly m_groupItem: ToolbarGroupItem,
    style: ToolbarButtonStyle,
    readonly m_toolbar: Toolbar,
  ) {
    super(style);
    this.Initialize();
    this.SetTooltip(m_groupItem.tooltip);
    style.ConfigureExpandArrow(this, this.m_expandArrowIcon, this.m_expandArrowIconShadow);
    this._AddWithShadow(this.m_expandArrowIcon, this.m_expandArrowIconShadow);
    this.Refresh();
    this.Lifetime.Listen(m_groupItem, 'Refresh', () => this.Refresh());
  }

  Refresh(): void {
    const toolbar = this.m_toolbar;
    // A refreshed group closes its own panel first, while a panel opened by another button stays
    // open.
    if (toolbar.GetActiveGroupButton() === this && toolbar.HasOpenedPanel()) toolbar.CloseGroupPanel();
    this.SetEnabled(this.m_groupItem.IsEnabled());
  }

  /** From now on hovering over the button expands this tray, in place of an earlier one. */
  RegisterHistoryTray(historyTray: ToolbarHistoryTray, isHorizontal: boolean, toRightOrDown: boolean): void {
    // The earlier hover link is released first, or hovering would go on driving the old tray as
    // well.
    this.m_trayHover?.Release();
    this.m_trayHover = new TrayHover(this, historyTray, { isHorizontal, toRightOrDown });
  }

  /** A row inside the open panel shows its group as the next level, and does not become active. */
  override OnButtonPressed(): void {
    const toolbar = this.m_toolbar;
    if (this.IsActive()) {
      toolbar.CloseGroupPanel();
      return;
    }
    // With a panel already open this block is skipped: the button stays inactive and only the
    // group shown in the panel changes.
    if (!toolbar.HasOpenedPanel()) {
      this.SetActive(true);
      toolbar.OpenGroupPanel(this);
      this.m_trayHover?.CollapseNow();
    }
    toolbar.RegisterPanelActiveGroup(this.m_groupItem);
  }

  override OnKeyUp(event: KeyEvent): boolean {
    // The order matters: the pressed state is read before `super` handles the key, and the panel
    // is checked after it. A panel opened by this very key then gets the focus on its first item.
    const wasPressed = this.IsPressed();
    const isHandled = super.OnKeyUp(event);
    if (wasPressed && this.m_toolbar.HasOpenedPanel()) this.m_toolbar.GetGroupPanel()?.FocusFirstItem();
    return isHandled;
  }

  override _Describe(): ViewDescription {
    // Being active means an open panel here, so it is reported as expanded and not as current.
    return { ...super._Describe(), isCurrent: false, isExpanded: this.IsActive() };
  }

  override OnButtonStateChanged(state: ButtonState): boolean {
    super.OnButtonStateChanged(state);
    this.m_expandArrowIcon.SetIconColor(this.m_style.GetForegroundColor(state));
    this.m_expandArrowIconShadow.SetIconColor(this.m_style.GetForegroundShadowColor(state));
    return false;
  }

  override _OnLabelLayoutChanged(left: number, top: number, width: number, height: number): void {
    super._OnLabelLayoutChanged(left, top, width, height);
    // With an icon margin of 8, an icon of 24 and a label of 60, the chevron starts at 40 + 60 + 4
    // = 104. Its shadow is aligned to it and needs no inset of its own. Only a style that listens
    // to its label leads here.
    this.m_expandArrowIcon.SetLeftInset(rowLabelInset() + width + GAP_BEFORE_CHEVRON);
  }

  /** The button of an open group keeps its look while it is hovered or focused. */
  override _GetButtonStatesPriorityList(): ButtonState[] {
    const { Disabled, Pressed, Active, Focused, MouseOver, Normal } = ButtonState;
    return [Disabled, Pressed, Active, Focused, MouseOver, Normal];
  }

  override _GetItemId(): string {
    return this.m_groupItem.GetItemId();
  }
  override _GetIconPath(): Path | undefined {
    return iconPathOf(this.m_groupItem);
  }
  override _GetLabel(): string | undefined {
    return this.m_groupItem.label;
  }
}
