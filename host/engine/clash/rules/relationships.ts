import { sprintf } from 'sprintf-js';
import type { PossibleRelationship } from '../../../../src/clashdetection/rules/messages';
import { compareNames } from '../../../language/formats';
import type { OpenModel } from '../../model/OpenModel';
import { clashTexts } from '../strings';

export interface ClassName {
  schema: string;
  name: string;
  label: string;
}

export const CORE_SCHEMA = 'pyx';
export const ANY_ELEMENT: ClassName = { schema: CORE_SCHEMA, name: 'SpatialElement', label: clashTexts.anyElement };
export const CATEGORY: ClassName = { schema: CORE_SCHEMA, name: 'Category', label: clashTexts.category };
export const MODEL: ClassName = { schema: CORE_SCHEMA, name: 'Model', label: clashTexts.model };
export const IN_CATEGORY = 'GeometricElement3dIsInCategory';
export const IN_MODEL = 'ModelContainsElements';
const OWNS_CHILDREN = 'ElementOwnsChildElements';

const FORWARD = 0;
const REVERSE = 1;
/** For each direction. */
const LABELS = new Map([
  [IN_CATEGORY, [clashTexts.isInCategory, clashTexts.categoryHolds]],
  [IN_MODEL, [clashTexts.modelHolds, clashTexts.isInModel]],
  [OWNS_CHILDREN, [clashTexts.hasPart, clashTexts.isPartOf]],
]);
const NAME = /^[\p{L}\p{N}_]+$/u;

/** Which classes each relationship between elements connects. */
const CLASS_LINKS = `
  SELECT DISTINCT link.name, source.classId AS sourceClass, target.classId AS targetClass
  FROM (
    SELECT name, sourceId, targetId FROM relationship
    UNION ALL SELECT ?, parentId, id FROM element WHERE parentId IS NOT NULL
  ) link
  JOIN element source ON source.id = sourceId JOIN element target ON target.id = targetId
  ORDER BY link.name`;

interface ClassLink {
  name: string;
  sourceClass: number;
  targetClass: number;
}

const classLinks = new WeakMap<OpenModel, ClassLink[]>();

/** Lists the relationships that lead away from a class, each with the classes that it reaches in this model. */
export function possibleRelationships(model: OpenModel, schema: string, name: string): PossibleRelationship[] {
  const classes = model.classes().sort((a, b) => compareNames(a.label, b.label));
  const is = (candidate: ClassName) => candidate.schema === schema && candidate.name === name;
  if (is(CATEGORY)) return [relationship(IN_CATEGORY, REVERSE, [ANY_ELEMENT, ...classes])];
  if (is(MODEL)) return [relationship(IN_MODEL, FORWARD, [ANY_ELEMENT, ...classes])];
  const starts = new Set(is(ANY_ELEMENT) ? classes.map(({ id }) => id) : model.classIdsOf(schema, name));
  if (starts.size === 0) return [];

  if (!classLinks.has(model)) classLinks.set(model, model.database.all(CLASS_LINKS, [OWNS_CHILDREN]));
  const links = classLinks.get(model)!;
  const betweenElements = [...new Set(links.map((link) => link.name))].flatMap((linkName) =>
    [FORWARD, REVERSE].flatMap((direction) => {
      const [from, to] = direction === FORWARD ? ENDS : [ENDS[1], ENDS[0]];
      const reached = links.filter((link) => link.name === linkName && starts.has(link[from])).map((link) => link[to]);
      const ends = classes.filter(({ id }) => reached.includes(id));
      return ends.length > 0 ? relationship(linkName, direction, [ANY_ELEMENT, ...ends]) : [];
    }),
  );
  return [...betweenElements, relationship(IN_CATEGORY, FORWARD, [CATEGORY]), relationship(IN_MODEL, REVERSE, [MODEL])];
}

const ENDS = ['sourceClass', 'targetClass'] as const;

/**
 * Returns the FROM and JOIN clauses that follow a relationship path, from its leaf if `reverse` is set. Paths come from
 * stored rules, so this throws for any part that is not a plain name.
 */
export function joinPath(path: string, reverse = false) {
  const [root, ...steps] = String(path)
    .split('.')
    .map((token) => token.split(':'));
  const isWellFormed = root.length === 2 && steps.every((step) => step.length === 5);
  if (!isWellFormed || ![root, ...steps].flat().every((part) => NAME.test(part))) {
    throw new Error(clashTexts.pathIsMalformed);
  }
  const qualify = ([schema, name]: string[]) => `[${schema}].[${name}]`;
  const classes = [root, ...steps].map((parts, index) => `${qualify(parts.slice(-2))} item${index}`);
  const usings = steps.map((step) => {
    const isForward = (step[2] === String(REVERSE)) === reverse;
    return `USING ${qualify(step)} ${isForward ? 'FORWARD' : 'BACKWARD'}`;
  });
  if (reverse) for (const list of [classes, usings]) list.reverse();
  return {
    text: [`FROM ${classes[0]}`, ...usings.map((using, index) => `JOIN ${classes[index + 1]} ${using}`)].join(' '),
    rootClassAlias: 'item0',
    leafClassAlias: `item${steps.length}`,
  };
}

function relationship(name: string, direction: number, ends: ClassName[]): PossibleRelationship {
  const words = name.replace(/(?<=\p{Ll})\p{Lu}/gu, (letter) => ` ${letter.toLowerCase()}`);
  return {
    relationshipClassSchemaName: CORE_SCHEMA,
    relationshipClassName: name,
    direction,
    DisplayLabel: (LABELS.get(name) ?? [words, sprintf(clashTexts.reverseRelationship, words)])[direction],
    otherEndClasses: ends.map((end) => ({
      otherEndClassSchemaName: end.schema,
      otherEndClassName: end.name,
      DisplayLabel: end.label,
    })),
  };
}
