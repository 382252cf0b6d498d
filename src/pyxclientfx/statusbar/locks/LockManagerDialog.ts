/*
 * Builds a popup from a title and a list of button entries. It creates no buttons itself: the
 * container set as its content gets the instance name and the entries and takes care of them.
 */
import { StatusFieldDialog } from '../StatusFieldDialog';
import { LockButtonsContainer } from './LockButtonsContainer';
import type { ButtonEntry } from './messages';

/** The popup that lists every lock with its icon and label. */
export class LockManagerDialog extends StatusFieldDialog {
  public static readonly MESSAGE_OnValueChange = 'PyxClientFx.Locks.OnValueChange';
  public static readonly MESSAGE_SyncValues = 'PyxClientFx.Locks.SyncValues';
  public static readonly MESSAGE_QueryLockValues = 'PyxClientFx.Locks.QueryValues';

  constructor(title: string, instanceName: string, entries: ButtonEntry[]) {
    super(title);
    this.SetContentView(new LockButtonsContainer(instanceName, entries, true));
  }
}
