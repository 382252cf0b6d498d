/*
 * Makes the model browser available to the rest of the application in one call. Its strings are
 * loaded first, then the message handler, the image provider and the panel control are registered,
 * and finally the classes are published under two namespaces.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { publish, ui } from '../../pyxclientfx/core/publishing/namespaces';
import { PresentationManager } from '../../pyxclientfx/presentation/PresentationManager';
import { Tessivane } from '../kit/Tessivane';
import { ComponentHierarchyPanel, forgetChosenTree } from './ComponentHierarchyPanel';
import { _SubhierachyIsolation } from './isolation/_SubhierachyIsolation';
import { ArrayTreeDisplayList1 } from './isolation/ArrayTreeDisplayList1';
import { Spinner } from './isolation/Spinner';
import { browserStrings } from './strings';
import { BrowserTreeView } from './tree/BrowserTreeView';
import { ComponentImageProvider } from './tree/ComponentImageProvider';
import { NodeInfoDTO } from './tree/NodeInfoDTO';
import { WorkPackagePanel } from './WorkPackagePanel';

export function installModelBrowser(): void {
  browserStrings.Load();
  // Without this handler, the tree chosen in one model would still be remembered when another is
  // opened.
  PyxClientFx.Messages.AddHandlerFunction('Tessivane.FrontStage.Message.ModelOpened', forgetChosenTree);
  PresentationManager.GetManager().RegisterImageProvider(new ComponentImageProvider());
  getManager().RegisterControl('ComponentHierarchyPanel', ComponentHierarchyPanel);
  // The l10n entry is read once, here, so it holds whatever object Texts returns after Load has
  // run.
  publish(Tessivane, {
    _SubhierachyIsolation,
    BrowserTreeView,
    ComponentHierarchyPanel,
    ComponentHierarchyUi: { l10n: browserStrings.Texts },
    NodeInfoDTO,
    Spinner,
    WorkPackagePanel,
  });
  // This list goes into the general ui namespace, not into Tessivane with the others.
  publish(ui, { ArrayTreeDisplayList1 });
}
