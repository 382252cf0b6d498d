// The names of the service messages, grouped by handler. A reply arrives under the name of its request.

export const QM_MSG_AboutHandler_GetInfo = 'QM.AboutHandler.GetInfo';
export const QM_MSG_AboutHandler_DataCollectionOn = 'QM.AboutHandler.DataCollectionOn';
export const QM_MSG_AboutHandler_DataCollectionOff = 'QM.AboutHandler.DataCollectionOff';

export const QM_MSG_CompletionsRepoHandler_GetRepos = 'QM.CompletionsRepoHandler.GetRepos';
export const QM_MSG_CompletionsRepoHandler_SetupRepos = 'QM.CompletionsRepoHandler.SetupRepos';
export const QM_MSG_CompletionsRepoHandler_UpdateRepositoryForms = 'QM.CompletionsRepoHandler.UpdateRepository';
export const QM_MSG_CompletionsRepoHandler_UpdateSchemas = 'QM.CompletionsRepoHandler.UpdateSchemas';

export const QM_MSG_WeftlineFormsHandler_GetChildForms = 'QM.WeftlineFormsHandler.GetChildForms';
export const QM_MSG_WeftlineFormsHandler_IsWeftlineFormsCapable = 'QM.WeftlineFormsHandler.IsWeftlineFormsCapable';
export const QM_MSG_WeftlineFormsHandler_GetWeftlineFormsRepo = 'QM.WeftlineFormsHandler.GetWeftlineFormsRepo';
export const QM_MSG_WeftlineFormsHandler_LocalFormsCount = 'QM.WeftlineFormsHandler.GetLocalFormsCount';
export const QM_MSG_WeftlineFormsHandler_Settings_GetSettings = 'QM.WeftlineFormsHandler.Settings.GetSettings';
export const QM_MSG_WeftlineFormsHandler_Settings_SetSettings = 'QM.WeftlineFormsHandler.Settings.SetSettings';

export const QM_MSG_WeftlineHandler_SignIn = 'Yarrow.Message.Weftline.SignIn';
export const QM_MSG_WeftlineHandler_Setup = 'WEFTLINE.Message.Setup';
export const QM_MSG_WeftlineHandler_SignOut = 'WEFTLINE.Message.SignOut';

export const QM_MSG_WeftlineSignInHandler_SignInWithToken = 'QM.WeftlineSignInHandler.SignInWithToken';
export const QM_MSG_WeftlineSignInHandler_SignInWithCredentials = 'QM.WeftlineSignInHandler.SignInWithCredentials';
export const QM_MSG_WeftlineSignInHandler_SignOut = 'QM.WeftlineSignInHandler.SignOut';
export const QM_MSG_WeftlineSignInHandler_GetFederatedSignInUrl = 'QM.WeftlineSignInHandler.GetFederatedSignInUrl';
export const QM_MSG_WeftlineSignInHandler_ResetEula = 'QM.WeftlineSignInHandler.ResetEula';
export const QM_MSG_WeftlineSignInHandler_AcceptEula = 'QM.WeftlineSignInHandler.AcceptEula';
export const QM_MSG_WeftlineSignInHandler_TokenExpired = 'QM.WeftlineSignInHandler.TokenExpired';
export const QM_MSG_WeftlineSignInHandler_TokenRenewFailed = 'QM.WeftlineSignInHandler.TokenRenewFailed';
export const QM_MSG_WeftlineSignInHandler_CheckIfTokenExpired = 'QM.WeftlineSignInHandler.CheckIfTokenExpired';

export const QM_MSG_CustomFileImportHandler_ImportFilesWithHostClass =
  'QM.CustomFileImportHandler.ImportFilesWithHostClass';
