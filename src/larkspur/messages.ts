import type { AccountOperations } from './account/operations';
import type { ServiceError } from './envelope';
import type { FileOperations } from './files/operations';
import type { FormOperations } from './forms/operations';
import type { ProjectOperations } from './projects/operations';
import type { MapMarkerGroup } from './projects/records';
import type { RepositoryOperations } from './repositories/operations';
import type { TaskOperations } from './tasks/operations';

/**
 * Every service operation by message name, shared by the handlers and the host. These are not in `Requests`, because
 * they travel in the messenger's own envelope and their replies arrive as ordinary messages.
 */
interface ServiceOperations
  extends AccountOperations,
    ProjectOperations,
    RepositoryOperations,
    FileOperations,
    FormOperations,
    TaskOperations {}

export type ServiceName = keyof ServiceOperations;
export type ServiceRequest<Name extends ServiceName> = ServiceOperations[Name]['request'];
export type ServiceReply<Name extends ServiceName> = ServiceOperations[Name]['reply'];

export interface ProgressSignal {
  /** The item that is being transferred. */
  Id: string;
  /** "Favorite", "Retrieve" or "Sync"; other actions reach no callback. */
  Action: string;
  /** From 0 to 1, or "Finalize" when the transfer has ended. Missing counts as 0. */
  Progress?: number | 'Finalize' | null;
}

declare module '../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'Yarrow.Message.TrackFeature': {
      request: { ProductVersion: string; FeatureName: string; ProductID?: string };
      reply: null;
    };
  }

  interface Events {
    'QM.GlobalError': { Error?: ServiceError } | null;
    'QM.ProgressHandler.Progress': { Data?: ProgressSignal } | null;
    'QM.MapMarkersHandler.MapMarkersData': { Data?: MapMarkerGroup[] } | null;
    'QM.WeftlineSignInHandler.TokenExpired': null;
    'QM.WeftlineSignInHandler.TokenRenewFailed': { Hours: number } | null;
  }
}
