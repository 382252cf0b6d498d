/*
 * Sends the requests of user-defined groups and settles what happens when one fails. `Messages`
 * maps constant names to request types, and its `Send` logs each rejection before the caller sees
 * it. Callers then finish their chains with `whenAnswered`, which can drop the rejection because
 * the log already has it.
 */
import type { DataArgument, ReplyData, RequestData, RequestType } from '../../pyxclientfx/core/bridge/messageTypes';
import { sendRequest } from '../../pyxclientfx/core/bridge/send';
import { LOGW } from '../../pyxclientfx/core/log';
import type { Promise } from '../../pyxclientfx/core/Promise';

/** The requests of the user-defined groups. Only the handles on groups and folders send them. */
export const Messages = {
  UDG_QUERY_GetRootCustomGroupFolder: 'UDG.Query.GetRootCustomGroupFolder',
  UDG_QUERY_GetCustomGroupInfo: 'UDG.Query.GetCustomGroupInfo',
  UDG_QUERY_CreateCustomGroup: 'UDG.Query.CreateCustomGroup',
  UDG_QUERY_RenameCustomGroup: 'UDG.Query.RenameCustomGroup',
  UDG_QUERY_DeleteCustomGroup: 'UDG.Query.DeleteCustomGroup',
  UDG_QUERY_MakeCustomGroupCopy: 'UDG.Query.MakeCustomGroupCopy',
  UDG_QUERY_GetAllProperties: 'UDG.Query.GetAllProperties',
  UDG_QUERY_GetChildCustomGroupsInfo: 'UDG.Query.GetChildCustomGroupsInfo',
  UDG_QUERY_SetGroupProperties: 'UDG.Query.SetGroupProperties',
  UDG_QUERY_GetGroupProperties: 'UDG.Query.GetGroupProperties',
  UDG_QUERY_GetGroupType: 'UDG.Query.GetGroupType',
  UDG_QUERY_CheckGroupExist: 'UDG.Query.CheckGroupExist',
  UDG_QUERY_DeleteElements: 'UDG.Query.DeleteElements',
  UDG_QUERY_AddSelectedElements: 'UDG.Query.AddSelectedElements',
  UDG_QUERY_AddVisibleElements: 'UDG.Query.AddVisibleElements',
  UDG_QUERY_ReorderCustomGroup: 'UDG.Query.ReorderCustomGroup',
  UDG_QUERY_SetCustomGroupListOrder: 'UDG.Query.SetCustomGroupListOrder',
  UDG_QUERY_FindAllInstancesOfNode: 'UDG.Query.FindAllInstancesOfNode',
  UDG_QUERY_GetCustomGroupFolderInfo: 'UDG.Query.GetCustomGroupFolderInfo',
  UDG_QUERY_CreateCustomGroupFolder: 'UDG.Query.CreateCustomGroupFolder',
  UDG_QUERY_RenameCustomGroupFolder: 'UDG.Query.RenameCustomGroupFolder',
  UDG_QUERY_DeleteCustomGroupFolder: 'UDG.Query.DeleteCustomGroupFolder',
  UDG_QUERY_MakeCustomGroupFolderCopy: 'UDG.Query.MakeCustomGroupFolderCopy',

  /** A rejection is logged here, and is still passed on. */
  Send<Type extends RequestType>(type: Type, ...data: DataArgument<RequestData<Type>>): Promise<ReplyData<Type>> {
    // The type argument ties the data to the reply, so a wrong payload for a request is a compile
    // error.
    const reply = sendRequest(type, ...data);
    // This handler sits on a side branch. Returning the result of `Catch` instead would turn a
    // failure into a normal answer, and callers would go on with no reply data.
    reply.Catch((reason) => LOGW(`${type} failed: ${JSON.stringify(reason)}`));
    return reply;
  },
} as const;

/** Ends a chain that began with `Messages.Send`. After a rejection, which is logged already, nothing follows. */
export function whenAnswered<T>(reply: Promise<T>, followUp: (value: T) => unknown): void {
  // The empty second handler takes the rejection. Code that must also run after a failure can't go
  // into `followUp`; it needs its own handler on the promise.
  reply.Then(followUp, () => {});
}
