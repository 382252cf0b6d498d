/*
 * Turns each call about a project's completions repositories into one messenger request. The
 * inherited _Request takes the message name, a data object and the caller's rest arguments
 * gathered into one array. The id goes out as ItemId, whether the parameter is called projectId or
 * rootId.
 */
import { BaseHandler, type Callbacks } from '../BaseHandler';
import {
  QM_MSG_CompletionsRepoHandler_GetRepos,
  QM_MSG_CompletionsRepoHandler_SetupRepos,
  QM_MSG_CompletionsRepoHandler_UpdateRepositoryForms,
  QM_MSG_CompletionsRepoHandler_UpdateSchemas,
} from '../vocabulary/messageNames';
import type { FormDefinition } from './records';

/** Sets up and refreshes a project's completions repositories. Results arrive through the callbacks only. */
export class CompletionsRepoHandler extends BaseHandler {
  GetRepos(projectId: string, ...callbacks: Callbacks<unknown[]>): void {
    this._Request(QM_MSG_CompletionsRepoHandler_GetRepos, { ItemId: projectId }, callbacks);
  }

  SetupRepos(
    rootId: string,
    label: string,
    description: string,
    favoritedForms: FormDefinition[] | undefined,
    ...callbacks: Callbacks<unknown>
  ): void {
    // Forms stays undefined when the caller passes no favorites, which the optional member in
    // FormOperations permits. No empty list is put in its place.
    const request = { ItemId: rootId, Label: label, Description: description, Forms: favoritedForms };
    this._Request(QM_MSG_CompletionsRepoHandler_SetupRepos, request, callbacks);
  }

  public UpdateRepositoryForms(rootId: string, ...callbacks: Callbacks<unknown>): void {
    this._Request(QM_MSG_CompletionsRepoHandler_UpdateRepositoryForms, { ItemId: rootId }, callbacks);
  }

  UpdateSchemas(rootId: string, ...callbacks: Callbacks<unknown>): void {
    this._Request(QM_MSG_CompletionsRepoHandler_UpdateSchemas, { ItemId: rootId }, callbacks);
  }
}
