import { PyxClientFx } from '../../pyxclientfx/core/bridge/PyxClientFx';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ClashDetectionUi } from '../core/namespaces';
import { JobRulesEditor } from './editor/JobRulesEditor';
import { pickerClasses } from './pickers/pickerClasses';
import { RuleReplacementPicker } from './pickers/RuleReplacementPicker';
import { RuleParameterDefinitions } from './RuleParameterDefinitions';
import { RuleUiHelper } from './RuleUiHelper';
import { resetRuleDefinitions } from './ruleDefinitions';

export function installRules(): void {
  resetRuleDefinitions();
  RuleUiHelper.ClearRelatedItemsDisplayCache();
  delete ClashDetectionUi.RuleReplacementPickerDialog;

  // The definition files are plain scripts, which find these as globals.
  const globals = { RuleUiHelper, RuleParameterDefinitions };
  publish(globalThis, globals);
  publish(ClashDetectionUi, globals, { JobRulesEditor, RuleReplacementPicker }, pickerClasses);

  PyxClientFx.Messages.AddHandlerFunction('Tessivane.FrontStage.Message.ModelOpened', () =>
    RuleUiHelper.ClearRelatedItemsDisplayCache(),
  );
}
