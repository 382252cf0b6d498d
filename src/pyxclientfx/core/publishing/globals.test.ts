import { afterEach, describe, expect, it, vi } from 'vitest';
import { getPackedColorInt, rgbaToArgb } from '../colors';
import {
  convertDirectoryPathToAndroidResourceName,
  createAndroidStyleFilePath,
  createWindowsStyleFilePath,
  isFilePathAbsolute,
} from '../paths';
import { exportObjectToGlobal } from './exportObjectToGlobal';
import { GetUniqueNumber, using } from './globals';

const scope = globalThis as unknown as Record<string, unknown>;

afterEach(() => vi.useRealTimers());

describe('using', () => {
  it('makes members global once, and merges them into existing objects', () => {
    const Old = () => {};
    Object.assign(scope, { testEnums: { A: 1, deep: { x: 1 } }, testFunction: Old });
    const namespace = { testEnums: { B: 2, deep: { y: 2 } }, testFunction: class {}, testNew: 5 };
    using(namespace);
    expect(scope.testEnums).toEqual({ A: 1, B: 2, deep: { x: 1, y: 2 } });
    expect([scope.testFunction, scope.testNew]).toEqual([namespace.testFunction, 5]);
    scope.testNew = 6;
    using(namespace);
    expect(scope.testNew).toBe(6);
  });

  it('does not replace the built-in Promise', () => {
    const EnginePromise = Promise;
    using({ Promise: class {} });
    expect(Promise).toBe(EnginePromise);
  });
});

it('exports an object, and adds only missing members to an existing one of that name', () => {
  exportObjectToGlobal({ a: 1, b: 0 }, 'testExport');
  exportObjectToGlobal({ a: 2, b: 3, c: 4 }, 'testExport');
  expect(scope.testExport).toEqual({ a: 1, b: 3, c: 4 });
});

it('generates unique numbers from the clock', () => {
  vi.useFakeTimers({ now: Date.now() + 1000 });
  const start = Date.now();
  expect([GetUniqueNumber(), GetUniqueNumber(), GetUniqueNumber()]).toEqual([start, start + 1, start + 2]);
  vi.setSystemTime(start + 1);
  expect(GetUniqueNumber()).toBe(start + 3);
});

it('returns signed colours to external scripts', () => {
  expect([getPackedColorInt(255, 255, 255), getPackedColorInt(255, 0, 0), getPackedColorInt(0, 0, 0)]).toEqual([
    -1, -16776961, 255,
  ]);
  expect(getPackedColorInt(18, 52, 86, 120)).toBe(0x12345678);
  expect(getPackedColorInt(0xffffffff)).toBe(0xffffffff);
  expect([rgbaToArgb(0x12345678), rgbaToArgb(-16776961)]).toEqual([0x78123456, -65536]);
});

it.each<[string, (path: string) => unknown, string, unknown]>([
  ['a file address', isFilePathAbsolute, 'file:///folder/a', true],
  ['a path from the root', isFilePathAbsolute, '/folder/a', true],
  ['a relative path', isFilePathAbsolute, 'folder/a', false],
  ['a drive letter', isFilePathAbsolute, 'C:\\folder', false],
  ['nothing', isFilePathAbsolute, '', false],
  ['an Android path', createAndroidStyleFilePath, 'file:///data/a', '/data/a'],
  ['a Windows path', createWindowsStyleFilePath, 'file:///C:/data/a', 'C:\\data\\a'],
  ['a network path', createWindowsStyleFilePath, 'file://server/a', 'server\\a'],
  ['a resource name', convertDirectoryPathToAndroidResourceName, 'a\\b/c', 'a_b_c'],
])('converts paths: %s', (_, convert, path, expected) => {
  expect(convert(path)).toBe(expected);
});
