import { VANTREL_WEFTLINE_DISPLAYUSERNAME } from '../../../larkspur/vocabulary/account';
import { TextFieldKeyboardType, TextFieldReturnKeyType } from '../../../pyxclientfx/core/enums';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { TextField } from '../../../pyxclientfx/text/TextField';
import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import { View } from '../../../pyxclientfx/views/View';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { TessivaneBasicIconButton } from '../../kit/aliases';
import { smallMargin, WHITE } from '../pageLayout';
import { connectionStrings } from '../strings';
import {
  CreateLabelView,
  CreatePasswordInputView,
  CreateTextInputView,
  DisableInputView,
  HideView,
  INPUT_HEIGHT,
  ShowView,
} from './formFields';

const CROSS = { iconSize: 10, border: { width: 1, color: 0x64646464 } };
/** What the identity user's field leaves free at its right for the cross. */
const CROSS_ROOM = 34;
/** Sets the name apart from the identity user's field in edit mode. */
const NAME_INSET = 20;
const FIRST_SCROLL_OFFSET = 20;

const texts = connectionStrings.Texts;

export interface FormOwner {
  readonly m_editMode: boolean;
  OnBlurServerUrl(): void;
  OnRemoveOlvikUser(): void;
  SetDoneButtonEnableState(): void;
  /** The return key in the last input. */
  OnSubmit(): void;
}

/** The inputs of a repository connection, with their focus chain. The dialog decides what they mean. */
export class ConnectionForm extends VerticalScrollView {
  readonly m_serverInput = CreateTextInputView(texts.LABEL_ServerUrlPlaceholder);
  /** Shows the signed-in user, when the connection needs no credentials of its own. */
  private readonly m_usernameOLVIKView = CreateTextInputView();
  private readonly m_removeOLVIKButton = new TessivaneBasicIconButton(
    () => this.m_owner.OnRemoveOlvikUser(),
    'cancel.png',
  );
  readonly m_usernameInput = CreateTextInputView(texts.LABEL_RequiredPlaceholder);
  private readonly m_passwordLabel = CreateLabelView(texts.LABEL_Password);
  readonly m_passwordInput = CreatePasswordInputView(texts.LABEL_RequiredPlaceholder);
  private readonly m_nameLabel = CreateLabelView(texts.LABEL_RepositoryName);
  readonly m_nameInput = CreateTextInputView(texts.LABEL_RequiredPlaceholder);
  readonly m_descriptionInput = CreateTextInputView(texts.LABEL_DescriptionPlaceholder);

  constructor(
    private readonly m_owner: FormOwner,
    repositoryRow: View,
  ) {
    super();
    this.SetBackgroundColor(WHITE);
    this._StackRows(repositoryRow);
    this._NameInputs();
    this._SetUpIdentityRow();
    this.m_serverInput.SetKeyboardType(TextFieldKeyboardType.Url);
    this.m_serverInput.OnBlur = handler(() => m_owner.OnBlurServerUrl());
    this.m_serverInput.OnReturnKeyPress = this.m_serverInput.OnBlur;
    this.m_serverInput.OnChange = handler(() => m_owner.SetDoneButtonEnableState());
    this._ChainInputs();
  }

  /** Returns the password as typed, or trimmed like the other inputs where the field holds its text. */
  GetPasswordText(): string {
    const input = this.m_passwordInput;
    return holdsMasks(input) ? input.GetUserInputText() : input.GetText().trim();
  }

  /** Whether the user is about to type a user name or a password. */
  IsEnteringCredentials(): boolean {
    const focused = View.GetFocusedView();
    return !!focused && [this.m_usernameInput, this.m_passwordInput].some((input) => focused._IsWithin(input));
  }

  /** Shows either the signed-in user, or the inputs for a user name and a password. */
  ShowCredentials(usesIdentity: boolean): void {
    const isEditing = this.m_owner.m_editMode;
    (usesIdentity ? ShowView : HideView)(this.m_usernameOLVIKView);
    (usesIdentity && !isEditing ? ShowView : HideView)(this.m_removeOLVIKButton);
    this.m_nameLabel.SetTopInset(usesIdentity && isEditing ? NAME_INSET : 0);
    for (const row of [this.m_usernameInput, this.m_passwordLabel, this.m_passwordInput])
      (usesIdentity ? HideView : ShowView)(row);
  }

