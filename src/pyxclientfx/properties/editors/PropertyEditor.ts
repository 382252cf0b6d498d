import type { TextView } from '../../text/TextView';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { View } from '../../views/View';
import type { PropertyDescription } from '../PropertyDescription';
import type { PropertyRecord } from '../PropertyRecord';

/** A view that shows editors: a grid, a table, a tree or a type editor control. */
export interface PropertyEditorHost {
  /** Takes a value that the user committed. The host may destroy the editor during this call. */
  CommitPropertyValue(record: PropertyRecord, description: PropertyDescription, value: unknown): void;
  /** Called with the editor when its popup opens, and with null when the popup closes. */
  SetPopupPropertyEditor(editor: PropertyEditor | null): void;
}

/**
 * Shows one property value in place and lets the user change it. A host places and styles the editor, calls
 * `PerformEditorLayout` once, and then calls `Activate` or `ShowEditor`.
 */
export abstract class PropertyEditor extends ContainerView {
  static SetPropertyEditorTextPadding(textView: TextView): void {
    const [left, top, right, bottom] = LayoutScheme.Current.PropertyGridValuePadding;
    textView.SetTextPadding(left, top, right, bottom);
  }

  /** Builds the editor's views for the record. */
  abstract PerformEditorLayout(
    host: PropertyEditorHost,
    description: PropertyDescription,
    record: PropertyRecord,
  ): void;

  /** Shows the editor for immediate use: a text editor also takes the focus. */
  Activate(): void {
    this.ShowEditor();
  }

  ShowEditor(): void {
    this.Show();
  }

  /** Closes the editor's list or popup, if one is open. */
  ClosePopup(): void {}

  /** Commits text that was typed but not committed yet, for hosts that cannot wait until the field loses the focus. */
  CommitPendingText(): void {}
}

/** Returns the outermost editor that contains the focused view, or null. */
export function findFocusedEditor(): PropertyEditor | null {
  let editor: PropertyEditor | null = null;
  for (let view = View.GetFocusedView(); view; view = view.GetParent()) {
    if (view instanceof PropertyEditor) editor = view;
  }
  return editor;
}
