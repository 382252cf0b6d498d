/*
 * Makes the form builder usable by code that looks it up by name at run time. It loads the texts,
 * publishes the builder and its helpers, and then enters the bundled scripts in the loaders'
 * records.
 */
import { publish } from '../pyxclientfx/core/publishing/namespaces';
import { shared } from '../pyxclientfx/core/shared';
import { libraryState } from '../yarrowui/core/libraryState';
import { GetYarrowScriptPath } from '../yarrowui/core/scriptLoader';
import { formControls } from './controls/formControls';
import { FormBuilder } from './FormBuilder';
import { calculateMaxHeight } from './layout/calculateMaxHeight';
import { FORM_BUILDER_NATIVE_PATH } from './scriptPath';
import { failureStrings, formStrings } from './strings';
import { clone, isQxName } from './values';

/** The scripts of the builder and its controls. They are part of the bundle, so loading one by name does nothing. */
const BUNDLED_SCRIPTS = [
  'FormBuilder',
  'FormBuilderActionBar',
  'FormBuilderAttachedFiles',
  'FormBuilderCollectionList',
  'FormBuilderPanel',
  'FormBuilderLabeledControl',
  'FormBuilderLabel',
  'FormBuilderTextField',
  'FormBuilderTextBox',
  'FormBuilderDatePicker',
  'FormBuilderCheckbox',
  'FormBuilderButton',
  'FormBuilderImageSelector',
  'FormBuilderImage',
  'FormBuilderSelectList',
  'FormBuilderDataStructureContainer',
  'FormBuilderDataStructureGroup',
  'FormBuilderItemTemplate',
  'FormBuilderSurvey',
  'FormBuilderQuickText',
];

export function installForms(): void {
  formStrings.Load();
  failureStrings.Load();
  // The controls are published on the builder before the builder itself becomes global, so whoever
  // finds it there finds them too.
  publish(FormBuilder, formControls);
  publish(globalThis, { FormBuilder, calculateMaxHeight, clone, isQxName });
  shared.s_loadedScriptFiles.set(FORM_BUILDER_NATIVE_PATH, true);
  // Two records are kept under different keys: "FormBuilderLabel" is entered as
  // "FormBuilderLabel.js" in one and under its full script path in the other.
  for (const name of BUNDLED_SCRIPTS) {
    libraryState.loadedScripts.add(`${name}.js`);
    shared.s_loadedScriptFiles.set(GetYarrowScriptPath(`${name}.js`), true);
  }
}
