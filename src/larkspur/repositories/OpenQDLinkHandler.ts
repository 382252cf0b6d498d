import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks } from '../BaseHandler';
import { QM_MSG_OpenQDLinkHandler_OpenLink } from '../vocabulary/messageNames';

/** Has the host open a link of the document management service. */
export class OpenQDLinkHandler extends BaseHandler {
  public OpenQDLink(link: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_OpenQDLinkHandler_OpenLink, { Link: link }, callbacks);
  }
}