export const QM_MSG_CustomFileImportHandler_SyncImportedFile = 'QM.CustomFileImportHandler.SyncImportedFile';
export const QM_MSG_CustomFileImportHandler_SyncAllImportedFiles = 'QM.CustomFileImportHandler.SyncAllImportedFiles';
export const QM_MSG_CustomFileImportHandler_SyncLinkedObjects = 'QM.CustomFileImportHandler.SyncLinkedObjects';
export const QM_MSG_CustomFileImportHandler_DeleteCacheFile = 'QM.CustomFileImportHandler.DeleteCacheFile';
export const QM_MSG_CustomFileImportHandler_GetAttachedFiles = 'QM.CustomFileImportHandler.GetAttachedFiles';
export const QM_MSG_CustomFileImportHandler_GetAttachmentHostClass =
  'QM.CustomFileImportHandler.GetAttachmentHostClass';

export const QM_MSG_PyxProjectFileHandler_GetModels = 'QM.PyxProjectFileHandler.GetModels';
export const QM_MSG_PyxProjectFileHandler_GetFavorites = 'QM.PyxProjectFileHandler.GetFavorites';
export const QM_MSG_PyxProjectFileHandler_GetRecentFolders = 'QM.PyxProjectFileHandler.GetRecentFolders';
export const QM_MSG_PyxProjectFileHandler_GetFavoriteFolders = 'QM.PyxProjectFileHandler.GetFavoriteFolders';
export const QM_MSG_PyxProjectFileHandler_SetFavorite = 'QM.PyxProjectFileHandler.SetFavorite';
export const QM_MSG_PyxProjectFileHandler_AddRecent = 'QM.PyxProjectFileHandler.AddRecent';
export const QM_MSG_PyxProjectFileHandler_AddFavoriteFolder = 'QM.PyxProjectFileHandler.AddFavoriteFolder';
export const QM_MSG_PyxProjectFileHandler_RemoveFavoriteFolder = 'QM.PyxProjectFileHandler.RemoveFavoriteFolder';
export const QM_MSG_PyxProjectFileHandler_DeleteRecentFolders = 'QM.PyxProjectFileHandler.DeleteRecentFolders';
export const QM_MSG_PyxProjectFileHandler_DeleteAllFolders = 'QM.PyxProjectFileHandler.DeleteAllFolders';
export const QM_MSG_PyxProjectFileHandler_UpdateRecentFolders = 'QM.PyxProjectFileHandler.UpdateRecentFolders';
export const QM_MSG_PyxProjectFileHandler_DeleteFavoriteFolders = 'QM.PyxProjectFileHandler.DeleteFavoriteFolders';
export const QM_MSG_PyxProjectFileHandler_UpdateFavoriteFolders = 'QM.PyxProjectFileHandler.UpdateFavoriteFolders';

export const QM_MSG_FavoritesHandler_GetFavorites = 'QM.FavoritesHandler.GetFavorites';
export const QM_MSG_FavoritesHandler_AddFavorite = 'QM.FavoritesHandler.AddFavorite';
export const QM_MSG_FavoritesHandler_RemoveFavorite = 'QM.FavoritesHandler.RemoveFavorite';
export const QM_MSG_FavoritesHandler_CancelFavorite = 'QM.FavoritesHandler.CancelFavorite';

export const QM_MSG_FileHandler_GetFileInfo = 'QM.FileHandler.GetFileInfo';
export const QM_MSG_FileHandler_GetTrackableFileName = 'QM.FileHandler.GetTrackableFileName';
export const QM_MSG_FileHandler_FindInstanceByTrackableFileName = 'QM.FileHandler.FindInstanceByTrackableFileName';
export const QM_MSG_FileHandler_GetWorkingDirectory = 'QM.FileHandler.GetWorkingDirectory';
export const QM_MSG_FileHandler_RetrieveFile = 'QM.FileHandler.RetrieveFile';
export const QM_MSG_FileHandler_CancelRetrieveFile = 'QM.FileHandler.CancelRetrieveFile';
export const QM_MSG_FileHandler_CancelCurrentRetrieveFile = 'QM.FileHandler.CancelCurrentRetrieveFile';

