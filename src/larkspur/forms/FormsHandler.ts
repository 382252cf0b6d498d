/*
 * Wraps the forms operations as methods that each build one request object and hand it to the
 * messenger through BaseHandler. A folder or item travels as ItemId, and a form named together
 * with its folder travels as $RemoteId. Results reach both the callbacks and the returned Promise,
 * which is the framework's type and not the built-in one, hence the import that shadows the global
 * name. The class adds no fields, so it doesn't know which form is open and doesn't check that an
 * open comes before a close.
 */
import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from '../BaseHandler';
import {
  QM_MSG_FormsHandler_CloseForm,
  QM_MSG_FormsHandler_CloseWithoutSavingForm,
  QM_MSG_FormsHandler_CreateNewForm,
  QM_MSG_FormsHandler_Delete,
  QM_MSG_FormsHandler_GetCachedFormsDefs,
  QM_MSG_FormsHandler_GetRelatedForms,
  QM_MSG_FormsHandler_GetRelationships,
  QM_MSG_FormsHandler_GetServerAndCachedForms,
  QM_MSG_FormsHandler_GetServerAndCachedFormsWithServerPriority,
  QM_MSG_FormsHandler_GetTemplates,
  QM_MSG_FormsHandler_OpenExistingForm,
  QM_MSG_FormsHandler_OpenExistingFormWithId,
  QM_MSG_FormsHandler_OpenNewForm,
  QM_MSG_FormsHandler_SyncAllToServer,
  QM_MSG_FormsHandler_SyncFormToServer,
} from '../vocabulary/messageNames';
import type { FormDefinition, FormObjectId } from './records';

/** Lists form definitions, and creates, opens, closes and uploads the forms of repository folders. */
export class FormsHandler extends BaseHandler {
  /**
   * Goes out under the GetCachedFormsDefs constant, so a search for the method's own name doesn't
   * lead to the message.
   */
  public GetCachedFormsOnly(itemId: string, ...callbacks: Callbacks<FormDefinition[]>): Promise<FormDefinition[]> {
    return this._Request(QM_MSG_FormsHandler_GetCachedFormsDefs, { ItemId: itemId }, callbacks);
  }

  GetServerAndCachedForms(itemId: string, ...callbacks: Callbacks<FormDefinition[]>): Promise<FormDefinition[]> {
    return this._Request(QM_MSG_FormsHandler_GetServerAndCachedForms, { ItemId: itemId }, callbacks);
  }

  /**
   * The message name begins with QM_FormsHandler, with an underscore where the other form
   * operations have a dot. The table in messenger.test.ts holds it to that spelling.
   */
  GetServerAndCachedFormsWithServerPriority(
    itemId: string,
    ...callbacks: CallbacksWithCompletion<FormDefinition[]>
  ): Promise<FormDefinition[]> {
    // This variant accepts a completion callback as well. Callbacks are told apart by position, so
    // a caller who wants only the completion must still fill the places before it.
    return this._RequestWithCompletion(
      QM_MSG_FormsHandler_GetServerAndCachedFormsWithServerPriority,
      { ItemId: itemId },
      callbacks,
    );
  }

  GetTemplates(folderId: string, formId: string, ...callbacks: Callbacks<unknown[]>): Promise<unknown[]> {
    return this._Request(QM_MSG_FormsHandler_GetTemplates, { ItemId: folderId, $RemoteId: formId }, callbacks);
  }

  CreateNewForm(
    itemId: string,
    isReadOnly: boolean,
    screenWidth: number,
    ...callbacks: Callbacks<unknown>
  ): Promise<unknown> {
    const request = { ItemId: itemId, ReadOnly: isReadOnly, ScreenWidth: screenWidth };
    return this._Request(QM_MSG_FormsHandler_CreateNewForm, request, callbacks);
  }

