import type { BaseHandler } from '../../larkspur/BaseHandler';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import type { PageParams } from './pageParams';
import { failureStrings } from './strings';

/** The base of the pages that lead to a model. They know each other by name only. */
export class ModelPage extends ViewGroup {
  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
  }

  /** Replaces this page. */
  protected _LoadPage<Name extends keyof PageParams>(name: Name, params: PageParams[Name]): void {
    this.GetContainerView().LoadViewGroupByName(name, params);
  }

  /** Detaches a service handler when the page is unloaded, so that late replies call nothing. */
  protected _Own<Handler extends BaseHandler>(handler: Handler): Handler {
    this.Lifetime.Add(() => handler.Detach());
    return handler;
  }
}

/** Tells the user that the host could not describe a model file. */
export function alertUnreadableModel(): void {
  const { ALERT_ModelUnreadable, Text_Error } = failureStrings.Texts;
  Dialog.Alert(ALERT_ModelUnreadable, null, Text_Error);
}
