import { LayoutScheme } from '../theming/LayoutScheme';
import type { View } from '../views/View';
import type { TaskManager } from './TaskManager';

/**
 * Places the main button in a corner of the task manager, the common items beside it and the items below it. Without a
 * main button its square stays free.
 */
export abstract class TaskManagerLayoutHandler {
  abstract IsRightToLeftLayout(): boolean;

  LayoutApplicationButton(button: View, taskManager: TaskManager): void {
    this._PlaceFromCorner(button, taskManager, 0, 0);
  }

  LayoutCommonItemsToolbar(toolbar: View, taskManager: TaskManager): void {
    this._PlaceFromCorner(toolbar, taskManager, cornerSize(), 0);
    if (this.IsRightToLeftLayout()) toolbar.AlignLeftToLeft(taskManager);
    else toolbar.AlignRightToRight(taskManager);
    toolbar.SetHeight(LayoutScheme.Current.Toolbar.ButtonSize);
  }

  LayoutItemsToolbar(toolbar: View, taskManager: TaskManager): void {
    this._PlaceFromCorner(toolbar, taskManager, 0, cornerSize());
    toolbar.AlignBottomToBottom(taskManager);
    toolbar.SetWidth(LayoutScheme.Current.Toolbar.ButtonSize);
  }

  /** Lines the buttons up in the angle between the two toolbars. */
  LayoutButtons(buttons: readonly View[], taskManager: TaskManager): void {
    const step = LayoutScheme.Current.Toolbar.ButtonSize + LayoutScheme.Current.SmallMargin;
    for (const [index, button] of buttons.entries())
      this._PlaceFromCorner(button, taskManager, cornerSize() + index * step, step);
  }

  private _PlaceFromCorner(view: View, taskManager: TaskManager, x: number, y: number): void {
    if (this.IsRightToLeftLayout()) view.AlignRightToRight(taskManager, x);
    else view.AlignLeftToLeft(taskManager, x);
    view.AlignTopToTop(taskManager, y);
  }
}

export class TopLeftLayoutHandler extends TaskManagerLayoutHandler {
  IsRightToLeftLayout(): boolean {
    return false;
  }
}

export class TopRightLayoutHandler extends TaskManagerLayoutHandler {
  IsRightToLeftLayout(): boolean {
    return true;
  }
}

/** The main button's side and the margin after it. */
export function cornerSize(): number {
  return LayoutScheme.Current.TaskManager.AppButtonSize + LayoutScheme.Current.SmallMargin;
}
