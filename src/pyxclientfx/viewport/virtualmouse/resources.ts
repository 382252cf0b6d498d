/*
 * Holds the image names and texts of the virtual mouse and turns them into resource paths, labels
 * and tooltips. Image names are resolved on demand, whereas the texts are fetched once through
 * loadStrings and then read synchronously by localized. Tooltips take another way: they are passed
 * on as string ids and are not part of the fetched table.
 */
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import type { Promise } from '../../core/Promise';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import type { View } from '../../views/View';

export const Icons = {
  Plumbset: 'ps_light_24.png',
  PlumbsetAngle: 'psangle_light_24.png',
  PlumbsetDistance: 'psdistance_light_24.png',
  PlumbsetOrigin: 'psorigin_light_24.png',
  PlumbsetPolar: 'pspolar_light_24.png',
  PlumbsetRectangular: 'psrectangular_light_24.png',
  PlumbsetRotate: 'psrotate_light_24.png',
  PlumbsetKeyhold: 'pskeyhold_light_24.png',
  PlumbsetX: 'psx_light_24.png',
  PlumbsetY: 'psy_light_24.png',
  PlumbsetZ: 'psz_light_24.png',
  ModelFront: 'modelfront_light_24.png',
  ModelSide: 'modelside_light_24.png',
  ModelTop: 'modeltop_light_24.png',
  Move: 'move_light_48.png',
  Back: 'backios_19x33.png',
  Confirm: 'confirm_light_24.png',
  Backspace: 'psbackspace_light_24.png',
} as const;

export const Images = {
  AcceptButton: 'psvm_left_82x86.png',
  AcceptButton_Pressed: 'psvm_left_pressed_82x86.png',
  PlumbsetButton: 'psvm_right_82x86.png',
  PlumbsetButton_Pressed: 'psvm_right_pressed_82x86.png',
  PlumbsetButton_Active: 'psvm_right_active_82x86.png',
} as const;

/** The path of an entry of `Icons` or `Images`. */
export function resourcePath(fileName: string): PlatformResourcePath {
  // "backios_19x33.png" becomes "virtualmouse/backios_19x33.png".
  return new PlatformResourcePath(`virtualmouse/${fileName}`);
}

const NAMESPACE = 'virtualMouse';

const VirtualMouseLocalizedStringIds = {
  EnterAValue: 'TEXT_EnterAValue',
  XValue: 'TEXT_XValue',
  YValue: 'TEXT_YValue',
  ZValue: 'TEXT_ZValue',
  AngleValue: 'TEXT_AngleValue',
  DistanceValue: 'TEXT_DistanceValue',
  RotateToCursor: 'TEXT_RotateToCursor',
  Cycle: 'TEXT_Cycle',
  Acs: 'TEXT_ACS',
  Element: 'TEXT_Element',
  View: 'TEXT_View',
} as const;
export type StringName = keyof typeof VirtualMouseLocalizedStringIds;

let strings: Record<string, string | undefined> = {};

/** There are no built-in texts, so no view of the virtual mouse is created before this has succeeded. */
export function loadStrings(): Promise<void> {
  const names = Object.values(VirtualMouseLocalizedStringIds);
  return PyxClientFx.GetLocalizedStrings({ nameSpace: NAMESPACE, names, debug: false }).Then((reply) => {
    // The reply replaces the whole table. If the request fails, the former table stays.
    strings = reply;
  });
}

export function localized(name: StringName): string {
  // An id without a text gives an empty string. The text is read at the time of the call, so a
  // label made from it does not follow a later loadStrings.
  return strings[VirtualMouseLocalizedStringIds[name]] ?? '';
}

/** Gives a button that shows only an icon a tooltip, which is also its name for screen readers. */
export function nameButton(button: View, name: string): void {
  // The name "Back" stands for the id "TOOLTIP_Back". The parameter is a plain string, so the
  // compiler does not notice a misspelt name.
  button.SetLocalizedTooltip(`TOOLTIP_${name}`, NAMESPACE);
}
