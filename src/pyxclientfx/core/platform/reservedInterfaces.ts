import { hostMistake } from '../bridge/hostMistakes';
import { type ObjectInterface, shared } from '../shared';
import { PlatformInterface } from './PlatformInterface';

type RegisterInterface = (func: ObjectInterface) => number;

/** The host passes "<view id> <method name>". The result registers that method and returns its new identifier. */
function bindMethod(register: RegisterInterface): ObjectInterface {
  return (data: string) => {
    const [id, name] = data.split(' ');
    // The host can bind any method of a view or screen by name.
    const target = shared.s_views?.get(Number.parseInt(id, 10)) as Record<string, unknown> | undefined;
    const method = target?.[name];
    if (typeof method !== 'function') throw hostMistake(`There is no method to bind for "${data}"`);
    return register(method.bind(target));
  };
}

/** Registers the fixed identifiers through which the host binds methods (one per result type) and releases them. */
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