export const QM_MSG_FileImportHandler_ImportFiles = 'QM.FileImportHandler.ImportFile';
export const QM_MSG_FileImportHandler_ImportAndSyncOnlyFiles = 'QM.FileImportHandler.ImportAndSyncOnlyFiles';
export const QM_MSG_FileImportHandler_ResolveIssues = 'QM.FileImportHandler.ResolveIssues';
export const QM_MSG_FileImportHandler_SyncFiles = 'QM.FileImportHandler.SyncFiles';
export const QM_MSG_FileImportHandler_NoImportIssues = 'QM.FileImportHandler.NoImportIssues';
export const QM_MSG_FileImportHandler_NoSyncIssues = 'QM.FileImportHandler.NoSyncIssues';

export const QM_MSG_FileOperationsHandler_NewFolder = 'QM.FileOperationsHandler.NewFolder';
export const QM_MSG_FileOperationsHandler_CreateVersion = 'QM.FileOperationsHandler.CreateVersion';
export const QM_MSG_FileOperationsHandler_CheckOut = 'QM.FileOperationsHandler.CheckOut';
export const QM_MSG_FileOperationsHandler_CheckIn = 'QM.FileOperationsHandler.CheckIn';
export const QM_MSG_FileOperationsHandler_UpdateServerCopy = 'QM.FileOperationsHandler.UpdateServerCopy';
export const QM_MSG_FileOperationsHandler_Free = 'QM.FileOperationsHandler.Free';
export const QM_MSG_FileOperationsHandler_GetCheckedOutList = 'QM.FileOperationsHandler.GetCheckedOutList';
export const QM_MSG_FileOperationsHandler_Delete = 'QM.FileOperationsHandler.Delete';
export const QM_MSG_FileOperationsHandler_Copy = 'QM.FileOperationsHandler.Copy';
export const QM_MSG_FileOperationsHandler_Paste = 'QM.FileOperationsHandler.Paste';
export const QM_MSG_FileOperationsHandler_UpdateCheckedOutFile = 'QM.FileHandler.UpdateCheckedOutFile';

export const QM_MSG_FormsHandler_GetCachedFormsDefs = 'QM.FormsHandler.GetCachedFormsDefs';
export const QM_MSG_FormsHandler_GetServerAndCachedForms = 'QM.FormsHandler.GetServerAndCachedForms';
/** The host registers this one with an underscore after the prefix. */
export const QM_MSG_FormsHandler_GetServerAndCachedFormsWithServerPriority =
  'QM_FormsHandler.GetServerAndCachedFormsWithServerPriority';
export const QM_MSG_FormsHandler_GetTemplates = 'QM.FormsHandler.GetTemplates';
export const QM_MSG_FormsHandler_CreateNewForm = 'QM.FormsHandler.CreateNewForm';
export const QM_MSG_FormsHandler_OpenNewForm = 'QM.FormsHandler.OpenNewForm';
export const QM_MSG_FormsHandler_OpenExistingForm = 'QM.FormsHandler.OpenExistingForm';
export const QM_MSG_FormsHandler_GetRelatedForms = 'QM.FormsHandler.GetRelatedForms';
export const QM_MSG_FormsHandler_GetRelationships = 'QM.FormsHandler.GetRelationships';
export const QM_MSG_FormsHandler_OpenExistingFormWithId = 'QM.FormsHandler.OpenExistingFormWithId';
export const QM_MSG_FormsHandler_CloseForm = 'QM.FormsHandler.CloseForm';
export const QM_MSG_FormsHandler_CloseWithoutSavingForm = 'QM.FormsHandler.CloseWithoutSavingForm';
export const QM_MSG_FormsHandler_Delete = 'QM.FormsHandler.Delete';
export const QM_MSG_FormsHandler_IsFormsCapable = 'QM.FormsHandler.IsFormsCapable';
export const QM_MSG_FormsHandler_SyncAllToServer = 'QM.FormsHandler.SyncAllToServer';
export const QM_MSG_FormsHandler_SyncFormToServer = 'QM.FormsHandler.SyncFormToServer';

export const QM_MSG_FormsTileHandler_SyncSelectedForms = 'QM.FormsTileHandler.SyncSelectedForms';
export const QM_MSG_FormsTileHandler_GetWeftlineForms = 'QM.FormsTileHandler.GetWeftlineForms';
export const QM_MSG_FormsTileHandler_AssociateSelectedForms = 'QM.FormsTileHandler.AssociateSelectedForms';
export const QM_MSG_FormsTileHandler_CacheForm = 'QM.FormsTileHandler.CacheForm';

