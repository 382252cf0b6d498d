/*
 * Builds a dialog with one labelled text field and passes the accepted name to a callback. The
 * Return key and the add button run the same accept step, which alerts on a taken name, ignores an
 * empty one, and otherwise reports the name and dismisses the dialog. The dialog is returned so
 * that the caller can tie it to its own lifetime.
 */
import { HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { Dialog as NativeDialog } from '../../../pyxclientfx/popups/native/Dialog';
import { noteTypedText } from '../../../pyxclientfx/text/noteTypedText';
import { TextInputView } from '../../../pyxclientfx/text/TextInputView';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { View } from '../../../pyxclientfx/views/View';
import { DeviceIsPhone, GetDeviceScreenWidth } from '../../../yarrowui/helpers/device';
import { ReplaceFileNameReservedCharsWithSpaces } from '../../../yarrowui/helpers/files';
import { BasicTextButton } from '../../kit/buttons/BasicTextButton';
import { Dialog } from '../../kit/dialogs/Dialog';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { SearchUi } from '../strings';
import { presentOver } from './presentOver';

const CONTENT = { width: 350, height: 50 };
const LABEL_WIDTH = 80;
const INPUT = { height: 35, top: 5 };
const INSET = 10;
const TEXT = { size: 15, verticalAlignment: VerticalAlignment.Middle };

/** Opens the dialog that asks for a new template's name. It stays open until the name is valid. */
export function askForName(
  proposal: string,
  isTaken: (name: string) => boolean,
  onNamed: (name: string) => void,
): View {
  const input = new TextInputView();
  noteTypedText(input);
  input.Configure({ height: INPUT.height, text: { ...TEXT, text: proposal } });
  // Typing replaces the proposal.
  input.SetTextSelectionIndices(0, proposal.length);
  input.SetPlaceholderText(SearchUi.TEXT_TemplateName);
  // Bound to the input's lifetime, because the alert may call it after the input has ended.
  const focusInput = input.Lifetime.Bind(() => View.SetFocusedView(input));
  // Refers to dialog, which is declared further down. This works because accept runs on a key or
  // button press, when dialog has its value.
  const accept = () => {
    // The cleaned name is the one that is both tested and passed on, so the two can't differ.
    const name = ReplaceFileNameReservedCharsWithSpaces(input.GetText());
    if (isTaken(name)) {
      NativeDialog.Alert(SearchUi.TEXT_ErrorDuplicateName, focusInput, SearchUi.Text_Error);
    } else if (name) {
      onNamed(name);
      dialog.Dismiss();
    }
  };
  input.OnReturnKeyPress = () => {
    accept();
    return true;
  };
  const addButton = new BasicTextButton(accept, null, SearchUi.TEXT_Add);
  const content = labelled(input);
  const dialog = new Dialog(SearchUi.TEXT_AddTemplate, content, SearchUi.Text_Cancel, [addButton]);
  presentOver(TessivaneUi.TemplateSearchDialog, dialog, 'AddTemplateDialog', () => fitToScreen(content));
  // Focus comes last, once the input belongs to a presented dialog.
  focusInput();
  return dialog;
}

function fitToScreen(content: View): void {
  content.SetDimensions(DeviceIsPhone() ? GetDeviceScreenWidth() : CONTENT.width, CONTENT.height);
}

function labelled(input: View): ContainerView {
  const content = new ContainerView();
  fitToScreen(content);
  const label = new TextView();
  const text = { ...TEXT, text: SearchUi.Text_Name, alignment: HorizontalAlignment.Right };
  label.Configure({ width: LABEL_WIDTH, height: INPUT.height, text });
  label.AlignLeftToLeft(content);
  input.AlignLeftToRight(label, INSET);
  // The input gets its width from its two edges: 350 - 80 - 10 - 10 = 250 when not on a phone.
  input.AlignRightToRight(content, INSET);
  for (const view of [label, input]) {
    view.AlignTopToTop(content, INPUT.top);
    content.AddView(view);
  }
  return content;
}
