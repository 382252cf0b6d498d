import type { RequestType } from '../../pyxclientfx/core/bridge/messageTypes';
import { LOGE } from '../../pyxclientfx/core/log';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { withReason } from '../kit/withReason';
import { SearchUi } from './strings';

/** Logs a refused request, and returns a text for the user with the host's reason, if it gave one. */
export function describeFailure(type: RequestType, text: string, error: unknown): string {
  LOGE('Tessivane', `${type} failed`);
  return withReason(text, error);
}

export function alertFailure(type: RequestType, text: string, error: unknown): void {
  Dialog.Alert(describeFailure(type, text, error), null, SearchUi.Text_Error);
}
