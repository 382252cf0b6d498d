import type { BaseHandler } from '../../larkspur/BaseHandler';
import { Messenger } from '../../larkspur/Messenger';
import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import type { ToolbarBase } from '../../yarrowui/bars/ToolbarBase';
import { FrontstageBackButton } from '../kit/buttons/FrontstageBackButton';
import { followNarrowness } from './pageLayout';
import { PAGE_BROWSER_ID, type PageParams } from './pageParams';
import { failureStrings } from './strings';

/** The base of the pages that lead to a model. They know each other by name only. */
export class ModelPage extends ViewGroup {
  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
  }

  /** Gives the toolbar its back button. A narrow screen has no room for the previous page's name beside the title. */
  protected _AddBackButton(toolbar: ToolbarBase, lastPageName?: string): void {
    followNarrowness(toolbar, this.GetContainerView(), (isNarrow) =>
      toolbar.SetLeftItems([new FrontstageBackButton(isNarrow ? null : lastPageName, PAGE_BROWSER_ID)]),
    );
  }

  /** Replaces this page. */
  protected _LoadPage<Name extends keyof PageParams>(name: Name, params: PageParams[Name]): void {
    this.GetContainerView().LoadViewGroupByName(name, params);
  }
}

/** Creates a service handler that is detached when its owner is destroyed, so that late replies call nothing. */
export function attachedFor<Handler extends BaseHandler>(
  owner: Lifetime,
  HandlerClass: new (messenger: typeof Messenger.global) => Handler,
): Handler {
  const handler = new HandlerClass(Messenger.global);
  owner.Add(() => handler.Detach());
  return handler;
}

/** Tells the user that the host could not describe a model file. */
export function alertUnreadableModel(): void {
  const { ALERT_ModelUnreadable, Text_Error } = failureStrings.Texts;
  Dialog.Alert(ALERT_ModelUnreadable, null, Text_Error);
}
