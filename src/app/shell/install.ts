/*
 * Sets up the hub: publishes it under `Tessivane` and as a global, loads its strings, records the
 * language and registers the app's handlers. It also listens for opened stages, so that the task
 * manager is moved each time the model stage opens, and not just at the start.
 */
import { ConfigurableUiEvent } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { InputPromptListener } from '../kit/prompt/InputPromptListener';
import { MODEL_STAGE } from '../kit/stageIds';
import { Tessivane } from '../kit/Tessivane';
import { registerAppHandlers } from './appHandlers';
import { moveTaskManagerOutOfItsZone } from './moveTaskManagerOutOfItsZone';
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
  // Changes the shared mobile scheme in place, so its other entries stay and code that already
  // holds the object sees the new indents.
  Object.assign(LayoutScheme.Mobile, MOBILE_TREE_INDENTS);
  getManager().RegisterMessageListener(ConfigurableUiEvent.FrontstageOpened, (stage) => {
    if (stage.GetFrontstageId() === MODEL_STAGE) moveTaskManagerOutOfItsZone(stage, 'taskManager');
    return false;
  });
}
