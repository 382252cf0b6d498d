import { createOperator } from '../query/operators';
import type { Query } from '../query/Query';
import { groupOf, type QueryGroup } from '../query/QueryGroup';

// The editor's commands. Each changes the list of groups in place, and does nothing for a condition that is not in it.

/** Returns the positions of a condition's group and of the condition in it. */
function locate(groups: QueryGroup[], id: string): [group: number, query: number] | undefined {
  for (const [groupIndex, { queries }] of groups.entries()) {
    const index = queries.findIndex((query) => query.GetQueryId() === id);
    if (index >= 0) return [groupIndex, index];
  }
  return undefined;
}

export function findGroup(groups: QueryGroup[], id: string): number | undefined {
  return locate(groups, id)?.[0];
}

/** A condition that is alone in its group takes the group with it. */
export function removeQuery(groups: QueryGroup[], id: string): void {
  const place = locate(groups, id);
  if (!place) return;
  const [groupIndex, index] = place;
  if (groups[groupIndex].queries.length === 1) groups.splice(groupIndex, 1);
  else groups[groupIndex].RemoveQuery(index);
}

/** Gathers conditions, in the given order, into a new group at that position of the remaining groups. */
export function gather(groups: QueryGroup[], queries: Query[], position = 0): void {
  if (queries.length === 0) return;
  for (const query of queries) {
    removeQuery(groups, query.GetQueryId());
    query.UnselectQuery();
  }
  groups.splice(position, 0, groupOf(...queries));
}

/** Moves a condition one step up (-1) or down (1). At the end of a larger group, it leaves that group. */
export function moveQuery(groups: QueryGroup[], id: string, step: -1 | 1): void {
  const place = locate(groups, id);
  if (!place) return;
  const [groupIndex, index] = place;
  const { queries } = groups[groupIndex];
  if (queries.length === 1) {
    swap(groups, groupIndex, groupIndex + step);
  } else if (index + step in queries) {
    swap(queries, index, index + step);
  } else {
    const [query] = queries.splice(index, 1);
    if (step < 0 && groupIndex === 1) query.Condition = createOperator('And');
    groups.splice(step < 0 ? groupIndex : groupIndex + 1, 0, groupOf(query));
  }
}

function swap(items: unknown[], first: number, second: number): void {
  if (second in items) [items[first], items[second]] = [items[second], items[first]];
}
