/*
 * Registers a fixed answer for each operation that has nothing behind it here. Operations that
 * list things reply with an empty array, three questions get a plain negative value, and the rest
 * fail with a reason that the user can read. The two tables hold only names, and
 * serveAbsentServices turns them into services on the channel it is given. The answers ignore the
 * request and keep no state between calls.
 */
import type { ServiceName, ServiceReply } from '../../src/larkspur/messages';
import type { ServiceChannel } from './ServiceChannel';
import { ServiceFailure } from './ServiceFailure';
import { serviceTexts } from './strings';

/**
 * Maps each service name to itself if its reply is an array and to `never` otherwise, then takes
 * the union of the results. A name whose reply has another shape therefore doesn't compile in
 * EMPTY_LISTINGS, where it would be answered with an array that its caller can't use.
 */
type ListingName = { [Name in ServiceName]: ServiceReply<Name> extends unknown[] ? Name : never }[ServiceName];

/** Listings of things that the local cloud has none of. */
const EMPTY_LISTINGS: ListingName[] = [
  'QM.CustomFileImportHandler.GetAttachedFiles',
  'QM.FileOperationsHandler.GetCheckedOutList',
  'QM.WeftlineFormsHandler.GetChildForms',
  'QM.CompletionsRepoHandler.GetRepos',
  'QM.FormsHandler.GetCachedFormsDefs',
  'QM.FormsHandler.GetServerAndCachedForms',
  'QM_FormsHandler.GetServerAndCachedFormsWithServerPriority',
  'QM.FormsHandler.GetTemplates',
  'QM.FormsHandler.GetRelatedForms',
  'QM.FormsHandler.GetRelationships',
  'QM.FormsTileHandler.GetWeftlineForms',
  'QM.MapMarkersHandler.MapMarkers',
  'QM.RepositoryShortcutHandler.GetFormsEnabledRepositories',
  'QM.SearchHandler.SearchOfflineCheckedOut',
  'QM.SearchHandler.GetAdvancedSearchSchema',
  'QM.TasksHandler.GetSystems',
  'QM.TasksHandler.GetSubSystems',
  'QM.TasksHandler.GetTasksByState',
  'QM.TasksHandler.GetTasksByStateFilterSystem',
  'QM.TasksHandler.RefreshTasksByState',
  'QM.TasksHandler.RefreshTasksByStateAndSystem',
  'QM.TasksHandler.GetLinkedObjects',
  'QM.WorkPackageHandler.GetAttachedObjects',
  'QM.WorkPackageHandler.GetLinkedObjects',
  'QM.WorkPackageHandler.GetWorkPackageContents',
  'QM.WorkflowStateHandler.GetWorkflows',
  'QM.WorkflowStateHandler.GetStates',
  'QM.WorkflowStateHandler.GetWorkflowEnabledRepositories',
  'QM.WorkflowStateHandler.GetItems',
];

