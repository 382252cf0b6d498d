export type TaskListState = 'Available' | 'UserTasks' | 'Inbox' | 'Accepted';
export type TaskAction = 'Claim' | 'Accept' | 'Complete' | 'Sync';

export interface TaskRecord {
  Id: string;
  Description?: string;
  Remark?: string;
  WorkOrderName?: string;
  /** "Assinged" is how the host spells it. */
  State: 'Available' | 'Assinged' | 'Accepted' | 'Completed' | 'Modified' | 'ReadyToSync' | 'Synced';
  CheckSheetName?: string;
  CheckSheetTagCode?: string;
  CheckSheetNumber?: string;
  CheckSheetTag?: string;
  CheckSheetSystemCode?: string;
  CheckSheetSystemName?: string;
}

export interface WorkflowState {
  ItemId: string;
  Label: string;
}

export interface Workflow {
  ItemId: string;
  Label: string;
  IsDefault: boolean;
}

export type StateChange = 'Prev' | 'Next' | 'SetFinal' | 'UnsetFinal';

/** What a workflows tile shows. */
export interface WorkflowsTileConfiguration {
  Repository: string;
  Directory: string;
  Workflow: string;
  State: string;
}
