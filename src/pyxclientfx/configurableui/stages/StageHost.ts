import type { ContainerView } from '../../views/ContainerView';
import type { ContentLayout } from '../contentlayouts/ContentLayout';

/** What the stages use of the manager that owns them. */
export interface StageHost {
  /** Where every stage puts its screen. */
  _GetFrontstageContainer(): ContainerView;
  /** Drops the notifications that wait for an item with this id, or for any. */
  _DismissPendingNotifications(uniqueId: string | null): void;
  /** Returns the content layout with the id, or the active one when no id is given. */
  ContentLayout(id?: string | null): ContentLayout | null | undefined;
}
