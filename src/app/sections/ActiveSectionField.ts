/*
 * Shows and hides a button in the status bar as messages report, and opens the popup of the active
 * section from it. The record that comes with the show message is kept until the hide message, and
 * each popup opened in between is built from it.
 */
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import type { StatusFieldParams } from '../../pyxclientfx/statusbar/StatusField';
import { ButtonStatusField } from '../kit/ButtonStatusField';
import { ActiveSectionDialog } from './ActiveSectionDialog';
import type { SectionRecord } from './messages';
import { SectionsUi } from './SectionsUi';

const SHOW = 'Section.Messages.ShowActiveSectionButton';
const HIDE = 'Section.Messages.HideActiveSectionButton';

/** The status field whose button shows while a section cuts the view. */
export class ActiveSectionField extends ButtonStatusField {
  static readonly Name = 'ActiveSection';
  public static readonly MESSAGE_ShowActiveSectionButton = SHOW;
  public static readonly MESSAGE_HideActiveSectionButton = HIDE;

  private m_activeSectionDialog: ActiveSectionDialog | null = null;
  private m_data: SectionRecord | null = null;

  constructor() {
    super();
    for (const type of [SHOW, HIDE] as const) {
      // The handler needs the whole message, because it tells the two types apart by GetType.
      this.Lifetime.OnWholeMessage(type, (message) => this.HandleMessages(message));
    }
  }

  GetName(): string {
    return ActiveSectionField.Name;
  }

  override OnLoad(params?: StatusFieldParams | null): void {
    super.OnLoad(params);
    this._AddButton('section_view.png', SectionsUi.l10n.TOOLTIP_ActiveSection, () => this._OpenDialog());
    this.m_button.Hide();
  }

  HandleMessages(message: Message<typeof SHOW | typeof HIDE>): void {
    if (message.GetType() === SHOW) this._ShowButton(message.GetData() as SectionRecord);
    else this._HideButton();
  }

  private _ShowButton(section: SectionRecord): void {
    // A further show message replaces the record, but a popup that is already open keeps the one
    // it was built with.
    this.m_data = section;
    this.m_button.SetTooltip(SectionsUi.l10n.TOOLTIP_ActiveSection);
    this.m_button.Show();
  }

  private _HideButton(): void {
    // Comparing with false covers two cases: without a popup the value is undefined, and a popup
    // that was closed earlier has an ended lifetime. Neither is dismissed here.
    if (this.m_activeSectionDialog?.Lifetime.IsEnded === false) this.m_activeSectionDialog.Dismiss();
    this.m_activeSectionDialog = null;
    this.m_button.Hide();
    this.m_data = null;
  }

  private _OpenDialog(): void {
    if (!this.m_data) return;
    this.m_activeSectionDialog = new ActiveSectionDialog(this.m_data.name, this.m_data);
    this.m_activeSectionDialog.ShowAboveField(this.m_button);
  }
}
