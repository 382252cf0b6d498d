import { type ObjectInterface, shared } from '../shared';
import { PlatformInterface } from './PlatformInterface';

type RegisterInterface = (func: ObjectInterface) => number;

/** "<view id> <method name>" from the host: registers that method of that object and answers its new identifier. */
function bindMethod(register: RegisterInterface): ObjectInterface {
  return (data: string) => {
    const [id, name] = data.split(' ');
    // The host picks any method of its views and screens by name.
    const target = shared.s_views?.get(Number.parseInt(id, 10)) as Record<string, unknown> | undefined;
    const method = target?.[name];
    if (typeof method !== 'function') throw new Error(`There is no method to bind for "${data}"`);
    return register(method.bind(target));
  };
}

/** The identifiers through which the host binds methods by name, one for each kind of result, and releases them. */
export function registerReservedInterfaces(): void {
  const register = PlatformInterface;
  register.RegisterIntegerObjectInterface(bindMethod(register.RegisterStringObjectInterface), -1);
  register.RegisterIntegerObjectInterface(bindMethod(register.RegisterIntegerObjectInterface), -2);
  register.RegisterIntegerObjectInterface(bindMethod(register.RegisterDoubleObjectInterface), -3);
  register.RegisterIntegerObjectInterface(bindMethod(register.RegisterBooleanObjectInterface), -4);
  register.RegisterIntegerObjectInterface(bindMethod(register.RegisterPlatformObjectInterface), -5);
  register.RegisterBooleanObjectInterface((identifier: number) => {
    PlatformInterface.UnregisterObjectInterface(identifier);
    return true;
  }, -6);
}
