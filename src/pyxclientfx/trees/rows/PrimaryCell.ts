import type { PropertyRecord } from '../../properties/PropertyRecord';
import { BubblingContainerView } from '../../views/BubblingContainerView';
import type { ContainerView } from '../../views/ContainerView';

/** The first cell of a tree row: the expand box, the check box, the icon and the label. */
export class PrimaryCell extends BubblingContainerView {
  /** What the label's editor edits. The row keeps its value equal to the label. */
  readonly m_propertyRecord: PropertyRecord = { Value: '', Description: '', IsReadonly: false, Unit: '' };
  /** Holds the label and the count label. The label's editor is placed over it. */
  m_cellTextViews: ContainerView;
}
