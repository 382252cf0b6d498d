import type { SelectionChangeEvent } from './SelectionChangeEvent';

/** Tells the host which selection a content request is about. */
export class SelectionInfo {
  ConnectionId = '';
  /** The name of the source that made the last change. */
  Source = '';
  IsSubSelection = false;

  /** Describes the selection that this change produced. */
  Init(event: Pick<SelectionChangeEvent, 'ConnectionId' | 'Source' | 'IsSubSelection'>): void {
    this.ConnectionId = event.ConnectionId;
    this.Source = event.Source;
    this.IsSubSelection = event.IsSubSelection;
  }
}
