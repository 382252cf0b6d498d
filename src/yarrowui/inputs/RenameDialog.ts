import { TextFieldReturnKeyType, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { DialogContainerView } from '../../pyxclientfx/popups/DialogContainerView';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { TextField } from '../../pyxclientfx/text/TextField';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { View } from '../../pyxclientfx/views/View';
import { TessivaneBasicTextButton } from '../buttons/TessivaneBasicTextButton';
import { l10n } from '../core/l10n';
import { uiContext } from '../core/uiContext';
import { GetDeviceScreenWidth } from '../helpers/device';

const SIZE = { width: 400, height: 230, heightOnWpf: 200 };
const LABEL_HEIGHT = 24;
const FIELD_HEIGHT = 30;
const FIELD_PADDING = 2;
const FIELD_GAP = 2;
const SAVE_BUTTON = { width: 100, height: 30, gap: 20 };

/** Asks for a name and a description, and refuses an empty name. The caller presents it. */
export class RenameDialog extends DialogContainerView {
  m_dialogContentContainer = new ContainerView();
  m_nameLabel: TextView;
  m_inputName: TextField;
  m_descLabel: TextView;
  m_inputDesc: TextField;
  m_saveButton: TessivaneBasicTextButton;

  /** The callback gets both texts trimmed. */
  constructor(
    readonly m_onSaveCallback: (name: string, description: string) => void,
    dialogTitle?: string | null,
    existingName?: string | null,
    existingDesc?: string | null,
  ) {
    super(dialogTitle || l10n.LABEL_Rename, null, null, null, null, false, false);
    // On a narrow phone the close button would otherwise lie off the screen.
    const width = Math.min(SIZE.width, GetDeviceScreenWidth());
    this.SetDimensions(width, uiContext().IsWpfPlatform() ? SIZE.heightOnWpf : SIZE.height);
    this.m_nameLabel = this._AddLabel(l10n.LABEL_Name);
    this.m_nameLabel.AlignTopToTop(this.m_dialogContentContainer);
    this.m_inputName = this._AddField(this.m_nameLabel, existingName);
    this.m_descLabel = this._AddLabel(l10n.LABEL_Description);
    this.m_descLabel.AlignTopToBottom(this.m_inputName, FIELD_GAP);
    this.m_inputDesc = this._AddField(this.m_descLabel, existingDesc);
    this.m_saveButton = this._AddSaveButton();

    this.m_inputName.OnChange = () => this.OnNameChange();
    this.m_inputDesc.OnChange = () => this.OnDescChange();
    this.m_inputName.SetReturnKeyType(TextFieldReturnKeyType.Next);
    this.m_inputName.OnReturnKeyPress = () => this.m_inputDesc.SetFocus();
    this.SetContentView(this.m_dialogContentContainer);
    View.SetFocusedView(this.m_inputName);
  }

  OnNameChange(): boolean {
    return showTextAsTooltip(this.m_inputName);
  }

  OnDescChange(): boolean {
    return showTextAsTooltip(this.m_inputDesc);
  }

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

  private _AddField(label: TextView, text?: string | null): TextField {
    const field = new TextField();
    field.SetBackgroundColor(ColorScheme.Current.BackgroundColor);
    field.SetTextSize(LayoutScheme.Current.PropertyEditorTextSize);
    field.SetTextPadding(FIELD_PADDING, 0, FIELD_PADDING, 0);
    field.SetHeight(FIELD_HEIGHT);
    field.LeftTopCorner().Align(label.LeftBottomCorner());
    field.AlignRightToRight(label);
    if (text) {
      field.SetText(text);
      field.SetTextSelectionIndices(text.length, text.length);
      showTextAsTooltip(field);
    }
    this.m_dialogContentContainer.AddView(field);
    return field;
  }

  private _AddSaveButton(): TessivaneBasicTextButton {
    const button = new TessivaneBasicTextButton(() => this._Save(), null, l10n.BUTTON_Save);
    button.SetDimensions(SAVE_BUTTON.width, SAVE_BUTTON.height);
    button.AlignTopToBottom(this.m_inputDesc, SAVE_BUTTON.gap);
    button.HorizontalAxisCenterline().Align(this.m_dialogContentContainer.HorizontalAxisCenterline());
    this.m_dialogContentContainer.AddView(button);
    return button;
  }

  private _Save(): void {
    const name = this.m_inputName.GetText().trim();
    if (!name) {
      Dialog.Alert(l10n.YARROW_NameIsRequired, null, l10n.LABEL_Alert);
      return;
    }
    this.m_onSaveCallback(name, this.m_inputDesc.GetText().trim());
    this.Dismiss();
  }
}

function showTextAsTooltip(field: TextField): false {
  field.SetTooltip(field.GetText());
  return false;
}
