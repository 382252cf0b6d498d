import { LOGD } from '../../core/log';
import type { ContainerView } from '../../views/ContainerView';
import { destroyView } from '../../views/helpers/destroyView';
import type { View } from '../../views/View';
import { LOG_NAMESPACE } from '../enums';
import type { HubOverlay } from '../hub/HubOverlay';
import type { FrontstageImpl } from './FrontstageImpl';

/** What the stages use of the right-press toolbar. */
export interface RightPressToolbarLike extends View {
  BindEntryEvents(view: View): void;
  UnbindEntryEvents(view: View): void;
  OpenHub(docked: boolean): void;
}

/** The overlay classes of a stage, registered by their installers. A stage omits those that are not installed. */
export const stageOverlayClasses: { Hub?: new () => HubOverlay; RightPressToolbar?: new () => RightPressToolbarLike } =
  {};

/** The hub and the right-press toolbar. A stage may take them over from an earlier one without using both. */
export class StageOverlays {
  Hub: HubOverlay | null = null;
  RightPressToolbar: RightPressToolbarLike | null = null;

  /** Adds the overlays that the stage uses. The toolbar looks for the hub as it is added, so the hub comes first. */
  Place(stage: FrontstageImpl, screen: ContainerView | null): void {
    if (stage.IsHubEnabled) {
      this.EnsureHubExists();
      if (this.Hub) screen?.AddView(this.Hub);
      LOGD(LOG_NAMESPACE, 'Added hub');
    }
    // A hub left by an earlier stage would otherwise keep using that stage's zones.
    this.Hub?.OnStageChanged(stage);
    if (stage.IsRightPressToolbarEnabled) {
      this.EnsureRightPressToolbarExists();
      if (this.RightPressToolbar) screen?.AddView(this.RightPressToolbar);
      LOGD(LOG_NAMESPACE, 'Added right press toolbar');
    }
  }

  EnsureHubExists(): void {
    if (this.Hub || !stageOverlayClasses.Hub) return;
    this.Hub = new stageOverlayClasses.Hub();
    this.Hub.SetPlatformTargetId('Hub');
  }

  EnsureRightPressToolbarExists(): void {
    if (this.RightPressToolbar || !stageOverlayClasses.RightPressToolbar) return;
    this.RightPressToolbar = new stageOverlayClasses.RightPressToolbar();
    this.RightPressToolbar.SetPlatformTargetId('RightPressToolbar');
  }

  /** Lets the user call up the toolbar over the stage's content, if the stage uses it. */
  BindContent(content: View, stage: FrontstageImpl | null): void {
    if (stage?.IsRightPressToolbarEnabled) this.RightPressToolbar?.BindEntryEvents(content);
    else this.RightPressToolbar?.UnbindEntryEvents(content);
  }

  Destroy(): void {
    if (this.Hub) destroyView(this.Hub);
    if (this.RightPressToolbar) destroyView(this.RightPressToolbar);
    this.Hub = null;
    this.RightPressToolbar = null;
  }
}
