/*
 * Stacks a drop-down, a bar with two buttons and the work package tree, each placed against the
 * one above it, so SetupContent must create them in that order. The grey-out button sends the
 * opposite of the state that the host last confirmed, and changes its own state and icon only when
 * the reply arrives.
 */
import { ActionButton } from '../../pyxclientfx/controls/buttons/ActionButton';
import { LOGI } from '../../pyxclientfx/core/log';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import type { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { IconToolButton } from '../kit/buttons/IconToolButton';
import { LayoutScheme } from '../kit/theme/LayoutScheme';
import { Theme } from '../kit/theme/Theme';
import { BrowserPanel, NARROW_BAR_WIDTH, TRANSPARENT } from './BrowserPanel';
import { Icons } from './Icons';
import { browserStrings } from './strings';

const VISIBLE_OPTIONS = 4;

const texts = browserStrings.Texts;

/** Shows the tree of work packages, and can grey out all but the selection. It is not registered for any screen. */
export class WorkPackagePanel extends BrowserPanel {
  private m_grayoutButton: IconToolButton;
  /** True while greying is on, when a press would switch it off. */
  private m_grayoutOff = false;

  SetupContent(): void {
    this.m_title = this._CreateDropDown();
    this.m_title.AlignLeftToLeft(this, LayoutScheme.smallMargin);
    this.m_title.AlignTopToTop(this, LayoutScheme.smallMargin);
    this.m_title.SelectOption(1);
    this.m_title.SetVisibleOptionRowsCount(VISIBLE_OPTIONS);
    this.AddView(this.m_title);

    this.m_toolbar = this.CreateToolbar();
    // The bar hangs below the drop-down here, whereas ComponentHierarchyPanel puts the drop-down
    // inside its bar.
    this.m_toolbar.LeftTopCorner().Align(this.m_title.LeftBottomCorner());
    this.AddView(this.m_toolbar);

    const tree = this._PlaceTree('WorkPackages');
    // Unlike ComponentHierarchyPanel, this panel sets no propagation and no default check state
    // before it loads the tree.
    tree.Update();
    tree.Refresh();
  }

  private CreateToolbar(): ContainerView {
    // This button goes onto the panel itself, at the top right, and not into the bar that the
    // method returns.
    this._AddWidgetStateButton();
    this.Lifetime.Own(new IconToolButton(null, Icons.Settings, '', true)).Hide();
    const tooltip = texts.TOOL_TOOLTIP_GrayoutSelection;
    this.m_grayoutButton = new IconToolButton(() => this.OnGrayoutClicked(), Icons.Grayout, tooltip, true);
    this.m_grayoutButton.SetBackgroundColor(TRANSPARENT);

    const bar = new ContainerView();
    bar.SetDimensions(NARROW_BAR_WIDTH, LayoutScheme.iconButtonSize);
    const collapseButton = this._CreateCollapseButton(texts.FSTAB_LABEL_CollapseAll);
    collapseButton.LeftEdgeMidpoint().Align(bar.LeftEdgeMidpoint());
    // The buttons form a chain from the left edge of the bar: first collapse, then grey out.
    this.m_grayoutButton.LeftEdgeMidpoint().Align(collapseButton.RightEdgeMidpoint());
    bar.AddView(collapseButton);
    bar.AddView(this.m_grayoutButton);
    return bar;
  }

  private _AddWidgetStateButton(): void {
    const tooltip = texts.FSTAB_TOOLTIP_WidgetState;
    const button = new ActionButton(() => this.OpenWidgetStateSelector(), Icons.WidgetState, tooltip);
    button.SetBackgroundColor(TRANSPARENT);
    button.SetHeight(LayoutScheme.iconButtonSize);
    button.AlignRightToRight(this, LayoutScheme.smallMargin);
    button.AlignTopToTop(this, LayoutScheme.smallMargin);
    this.AddView(button);
  }

  /**
   * Ignores the position, so every option would read the same.
   */
  OnDropDownConfigureOptionView(view: TextView, _position: number): void {
    this._ShowOption(view, texts.FSTAB_LABEL_ComponentTree);
  }

  /** The button changes only once the host has confirmed. */
  private OnGrayoutClicked(): void {
    // The first press finds false and sends enable: true. Once that is confirmed, the next press
    // finds true and sends enable: false.
    const enable = !this.m_grayoutOff;
    this.Lifetime.Send('ItemsBrowser.Message.GrayoutSelection', { enable }).Then(
      () => {
        this.m_grayoutOff = enable;
        // The icon stands for what the next press does, so it is the "off" icon while greying is
        // on. If the request fails, the field and the icon both keep their old state and the
        // reason is only logged.
        const icon = new ResourcePath(enable ? Icons.Grayout_off : Icons.Grayout);
        this.m_grayoutButton.SetIcon(icon, Theme.foregroundColor, LayoutScheme.iconButtonIconSize);
      },
      (reason) => LOGI(`ItemsBrowser.Message.GrayoutSelection error: ${JSON.stringify(reason)}`),
    );
  }

  /** Refreshes the tree the first time only. */
  OnOpen(): void {
    if (this.m_shouldUpdate) this.Refresh();
    this.m_shouldUpdate = false;
  }
}
