/*
 * Makes the tool settings reachable by name: `installToolSettings` publishes the controls and view
 * groups on the `ui` namespace, then registers the widget and the generic view group under string
 * keys. Nothing here runs until that function is called.
 */
import { getManager } from '../configurableui/getManager';
import { publish, ui } from '../core/publishing/namespaces';
import { ViewGroup } from '../views/ViewGroup';
import { BaseUiDataViewGroup } from './BaseUiDataViewGroup';
import { QxIntPicker, QxLongPicker, QxStringPicker } from './controls/pickers';
import { QxCheckBoxControl } from './controls/QxCheckBoxControl';
import { QxDoubleInputView } from './controls/QxDoubleInputView';
import { QxIntInputView } from './controls/QxIntInputView';
import { QxLockableToggleButton } from './controls/QxLockableToggleButton';
import { QxRadioButton } from './controls/QxRadioButton';
import { QxStringInput } from './controls/QxStringInput';
import { QxToggleButton } from './controls/QxToggleButton';
import { GetJsonPrimitiveValue } from './propertyBinding';
import { ToolSettingsWidget } from './ToolSettingsWidget';
import { UiDataToolSettingsViewGroup } from './UiDataToolSettingsViewGroup';

export function installToolSettings(): void {
  publish(ui, {
    BaseUiDataViewGroup,
    GetJsonPrimitiveValue,
    QxCheckBoxControl,
    QxDoubleInputView,
    QxIntInputView,
    QxIntPicker,
    QxLockableToggleButton,
    QxLongPicker,
    QxRadioButton,
    QxStringInput,
    QxStringPicker,
    QxToggleButton,
    UiDataToolSettingsViewGroup,
  });
  // The widget goes one level deeper than the controls, under `ui.configurableui`.
  publish(ui.configurableui as object, { ToolSettingsWidget });
  getManager().RegisterControl('ToolSettings', ToolSettingsWidget);
  // The key is the class's own `Name`, the string that a `ToolStarted` message carries as
  // `SettingsViewgroupName` to select this view group.
  ViewGroup.RegisterViewGroupConstructor(UiDataToolSettingsViewGroup, UiDataToolSettingsViewGroup.Name);
}
