import type { Path } from '../../images/paths/Path';
import type { ToolbarFunctionalItem } from '../items/ToolbarFunctionalItem';
import type { Toolbar } from '../Toolbar';
import { AbstractToolbarButtonControl, iconPathOf } from './AbstractToolbarButtonControl';
import type { ToolbarButtonStyle } from './ToolbarButtonStyle';

/** The button that starts an item, and records it in the toolbar's history when the start succeeds. */
export class ToolbarFunctionalItemButtonControl extends AbstractToolbarButtonControl {
  constructor(
    private readonly m_functionalItem: ToolbarFunctionalItem,
    style: ToolbarButtonStyle,
    private readonly m_toolbar: Toolbar,
  ) {
    super(style);
    this.Initialize();
    this.SetTooltip(m_functionalItem.tooltip);
    this.Refresh();
    this.Lifetime.Listen(m_functionalItem, 'Refresh', () => this.Refresh());
  }

  Refresh(): void {
    this.SetActive(this.m_functionalItem.IsActive());
    this.SetEnabled(this.m_functionalItem.IsEnabled());
  }

  override OnButtonPressed(): void {
    const { m_functionalItem: item, m_toolbar: toolbar } = this;
    // The start may rebuild the toolbar and so destroy this button: the toolbar waits for the result.
    const started = toolbar.Lifetime.Guard(item.Start().Catch(() => false));
    if (toolbar.HasOpenedPanel()) toolbar.CloseGroupPanel();
    started.Then((success) => {
      if (!success) return;
      toolbar.SaveToHistory(item);
      toolbar.UpdateHistory();
    });
  }

  override _GetItemId(): string {
    return this.m_functionalItem.GetItemId();
  }
  override _GetIconPath(): Path | undefined {
    return iconPathOf(this.m_functionalItem);
  }
  override _GetLabel(): string | undefined {
    return this.m_functionalItem.label;
  }
}
