/*
 * Creates the properties pane, offers it to other code through `TessivaneUi`, and opens or turns
 * off its widget as the selection count changes. `_Initialize` must run before `Update`, which
 * needs the pane.
 */
import { WidgetState } from '../../pyxclientfx/configurableui/enums';
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { FullHeightWidget } from '../kit/bars/FullHeightWidget';
import { TessivaneUi } from '../shell/TessivaneUi';
import { PropertiesPane } from './PropertiesPane';

const INSET = 2;

/** Holds the properties pane. It opens when something is selected, and turns off when nothing is. */
export class PropertiesWidget extends FullHeightWidget {
  propertiesPane: PropertiesPane;

  override _Initialize(): void {
    super._Initialize();
    const pane = new PropertiesPane();
    pane.FitInView(this, INSET, INSET, INSET, INSET);
    this.propertiesPane = pane;
    TessivaneUi.PropertiesPane = pane;
    // Another widget may have stored its own pane by the time this one ends, and the comparison
    // keeps that entry from being cleared.
    this.Lifetime.Add(() => {
      if (TessivaneUi.PropertiesPane === pane) TessivaneUi.PropertiesPane = null;
    });
    this.Lifetime.OnWholeMessage('Tessivane.Message.SelectionCount', (message) => this.OnSelectionCount(message));
  }

  /**
   * A widget that is not off keeps its state when more is selected.
   */
  private OnSelectionCount(message: Message<'Tessivane.Message.SelectionCount'>): void {
    if (message.GetData().selectionCount === 0) this.ChangeWidgetState(WidgetState.Off);
    else if (this.GetCurrentState() === WidgetState.Off) this.ChangeWidgetState(WidgetState.Open);
  }

  Update(): void {
    this.propertiesPane.Refresh();
  }
}
