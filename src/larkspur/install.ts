/*
 * Starts the messaging layer and puts its classes and constants into the global scope, where
 * scripts reach them by name. Importing the modules publishes nothing through this code; that
 * happens when installLarkspur is called. The call first creates the shared messenger, then loads
 * strings and binds analytics, and publishes last. In messenger.test.ts the framework's own
 * install function comes before this one.
 */
import { host } from '../pyxclientfx/core/hostFunctions';
import { publish, publishConstants } from '../pyxclientfx/core/publishing/namespaces';
import { _Messenger } from './_Messenger';
import { Analytics, bindIosAnalytics } from './Analytics';
import { AboutHandler } from './account/AboutHandler';
import { RSSFeedHandler } from './account/RSSFeedHandler';
import { WeftlineHandler } from './account/WeftlineHandler';
import { WeftlineSignInHandler } from './account/WeftlineSignInHandler';
import { BaseHandler } from './BaseHandler';
import { CustomFileImportHandler } from './files/CustomFileImportHandler';
import { FileHandler } from './files/FileHandler';
import { FileImportHandler } from './files/FileImportHandler';
import { FileOperationsHandler } from './files/FileOperationsHandler';
import { CompletionsRepoHandler } from './forms/CompletionsRepoHandler';
import { FormsHandler } from './forms/FormsHandler';
import { FormsTileHandler } from './forms/FormsTileHandler';
import { WeftlineFormsHandler } from './forms/WeftlineFormsHandler';
import { Messenger } from './Messenger';
import { IndeterminateProgressBar } from './progress/IndeterminateProgressBar';
import { ProgressBar } from './progress/ProgressBar';
import { ProgressManager } from './progress/ProgressManager';
import { MapMarkersHandler } from './projects/MapMarkersHandler';
import { ProjectHandler } from './projects/ProjectHandler';
import { PyxProjectFileHandler } from './projects/PyxProjectFileHandler';
import { FavoritesHandler } from './repositories/FavoritesHandler';
import { NavigationHandler } from './repositories/NavigationHandler';
import { OpenQDLinkHandler } from './repositories/OpenQDLinkHandler';
import { RefreshHandler } from './repositories/RefreshHandler';
import { RepositoryShortcutHandler } from './repositories/RepositoryShortcutHandler';
import { SearchHandler } from './repositories/SearchHandler';
import { messengerStrings } from './strings';
import { TaskManagerHandler } from './tasks/TaskManagerHandler';
import { TasksHandler } from './tasks/TasksHandler';
import { WorkflowStateHandler } from './tasks/WorkflowStateHandler';
import { WorkPackageHandler } from './tasks/WorkPackageHandler';
import * as account from './vocabulary/account';
import * as envelope from './vocabulary/envelope';
import * as files from './vocabulary/files';
import * as forms from './vocabulary/forms';
import * as mapMarkers from './vocabulary/mapMarkers';
import * as messageNames from './vocabulary/messageNames';
import * as navigation from './vocabulary/navigation';
import * as progress from './vocabulary/progress';
import * as projects from './vocabulary/projects';
import * as repositories from './vocabulary/repositories';
import * as search from './vocabulary/search';
import * as tasks from './vocabulary/tasks';

/** All of these constants are published, and outside scripts rely on them. The project itself uses only some. */
const vocabulary = [
  account,
  envelope,
  files,
  forms,
  mapMarkers,
  messageNames,
  navigation,
  progress,
  projects,
  repositories,
  search,
  tasks,
];

/**
 * The shorthand members make each import name the published global name, so renaming an import
 * here renames what outside scripts see. A new handler stays out of the global scope until it is
 * added to this list.
 */
const handlers = {
  BaseHandler,
  AboutHandler,
  CompletionsRepoHandler,
  CustomFileImportHandler,
  FavoritesHandler,
  FileHandler,
  FileImportHandler,
  FileOperationsHandler,
  FormsHandler,
  FormsTileHandler,
  MapMarkersHandler,
  NavigationHandler,
  OpenQDLinkHandler,
  ProjectHandler,
  PyxProjectFileHandler,
  RSSFeedHandler,
  RefreshHandler,
  RepositoryShortcutHandler,
  SearchHandler,
  TaskManagerHandler,
  TasksHandler,
  WeftlineFormsHandler,
  WeftlineHandler,
  WeftlineSignInHandler,
  WorkPackageHandler,
  WorkflowStateHandler,
};

/** Creates the global messenger and publishes the service handlers and their vocabulary. */
export function installLarkspur(): void {
  // The messenger is assigned here and not during import, so a module imported above that read
  // Messenger.global at its top level would run too early. A second call would replace the
  // messenger, and with it the request counter m_id that the tests read.
  Messenger.global = new _Messenger();
  messengerStrings.Load();
  bindIosAnalytics();
  // Each vocabulary module is passed as an argument of its own. Constants go through
  // publishConstants and not publish because they must be read-only: assigning to
  // QM_MSG_FormsHandler_Delete from strict code throws a TypeError.
  publishConstants(host.__global__, ...vocabulary);
  // These classes become globals under their member names, so a name that the framework also uses
  // must not be added here.
  publish(host.__global__, handlers, { _Messenger, Messenger, Analytics, ProgressManager });
  // The framework has a `ProgressBar` of its own, so these two stay out of the global scope.
  publish(host.__global__, { Larkspur: { IndeterminateProgressBar, ProgressBar } });
}
