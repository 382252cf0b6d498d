/*
 * Gives `FormMedia` one way to ask for attached files, whatever the host. `mediaChannel` picks the
 * channel by platform at each call; `load` requests the files a selector has, and `add` starts
 * adding one. Neither returns the files.
 */
import { sendToUiThread, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { uiContext } from '../../yarrowui/core/uiContext';
import type { ImageSelector } from '../controls/ImageSelector';
import type { FormBuilder } from '../FormBuilder';
import { logRefusal } from '../failures';
import { callAndroidMedia } from './androidMedia';

/** The ways to add a file, in the order of the attachments window's menu. */
export const MEDIA_ACTIONS = ['ImageSelectorTapped', 'CapturePhotoTapped', 'CaptureVideoTapped'] as const;
/**
 * On iOS the action is itself the name of the request, and on Android it is the key into
 * `ANDROID_METHODS`, so a new entry needs both.
 */
export type MediaAction = (typeof MEDIA_ACTIONS)[number];

/** How one host is asked for the files of an image selector. Every answer reaches the builder's `ImagesSelected`. */
interface MediaChannel {
  load(builder: FormBuilder, selector: ImageSelector): void;
  add(builder: FormBuilder, selector: ImageSelector, action: MediaAction): void;
}

const ANDROID_METHODS = {
  ImageSelectorTapped: 'displayFormsGallery',
  CapturePhotoTapped: 'capturePhoto',
  CaptureVideoTapped: 'captureVideo',
};

const android: MediaChannel = {
  load: (builder, selector) => callAndroidMedia('loadSelector', builder, selector),
  add: (builder, selector, action) => callAndroidMedia(ANDROID_METHODS[action], builder, selector),
};

const ios: MediaChannel = {
  load(builder, selector) {
    builder.m_formLifetime.Send('ImageSelectorLoad', { Binding: selector.Binding, ...addressOf(selector) }).Then(
      (report) => builder.ImagesSelected(report),
      (reason) => {
        // `ImagesSelected` does not run for a refusal, so the open request is taken off here.
        logRefusal('ImageSelectorLoad', reason);
        builder.DecrementRequests();
      },
    );
  },
  add(_builder, selector, action) {
    const ScreenRect = {
      ScreenX: selector.GetLeftPositionRelativeToScreen(),
      ScreenY: selector.GetTopPositionRelativeToScreen(),
      Width: selector.GetWidth(),
      Height: selector.GetHeight(),
    };
    // The reply is not awaited, because the files come later in an "ImagesSelected" message.
    sendWithoutReply(action, { Binding: selector.Binding, ...addressOf(selector), ScreenRect });
  },
};

const desktop: MediaChannel = {
  load: ({ m_auid: auid }, selector) =>
    sendToUiThread('FormBuilder.Message.LoadSelector', { auid, ...addressOf(selector) }),
  // The action is not passed on, so each menu entry sends the same message on the desktop.
  add: ({ m_auid: auid }, selector) =>
    sendToUiThread('FormBuilder.Message.SelectFiles', { auid, ...addressOf(selector) }),
};

function addressOf(selector: ImageSelector) {
  return { ElementId: selector.id ?? '', IsSingleImage: selector.isSingleImage };
}

/** The Universal Windows host has no media support for forms. */
export function mediaChannel(): MediaChannel | undefined {
  if (uiContext().IsAndroidPlatform()) return android;
  if (uiContext().IsIosPlatform()) return ios;
  // Without a channel, `FormMedia` hides its selectors and requests no files.
  return uiContext().IsWpfPlatform() ? desktop : undefined;
}
