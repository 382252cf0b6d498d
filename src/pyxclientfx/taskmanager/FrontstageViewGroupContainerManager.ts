import type { FrontstageImpl } from '../configurableui/stages/FrontstageImpl';
import { stageOf } from '../configurableui/stages/stageOf';
import { ColorScheme } from '../theming/ColorScheme';
import { ContainerView } from '../views/ContainerView';
import { noteClosableView } from '../views/helpers/closableViews';
import { destroyView } from '../views/helpers/destroyView';
import { alignEdges } from '../views/helpers/edges';
import type { TaskManager } from './TaskManager';

/** A stage's overlay and the task managers that use it. Each counts once, however often it is shown or hidden. */
class FrontstageViewGroupContainerInfo {
  private readonly m_users = new Set<TaskManager>();

  constructor(private readonly m_container: ContainerView) {}

  GetContainer(): ContainerView {
    return this.m_container;
  }
  public GetRefCount(): number {
    return this.m_users.size;
  }
  IsUsedBy(taskManager: TaskManager): boolean {
    return this.m_users.has(taskManager);
  }

  /** This and `Release` return the new count. */
  AddRef(taskManager: TaskManager): number {
    return this.m_users.add(taskManager).size;
  }
  Release(taskManager: TaskManager): number {
    this.m_users.delete(taskManager);
    return this.m_users.size;
  }
}

/** Keeps the overlay of each stage in which its task managers show their pages, for as long as one of them is shown. */
export class FrontstageViewGroupContainerManager {
  private readonly m_infos = new Map<string, FrontstageViewGroupContainerInfo>();

  GetContainerInfoForFrontstage(
    frontstage: FrontstageImpl | null,
    create = true,
  ): FrontstageViewGroupContainerInfo | null {
    if (!frontstage) return null;
    return this.m_infos.get(frontstage.GetFrontstageId()) ?? (create ? this._CreateInfo(frontstage) : null);
  }

  /** Returns null while the task manager belongs to no stage. */
  GetContainer(taskManager: TaskManager): ContainerView | null {
    return this.GetContainerInfoForFrontstage(stageOf(taskManager))?.GetContainer() ?? null;
  }

  /** A task manager that has moved on to another stage gives up the overlay of the former one. */
  OnTaskManagerShown(taskManager: TaskManager): void {
    const info = this.GetContainerInfoForFrontstage(stageOf(taskManager));
    if (info?.IsUsedBy(taskManager)) return;
    this.OnTaskManagerHidden(taskManager);
    info?.AddRef(taskManager);
  }

  OnTaskManagerHidden(taskManager: TaskManager): void {
    const info = [...this.m_infos.values()].find((candidate) => candidate.IsUsedBy(taskManager));
    if (info?.Release(taskManager) === 0) this.RestoreOriginalPageContainer(info);
  }

  /** Destroys an overlay and the page in it. The next use creates a new one. */
  private RestoreOriginalPageContainer(info: FrontstageViewGroupContainerInfo): void {
    destroyView(info.GetContainer());
  }

  OnPageLoaded(taskManager: TaskManager): void {
    const container = this.GetContainer(taskManager);
    if (!container) return;
    container.Show();
    container.BringToFront();
    noteClosableView(container, () => container.UnloadLoadedViewGroup());
  }

  OnPageUnloaded(taskManager: TaskManager): void {
    this.GetContainer(taskManager)?.Hide();
  }

  private _CreateInfo(frontstage: FrontstageImpl): FrontstageViewGroupContainerInfo | null {
    const screen = frontstage.GetViewContext()?.GetContainerView();
    if (!screen || screen.__destroyed) return null;
    const stageId = frontstage.GetFrontstageId();
    const container = new ContainerView();
    container.SetPlatformTargetId(`Stage_${stageId}_ViewGroupContainer`);
    alignEdges(container, screen);
    container.SetBackgroundColor(ColorScheme.Current.TaskManager.BackgroundOverlay);
    container.Hide();
    // Views that take no presses pass them on to the overlay, also those that a finger scrolls.
    container.RegisterPointerUpMessageListener(() => {
      if (!wasPageHit(container)) container.UnloadLoadedViewGroup();
    });
    screen.AddView(container);
    const info = new FrontstageViewGroupContainerInfo(container);
    this.m_infos.set(stageId, info);
    container.Lifetime.Add(() => this.m_infos.delete(stageId));
    return info;
  }
}

/** Whether the last press began on one of the page's views, rather than beside them. */
function wasPageHit(overlay: ContainerView): boolean {
  const x = overlay.m_pointerDownXPosition + overlay.GetLeftPosition();
  const y = overlay.m_pointerDownYPosition + overlay.GetTopPosition();
  return overlay.GetViews().some((view) => {
    const [left, top] = [view.GetLeftPosition(), view.GetTopPosition()];
    return view.IsVisible() && x >= left && x < left + view.GetWidth() && y >= top && y < top + view.GetHeight();
  });
}