export const QM_MSG_MapMarkersHandler_MapMarkers = 'QM.MapMarkersHandler.MapMarkers';
export const QM_MSG_MapMarkersHandler_MapMarkersData = 'QM.MapMarkersHandler.MapMarkersData';
export const QM_MSG_MapMarkersHandler_MapMarkerProperties = 'QM.MapMarkersHandler.MapMarkerProperties';
export const QM_MSG_MapMarkersHandler_Geocode = 'QM.MapMarkersHandler.Geocode';

export const QM_MSG_NavigationHandler_GetMainAction = 'QM.NavigationHandler.GetMainAction';
export const QM_MSG_NavigationHandler_GetItemActions = 'QM.NavigationHandler.GetItemActions';
export const QM_MSG_NavigationHandler_GetDetailsAction = 'QM.NavigationHandler.GetDetailsAction';
export const QM_MSG_NavigationHandler_GetNavigation = 'QM.NavigationHandler.GetNavigation';
export const QM_MSG_NavigationHandler_GetNavigationTabs = 'QM.NavigationHandler.GetNavigationTabs';
export const QM_MSG_NavigationHandler_GetNavigationItem = 'QM.NavigationHandler.GetNavigationItem';
export const QM_MSG_NavigationHandler_RefreshNavigation = 'QM.NavigationHandler.RefreshNavigation';
export const QM_MSG_NavigationHandler_GetDetailsTabs = 'QM.NavigationHandler.GetDetailsTabs';
export const QM_MSG_NavigationHandler_GetDetailsTabData = 'QM.NavigationHandler.GetDetailsTabData';
export const QM_MSG_NavigationHandler_GetItemRepositoryInfo = 'QM.NavigationHandler.GetItemRepositoryInfo';

export const QM_MSG_OpenQDLinkHandler_OpenLink = 'QM.OpenQDLinkHandler.OpenLink';

export const QM_MSG_ProjectHandler_GetProjects = 'QM.ProjectHandler.GetProjects';
export const QM_MSG_ProjectHandler_SetActiveProject = 'QM.ProjectHandler.SetActiveProject';
export const QM_MSG_ProjectHandler_GetActiveProject = 'QM.ProjectHandler.GetActiveProject';
export const QM_MSG_ProjectHandler_GetFavorites = 'QM.ProjectHandler.GetFavorites';
export const QM_MSG_ProjectHandler_FavoriteProject = 'QM.ProjectHandler.FavoriteProject';
export const QM_MSG_ProjectHandler_UnfavoriteProject = 'QM.ProjectHandler.UnfavoriteProject';
export const QM_MSG_ProjectHandler_GetRecents = 'QM.ProjectHandler.GetRecents';
export const QM_MSG_ProjectHandler_AddRecent = 'QM.ProjectHandler.AddRecent';
export const QM_MSG_ProjectHandler_GetProjectLocation = 'QM.ProjectHandler.ProjectLocation';
export const QM_MSG_ProjectHandler_GetFullProjectInfo = 'QM.ProjectHandler.GetFullProjectInfo';
export const QM_MSG_ProjectHandler_CancelSearchProjects = 'QM.ProjectHandler.CancelSearchProjects';
export const QM_MSG_ProjectHandler_SyncProjects = 'QM.ProjectHandler.SyncProjects';
export const QM_MSG_ProjectHandler_GetSectionsToggleStatus = 'QM.ProjectHandler.GetSectionsToggleStatus';
export const QM_MSG_ProjectHandler_ToggleSection = 'QM.ProjectHandler.ToggleSection';

export const QM_MSG_ProjecthHandler_ProjectSyncFinished = 'QM.ProjectHandler.ProjectSyncFinished';

export const QM_MSG_RefreshHandler_RefreshViewCache = 'QM.RefreshHandler.RefreshViewCache';
export const QM_MSG_RefreshHandler_RefreshUI = 'QM.RefreshHandler.RefreshUI';

