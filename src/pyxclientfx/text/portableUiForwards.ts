import { portableUiAdapters } from '../core/portableUi';
import type { View } from '../views/View';

/** The methods that a text widget forwards to its adapter, on a host that offers portable UI objects directly. */
export const TEXT_FORWARDS = [
  'PortableUiSetText',
  'PortableUi_SetPlatformTextColor',
  'PortableUi_SetPlatformTextSize',
  'PortableUiSetTextAlignment',
  'PortableUiSetTextVerticalAlignment',
  'PortableUi_SetPlatformTextWeight',
  'PortableUi_SetPlatformTextStyle',
  'PortableUiSetTextTransform',
  'PortableUiSetIsMultiline',
  'PortableUiSetTextLineBreakMode',
  'PortableUi_SetPlatformTextPadding',
  'PortableUiDisableTextSelection',
  'PortableUiEnableTextSelection',
  'PortableUiSetAutoFontScaling',
] as const;

export const TEXT_INPUT_FORWARDS = [
  'PortableUiGetText',
  'PortableUiSetPlaceholderText',
  'PortableUiRequestKeyboardOpen',
  'PortableUiRequestKeyboardClose',
  'PortableUiGetTextSelectionStart',
  'PortableUiGetTextSelectionEnd',
  'PortableUiSetTextSelectionIndices',
  'PortableUiSetFocus',
  'PortableUiSetUserInputCharacterLimit',
  'PortableUiSetEditable',
  'PortableUiDisableSystemViewAutoCorrection',
] as const;

type Operations = Record<string, ((view: View, ...args: unknown[]) => unknown) | undefined>;

/** Adds these methods to a widget class. Each calls the adapter's method of the same name without "PortableUi". */
export function forwardToPortableUi(widgetClass: typeof View, methods: readonly string[]): void {
  for (const method of methods) {
    const operation = method.replace('PortableUi', '');
    Object.defineProperty(widgetClass.prototype, method, {
      configurable: true,
      writable: true,
      value(this: View, ...args: unknown[]): unknown {
        const { PortableUiAdapter } = this.constructor as typeof View;
        const adapter = portableUiAdapters.get(PortableUiAdapter) as Operations | undefined;
        return adapter?.[operation]?.(this, ...args);
      },
    });
  }
}
