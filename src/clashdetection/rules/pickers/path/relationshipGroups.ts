// The steps of a relationship path while it is edited, and their conversion from and to the path's text.
import type { PossibleRelationship, RelationshipEndClass } from '../../messages';

export interface ClassName {
  schemaName: string;
  className: string;
}

/** One step: what the host offers for it, and what is chosen so far. */
export interface RelationshipGroup {
  readonly RelationshipPosibilties: PossibleRelationship[];
  RelationshipClass?: PossibleRelationship;
  EndClass?: RelationshipEndClass;
}

export interface StoredStep {
  /** The class at which the step starts. */
  start: ClassName;
  relationship: ClassName;
  direction: string;
  end: ClassName;
}

const ROOT_TOKENS = 2;
const STEP_TOKENS = 5;

export function isSameClass(a: ClassName, b: ClassName): boolean {
  return a.schemaName === b.schemaName && a.className === b.className;
}

export function endClassName(end: RelationshipEndClass): ClassName {
  return { className: end.otherEndClassName, schemaName: end.otherEndClassSchemaName };
}

/** Tokens that make no whole step are ignored. */
export function parsePath(path: string | null | undefined): { root: ClassName; steps: StoredStep[] } {
  const tokens = (path ?? '').split(/[:.]+/);
  const nameAt = (index: number) => ({ schemaName: tokens[index], className: tokens[index + 1] });
  const steps: StoredStep[] = [];
  for (let at = ROOT_TOKENS; at + STEP_TOKENS <= tokens.length; at += STEP_TOKENS) {
    steps.push({ start: nameAt(at - 2), relationship: nameAt(at), direction: tokens[at + 2], end: nameAt(at + 3) });
  }
  return { root: nameAt(0), steps };
}

/** Finds each stored step among the relationships offered for it. The path ends where one is no longer offered. */
export function rebuildGroups(steps: StoredStep[], offers: PossibleRelationship[][]): RelationshipGroup[] {
  const groups: RelationshipGroup[] = [];
  for (const [index, { relationship, direction, end }] of steps.entries()) {
    const RelationshipClass = offers[index].find(
      (offer) =>
        offer.relationshipClassSchemaName === relationship.schemaName &&
        offer.relationshipClassName === relationship.className &&
        String(offer.direction) === direction,
    );
    if (!RelationshipClass) break;
    const EndClass = RelationshipClass.otherEndClasses.find((offer) => isSameClass(endClassName(offer), end));
    groups.push({ RelationshipPosibilties: offers[index], RelationshipClass, EndClass });
    if (!EndClass) break;
  }
  return groups;
}

/** Whether the groups are complete steps without a gap, at least one, and the step after them has not been begun. */
export function isChain(groups: RelationshipGroup[]): boolean {
  const isComplete = (group: RelationshipGroup) => stepText(group) !== null;
  const count = groups.filter(isComplete).length;
  const next: RelationshipGroup | undefined = groups[count];
  return count > 0 && groups.slice(0, count).every(isComplete) && !next?.RelationshipClass && !next?.EndClass;
}

export function pathText(root: ClassName, groups: RelationshipGroup[]): string {
  return [`${root.schemaName}:${root.className}`, ...groups.flatMap((group) => stepText(group) ?? [])].join('.');
}

/** Returns null for an incomplete step. */
function stepText({ RelationshipClass: relationship, EndClass: end }: RelationshipGroup): string | null {
  const parts = [
    relationship?.relationshipClassSchemaName,
    relationship?.relationshipClassName,
    relationship?.direction,
    end?.otherEndClassSchemaName,
    end?.otherEndClassName,
  ];
  return parts.every((part) => part != null && part !== '') ? parts.join(':') : null;
}