export const QM_MSG_RepositoryShortcutHandler_GetShortcuts = 'QM.RepositoryShortcutHandler.GetShortcuts';
export const QM_MSG_RepositoryShortcutHandler_GetShortcut = 'QM.RepositoryShortcutHandler.GetShortcut';
export const QM_MSG_RepositoryShortcutHandler_CreateShortcut = 'QM.RepositoryShortcutHandler.CreateShortcut';
export const QM_MSG_RepositoryShortcutHandler_UpdateShortcut = 'QM.RepositoryShortcutHandler.UpdateShortcut';
export const QM_MSG_RepositoryShortcutHandler_DeleteShortcut = 'QM.RepositoryShortcutHandler.DeleteShortcut';
export const QM_MSG_RepositoryShortcutHandler_GetLocalRepositories =
  'QM.RepositoryShortcutHandler.GetLocalRepositories';
export const QM_MSG_RepositoryShortcutHandler_GetRemoteRepositories =
  'QM.RepositoryShortcutHandler.GetRemoteRepositories';
export const QM_MSG_RepositoryShortcutHandler_VerifyOlvikUserAccess =
  'QM.RepositoryShortcutHandler.VerifyOlvikUserAccess';
export const QM_MSG_RepositoryShortcutHandler_CreateRepository = 'QM.RepositoryShortcutHandler.CreateRepository';
export const QM_MSG_RepositoryShortcutHandler_GetRepositoryInfo = 'QM.RepositoryShortcutHandler.GetRepositoryInfo';
export const QM_MSG_RepositoryShortcutHandler_GetRepository = 'QM.RepositoryShortcutHandler.GetRepository';
export const QM_MSG_RepositoryShortcutHandler_UpdateRepository = 'QM.RepositoryShortcutHandler.UpdateRepository';
export const QM_MSG_RepositoryShortcutHandler_DeleteRepository = 'QM.RepositoryShortcutHandler.DeleteRepository';
export const QM_MSG_RepositoryShortcutHandler_GetFormsEnabledRepositories =
  'QM.RepositoryShortcutHandler.GetFormsEnabledRepositories';

export const QM_MSG_SearchHandler_SearchOffline = 'QM.SearchHandler.SearchOffline';
export const QM_MSG_SearchHandler_SearchOfflineFavorites = 'QM.SearchHandler.SearchOfflineFavorites';
export const QM_MSG_SearchHandler_SearchOfflineCheckedOut = 'QM.SearchHandler.SearchOfflineCheckedOut';
export const QM_MSG_SearchHandler_SearchOnline = 'QM.SearchHandler.SearchOnline';
export const QM_MSG_SearchHandler_GetAdvancedSearchSchema = 'QM.SearchHandler.GetAdvancedSearchSchema';
export const QM_MSG_SearchHandler_AdvancedSearchOnline = 'QM.SearchHandler.AdvancedSearchOnline';
export const QM_MSG_SearchHandler_GetAdvancedSearchTemplates = 'QM.SearchHandler.GetAdvancedSearchTemplates';
export const QM_MSG_SearchHandler_SaveAdvancedSearchTemplates = 'QM.SearchHandler.SaveAdvancedSearchTemplates';

export const QM_MSG_TaskManagerHandler_CancelTasks = 'QM.TaskManagerHandler.CancelTasks';
export const QM_MSG_TaskManagerHandler_CancelAllTasks = 'QM.TaskManagerHandler.CancelAllTasks';

