/*
 * Runs the web view, the map and the content controls against a simulated host and checks both
 * directions of their traffic. The tests act through the native side, by navigating or tapping,
 * and then look at what the hooks received. Host work is queued, so a test has to run or settle
 * the host before it checks a reported event. All tests share one framework instance, and the
 * content controls also share one configured user interface.
 */
import { beforeAll, describe, expect, test, vi } from 'vitest';
import { ConfiguredUi } from '../../../../host/ui/ConfiguredUi';
import type { PortableUiMapFragment } from '../../../../host/views/PortableUiMapFragment';
import type { PortableUiWebView } from '../../../../host/views/web/PortableUiWebView';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { getManager } from '../../configurableui/getManager';
import type { FrontstageImpl } from '../../configurableui/stages/FrontstageImpl';
import { MapAnnotationColors, WebViewError } from '../../core/enums';
import { ContainerView } from '../../views/ContainerView';
import { ViewGroup } from '../../views/ViewGroup';
import { MapViewContext } from './MapViewContext';
import type { NativeSurfaceViewControl } from './NativeSurfaceViewControl';
import type { ModelManagerContentControl } from './PlaceholderContentControl';
import type { ViewGroupBrowser } from './ViewGroupBrowser';
import { WebView } from './WebView';

const host = startFramework({ width: 1000, height: 800 });

describe('the web view', () => {
  const CHANNEL = 'mobilepyx://sendjson?';

  function open() {
    const view = new WebView();
    rootView().AddView(view);
    const received: unknown[] = [];
    // The hook is replaced on the instance. The void operator discards the number that push
    // returns.
    view.OnJsonReceived = (value) => void received.push(value);
    return { view, native: host.nativeOf<PortableUiWebView>(view), received };
  }

  test('joins chunks that were cut inside an escape', () => {
    const { native, received } = open();
    const text = 'é'.repeat(400);
    // Each é becomes the six characters %C3%A9 and each quote becomes %22, so the text has 400 × 6
    // + 2 × 3 = 2406 characters and splits into 1000, 1000 and 406. The first cut falls right
    // after a "%" and the second after "%C3%A", so neither chunk can be decoded alone.
    const chunks = encodeURIComponent(JSON.stringify(text)).match(/.{1,1000}/g) ?? [];
    for (const chunk of chunks.slice(0, -1)) native.navigate(`${CHANNEL}partialdata=${chunk}`);
    native.navigate(`${CHANNEL}data=${chunks.at(-1)}`);
    expect(received).toEqual([text]);
  });

  // The cases fail at different steps: the first decodes to "{broken", which is not JSON; the
  // second has an incomplete escape, so decoding throws; the third starts with neither chunk
  // prefix and is ignored. The 7 that follows must arrive unchanged, which shows that nothing was
  // left in the buffer.
  test.each(['data=%7Bbroken', 'data=%E0%A4%A', 'other=1&data=2'])('drops "%s" and reads the next message', (query) => {
    const { native, received } = open();
    native.navigate(CHANNEL + query);
    native.navigate(`${CHANNEL}data=7`);
    expect(received).toEqual([7]);
  });

  test('forgets an unfinished message when another page loads', () => {
    const { view, native, received } = open();
    native.navigate(`${CHANNEL}partialdata=1`);
    view.LoadHTMLString('<p>Next</p>');
    // The buffer is cleared when the host reports the start of the load. Without that, the kept
    // "1" and the later "7" would join to 17.
    host.run();
    native.navigate(`${CHANNEL}data=7`);
    expect(received).toEqual([7]);
  });

  test('follows a link unless a handler takes it, and reports the load', () => {
    // The site answers with the requested path, so the page's text tells which address was loaded.
    host.sites.serve('https://help.localhost', ({ url }) => ({ html: url.pathname }));
    const { view, native } = open();
    view.OnPageLoadFinished = vi.fn();
    const veto = () => true;
    view.LoadWebPage('https://help.localhost/index');
    view.RegisterUrlHandler(veto);
    // The second registration is deliberate: one call to UnregisterUrlHandler must remove both, or
    // the later link would still be refused.
    view.RegisterUrlHandler(veto);
    native.navigate('topic');
    expect([native.page?.html, view.GetUrl()]).toEqual(['/index', 'https://help.localhost/index']);

    view.UnregisterUrlHandler('https', veto);
    // The web view's own handler takes this address, so neither the page nor GetUrl may change.
    native.navigate('sso://away');
    native.navigate('topic');
    host.run();
    expect([native.page?.html, view.GetUrl()]).toEqual(['/topic', 'https://help.localhost/topic']);
    expect(view.OnPageLoadFinished).toHaveBeenCalledOnce();
  });

  test.each(['javascript:alert(1)', 'not an address'])('reports "%s" as an error and shows nothing', (url) => {
    const { view, native } = open();
    view.OnError = vi.fn();
    view.LoadWebPage(url);
    host.run();
    expect(view.OnError).toHaveBeenCalledWith(url, WebViewError.Unknown);
    expect(native.page).toBeNull();
  });
});

