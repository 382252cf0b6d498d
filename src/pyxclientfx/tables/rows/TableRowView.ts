import { ContainerView } from '../../views/ContainerView';
import type { ViewDescription } from '../../views/ViewDescription';
import type { RowCell } from './RowCell';

/** The view of one row of a table. The list reuses it for other rows. */
export class TableRowView extends ContainerView {
  /** One for each shown column, in display order. */
  m_rowCells: RowCell[] = [];
  /** The list position that the view shows. */
  m_rowIndex = -1;
  m_isDrawnSelected = false;
  ConfigurationId?: number;

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'row', isSelected: this.m_isDrawnSelected };
  }
}
