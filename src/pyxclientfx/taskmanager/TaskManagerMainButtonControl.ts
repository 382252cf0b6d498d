import { StageType } from '../configurableui/enums';
import { getManager } from '../configurableui/getManager';
import { stageOf } from '../configurableui/stages/stageOf';
import { Button } from '../controls/buttons/Button';
import type { PackedColor } from '../core/colors';
import { ButtonState, LinearGradientOrientation } from '../core/enums';
import { VaAssert } from '../core/log';
import { IconView } from '../images/IconView';
import { PlatformResourcePath } from '../images/paths/PlatformResourcePath';
import { ResourcePath } from '../images/paths/ResourcePath';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import { LinearGradient } from '../theming/LinearGradient';
import type { View } from '../views/View';
import type { TaskManager } from './TaskManager';
import type { TaskManagerTask } from './TaskManagerTask';

const STRINGS = 'taskManager';
const MENU_MARK = { width: 12, height: 48 };

const LOWEST_OPACITY = 0.01;

/**
 * The large button in the task manager's corner. It shows the active task and opens the backstage, or it leads back from
 * a temporary or modal stage. Dragging it to the left fades the zones and then minimizes the stage.
 */
export class TaskManagerMainButtonControl extends Button {
  private readonly m_halfMenuIcon = new IconView();
  /** Where the pointer went down, and the zones that the drag fades. Null while there is no drag. */
  private m_drag: { startX: number; zones: View | null } | null = null;
  /** Measured before the button follows the pointer, which shifts the coordinates that the pointer hooks get. */
  private m_dragDistance = 0;

  constructor(private readonly m_taskManager: TaskManager) {
    super();
    const { AppButtonSize, AppButtonBorderWidth, AppButtonCornerRadius } = LayoutScheme.Current.TaskManager;
    const mark = this.m_halfMenuIcon;
    mark.SetPath(new PlatformResourcePath('taskmanager/menuhalf_light_12x48.png'));
    mark.SetDimensions(MENU_MARK.width, MENU_MARK.height);
    mark.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    this.AddView(mark);
    this.SetPlatformTargetId(`${m_taskManager.GetConfigurableUiControlId()}_MainButton`);
    this.SetDragAlongXAxisOnPointerEvent(false, false);
    this.SetDimensions(AppButtonSize, AppButtonSize);
    this.SetBorderWidth(AppButtonBorderWidth);
    this.SetCornerRadius(AppButtonCornerRadius);
    this.UpdateStyle();
  }

  override OnDestroy(): void {
    this._EndDrag();
    super.OnDestroy();
  }

  // Looks

  GetIconColor(state: ButtonState): PackedColor {
    const colors = ColorScheme.Current.TaskManager;
    if (state === ButtonState.MouseOver) return colors.ApplicationButtonIcon_Hover;
    return state === ButtonState.Pressed ? colors.ApplicationButtonIcon_Pressed : colors.ApplicationButtonIcon;
  }

  override _OnApplyStyle(state: ButtonState): void {
    // The base constructor calls this before the fields are set; this constructor calls it again.
    if (!this.m_taskManager) return;
    const colors = ColorScheme.Current.TaskManager;
    const isPressed = state === ButtonState.Pressed;
    const gradient = [colors.ButtonBackgroundGradientTop, colors.ButtonBackgroundGradientBottom];
    if (isPressed) this.SetBackgroundColor(colors.ButtonBackground_Pressed);
    else this.SetBackgroundGradient(new LinearGradient(LinearGradientOrientation.Top_Bottom, gradient));
    this.SetBorderColor(isPressed ? colors.ApplicationButtonBorder_Pressed : colors.ApplicationButtonBorder);
    this.UpdateIcon();
  }

  /** A task without a usable icon leaves the icon as it is. */
  protected UpdateIcon(activeTask: TaskManagerTask | null = null): void {
    const stage = stageOf(this.m_taskManager);
    const leadsBack = stage?.Type === StageType.Modal || !!stage?.PreviousStage;
    const color = this.GetIconColor(this.GetCurrentState());
    const icon = leadsBack
      ? new PlatformResourcePath('taskmanager/previous_light_48.png')
      : iconOf(activeTask ?? this.m_taskManager.GetActiveTask());
    if (icon) this.SetIcon(icon, color, LayoutScheme.Current.TaskManager.AppButtonIconSize);
    this.SetLocalizedTooltip(leadsBack ? 'TOOLTIP_BackToPreviousScreen' : 'TOOLTIP_OpenBackstage', STRINGS);
    this.m_halfMenuIcon.SetIconColor(color);
    if (leadsBack) this.m_halfMenuIcon.Hide();
    else this.m_halfMenuIcon.Show();
  }

  NotifyTaskStarted(task: TaskManagerTask): void {
    this._OnTaskStarted(task);
  }

  protected _OnTaskStarted(task: TaskManagerTask): void {
    this.UpdateIcon(task);
  }

  override _OnPressed(): void {
    const stage = stageOf(this.m_taskManager);
    if (stage?.Type === StageType.Modal) {
      stage.Close();
    } else if (stage?.Type === StageType.Temporary && stage.PreviousStage) {
      stage.PreviousStage.Open();
    } else {
      VaAssert(stage?.Type !== StageType.Temporary, 'Temporary stages should always have a previous stage');
      getManager().Backstage().Open();
    }
  }

  // Dragging. The hooks return false, so that the task manager sees the events too.

  override OnPointerDown(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerDown(x, y, pointerId, isTouch);
    this.m_drag = { startX: x + this.GetXPosition(), zones: this.m_taskManager.CurrentStage?.GetZones() ?? null };
    return false;
  }

  /** The button follows the pointer only to the left of where it went down. */
  override _ApplyDraggingBehavior(x: number, y: number, eventCode: string): void {
    if (!this.m_drag) return;
    this.m_dragDistance = x - this.m_drag.startX;
    if (this.m_dragDistance <= 0) super._ApplyDraggingBehavior(x, y, eventCode);
  }

  override OnPointerMove(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerMove(x, y, pointerId, isTouch);
    this.m_drag?.zones?.SetOpacity(Math.max(LOWEST_OPACITY, 1 + this.m_dragDistance / (this.GetWidth() / 2)));
    return false;
  }

  override OnPointerUp(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerUp(x, y, pointerId, isTouch);
    if (this.m_drag && this.m_dragDistance < -this.GetWidth() / 3) this.m_taskManager.CurrentStage?.Minimize();
    this._EndDrag();
    return false;
  }

  override OnPointerCancel(): boolean {
    this._EndDrag();
    return super.OnPointerCancel();
  }

  /** The zone settings button lies on this button's corner, and moves with it. */
  override SetXTranslation(translation: number): void {
    super.SetXTranslation(translation);
    this.m_taskManager._GetZoneSettingsButton()?.SetXTranslation(translation);
  }

  private _EndDrag(): void {
    if (!this.m_drag) return;
    this.SetXTranslation(0);
    this.m_drag.zones?.SetOpacity(1);
    this.m_drag = null;
  }
}

function iconOf(task: TaskManagerTask | null): ResourcePath | null {
  if (!task?.IsVisible()) return null;
  if (task.platformIconPath) return new PlatformResourcePath(task.platformIconPath);
  return task.iconPath ? new ResourcePath(task.iconPath) : null;
}
