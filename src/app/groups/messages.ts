import type { QxId } from '../../pyxclientfx/presentation/keys/QxInstanceKey';

export type GroupType = 'manualUDG' | 'generatedUDG';
export type ParentClassName = 'CustomGroup' | 'CustomGroupFolder';
export type ReorderDirection = 'up' | 'down';

export interface GroupInfo {
  label: string;
}

export interface ChildGroup {
  id: QxId;
  label: string;
  /** The group with the largest comes first. */
  priority: number;
}

/** A property that a generated group can sort elements by. `name` and `className` identify it. */
export interface GroupingProperty {
  name: string;
  className: string;
  /** The label of the class. */
  label: string;
  /** The label of the property. */
  displayLabel: string;
  /** Its place in a group's list, from 0. */
  priority: number;
}

export interface InstancePaths {
  /** A node whose class comes before the target's class cannot lead to the target. */
  classPriorities: string[];
  /** For each level from the top, the ids of the nodes that lead to an instance of the target. */
  paths: QxId[][];
}

/** A request about one group or folder. */
type About<Reply = unknown, More = unknown> = { request: { id: QxId } & More; reply: Reply };

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'UDG.Query.GetRootCustomGroupFolder': { request: null; reply: { id: QxId } };
    'UDG.Query.GetCustomGroupInfo': About<GroupInfo>;
    /** `id` and `className` are the parent's. */
    'UDG.Query.CreateCustomGroup': About<{ id: QxId }, { label: string; type: GroupType; className: ParentClassName }>;
    'UDG.Query.RenameCustomGroup': About<unknown, { label: string }>;
    'UDG.Query.DeleteCustomGroup': About;
    'UDG.Query.MakeCustomGroupCopy': About;
    'UDG.Query.GetAllProperties': { request: null; reply: { properties: GroupingProperty[] } };
    'UDG.Query.GetChildCustomGroupsInfo': About<ChildGroup[]>;
    'UDG.Query.SetGroupProperties': About<unknown, { properties: GroupingProperty[] }>;
    'UDG.Query.GetGroupProperties': About<{ properties: GroupingProperty[] }>;
    'UDG.Query.GetGroupType': About<{ type: string }>;
    'UDG.Query.CheckGroupExist': About<{ exist: boolean }>;
    'UDG.Query.DeleteElements': About<unknown, { elements: QxId[] }>;
    'UDG.Query.AddSelectedElements': About;
    'UDG.Query.AddVisibleElements': About;
    'UDG.Query.ReorderCustomGroup': About<unknown, { direction: ReorderDirection }>;
    /** `id` is that of any one of the groups to order. */
    'UDG.Query.SetCustomGroupListOrder': About<unknown, { elements: ChildGroup[] }>;
    'UDG.Query.FindAllInstancesOfNode': About<InstancePaths | null, { className: string }>;
    'UDG.Query.GetCustomGroupFolderInfo': About<GroupInfo>;
    /** `id` is the parent's. */
    'UDG.Query.CreateCustomGroupFolder': About<{ id: QxId }, { label: string }>;
    'UDG.Query.RenameCustomGroupFolder': About<unknown, { label: string }>;
    'UDG.Query.DeleteCustomGroupFolder': About;
    'UDG.Query.MakeCustomGroupFolderCopy': About;
  }
}
