/*
 * Decides what the right-press toolbar offers. Selection messages keep one flag up to date, and a
 * request for items reads that flag to choose between tools for the selection and tools that undo
 * hiding or isolating, which depend on the legend's data. A press on an item closes the toolbar
 * and then starts its tool.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { Promise } from '../../pyxclientfx/core/Promise';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import type { IToolbarItem } from '../../pyxclientfx/toolbars/items/IToolbarItem';
import { ToolbarCommandItem } from '../../pyxclientfx/toolbars/items/ToolbarCommandItem';
import type { IContextualToolbarProvider } from '../../pyxclientfx/toolbars/rightpress/ContextualToolbarManager';
import { HiddenObjects } from './legend/DisplayItem';
import type { LegendData } from './legend/LegendData';
import { toolStrings } from './strings';

const texts = toolStrings.Texts;

/** Offers in the right-press toolbar what can be done to the selection, or without one, what can be undone. */
export class DisplayToolsProvider implements IContextualToolbarProvider {
  /**
   * Stays false until the first selection message arrives, so until then the undo items are
   * offered.
   */
  private m_hasSelection = false;

  constructor(private readonly m_legend: LegendData) {
    // The selection count includes what only the other of two compared versions has.
    PyxClientFx.Messages.AddHandlerFunction('Tessivane.Message.SelectionChanged', (message) => {
      this.m_hasSelection = message.GetData().elementIds.length > 0;
    });
  }

  GetMenuItems(): IToolbarItem[] | null {
    const items = this.m_hasSelection ? createSelectionItems() : this._CreateUndoItems();
    // Null instead of an empty list tells the caller that there is nothing to offer, as when
    // nothing is selected, hidden or isolated.
    return items.length > 0 ? items : null;
  }

  private _CreateUndoItems(): IToolbarItem[] {
    const { hiddenItems, isolatedItems } = this.m_legend;
    const items: IToolbarItem[] = [];
    // The hidden items can be of other types too. One entry for an element is enough for the
    // button, while a list without any leaves it out.
    if (hiddenItems.some(({ type }) => type === HiddenObjects.Element))
      items.push(createItem('ShowHidden', 'tool_show_hidden.png', texts.TOOLTIP_ShowHidden));
    if (isolatedItems.length > 0)
      items.push(createItem('ClearIsolated', 'tool_clear_isolation.png', texts.TOOLTIP_ClearIsolated));
    return items;
  }
}

function createSelectionItems(): IToolbarItem[] {
  return [
    createItem('Hide', 'tool_hide.png', texts.TOOLTIP_HideSelection),
    createItem('Isolate', 'tool_isolate.png', texts.TOOLTIP_IsolateSelection),
    createItem('IsolateGrayed', 'tool_isolate_grayed.png', texts.TOOLTIP_IsolateSelectionGrayed),
    createItem('HideIsolateAppearance', 'tool_appearance.png', texts.TOOLTIP_RecolorSelection),
  ];
}

/** Closes the toolbar, whose items no longer suit the situation once the tool has run. */
class ClosingCommandItem extends ToolbarCommandItem {
  override _OnItemStart(): Promise<boolean> {
    // Without a frontstage or a toolbar nothing is closed, and the tool still starts.
    getManager().Frontstage()?.GetRightPressToolbar()?.Hide();
    return super._OnItemStart();
  }
}

function createItem(toolId: string, icon: string, text: string): IToolbarItem {
  const path = new ResourcePath(icon);
  const description = { label: text, tooltip: text, desktopIconPath: path, touchIconPath: path };
  // The prefix completes the tool's id, so 'Hide' becomes 'TessivaneTools:Hide'. Object.assign
  // returns the same item that it fills.
  return Object.assign(new ClosingCommandItem(`TessivaneTools:${toolId}`), description);
}
