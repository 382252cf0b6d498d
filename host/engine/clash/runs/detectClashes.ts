import { SLICE_MS } from '../../../bridge/Clock';
import type { Progress } from '../../evaluation/Evaluation';
import type { OpenModel } from '../../model/OpenModel';
import { Assemblies } from '../Assemblies';
import { type ClashTest, Detection } from '../detection/Detection';
import { RuleRun } from '../rules/RuleRun';
import type { RuleLog } from '../rules/ruleContext';
import { type Fields, ResultStatus, RunStatus } from '../store/schema';
import { type DetectionReport, MOST_CLASHES } from './DetectionReport';
import type { JudgedClash } from './saveRun';

/** Before this share is done, the remaining time cannot be estimated. */
const SHARE_FOR_ESTIMATE = 0.02;
/** Of each level. A script that writes lines without end must neither flood the page nor seem to get on. */
const MOST_LOG_LINES = 1000;
const LONGEST_LOG_LINE = 1000;

interface SetOfJob {
  /** By index. Their parts come with them. */
  elements: number[];
  selfCheck: boolean;
  clearance: number;
}

export interface DetectionJob extends Omit<ClashTest, 'setA' | 'setB' | 'ignoresPair'> {
  setA: SetOfJob;
  setB: SetOfJob;
  rules: Fields<'Rule'>[];
  /** The scripts that define the rules, by path. */
  definitionFiles: ReadonlyMap<string, string>;
}

/** Finds the clashes of two sets, and passes them through the rules. */
export async function detectClashes(
  model: OpenModel,
  job: DetectionJob,
  progress: Progress<DetectionReport>,
): Promise<RunStatus> {
  const lineCounts = { trace: 0, info: 0, error: 0 };
  const log: RuleLog = (level, message) => {
    if (lineCounts[level]++ < MOST_LOG_LINES) progress.report({ log: [level, message.slice(0, LONGEST_LOG_LINE)] });
  };
  const rules = new RuleRun(model, job.rules, log, job.definitionFiles, (rule) =>
    progress.report({ rule: job.rules.indexOf(rule) }),
  );
  const assemblies = new Assemblies(model);
  const [setA, setB] = [job.setA, job.setB].map((set) => ({
    ...set,
    elements: new Set([...assemblies.withParts(set.elements)].filter((element) => !rules.ignores(element))),
  }));
  const areOfOneAssembly = assemblies.testForOneAssembly(new Set([...job.setA.elements, ...job.setB.elements]));
  const ignoresPair = (a: number, b: number) => {
    progress.step();
    return areOfOneAssembly(a, b) || rules.ignoresPair(a, b);
  };
  const detection = new Detection(model.geometry, { ...job, setA, setB, ignoresPair });

  let judgedCount = 0;
  let judged: JudgedClash[] = [];
  /** Returns false if there are too many clashes to keep. */
  const judge = () => {
    for (; judgedCount < detection.clashes.length; judgedCount++) {
      if (judgedCount === MOST_CLASHES) return false;
      progress.step();
      const clash = detection.clashes[judgedCount];
      judged.push({
        ...clash,
        status: rules.statusOf(clash.first, clash.second) ?? ResultStatus.Open,
        setLabels: [setA.elements.has(clash.first) ? 1 : 2, setB.elements.has(clash.second) ? 2 : 1],
      });
    }
    return true;
  };
  const report = (timeRemaining?: number) => {
    progress.report({ clashes: judged, share: detection.share, timeRemaining });
    judged = [];
  };

  // Tells that the rules which come before the detection are done.
  report();
  const start = performance.now();
  let sliceEnd = start + SLICE_MS;
  let isComplete = true;
  for (const _ of detection.steps()) {
    isComplete = judge();
    if (!isComplete) break;
    const now = performance.now();
    if (now < sliceEnd) continue;
    const { share } = detection;
    report(share < SHARE_FOR_ESTIMATE ? undefined : Math.round(((now - start) * (1 - share)) / share));
    await progress.pause();
    sliceEnd = performance.now() + SLICE_MS;
  }
  isComplete &&= judge();
  report();
  return isComplete ? RunStatus.Success : RunStatus.TooManyClashes;
}
