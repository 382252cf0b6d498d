/*
 * Connects the walk feature to the app. It prepares the native side of the three gauge views,
 * publishes and registers the classes under the names by which they are found, and listens for the
 * message that starts a walk. That message leads to openWalkStage, which clears the selection and
 * opens the walk frontstage.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { TaskManagerButtonsFactory } from '../../pyxclientfx/taskmanager/TaskManagerButtonsFactory';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { installCompassView, YarrowUiCompassView } from './gauges/YarrowUiCompassView';
import { installElevationIndicator, YarrowUiElevationIndicatorView } from './gauges/YarrowUiElevationIndicatorView';
import { installEyeView, YarrowUiEyeView } from './gauges/YarrowUiEyeView';
import { WalkToolSettingsViewGroup } from './WalkToolSettingsViewGroup';
import { YarrowUiCompassItem } from './YarrowUiCompassItem';
import { YarrowUiWalkControlPane } from './YarrowUiWalkControlPane';

export function installWalk(): void {
  // The installers have to run before a gauge is built, because the view constructors take their
  // default native class from a static field that the installers may replace.
  installCompassView();
  installEyeView();
  installElevationIndicator();
  publish(globalThis, { YarrowUiCompassView, YarrowUiElevationIndicatorView, YarrowUiEyeView });
  getManager().RegisterControl('YarrowUiWalkControlPane', YarrowUiWalkControlPane);
  ViewGroup.RegisterViewGroupConstructor(WalkToolSettingsViewGroup, WalkToolSettingsViewGroup.Name);
  TaskManagerButtonsFactory.GetInstance().Register('YarrowUiCompassItem', YarrowUiCompassItem);
  PyxClientFx.Messages.AddHandlerFunction('Yarrow.Message.StartWalkTool', openWalkStage);
}

function openWalkStage(): void {
  // No reply is awaited. If there is no 'walk' frontstage, the selection is cleared all the same
  // and nothing opens.
  sendWithoutReply('Yarrow.Message.ClearSelection', {});
  // Null asks for no open mode; leaving the argument out would replace the current stage.
  getManager().Frontstage('walk')?.Open(null, true, null);
}
