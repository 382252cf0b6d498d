import type { ConnectionEvent } from './ConnectionManager';
import type { ContentDisplayType } from './contentModel/ContentDescriptor';
import type { ContentJson, DescriptorJson, DescriptorOverrides } from './contentModel/contentJson';
import type { NavNodeKey } from './keys/NavNodeKey';
import type { QxId, QxInstanceKey } from './keys/QxInstanceKey';
import type { INavNode, NodePathEntry } from './nodes/INavNode';
import type { SelectionChangeEvent } from './selection/SelectionChangeEvent';
import type { SelectionInfo } from './selection/SelectionInfo';

export const PresentationMessages = {
  GetRootNodes: 'PyxClientFx.Presentation.Messages.GetRootNodes',
  GetRootNodesCount: 'PyxClientFx.Presentation.Messages.GetRootNodesCount',
  GetChildren: 'PyxClientFx.Presentation.Messages.GetChildren',
  GetChildrenCount: 'PyxClientFx.Presentation.Messages.GetChildrenCount',
  GetParent: 'PyxClientFx.Presentation.Messages.GetParent',
  GetNodePaths: 'PyxClientFx.Presentation.Messages.GetNodePaths',
  GetContentDescriptor: 'PyxClientFx.Presentation.Messages.GetContentDescriptor',
  GetContentSetSize: 'PyxClientFx.Presentation.Messages.GetContentSetSize',
  GetContent: 'PyxClientFx.Presentation.Messages.GetContent',
  SaveValueChange: 'PyxClientFx.Presentation.Messages.SaveValueChange',
} as const;

/** A part of a list. The size 0 asks for everything from the start on. */
export interface PageOptions {
  PageStart: number;
  PageSize: number;
}

/** Tells the host how to answer a request. Only the host reads it. */
export interface RequestOptions {
  RulesetId?: string;
}

/** Scripts always send the empty connection id, which stands for the open model. */
export interface ConnectionRequest {
  ConnectionId: string;
}

export interface PresentationRequest extends ConnectionRequest {
  Options?: RequestOptions | null;
}

export interface NodeRequest extends PresentationRequest {
  NodeId: QxId;
}

interface PagedRequest {
  PageOptions?: PageOptions | null;
}

interface NodePathsRequest extends PresentationRequest {
  KeyPaths: NavNodeKey[][];
  /** The path whose last node is to be marked, or -1. */
  MarkedIndex: number;
}

export type SelectionInfoJson = Omit<SelectionInfo, 'Init'>;

export interface DescriptorRequest extends PresentationRequest {
  PreferredDisplayType: ContentDisplayType;
  SelectionInfo: SelectionInfoJson;
}

export interface ContentRequest extends PresentationRequest, PagedRequest {
  Descriptor: DescriptorOverrides;
  SelectionInfo: SelectionInfoJson;
}

export interface ValueChangeRequest extends ConnectionRequest {
  InstanceKey: QxInstanceKey;
  /** The record of the edited cell, as its editor holds it. */
  PropertyRecord: object;
  NewValue: unknown;
}

declare module '../core/bridge/messageTypes' {
  interface Requests {
    [PresentationMessages.GetRootNodes]: { request: PresentationRequest & PagedRequest; reply: INavNode[] };
    [PresentationMessages.GetRootNodesCount]: { request: PresentationRequest; reply: number };
    [PresentationMessages.GetChildren]: { request: NodeRequest & PagedRequest; reply: INavNode[] };
    [PresentationMessages.GetChildrenCount]: { request: NodeRequest; reply: number };
    /** The reply is null for a root node. */
    [PresentationMessages.GetParent]: { request: NodeRequest; reply: INavNode | null };
    [PresentationMessages.GetNodePaths]: { request: NodePathsRequest; reply: NodePathEntry[] };
    [PresentationMessages.GetContentDescriptor]: { request: DescriptorRequest; reply: DescriptorJson };
    [PresentationMessages.GetContentSetSize]: { request: ContentRequest; reply: number };
    [PresentationMessages.GetContent]: { request: ContentRequest; reply: ContentJson };
    /** The reply tells whether the value was changed. */
    [PresentationMessages.SaveValueChange]: { request: ValueChangeRequest; reply: boolean };
    'Message.PyxClientFx.UISelectionSyncHandler.SelectionChanged': { request: SelectionChangeEvent; reply: unknown };
  }

  interface Events {
    'Message.PyxClientFx.Presentation.ConnectionEvent': ConnectionEvent;
    'Message.PyxClientFx.Presentation.SelectionChanged': SelectionChangeEvent;
  }
}