  /** Trims an input that the user has left. Where a password shows as mask characters, it stays as typed. */
  OnBlurGenericInput(input: ConnectionForm['m_passwordInput']): void {
    const text = input.GetText();
    const isMasked = input === this.m_passwordInput && holdsMasks(input);
    if (!isMasked && text !== text.trim()) input.SetText(text.trim());
    this.m_owner.SetDoneButtonEnableState();
    this.ScrollToVerticalOffset(0);
  }

  private _StackRows(repositoryRow: View): void {
    const rows = [
      CreateLabelView(texts.LABEL_ServerUrl),
      this.m_serverInput,
      CreateLabelView(texts.LABEL_Repository),
      repositoryRow,
      CreateLabelView(texts.LABEL_Username),
      this.m_usernameOLVIKView,
      this.m_usernameInput,
      this.m_passwordLabel,
      this.m_passwordInput,
      this.m_nameLabel,
      this.m_nameInput,
      CreateLabelView(texts.Text_Description),
      this.m_descriptionInput,
    ];
    const bottom = uiContext().IsUniversalWindowsPlatform() ? 0 : smallMargin();
    this.FillV(rows, smallMargin(), 0, smallMargin(), bottom);
  }

  /** A screen reader would otherwise read the placeholders, three of which are the same. */
  private _NameInputs(): void {
    const names: [View, string][] = [
      [this.m_serverInput, texts.LABEL_ServerUrl],
      [this.m_usernameInput, texts.LABEL_Username],
      [this.m_passwordInput, texts.LABEL_Password],
      [this.m_nameInput, texts.LABEL_RepositoryName],
      [this.m_descriptionInput, texts.Text_Description],
    ];
    for (const [input, name] of names) input._Describe = () => ({ name });
  }

  private _SetUpIdentityRow(): void {
    const field = this.m_usernameOLVIKView;
    DisableInputView(field);
    this.Lifetime.Guard(PyxClientFx.AbstractUiState.GetValue(VANTREL_WEFTLINE_DISPLAYUSERNAME, '')).Then((name) =>
      field.SetText(name),
    );
    if (!this.m_owner.m_editMode) field.AlignRightToRight(this, smallMargin() + CROSS_ROOM);
    const cross = this.m_removeOLVIKButton;
    cross.Configure({ width: INPUT_HEIGHT, height: INPUT_HEIGHT, border: CROSS.border });
    cross.GetIconView()?.SetDimensions(CROSS.iconSize, CROSS.iconSize);
    cross.SetTooltip(texts.TOOLTIP_UseOtherCredentials);
    cross.LeftTopCorner().Align(field.RightTopCorner());
    this.AddView(cross);
  }

  private _ChainInputs(): void {
    const inputs = [this.m_usernameInput, this.m_passwordInput, this.m_nameInput, this.m_descriptionInput];
    const rowHeight = this.m_nameLabel.GetHeight() + INPUT_HEIGHT;
    const hasFocusChain = !uiContext().IsWpfPlatform();
    if (hasFocusChain) this.m_descriptionInput.SetReturnKeyType(TextFieldReturnKeyType.Done);
    for (const [index, input] of inputs.entries()) {
      input.OnChange = handler(() => this.m_owner.SetDoneButtonEnableState());
      input.OnBlur = handler(() => this.OnBlurGenericInput(input));
      input.OnReturnKeyPress = input.OnBlur;
      if (!hasFocusChain) continue;
      // Keeps the input above the on-screen keyboard.
      input.OnFocus = handler(() => this.ScrollToVerticalOffset(FIRST_SCROLL_OFFSET + index * rowHeight));
      input.OnReturnKeyPress = () => {
        this.OnBlurGenericInput(input);
        if (index + 1 < inputs.length) inputs[index + 1].SetFocus();
        else this.m_owner.OnSubmit();
        return true;
      };
    }
  }
}

/** Whether a password field's text is mask characters on this host. */
function holdsMasks(input: ConnectionForm['m_passwordInput']): input is TextField {
  return input instanceof TextField && !uiContext().IsIosPlatform();
}

/** Makes an input hook that lets the event travel on. */
function handler(action: () => void): () => boolean {
  return () => {
    action();
    return false;
  };
}
