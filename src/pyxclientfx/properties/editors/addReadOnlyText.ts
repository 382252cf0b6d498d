/*
 * Nests a text editor inside another editor, bars typing in it and replaces the text from its
 * layout with the one that `getText` returns.
 */
import { toText } from '../converters/comparison';
import { TypeConverterManager } from '../converters/TypeConverterManager';
import { whenTextsArrive } from '../converters/whenTextsArrive';
import type { PropertyDescription } from '../PropertyDescription';
import type { PropertyRecord } from '../PropertyRecord';
import { BasicPropertyEditor, type EditorInput } from './BasicPropertyEditor';
import type { PropertyEditor, PropertyEditorHost } from './PropertyEditor';

/** Fills an editor with a text that cannot be changed, in place of its control: by default the converter's. */
export function addReadOnlyText(
  editor: PropertyEditor,
  host: PropertyEditorHost,
  description: PropertyDescription,
  record: PropertyRecord,
  getText = (): unknown => TypeConverterManager.GetConverter(description.Typename).ConvertToString(record.Value),
): void {
  const basic = new BasicPropertyEditor();
  editor.AddView(basic);
  basic.PerformEditorLayout(host, description, record);
  const input: EditorInput = basic.GetTextbox();
  input.SetEditable(false);
  const showText = () => {
    // Recorded as the unchanged text too, so that a later blur or Return finds no difference and
    // commits nothing.
    input.m_unchangedText = toText(getText());
    input.SetText(input.m_unchangedText);
  };
  showText();
  // Boolean words that are still loading cause a second call of `showText`, bound to the outer
  // editor's lifetime.
  whenTextsArrive(editor.Lifetime, description.Typename, showText);
}
