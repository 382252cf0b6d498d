import { detectionEvaluation, setsEvaluation, statementEvaluation } from '../../engine/clash/evaluations';
import type { Evaluation } from '../../engine/evaluation/Evaluation';
import { Database } from '../../engine/model/Database';
import { OpenModel } from '../../engine/model/OpenModel';
import { searchEvaluation } from '../../engine/search/searchEvaluation';
import { removeOutsideWorld } from './removeOutsideWorld';

/** SQLite's own file and the packaged model, because the worker cannot load anything by itself. */
export interface Start {
  sqlite: ArrayBuffer;
  model: Blob;
}
/** `evaluation` is a name. */
export interface Question {
  evaluation: string;
  data: unknown;
}
/** The start and each question have one result or error. Before it, there may be signs of life. */
export type Answer = 'step' | { report: unknown } | { result: unknown } | { error: string };

/** More signs of life would only be a burden. */
const STEP_INTERVAL = 100;

const evaluations = new Map<string, Evaluation<never, unknown, unknown>>(
  [searchEvaluation, statementEvaluation, setsEvaluation, detectionEvaluation].map((each) => [each.name, each]),
);

self.onmessage = async ({ data: { sqlite, model: file }, ports: [port] }: MessageEvent<Start>) => {
  removeOutsideWorld();
  const post = (answer: Answer) => port.postMessage(answer);
  const answer = async (find: () => Promise<unknown>) => {
    try {
      post({ result: await find() });
    } catch (error) {
      post({ error: error instanceof Error ? error.message : String(error) });
    }
  };
  let lastStep = 0;
  const progress = {
    report: (report: unknown) => post({ report }),
    step() {
      if (performance.now() - lastStep < STEP_INTERVAL) return;
      lastStep = performance.now();
      post('step');
    },
    pause() {},
  };

  let model: OpenModel;
  port.onmessage = ({ data: { evaluation, data } }: MessageEvent<Question>) =>
    answer(async () => (await evaluations.get(evaluation)!.load())(model, data as never, progress));
  await answer(async () => {
    await Database.prepare(sqlite);
    model = await OpenModel.read(new Uint8Array(await file.arrayBuffer()));
  });
};
