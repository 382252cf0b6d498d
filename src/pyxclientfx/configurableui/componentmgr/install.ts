/*
 * Makes the component manager reachable from outside its own modules: it registers the pane as a
 * view group, publishes the classes through the shared object, and records the separate script as
 * already loaded.
 */
import { UiContext } from '../../core/contexts/UiContext';
import { publish } from '../../core/publishing/namespaces';
import { shared } from '../../core/shared';
import { ViewGroup } from '../../views/ViewGroup';
import { ComponentDef } from './ComponentDef';
import { ParametersPane } from './ParametersPane';
import { QxPrimitiveValue } from './QxPrimitiveValue';
import { ParameterVariesPer, TsComponentParameter } from './TsComponentParameter';
import { ApplicationBar } from './uilib/ApplicationBar';
import { OkCancelButton } from './uilib/OkCancelButton';
import { PageButtonControl } from './uilib/PageButtonControl';

export function installComponentManager(): void {
  // LoadViewGroupByName looks the pane up by this name, so registration must precede the first
  // load.
  ViewGroup.RegisterViewGroupConstructor(ParametersPane, ParametersPane.Name);
  publish(shared, {
    ComponentMgr: { ComponentDef, ParametersPane, ParameterVariesPer, QxPrimitiveValue, TsComponentParameter },
    uilib: { ApplicationBar, OkCancelButton, PageButtonControl },
  });
  // The editor is part of this bundle, so mark its script as loaded for callers that load it by path.
  shared.s_loadedScriptFiles.set(`${UiContext.PlatformJsDirectory}ComponentMgr.js`, true);
}
