import { publish, ui } from '../core/publishing/namespaces';
import { ColorManager } from './ColorManager';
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
import { FloatInputView } from './inputs/FloatInputView';
import { IntInputView } from './inputs/IntInputView';

export function installProperties(): void {
  registerStandardConverters();
  publish(ui, {
    BooleanTypeConverter,
    ColorManager,
    EnumTypeConverter,
    FloatInputView,
    FloatTypeConverter,
    HexadecimalTypeConverter,
    IntInputView,
    IntTypeConverter,
    NumericTypeConverterBase,
    ShortDateTypeConverter,
    StringTypeConverter,
    TypeConverterBase,
    TypeConverterManager,
  });
}
