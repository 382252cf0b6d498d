/*
 * Describes the methods of native views twice, once as TypeScript signatures for callers and once
 * as Java type names for the platform, and registers them from the second description. The
 * signatures are merged into the proxy's `ViewMethods`, which has no effect at run time. The Java
 * types sit in a table keyed by the same method names, so the compiler keeps the two lists of
 * names in step, though not the types behind them. Importing the module registers nothing; that
 * waits until `declareViewFunctions` is called.
 */
import type { HostObject } from '../core/hostFunctions';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { View } from './View';

/** The layout rules of every native view. Another view is passed as its proxy. */
export interface LayoutMethods {
  SetUpdateWidth(isMeasured: boolean): void;
  SetUpdateHeight(isMeasured: boolean): void;
  LayoutAlignLeftToLeft(other: HostObject): void;
  LayoutAlignLeftToRight(other: HostObject): void;
  LayoutAlignRightToRight(other: HostObject): void;
  LayoutAlignRightToLeft(other: HostObject): void;
  LayoutAlignTopToTop(other: HostObject): void;
  LayoutAlignTopToBottom(other: HostObject): void;
  LayoutAlignBottomToBottom(other: HostObject): void;
  LayoutAlignBottomToTop(other: HostObject): void;
  LayoutUnsetLeftDependency(): void;
  LayoutUnsetTopDependency(): void;
  LayoutUnsetRightDependency(): void;
  LayoutUnsetBottomDependency(): void;
  /**
   * Insets, offsets, fixed sizes and fixed positions are passed as Java `double`, while
   * translations, borders and opacity further down use `float`. TypeScript sees `number` for both,
   * so only the argument table records the difference.
   */
  LayoutSetLeftInset(value: number, isPercent: boolean): void;
  LayoutSetTopInset(value: number, isPercent: boolean): void;
  LayoutSetRightInset(value: number, isPercent: boolean): void;
  LayoutSetBottomInset(value: number, isPercent: boolean): void;
  LayoutSetLeftOffset(value: number, isPercent: boolean): void;
  LayoutSetTopOffset(value: number, isPercent: boolean): void;
  LayoutUnsetLeftInset(): void;
  LayoutUnsetRightInset(): void;
  LayoutUnsetTopInset(): void;
  LayoutUnsetBottomInset(): void;
  LayoutUnsetLeftOffset(): void;
  LayoutUnsetTopOffset(): void;
  LayoutSetFixedWidth(size: number): void;
  LayoutSetFixedHeight(size: number): void;
  LayoutSetFixedLeftPosition(position: number): void;
  LayoutSetFixedTopPosition(position: number): void;
  LayoutUnsetFixedWidth(): void;
  LayoutUnsetFixedHeight(): void;
  LayoutUnsetFixedLeftPosition(): void;
  LayoutUnsetFixedTopPosition(): void;
  LayoutRequestLayoutChangedCallback(): void;
  LayoutSetReportMeasurements(): void;
  LayoutRequestUpdate(): void;
  SwapLayoutDependencies(other: HostObject): void;
}

/** The other methods that every native view has. */
export interface BaseViewMethods {
  OnCreate(): HostObject;
  OnDestroy(): void;
  UnsetBackground(): void;
  SetBackgroundColor(color: number): void;
  SetBorder(size: number, color: number, sides: number): void;
  SetCornerRadius(size: number, sides: number): void;
  SetBackgroundGradientLinear(orientation: string, colors: string): void;
  AddToParent(parent: HostObject): void;
  RemoveFromParent(parent: HostObject): void;
  SetXTranslation(translation: number): void;
  SetYTranslation(translation: number): void;
  SetAnchorPoint(x: number, y: number): void;
  SetRotation(angle: number): void;
  SetOpacity(opacity: number): void;
  SetId(id: string): void;
  SetDisableTouches(isDisabled: boolean): void;
  SetEnableGestures(isEnabled: boolean): void;
  SetFocusable(isFocusable: boolean): void;
  /**
   * This method and `SetFocus` hand a boolean back, so each also has an entry in `RETURN_TYPES`.
   */
  IsFocusable(): boolean;
  SetFocus(): boolean;
  Hide(): void;
  Show(): void;
  BringToFront(): void;
  SendToBack(): void;
  SetClipChildren(clips: boolean): void;
  DispatchPointerEvents(follower: HostObject): void;
  SetParent(parent: HostObject): void;
  SetIsParentChanging(isChanging: boolean): void;
}

/** The method of native controls that have a disabled state. */
export interface ControlMethods {
  SetEnabled(isEnabled: boolean): void;
}

/**
 * Interface merging adds these members to the `ViewMethods` that the proxy module declares, so a
 * signature changed above changes for users of that interface as well. `SetEnabled` comes along in
 * the type, although the table below does not cover it.
 */
declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends LayoutMethods, BaseViewMethods, ControlMethods {}
}

/**
 * Leaves out `ControlMethods` on purpose of typing: the argument table neither requires nor
 * accepts `SetEnabled`, and the loop at the end does not declare it.
 */
type MethodName = keyof LayoutMethods | keyof BaseViewMethods;

/**
 * The Java class that stands in the argument table wherever a TypeScript signature takes a
 * `HostObject`. It is a plain string, so a misspelling passes the compiler.
 */
const PROXY = 'com.vantrel.android.pyx.PortableUiViewProxy';

/**
 * The `Record` type makes a missing or unknown method name a compile error, but the strings are
 * not checked against the signatures. Types are separated by commas in parameter order:
 * `SetBorder(size, color, sides)` is 'float, int, int'. Changing a parameter above therefore means
 * editing its string here by hand.
 */
const ARGUMENT_TYPES: Record<MethodName, string> = {
  OnCreate: '',
  OnDestroy: '',
  UnsetBackground: '',
  SetBackgroundColor: 'int',
  SetBorder: 'float, int, int',
  SetCornerRadius: 'float, int',
  SetBackgroundGradientLinear: 'java.lang.String, java.lang.String',
  AddToParent: PROXY,
  RemoveFromParent: PROXY,
  SetXTranslation: 'float',
  SetYTranslation: 'float',
  SetAnchorPoint: 'float, float',
  SetRotation: 'float',
  SetOpacity: 'float',
  SetId: 'java.lang.CharSequence',
  SetUpdateWidth: 'boolean',
  SetUpdateHeight: 'boolean',
  SetDisableTouches: 'boolean',
  SetEnableGestures: 'boolean',
  SetFocusable: 'boolean',
  IsFocusable: '',
  SetFocus: '',
  Hide: '',
  Show: '',
  BringToFront: '',
  SendToBack: '',
  SetClipChildren: 'boolean',
  DispatchPointerEvents: PROXY,
  LayoutAlignLeftToLeft: PROXY,
  LayoutAlignLeftToRight: PROXY,
  LayoutAlignRightToRight: PROXY,
  LayoutAlignRightToLeft: PROXY,
  LayoutAlignTopToTop: PROXY,
  LayoutAlignTopToBottom: PROXY,
  LayoutAlignBottomToBottom: PROXY,
  LayoutAlignBottomToTop: PROXY,
  LayoutUnsetLeftDependency: '',
  LayoutUnsetTopDependency: '',
  LayoutUnsetRightDependency: '',
  LayoutUnsetBottomDependency: '',
  LayoutSetLeftInset: 'double, boolean',
  LayoutSetTopInset: 'double, boolean',
  LayoutSetRightInset: 'double, boolean',
  LayoutSetBottomInset: 'double, boolean',
  LayoutSetLeftOffset: 'double, boolean',
  LayoutSetTopOffset: 'double, boolean',
  LayoutUnsetLeftInset: '',
  LayoutUnsetRightInset: '',
  LayoutUnsetTopInset: '',
  LayoutUnsetBottomInset: '',
  LayoutUnsetLeftOffset: '',
  LayoutUnsetTopOffset: '',
  LayoutSetFixedWidth: 'double',
  LayoutSetFixedHeight: 'double',
  LayoutSetFixedLeftPosition: 'double',
  LayoutSetFixedTopPosition: 'double',
  LayoutUnsetFixedWidth: '',
  LayoutUnsetFixedHeight: '',
  LayoutUnsetFixedLeftPosition: '',
  LayoutUnsetFixedTopPosition: '',
  LayoutRequestLayoutChangedCallback: '',
  LayoutSetReportMeasurements: '',
  LayoutRequestUpdate: '',
  SetParent: PROXY,
  SetIsParentChanging: 'boolean',
  SwapLayoutDependencies: PROXY,
};

/**
 * Being `Partial`, this table brings no compile error when a name is absent; the lookup then gives
 * `undefined`, as it does for `Hide`. A new method that returns a boolean has to be added here by
 * hand.
 */
const RETURN_TYPES: Partial<Record<MethodName, string>> = { IsFocusable: 'boolean', SetFocus: 'boolean' };

/**
 * Walks the argument table, so adding a method there is enough to have it declared. Each name
 * serves as the key into both tables and as the declared function name, which is why its spelling
 * has to be the same throughout.
 */
export function declareViewFunctions(): void {
  // `Object.keys` is typed as `string[]`; the cast holds because the table's type admits no other
  // keys.
  for (const name of Object.keys(ARGUMENT_TYPES) as MethodName[]) {
    PlatformViewProxy.DeclareFunction(View, name, ARGUMENT_TYPES[name], null, RETURN_TYPES[name]);
  }
}
