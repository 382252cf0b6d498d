/*
 * Returns a text field with its look, length limit, return key and accessible name already set,
 * leaving its position, its text and the reading of it to the caller.
 */
import { TextFieldReturnKeyType, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { noteTypedText } from '../../../pyxclientfx/text/noteTypedText';
import { TextField } from '../../../pyxclientfx/text/TextField';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { DismissKeyboard } from '../../../yarrowui/helpers/device';

const HEIGHT = 44;
const MOST_CHARACTERS = 500;
const TEXT = { size: 14, verticalAlignment: VerticalAlignment.Middle, padding: [6, 0, 6, 0] } as const;

/** Creates the field in which a pattern or a property's value is typed. The caller places it. */
export function createValueField(width: number, placeholder: string, name = placeholder): TextField {
  const field = new TextField();
  noteTypedText(field);
  field.Configure({ width, height: HEIGHT, background: ColorScheme.Current.BackgroundColor, text: TEXT });
  field.SetPlaceholderText(placeholder);
  field.SetUserInputCharacterLimit(MOST_CHARACTERS);
  field.SetReturnKeyType(TextFieldReturnKeyType.Done);
  // The return key only puts the keyboard away. It applies nothing, so the text waits in the field
  // until the caller reads it.
  field.OnReturnKeyPress = () => {
    DismissKeyboard();
    return true;
  };
  // A caller that gives no name gets the placeholder as the accessible name.
  setAccessibleName(field, name);
  return field;
}
