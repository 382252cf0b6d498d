import type { View } from '../../views/View';
import type { ZoneState } from '../enums';
import type { IConfigurable } from '../IConfigurable';
import { IStageConfigurable } from '../IStageConfigurable';
import type { FrontstageImpl } from '../stages/FrontstageImpl';

/** The common base of the zone and the merged zone. */
export abstract class IConfigurableUiZone extends IStageConfigurable {
  /** The name of its cell; of a merged zone, those of its first members. */
  abstract GetLocation(): string;
  /** Whether it is a member of a merged zone. */
  abstract IsMerged(): boolean;
  abstract GetCurrentState(): ZoneState;
  abstract GetDefaultState(): ZoneState;
  /** Asks the host for a state; with force, applies it at once. */
  abstract ChangeZoneState(state: ZoneState, x?: number | null, y?: number | null, force?: boolean): void;
  /** Gives it its place on the screen of a stage. */
  abstract OnStageChanged(stage: FrontstageImpl): void;
  abstract HasVisibleWidgets(): boolean;
  /** None until it first came to a stage. */
  abstract GetWidgetStack(): (View & { HasHiddenWidgets(): boolean }) | null;

  /** A zone keeps its own place: it never takes another's. */
  override _CanAdopt(_other: IConfigurable): boolean {
    return false;
  }
}
