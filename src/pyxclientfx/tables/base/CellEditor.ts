/*
 * Places a property editor over one table cell and stands between that editor and the table. The
 * constructor creates, styles and attaches the editor, and passes itself as host, so that values
 * the editor commits come through `CommitPropertyValue` before they reach the table. Enter and
 * Escape in a text editor ask the table to close the cell editor, with a flag that tells the two
 * apart. `Close` undoes what the constructor changed on the row and cell.
 */
import { _GetKeyboard } from '../../core/input/Keyboard';
import type { KeyEvent } from '../../core/input/KeyEvent';
import { BasicPropertyEditor } from '../../properties/editors/BasicPropertyEditor';
import {
  findFocusedEditor,
  type PropertyEditor,
  type PropertyEditorHost,
} from '../../properties/editors/PropertyEditor';
import { PropertyEditorManager } from '../../properties/editors/PropertyEditorManager';
import type { PropertyDescription } from '../../properties/PropertyDescription';
import type { PropertyRecord } from '../../properties/PropertyRecord';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { ContainerView } from '../../views/ContainerView';
import { destroyView } from '../../views/helpers/destroyView';
import type { View } from '../../views/View';
import type { TableViewBase } from '../TableViewBase';

type EditableTable = TableViewBase & PropertyEditorHost & { CloseCellEditor(): void };

interface EditedCell {
  row: ContainerView;
  cell: { m_editor?: PropertyEditor | null };
  /** The view that the editor is placed over. */
  covered: View;
  description: PropertyDescription;
  record: PropertyRecord;
}

/** A property editor in one cell of a table or tree. In a text editor, Enter commits and Escape cancels. */
export class CellEditor implements PropertyEditorHost {
  private readonly m_editor: PropertyEditor;
  /**
   * The row's own tooltip, put back by `Close`.
   */
  private readonly m_rowTooltip: View['m_tooltip'];
  private m_isClosed = false;
  private m_isCancelled = false;

  constructor(
    private readonly m_table: EditableTable,
    private readonly m_place: EditedCell,
  ) {
    const { row, cell, covered, description, record } = m_place;
    const editor = PropertyEditorManager.CreateEditor(description.Typename, description.Editor);
    this.m_editor = editor;
    editor.SetBorderWidth(LayoutScheme.Current.TableBorderWidth);
    editor.SetBorderColor(ColorScheme.Current.TableBorderColor);
    // Hides the cell's text, which would show through editors that are only a check box or a slider.
    editor.SetBackgroundColor(ColorScheme.Current.PropertyEditorBackgroundColor);
    // Starts 1 to the right of the covered view's left edge but ends flush with its right edge.
    editor.AlignLeftToLeft(covered, 1);
    editor.AlignRightToRight(covered);
    editor.SetHeight(covered.GetHeight());
    editor.PerformEditorLayout(this, description, record);
    // Other kinds of editor get no key listener here, so Enter and Escape have no special handling
    // for them.
    if (editor instanceof BasicPropertyEditor) {
      editor.GetTextbox().RegisterPreviewKeyDownMessageListener((event: KeyEvent) => this._OnTextKey(event));
    }
    // Must be read before the next line replaces it, or `Close` would restore the record's
    // description instead.
    this.m_rowTooltip = row.m_tooltip;
    row.SetTooltip(record.Description);
    row.AddView(editor);
    cell.m_editor = editor;
  }

  Activate(): void {
    this.m_editor.Activate();
  }

  /** Commits typed text and removes the editor. The commit makes the table call this again, which does nothing. */
  Close(): void {
    const editor = this.m_editor;
    if (this.m_isClosed || editor.__destroyed) return;
    // Set before the commit below, so that the nested call returns at the check above.
    this.m_isClosed = true;
    // Read while the editor still exists, because the focus can't be traced to it once it is
    // destroyed.
    const hadFocus = findFocusedEditor() === editor;
    this.m_place.cell.m_editor = null;
    this.m_place.row.SetTooltip(this.m_rowTooltip);
    editor.CommitPendingText();
    destroyView(editor);
    // The commit may have led to the table being destroyed, hence the second check.
    if (hadFocus && !this.m_table.__destroyed) this.m_table.m_listView.SetFocus();
  }

  CommitPropertyValue(record: PropertyRecord, description: PropertyDescription, value: unknown): void {
    // After Escape, the text that `Close` still commits ends here and never reaches the table.
    if (!this.m_isCancelled) this.m_table.CommitPropertyValue(record, description, value);
  }

  SetPopupPropertyEditor(editor: PropertyEditor | null): void {
    this.m_table.SetPopupPropertyEditor(editor);
  }

  private _OnTextKey({ Code }: KeyEvent): boolean {
    const { Enter, Escape } = _GetKeyboard().KeyCodes;
    if (Code !== Enter && Code !== Escape) return false;
    // Has to precede `CloseCellEditor`, since closing commits the pending text and
    // `CommitPropertyValue` looks at this flag.
    this.m_isCancelled = Code === Escape;
    this.m_table.CloseCellEditor();
    return true;
  }
}
