import { installBackstage } from './backstage/install';
import { installConfigurableUi } from './configurableui/install';
import { installControls } from './controls/install';
import { installCore } from './core/install';
import { installImages } from './images/install';
import { installLists } from './lists/install';
import { installPopups } from './popups/install';
import { installPortableUi } from './portableui/install';
import { installPresentation } from './presentation/install';
import { installProperties } from './properties/install';
import { installStatusBar } from './statusbar/install';
import { installTables } from './tables/install';
import { installTaskManager } from './taskmanager/install';
import { installText } from './text/install';
import { installTheming } from './theming/install';
import { installToolbars } from './toolbars/install';
import { installToolSettings } from './toolsettings/install';
import { installTrees } from './trees/install';
import { installContentViews } from './viewport/content/install';
import { installViewport } from './viewport/install';
import { installVirtualMouse } from './viewport/virtualmouse/install';
import { installViews } from './views/install';

/** The installers of the framework's folders, lowest layer first. */
const installers = [
  // Out of order: a portable UI host must be connected before the core first calls it.
  installPortableUi,
  installCore,
  installTheming,
  installViews,
  installImages,
  installText,
  installLists,
  installControls,
  installPopups,
  installProperties,
  installTables,
  installTrees,
  installPresentation,
  installConfigurableUi,
  installToolbars,
  installViewport,
  installVirtualMouse,
  installContentViews,
  installToolSettings,
  installBackstage,
  installTaskManager,
  installStatusBar,
];

/** Installs the whole framework, once per run. The host must have defined its functions. */
export function installFramework(): void {
  for (const install of installers) install();
}
