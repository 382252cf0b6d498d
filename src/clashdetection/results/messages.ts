import type { InstanceId } from '../core/messages';

/** The element of set A, then the element of set B. */
export type ElementPair = [InstanceId, InstanceId];

export interface StatusCounts {
  open: number;
  accepted: number;
  followup: number;
  resolved: number;
  notinitialized: number;
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Events {
    'ClashDetection.Messages.StatusCount': { clashStatusCount: StatusCounts };
    'ClashDetection.Message.UpdateStatusBarJobName': { jobName: string };
  }
}
