import { Button } from '../controls/buttons/Button';
import { LayoutScheme } from '../theming/LayoutScheme';
import type { TaskManager } from './TaskManager';
import type { TaskManagerItem } from './TaskManagerItem';

/** The base of the buttons that the task manager shows outside its toolbars. A subclass supplies looks and action. */
export class TaskManagerItemButtonControl extends Button {
  constructor(
    public readonly m_taskManager: TaskManager,
    readonly m_item: TaskManagerItem,
  ) {
    super();
    const { ButtonSize } = LayoutScheme.Current.Toolbar;
    this.SetDimensions(ButtonSize, ButtonSize);
    this.SetPlatformTargetId(m_item.GetLookupId());
    this.SetTooltip(m_item.tooltip);
  }
}
