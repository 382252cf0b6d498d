import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { NameAndDescriptionDialog } from '../../yarrowui/inputs/NameAndDescriptionDialog';
import { l10n } from '../core/l10n';
import { ClashDetectionBasicTextButton } from '../kit/ClashDetectionBasicTextButton';
import { placeInHalves } from '../kit/dialogs/placeInHalves';

const WIDTH = 400;
/** From the name's label to the lower edge of the buttons, without the gap above the buttons. */
const CONTENT_HEIGHT = 148;

/** Asks for the name and description of a new job. It checks neither, and closes whatever its callback does. */
export class CreateNewJobDialog extends NameAndDescriptionDialog {
  private readonly m_cancelButton = this._AddButton(l10n.Text_Cancel, () => this._OnCancelCallback());
  private readonly m_createButton = this._AddButton(l10n.LABEL_Create, () => this._OnCreateCallback());

  /** The callback gets the texts as they were typed. The close button of the title bar calls neither callback. */
  constructor(
    private readonly m_onCreateCallback: (name: string, description: string) => void,
    private readonly m_onCancelCallback?: (() => void) | null,
    existingName?: string | null,
    existingDesc?: string | null,
  ) {
    const { DialogTitleHeight, DialogVerticalInset: topInset, DialogHorizontalInset: gap } = LayoutScheme.Current;
    const height = DialogTitleHeight + topInset + CONTENT_HEIGHT + 2 * gap;
    super(l10n.TEXT_CreateClashJob, { width: WIDTH, height, topInset }, existingName, existingDesc);
    this.m_cancelButton.AlignLeftToLeft(this.m_descLabel);
    this.m_createButton.AlignRightToRight(this.m_inputDesc);
    // Each is half as wide as the dialog without four gaps. The content is narrower by the dialog's frame.
    const gapBetween = 2 * (gap - LayoutScheme.Current.CornerRadius);
    placeInHalves(this.m_dialogContentContainer, this.m_cancelButton, this.m_createButton, gapBetween);
  }

  private _OnCreateCallback(): void {
    this.m_onCreateCallback(this.m_inputName.GetText(), this.m_inputDesc.GetText());
    this.Dismiss();
  }

  private _OnCancelCallback(): void {
    this.m_onCancelCallback?.();
    this.Dismiss();
  }

  private _AddButton(label: string, onPressed: () => void): ClashDetectionBasicTextButton {
    const button = new ClashDetectionBasicTextButton(onPressed, null, label);
    button.AlignTopToBottom(this.m_inputDesc, LayoutScheme.Current.DialogHorizontalInset);
    this.m_dialogContentContainer.AddView(button);
    return button;
  }
}
