/*
 * Tests the news feed view against a host whose `GetRSSData` replies are held back until a test
 * releases them. `show` mounts a feed and lets its requests go out, `answer` settles one of them
 * by its position, and `read` presses a row and returns to the list. The tests share `answers` and
 * `feed`, which `show` sets anew, so each test has to call it first.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { rootView } from '../../../test/screen';
import { startLibrary } from '../../../test/startLibrary';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { Toolbar } from '../bars/Toolbar';
import { PyxClientFxUiSpinnerView } from '../native/PyxClientFxUiSpinnerView';
import { YarrowUiNewsFeedView } from './YarrowUiNewsFeedView';

const host = startLibrary();
/** Answers the requests that are under way, in the order in which they were sent. */
let answers: ((titles: string[] | null) => void)[] = [];
let feed: YarrowUiNewsFeedView;

/**
 * A title with a colon is used as the link itself, which lets a test supply any scheme. Other
 * titles become paths on the example host.
 */
const linkOf = (title: string) => (title.includes(':') ? title : `https://example.com/${title}`);
const spinners = () => feed.GetViews().filter((view) => view instanceof PyxClientFxUiSpinnerView);

host.cloud.channel.serve('GetRSSData', async () => {
  // Parks the request by storing its resolver. Null later makes it fail.
  const titles = await new Promise<string[] | null>((resolve) => answers.push(resolve));
  if (!titles) throw new Error('Refused');
  return { articles: titles.map((title) => ({ title, desc: '', link: linkOf(title) })) };
});
host.cloud.channel.serve('GetLoginUrl', () => ({ loginUrl: 'https://example.com/login?next=' }));

async function show(sources: string[], signsIn = false): Promise<void> {
  // Request numbers start at 0 again for each test.
  answers = [];
  feed = new YarrowUiNewsFeedView(sources, Toolbar, null, null, null, signsIn);
  rootView().AddView(feed);
  // Lets the requests reach the handler, so that `answers` is filled before a test uses it.
  await host.settle();
}

async function answer(request: number, titles: string[] | null): Promise<void> {
  answers[request](titles);
  await host.settle();
}

/** Returns the address that a press on a row opens, if any. */
function read(title: string): string | undefined {
  tapText(host, title);
  const address = feed.m_webView?.GetUrl();
  // Goes back only if an article opened, so that the next press finds the list again.
  if (address) tapText(host, 'Back');
  return address;
}

afterEach(() => rootView().RemoveView(feed));

test('the last article received is at the top, and a failing feed leaves the others', async () => {
  await show(['A', 'B', 'C']);
  expect(spinners()).toHaveLength(1);
  await answer(1, ['b1']);
  await answer(2, null);
  await answer(0, ['a1', 'a2']);
  // The reply with b1 came first, so a1 and a2 went above it. Within one reply the later article
  // also ends up higher, hence a2 before a1.
  expect([visibleTexts(host), spinners()]).toEqual([['a2', 'a1', 'b1'], []]);
});

test('a refresh drops the replies and the spinner of the one before', async () => {
  await show(['A']);
  feed.UpdateRSSFeed();
  await host.settle();
  // Request 0 belongs to the first load and request 1 to the refresh, since `answers` goes on
  // counting.
  await answer(0, ['stale']);
  expect([visibleTexts(host), spinners().length]).toEqual([[], 1]);
  await answer(1, ['fresh']);
  expect([visibleTexts(host), spinners().length]).toEqual([['fresh'], 0]);
});

test('a reply does not reach a destroyed view', async () => {
  await show(['A']);
  rootView().RemoveView(feed);
  await answer(0, ['late']);
  expect(feed.items).toEqual([]);
});

test('only the first article goes through the sign-in address, and a second press on a row deselects it', async () => {
  await show(['A'], true);
  await answer(0, ['a', 'b']);
  // The three presses on b open it, deselect it and open it again, so the middle one gives
  // undefined.
  expect(['a', 'b', 'b', 'b'].map(read)).toEqual([
    'https://example.com/login?next=https%3A%2F%2Fexample.com%2Fa',
    'https://example.com/b',
    undefined,
    'https://example.com/b',
  ]);
});

test('links that are not web addresses are not opened', async () => {
  const links = ['javascript:alert(1)', 'mobilepyx://sendjson?data=1', 'file:///etc/passwd'];
  await show(['A']);
  await answer(0, links);
  // Replaced only after the articles have loaded, so the three calls come from the three presses.
  feed.OnArticleFailed = vi.fn();
  expect(links.map(read)).toEqual([undefined, undefined, undefined]);
  expect(feed.OnArticleFailed).toHaveBeenCalledTimes(3);
});
