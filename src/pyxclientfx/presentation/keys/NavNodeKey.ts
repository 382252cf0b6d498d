import type { QxId } from './QxInstanceKey';

/** What a node of a hierarchy stands for. */
export const NavNodeType = {
  QxInstanceNode: 'QxInstanceNode',
  QxClassGroupingNode: 'QxClassGroupingNode',
  QxRelationshipGroupingNode: 'QxRelationshipGroupingNode',
  QxPropertyGroupingNode: 'QxPropertyGroupingNode',
  DisplayLabelGroupingNode: 'DisplayLabelGroupingNode',
  SearchNode: 'SearchNode',
} as const;
export type NavNodeType = (typeof NavNodeType)[keyof typeof NavNodeType];

/**
 * Names what the user picks in a view: one element, or one grouping node of a hierarchy. Which fields identify it
 * depends on its type (see `NavNodeKeySet`); all others only travel along.
 */
export interface NavNodeKey {
  /** A `NavNodeType`, or a type that only the host knows. */
  Type?: string;
  /** The grouping node that the key belongs to. */
  NodeId?: QxId;
  QxClassId?: QxId;
  QxInstanceId?: QxId;
  PropertyName?: string;
  RangeIndex?: number;
  GroupingValue?: unknown;
  DisplayLabel?: string;
  [furtherField: string]: unknown;
}
