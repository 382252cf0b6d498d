/*
 * Prepares the rule part of the clash detection interface. `installRules` first drops what earlier
 * use may have left behind, then publishes the helpers and the editors, and last registers a
 * handler that goes on emptying the related items cache whenever the ModelOpened message arrives.
 */
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ClashDetectionUi } from '../core/namespaces';
import { JobRulesEditor } from './editor/JobRulesEditor';
import { PropertyExpressionEditor } from './pickers/expression/PropertyExpressionEditor';
import { ClassPicker } from './pickers/lists/ClassPicker';
import { PropertyNamePicker } from './pickers/lists/PropertyNamePicker';
import { PropertyPicker } from './pickers/lists/PropertyPicker';
import { OperatorPicker } from './pickers/operators/OperatorPicker';
import { RelationshipPathPicker } from './pickers/path/RelationshipPathPicker';
import { RuleReplacementPicker } from './pickers/RuleReplacementPicker';
import { LikeExpressionEditor } from './pickers/texts/LikeExpressionEditor';
import { QxSqlEditor } from './pickers/texts/QxSqlEditor';
import { ToleranceEditor } from './pickers/texts/ToleranceEditor';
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
  // The same two helpers go to both places, so definition scripts that use the global names and
  // code that goes through `ClashDetectionUi` share them.
  publish(ClashDetectionUi, globals, {
    JobRulesEditor,
    RuleReplacementPicker,
    ClassPicker,
    PropertyPicker,
    PropertyNamePicker,
    OperatorPicker,
    PropertyExpressionEditor,
    RelationshipPathPicker,
    QxSqlEditor,
    ToleranceEditor,
    LikeExpressionEditor,
  });

  // The related items display lists classes and relationship paths of a model, so what was cached
  // for one model must not answer for the next.
  PyxClientFx.Messages.AddHandlerFunction('Tessivane.FrontStage.Message.ModelOpened', () =>
    RuleUiHelper.ClearRelatedItemsDisplayCache(),
  );
}
