import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { PlatformTextSizes } from '../../theming/platformStyles';
import { StatusBarButtonControl } from '../StatusBarButtonControl';
import { type LabeledFieldParams, StatusBarLayout, StatusField } from '../StatusField';
import { lookUpText } from '../texts';
import { MessageCenterDialog, type MessageCenterOwner } from './MessageCenterDialog';

const ICON_ONLY_WIDTH = 26;
const LABELED_WIDTH = 100;

const DIALOG_TEXTS = [
  ['m_detailsLinkText', 'LABEL_Message_Details'],
  ['m_titleDetails', 'TITLE_Details'],
  ['m_labelAll', 'LABEL_All'],
  ['m_labelProblems', 'LABEL_Problems'],
  ['m_msgNoMessagesAvailable', 'MSG_NoMessagesAvailable'],
  ['m_msgNoProblemsAvailable', 'MSG_NoProblemsAvailable'],
] as const;

/** It may be closed already. */
let latestDialog: MessageCenterDialog | null = null;

/** The message centre stays open while the user goes to other pages, but what it lists is not for the next user. */
export function closeMessageCenter(): void {
  latestDialog?.Dismiss();
  latestDialog = null;
}

/** The status field whose button opens the list of the host's messages. */
export class MessageCenterContainer extends StatusField implements MessageCenterOwner {
  m_titleMessages = '--Messages--';
  private m_toolTip = '--Show Messages--';
  m_detailsLinkText = '--Details...--';
  m_titleDetails = '--Message Details--';
  m_labelAll = '--All--';
  m_labelProblems = '--Problems--';
  m_msgNoMessagesAvailable = '--No Messages--';
  m_msgNoProblemsAvailable = '--No Problems--';
  private m_dialogOpen = false;
  m_messageCenterButton: StatusBarButtonControl;
  m_messageCenterDialog: MessageCenterDialog | null = null;
  private m_showLabelInFooter = true;

  constructor() {
    super();
    lookUpText(this.Lifetime, 'TOOLTIP_ShowMessages', (text) => {
      this.m_toolTip = text;
      this.m_messageCenterButton?.SetTooltip(text);
    });
    for (const [field, id] of DIALOG_TEXTS) {
      lookUpText(this.Lifetime, id, (text) => {
        this[field] = text;
      });
    }
  }

  override GetName(): string {
    return 'MessageCenter';
  }

  override SetLayoutParams(params?: LabeledFieldParams | null): void {
    this.m_showLabelInFooter = params?.showLabelInFooterState ?? true;
  }

  override OnLoad(params?: LabeledFieldParams | null): void {
    super.OnLoad(params);
    const button = new StatusBarButtonControl();
    button.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    button.SetButtonIcon(new PlatformResourcePath('statusbar/messages.png'));
    button.SetTooltip(this.m_toolTip);
    button.OnPressed(() => this._OpenDialog());
    this.m_messageCenterButton = button;
    this.AddView(button);
    lookUpText(this.Lifetime, 'TITLE_Messages', (title) => this._SetTitle(title));
  }

  override OnStatusBarLayoutChanged(layout: StatusBarLayout): void {
    const hasLabel = layout === StatusBarLayout.Footer && this.m_showLabelInFooter;
    this.m_messageCenterButton.ShowLabel(hasLabel);
    this._FitWidth();
  }

  SetIsDialogOpen(isOpen: boolean): void {
    this.m_dialogOpen = isOpen;
  }

  private _SetTitle(title: string): void {
    const button = this.m_messageCenterButton;
    this.m_titleMessages = title;
    button.SetLabel(title);
    button.GetLabelView()?.SetTextSize(PlatformTextSizes.Current.Body);
    // A new label is visible whatever the layout.
    button.ShowLabel(button.m_labelVisible);
    this._FitWidth();
    this.OnSizeChanged();
  }

  /** The field grows if the label would be cut off. */
  private _FitWidth(): void {
    const button = this.m_messageCenterButton;
    this.SetWidth(button.m_labelVisible ? Math.max(LABELED_WIDTH, button.MeasureWithLabel()) : ICON_ONLY_WIDTH);
  }

  private _OpenDialog(): void {
    if (this.m_dialogOpen) return;
    // The dialog outlives its status bar. A press on the next one brings it back to the middle, with texts of its own.
    closeMessageCenter();
    latestDialog = new MessageCenterDialog(this);
    latestDialog.ShowAsNonModalCentered();
    this.m_messageCenterDialog = latestDialog;
    this.m_dialogOpen = true;
  }
}
