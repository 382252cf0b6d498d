/*
 * Checks the file icons, the removal of the file scheme and the top margin of right-hand panes,
 * switching the pretended platform within a test where the result depends on it.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { pretendPlatform, startLibrary } from '../../../../test/startLibrary';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { GetIconForFile, GetRightPaneTopMargin, RemoveFileProtocolPrefix } from './UiUtils';

startLibrary();

// The status bar spy sits on the shared context and would otherwise leak into later tests.
afterEach(() => vi.restoreAllMocks());

it('knows its own endings of packaged models', () => {
  // Endings match in any case, and a missing name gets the generic icon.
  const icons = ['a.QORB', 'a.ipyxdb', undefined].map((name) => GetIconForFile(name, 64));
  expect(icons).toEqual(['documentkelvra_64.png', 'documentgeneric_64.png', 'documentgeneric_64.png']);
});

it('removes the file scheme, and on Windows the slash before the drive too', () => {
  // The scheme itself is matched in lower case only.
  expect(['file:///a/b', 'FILE:///a'].map(RemoveFileProtocolPrefix)).toEqual(['/a/b', 'FILE:///a']);
  pretendPlatform('UniversalWindows');
  expect(RemoveFileProtocolPrefix('file:///C:/a')).toBe('C:/a');
});

// Above 4, the overlap is subtracted: 20 - 4 = 16. A height of 3 is kept whole.
it.each([
  [20, 16],
  [3, 3],
])('keeps room for an iOS status bar of %d', (height, margin) => {
  vi.spyOn(uiContext(), 'GetApplicationStatusBarHeightIos').mockReturnValue(height);
  expect(GetRightPaneTopMargin()).toBe(0);
  pretendPlatform('Ios');
  expect(GetRightPaneTopMargin()).toBe(margin);
});
