import type { QxId } from './QxInstanceKey';

/** What a node of a hierarchy represents. */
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
 * Identifies what the user picks in a view: an element, or a grouping node of a hierarchy. Its type decides which
 * fields identify it (see `NavNodeKeySet`); the other fields are only passed along.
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
