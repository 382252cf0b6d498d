import type { NavNodeKey } from '../keys/NavNodeKey';

export const SelectionChangeType = { Add: 0, Remove: 1, Replace: 2, Clear: 3 } as const;
export type SelectionChangeType = (typeof SelectionChangeType)[keyof typeof SelectionChangeType];

/** One change of the unified selection, as sent to the host, received from the host and passed to listeners. */
export interface SelectionChangeEvent {
  ConnectionId: string;
  /** The name of the view or service that made the change. */
  Source: string;
  IsSubSelection: boolean;
  ChangeType: SelectionChangeType;
  /** What is added or removed, or the whole new content; empty when the selection is cleared. */
  Keys: NavNodeKey[];
  /** Only the host reads this. */
  ExtendedData?: object | null;
}
