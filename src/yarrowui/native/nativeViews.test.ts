/*
 * Checks the native views against a simulated Android host, looking at the host-side objects as
 * well as at the views. All tests share the one library started here, so each cleans up its views,
 * mocks and stubbed globals afterwards. The Universal Windows case runs on the same host with the
 * platform check and the region faked.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { PortableUiActivityIndicatorView } from '../../../host/views/controls/progress';
import type { PlaybackView } from '../../../host/views/media/mediaPlayers';
import type { PortableUiTextView } from '../../../host/views/text/PortableUiTextView';
import { frameOf, rootView } from '../../../test/screen';
import { startLibrary } from '../../../test/startLibrary';
import { shared } from '../../pyxclientfx/core/shared';
import { uiContext } from '../core/uiContext';
import { PyxClientFxUiActivityIndicatorView } from './PyxClientFxUiActivityIndicatorView';
import { PyxClientFxUiRichTextBoxView } from './PyxClientFxUiRichTextBoxView';
import { PyxClientFxUiSpinnerView } from './PyxClientFxUiSpinnerView';
import { YarrowUiAudioView } from './YarrowUiAudioView';
import { YarrowUiVideoView } from './YarrowUiVideoView';

const host = startLibrary();

// Without this, the faked platform check would carry over and later spinners would be built for
// the wrong host.
afterEach(() => {
  rootView().RemoveAllViews();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

describe('the busy indicators', () => {
  it("run the spinner in Android's activity indicator, whatever class is asked for", () => {
    // The type 5 and the class 'Other' are both replaced on Android, so the native object is still
    // an activity indicator.
    const spinner = rootView().AddView(new PyxClientFxUiSpinnerView(5, null, 'Other'))!;
    const native = host.nativeOf<PortableUiActivityIndicatorView>(spinner);
    spinner.StartAnimating();
    spinner.SetDark(true);
    // `IsDark` stays false after `SetDark(true)` because the Android driver ignores the setting.
    expect([native.isAnimating, spinner.IsDark(), frameOf(spinner)]).toEqual([true, false, [0, 0, 48, 48]]);
    spinner.StopAnimating();
    expect(native.isAnimating).toBe(false);
  });

  it('show, hide and dispose of the spinner region on the Universal Windows host', () => {
    const region = { StartAnimating: vi.fn(), StopAnimating: vi.fn(), Dispose: vi.fn() };
    vi.stubGlobal('YarrowUiPortableUi', { SpinnerRegion: { Create: () => region } });
    // The spinner tests for this platform before Android, so faking this one answer is enough.
    vi.spyOn(uiContext(), 'IsUniversalWindowsPlatform').mockReturnValue(true);
    // Only one call needs the fake target, to give the driver something to append its region to;
    // later calls reach the real method.
    vi.spyOn(PyxClientFxUiSpinnerView.prototype, 'GetPlatformTarget').mockReturnValueOnce({ AppendChild() {} });
    const spinner = rootView().AddView(new PyxClientFxUiSpinnerView())!;
    spinner.StopAnimating();
    expect(spinner.IsVisible()).toBe(false);
    spinner.StartAnimating();
    expect(spinner.IsVisible()).toBe(true);
    rootView().RemoveView(spinner);
    expect(region.Dispose).toHaveBeenCalledOnce();
  });

  it('leave the activity indicator empty on Android', () => {
    PyxClientFxUiActivityIndicatorView.SetStyle(2);
    const indicator = rootView().AddView(new PyxClientFxUiActivityIndicatorView())!;
    indicator.StartAnimating();
    // With no native object the getters fall back to false, and the constructor has set the size
    // to 0 by 0.
    expect([indicator.IsAnimating(), indicator.GetStyle(), frameOf(indicator)]).toEqual([false, false, [0, 0, 0, 0]]);
  });
});

describe('the rich text box', () => {
  function show(markup: string) {
    const box = rootView().AddView(new PyxClientFxUiRichTextBoxView())!;
    const received: unknown[] = [];
    // Replacing the method on the instance works because `_OnJsonReceived` calls it through
    // `this`. It has to happen before the tap.
    box.OnJsonReceived = (data) => received.push(data);
    box.SetText(markup);
    host.input.tap(box);
    host.run();
    return { box, received, native: host.nativeOf<PortableUiTextView>(box) };
  }

  // The first link decodes to an object. The text 'null' is valid JSON, so null is delivered and
  // not dropped. '%E0%7B' is malformed UTF-8, so decoding throws and nothing arrives, and the last
  // link lacks the expected prefix.
  it.each([
    ['pyxclientfx://sendjson?data=%7B%22name%22%3A%22it%27s%22%7D', [{ name: "it's" }]],
    ['pyxclientfx://sendjson?data=null', [null]],
    ['pyxclientfx://sendjson?data=%E0%7B', []],
    ['javascript:alert(1)', []],
  ])('follows a link to %s only if it carries data', (href, data) => {
    expect(show(`<a href="${href}">link</a>`).received).toEqual(data);
  });

  it('shows markup as plain text with styled runs', () => {
    const { native } = show('1 < 2 <b>&lt;b&gt;</b><img src=x onerror="a>b"><script>alert(1)</script><br>&#x41;&#66;');
    expect(native.text).toBe('1 < 2 <b>\nAB');
    // The text '1 < 2 ' fills positions 0 to 5, so the bold '<b>' covers 6 to 8 and the run's end,
    // 9, is exclusive. The escaped tag survives as text, while the image and the script leave
    // nothing behind.
    expect(native.runs).toEqual([{ startpos: 6, endpos: 9, transforms: [{ type: 'bold' }] }]);
  });

  it('is unreachable for the host after its destruction', () => {
    const { box } = show('');
    rootView().RemoveView(box);
    // The constructor registers the box under its id, and its lifetime must remove that entry when
    // the view goes.
    expect(shared.s_objectInterfaces.has(box.GetId())).toBe(false);
  });
});

describe('the media players', () => {
  it("hand the file and the requests to the host's player", () => {
    host.files.set('/clip.mp4', 'blob:clip');
    const video = new YarrowUiVideoView('file:///clip.mp4');
    video.PlayVideo();
    video.HideVideoControls();
    expect(host.nativeOf<PlaybackView>(video)).toMatchObject({
      source: 'blob:clip',
      playRequests: 1,
      hasControls: false,
    });
    // A view made without a path must leave the player with no source.
    expect(host.nativeOf<PlaybackView>(new YarrowUiAudioView()).source).toBeNull();
  });
});
