import { type NavNodeKey, NavNodeType } from './NavNodeKey';
import type { QxInstanceKey } from './QxInstanceKey';

export class NavNodeKeysHelper {
  /** The key under which an element is selected. */
  static CreateQxInstanceNodeKey({ QxClassId, QxInstanceId }: QxInstanceKey): NavNodeKey {
    return { Type: NavNodeType.QxInstanceNode, QxClassId, QxInstanceId };
  }
}
