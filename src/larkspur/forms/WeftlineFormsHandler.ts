/*
 * Asks the host about the forms of an item and reads or writes the user's forms settings. The item
 * calls send just an ItemId, whereas the settings calls name no item, so the settings belong to no
 * particular folder. Each method returns the framework's Promise and also passes its callbacks on.
 */
import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from '../BaseHandler';
import {
  QM_MSG_WeftlineFormsHandler_GetChildForms,
  QM_MSG_WeftlineFormsHandler_GetWeftlineFormsRepo,
  QM_MSG_WeftlineFormsHandler_IsWeftlineFormsCapable,
  QM_MSG_WeftlineFormsHandler_LocalFormsCount,
  QM_MSG_WeftlineFormsHandler_Settings_GetSettings,
  QM_MSG_WeftlineFormsHandler_Settings_SetSettings,
} from '../vocabulary/messageNames';
import type { FormsSettings } from './records';

/** Reads the cloud forms of repository items, and the user's forms settings. */
export class WeftlineFormsHandler extends BaseHandler {
  /**
   * The answer arrives later as a boolean reply. The returned Promise is an object and so is
   * truthy at once, which makes it useless as a direct condition.
   */
  IsWeftlineFormsCapable(itemId: string, ...callbacks: Callbacks<boolean>): Promise<boolean> {
    return this._Request(QM_MSG_WeftlineFormsHandler_IsWeftlineFormsCapable, { ItemId: itemId }, callbacks);
  }

  GetChildForms(itemId: string, ...callbacks: CallbacksWithCompletion<unknown[]>): Promise<unknown[]> {
    return this._RequestWithCompletion(QM_MSG_WeftlineFormsHandler_GetChildForms, { ItemId: itemId }, callbacks);
  }

  GetLocalFormsCount(itemId: string, ...callbacks: CallbacksWithCompletion<number>): Promise<number> {
    return this._RequestWithCompletion(QM_MSG_WeftlineFormsHandler_LocalFormsCount, { ItemId: itemId }, callbacks);
  }

  GetWeftlineFormsRepo(itemId: string, ...callbacks: CallbacksWithCompletion<unknown>): Promise<unknown> {
    return this._RequestWithCompletion(QM_MSG_WeftlineFormsHandler_GetWeftlineFormsRepo, { ItemId: itemId }, callbacks);
  }

  GetSettings(...callbacks: CallbacksWithCompletion<FormsSettings>): Promise<FormsSettings> {
    return this._RequestWithCompletion(QM_MSG_WeftlineFormsHandler_Settings_GetSettings, {}, callbacks);
  }

  SetSettings(settings: FormsSettings | null | undefined, ...callbacks: CallbacksWithCompletion<null>): Promise<null> {
    // Null and undefined both become an empty object, so the request still carries an object; it
    // fits because each member of FormsSettings is optional. Settings such as { HideClosedItems:
    // false } pass through unchanged.
    return this._RequestWithCompletion(QM_MSG_WeftlineFormsHandler_Settings_SetSettings, settings ?? {}, callbacks);
  }
}
