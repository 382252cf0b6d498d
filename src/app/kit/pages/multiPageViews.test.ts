/*
 * Runs the same tests on the library's multi-page view and on the app's subclass, and then checks
 * the two points where they differ: the width of the left column and the closing of the keyboard.
 * The pages are empty containers, and the tests read the `selector` that the view stores in each
 * page entry.
 */
import { describe, expect, test, vi } from 'vitest';
import { show, startKit } from '../../../../test/startKit';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { MultiPageView as LibraryMultiPageView } from '../../../yarrowui/pages/MultiPageView';
import type { PageEntry } from '../../../yarrowui/pages/MultiPageViewBase';
import { MultiPageView } from './MultiPageView';

const host = startKit();

const { LeftSelectors } = MultiPageView.Style;
const pagesNamed = (...names: string[]): PageEntry[] => names.map((name) => ({ name, page: new ContainerView() }));

describe.for([LibraryMultiPageView, MultiPageView])('%o', (AnyView) => {
  test('shares its width among the top selectors, also after a resize', () => {
    const pages = pagesNamed('A', 'B', 'C');
    const view = show(new AnyView(pages), 600);
    // Three selectors get 200 each at first, and 300 each after the resize.
    for (const width of [600, 900]) {
      view.GetParent()!.SetWidth(width);
      host.run();
      expect(pages.map(({ selector }) => selector!.GetWidth())).toEqual(Array(3).fill(width / 3));
    }
  });

  test('shrinks all labels while the longest is wider than its selector', () => {
    const pages = pagesNamed('Details', 'Attachments');
    const view = show(new AnyView(pages), 600);
    const sizes = () => pages.map(({ selector }) => selector!.GetLabelView()!.GetTextSize());
    const [nominal] = sizes();
    // Leaves 75 for each of the two selectors, which is too narrow for "Attachments" at the
    // nominal size.
    view.GetParent()!.SetWidth(150);
    host.run();
    const [size, longest] = sizes();
    // The short label shrinks along with the long one, so that the selectors keep one text size.
    expect(size).toBe(longest);
    expect(pages[1].selector!.GetLabelView()!.MeasureText('Attachments', size)).toBeLessThan(75);
    view.GetParent()!.SetWidth(600);
    host.run();
    // The full size must come back once there is room, not stay at the last shrunken one.
    expect(sizes()).toEqual([nominal, nominal]);
  });

  test('shows the page that is chosen by tap, key or call', () => {
    const pages = pagesNamed('A', 'B');
    const view = show(new AnyView(pages, LeftSelectors), 600);
    const shown = () => pages.filter(({ page }) => page.IsVisible()).map(({ name }) => name);
    const marked = () => pages.filter(({ selector }) => selector!.IsActive()).map(({ name }) => name);
    // With the left selectors, no page is shown or marked until one is chosen.
    expect([shown(), marked()]).toEqual([[], []]);

    host.input.tap(pages[1].selector!);
    expect([shown(), marked()]).toEqual([['B'], ['B']]);
    pages[0].selector!.SetFocus();
    host.keyboard.press('Enter');
    expect([shown(), marked()]).toEqual([['A'], ['A']]);
    // This page is not in the list. The mark is cleared, but the page shown before stays visible.
    view.SelectPage(new ContainerView());
    expect([shown(), marked()]).toEqual([['A'], []]);
  });

  test('stays empty with an unknown style', () => {
    const pages = pagesNamed('A');
    const view = show(new AnyView(pages, 7));
    // Selecting a listed page must not add any view either.
    view.SelectPage(pages[0].page);
    expect(view.GetViews()).toEqual([]);
  });
});

test("only the library's left column grows with a long title", () => {
  const title = 'A title that is far too long for the column';
  const widths = [LibraryMultiPageView, MultiPageView].map((AnyView) =>
    show(new AnyView(pagesNamed(title), LeftSelectors)).m_selectorPanel.GetWidth(),
  );
  expect(widths[0]).toBeGreaterThan(270);
  expect(widths[1]).toBe(270);
});

test("choosing one of the app's pages closes the keyboard, unlike selecting it by call", () => {
  const closeKeyboard = vi.spyOn(uiContext(), 'ForceCloseSoftKeyboard');
  const pages = pagesNamed('A');
  // The call comes first and the tap second, so a count of one shows that only the tap closed the
  // keyboard.
  show(new MultiPageView(pages)).SelectPage(pages[0].page);
  host.input.tap(pages[0].selector!);
  expect(closeKeyboard).toHaveBeenCalledOnce();
});
