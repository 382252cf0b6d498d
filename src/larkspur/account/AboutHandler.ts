/*
 * Sends one request with an empty body and passes the host's `AboutInfo` reply to the success
 * callback before the returned promise resolves.
 */
import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks } from '../BaseHandler';
import { QM_MSG_AboutHandler_GetInfo } from '../vocabulary/messageNames';
import type { AboutInfo } from './records';

/** Asks the host for information about the application. */
export class AboutHandler extends BaseHandler {
  GetInfo(...callbacks: Callbacks<AboutInfo>): Promise<AboutInfo> {
    return this._Request(QM_MSG_AboutHandler_GetInfo, {}, callbacks);
  }
}
