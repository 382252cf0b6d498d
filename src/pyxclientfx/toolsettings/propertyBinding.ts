import { sendWithoutReply } from '../core/bridge/send';
import type { View } from '../views/View';
import type { PickListEntry, SettingValue } from './messages';

/** Names the property of a host instance that a control edits. */
export interface PropertyBinding {
  instanceName: string;
  /** For a nested property, the member names joined by ".". */
  propertyName: string;
}

/** A view with a binding. It ignores the kinds of update for which it has no method. */
export interface PropertyControl extends View {
  SetInternalValue?(value: unknown): boolean;
  SetEnableState?(enabled: boolean): void;
  LoadPickListValues?(entries: PickListEntry[]): boolean;
  SetActivePickListIndex?(index: number): void;
}

/** Tags a view as the editor of a property. */
export function bindProperty(view: View, instanceName: string, propertyName: string): PropertyBinding {
  const binding = { instanceName, propertyName };
  view.AddApplicationData({ qxPropertyData: binding });
  return binding;
}

export function getBinding(view: View | null | undefined): PropertyBinding | null {
  return (view?.GetApplicationData('qxPropertyData') as PropertyBinding | undefined) ?? null;
}

/** Returns the first of the views that edits the property. */
export function findBoundControl(views: View[], instanceName: string, propertyName: string): PropertyControl | null {
  const isEditor = (view: View) => {
    const binding = getBinding(view);
    return binding !== null && binding.instanceName === instanceName && binding.propertyName === propertyName;
  };
  return views.find(isEditor) ?? null;
}

/** Lists the booleans, numbers and texts in an instance object, each with its dotted property name. */
export function flattenInstance(instance: unknown, prefix = ''): [propertyName: string, value: SettingValue][] {
  return Object.entries(instance ?? {}).flatMap(([name, value]) => {
    const propertyName = prefix ? `${prefix}.${name}` : name;
    return typeof value === 'object' ? flattenInstance(value, propertyName) : [[propertyName, value]];
  });
}

/** Returns the value at a dotted path, or null if it is missing or falsy. */
export function GetJsonPrimitiveValue(instanceObject: unknown, propertyPath: string): unknown {
  let value = instanceObject;
  for (const name of propertyPath.split('.')) {
    if (!value || typeof value !== 'object' || !Object.hasOwn(value, name)) return null;
    value = Reflect.get(value, name);
  }
  return value || null;
}

/** Tells the active tool of a control's new value. */
export function sendValueChange(binding: PropertyBinding, propertyValue: SettingValue | null): void {
  sendWithoutReply('PyxClientFxTools.Messages.OnValueChange', { ...binding, propertyValue });
}
