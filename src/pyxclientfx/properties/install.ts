/*
 * Prepares the property system for use: it fills the registries of converters and editors, loads
 * the texts about numbers, and then publishes the classes and managers on the `ui` namespace.
 * Editors are found by the type of a property and, where a type has several, by an editor name as
 * well. The registries are filled before anything is published, so code that reaches the classes
 * through `ui` finds them ready.
 */
import { publish, ui } from '../core/publishing/namespaces';
import { ColorManager } from './ColorManager';
import { ColorInputView } from './color/ColorInputView';
import { ColorPickerControl } from './color/ColorPickerControl';
import { ColorPropertyEditor } from './color/ColorPropertyEditor';
import { BooleanTypeConverter } from './converters/BooleanTypeConverter';
import { EnumTypeConverter } from './converters/EnumTypeConverter';
import { FloatTypeConverter } from './converters/FloatTypeConverter';
import { HexadecimalTypeConverter } from './converters/HexadecimalTypeConverter';
import { IntTypeConverter } from './converters/IntTypeConverter';
import { NumericTypeConverterBase } from './converters/NumericTypeConverterBase';
import { ShortDateTypeConverter } from './converters/ShortDateTypeConverter';
import { StringTypeConverter } from './converters/StringTypeConverter';
import { TypeConverterBase } from './converters/TypeConverterBase';
import { registerStandardConverters, TypeConverterManager } from './converters/TypeConverterManager';
import { BasicPropertyEditor } from './editors/BasicPropertyEditor';
import { EnumPropertyEditor } from './editors/choices/EnumPropertyEditor';
import { LineStylePropertyEditor } from './editors/choices/LineStylePropertyEditor';
import { LineWeightPropertyEditor } from './editors/choices/LineWeightPropertyEditor';
import { PropertyEditor } from './editors/PropertyEditor';
import { PropertyEditorManager } from './editors/PropertyEditorManager';
import { FixedInputWithPopupButton } from './editors/popups/FixedInputWithPopupButton';
import { SliderPropertyEditor } from './editors/sliders/SliderPropertyEditor';
import { SliderWithPopupButton } from './editors/sliders/SliderWithPopupButton';
import { BooleanPropertyEditor } from './editors/typed/BooleanPropertyEditor';
import { DatePropertyEditor } from './editors/typed/DatePropertyEditor';
import { FloatInputPropertyEditor } from './editors/typed/FloatInputPropertyEditor';
import { IntInputPropertyEditor } from './editors/typed/IntInputPropertyEditor';
import { GetMargin } from './grid/gridLooks';
import { PropertyGridView } from './grid/PropertyGridView';
import { PropertyGroupHeaderView } from './grid/PropertyGroupHeaderView';
import { PropertyItemView } from './grid/PropertyItemView';
import { QxPropertyDataProvider } from './grid/qx/QxPropertyDataProvider';
import { QxPropertyDescription } from './grid/qx/QxPropertyDescription';
import { QxPropertyRecord } from './grid/qx/QxPropertyRecord';
import { SimpleArrayPropertyDataProvider } from './grid/SimpleArrayPropertyDataProvider';
import { FloatInputView } from './inputs/FloatInputView';
import { IntInputView } from './inputs/IntInputView';
import { PropertyUtilities } from './PropertyUtilities';
import { numberStrings } from './strings';
import { TypeEditorControl } from './TypeEditorControl';

/**
 * Registers the editor classes by type name. An entry without a third argument is the default for
 * its type, and one with it is a variant that a property has to ask for by name.
 */
function registerStandardEditors(): void {
  // The function is called without its manager from here on, so it must work without `this`.
  const { RegisterEditor } = PropertyEditorManager;
  RegisterEditor('text', BasicPropertyEditor);
  RegisterEditor('int', IntInputPropertyEditor);
  RegisterEditor('float', FloatInputPropertyEditor);
  RegisterEditor('enum', EnumPropertyEditor);
  RegisterEditor('shortdate', DatePropertyEditor);
  RegisterEditor('boolean', BooleanPropertyEditor);
  // "int" has one default editor and four named ones. A property of type "int" that names no
  // editor gets the plain number field, and one that names "slider" gets the slider.
  RegisterEditor('int', LineWeightPropertyEditor, 'lineweight');
  RegisterEditor('int', SliderPropertyEditor, 'slider');
  RegisterEditor('int', SliderWithPopupButton, 'popupslider');
  RegisterEditor('int', LineStylePropertyEditor, 'linestyle');
  // This type gets a named editor only, so its properties have to name "colorpicker" to get this
  // one.
  RegisterEditor('hexadecimal', ColorPropertyEditor, 'colorpicker');
}

/**
 * Runs the whole setup. Call it before a property field or grid is used.
 */
export function installProperties(): void {
  // `IntInputView` and `FloatInputView` ask the manager for the "int" and "float" converters when
  // they complete a text, and `IntInputView` does so on each validity check too. They would have
  // nothing to convert with if this had not run.
  registerStandardConverters();
  registerStandardEditors();
  // `explainAmbiguity` formats its message from this table. With the built-in text, the readings
  // 1500 and 1,5 give "Enter 1500 or 1,5".
  numberStrings.Load();
  // The shorthand keys make each published name the same as the local one, so renaming an import
  // here also changes the name that users of `ui` see. `numberStrings` and the functions that
  // register things are left out and stay internal.
  publish(ui, {
    BasicPropertyEditor,
    BooleanPropertyEditor,
    BooleanTypeConverter,
    ColorInputView,
    ColorManager,
    ColorPickerControl,
    ColorPropertyEditor,
    DatePropertyEditor,
    EnumPropertyEditor,
    EnumTypeConverter,
    FixedInputWithPopupButton,
    FloatInputPropertyEditor,
    FloatInputView,
    FloatTypeConverter,
    GetMargin,
    HexadecimalTypeConverter,
    IntInputPropertyEditor,
    IntInputView,
    IntTypeConverter,
    LineStylePropertyEditor,
    LineWeightPropertyEditor,
    NumericTypeConverterBase,
    PropertyEditor,
    PropertyEditorManager,
    PropertyGridView,
    PropertyGroupHeaderView,
    PropertyItemView,
    PropertyUtilities,
    QxPropertyDataProvider,
    QxPropertyDescription,
    QxPropertyRecord,
    ShortDateTypeConverter,
    SimpleArrayPropertyDataProvider,
    SliderPropertyEditor,
    SliderWithPopupButton,
    StringTypeConverter,
    TypeConverterBase,
    TypeConverterManager,
    TypeEditorControl,
  });
}
