/*
 * Keeps the active visualization for as long as it colours the model, and opens the legend for it
 * on request. A create message stores the record and reveals the button, and a press on the button
 * then builds a new popup from that record. A close message either drops just the reference to the
 * popup or, with `hide`, withdraws the visualization too.
 */
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import type { StatusFieldParams } from '../../../pyxclientfx/statusbar/StatusField';
import { ButtonStatusField } from '../../kit/ButtonStatusField';
import type { DataVizData } from '../data/DataVizData';
import { DataVizUi } from '../data/DataVizUi';
import { LegendIcons } from '../icons';
import { DataVizLegendUi } from '../strings';
import { DataVizLegendDialog } from './DataVizLegendDialog';

const CREATE_LEGEND = 'DataViz.Messages.CreateLegend';
const CLOSE_LEGEND = 'DataViz.Messages.CloseLegend';

/** The button of the status bar that opens the legend. It shows while a visualization colours the model. */
export class DataVizLegendField extends ButtonStatusField {
  static readonly Name = 'DataVizLegend';
  static readonly MESSAGE_CreateLegend = CREATE_LEGEND;
  static readonly MESSAGE_CloseLegend = CLOSE_LEGEND;

  private m_dialog: DataVizLegendDialog | null = null;
  private m_dataViz: DataVizData | null = null;

  constructor() {
    super();
    for (const type of [CREATE_LEGEND, CLOSE_LEGEND] as const) {
      this.Lifetime.OnWholeMessage(type, (message) => this.HandleMessages(message));
    }
  }

  GetName(): string {
    return DataVizLegendField.Name;
  }

  override OnLoad(params?: StatusFieldParams | null): void {
    super.OnLoad(params);
    this._AddButton(LegendIcons.DataVizIconName, DataVizLegendUi.TOOLTIP_ShowDataVizLegend, () => this.CreateLegend());
    this.m_button.ShowLabel(false);
    this.m_button.Hide();
  }

  HandleMessages(message: Message<typeof CREATE_LEGEND | typeof CLOSE_LEGEND>): void {
    const data = message.GetData();
    // The data alone tells the two messages apart: only the create message carries `DataViz`.
    if ('DataViz' in data) this.CreateLegend(data);
    else this.CloseLegend(data);
  }

  /** With data, keeps the visualization and shows the button. Without, opens the popup. */
  CreateLegend(data?: { DataViz: DataVizData }): void {
    if (data) {
      this.m_dataViz = data.DataViz;
      this.m_button.Show();
      return;
    }
    if (!this.m_dataViz) return;
    const dialog = new DataVizLegendDialog();
    this.m_dialog = dialog;
    dialog.ShowAboveField(this.m_button);
    dialog.SetData(this.m_dataViz, DataVizUi.DisplayBackgroundElements);
    dialog.SetupStatusDialog(this.m_dataViz);
    // The widget learns of the popup only after `SetData`. Counts that came earlier would go to
    // the empty record with which a popup starts.
    DataVizUi.DataViz?.SetDataVizLegendDialog(dialog);
  }

  /** Forgets the popup, and dismisses it if its visualization is withdrawn. */
  CloseLegend({ hide }: { hide?: boolean }): void {
    const dialog = this.m_dialog;
    this.m_dialog = null;
    DataVizUi.DataViz?.SetDataVizLegendDialog(null);
    if (!hide) return;
    // The next visualization starts with its background shown, even if this one was isolated.
    DataVizUi.DisplayBackgroundElements = true;
    this.m_button.Hide();
    this.m_dataViz = null;
    // Destroying the popup sends another close message, with `hide` false. By then `m_dialog` is
    // already null, so that second pass ends at the check above.
    dialog?.Dismiss();
  }
}