/** Operations that the local cloud cannot perform, by the reason that it gives. */
const REFUSALS: Record<string, ServiceName[]> = {
  [serviceTexts.noNetworkServices]: ['GetLoginUrl', 'QM.OpenQDLinkHandler.OpenLink'],
  [serviceTexts.noWorkingCopies]: [
    'QM.FileHandler.GetTrackableFileName',
    'QM.FileHandler.FindInstanceByTrackableFileName',
    'QM.FileHandler.GetWorkingDirectory',
  ],
  [serviceTexts.readOnlyRepositories]: [
    'QM.FileImportHandler.ImportFile',
    'QM.FileImportHandler.ImportAndSyncOnlyFiles',
    'QM.FileImportHandler.ResolveIssues',
    'QM.FileImportHandler.SyncFiles',
    'QM.CustomFileImportHandler.ImportFilesWithHostClass',
    'QM.CustomFileImportHandler.SyncImportedFile',
    'QM.CustomFileImportHandler.SyncAllImportedFiles',
    'QM.CustomFileImportHandler.SyncLinkedObjects',
    'QM.CustomFileImportHandler.DeleteCacheFile',
    'QM.CustomFileImportHandler.GetAttachmentHostClass',
    'QM.FileOperationsHandler.CreateVersion',
    'QM.FileOperationsHandler.NewFolder',
    'QM.FileOperationsHandler.CheckOut',
    'QM.FileOperationsHandler.CheckIn',
    'QM.FileOperationsHandler.UpdateServerCopy',
    'QM.FileOperationsHandler.Free',
    'QM.FileOperationsHandler.Delete',
    'QM.FileOperationsHandler.Copy',
    'QM.FileOperationsHandler.Paste',
    'QM.FileHandler.UpdateCheckedOutFile',
  ],
  [serviceTexts.noFormsInRepositories]: [
    'QM.WeftlineFormsHandler.GetWeftlineFormsRepo',
    'QM.CompletionsRepoHandler.SetupRepos',
    'QM.CompletionsRepoHandler.UpdateRepository',
    'QM.CompletionsRepoHandler.UpdateSchemas',
    'QM.FormsHandler.CreateNewForm',
    'QM.FormsHandler.OpenNewForm',
    'QM.FormsHandler.OpenExistingForm',
    'QM.FormsHandler.OpenExistingFormWithId',
    'QM.FormsHandler.CloseForm',
    'QM.FormsHandler.CloseWithoutSavingForm',
    'QM.FormsHandler.Delete',
    'QM.FormsHandler.SyncAllToServer',
    'QM.FormsHandler.SyncFormToServer',
    'QM.FormsHandler.SetForm',
    'QM.FormsHandler.SetTemplate',
    'QM.FormsHandler.DoneWithSaving',
    'QM.FormsHandler.DoneWithoutSaving',
    'QM.FormsTileHandler.CacheForm',
    'QM.FormsTileHandler.SyncSelectedForms',
    'QM.FormsTileHandler.AssociateSelectedForms',
  ],
  [serviceTexts.noPlacesOnMap]: [
    'QM.ProjectHandler.ProjectLocation',
    'QM.MapMarkersHandler.MapMarkerProperties',
    'QM.MapMarkersHandler.Geocode',
  ],
  [serviceTexts.searchByNameOnly]: ['QM.SearchHandler.AdvancedSearchOnline'],
  [serviceTexts.noTasksInRepositories]: [
    'QM.TasksHandler.GetUserInfo',
    'QM.TasksHandler.PerformTaskAction',
    'QM.TasksHandler.SyncTaskActions',
    'QM.TasksHandler.PerformTaskFunction',
    'QM.TasksHandler.PerformDataSync',
    'QM.TasksHandler.IsCheckSheetComplete',
    'QM.TasksHandler.GetTask',
    'QM.TasksHandler.GetRemoteId',
    'QM.WorkPackageHandler.GetWorkPackage',
    'QM.WorkPackageHandler.GetCSWorkPackage',
    'QM.WorkPackageHandler.RefreshNavigationItem',
    'QM.WorkflowStateHandler.GetWorkflowsTile',
    'QM.WorkflowStateHandler.SetupWorkflowsTile',
    'QM.WorkflowStateHandler.ChangeState',
    'QM.WorkflowStateHandler.Refresh',
  ],
};

/** Serves the operations of services that exist in a real cloud only. None of them pretends to have succeeded. */
export function serveAbsentServices(channel: ServiceChannel): void {
  // The function makes a new array for each request, so no two replies share one.
  for (const name of EMPTY_LISTINGS) channel.serve(name, () => []);
  // The channel replaces only null and undefined by null, so `false` here and the 0 below reach
  // the caller as they are.
  channel.serve('QM.WeftlineFormsHandler.IsWeftlineFormsCapable', () => false);
  channel.serve('QM.WeftlineFormsHandler.GetLocalFormsCount', () => 0);
  // This reply is an object with a flag in it, unlike the bare `false` above.
  channel.serve('QM.WorkflowStateHandler.HasDefaultWorkflow', () => ({ HasDefaultWorkflow: false }));
  // The key of each entry is the text itself, which becomes the message of the error reply. The
  // texts used as keys must differ from each other: of two equal keys, an object keeps only the
  // later list.
  for (const [reason, names] of Object.entries(REFUSALS)) {
    // The failure is made when a request arrives, not at registration. ServiceChannel.answer
    // awaits the rejected promise, catches the failure and sends its reply. A request for
    // 'GetLoginUrl', for example, gets `notAvailable` as its title and `noNetworkServices` as its
    // message. To move an operation out of the refusals, take its name out of REFUSALS and serve
    // it elsewhere, so that it isn't registered twice.
    for (const name of names)
      channel.serve(name, () => Promise.reject(new ServiceFailure(serviceTexts.notAvailable, reason)));
  }
}
