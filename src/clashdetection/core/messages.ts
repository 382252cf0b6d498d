import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';

/** A 64-bit id of a job, a report, a result or an element, in the form in which the host delivered it. */
export type InstanceId = number | string;

export interface Binding {
  /** The parameter's name without its colon. */
  name: string;
  value: number | string;
  isInt64?: boolean;
}

export interface Statement {
  qxSql: string;
  bindings?: Binding[] | null;
  /** The most rows to return. With 0 the statement is only prepared. */
  stepCount: number;
  closeTransaction?: boolean;
  /** Binds the open model's name in the place of '@kelvraName'. */
  bindModelName?: boolean;
  /** Binds the signed-in user's name in the place of '@weftlineUserName'. */
  bindUserName?: boolean;
  /** Runs the statement on the open model instead of the clash results store. */
  shouldUsePyxDb?: boolean;
}

export type ColumnValue = number | string | boolean | null | undefined;

export interface StatementReply {
  /** The values of each row, in the order of the select list. Absent means that there are no rows. */
  rows?: ColumnValue[][];
}

export interface ElementSetUpdate {
  /** The set's criteria as JSON, for the job editor. */
  ExtendedData?: string;
  /** The statement that yields the set's elements. */
  ProjectQxSql?: string;
  SelfCheck?: boolean;
  Clearance?: number;
}

/** Carries the id and exactly one other member. */
export interface JobUpdate {
  jobId: InstanceId;
  Name?: string;
  Description?: string;
  IsShared?: boolean;
  SuppressTouching?: boolean;
  TouchingTolerance?: number;
  ElementSetA?: ElementSetUpdate;
  ElementSetB?: ElementSetUpdate;
}

/** Hilite colours are 0xXXBBGGRR: red is the lowest byte. */
export interface HiliteLook {
  color: number;
  isHidden: boolean;
}

export interface ResultSetLook {
  hardColor: number;
  clearanceColor: number;
  isHidden: boolean;
}

export interface ResultHilite {
  healTimeout: number;
  background: HiliteLook;
  results: { idA: InstanceId; idB: InstanceId; isHard: boolean }[];
  setA: ResultSetLook;
  setB: ResultSetLook;
  /** The margins are shares of the view. */
  zoom?: { margin: { left: number; top: number; right: number; bottom: number } };
}

export interface JobHilite {
  background: HiliteLook;
  jobIds: InstanceId[];
  setA: HiliteLook;
  setB: HiliteLook;
}

interface StopHilite {
  stopHilite: true;
}

export interface JobProgress {
  percentComplete: number;
  issueCount: number;
  /** In milliseconds. */
  timeRemaining?: number;
  status: string;
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'ClashDetection.Message.ExecuteQxSql': { request: Statement; reply: StatementReply | null };
    /** Answered when the run has ended or was cancelled. */
    'ClashDetection.Message.ProcessClashJob': {
      request: { jobId: InstanceId };
      reply: { statusCode: number; resultCount: number } | null;
    };
    'ClashDetection.Message.UpdateClashJob': { request: JobUpdate; reply: unknown };
    'ClashDetection.Message.HiliteClashResults': { request: ResultHilite | StopHilite; reply: unknown };
    'ClashDetection.Message.HiliteClashJobs': { request: JobHilite | StopHilite; reply: unknown };
    'ClashDetection.Message.ClearSelection': { request: NoData; reply: unknown };
    'ClashDetection.Message.GetNewDefaultJobName': { request: NoData; reply: { defaultJobName?: string } | null };
  }

  interface Events {
    'ClashDetection.Progress.Message': JobProgress;
    /** The host sends these two when the user chooses its commands. */
    'ClashDetection.Message.StartReview': NoData | null;
    'ClashDetection.Message.Sync': NoData | null;

    /** The ids of the reports to show; no data or an empty list means all. A job that has never run gives null. */
    'ClashDetection.Message.RefreshDataAndReloadTable': (InstanceId | null)[] | null;
    'ClashDetection.Messages.ClashResultsPaneInitialized': NoData | null;
    /** The user has left the review, which has cleared all hilites. */
    'ClashDetection.Message.ReviewLeft': NoData | null;
    'ClashDetection.Message.RefreshJobsList': NoData | null;
    /** Another tab has changed or run jobs, or another user has signed in. */
    'ClashDetection.Message.JobsChangedElsewhere': NoData;
    /** Another tab has changed results, but no jobs. */
    'ClashDetection.Message.ResultsChangedElsewhere': NoData;

    /** Requests to the job editor. A new job without a name gets a default one. */
    'ClashDetection.Message.StartEditFrontstageWithNewJob': { name?: string; description?: string } | null;
    'ClashDetection.Message.StartEditFrontstageWithExistingJob': { jobId?: InstanceId | null };
    /** Without data it deletes the job that is being edited. */
    'ClashDetection.Message.DeleteJob': { jobId?: InstanceId; fromJobsList?: boolean } | null;
  }
}
