import type { Host } from '../../host/createHost';
import type { PortableUiEditTextView } from '../../host/views/text/PortableUiEditTextView';
import type { PropertyEditor } from '../../src/pyxclientfx/properties/editors/PropertyEditor';
import { PropertyEditorManager } from '../../src/pyxclientfx/properties/editors/PropertyEditorManager';
import type { PropertyDescription } from '../../src/pyxclientfx/properties/PropertyDescription';
import type { PropertyRecord } from '../../src/pyxclientfx/properties/PropertyRecord';
import type { TextInputView } from '../../src/pyxclientfx/text/TextInputView';
import { rootView } from '../screen';

/** Shows one editor on an empty screen, and records what it tells its host. */
export class EditorStand {
  readonly editor: PropertyEditor;
  readonly commits: unknown[] = [];
  popupEditor: PropertyEditor | null = null;
  /** Whether a commit destroys the editor, as it does in a table. */
  closesOnCommit = false;

  /** The key is a type name with an optional editor name, such as "int:slider". */
  constructor(key: string, record: PropertyRecord, description: PropertyDescription = {}) {
    const [Typename, Editor] = key.split(':');
    rootView().RemoveAllViews();
    this.editor = PropertyEditorManager.CreateEditor(Typename, Editor);
    this.editor.SetLeftPosition(100);
    this.editor.SetTopPosition(100);
    this.editor.SetDimensions(300, 34);
    rootView().AddView(this.editor);
    this.editor.PerformEditorLayout(this, { Typename, Editor, ...description }, record);
    this.editor.ShowEditor();
  }

  CommitPropertyValue(_record: PropertyRecord, _description: PropertyDescription, value: unknown): void {
    this.commits.push(value);
    if (this.closesOnCommit) rootView().RemoveView(this.editor);
  }

  SetPopupPropertyEditor(editor: PropertyEditor | null): void {
    this.popupEditor = editor;
  }
}

/** Focuses a field, deletes its text and types another. */
export function retype(host: Host, field: TextInputView, text: string): void {
  const native = host.nativeOf<PortableUiEditTextView>(field);
  native.type('');
  native.edit('', 0);
  native.type(text);
}

export function leaveField(host: Host): void {
  host.keyboard.moveFocus(null);
  host.run();
}
