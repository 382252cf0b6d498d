import type { HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import type { ContainerView } from '../../views/ContainerView';
import type { ZoneState } from '../enums';
import type { ZoneCell } from '../grid/ZoneCell';
import type { ConfigurableUiWidgetControl } from './ConfigurableUiWidgetControl';

/** What a stack of widgets uses of the zone, or the merged zone, that owns it. */
export interface StackZone extends ZoneCell {
  GetCurrentState(): ZoneState;
  GetPreviousState(): ZoneState;
  /** Asks the host for a state; with force, applies it at once. The position is the centre of a popup. */
  ChangeZoneState(state: ZoneState, x?: number | null, y?: number | null, force?: boolean): void;
  /** Whether the zone is a member of a merged zone, whose state it then shares. */
  IsMerged(): boolean;
}

/** A stack of widgets with tabs: that of one zone, or of merged zones with one section for each of them. */
export interface TabbedStack extends ContainerView {
  GetZone(): StackZone;
  GetSectionCount(): number;
  GetWidgetCount(section: number): number | null;
  GetWidgetAtIndex(section: number, index: number): ConfigurableUiWidgetControl | null;
  GetActiveWidget(): ConfigurableUiWidgetControl | null;
  ChangeActiveWidget(widget: ConfigurableUiWidgetControl | null): boolean;
  IsActiveWidgetFreeform(): boolean;
  GetHorizontalAlignment(): HorizontalAlignment | null;
  GetVerticalAlignment(): VerticalAlignment | null;
  /** Returns the offset that was set with the alignment. */
  GetHorizontalAdjustment(): number;
  GetVerticalAdjustment(): number;
}
