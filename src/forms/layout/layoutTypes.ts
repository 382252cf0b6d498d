import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import type { Style } from '../definitions';

/** What the builder records on a view that it places and styles. */
export interface PlacedFields {
  /** The merged style, which the elements built inside inherit. */
  Style?: Style;
  /** The width that the flow layout computes with. */
  absoluteWidth?: number;
  IsPercent?: boolean;
  /** The percentage, if `IsPercent` is set. */
  Width?: number;
  /** The left neighbour in a flow row. */
  elementToLeft?: PlacedView | null;
  rowNumber?: number;
}

/** What a container has when it lays its children out in rows. */
export interface FlowFields {
  IsFlow?: boolean;
  ContentPadding?: number;
  ContentSpacing?: number;
  /** The last element of the current row. */
  leftElement?: PlacedView | null;
  /** The last element of the row above. */
  topElement?: PlacedView | null;
  /** Wrapped rows leave room for a scroll bar. */
  needsScrollPadding?: boolean;
}

export type PlacedView = View & PlacedFields;

/** A container that elements are built into. */
export type FormParent = ContainerView & PlacedFields & FlowFields;
