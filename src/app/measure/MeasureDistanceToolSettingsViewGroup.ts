import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { UserSwitch } from '../../yarrowui/fields/UserSwitch';
import { MeasureSettingsViewGroup } from './MeasureSettingsViewGroup';

const HEIGHT = 100;
const TOOL = 'Tools:MeasureDistanceTool';
/** The host stores the switch's state, with no separator between the two names. */
const STORAGE_KEY = `${TOOL}showXYZDistance`;

/** The settings of the tool that measures distances: a switch for their X, Y and Z parts, and a button that clears them. */
export class MeasureDistanceToolSettingsViewGroup extends MeasureSettingsViewGroup {
  static readonly Name = 'MeasureDistanceToolSettings';

  constructor() {
    super(TOOL);
  }

  override GetName(): string {
    return MeasureDistanceToolSettingsViewGroup.Name;
  }

  override OnLoad(params?: unknown): void {
    this._BeginStrip('MEASURE_DISTANCE', HEIGHT);
    const axisSwitch = this._CreateAxisSwitch();
    this._AddRow('MEASUREDISTANCE_AxisDistanceLabel', axisSwitch);
    const clearButton = this._CreateClearButton(() => this.OnClearCumulativeDistance());
    this._AddRow('MEASUREDISTANCE_ClearMeasurement', clearButton, axisSwitch);
    super.OnLoad(params);
  }

  private OnClearCumulativeDistance(): void {
    sendWithoutReply('Tessivane.Tool.Settings.Change', { tool: TOOL, setting: 'clearCumulativeDistance' });
  }

  private _CreateAxisSwitch(): UserSwitch {
    const control = new UserSwitch(sendShowsAxes);
    this.Lifetime.Guard(PyxClientFx.LocalState.GetValue('Vantrel.Tessivane', STORAGE_KEY)).Then(
      (isOn) => {
        // The tool starts without the parts, and may not read the stored value itself.
        if (control.ShowStored(Boolean(isOn)) && isOn) sendShowsAxes(true);
      },
      () => {},
    );
    return control;
  }
}

function sendShowsAxes(isOn: boolean): void {
  const value = isOn ? 1 : 0;
  sendWithoutReply('Tessivane.Tool.Settings.Change', { tool: TOOL, setting: 'showXYZDistance', value });
}
