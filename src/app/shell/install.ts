import { ConfigurableUiEvent, WidgetState } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../pyxclientfx/configurableui/stages/FrontstageImpl';
import type { ConfigurableUiWidgetControl } from '../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { ZoneHelper } from '../../pyxclientfx/configurableui/zones/ZoneHelper';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { uiContext } from '../../yarrowui/core/uiContext';
import { InputPromptListener } from '../kit/prompt/InputPromptListener';
import { Tessivane } from '../kit/Tessivane';
import { registerAppHandlers } from './appHandlers';
import { hubStrings } from './strings';
import { TessivaneUi } from './TessivaneUi';

const MOBILE_TREE_INDENTS = { TreeNodeIndent: 16, TreeNodeBaseIndent: 24 };

export function installShell(): void {
  TessivaneUi.InputPromptListener = new InputPromptListener();
  publish(Tessivane, { TessivaneUi });
  publish(globalThis, { TessivaneUi });
  hubStrings.Load();
  TessivaneUi.TrackFeatureLanguage();
  registerAppHandlers();
  Object.assign(LayoutScheme.Mobile, MOBILE_TREE_INDENTS);
  if (uiContext().IsAndroidPlatform()) {
    getManager().RegisterMessageListener(ConfigurableUiEvent.FrontstageOpened, (stage) => {
      if (stage.GetFrontstageId() === '3dModel') moveTaskManagerOutOfItsZone(stage);
      return false;
    });
  }
}

/** On Android the task manager reaches to the bottom right corner of the zones area, so both its toolbars have room. */
function moveTaskManagerOutOfItsZone(stage: FrontstageImpl): void {
  const zones = stage.GetZones();
  const taskManager = [...stage.GetWidgets().values()].find(isOpenTaskManager);
  if (!zones || !taskManager) return;
  taskManager.ChangeParent(zones);
  taskManager.RightBottomCorner().Align(zones.RightBottomCorner());
}

function isOpenTaskManager(widget: ConfigurableUiWidgetControl): boolean {
  if (widget.GetConfigurableUiControlId() !== 'taskManager') return false;
  const zone = widget.GetZone();
  return widget.GetCurrentState() === WidgetState.Open && zone !== null && ZoneHelper.IsLeftTopZone(zone);
}
