import type { HorizontalAlignment, VerticalAlignment } from '../../../core/enums';
import type { View } from '../../../views/View';
import type { ZoneState } from '../../enums';
import type { ZoneCell } from '../ZoneCell';

/** What the layout sizes and aligns: the widget stack of a zone. It stands beside the grid, not in it. */
export interface ZoneContent extends View {
  GetRequestedWidth(state: ZoneState): number;
  GetRequestedHeight(state: ZoneState): number;
  SetContentWidth(width: number): unknown;
  SetContentHeight(height: number): unknown;
  /** An offset moves a centred stack to the right. */
  SetHorizontalAlignment(alignment: HorizontalAlignment, offset?: number): void;
  /** An offset moves a stack in the middle down. */
  SetVerticalAlignment(alignment: VerticalAlignment, offset?: number): void;
}

export interface LaidOutZone extends ZoneCell {
  GetCurrentState(): ZoneState;
  /** Null until the zone has come to a stage. */
  GetContent(): ZoneContent | null;
}

export interface LaidOutMergedZone extends LaidOutZone {
  /** From left to right, or from top to bottom. */
  GetChildZones(): LaidOutZone[];
  IsVertical(): boolean;
}
