/*
 * Checks loading, inheritance and expressions through `Theme.LoadConfiguration`, with files put
 * into a simulated host. Only the log is cleared between tests while loaded files stay cached, so
 * each test uses file names of its own.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { startWidgets } from '../../../../test/startWidgets';
import { LayoutScheme } from '../LayoutScheme';
import { Theme } from './Theme';
import { settingNames } from './themeConfiguration';

const host = startWidgets();
const errors = () => host.log.filter(({ level }) => level === 'error').map(({ message }) => message);
const load = (path: string) => Theme.LoadConfiguration(path);

beforeEach(() => {
  host.log.length = 0;
});

describe('LoadConfiguration', () => {
  it('inherits settings, own ones first, and shares one frozen result', () => {
    host.files.set('parent.json', { SetWidth: 1, SetHeight: [2, 3], Target: 'Enabled' });
    host.files.set('child.json', { SetOpacity: 0.5, InheritsFrom: "eval:'parent.json'", SetWidth: 10 });
    const child = load('child.json')!;
    // SetWidth, which the child overrides, is listed once, at the child's position. InheritsFrom
    // is an ordinary member and is listed too.
    expect(settingNames(child)).toEqual(['SetOpacity', 'InheritsFrom', 'SetWidth', 'SetHeight', 'Target']);
    expect([child.SetWidth, child.SetHeight]).toEqual([10, [2, 3]]);
    expect(() => (child.SetHeight as number[]).push(4)).toThrow(TypeError);

    // With the file gone, getting the same object again shows that it comes from the cache.
    host.files.set('child.json', null);
    expect(load('child.json')).toBe(child);
  });

  it('returns null for missing, cyclic and non-object files, and tries them again later', () => {
    host.files.set('a.json', { InheritsFrom: 'b.json' });
    host.files.set('b.json', { InheritsFrom: 'a.json' });
    host.files.set('number.json', 7);
    host.files.set('orphan.json', { InheritsFrom: 'late.json' });
    expect(['a.json', 'number.json', 'none.json', 'orphan.json'].map(load)).toEqual([null, null, null, null]);
    // The missing files, none.json and late.json, log nothing, and the cycle is reported once
    // although two files take part in it.
    expect(errors()).toEqual([
      'cyclic theme configuration hierarchy is not allowed',
      'theme configuration must be an object',
    ]);

    // A null result is not cached, so orphan.json loads as soon as its parent exists.
    host.files.set('late.json', { SetWidth: 5 });
    expect(load('orphan.json')?.SetWidth).toBe(5);
  });

  it('copies tables that expressions refer to, so that the originals stay writable', () => {
    host.files.set('table.json', { SetTextPadding: 'eval:ui.LayoutScheme.Mobile.PropertyGridMargins' });
    expect(load('table.json')?.SetTextPadding).toEqual([15, 10, 10, 10]);
    // The assignment is the check: in a module, writing to a frozen array throws. The value is
    // already 15, so nothing changes for other tests.
    LayoutScheme.Mobile.PropertyGridMargins[0] = 15;
  });
});

describe('expressions', () => {
  it.each([
    ['0', 0],
    ['-1.5', -1.5],
    ['0xff', 255],
    ['false', false],
    ['null', null],
    ['"a | b"', 'a | b'],
    ['ui.enums.Corners.TopLeft | ui.enums.Corners.BottomRight | 16', 25],
    ['pyxclientfx.ui.PlatformColors.Primary.Base', 0x008be1ff],
    ['getPackedColorInt(0, 139, 225)', 0x008be1ff],
    ['pyxclientfx.getPackedColorInt( 255, 255, 255, 0x80 )', 0xffffff80],
  ])('%s', (expression, value) => {
    // The expression is part of the path, because with a fixed path the first case's cached result
    // would come back for the others.
    const path = `value ${expression}`;
    host.files.set(path, { nested: [{ value: `eval:${expression}`, text: ` eval:${expression}` }] });
    expect(load(path)).toEqual({ nested: [{ value, text: ` eval:${expression}` }] });
  });

  it.each([
    'globalThis.process',
    'ui.View',
    'ui.View.prototype',
    'ui.constructor.constructor("return 1")()',
    'ui.ColorScheme.constructor',
    'pyxclientfx.s_context.m_viewContext',
    'ui.ColorScheme.Current.NoSuchColor',
    'getPackedColorInt(1, 2',
    '1 + 1',
    '',
  ])('refuse %s', (expression) => {
    const path = `refused ${expression}`;
    host.files.set(path, { SetWidth: `eval:${expression}` });
    expect(() => load(path)).toThrow('Theme expression');
  });
});
