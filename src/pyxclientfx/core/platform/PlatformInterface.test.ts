/*
 * Checks the path between scripts and host in both directions against the host that
 * `startFramework` provides. Scripts reach host classes through `getClass` and type strings
 * converted for JNI; the host reaches script functions through global getters that take an
 * identifier and data. The tests share one host and one registry of functions, so they compare
 * sizes or release what they register.
 */
import { expect, it } from 'vitest';
import { startFramework } from '../../../../test/startFramework';
import { View } from '../../views/View';
import { shared } from '../shared';
import { convertJavaTypesToJniIdentifiers, convertJavaTypeToJniIdentifier } from './jniTypes';
import { getClass, PlatformInterface } from './PlatformInterface';

const host = startFramework();
const getters = globalThis as unknown as Record<string, (identifier: number, ...data: unknown[]) => unknown>;

it.each([
  ['int[]', '[I'],
  ['java.lang.String[]', '[Ljava/lang/String;'],
  ['void', 'V'],
  ['', ''],
  ['android.view.View', 'Landroid/view/View;'],
])('converts the type "%s" to "%s" for the host', (type, identifier) => {
  expect(convertJavaTypeToJniIdentifier(type)).toBe(identifier);
});

it('writes class names with slashes and concatenates parameter types', () => {
  expect(convertJavaTypeToJniIdentifier('java.lang.String', true)).toBe('java/lang/String');
  expect(convertJavaTypeToJniIdentifier('java.lang.String[]', true)).toBe('[Ljava/lang/String;');
  expect(convertJavaTypesToJniIdentifiers('int, java.lang.String,  boolean')).toBe('ILjava/lang/String;Z');
});

it('calls host methods by name and caches one method per name', () => {
  // `getClass` only names the class, so the host can define it afterwards. The lookup takes place
  // at the first `Call`.
  const sumClass = getClass('com.example.Sums');
  host.define('com.example.Sums', { add: (a: number, b: number) => a + b });
  const add = sumClass.GetStaticFunction('add', 'int, int', 'int');
  expect(add.Call(2, 3)).toBe(5);
  // The other types and the request for an instance method are ignored, because the name "add" is
  // already cached.
  expect(sumClass.GetFunction('add', 'double', 'double')).toBe(add);
  expect(getClass('com.example.Sums')).toBe(sumClass);
});

it('lets the host bind a method of a view by name, call it and release it', () => {
  const view = new View();
  view.AddApplicationData({ name: 'pump' });
  // The data is the view's identifier, a space and the method's name. The result is the identifier
  // under which the bound method is then called and, through -6, released.
  const bound = getters.__getPyxClientFxJsIntegerObjectInterfaceValueString(-2, `${view.GetId()} GetId`) as number;
  expect(bound).toBeLessThan(-100);
  expect(getters.__getPyxClientFxJsIntegerObjectInterfaceValueInteger(bound, 0)).toBe(view.GetId());
  expect(getters.__getPyxClientFxJsBooleanObjectInterfaceValueInteger(-6, bound)).toBe(true);
  expect(shared.s_objectInterfaces.has(bound)).toBe(false);

  const before = shared.s_objectInterfaces.size;
  // The first case has a view but no such method, the second a method name but no such view. Both
  // must fail before anything is registered, or the size would grow.
  for (const data of [`${view.GetId()} NoSuchMethod`, '99999 GetId']) {
    expect(() => getters.__getPyxClientFxJsIntegerObjectInterfaceValueString(-2, data)).toThrow(data);
  }
  expect(shared.s_objectInterfaces.size).toBe(before);
});

it("registers functions under the caller's identifier, including 0, or under a new one", () => {
  const echo = (data: unknown) => data;
  // 0 is a valid identifier: only null or undefined leads to a new one, so a test for truthiness
  // in the registration would break this.
  expect(PlatformInterface.RegisterStringObjectInterface(echo, 0)).toBe(0);
  expect(getters.__getPyxClientFxJsStringObjectInterfaceValueString(0, 'text')).toBe('text');
  PlatformInterface.UnregisterObjectInterface(0);
  expect(getters.__getPyxClientFxJsStringObjectInterfaceValueString(0, 'text')).toBeUndefined();
  expect(PlatformInterface.RegisterStringObjectInterface(echo, null)).toBeLessThan(-100);
});
