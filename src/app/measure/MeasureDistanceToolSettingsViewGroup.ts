import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { SwitchControl } from '../../yarrowui/fields/SwitchControl';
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

  private _CreateAxisSwitch(): SwitchControl {
    const control = new SwitchControl();
    const show = (value: 0 | 1) =>
      sendWithoutReply('Tessivane.Tool.Settings.Change', { tool: TOOL, setting: 'showXYZDistance', value });
    control.OnChecked = () => show(1);
    control.OnUnchecked = () => show(0);
    this.Lifetime.Guard(PyxClientFx.LocalState.GetValue('Vantrel.Tessivane', STORAGE_KEY)).Then(
      (isOn) => control.SetState(Boolean(isOn)),
      () => control.SetState(false),
    );
    return control;
  }
}
