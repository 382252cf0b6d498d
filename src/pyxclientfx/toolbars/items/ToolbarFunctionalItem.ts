/*
 * Gives an item a start and an end. The public methods hand over to underscored hooks, which
 * subclasses override, and return the hook's promise unchanged. The item's view is a button whose
 * style depends on where it is shown.
 */
import { Promise } from '../../core/Promise';
import type { View } from '../../views/View';
import type { ToolbarButtonStyle } from '../buttons/ToolbarButtonStyle';
import { ToolbarButtonWithLabelStyle } from '../buttons/ToolbarButtonWithLabelStyle';
import { ToolbarButtonWithoutLabelStyle } from '../buttons/ToolbarButtonWithoutLabelStyle';
import { ToolbarFunctionalItemButtonControl } from '../buttons/ToolbarFunctionalItemButtonControl';
import { ToolbarHistoryItemButtonStyle } from '../buttons/ToolbarHistoryItemButtonStyle';
import { ToolbarItemType } from '../enums';
import type { Toolbar } from '../Toolbar';
import { ToolbarButtonItem } from './ToolbarButtonItem';

/** An item that can be started and ended. Either has succeeded when its promise is fulfilled with a truthy value. */
export class ToolbarFunctionalItem extends ToolbarButtonItem {
  Start(byTouch = false): Promise<unknown> {
    return this._Start(byTouch);
  }
  End(): Promise<unknown> {
    return this._End();
  }

  /**
   * Resolves to false, which counts as not succeeded, so a subclass without its own hook has a
   * start that fails without rejecting.
   */
  _Start(_byTouch: boolean): Promise<unknown> {
    return Promise.Resolve(false);
  }
  _End(): Promise<unknown> {
    return Promise.Resolve(false);
  }

  override CreateItemView(type: ToolbarItemType, toolbar: Toolbar, history = false): View {
    return new ToolbarFunctionalItemButtonControl(this, createStyle(type, history), toolbar);
  }
}

function createStyle(type: ToolbarItemType, history: boolean): ToolbarButtonStyle {
  // History is tested before the type, so a history button gets its own style even for the toolbar
  // type.
  if (history) return new ToolbarHistoryItemButtonStyle();
  return type === ToolbarItemType.Toolbar ? new ToolbarButtonWithoutLabelStyle() : new ToolbarButtonWithLabelStyle();
}
