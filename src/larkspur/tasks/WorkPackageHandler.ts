import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks } from '../BaseHandler';
import {
  QM_MSG_WorkPackageHandler_GetAttachedObjects,
  QM_MSG_WorkPackageHandler_GetCSWorkPackage,
  QM_MSG_WorkPackageHandler_GetWorkPackage,
  QM_MSG_WorkPackageHandler_RefreshNavigationItem,
} from '../vocabulary/messageNames';

/** Reads work packages and the objects attached to them. */
export class WorkPackageHandler extends BaseHandler {
  GetWorkPackage(itemId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_WorkPackageHandler_GetWorkPackage, { ItemId: itemId }, callbacks);
  }

  GetCSWorkPackage(itemId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_WorkPackageHandler_GetCSWorkPackage, { ItemId: itemId }, callbacks);
  }

  public GetWorkPackages(projectId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_WorkPackageHandler_GetWorkPackage, { ItemId: projectId }, callbacks);
  }

  GetAttachedObjects(itemId: string, ...callbacks: Callbacks<unknown[]>): Promise<unknown[]> {
    return this._Request(QM_MSG_WorkPackageHandler_GetAttachedObjects, { ItemId: itemId }, callbacks);
  }

  RefreshNavigationItem(itemId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_WorkPackageHandler_RefreshNavigationItem, { ItemId: itemId }, callbacks);
  }

  GetLinkedObjects(itemId: string, ...callbacks: Callbacks<unknown[]>): Promise<unknown[]> {
    return this._Request('QM.WorkPackageHandler.GetLinkedObjects', { ItemId: itemId }, callbacks);
  }

  GetWorkPackageContents(itemId: string, ...callbacks: Callbacks<unknown[]>): Promise<unknown[]> {
    return this._Request('QM.WorkPackageHandler.GetWorkPackageContents', { ItemId: itemId }, callbacks);
  }
}
