/*
 * Exercises the public helpers of `YarrowUi` against a simulated host that is started once for the
 * whole module. Work that the library hands to the host finishes only when a test calls
 * `host.settle()` or `host.run()`, so assertions about answers come after that call. Expected
 * failures are read from the host's log, and spies replace single library methods where a test
 * needs to count or fail a call.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { pretendPlatform, startLibrary } from '../../test/startLibrary';
import { PyxClientFx } from '../pyxclientfx/core/facade/PyxClientFx';
import { Promise } from '../pyxclientfx/core/Promise';
import { uiContext } from './core/uiContext';
import { YarrowUi } from './YarrowUi';

const host = startLibrary();
/**
 * Empties the log while reading it, so each call reports only the errors since the previous one.
 * Lines of other levels are discarded too.
 */
const errors = () => host.log.splice(0).flatMap((line) => (line.level === 'error' ? [line.message] : []));

// Without this, the rejecting `GetLocalizedStrings` of one test would stay in place for the tests
// after it.
afterEach(() => vi.restoreAllMocks());

describe('LocalizeStrings', () => {
  it('fills the table in place, keeps the default of an empty text and asks only once', async () => {
    host.stores.strings.Greetings = { Hello: 'Bonjour', Bye: '' };
    const table = { Hello: 'Hello', Bye: 'Bye' };
    const handler = vi.fn();
    YarrowUi.LocalizeStrings('Greetings', table, handler);
    // The answer has not arrived yet, so code that reads the table right after the call still gets
    // the default.
    expect(table.Hello).toBe('Hello');
    await host.settle();
    expect(table).toMatchObject({ Hello: 'Bonjour', Bye: 'Bye' });
    expect(errors()).toEqual(["No localization for 'Bye' in 'Greetings' namespace!"]);

    // Installed after the first request, so it sees only the repeated call. That call reaches the
    // handler without settling the host, which makes two calls in total.
    const request = vi.spyOn(PyxClientFx, 'GetLocalizedStrings');
    YarrowUi.LocalizeStrings('Greetings', table, handler);
    expect(handler).toHaveBeenCalledTimes(2);
    expect(request).not.toHaveBeenCalled();
  });

  it('keeps the defaults and logs when the request fails', async () => {
    // `Promise` is the library's own class, imported above in place of the global one, hence the
    // capitalised `Reject`.
    vi.spyOn(PyxClientFx, 'GetLocalizedStrings').mockImplementation(() => Promise.Reject());
    const table = { Hello: 'Hello' };
    YarrowUi.LocalizeStrings('Greetings', table);
    await host.settle();
    expect(table).toEqual({ Hello: 'Hello' });
    expect(errors()).toEqual(['YarrowUi.LocalizeStrings failed for namespace Greetings']);
  });
});

it('stores settings, and reports a missing key and a throwing handler as failures', async () => {
  const settings = YarrowUi.LocalStateAdapter('Test');
  const [onValue, onFailure] = [vi.fn(), vi.fn()];
  settings.SaveValue('size', 3);
  settings.GetValue('size', onValue, onFailure);
  settings.GetValue('unknown', onValue, onFailure);
  // `JSON.parse('{')` throws inside the success handler. With the unknown key before it, that
  // makes the two expected failures.
  settings.GetValue('size', () => JSON.parse('{'), onFailure);
  await host.settle();
  expect(onValue.mock.calls).toEqual([[3]]);
  expect(onFailure).toHaveBeenCalledTimes(2);
});

it('runs a script once per name, and none that is part of the bundle', () => {
  const run = vi.spyOn(uiContext(), 'ExecuteJavaScript').mockImplementation(() => {});
  YarrowUi.LoadScript('Extra.js');
  // The folder changes between two loads of the same name, which shows that scripts are remembered
  // by name and not by path: only 'js/Extra.js' is run.
  YarrowUi.SetYarrowScriptFolder('elsewhere/');
  YarrowUi.LoadScript('Extra.js');
  YarrowUi.LoadGridListView();
  expect(run.mock.calls).toEqual([['js/Extra.js']]);
});

describe('helpers', () => {
  // Letter case is ignored, only the last extension counts, and size 48 takes the 32 icon rather
  // than the larger 64.
  it.each([
    ['Report.DOCX', 128, 'documentword_128.png'],
    ['Report.docx', 48, 'documentword_32.png'],
    ['plant.ipyxdb', 64, 'documentkelvra_64.png'],
    ['archive.pdf.zip', 64, 'documentgeneric_64.png'],
  ])('finds the icon of %s at size %d', (name, size, icon) => {
    expect(YarrowUi.GetIconForFile(name, size)).toBe(icon);
  });

  // Units step by 1024 and numeric strings are accepted: 1536 / 1024 gives 1.5 KB, while 1023 is
  // still written in bytes.
  it.each([
    [0, '? MB'],
    ['many', '? MB'],
    [1023, '1023 B'],
    ['2048', '2 KB'],
    [1536, '1.5 KB'],
    [100 * 1024, '100 KB'],
    [1048576, '1 MB'],
    [1073741824, '1 GB'],
  ])('writes the size %s as %s', (size, text) => {
    expect(YarrowUi.FileSizeString(size)).toBe(text);
  });

  it('takes paths and names apart', () => {
    expect(YarrowUi.GetFileNameFromFullPath('a/b\\c.txt')).toBe('c.txt');
    expect(['.hidden', 'a.b.c'].map(YarrowUi.RemoveFileNameExtension)).toEqual(['.hidden', 'a.b']);
    // Sixteen reserved characters become sixteen spaces, one for each, and the hyphen is kept.
    expect(YarrowUi.ReplaceFileNameReservedCharsWithSpaces('a*/:<>?\\|+,.;="[]-b')).toBe(`a${' '.repeat(16)}-b`);
    expect(YarrowUi.RoundedNumber(0.004)).toBe('0');
  });

  it('sorts records regardless of case and accents, those without the field first', () => {
    const records = [{ name: 'zinc' }, { name: 'Élan' }, {}, { name: 'beam' }];
    YarrowUi.SortArrayByStringField(records, 'name');
    // Plain code unit order would put 'Élan' after 'zinc'.
    expect(records.map((record) => record.name)).toEqual([undefined, 'beam', 'Élan', 'zinc']);
  });

  it('looks records up by key and members by path', () => {
    const byId = YarrowUi.ArrayToMapOfObjects([{ id: '' }, { id: '__proto__' }], 'id');
    // Ordinary assignment of `__proto__` on a plain object would set its prototype and leave no
    // key to list.
    expect(Object.keys(byId)).toEqual(['__proto__']);
    const record = { owners: [{ name: 'Ada' }] };
    const find = (path: string) => YarrowUi.ExtractItemMemberByFilterField(record, path);
    // Index 1 does not exist, and the lookup gives `undefined` instead of throwing.
    expect(['owners[0].name', 'owners.1.name', ''].map(find)).toEqual(['Ada', undefined, record]);
  });

  it('confirms through a custom dialog on the Windows desktop host', () => {
    pretendPlatform('Wpf');
    const onAnswer = vi.fn();
    for (const button of ['Cancel', 'OK']) {
      YarrowUi.Confirm('Delete "Level 1"?', onAnswer);
      // If no dialog is open, the optional call does nothing and the final assertion fails for
      // want of an answer.
      host.dialogs.topmost?.press(button);
      host.run();
    }
    expect(onAnswer.mock.calls).toEqual([[false], [true]]);
  });
});
