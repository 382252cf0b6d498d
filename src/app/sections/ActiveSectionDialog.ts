/*
 * Shows one or two buttons for the section it was given and sends a message when one is pressed.
 * Aligning sends the section's record along, while clearing sends an empty message. Neither
 * handler dismisses the popup itself.
 */
import { sendToUiThread, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { StatusFieldDialog } from '../../pyxclientfx/statusbar/StatusFieldDialog';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { BasicTextButton } from '../kit/buttons/BasicTextButton';
import { Theme } from '../kit/theme/Theme';
import type { SectionRecord } from './messages';
import { SectionsUi } from './SectionsUi';

const CONTENT = { width: 200, height: 150 };
const BUTTON = { width: 120, height: 40, top: 60, gap: 20 };

/** The popup of the active section. It offers to clear the section and, unless it is a box, to align it. */
export class ActiveSectionDialog extends StatusFieldDialog {
  /**
   * Stays null for a box, and the position of the clear button depends on that.
   */
  private readonly m_alignButton: BasicTextButton | null = null;
  private readonly m_clearButton: BasicTextButton;

  /** The title is always the section's name. */
  constructor(
    _title: string,
    private readonly m_data: SectionRecord,
  ) {
    super(m_data.name);
    const content = new ContainerView();
    content.Configure({ ...CONTENT, background: Theme.listItemBackgroundColor });
    this.SetContentView(content);
    if (m_data.type !== SectionsUi.TESSIVANE_SECTION_TYPE_BOX) {
      this.m_alignButton = this._AddButton(SectionsUi.l10n.Text_Align, () => this.OnAlignSection());
      this.m_alignButton.AlignTopToTop(this, BUTTON.top);
    }
    // Created after the align button, whose presence decides the position. With both, Align
    // reaches from 60 to 100 and Clear starts at 100 + 20 = 120; alone, Clear is centred
    // vertically.
    this.m_clearButton = this._AddButton(SectionsUi.l10n.Text_Clear, () => this.OnClearSection());
    if (this.m_alignButton) this.m_clearButton.AlignTopToBottom(this.m_alignButton, BUTTON.gap);
    else this.m_clearButton.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
  }

  private OnAlignSection(): void {
    sendWithoutReply('Tessivane.Method.AlignSectionWithView', this.m_data);
  }

  /** The dialog closes when the sections widget reports that the section is cleared. */
  private OnClearSection(): void {
    sendToUiThread('Tessivane.Message.ClearActiveSection', {});
  }

  /**
   * Aligns the button to the dialog and adds it there, not to the content view, so the vertical
   * offsets count from the dialog's top.
   */
  private _AddButton(label: string, onPressed: () => void): BasicTextButton {
    const button = new BasicTextButton(onPressed, null, label);
    button.SetDimensions(BUTTON.width, BUTTON.height);
    button.HorizontalAxisCenterline().Align(this.HorizontalAxisCenterline());
    this.AddView(button);
    return button;
  }
}
