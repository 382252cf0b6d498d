/*
 * Turns the status number of a run into two localised texts, a summary and a longer explanation.
 * The table holds only string keys, and the texts are looked up in `l10n` at each call, so nothing
 * localised is kept here.
 */
import { l10n } from '../core/l10n';
import type { ClashStringKey } from '../core/stringNames';

/** The outcome of a run, as the engine stores it in the run's report. */
export enum JobStatus {
  Success = 0,
  Error = 1,
  NotStarted = 2,
  InvalidInput = 3,
  Aborted = 5,
  TooManyIssues = 6,
  OutOfMemory = 7,
  Unknown = 8,
}

export interface JobStatusInfo {
  summary: string;
  details: string;
}

type TextKeys = [summary: ClashStringKey, details: ClashStringKey];

const UNKNOWN: TextKeys = ['TEXT_Incomplete', 'TEXT_StatusUnknown'];
const TEXT_KEYS = new Map<JobStatus, TextKeys>([
  [JobStatus.Success, ['TEXT_Success', 'TEXT_NoClashes']],
  [JobStatus.Error, ['Text_Error', 'TEXT_ErrorProcessingJob']],
  [JobStatus.NotStarted, ['TEXT_NotStarted', 'TEXT_JobNotStarted']],
  [JobStatus.InvalidInput, ['Text_Error', 'TEXT_ErrorProcessingJobInvalidInput']],
  [JobStatus.Aborted, ['TEXT_Incomplete', 'TEXT_ProcessingAborted']],
  [JobStatus.TooManyIssues, ['TEXT_Incomplete', 'TEXT_ProcessingAbortedTooManyIssues']],
  [JobStatus.OutOfMemory, ['TEXT_Incomplete', 'TEXT_ProcessingOutOfMemory']],
  [JobStatus.Unknown, UNKNOWN],
]);

/** A job without a status has not been started. */
export function describeJobStatus(status: unknown): JobStatusInfo {
  // `Number` lets '7' match like 7, since a Map compares its keys without converting them. Null
  // becomes 2, NotStarted; a value with no entry, such as 4, or one that is not a number falls
  // back to `UNKNOWN`.
  const [summary, details] = TEXT_KEYS.get(Number(status ?? JobStatus.NotStarted)) ?? UNKNOWN;
  return { summary: l10n[summary], details: l10n[details] };
}
