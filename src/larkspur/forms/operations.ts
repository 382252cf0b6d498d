/*
 * Maps each message name of the forms services to the types of its request and reply. The
 * interface in messages.ts extends this one together with those of the other services, and
 * ServiceRequest and ServiceReply look the types up by name. A name must therefore not appear in
 * another service with different types, or the compiler rejects the combination. Nothing here
 * exists at run time, so a reply is not checked against its type, and one typed unknown must be
 * narrowed by its reader. ItemRequest serves the calls that send just an item, and NoData those
 * that send an empty object.
 */
import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { ItemRequest, Operation } from '../envelope';
import type { FormDefinition, FormObjectId, FormsSettings } from './records';

/** The request and reply of each operation of the forms services. */
export interface FormOperations {
  'QM.WeftlineFormsHandler.IsWeftlineFormsCapable': Operation<ItemRequest, boolean>;
  'QM.WeftlineFormsHandler.GetChildForms': Operation<ItemRequest, unknown[]>;
  'QM.WeftlineFormsHandler.GetLocalFormsCount': Operation<ItemRequest, number>;
  'QM.WeftlineFormsHandler.GetWeftlineFormsRepo': Operation<ItemRequest, unknown>;
  'QM.WeftlineFormsHandler.Settings.GetSettings': Operation<NoData, FormsSettings>;
  'QM.WeftlineFormsHandler.Settings.SetSettings': Operation<FormsSettings, null>;

  'QM.CompletionsRepoHandler.GetRepos': Operation<ItemRequest, unknown[]>;
  'QM.CompletionsRepoHandler.SetupRepos': Operation<
    { ItemId: string; Label: string; Description: string; Forms?: FormDefinition[] },
    unknown
  >;
  'QM.CompletionsRepoHandler.UpdateRepository': Operation<ItemRequest, unknown>;
  'QM.CompletionsRepoHandler.UpdateSchemas': Operation<ItemRequest, unknown>;

  'QM.FormsHandler.GetCachedFormsDefs': Operation<ItemRequest, FormDefinition[]>;
  'QM.FormsHandler.GetServerAndCachedForms': Operation<ItemRequest, FormDefinition[]>;
  'QM_FormsHandler.GetServerAndCachedFormsWithServerPriority': Operation<ItemRequest, FormDefinition[]>;
  'QM.FormsHandler.GetTemplates': Operation<{ ItemId: string; $RemoteId: string }, unknown[]>;
  'QM.FormsHandler.CreateNewForm': Operation<{ ItemId: string; ReadOnly: boolean; ScreenWidth: number }, unknown>;
  'QM.FormsHandler.OpenNewForm': Operation<
    {
      /**
       * The folder that the form is opened in; the form itself is named by the next member.
       */
      ItemId: string;
      $RemoteId: string;
      /**
       * Either form of timestamp is allowed, and FormsHandler passes it on without converting it.
       */
      DateTime: string | number;
      /**
       * Class, ClassName and ClassGroup are three separate values that the caller supplies; none
       * is derived from another.
       */
      Class: string;
      ClassName: string;
      ClassGroup: string;
      Name: string;
      TemplateId: string;
      /**
       * Filled from the parameter relationshipClassId, so it holds the id of a relationship class
       * and not of a single link between two forms.
       */
      RelationshipId: string;
      /**
       * Filled from the parameter dataSchemaName.
       */
      ClassSchema: string;
    },
    unknown
  >;
  'QM.FormsHandler.OpenExistingForm': Operation<{ ItemId: string; ReadOnly: boolean }, unknown>;
  'QM.FormsHandler.GetRelatedForms': Operation<ItemRequest, unknown[]>;
  'QM.FormsHandler.GetRelationships': Operation<{ ItemId: string; ClassName: string }, unknown[]>;
  'QM.FormsHandler.OpenExistingFormWithId': Operation<
    { ItemId: string; $RemoteId: string; ReadOnly: boolean; IsFormDefId: boolean },
    unknown
  >;
  'QM.FormsHandler.CloseForm': Operation<ItemRequest, unknown>;
  'QM.FormsHandler.CloseWithoutSavingForm': Operation<ItemRequest, unknown>;
  'QM.FormsHandler.Delete': Operation<ItemRequest, unknown>;
  'QM.FormsHandler.SyncAllToServer': Operation<{ ItemId: string; SyncList: FormObjectId[] }, unknown>;
  'QM.FormsHandler.SyncFormToServer': Operation<ItemRequest, unknown>;
  'QM.FormsHandler.SetForm': Operation<{ FormId: string }, unknown>;
  'QM.FormsHandler.SetTemplate': Operation<{ TemplateId: string }, unknown>;
  'QM.FormsHandler.DoneWithSaving': Operation<NoData, unknown>;
  'QM.FormsHandler.DoneWithoutSaving': Operation<NoData, unknown>;

  'QM.FormsTileHandler.GetWeftlineForms': Operation<ItemRequest, unknown[]>;
  'QM.FormsTileHandler.CacheForm': Operation<{ ItemId: string; FormDef: FormDefinition }, unknown>;
  'QM.FormsTileHandler.SyncSelectedForms': Operation<{ ItemId: string; ItemIds: string[] }, unknown>;
  'QM.FormsTileHandler.AssociateSelectedForms': Operation<{ ItemId: string; ItemIds: string[] }, unknown>;
}
