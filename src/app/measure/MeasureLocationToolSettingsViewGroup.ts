/*
 * Adds a strip with one row to the location tool's settings. Its button only sends the host a
 * request to clear the locations; nothing is cleared here.
 */
import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { MeasureSettingsViewGroup } from './MeasureSettingsViewGroup';

const HEIGHT = 50;

/** The settings of the tool that measures locations: a button that clears them. */
export class MeasureLocationToolSettingsViewGroup extends MeasureSettingsViewGroup {
  static readonly Name = 'MeasureLocationToolSettings';

  constructor() {
    super('Tools:MeasureLocationTool');
  }

  override GetName(): string {
    return MeasureLocationToolSettingsViewGroup.Name;
  }

  override OnLoad(params?: unknown): void {
    this._BeginStrip('MEASURE_LOCATION', HEIGHT);
    const clearButton = this._CreateClearButton(() => this.OnClearMeasurements());
    this._AddRow('MEASURELOCATION_ClearMeasurement', clearButton);
    // Comes last, when the strip and its row are already in place.
    super.OnLoad(params);
  }

  private OnClearMeasurements(): void {
    sendWithoutReply('Tessivane.Tool.Settings.Change', {
      tool: 'Yarrow.Tool.MeasureLocation',
      setting: 'clearLocationMeasurements',
    });
  }
}
