/*
 * Wraps the id of a group folder and sends it along with each request to the host. Creating a
 * folder or asking for the root builds a new handle from the id in the reply. Renaming, deleting
 * and copying return nothing, so a caller cannot wait for them.
 */
import type { Promise } from '../../pyxclientfx/core/Promise';
import type { QxId } from '../../pyxclientfx/presentation/keys/QxInstanceKey';
import type { GroupInfo } from './messages';
import { Messages } from './requests';

/** A handle on one of the host's group folders. It caches nothing, and its operations can be passed as callbacks. */
export class CustomGroupFolder {
  static readonly ClassName = 'CustomGroupFolder';

  constructor(private readonly m_instanceId: QxId) {}

  static Create(label: string, parent: CustomGroupFolder): Promise<CustomGroupFolder> {
    const reply = Messages.Send(Messages.UDG_QUERY_CreateCustomGroupFolder, { id: parent.GetId(), label });
    return reply.Then(({ id }) => new CustomGroupFolder(id));
  }

  /** Resolves with null if the host refuses. */
  static GetRootFolder(): Promise<CustomGroupFolder | null> {
    // The second callback turns a rejection into a normal result, so callers test for null instead
    // of handling a failure.
    return Messages.Send(Messages.UDG_QUERY_GetRootCustomGroupFolder).Then(
      ({ id }) => new CustomGroupFolder(id),
      () => null,
    );
  }

  /**
   * GroupUtils and CustomGroup read the id here to name this folder as a parent.
   */
  GetId = (): QxId => this.m_instanceId;

  GetInfo = (): Promise<GroupInfo> =>
    Messages.Send(Messages.UDG_QUERY_GetCustomGroupFolderInfo, { id: this.m_instanceId });

  Rename = (label: string): void => {
    Messages.Send(Messages.UDG_QUERY_RenameCustomGroupFolder, { id: this.m_instanceId, label });
  };

  Delete = (): void => {
    Messages.Send(Messages.UDG_QUERY_DeleteCustomGroupFolder, { id: this.m_instanceId });
  };

  MakeCopy = (): void => {
    Messages.Send(Messages.UDG_QUERY_MakeCustomGroupFolderCopy, { id: this.m_instanceId });
  };
}
