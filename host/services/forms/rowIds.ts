import type { DataRecord } from '../../../src/forms/definitions';
import { schema } from '../../assets/forms/schema';

/** The member by which a row is known, whatever others add, delete and change around it. */
export const ROW_ID = '$QxInstanceId';

/** The id of a question's answer, by the ids of its choices. No two surveys share a choice. */
const answerIds = new Map(
  Object.values(schema)
    .flatMap(({ survey }) => survey?.Sections ?? [])
    .flatMap(({ SurveyQuestions }) => SurveyQuestions)
    .flatMap(({ SurveyAnswers: choices }) => choices.map(({ Id }) => [String(Id), `question-${choices[0].Id}`])),
);

/**
 * Returns the data with an id for each row that has none: an answer is known by its question, and any other row by its
 * position. So rows that were stored without ids get the same ones on every device.
 */
export function withRowIds(data: DataRecord): DataRecord {
  return Object.fromEntries(Object.entries(data).map(([name, value]) => [name, identify(value)]));
}

function identify(value: unknown): unknown {
  if (!Array.isArray(value)) return isRecord(value) ? withRowIds(value) : value;
  return value.map((row, index) => {
    if (!isRecord(row)) return row;
    return { ...withRowIds(row), [ROW_ID]: row[ROW_ID] ?? answerIds.get(String(row.SurveyAnswerId)) ?? String(index) };
  });
}

export function isRecord(value: unknown): value is DataRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
