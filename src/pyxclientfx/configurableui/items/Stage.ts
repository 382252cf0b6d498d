import type { ViewContext } from '../../core/contexts/ViewContext';
import type { View } from '../../views/View';
import type { ZonesContainer } from '../grid/ZonesContainer';

/** What the items of a frontstage use of it. */
export interface Stage {
  GetFrontstageId(): string;
  IsOpen(): boolean;
  Minimize(): void;
  /** The screen of the stage; null until it is ready. */
  GetViewContext(): ViewContext | null;
  GetControl(id: string): View | undefined;
  GetActiveContent(): View | null;
  /** Asks the host to make a content control the active one. */
  SetActiveContent(content: { GetConfigurableUiControlId(): string }): void;
  GetZones(): ZonesContainer | null;
  UpdateZonesLayout(): void;
}
