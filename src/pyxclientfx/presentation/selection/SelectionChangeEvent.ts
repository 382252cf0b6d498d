import type { NavNodeKey } from '../keys/NavNodeKey';

export const SelectionChangeType = { Add: 0, Remove: 1, Replace: 2, Clear: 3 } as const;
export type SelectionChangeType = (typeof SelectionChangeType)[keyof typeof SelectionChangeType];

/** One change of the unified selection, as it travels to the host, from the host and to every listener. */
export interface SelectionChangeEvent {
  ConnectionId: string;
  /** The name of the view or service that made the change. */
  Source: string;
  IsSubSelection: boolean;
  ChangeType: SelectionChangeType;
  /** What is added or removed, or the whole new content; empty when the selection is cleared. */
  Keys: NavNodeKey[];
  /** For the host alone. */
  ExtendedData?: object | null;
}
