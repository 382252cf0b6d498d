import type { ViewedItem } from '../../app/display/messages';
import type { InstanceId } from '../core/messages';
import type { GroupType } from './criteria';

export const EDIT_STAGE_ID = 'clashEdit';

/** What the set widgets use of the edit frontstage's manager. */
export interface JobEditor {
  /** Null while no job is being edited. */
  readonly jobId: InstanceId | null;
  GetCategories(): ViewedItem[];
  GetModels(): ViewedItem[];
  /** False if the host has failed to list the items of that type, so that a missing one may still exist. */
  HasList(type: GroupType): boolean;
  RefreshCurrentJobHilite(): void;
}
