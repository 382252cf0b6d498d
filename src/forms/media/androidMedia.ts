import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { getClass, PlatformInterface } from '../../pyxclientfx/core/platform/PlatformInterface';
import { removeFirst } from '../../pyxclientfx/core/registrations';
import type { ImageSelector } from '../controls/ImageSelector';
import type { FormBuilder } from '../FormBuilder';
import { attempt } from '../failures';

const MEDIA_CLASS = 'com.vantrel.util.FormsCaptureMediaUtils';
const PARAMETERS = 'int, java.lang.String, java.lang.String, boolean';
/** The host answers every call of every form through this one object interface. */
const REPLY_ID = 1234;

interface PendingCall {
  elementId: string;
  /** Does nothing once another form has been built. */
  deliver(report: string): void;
  forget: Release;
}

/** Oldest first. The reply interface is registered while there are any. */
const s_pendingCalls: PendingCall[] = [];

/** Calls one of the host's media methods for a selector, and passes the answer to the builder. */
export function callAndroidMedia(method: string, builder: FormBuilder, selector: ImageSelector): void {
  const call: PendingCall = {
    elementId: selector.id ?? '',
    deliver: builder.m_formLifetime.Bind((report: string) => builder.ImagesSelected(report)),
    // A call for a replaced form stays in the list, so that its answer is not taken for that of the next form.
    forget: builder.Lifetime.Add(() => {
      removeFirst(s_pendingCalls, call);
      if (s_pendingCalls.length === 0) PlatformInterface.UnregisterObjectInterface(REPLY_ID);
    }),
  };
  s_pendingCalls.push(call);
  PlatformInterface.RegisterStringObjectInterface(onAnswer, REPLY_ID);
  const hostMethod = getClass(MEDIA_CLASS).GetStaticFunction(method, PARAMETERS);
  hostMethod.Call(REPLY_ID, builder.m_auid ?? '', call.elementId, selector.isSingleImage);
}

function onAnswer(report: string): string {
  const elementId = attempt('Media answer', () => JSON.parse(report).ElementId);
  const call = s_pendingCalls.find((pending) => pending.elementId === elementId) ?? s_pendingCalls.at(0);
  call?.forget();
  if (elementId !== undefined) call?.deliver(report);
  return '';
}
