/*
 * Sets up the controls for use by scripts in one call. `installControls` first declares the native
 * functions of the five host-backed controls, then hands two classes to the theming table, lets
 * the drop-down prepare itself, and finally publishes the control classes under `ui`. Publishing
 * comes last, so a class reached through `ui` already has its native functions declared.
 */
import { publish, ui } from '../core/publishing/namespaces';
import { themedViewClasses } from '../theming/themes/themedViewClasses';
import { ActionButton } from './buttons/ActionButton';
import { Button } from './buttons/Button';
import { ButtonControl } from './buttons/ButtonControl';
import { DialogButton } from './buttons/DialogButton';
import { IrregularButton } from './buttons/IrregularButton';
import { ShadowIconButton } from './buttons/ShadowIconButton';
import { CheckBoxControl } from './CheckBoxControl';
import { DropDownControl } from './dropdown/DropDownControl';
import { DropDownControlInternalMessageHandler } from './dropdown/DropDownControlInternalMessageHandler';
import { DropDownControlOptionView } from './dropdown/DropDownControlOptionView';
import { ActivityIndicatorView, declareActivityIndicatorFunctions } from './native/ActivityIndicatorView';
import { DatePickerControl, declareDatePickerFunctions } from './native/DatePickerControl';
import { declareProgressBarFunctions, ProgressBarView } from './native/ProgressBarView';
import { declareSliderFunctions, SliderControl } from './native/SliderControl';
import { declareSwitchFunctions, SwitchControl } from './native/SwitchControl';
import { HorizontalButtonPickerView } from './pickers/HorizontalButtonPickerView';
import { VerticalButtonPickerView } from './pickers/VerticalButtonPickerView';
import { SplitContainer } from './splitters/SplitContainer';
import { SplitterControl } from './splitters/SplitterControl';
import { SplitterOrientation } from './splitters/SplitterOrientation';

export function installControls(): void {
  // Each call registers functions on the shared `PlatformViewProxy`. The type declarations in the
  // control modules vanish at run time, so they cannot stand in for these calls.
  declareActivityIndicatorFunctions();
  declareDatePickerFunctions();
  declareProgressBarFunctions();
  declareSliderFunctions();
  declareSwitchFunctions();
  // The table belongs to the theming module and is filled by assignment, so code that reads these
  // two entries must run after this point.
  themedViewClasses.Button = Button;
  themedViewClasses.SwitchControl = SwitchControl;
  DropDownControl._OnContextCreated();
  // The shorthand properties make each identifier the published name too: renaming a class here
  // also renames it for scripts.
  publish(ui, {
    ActionButton,
    ActivityIndicatorView,
    Button,
    ButtonControl,
    CheckBoxControl,
    DatePickerControl,
    DialogButton,
    DropDownControl,
    DropDownControlInternalMessageHandler,
    DropDownControlOptionView,
    HorizontalButtonPickerView,
    IrregularButton,
    ProgressBarView,
    ShadowIconButton,
    SliderControl,
    SplitContainer,
    SplitterControl,
    SplitterOrientation,
    SwitchControl,
    VerticalButtonPickerView,
  });
}