test('the map passes markers and regions to the host and reports back', () => {
  const map = new MapViewContext();
  const native = map.GetPlatformTarget() as PortableUiMapFragment;
  map.OnAnnotationSelected = vi.fn();
  map.PostMarkerAtLocation('m', 50, 8, 'Site', false, MapAnnotationColors.MAP_ANNOTATION_PURPLE, true);
  // Zoom 0 must not turn into the default of 14; the longitude span of 360 below confirms that it
  // reached the host.
  map.CenterMapAtLocation(50, 8, 0);
  native.tapMarker('m');
  host.run();
  expect(map.OnAnnotationSelected).toHaveBeenCalledWith({
    id: 'm',
    latitude: 50,
    longitude: 8,
    title: 'Site',
    isFirstPriority: true,
    hue: 300,
  });
  expect(native.region.longitudeSpan).toBe(360);
  map.OnLocationSelected = vi.fn(() => true);
  map.SetSelectLocationEnabled(true);
  native.tapLocation({ latitude: 50, longitude: 8 });
  host.run();
  expect(map.OnLocationSelected).toHaveBeenCalledWith({ latitude: 50, longitude: 8 });
  // The hook returns true, so valid JSON gives 1. The lone brace can't be parsed and gives
  // undefined despite that hook.
  expect([map._OnLocationSelected('{}'), map._OnLocationSelected('{')]).toEqual([1, undefined]);
});

describe('content controls', () => {
  function register(name: string): void {
    // Each call makes a new class, so every name has its own constructor. The browser's history
    // stores what GetName returns, so it must equal the registered name.
    class Page extends ViewGroup {
      override GetName(): string {
        return name;
      }
    }
    ViewGroup.RegisterViewGroupConstructor(Page, name);
  }

  async function open<Control>(classId: string): Promise<Control> {
    // One id serves as stage, content and class id in the setup below, so a single argument finds
    // both the stage and its control.
    const stage = getManager().Frontstage(classId) as FrontstageImpl;
    stage.Open();
    await host.settle(100);
    return stage.GetControl(classId) as Control;
  }

  function goBackFully(browser: ViewGroupBrowser): unknown[] {
    const shown = [];
    // The loop ends because pages left by going back are not recorded again: each call shortens
    // the history until GoBack returns false.
    while (browser.GoBack()) shown.push(browser.GetLoadedViewGroup()?.GetName());
    return shown;
  }

  beforeAll(async () => {
    // The pages must exist before the interface starts, because the browser loads "A" by name when
    // it is initialized.
    for (const name of ['A', 'B', 'C', 'Gone']) register(name);
    const stages = ['ViewGroupBrowser', 'ModelManager', 'NativeSurfaceView'].map((id) => ({
      id,
      type: 'primary' as const,
      defaultLayout: 'Single',
      contents: [{ id, classId: id, defaultLayoutIndex: 0, initialViewGroupName: 'A' }],
    }));
    new ConfiguredUi(host, { layouts: [{ id: 'Single' }], stages }).start();
    await host.settle();
  });

  test('the browser goes back through its own pages only', async () => {
    const browser = await open<ViewGroupBrowser>('ViewGroupBrowser');
    const dialog = new ContainerView();
    // Leaving A records it. Reloading B records B and removes it again once the same page has
    // loaded, and leaving B for C records it for good, so the history is A, B.
    for (const name of ['B', 'B', 'C']) browser.LoadViewGroupByName(name);
    // The dialog's pages raise the same notices. If the browser didn't check the container, the A
    // unloaded here would become an extra step back.
    for (const name of ['A', 'C']) dialog.LoadViewGroupByName(name);
    expect(goBackFully(browser)).toEqual(['B', 'A']);
  });

  test('the browser skips a page that is no longer registered', async () => {
    const browser = await open<ViewGroupBrowser>('ViewGroupBrowser');
    // The browser shows A at this point, so the history becomes A, Gone. Going back then drops
    // Gone and continues to A within the same call.
    for (const name of ['Gone', 'B']) browser.LoadViewGroupByName(name);
    ViewGroup.UnregisterViewGroupConstructor('Gone');
    expect(goBackFully(browser)).toEqual(['A']);
  });

  test('a placeholder shows its heading above the empty area', async () => {
    const { m_title, m_content } = await open<ModelManagerContentControl>('ModelManager');
    expect(m_title.GetText()).toContain('Define Models');
    expect(m_content.GetTopPosition()).toBe(m_title.GetBottomPosition() + 40);
    // Of the 800 screen units, 128 above the scroll area and a margin of 8 leave at most 664.
    expect(m_content.GetHeight()).toBeGreaterThan(600);
  });

  test('a surface fills its control, and gets no handle on this platform', async () => {
    const control = await open<NativeSurfaceViewControl>('NativeSurfaceView');
    const onHandle = vi.fn();
    control.GetWindowHandle().Then(onHandle);
    // No handle function is declared here, so this call returns early and the promise stays
    // pending. Settling the host afterwards gives a wrongly fulfilled promise time to show itself.
    control.m_surfaceView._OnSurfaceCreated();
    await host.settle();
    expect(onHandle).not.toHaveBeenCalled();
    expect(control.m_surfaceView.GetWidth()).toBe(control.GetWidth());
  });
});
