import type { OpenModel } from '../model/OpenModel';
import { evaluationTexts } from './strings';

/** How long a piece of work may take that users can make endless, unless an evaluation sets another limit. */
export const LONGEST_STEP_SECONDS = 5;

/** How an evaluation reports to its caller, and shows that it has not got stuck. */
export interface Progress<Report> {
  report(report: Report): void;
  /** Call it before each piece of work. The evaluation is ended if the next call takes too long to come. */
  step(): void;
  /** Work that takes longer awaits this now and then, so that others can use the thread. Rejects if it is to stop. */
  pause(): Promise<void> | void;
}

export type Work<Data, Result, Report> = (
  model: OpenModel,
  data: Data,
  progress: Progress<Report>,
) => Result | Promise<Result>;

/**
 * Work on the open model that depends on what users have typed, such as a statement, and so may never end. It may run on
 * another thread, to which its data is copied, as its reports and its result are copied back.
 */
export interface Evaluation<Data, Result, Report = never> {
  /** The other thread finds the evaluation by its name. */
  name: string;
  /** What the user reads if it had to be ended. */
  tooLong: string;
  longestStepSeconds?: number;
  /** Whether it runs scripts. They may change the thread, which is not used again. */
  runsScripts?: boolean;
  load(): Promise<Work<Data, Result, Report>>;
}

/** A thread with a copy of the open model, which does one thing at a time. */
export interface EvaluationThread {
  readonly hasEnded: boolean;
  /** Resolves once the thread can run something, and rejects if it ends before. */
  readonly started: Promise<unknown>;
  run(evaluation: Evaluation<never, unknown, never>, data: unknown, report: (data: never) => void): Promise<unknown>;
  /** Ends the thread at once, whatever it does. That rejects with the reason. */
  end(reason: unknown): void;
}

export interface EvaluationThreads {
  /** Loads ahead what threads take, so that they start quickly and without a connection. */
  prepare(): Promise<void>;
  start(): EvaluationThread;
}

/** The evaluation took too long, and was ended. The message is for the user. */
export class TooLongError extends Error {}

/** The thread could not be started, which has nothing to do with what the user has typed. The message is for the user. */
export class NotStartedError extends Error {
  constructor(message = evaluationTexts.engineDidNotStart, options?: ErrorOptions) {
    super(message, options);
  }
}
