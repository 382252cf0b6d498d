import type { ElementSetUpdate, JobUpdate } from '../../../src/clashdetection/core/messages';
import type { OpenModel } from '../model/OpenModel';
import type { Fields } from './store/schema';
import { clashTexts } from './strings';
import { originOf } from './versions/setOrigin';

/** In metres. Elements that overlap by more than this cannot be said to touch. */
export const MAXIMUM_TOUCHING_TOLERANCE = 0.1;

/** Touching is suppressed at first, because nearly every element rests on another. */
export const NEW_JOB = {
  Description: '',
  IsShared: false,
  ElementSetA_QxSql: '',
  ElementSetA_ExtendedData: '',
  ElementSetA_SelfCheck: false,
  ElementSetA_Clearance: 0,
  ElementSetB_QxSql: '',
  ElementSetB_ExtendedData: '',
  ElementSetB_SelfCheck: false,
  ElementSetB_Clearance: 0,
  SuppressTouching: true,
  TouchingTolerance: 0.002,
} satisfies Fields<'Job'>;

/**
 * The columns that an update changes; all others are undefined. Its sets were chosen in this model. Throws if a distance is
 * out of range.
 */
export function changedFields(update: JobUpdate, model: OpenModel): Fields<'Job'> {
  const { Name, Description, IsShared, SuppressTouching, TouchingTolerance, ElementSetA, ElementSetB } = update;
  return {
    Name,
    Description,
    IsShared,
    SuppressTouching,
    TouchingTolerance: checkDistance(TouchingTolerance, MAXIMUM_TOUCHING_TOLERANCE),
    ...setFields('ElementSetA', ElementSetA, model),
    ...setFields('ElementSetB', ElementSetB, model),
  };
}

export function setFields(
  set: 'ElementSetA' | 'ElementSetB',
  update: ElementSetUpdate = {},
  model: OpenModel,
): Fields<'Job'> {
  return {
    [`${set}_QxSql`]: update.ProjectQxSql,
    [`${set}_ExtendedData`]: update.ExtendedData,
    [`${set}_Origin`]: update.ExtendedData === undefined ? undefined : originOf(model, update.ExtendedData),
    [`${set}_SelfCheck`]: update.SelfCheck,
    [`${set}_Clearance`]: checkDistance(update.Clearance),
  };
}

function checkDistance(metres: number | undefined, maximum = Infinity): number | undefined {
  if (metres === undefined || (Number.isFinite(metres) && metres >= 0 && metres <= maximum)) return metres;
  throw new Error(clashTexts.distanceIsOutOfRange);
}
