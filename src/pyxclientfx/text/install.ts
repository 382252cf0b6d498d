import { publish, ui } from '../core/publishing/namespaces';
import { ClickableTextView, declareClickableTextViewFunctions } from './ClickableTextView';
import { declareFormattedTextViewFunctions, FormattedTextView } from './FormattedTextView';
import { declareHyperlinkFunctions, Hyperlink } from './Hyperlink';
import { PasswordField } from './PasswordField';
import { forwardToPortableUi, TEXT_FORWARDS, TEXT_INPUT_FORWARDS } from './portableUiForwards';
import { TextField } from './TextField';
import { declareTextInputViewFunctions, TextInputView } from './TextInputView';
import { declareTextViewFunctions, TextView } from './TextView';
import { declarePasswordBoxFunctions, WpfPasswordControl } from './WpfPasswordControl';

export function installText(): void {
  declareClickableTextViewFunctions();
  declareFormattedTextViewFunctions();
  declareHyperlinkFunctions();
  declarePasswordBoxFunctions();
  declareTextInputViewFunctions();
  declareTextViewFunctions();
  forwardToPortableUi(TextView, TEXT_FORWARDS);
  forwardToPortableUi(TextInputView, TEXT_INPUT_FORWARDS);
  publish(ui, {
    ClickableTextView,
    FormattedTextView,
    Hyperlink,
    PasswordField,
    TextField,
    TextInputView,
    TextView,
    WpfPasswordControl,
  });
}
