import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import type { StatusFieldParams } from '../../../pyxclientfx/statusbar/StatusField';
import { ButtonStatusField } from '../../kit/ButtonStatusField';
import { TessivaneUi } from '../../shell/TessivaneUi';
import type { HostLegendData } from '../messages';
import { legendStrings } from '../strings';
import { hubClone } from './DisplayObjectListener';
import { DisplayObjectsPane } from './DisplayObjectsPane';
import type { LegendData } from './LegendData';

/** The eye button of the status bar. It shows while something is hidden, isolated or recoloured, and opens the legend. */
export class ItemDisplayLegendField extends ButtonStatusField {
  static readonly Name = 'ItemDisplayLegend';
  static readonly MESSAGE_CreateLegend = 'ItemDisplay.Messages.CreateLegend';
  static readonly MESSAGE_CloseLegend = 'ItemDisplay.Messages.CloseLegend';
  private static readonly MESSAGE_ShowLegend = 'ItemDisplay.Messages.ShowLegend';
  private static readonly MESSAGE_HideLegend = 'ItemDisplay.Messages.HideLegend';

  /** The pane that was opened last, until it is dismissed. */
  private m_itemDisplayLegendDialog: DisplayObjectsPane | null = null;

  constructor() {
    super();
    const { MESSAGE_CreateLegend, MESSAGE_CloseLegend, MESSAGE_ShowLegend, MESSAGE_HideLegend } =
      ItemDisplayLegendField;
    for (const type of [MESSAGE_CreateLegend, MESSAGE_CloseLegend, MESSAGE_ShowLegend, MESSAGE_HideLegend] as const)
      this.Lifetime.OnWholeMessage(type, (message) => this.HandleMessages(message));
  }

  override GetName(): string {
    return ItemDisplayLegendField.Name;
  }

  override OnLoad(params?: StatusFieldParams | null): void {
    super.OnLoad(params);
    const tooltip = legendStrings.Texts.TOOLTIP_ItemDisplayLegend;
    this._AddButton('eye_visible_24.png', tooltip, () => this.CreateLegend(hubClone()));
    // A status bar that is built later has missed the messages that would show the button.
    if (!hubClone()?.HaveItems()) this.m_button.Hide();
  }

  HandleMessages(message: Message): void {
    if (message.IsOfType(ItemDisplayLegendField.MESSAGE_CreateLegend)) this.CreateLegend(message.GetData());
    else if (message.IsOfType(ItemDisplayLegendField.MESSAGE_CloseLegend)) this.CloseLegend(message.GetData());
    else if (message.IsOfType(ItemDisplayLegendField.MESSAGE_ShowLegend)) this.m_button.Show();
    else if (message.IsOfType(ItemDisplayLegendField.MESSAGE_HideLegend)) this.m_button.Hide();
  }

  /** A pane that is still open stays up, but no longer follows its data. */
  CreateLegend(data?: LegendData | HostLegendData | null): void {
    const pane = new DisplayObjectsPane();
    this.m_itemDisplayLegendDialog = pane;
    TessivaneUi.DisplayObjectsPane = pane;
    pane.Lifetime.Add(() => {
      if (this.m_itemDisplayLegendDialog === pane) this.m_itemDisplayLegendDialog = null;
    });
    pane.SetDialogdata(data);
    pane.ShowAboveField(this.m_button);
  }

  /** The message does not say which pane has closed, so each pane clears the references to itself. */
  CloseLegend(request?: { disable?: boolean } | null): void {
    if (request?.disable === true) this.m_button.SetEnabled(false);
  }
}
