import { LOGE } from '../../core/log';
import { BasicPropertyEditor } from './BasicPropertyEditor';
import type { PropertyEditor } from './PropertyEditor';

type EditorClass = new () => PropertyEditor;

/** The editor classes, by type name and optional editor name, such as "int" and "int:slider". */
export class PropertyEditorManager {
  static readonly editors = new Map<string, EditorClass>();

  /** Registers an editor class, unless the key is already taken. */
  static RegisterEditor(editType: string, editor: EditorClass, editorName?: string | null): void {
    const key = keyOf(editType, editorName);
    if (PropertyEditorManager.editors.has(key)) {
      LOGE(`PropertyEditorManager.RegisterEditor error: type '${key}' already registered to 'function'`);
      return;
    }
    PropertyEditorManager.editors.set(key, editor);
  }

  /** Returns a new editor of the class registered under exactly this key, or else a text editor. */
  static CreateEditor(editType?: string | null, editorName?: string | null): PropertyEditor {
    const editor = PropertyEditorManager.editors.get(keyOf(editType ?? '', editorName)) ?? BasicPropertyEditor;
    return new editor();
  }
}

function keyOf(editType: string, editorName?: string | null): string {
  return editorName ? `${editType}:${editorName}` : editType;
}