export const QM_MSG_TasksHandler_GetUserInfo = 'QM.TasksHandler.GetUserInfo';
export const QM_MSG_TasksHandler_GetTasksByState = 'QM.TasksHandler.GetTasksByState';
export const QM_MSG_TasksHandler_GetTasksByStateFilterSystem = 'QM.TasksHandler.GetTasksByStateFilterSystem';
export const QM_MSG_TasksHandler_RefreshTasksByState = 'QM.TasksHandler.RefreshTasksByState';
export const QM_MSG_TasksHandler_RefreshTasksByStateAndSystem = 'QM.TasksHandler.RefreshTasksByStateAndSystem';
export const QM_MSG_TasksHandler_GetTask = 'QM.TasksHandler.GetTask';
export const QM_MSG_TasksHandler_GetTaskFunctions = 'QM.TasksHandler.GetTaskFunctions';
export const QM_MSG_TasksHandler_GetRemoteId = 'QM.TasksHandler.GetRemoteId';
export const QM_MSG_TasksHandler_GetLinkedObjects = 'QM.TasksHandler.GetLinkedObjects';
export const QM_MSG_TasksHandler_GetSystems = 'QM.TasksHandler.GetSystems';
export const QM_MSG_TasksHandler_GetSubSystems = 'QM.TasksHandler.GetSubSystems';
export const QM_MSG_TasksHandler_SyncTaskActions = 'QM.TasksHandler.SyncTaskActions';
export const QM_MSG_TasksHandler_PerformTaskAction = 'QM.TasksHandler.PerformTaskAction';
export const QM_MSG_TasksHandler_PerformTaskFunction = 'QM.TasksHandler.PerformTaskFunction';
export const QM_MSG_TasksHandler_AssignTaskToCurrentUser = 'QM.TasksHandler.AssignTaskToCurrentUser';
export const QM_MSG_TasksHandler_PerformDataSync = 'QM.TasksHandler.PerformDataSync';
export const QM_MSG_TasksHandler_GetQuestionsCount = 'QM.TasksHandler.GetQuestionsCount';
export const QM_MSG_TasksHandler_GetAnsweredQuestionsCount = 'QM.TasksHandler.GetAnsweredQuestionsCount';
export const QM_MSG_TasksHandler_IsCheckSheetComplete = 'QM.TasksHandler.IsCheckSheetComplete';

export const QM_MSG_WorkflowStateHandler_Refresh = 'QM.WorkflowStateHandler.Refresh';
export const QM_MSG_WorkflowStateHandler_HasDefaultWorkflow = 'QM.WorkflowStateHandler.HasDefaultWorkflow';
export const QM_MSG_WorkflowStateHandler_GetWorkflows = 'QM.WorkflowStateHandler.GetWorkflows';
export const QM_MSG_WorkflowStateHandler_GetStates = 'QM.WorkflowStateHandler.GetStates';
export const QM_MSG_WorkflowStateHandler_GetItems = 'QM.WorkflowStateHandler.GetItems';
export const QM_MSG_WorkflowStateHandler_ChangeState = 'QM.WorkflowStateHandler.ChangeState';
export const QM_MSG_WorkflowStateHandler_GetWorkflowEnabledRepositories =
  'QM.WorkflowStateHandler.GetWorkflowEnabledRepositories';
export const QM_MSG_WorkflowStateHandler_GetWorkflowsTile = 'QM.WorkflowStateHandler.GetWorkflowsTile';
export const QM_MSG_WorkflowStateHandler_SetupWorkflowsTile = 'QM.WorkflowStateHandler.SetupWorkflowsTile';

export const QM_MSG_WorkPackageHandler_GetWorkPackage = 'QM.WorkPackageHandler.GetWorkPackage';
export const QM_MSG_WorkPackageHandler_GetCSWorkPackage = 'QM.WorkPackageHandler.GetCSWorkPackage';
export const QM_MSG_WorkPackageHandler_GetWorkPackageView = 'QM.WorkPackageHandler.GetWorkPackageView';
export const QM_MSG_WorkPackageHandler_GetAttachmentHostClass = 'QM.WorkPackageHandler.GetAttachmentHostClass';
export const QM_MSG_WorkPackageHandler_GetAttachedObject = 'QM.WorkPackageHandler.GetAttachedObject';
export const QM_MSG_WorkPackageHandler_GetAttachedObjects = 'QM.WorkPackageHandler.GetAttachedObjects';
export const QM_MSG_WorkPackageHandler_RefreshNavigationItem = 'QM.WorkPackageHandler.RefreshNavigationItem';
