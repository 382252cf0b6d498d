import type { PackedColor } from '../../core/colors';
import { FontStyle, FontWeight } from '../../core/enums';
import type { IconView } from '../../images/IconView';
import type { PropertyEditor } from '../../properties/editors/PropertyEditor';
import type { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import type { View } from '../../views/View';
import type { CellItem } from './cells';

/** The views of one cell in a row view: a text, or an icon in a container. */
export class RowCell {
  m_iconView: IconView | null = null;
  m_textView: TextView | null = null;
  m_editor: PropertyEditor | null = null;
  private m_hasBackground = false;

  SetForegroundColor(foreColor: PackedColor): void {
    this.m_iconView?.SetIconColor(foreColor);
    this.m_textView?.SetTextColor(foreColor);
  }

  SetBackgroundColor(backColor: PackedColor): void {
    (this.m_iconView ?? this.m_textView)?.SetBackgroundColor(backColor);
    this.m_hasBackground = true;
  }

  /** Lets the row's background show again, for a view that is reused for a cell without colours. */
  ClearBackgroundColor(): void {
    if (this.m_hasBackground) this.SetBackgroundColor(ColorScheme.Transparent);
    this.m_hasBackground = false;
  }

  SetWidth(columnWidth: number): void {
    (this.m_iconView?.GetParent() ?? this.m_textView)?.SetWidth(columnWidth);
  }

  GetActiveView(): View | null {
    return this.m_editor ?? this.m_iconView?.GetParent() ?? this.m_textView;
  }

  /** Shows the cell's icon, or the text in the cell's style. */
  ShowContent(cell: CellItem | null, text: string): void {
    if (cell?.iconResourcePath) {
      this.m_iconView?.SetPath(cell.iconResourcePath);
      this.m_iconView?.Show();
    } else {
      this.m_iconView?.Hide();
    }
    this.m_textView?.SetText(text);
    this.m_textView?.SetTooltip(text);
    this.m_textView?.SetTextWeight(cell?.isBold ? FontWeight.Bold : FontWeight.Normal);
    this.m_textView?.SetTextStyle(cell?.isItalic ? FontStyle.Italic : FontStyle.Normal);
  }
}
