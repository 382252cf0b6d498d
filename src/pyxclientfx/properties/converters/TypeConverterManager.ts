/*
 * Maps type names to shared converter instances. `registerStandardConverters` has to run before
 * the first lookup, because until then every name, even "int", yields the text converter.
 */
import { LOGE } from '../../core/log';
import { BooleanTypeConverter } from './BooleanTypeConverter';
import { EnumTypeConverter } from './EnumTypeConverter';
import { FloatTypeConverter } from './FloatTypeConverter';
import { HexadecimalTypeConverter } from './HexadecimalTypeConverter';
import { IntTypeConverter } from './IntTypeConverter';
import { ShortDateTypeConverter } from './ShortDateTypeConverter';
import { StringTypeConverter } from './StringTypeConverter';
import type { TypeConverterBase } from './TypeConverterBase';

/**
 * The keys serve as names at run time and, through `StandardConverters`, as the names that the
 * typed lookup knows. A new entry here extends both.
 */
const standardConverters = {
  text: StringTypeConverter,
  string: StringTypeConverter,
  shortdate: ShortDateTypeConverter,
  boolean: BooleanTypeConverter,
  float: FloatTypeConverter,
  int: IntTypeConverter,
  hexadecimal: HexadecimalTypeConverter,
  enum: EnumTypeConverter,
};

type StandardConverters = {
  [Name in keyof typeof standardConverters]: InstanceType<(typeof standardConverters)[Name]>;
};

/** The converters by type name, one instance each for the whole run. */
export class TypeConverterManager {
  private static readonly converters = new Map<string, TypeConverterBase>();
  /**
   * An instance of its own, distinct from those registered as "text" and "string".
   */
  static readonly defaultConverter = new StringTypeConverter();

  /** Registers a converter, unless the name is already taken. */
  static RegisterConverter(typename: string, converterClass: new () => TypeConverterBase): void {
    // Callers may hold on to an instance, so the first one stays. Running the standard
    // registration twice just logs an error for each name.
    if (TypeConverterManager.converters.has(typename)) {
      LOGE(`TypeConverterManager.RegisterConverter error: type '${typename}' already registered to 'object'`);
      return;
    }
    TypeConverterManager.converters.set(typename, new converterClass());
  }

  /** The converter of a type; names that nobody registered are treated as text. */
  static GetConverter<Name extends keyof StandardConverters>(typename: Name): StandardConverters[Name];
  static GetConverter(typename?: string | null): TypeConverterBase;
  static GetConverter(typename?: string | null): TypeConverterBase {
    // Names are case-sensitive, so "Int" falls through to the default, as do null and undefined.
    // Naming the class instead of `this` lets callers detach the method.
    return TypeConverterManager.converters.get(typename ?? '') ?? TypeConverterManager.defaultConverter;
  }
}

export function registerStandardConverters(): void {
  for (const [typename, converterClass] of Object.entries(standardConverters)) {
    TypeConverterManager.RegisterConverter(typename, converterClass);
  }
}
