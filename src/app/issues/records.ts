import type { FieldPlace } from '../../forms/messages';
import { compareShownTexts } from '../../pyxclientfx/core/compareTexts';
import type { IssueComment, Storable } from '../../yarrowui/issues/records';

/** Both members are missing for an issue that has not been created yet. */
export interface IssueKey {
  $QxClassKey?: string;
  $QxInstanceId?: string;
}

/** An issue as the host lists it, or the starting data of a new one. Other members pass through untouched. */
export interface Issue extends IssueKey {
  IdNumber?: string | number;
  Subject?: string;
  /** The URI of the element that the issue is about. */
  Indicator?: string;
  FormDefinitionId?: string;
  Closed?: boolean;
  ModelName?: string;
  CreatedByDisplayName?: string;
  DateCreated?: string;
  DateModified?: string;
  /** The issue was changed on this device since the last synchronization. */
  LocalEdit?: boolean;
  Synced?: boolean;
}

export interface IssueFormDefinition {
  $RemoteId: string;
  /** The form builder's definition, as JSON text. */
  Definition: string;
}

/** Why the host has not prepared a form or stored an issue. */
export interface FormRefusal {
  message?: string;
  /** The host asked the user something, such as which form to use, and the user cancelled. */
  isCancelled?: boolean;
  /** The user has to put this field right first. */
  field?: FieldPlace;
}

export interface IssueAttachment extends Storable {
  /** The absolute path of an image file. */
  FileName: string;
}

/** What the user has added in a form. The form builder has already sent the fields to the host. */
export interface IssueAdditions {
  comments: IssueComment[];
  attachments: IssueAttachment[];
}

export type IssueFilter = 'all' | 'allopen' | 'byme' | 'active' | 'tome';

export interface IssueSettings {
  'AppSettings.Issues.Filter': IssueFilter;
  'AppSettings.Issues.HideClosedItems': boolean;
  'AppSettings.Issues.SyncOnStartup': boolean;
}

export interface SyncProgress {
  message: string;
  /** False marks a last message, which stays on the screen. */
  is_progress: boolean;
}

export interface SyncError {
  error: number;
  message: string;
}

/** The `error` that asks the user to sign in. */
export const SIGN_IN_ERROR = 1;

export function isSameIssue(a: IssueKey, b: IssueKey): boolean {
  return a.$QxInstanceId === b.$QxInstanceId;
}

/** Compares as the language sorts, but runs of digits by their value, so that "9" comes before "10". */
export function compareIssueValues(a: unknown, b: unknown): number {
  const [left, right] = [a, b].map((value) => String(value ?? '').replace(/\d+/g, (run) => run.padStart(20, '0')));
  return compareShownTexts(left, right);
}
