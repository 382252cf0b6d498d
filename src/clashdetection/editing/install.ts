/*
 * Makes the job editing parts reachable by name: classes and dialogs go into published namespaces,
 * the widget and the view group into their registries. The caller gets a new EditFrontstageManager
 * bound to its UI manager.
 */
import { Tessivane } from '../../app/kit/Tessivane';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { ElementSet } from '../core/ElementSet';
import { ClashDetection, type ClashUiManager } from '../core/namespaces';
import { AddAdvancedCriteriaDialog } from './AddAdvancedCriteriaDialog';
import { AddCategoriesOrModelsDialog } from './AddCategoriesOrModelsDialog';
import { EditFrontstageManager } from './EditFrontstageManager';
import { JobEditorToolSettingsViewGroup, toolSettingsStrings } from './JobEditorToolSettingsViewGroup';
import { JobSetWidget } from './JobSetWidget';

export function installJobEditing(uiManager: ClashUiManager): EditFrontstageManager {
  publish(
    ClashDetection,
    { EditFrontstageManager, ElementSet, JobSetWidget },
    { AddAdvancedCriteriaDialog, AddCategoriesOrModelsDialog },
  );
  // The inner publish starts from the view groups that are already there, or from an empty object
  // if there are none, so this one joins them instead of taking their place.
  publish(Tessivane, {
    viewgroups: publish(Tessivane.viewgroups ?? {}, { JobEditorToolSettingsViewGroup }),
    JobEditorToolSettingsUi: { l10n: toolSettingsStrings.Texts },
  });
  toolSettingsStrings.Load();
  getManager().RegisterControl('JobSetWidget', JobSetWidget);
  ViewGroup.RegisterViewGroupConstructor(JobEditorToolSettingsViewGroup, JobEditorToolSettingsViewGroup.Name);
  return new EditFrontstageManager(uiManager);
}
