import type { RuleLog } from '../rules/ruleContext';
import { ClashType, ResultStatus } from '../store/schema';
import type { JudgedClash } from './saveRun';

export const MOST_CLASHES = 100_000;

/** What a detection tells while it runs. */
export type DetectionReport =
  | { log: Parameters<RuleLog> }
  /** The position of the rule that is being applied. */
  | { rule: number }
  | {
      /** Those found since the last report. */
      clashes: JudgedClash[];
      /** How much is done, from 0 to 1. */
      share: number;
      /** In milliseconds. */
      timeRemaining?: number;
    };

const isOneOf = (values: object, value: unknown) => Object.values(values).includes(value);

/** Returns the clashes that can be stored. Scripts of rules run beside the detection, so they could spoil its reports. */
export function soundClashes(clashes: readonly JudgedClash[], elementCount: number): JudgedClash[] {
  const isElement = (value: unknown) => Number.isInteger(value) && Number(value) >= 0 && Number(value) < elementCount;
  return clashes.filter((clash) => {
    const { first, second, type, distance = 0, status, setLabels }: Partial<JudgedClash> = Object(clash);
    return (
      isElement(first) &&
      isElement(second) &&
      isOneOf(ClashType, type) &&
      Number.isFinite(distance) &&
      isOneOf(ResultStatus, status) &&
      [0, 1].every((side) => isOneOf([1, 2], Object(setLabels)[side]))
    );
  });
}
