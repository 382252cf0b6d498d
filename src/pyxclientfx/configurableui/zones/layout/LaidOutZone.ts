import type { HorizontalAlignment, VerticalAlignment } from '../../../core/enums';
import type { View } from '../../../views/View';
import type { ZoneState } from '../../enums';
import type { ZoneCell } from '../../grid/ZoneCell';

/** The view that the layout sizes and aligns: a zone's widget stack. It is a sibling of the grid, not a child. */
export interface ZoneContent extends View {
  GetRequestedWidth(state: ZoneState): number;
  GetRequestedHeight(state: ZoneState): number;
  // Only stacks with tabs have these.
  GetSectionCount?(): number;
  GetWidgetCount?(section: number): number | null;
  SetTabLength?(length: number): void;
  /** Moves the stack away from its side of the screen. */
  SetSideInset?(inset: number): void;
  SetContentWidth(width: number): unknown;
  SetContentHeight(height: number): unknown;
  /** An offset moves a centred stack to the right. */
  SetHorizontalAlignment(alignment: HorizontalAlignment, offset?: number): void;
  /** An offset moves a stack in the middle down. */
  SetVerticalAlignment(alignment: VerticalAlignment, offset?: number): void;
}

export interface LaidOutZone extends ZoneCell {
  GetCurrentState(): ZoneState;
  /** Null until the zone has been added to a stage. */
  GetContent(): ZoneContent | null;
}

export interface LaidOutMergedZone extends LaidOutZone {
  /** From left to right, or from top to bottom. */
  GetChildZones(): LaidOutZone[];
  IsVertical(): boolean;
}
