/*
 * Puts the activity indicators of iOS and the Windows desktop behind one interface. Each factory
 * asks a host class for a native object and returns closures over it, which hold no state of their
 * own, so the getters report what the host has at that moment. A factory gives null when the host
 * returns no object, and callers must be ready for that.
 */
import type { PackedColor } from '../../pyxclientfx/core/colors';
import type { HostObject } from '../../pyxclientfx/core/hostFunctions';
import { getClass } from '../../pyxclientfx/core/platform/PlatformInterface';

/** The styles of the iOS indicator. The framework's `ActivityIndicatorViewStyle` is a different enumeration. */
export const ActivityIndicatorStyle = { White: 0, Gray: 1, WhiteLarge: 2 } as const;
/**
 * Reuses the name of the constant for the union of its values, 0, 1 or 2.
 */
export type ActivityIndicatorStyle = (typeof ActivityIndicatorStyle)[keyof typeof ActivityIndicatorStyle];

/** A platform's own activity indicator. */
export interface NativeIndicator {
  /**
   * The raw host object, which a view needs as its platform target.
   */
  readonly Target: HostObject;
  StartAnimating(): void;
  StopAnimating(): void;
  IsAnimating(): boolean;
  SetHidesWhenStopped(value: boolean): void;
  GetHidesWhenStopped(): boolean;
  SetStyle(style: ActivityIndicatorStyle): void;
  GetStyle(): ActivityIndicatorStyle;
  /**
   * The optional members exist on one platform each: the colour pair on iOS and `DisableDelay` on
   * the Windows desktop. Callers have to use `?.` for them.
   */
  SetColor?(color: PackedColor): void;
  GetColor?(): PackedColor;
  DisableDelay?(): void;
}

/**
 * On iOS the settings are plain properties and only the animation calls are methods.
 */
interface IosIndicator {
  startAnimating(): void;
  stopAnimating(): void;
  isAnimating(): boolean;
  hidesWhenStopped: boolean;
  style: ActivityIndicatorStyle;
  packedColor: PackedColor;
}

/** Returns null if the host lacks the class, like `createWpfIndicator`. */
export function createIosIndicator(): NativeIndicator | null {
  const native: IosIndicator | undefined = getClass('UIActivityIndicatorView')
    .GetStaticFunction('CreateUIActivityIndicatorView', '', 'UIActivityIndicatorView')
    .Call();
  if (!native) return null;
  return {
    Target: native,
    StartAnimating: () => native.startAnimating(),
    StopAnimating: () => native.stopAnimating(),
    IsAnimating: () => native.isAnimating(),
    // `Object.assign` does an ordinary assignment, so a setter on the host object runs. The
    // parameter doubles as the property name through the shorthand, here and in `SetStyle` and
    // `SetColor`; renaming it would write to another property.
    SetHidesWhenStopped: (hidesWhenStopped) => Object.assign(native, { hidesWhenStopped }),
    GetHidesWhenStopped: () => native.hidesWhenStopped,
    SetStyle: (style) => Object.assign(native, { style }),
    GetStyle: () => native.style,
    SetColor: (packedColor) => Object.assign(native, { packedColor }),
    GetColor: () => native.packedColor,
  };
}

export function createWpfIndicator(): NativeIndicator | null {
  // The class wrapper looks each function up once and keeps it.
  const spinner = getClass('Tessivane.Tessivane.Spinner');
  const native: HostObject | undefined = spinner.GetStaticFunction('CreateSpinner', '', 'Tessivane.Spinner').Call();
  if (!native) return null;
  return {
    Target: native,
    // The functions belong to the class wrapper and not to the object, so `native` goes along as
    // the first argument, ahead of any value.
    StartAnimating: () => spinner.GetFunction('StartAnimating').Call(native),
    StopAnimating: () => spinner.GetFunction('StopAnimating').Call(native),
    IsAnimating: () => spinner.GetFunction('IsAnimating', '', 'bool').Call(native),
    SetHidesWhenStopped: (value) => spinner.GetFunction('SetHidesWhenStopped', 'bool').Call(native, value),
    GetHidesWhenStopped: () => spinner.GetFunction('GetHidesWhenStopped', '', 'bool').Call(native),
    SetStyle: (style) => spinner.GetFunction('SetStyle', 'string').Call(native, style),
    GetStyle: () => spinner.GetFunction('GetStyle', '', 'string').Call(native),
    DisableDelay: () => spinner.GetFunction('DisableDelay').Call(native),
  };
}
