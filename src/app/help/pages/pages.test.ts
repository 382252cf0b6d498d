/*
 * Runs the information pages inside one started app whose host is shared by the tests of the file.
 * Each page test opens a frontstage or loads a view group, presses titles as a user would, and
 * compares the visible texts or the HTML of the visible web view. The host is settled after each
 * step that leaves work pending, because pages fill themselves asynchronously.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { PortableUiWebView } from '../../../../host/views/web/PortableUiWebView';
import { appUser } from '../../../../test/appUser';
import { runApp } from '../../../../test/startApp';
import { visibleTexts } from '../../../../test/visibleTexts';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { closeTopmostView } from '../../../pyxclientfx/views/helpers/closableViews';
import { addLicenceLanguages } from '../../../yarrowui/licence/addLicenceLanguages';
import { HelpAddresses } from '../links';
import { decodeEscapes, withUtf8Charset } from './aboutTexts';

const LANGUAGE_QUERY = 'Tessivane.Query.GetActiveLanguageCode';
const host = await runApp();
addLicenceLanguages();
const { press, visibleViews } = appUser(host);
/**
 * Undefined means that no web view is visible, which the tests take as the sign that no text or
 * article is open.
 */
const shownHtml = () => visibleViews().find((view) => view instanceof PortableUiWebView)?.page?.html;

async function open(stage: string): Promise<void> {
  for (const id of ['help', stage]) {
    getManager().Frontstage(id)!.Open();
    await host.settle();
  }
}

afterEach(() => vi.restoreAllMocks());

test('the About page leads to its three texts and back', async () => {
  await open('about');
  const information = visibleTexts(host);
  expect(information).toContain(host.appVersion);
  for (const title of ['Licence', 'Privacy', 'Acknowledgements']) {
    await press(title);
    // Comparing the whole list also proves that the information is hidden while a text is open.
    // Sorting both sides leaves the order of the views out of it.
    expect(visibleTexts(host).sort()).toEqual(['About', title].sort());
    expect(shownHtml()).toContain(title);
    await press('About');
    expect([visibleTexts(host), shownHtml()]).toEqual([information, undefined]);
  }
});

test('Escape leads from a text back to the information, and no further', async () => {
  await open('about');
  const information = visibleTexts(host);
  await press('Privacy');
  // The first call closes the text. The second finds nothing closable and returns false, so the
  // About page itself stays.
  expect([closeTopmostView(), closeTopmostView()]).toEqual([true, false]);
  await host.settle();
  expect(visibleTexts(host)).toEqual(information);
});

// A language without a licence of its own, here ja, falls back to English, and so does a refused
// query, which the null row produces.
test.each([
  ['de', 'de'],
  ['ja', 'en'],
  [null, 'en'],
])('in the language %s the licence is in %s', async (languageCode, shown) => {
  host.onWork(LANGUAGE_QUERY, () => (languageCode ? { languageCode } : Promise.reject(new Error('Refused'))));
  await open('about');
  await press('Licence');
  expect(shownHtml()).toContain(`lang="${shown}"`);
});

test('a licence whose language arrives after the user went back is not shown', async () => {
  const { promise, resolve } = deferred<{ languageCode: string }>();
  host.onWork(LANGUAGE_QUERY, () => promise);
  await open('about');
  // Both presses happen while the language query is still pending, so its answer below finds the
  // user back on the information.
  await press('Licence', 'About');
  resolve({ languageCode: 'en' });
  await host.settle();
  expect(shownHtml()).toBeUndefined();
});

test('only upper-case escapes are decoded, and only texts without a character set are wrapped', () => {
  expect(decodeEscapes('\\u00A9 \\u00a9 \\n')).toBe('© u00a9 n');
  for (const html of ['<meta CHARSET=UTF-8>', "<meta charset='utf-8'>"]) expect(withUtf8Charset(html)).toBe(html);
  expect(withUtf8Charset('<meta charset="utf-8">')).toMatch(/charset=utf-8.*<body><meta/);
});

test('the community page opens its site outside the app', async () => {
  const openUrl = vi.spyOn(host, 'openUrl');
  await open('community');
  await press('Open the community page');
  expect(openUrl.mock.calls).toEqual([[HelpAddresses.community]]);
});

test('a page that is replaced before its texts arrive adds nothing to its container', async () => {
  const container = new ContainerView();
  container.LoadViewGroupByName('Community');
  container.LoadViewGroupByName('SelectTask');
  await host.settle();
  expect(visibleTexts(host, container)).toEqual(['Tasks']);
});

test('the news page shows the articles of the host, and says when a feed cannot be reached', async () => {
  await open('news');
  // The second round shows that going back leaves the list able to open the same article again.
  for (let visit = 0; visit < 2; visit++) {
    await press('Choose your units');
    expect(shownHtml()).toContain('<h2>Choose your units</h2>');
    await press('Back');
    expect(shownHtml()).toBeUndefined();
  }

  // This assignment is not a mock, so restoring the mocks does not undo it, and a later test in
  // this file would read the changed address.
  HelpAddresses.newsFeed = 'https://example.com/feed';
  await open('news');
  expect(host.dialogs.topmost?.message).toContain('network');
  await press('OK');
});

/**
 * The executor runs during construction, so resolve already holds the real function when it is
 * returned.
 */
function deferred<T>() {
  let resolve: (value: T) => void = () => {};
  const promise = new Promise<T>((fulfil) => {
    resolve = fulfil;
  });
  return { promise, resolve };
}
