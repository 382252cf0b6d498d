/*
 * Lays out two labelled text fields, one below the other, in a content view and shows it as a
 * dialog. The constructor does all the work: it creates each label, hangs its field beneath it,
 * then connects the handlers and gives the name field the focus. Each change of a text is copied
 * to the tooltip of its field. Subclasses reach the content view and the inputs through the public
 * members to add more below.
 */
import { TextFieldReturnKeyType, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { DialogContainerView } from '../../pyxclientfx/popups/DialogContainerView';
import { noteTypedText } from '../../pyxclientfx/text/noteTypedText';
import { TextField } from '../../pyxclientfx/text/TextField';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { View } from '../../pyxclientfx/views/View';
import { l10n } from '../core/l10n';
import { GetDeviceScreenWidth } from '../helpers/device';

/**
 * With a top inset of 0, the name label ends at 24 and its field at 54. After the gap of 2, the
 * description label ends at 80 and its field at 110, so anything a subclass adds belongs below
 * topInset + 110.
 */
const LABEL_HEIGHT = 24;
const FIELD_HEIGHT = 30;
const FIELD_PADDING = 2;
const FIELD_GAP = 2;

/** The base of the dialogs that ask for a name and a description. A subclass adds its buttons below the fields. */
export class NameAndDescriptionDialog extends DialogContainerView {
  m_dialogContentContainer = new ContainerView();
  private m_nameLabel: TextView;
  m_inputName: TextField;
  m_descLabel: TextView;
  m_inputDesc: TextField;

  /**
   * The topInset leaves free space above the name label. Existing texts that are null or empty
   * leave their fields blank.
   */
  constructor(
    title: string,
    { width, height, topInset = 0 }: { width: number; height: number; topInset?: number },
    existingName?: string | null,
    existingDesc?: string | null,
  ) {
    super(title, null, null, null, null, false, false);
    // On a narrow phone the close button would otherwise lie off the screen.
    this.SetDimensions(Math.min(width, GetDeviceScreenWidth()), height);
    this.m_nameLabel = this._AddLabel(l10n.LABEL_Name);
    this.m_nameLabel.AlignTopToTop(this.m_dialogContentContainer, topInset);
    // The order matters: each row is anchored to the one before, so the name field must exist
    // before the description label can be placed under it.
    this.m_inputName = this._AddField(this.m_nameLabel, existingName);
    this.m_descLabel = this._AddLabel(l10n.LABEL_Description);
    this.m_descLabel.AlignTopToBottom(this.m_inputName, FIELD_GAP);
    this.m_inputDesc = this._AddField(this.m_descLabel, existingDesc);

    this.m_inputName.OnChange = () => this.OnNameChange();
    this.m_inputDesc.OnChange = () => this.OnDescChange();
    this.m_inputName.SetReturnKeyType(TextFieldReturnKeyType.Next);
    // Return in the name field moves on to the description instead of closing the dialog.
    this.m_inputName.OnReturnKeyPress = () => this.m_inputDesc.SetFocus();
    this.SetContentView(this.m_dialogContentContainer);
    // The focus is set last, when the field is already part of the dialog's content.
    View.SetFocusedView(this.m_inputName);
  }

  private OnNameChange(): boolean {
    return showTextAsTooltip(this.m_inputName);
  }

  private OnDescChange(): boolean {
    return showTextAsTooltip(this.m_inputDesc);
  }

  /**
   * Sets the sides and the height but not the top; the caller must align that, or the label has no
   * vertical place.
   */
  private _AddLabel(text: string): TextView {
    const content = this.m_dialogContentContainer;
    const { DialogHorizontalInset, PropertyEditorTextSize } = LayoutScheme.Current;
    const label = new TextView();
    label.SetText(text);
    label.SetTextColor(ColorScheme.Current.ForegroundColor);
    label.SetTextSize(PropertyEditorTextSize);
    label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label.SetHeight(LABEL_HEIGHT);
    label.AlignLeftToLeft(content, DialogHorizontalInset);
    label.AlignRightToRight(content, DialogHorizontalInset);
    content.AddView(label);
    return label;
  }

  /**
   * The field takes its place and width from the label, so moving a label moves its field too.
   */
  private _AddField(label: TextView, text?: string | null): TextField {
    const field = new TextField();
    noteTypedText(field);
    field.SetBackgroundColor(ColorScheme.Current.BackgroundColor);
    field.SetTextSize(LayoutScheme.Current.PropertyEditorTextSize);
    field.SetTextPadding(FIELD_PADDING, 0, FIELD_PADDING, 0);
    field.SetHeight(FIELD_HEIGHT);
    field.LeftTopCorner().Align(label.LeftBottomCorner());
    field.AlignRightToRight(label);
    if (text) {
      field.SetText(text);
      // Equal indices select nothing and put the caret at the end: for "Plan" both are 4, so
      // typing continues after the existing text.
      field.SetTextSelectionIndices(text.length, text.length);
      // The change handlers are not connected yet at this point, so the first tooltip is set here.
      showTextAsTooltip(field);
    }
    this.m_dialogContentContainer.AddView(field);
    return field;
  }
}

/**
 * The tooltip lets a text that is longer than its field be read in full. The result is false so
 * that the change handlers can return it directly.
 */
function showTextAsTooltip(field: TextField): false {
  field.SetTooltip(field.GetText());
  return false;
}
