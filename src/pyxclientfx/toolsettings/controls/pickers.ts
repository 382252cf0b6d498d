import { PickListDataType } from '../../core/PickListDataType';
import { QxPicker } from './QxPicker';

// The pickers differ only in the type of their values.

export class QxStringPicker extends QxPicker {
  override GetPickListDataType(): PickListDataType {
    return PickListDataType.String;
  }
}

/** Its 64-bit values travel as text. */
export class QxLongPicker extends QxPicker {
  override GetPickListDataType(): PickListDataType {
    return PickListDataType.String;
  }
}

export class QxIntPicker extends QxPicker {
  override GetPickListDataType(): PickListDataType {
    return PickListDataType.Integer;
  }
}
