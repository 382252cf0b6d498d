/*
 * Shows a text that cannot be typed over and, beside it, a button that opens a titled modal
 * dialog. Each opening builds a new dialog and asks `_CreatePopupContent` for its content, which
 * is where subclasses step in.
 */
import { Button } from '../../../controls/buttons/Button';
import { DialogContainerView } from '../../../popups/DialogContainerView';
import { TextInputView } from '../../../text/TextInputView';
import { ColorScheme } from '../../../theming/ColorScheme';
import { LayoutScheme } from '../../../theming/LayoutScheme';
import { ContainerView } from '../../../views/ContainerView';
import type { View } from '../../../views/View';
import { styleEditorText } from '../editorLooks';
import { createPopupButton } from './popupButton';

/** A read-only text with a button that opens a dialog. Subclasses supply the dialog's content. */
export class FixedInputWithPopupButton extends Button {
  private m_textbox: TextInputView | null;
  private m_popupButton: Button | null;

  constructor(
    text: string,
    private readonly m_popupTitle: string,
  ) {
    super();
    const textbox = new TextInputView();
    styleEditorText(textbox);
    textbox.SetDisabledBackground(ColorScheme.Current.ForegroundColorInverted);
    textbox.SetCornerRadius(LayoutScheme.Current.PropertyEditorCornerRadius);
    textbox.SetEditable(false);
    textbox.SetText(text);
    this.m_textbox = textbox;
    // The text box must exist first, because the button is aligned to it.
    this.m_popupButton = createPopupButton(this, textbox, LayoutScheme.Current.VerySmallMargin, () => this.ShowPopup());
    this.AddView(textbox);
    this.AddView(this.m_popupButton);
  }

  SetText(text: string): void {
    // Does nothing once the view is destroyed, because the text box is then null.
    this.m_textbox?.SetText(text);
  }

  public ShowPopup(): void {
    const { ToolSettingsBarHeight, ToolSettingsFontSize } = LayoutScheme.Current;
    const dialog = new DialogContainerView(this.m_popupTitle, ToolSettingsBarHeight, ToolSettingsFontSize);
    dialog.SetContentView(this._CreatePopupContent(dialog));
    // The dialog belongs to this view's lifetime, so it does not outlive the view.
    this.Lifetime.Own(dialog).ShowAsModalCentered();
  }

  /**
   * Gives an empty view unless overridden. The dialog is passed in so that the content can refer
   * to it.
   */
  protected _CreatePopupContent(_dialog: DialogContainerView): View {
    return new ContainerView();
  }

  override OnDestroy(): void {
    super.OnDestroy();
    this.m_textbox = null;
    this.m_popupButton = null;
  }
}
