import { portableUiAdapters } from '../core/portableUi';
import type { View } from '../views/View';

/** What a text widget asks of its adapter on a host that offers portable UI objects directly. */
export const TEXT_OPERATIONS = [
  'SetText',
  '_SetPlatformTextColor',
  '_SetPlatformTextSize',
  'SetTextAlignment',
  'SetTextVerticalAlignment',
  '_SetPlatformTextWeight',
  '_SetPlatformTextStyle',
  'SetTextTransform',
  'SetIsMultiline',
  'SetTextLineBreakMode',
  '_SetPlatformTextPadding',
  'DisableTextSelection',
  'EnableTextSelection',
  'SetAutoFontScaling',
] as const;

export const TEXT_INPUT_OPERATIONS = [
  'GetText',
  'SetPlaceholderText',
  'RequestKeyboardOpen',
  'RequestKeyboardClose',
  'GetTextSelectionStart',
  'GetTextSelectionEnd',
  'SetTextSelectionIndices',
  'SetFocus',
  'SetUserInputCharacterLimit',
  'SetEditable',
  'DisableSystemViewAutoCorrection',
] as const;

type Operations = Record<string, ((view: View, ...args: unknown[]) => unknown) | undefined>;

/** Gives a widget class one `PortableUi…` method for each operation, which hands the call to the view's adapter. */
export function forwardToPortableUi(widgetClass: typeof View, operations: readonly string[]): void {
  for (const operation of operations) {
    Object.defineProperty(widgetClass.prototype, `PortableUi${operation}`, {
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
