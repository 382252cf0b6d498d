import type { PackedColor } from '../../core/colors';
import type { IconView } from '../../images/IconView';
import type { PropertyEditor } from '../../properties/editors/PropertyEditor';
import type { TextView } from '../../text/TextView';
import type { View } from '../../views/View';
import type { PrimaryCell } from './PrimaryCell';

/** One cell of a tree row. It has an icon view, a text view or the primary cell. */
export class NodeCell {
  m_iconView?: IconView;
  m_textView?: TextView;
  m_primaryCell?: PrimaryCell;
  m_editor?: PropertyEditor | null;

  /** The primary cell keeps its colours. */
  SetForegroundColor(color: PackedColor): void {
    if (this.m_iconView) this.m_iconView.SetIconColor(color);
    else this.m_textView?.SetTextColor(color);
  }

  SetBackgroundColor(color: PackedColor): void {
    (this.m_iconView ?? this.m_textView ?? this.m_primaryCell)?.SetBackgroundColor(color);
  }

  SetWidth(width: number): void {
    this.GetActiveView()?.SetWidth(width);
  }

  /** Returns the view that takes the cell's place in the row. */
  GetActiveView(): View | undefined {
    return this.m_iconView?.GetParent() ?? this.m_textView ?? this.m_primaryCell;
  }
}