  OpenNewForm(
    folderId: string,
    formId: string,
    timestamp: string | number,
    formClass: string,
    formClassName: string,
    formClassGroup: string,
    formName: string,
    templateId: string,
    relationshipClassId: string,
    dataSchemaName: string,
    ...callbacks: CallbacksWithCompletion<unknown>
  ): Promise<unknown> {
    // The parameters are nearly all strings, so the compiler can't notice two that are swapped;
    // this object is where position becomes name. Three names change on the way: timestamp becomes
    // DateTime, relationshipClassId becomes RelationshipId and dataSchemaName becomes ClassSchema.
    const request = {
      ItemId: folderId,
      $RemoteId: formId,
      DateTime: timestamp,
      Class: formClass,
      ClassName: formClassName,
      ClassGroup: formClassGroup,
      Name: formName,
      TemplateId: templateId,
      RelationshipId: relationshipClassId,
      ClassSchema: dataSchemaName,
    };
    return this._RequestWithCompletion(QM_MSG_FormsHandler_OpenNewForm, request, callbacks);
  }

  OpenExistingForm(folderId: string, isReadOnly: boolean, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_FormsHandler_OpenExistingForm, { ItemId: folderId, ReadOnly: isReadOnly }, callbacks);
  }

  GetRelatedForms(itemId: string, ...callbacks: Callbacks<unknown[]>): Promise<unknown[]> {
    return this._Request(QM_MSG_FormsHandler_GetRelatedForms, { ItemId: itemId }, callbacks);
  }

  GetRelationships(sourceId: string, targetName: string, ...callbacks: Callbacks<unknown[]>): Promise<unknown[]> {
    // The target is identified by its class name, while the source is identified by its item id.
    return this._Request(QM_MSG_FormsHandler_GetRelationships, { ItemId: sourceId, ClassName: targetName }, callbacks);
  }

  OpenExistingFormWithId(
    folderId: string,
    formId: string,
    isReadOnly: boolean,
    isFormDefId: boolean,
    ...callbacks: Callbacks<unknown>
  ): Promise<unknown> {
    // IsFormDefId travels beside the id because $RemoteId alone doesn't tell whether it names a
    // form or a form definition.
    const request = { ItemId: folderId, $RemoteId: formId, ReadOnly: isReadOnly, IsFormDefId: isFormDefId };
    return this._Request(QM_MSG_FormsHandler_OpenExistingFormWithId, request, callbacks);
  }

  CloseForm(folderId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_FormsHandler_CloseForm, { ItemId: folderId }, callbacks);
  }

  CloseWithoutSavingForm(folderId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_FormsHandler_CloseWithoutSavingForm, { ItemId: folderId }, callbacks);
  }

  public DeleteForm(formId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    // Here the form's own id is the ItemId. No folder is sent, unlike in the calls that open or
    // close a form.
    return this._Request(QM_MSG_FormsHandler_Delete, { ItemId: formId }, callbacks);
  }

  SyncAllToServer(folderId: string, models: FormObjectId[], ...callbacks: Callbacks<unknown>): Promise<unknown> {
    // Each entry of SyncList names a form by schema, class and remote id together, so plain id
    // strings don't fit here.
    return this._Request(QM_MSG_FormsHandler_SyncAllToServer, { ItemId: folderId, SyncList: models }, callbacks);
  }

  SyncFormToServer(itemId: string, ...callbacks: CallbacksWithCompletion<unknown>): Promise<unknown> {
    return this._RequestWithCompletion(QM_MSG_FormsHandler_SyncFormToServer, { ItemId: itemId }, callbacks);
  }

  SetForm(id: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    // This request and the next three spell their message names out instead of importing
    // constants. A change to one must be made in FormOperations too.
    return this._Request('QM.FormsHandler.SetForm', { FormId: id }, callbacks);
  }

  SetTemplate(id: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request('QM.FormsHandler.SetTemplate', { TemplateId: id }, callbacks);
  }

  DoneWithSaving(...callbacks: Callbacks<unknown>): Promise<unknown> {
    // The empty object says that there is nothing to send; which form is meant is not part of the
    // request.
    return this._Request('QM.FormsHandler.DoneWithSaving', {}, callbacks);
  }

  DoneWithoutSaving(...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request('QM.FormsHandler.DoneWithoutSaving', {}, callbacks);
  }
}
